#include "axes/AxisBands.h"

#include "core/Arithmetic.h"
#include "render/TableAnnotations.h"

#include <algorithm>

namespace {

void SetAcross(TableAnnotation& table, int left, int right, int inset)
{
    RECT& rc = table.rcBox;
    rc.left = left + inset;
    rc.right = right - inset;
    switch (table.PlaceAtAxis()) {
    case 1:
    case 5: rc.right = rc.left + table.nBoxWidth; break;
    case 2:
    case 6:
        rc.left = (left + right) / 2 - table.nBoxWidth / 2;
        rc.right = rc.left + table.nBoxWidth;
        break;
    case 3:
    case 7: rc.left = rc.right - table.nBoxWidth; break;
    }
}

void TurnOver(RECT& rc)
{
    rc = {rc.left, -rc.bottom, rc.right, -rc.top};
}

// One band, and the tables that stand at its upper and lower edge. Tables whose place codes lie less
// than 80 apart share a row.
class BandPlacer {
public:
    BandPlacer(BaseGrph& chart, AxisPos pos, int nTableCode, int nAbove, int nBelow)
        : c(chart), m_band(chart.m_aYScale[pos].rcBand), m_outer(chart.m_aYScale[pos].rcBandOuter), m_nCode(nTableCode), m_nAbove(nAbove), m_nBelow(nBelow)
    {
    }

    void Place(int nLegend)
    {
        const int legend = c.m_Legend.Arrangement();
        m_outer = m_band;
        if (legend == kLegendAboveBand) {
            PlaceLegend(nLegend);
            c.m_Rooms.anLegendBottom[std::size_t(nLegend)] -= m_nAbove;
            m_outer = m_band;
        }
        PlaceOuterTables();
        if (FollowsBand()) m_outer = m_band;
        if (legend == kLegendInBand) {
            m_outer = m_band;
            PlaceLegend(nLegend);
        }
        PlaceInnerTables();
    }

private:
    struct Side {
        bool bIn = false, bOver = false; // tables that take room, and tables that lie over the band
        int  nRowEnd = 0;                // place codes beyond this start a new row
        RECT row{};                      // the band before this row, or the last table over it
    };

    bool FollowsBand() const { return c.m_Legend.Arrangement() != kLegendInBand && c.m_Legend.Arrangement() != kLegendAboveBand; }
    static bool IsAbove(const TableAnnotation& table) { return table.PlaceAtAxis() < 4 || table.PlaceAtAxis() == 8; }
    int Quarter() const { return c.m_TextSizes.nTextHeight / 4; }
    int InsetRoom(const TableAnnotation& table) const { return table.nBorder == kInsetBorder ? c.m_TextSizes.nTextHeight / 2 : 0; }
    static int Shadow(const TableAnnotation& table) { return table.nBorder == kShadowBorder ? table.nShadowY : 0; }

    void PlaceLegend(int nLegend)
    {
        m_band.top += c.m_Legend.anHeight[std::size_t(nLegend)];
        c.m_Rooms.anLegendBottom[std::size_t(nLegend)] = m_band.top;
    }

    void SinkBevel(TableAnnotation& table) const
    {
        if (table.nBorder != kInsetBorder) return;
        table.rcBox.top += Quarter();
        table.rcBox.bottom -= Quarter();
    }

    template <class Place> void ForEachTable(int nCode, Place place)
    {
        for (TableAnnotation& table : c.m_aTables)
            if (IsTableShown(c, table) && table.nLocation == nCode) place(table);
    }

    // ---- at the edge of the band, outside everything else, X axes too

    void PlaceOuterTables()
    {
        Side above, below;
        ForEachTable(m_nCode + kTableBesideBand, [&](TableAnnotation& table) {
            if (IsAbove(table))
                PlaceOuterAbove(table, above);
            else
                PlaceOuterBelow(table, below);
            const int shadow = table.nBorder == kShadowBorder ? table.nShadowX - c.m_TextSizes.nShadowX : 0; // beyond that of the plot
            SetAcross(table, c.m_rcPlot.left, c.m_rcPlot.right - std::max(shadow, 0), 0);
            m_outer = m_band;
        });
    }

