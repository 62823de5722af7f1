/*
 * Gives a measured table its box and, for a table outside the plot, takes the room it needs from
 * the chart's plot rectangle. Each placed table so changes what the next one finds, which makes
 * the order of calls matter: rising by table number, after all of them are measured. Tables over
 * the plot and movable ones leave the plot as it is.
 */
#include "render/TablePlaces.h"

#include "core/Arithmetic.h"
#include "render/TableAnnotations.h"

#include <algorithm>

namespace {

// SharesRowWithNext compares these values, so they must stay in order from left to right.
enum class Across { Left, Centre, Right };

// The remainder by 8 runs round the plot from the top centre by way of the left: 1 is top left, 4
// bottom centre, 6 right. Location 10 thus stands at the left like 2. The location must not be
// negative.
Across AcrossOf(int nLocation)
{
    constexpr Across all[] = {Across::Centre, Across::Left, Across::Left, Across::Left, Across::Centre, Across::Right, Across::Right, Across::Right};
    return all[nLocation % 8];
}

bool IsAbove(int nLocation) { return nLocation % 8 < 2 || nLocation % 8 == 7; }
bool IsBelow(int nLocation) { return nLocation % 8 >= 3 && nLocation % 8 <= 5; }

class TablePlacer {
public:
    TablePlacer(RBaseEnt& chart, int nTable)
        : c(chart), m_nTable(nTable), m_table(chart.m_aTables[std::size_t(nTable)]), m_rcPlot(chart.m_rcPlot),
          m_nHeight(chart.m_TextSizes.nTextHeight), m_nWidth(chart.m_TextSizes.nTextWidth)
    {
    }

    void Place()
    {
        // Movable tables and those over the plot are sorted out first, because IsAbove and IsBelow
        // see only the remainder by 8 and would accept their codes too.
        const int code = m_table.nLocation;
        if (code == kMovableTable)
            PlaceMovable();
        else if (code >= kTableInPlot)
            PlaceInPlot();
        else if (IsAbove(code))
            PlaceAbovePlot();
        else if (IsBelow(code))
            PlaceBelowPlot();
        else
            PlaceBesidePlot();
    }

private:
    bool IsInset() const { return m_table.nBorder == kInsetBorder; }
    void Put(int x, int y) { m_table.rcBox = {x, y, x + m_table.nBoxWidth, y + m_table.nBoxHeight}; }

    // ---- above and below: tables that follow each other from left to right share a row while they fit

    int LeftOf(const TableAnnotation& table) const
    {
        const RECT& margin = c.m_TextSizes.rcMargin;
        switch (AcrossOf(table.nLocation)) {
        case Across::Left: return margin.left;
        case Across::Centre: return c.m_Picture.nLogicalWidth / 2 - table.nBoxWidth / 2;
        // The shadow is kept inside the margin too: with a margin at 4900, a picture 5000 wide, a
        // shadow of 20 and a box of 1000 the left side is 4900 - 10 - 20 - 1000 = 3870.
        default: return margin.right - Scale(c.m_Picture.nLogicalWidth, 0.002f) - (table.nBorder == kShadowBorder ? table.nShadowX : 0) - table.nBoxWidth;
        }
    }

    bool SharesRowWithNext(int n) const
    {
        // Numbers off either end share nothing, which also ends the loops in RowHeight. Neighbours
        // must both be above or both below, stand in order from left to right and not touch: a
        // left table ending at 1600 shares with a centred one starting at 2000, but one ending at
        // 2100 doesn't.
        if (n < 0 || n + 1 >= kTables) return false;
        const TableAnnotation &left = c.m_aTables[std::size_t(n)], &right = c.m_aTables[std::size_t(n) + 1];
        const auto isOuter = [&](const TableAnnotation& table) { return IsTableShown(c, table) && table.nLocation < kTableInPlot; };
        if (!isOuter(left) || !isOuter(right) || IsAbove(left.nLocation) != IsAbove(right.nLocation) ||
            IsBelow(left.nLocation) != IsBelow(right.nLocation))
            return false;
        return AcrossOf(left.nLocation) < AcrossOf(right.nLocation) && LeftOf(left) + left.nBoxWidth < LeftOf(right);
    }

    // Height of the row around this table, shadows included.
    int RowHeight() const
    {
        // Goes back to the first table of the row and then forward, so each member gets the same
        // height. With boxes of 300 and 500, the latter with a shadow of 20, and text of 100 it is
        // 520 + 25 = 545.
        int first = m_nTable, height = 0;
        while (SharesRowWithNext(first - 1)) --first;
        for (int n = first;; ++n) {
            const TableAnnotation& table = c.m_aTables[std::size_t(n)];
            height = std::max(height, table.nBoxHeight + (table.nBorder == kShadowBorder ? table.nShadowY : 0) + (table.nBorder == kInsetBorder ? m_nHeight / 2 : 0));
            if (!SharesRowWithNext(n)) return height + m_nHeight / 4;
        }
    }