    void PlaceOuterAbove(TableAnnotation& table, Side& side)
    {
        const int third = table.nTextHeight / 3, shadow = Shadow(table);
        RECT& rc = table.rcBox;
        if (!side.bIn || side.nRowEnd < table.nAxisLocation) {
            side.row = m_band;
            m_band.top += table.nBoxHeight + shadow + (side.bIn ? 0 : third + InsetRoom(table));
            rc.top = side.row.top - (side.bIn ? third : 0);
            rc.bottom = m_band.top - third - shadow;
            if (!side.bIn) SinkBevel(table);
            side.bIn = true;
            side.nRowEnd = table.nAxisLocation + 80;
        } else {
            rc.top = side.row.top;
            rc.bottom = m_band.top - third;
        }
        OffsetRect(&rc, 0, -m_nAbove);
    }

    void PlaceOuterBelow(TableAnnotation& table, Side& side)
    {
        const int third = table.nTextHeight / 3, shadow = Shadow(table);
        const int plotShadow = c.m_nBorderStyle == kShadowBorder ? c.m_TextSizes.nShadowY : 0;
        RECT& rc = table.rcBox;
        if (!side.bIn) {
            side.row = m_band;
            m_band.bottom -= table.nBoxHeight + third + plotShadow + shadow;
            rc.bottom = side.row.bottom - shadow;
            rc.top = m_band.bottom + third + plotShadow;
            side.bIn = true;
            side.nRowEnd = table.nAxisLocation + 80;
        } else if (side.nRowEnd < table.nAxisLocation) {
            side.row = m_band;
            m_band.bottom -= table.nBoxHeight;
            rc.bottom = side.row.bottom;
            rc.top = m_band.bottom;
            side.nRowEnd = table.nAxisLocation + 80;
        } else {
            rc.bottom = side.row.bottom - shadow;
            rc.top = rc.bottom - table.nBoxHeight;
        }
        OffsetRect(&rc, 0, m_nBelow);
    }

    // ---- inside the outer rectangle: tables that take room from the band, and tables over it

    void PlaceInnerTables()
    {
        Side above, below;
        for (TableAnnotation& table : c.m_aTables) {
            const bool over = table.nLocation == m_nCode + kTableOverBand;
            if (!IsTableShown(c, table) || !(over || table.nLocation == m_nCode + kTableInBand)) continue;
            const bool separator = c.m_nMultiAxesStyle == 0 && c.m_nAxisSeparator != 0;
            const int gap = table.nTextHeight / (separator ? 4 : 6);
            if (IsAbove(table)) {
                PlaceInner(table, above, over, gap, 0);
            } else { // as above, the other way round; only here a shadow takes room
                TurnOver(m_band);
                PlaceInner(table, below, over, gap, Shadow(table));
                TurnOver(m_band);
                TurnOver(table.rcBox);
            }
            const bool flush = table.nBorder == kNoBorder && table.nGridLines;
            SetAcross(table, c.m_rcPlot.left, c.m_rcPlot.right, flush ? 0 : table.nTextWidth);
        }
        const int room = ToInt(c.m_TextSizes.nTextHeight / 1.75);
        if (above.bIn) m_band.top += room;
        if (below.bIn) m_band.bottom -= room;
    }

    void PlaceInner(TableAnnotation& table, Side& side, bool bOver, int nGap, int nShadow)
    {
        RECT& rc = table.rcBox;
        const bool first = !side.bIn && !side.bOver;
        if (!first && side.nRowEnd < table.nAxisLocation) {
            if (bOver) {
                rc.top = side.row.bottom;
                rc.bottom = rc.top + table.nBoxHeight;
                side.row = rc;
            } else {
                side.row = m_band;
                m_band.top += table.nBoxHeight;
                rc.top = side.row.top;
                rc.bottom = m_band.top;
            }
            side.nRowEnd = table.nAxisLocation + 80;
            return;
        }
        const int extra = first ? InsetRoom(table) + nShadow : 0;
        if (first) {
            side.row = m_band;
            side.nRowEnd = table.nAxisLocation + 80;
            if (!bOver) m_band.top += table.nBoxHeight + nGap + extra;
        }
        rc.top = side.row.top + (first || !bOver ? nGap : 0) + (first ? nShadow : 0);
        rc.bottom = bOver ? rc.top + table.nBoxHeight + extra : m_band.top;
        if (table.nBorder == kNoBorder && table.nGridLines) OffsetRect(&rc, 0, -nGap);
        SinkBevel(table);
        if (first && bOver) side.row = rc;
        (bOver ? side.bOver : side.bIn) = true;
    }

    BaseGrph& c;
    RECT& m_band;
    RECT& m_outer;
    int m_nCode;   // axis or group number in the locations of tables
    int m_nAbove, m_nBelow; // room of X axes between the band and what stands outside it
};

} // namespace

// Axes side by side have the tables of their group.
bool BaseGrph::HasTablePlace(int nLocation) const
{
    if (nLocation < kTableInBand) return RBaseEnt::HasTablePlace(nLocation);
    if (nLocation == kTableInDataTable) return HasDataTable();
    const int owner = nLocation % 100, place = nLocation - owner;
    const bool dataTable = HasDataTable() && !m_bRotated; // the layout takes it from lying bars
    if (place != kTableInBand && place != kTableBesideBand && (place != kTableOverBand || dataTable)) return false;
    if (!HasAxisGroups()) return m_aAxesInUse.Contains(unsigned(owner));
    return std::find(m_aGroupsInUse.begin(), m_aGroupsInUse.end(), owner) != m_aGroupsInUse.end();
}

int FindBand(const BaseGrph& chart, AxisPos pos)
{
    if (!chart.HasAxisGroups()) return int(pos);
    const int axis = chart.AxisNumber(pos);
    for (std::size_t n = 0; n < chart.m_aGroupsInUse.size(); ++n) {
        const std::vector<int>& axes = chart.m_aGroupAxesInUse[n];
        if (std::find(axes.begin(), axes.end(), axis) != axes.end()) return int(n);
    }
    return 0;
}

int FindBandOfAxis(const BaseGrph& chart, int nAxis)
{
    return FindBand(chart, AxisPos{std::max(chart.m_aAxesInUse.Find(unsigned(nAxis)), 0)});
}

void PlaceAxisBands(BaseGrph& chart)
{
    const RECT& plot = chart.m_rcPlot;
    const int bands = chart.HasAxisGroups() ? int(chart.m_aGroupsInUse.size()) : chart.PositionsInUse();
    GivenRoom &above = chart.m_Rooms.Above, &below = chart.m_Rooms.Below;
    const double height = plot.bottom - plot.top;
    const double gap = chart.m_nMultiAxesStyle == 1 ? chart.m_nAxisGapPercent / 100.0 * chart.m_TextSizes.nTextHeight * (bands - 1) / bands : 0.0;
    for (int n = 0; n < chart.PositionsInUse(); ++n) {
        const AxisPos pos{n};
        const int band = FindBand(chart, pos);
        int start = 0;
        for (int i = 0; i < band; ++i) start += ToInt(chart.m_afCurAxisProportions.GetAt(i) * height);
        AxisScale& scale = chart.m_aYScale[pos];
        scale.rcBand = plot;
        scale.rcBand.top = ToInt(plot.top + start + (bands > 1 ? double(band) / (bands - 1) * gap : 0.0));
        scale.rcBand.bottom = ToInt(scale.rcBand.top + ToInt(chart.m_afCurAxisProportions.GetAt(band) * height) - gap);
        const bool first = band == 0, last = band == bands - 1;
        const RECT whole = scale.rcBand;
        BandPlacer(chart, pos, chart.HasAxisGroups() ? chart.m_aGroupsInUse[std::size_t(band)] : chart.AxisNumber(pos), first ? above.nAxes : 0, last ? below.nAxes : 0)
            .Place(band);
        scale.nAxisLength = scale.rcBand.bottom - scale.rcBand.top;
        if (first) above.nEnd = above.nAxes + scale.rcBandOuter.top - whole.top;
        if (last) below.nEnd = below.nAxes + whole.bottom - scale.rcBandOuter.bottom;
    }
}

void PlaceDataTable(BaseGrph& chart, const RECT& rcColumns)
{
    const LayoutRooms& rooms = chart.m_Rooms;
    const int row = chart.m_TextSizes.nTableHeight;
    RECT& rc = chart.m_rcTable;
    rc.left = rcColumns.left;
    rc.right = rcColumns.right;
    rc.top = rooms.Bottom.nLabels + (chart.HasGraph() ? chart.m_rcPlot.bottom + rooms.Bottom.nGap : chart.m_rcPlot.top);
    rc.bottom = ToInt(rc.top + rooms.nTableArea + row / 2.5);

    int above = rc.top + ToInt(row / 3.5), below = above + chart.m_nTableSubsetCount * row + rooms.nTableTopRows;
    for (TableAnnotation& table : chart.m_aTables) {
        if (!IsTableShown(chart, table) || table.nLocation != kTableInDataTable) continue;
        table.nTextHeight = row;
        table.nTextWidth = chart.m_TextSizes.nTableWidth;
        int& top = table.PlaceAtAxis() == 8 ? above : below;
        table.rcBox.top = top;
        table.rcBox.bottom = top += table.nRows * row;
        SetAcross(table, rc.left, rc.right, table.nTextWidth);
    }
}