    // However large a table is, something of the plot remains.
    static int Limit(int nRoom, int nPlot) { return std::min(nRoom, std::max(2 * nPlot / 3, 0)); }
    int PlotHeight() const { return m_rcPlot.bottom - m_rcPlot.top; }

    // Moves an inset box inwards and down, within the extra half line that RowHeight allows for
    // its border.
    void SinkBevel()
    {
        if (!IsInset()) return;
        const Across across = AcrossOf(m_table.nLocation);
        OffsetRect(&m_table.rcBox, across == Across::Left ? m_nWidth / 2 : across == Across::Right ? -(m_nWidth / 2) : 0, m_nHeight / 4);
    }

    void PlaceAbovePlot()
    {
        Put(LeftOf(m_table), m_rcPlot.top);
        // Only the last table of a row moves the plot's top, so that the ones before it are all
        // put at the same height.
        if (!SharesRowWithNext(m_nTable)) m_rcPlot.top += Limit(RowHeight(), PlotHeight());
        SinkBevel();
    }

    void PlaceBelowPlot()
    {
        // Here the first table of a row takes the room, and the others find the plot's bottom
        // already moved. A later row therefore lies above an earlier one.
        if (!SharesRowWithNext(m_nTable - 1)) m_rcPlot.bottom -= Limit(RowHeight(), PlotHeight());
        Put(LeftOf(m_table), m_rcPlot.bottom + m_nHeight / 4);
        SinkBevel();
    }

    // ---- left and right of the plot

    void PlaceBesidePlot()
    {
        const bool right = AcrossOf(m_table.nLocation) == Across::Right;
        // Limit leaves at least a third of the plot: of a plot 900 wide a table gets no more than
        // 600, even if its box is wider.
        const int room = Limit(m_table.nBoxWidth + (m_table.nBorder == kShadowBorder ? m_table.nShadowX : 0) + m_nWidth + (IsInset() ? m_nWidth : 0),
                               m_rcPlot.right - m_rcPlot.left);
        Put(LeftOf(m_table), c.m_Picture.nLogicalHeight / 2 - m_table.nBoxHeight / 2);
        if (IsInset()) OffsetRect(&m_table.rcBox, right ? -(m_nWidth / 2) : m_nWidth / 2, 0);
        if (right)
            m_rcPlot.right -= room;
        else
            m_rcPlot.left += room;
    }

    // ---- over the plot

    void PlaceInPlot()
    {
        const int code = m_table.nLocation, edge = ToInt(m_nHeight / 1.5);
        const Across across = AcrossOf(code);
        const int x = across == Across::Left    ? m_rcPlot.left + 2 * m_nWidth
                      : across == Across::Right ? m_rcPlot.right - 2 * m_nWidth - m_table.nShadowX - m_table.nBoxWidth
                                                : (m_rcPlot.left + m_rcPlot.right) / 2 - m_table.nBoxWidth / 2;
        const int y = IsAbove(code)   ? m_rcPlot.top + edge
                      : IsBelow(code) ? m_rcPlot.bottom - m_table.nBoxHeight - m_table.nShadowY - edge
                                      : (m_rcPlot.top + m_rcPlot.bottom) / 2 - m_table.nBoxHeight / 2;
        Put(x, y);
    }

    // While the user drags a table it stays in the picture.
    void PlaceMovable()
    {
        const PixelScale scale = LogicalPerClientPixel(c);
        Put(ToInt(m_table.nX * scale.x), ToInt(m_table.nY * scale.y));
        const DragState& drag = c.m_Drag;
        if (c.m_bTablesMayLeavePicture || !(drag.nMovingTable || drag.nSizingTableLeft || drag.nSizingTableRight)) return;
        // The corrected place is written back in client pixels, so nX and nY agree with the box
        // shown. A box from 3200 to 5200 in a picture 5000 wide moves to 3000, and at 5 units to a
        // pixel nX becomes 600.
        if (const int beyond = m_table.rcBox.right - c.m_Picture.nLogicalWidth; beyond > 0) {
            OffsetRect(&m_table.rcBox, -beyond, 0);
            m_table.nX = ToInt(m_table.rcBox.left / scale.x);
        }
        if (const int beyond = m_table.rcBox.bottom - c.m_Picture.nLogicalHeight; beyond > 0) {
            OffsetRect(&m_table.rcBox, 0, -beyond);
            m_table.nY = ToInt(m_table.rcBox.top / scale.y);
        }
    }

    RBaseEnt&        c;
    const int        m_nTable;
    TableAnnotation& m_table;
    RECT&            m_rcPlot;
    const int        m_nHeight, m_nWidth; // of the base text
};

} // namespace

PixelScale LogicalPerClientPixel(const RBaseEnt& chart)
{
    const RECT rc = chart.GetChartRect();
    // The lower bound of 1 avoids a division by zero when the chart's window has no size.
    return {double(chart.m_Picture.nLogicalWidth) / std::max<int>(rc.right, 1), double(chart.m_Picture.nLogicalHeight) / std::max<int>(rc.bottom, 1)};
}

void PlaceTable(RBaseEnt& chart, int nTable)
{
    TablePlacer(chart, nTable).Place();
}
