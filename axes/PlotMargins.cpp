#include "axes/LayoutPass.h"

#include "axes/AxisPlaces.h"
#include "axes/ExtraXAxes.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/AreaBox.h"
#include "render/BaseMetrics.h"
#include "render/Fonts.h"
#include "render/TableAnnotations.h"
#include "render/Titles.h"
#include "render/WidestLabels.h"

#include <algorithm>

// One cycle of the layout: from the rooms that are known to the place of the plot.

namespace {

bool IsInverted(const RECT& rc)
{
    return rc.right < rc.left || rc.bottom < rc.top;
}

// Half of the last label of a Y axis stands above the plot, just where such a table ends.
bool HasTableInUpperCorner(const BaseGrph& chart)
{
    return std::any_of(chart.m_aTables.begin(), chart.m_aTables.end(),
                       [&](const TableAnnotation& table) { return (table.nLocation == 1 || table.nLocation == 7) && IsTableShown(chart, table); });
}

// The last title of all has a part at the left.
bool HasTitleInUpperCorner(const BaseGrph& chart)
{
    const int lines = chart.m_aTopTitleLines.GetSize();
    const std::wstring& title = lines ? chart.m_aTopTitleLines.GetAt(lines - 1) : !chart.m_strSubTitle.empty() ? chart.m_strSubTitle : chart.m_strMainTitle;
    return title.find(TitleSeparator(chart)) != title.npos;
}

} // namespace

LayoutPass::Step LayoutPass::PlaceMargins()
{
    ReserveXLabels();
    SizeLegend();
    ReserveAnnotationSpaces();
    PlaceLegend();
    if (IsInverted(m_rcPlot) && c.m_bCurFixedFontSize) return UseSmallerTexts();
    ReserveTurnedLabels();
    PlaceXAxes(c);
    if (const Step step = TestHeight()) return step;
    SizeTableFont();
    if (HasTable()) {
        if (const Step step = PlaceAroundTable()) return step;
    } else {
        PlaceAboveAndBelow();
        PlaceLeftAndRight();
        m_rcPlot.bottom -= m_sizes.nShadowY;
    }
    return FinishMargins();
}

LayoutPass::Step LayoutPass::UseSmallerTexts()
{
    ShrinkTexts(c);
    return Outcome::SmallerTexts;
}

// ---- rooms of the X axes

void LayoutPass::ReserveXLabels()
{
    const AxisRef x = c.XAxisAt(false), top = c.XAxisAt(true);
    if (c.IsType(CQO_SGRAPH))
        ReserveMeasuredXLabels();
    else
        ReservePointLabels();
    if (c.m_bRotated) return;
    const auto reserve = [&](const AxisRef& axis, EdgeRooms& room) {
        if (!axis.scale.bInUse) return;
        room.nGap = m_sizes.nTextHeight;
        if (axis.settings.HasTitle()) room.nTitle = m_nTitleHeight;
        if (axis.settings.HasTitle() && c.IsType(CQO_SGRAPH) && HasDates(c, axis)) // a date as large as the labels stands beside it
            room.nTitle = std::max(room.nTitle, SizeAxisLabels(c).nHeight);
    };
    reserve(x, m_rooms.Bottom);
    if (c.IsType(CQO_SGRAPH)) reserve(top, m_rooms.Top); // a graph has one
}

void LayoutPass::ReserveMeasuredXLabels()
{
    const bool measured = c.m_nPointLabelOrientation.host != 0;
    if (measured && m_bFirstCycle) SetScales(); // not those of the picture before
    if (measured) c.ComputeAllGridSteps();
    const auto reserve = [&](const AxisRef& axis, EdgeRooms& room, float fGap) {
        if (!axis.scale.bInUse) return;
        int height = m_nLabelHeight + m_nRowGap;
        if (measured) {
            const bool dates = HasDates(c, axis);
            height = dates ? MeasureDates() : c.MeasureXAxisLabels(axis);
            if (dates) {
                m_nDateLength = height;
                m_dDateScale = c.m_XScale.dScale;
            }
            height += Scale(m_sizes.nTextHeight, fGap);
        }
        if (axis.settings.HasLabels()) room.nLabels = height;
    };
    reserve(c.XAxisAt(false), m_rooms.Bottom, c.m_bSwapXAxisSides ? 0.2f : 0.07f);
    reserve(c.XAxisAt(true), m_rooms.Top, 0.5f); // its title stands lower
}

void LayoutPass::ReservePointLabels()
{
    const int style = c.m_XAxis.nStyle;
    if (c.m_bRotated) { // the points run upward, their labels stand left of the plot
        m_sizes.nLabelHeight = SizeAxisLabels(c).nHeight;
        m_sizes.nLabelWidth = m_nLabelWidth;
        if (HasLabels(style)) m_rooms.Left.nLabels = MeasureWidestPointLabel(c) + m_nLabelWidth;
        if (HasTitle(style)) m_rooms.Left.nTitle = m_nUprightTitle;
        m_rooms.Left.nGap = m_sizes.nTextWidth;
    } else if (HasLabels(style) && m_sizes.nLabelHeight) {
        const int lines = std::clamp(c.m_nPointLabelLines, 1, 100) * (m_sizes.bLabelsStaggered ? 2 : 1);
        m_rooms.Bottom.nLabels = m_nLabelHeight * lines + m_nRowGap;
    } else if (HasTable() && HasTitle(style)) {
        m_rooms.Bottom.nLabels = HalfLabel(); // the title beside the table keeps off the Y labels
    }
}

int LayoutPass::MeasurePointLabels()
{
    if (!c.m_bHistogramMode) return MeasureWidestPointLabel(c);
    const BaseGrph::PointLabelRow row = c.GetPointLabelRow();
    return MeasureTextWidth(c, {m_sizes.nLabelHeight, m_sizes.nLabelWidth, c.Look().LabelFont, row.strLabel, row.nExtraX + 1});
}

// Point labels that are turned need room for their length.
void LayoutPass::ReserveTurnedLabels()
{
    if (!m_sizes.bLabelsVertical || c.m_bRotated) return;
    const double aspect = c.m_Picture.fPixelAspect;
    int length = 0;
    if (c.m_bHistogramMode) {
        length = ToInt(MeasurePointLabels() * aspect);
    } else if (c.HasDateAxis()) {
        m_dDateScale = c.m_XScale.dScale;
        length = c.DrawDateAxis(kOverData, true) - m_nRowGap;
    } else {
        length = ToInt(MeasureWidestPointLabel(c) * aspect);
        if (m_sizes.bLabelsSlanted && !IsTableOnly()) length = std::max(Scale(length, 0.75f), ToInt(m_sizes.nLabelWidth * aspect * 4.0));
    }
    if (c.m_XAxis.HasLabels() && m_sizes.nLabelHeight) m_rooms.Bottom.nLabels = std::max(length + m_nRowGap, m_nBottomSpace);
}

// ---- legend and annotations

void LayoutPass::SizeLegend()
{
    c.LayoutLegend(m_bFirstCycle && m_nRoomsOfLegend < 0 ? 0 : c.m_XScale.nAxisLength);
    m_anLegendHeight = c.m_Legend.anHeight;
    m_nLegendWidth = c.m_Legend.nWidth;
    m_nLegendAbove = HasChartLegend() && c.m_Legend.nStyle == kLegendTop ? c.m_Legend.anHeight[0] : 0;
    m_nLegendBelow = HasChartLegend() && c.m_Legend.nStyle == kLegendBottom ? c.m_Legend.anHeight[0] : 0;
    if (HasChartLegend() && c.m_Legend.nStyle == kLegendTop) m_nLegendAbove += m_sizes.nTextHeight / 6;
}

void LayoutPass::PlaceLegend()
{
    m_rooms.rcAxes = {m_rcStart.left, m_rcStart.top + m_nLegendAbove, m_rcStart.right, m_rcStart.bottom - m_nLegendBelow};
    m_rcPlot.left += WidthOfLeftLegend();
    if (c.m_Legend.nStyle == kLegendRight) m_rcPlot.right -= c.m_Legend.nWidth;
}

int LayoutPass::WidthOfLeftLegend() const
{
    if (c.m_Legend.Arrangement() == kLegendBesideBand) return c.m_Legend.nEntryWidth;
    return c.m_Legend.nStyle == kLegendLeft ? c.m_Legend.nWidth : 0;
}

// The host can keep room free for the texts of line annotations, by an example of them.
void LayoutPass::ReserveAnnotationSpaces()
{
    m_anGrowth[0] = m_anGrowth[1] = m_nBottomSpace = 0;
    const struct {
        const std::wstring& text;
        int nExtraX;
        bool bLines;     // such annotations are shown
        EdgeRooms& room;
        int nGrowth;     // of the rooms left and right of the plot; -1 above and below
        EdgeRooms& rotatedRoom;
        int nRotatedGrowth;
    } spaces[] = {
        {c.m_strLeftAnnotationSpace, 0, c.m_HorzLines.bShow != 0, m_rooms.Left, 0, m_rooms.Top, -1},
        {c.m_strRightAnnotationSpace, 1, c.m_HorzLines.bShow != 0, m_rooms.Right, 1, m_rooms.Bottom, -1},
        {c.m_strTopAnnotationSpace, 1, c.m_VertLines.bShow != 0, m_rooms.Top, -1, m_rooms.Right, 1},
        {c.m_strBottomAnnotationSpace, 1, c.m_VertLines.bShow != 0, m_rooms.Bottom, -1, m_rooms.Left, 0},
    };
    const TextSize size = SizeAnnotationText(c, c.m_nLineAnnotationTextSize);
    for (const auto& space : spaces) {
        const bool shown = c.m_nAnnotationSpaceMode == 1 || (c.m_nAnnotationSpaceMode == 0 && (c.Look().bShowAnnotations || space.bLines));
        if (space.text.empty() || !shown) continue;
        const int length = MeasureTextWidth(c, {size.nHeight, size.nWidth, c.Look().LabelFont, space.text, space.nExtraX});
        if (&space.room == &m_rooms.Bottom) m_nBottomSpace = length;
        int& room = (c.m_bRotated ? space.rotatedRoom : space.room).nLabels;
        const int growth = c.m_bRotated ? space.nRotatedGrowth : space.nGrowth;
        if (length <= room) continue;
        if (growth >= 0) m_anGrowth[growth] = length - room;
        room = length;
    }
}

// ---- height

// At least a fifth of the height must be left for the plot. Where smaller texts do not help either, it
// takes what there is.
LayoutPass::Step LayoutPass::TestHeight()
{
    const int height = c.m_Picture.nLogicalHeight;
    int used = m_rcPlot.top + (HasChartLegend() ? c.m_Legend.anHeight[0] : 0) + m_sizes.nShadowY + m_rooms.Bottom.nGap + m_rooms.Top.nGap +
               m_rooms.Bottom.nLabels + m_rooms.Top.nLabels + m_rooms.Top.nTitle + Scale(height, 0.2f);
    if (!HasTable() || m_rooms.bLongXTitle) used += m_rooms.Bottom.nTitle;
    const auto mainAxis = [](const EdgeRooms& room) { return room.nGap / 2 + room.nLabels + room.nTitle; };
    const int extraAxes = m_rooms.Above.nAxes + m_rooms.Below.nAxes - mainAxis(m_rooms.Top) - mainAxis(m_rooms.Bottom);
    used += std::max(extraAxes, 0) + height - m_rcPlot.bottom;
    if (used <= Scale(height, 0.999999f)) return {};

    const bool pointLabels = c.m_bPointXAxis && !c.m_bRotated && m_sizes.nLabelHeight;
    const auto resize = [&](float factor) {
        m_sizes.nLabelWidth = Scale(m_sizes.nLabelWidth, factor);
        m_sizes.nLabelHeight = Scale(m_sizes.nLabelHeight, factor);
        return Outcome::NewCycle;
    };
    if (pointLabels && m_sizes.bLabelsVertical && m_sizes.nLabelWidth > 2) return resize(0.95f);
    if (c.m_bCurFixedFontSize || c.m_Look.inForce.nFontSize < 3) return UseSmallerTexts();
    if (pointLabels) return resize(0.0f);
    return {};
}

int LayoutPass::MeasureTableLabels()
{
    int widest = MeasureWidestSubsetLabel(c, true);
    FontChoice bold = c.Look().LabelFont;
    bold.bBold = true;
    for (int row = 0; row < c.m_pTableSubsets->GetSize(); ++row) {
        if (!c.IsTableRowBold(row)) continue;
        const std::wstring label = c.m_aSubsetLabels.GetAt(int(c.m_pTableSubsets->GetAt(row)));
        widest = std::max(widest, MeasureTextWidth(c, {m_sizes.nTableHeight, m_sizes.nTableWidth, bold, label}));
    }
    return widest;
}

// The data table and the tables in line with it share one font.
void LayoutPass::SizeTableFont()
{
    const int height = c.m_Picture.nLogicalHeight, legend = HasChartLegend() ? c.m_Legend.anHeight[0] : 0;
    const int besidePlot = legend + 2 * m_sizes.nShadowY + m_rooms.Bottom.nLabels + Scale(height, 0.2f);
    int used = m_rcPlot.top + (m_rooms.bLongXTitle ? m_rooms.Bottom.nTitle : 0);
    if (HasTable()) {
        used += IsTableOnly() ? m_sizes.nShadowY + (m_sizes.bLabelsVertical ? m_rooms.Bottom.nLabels : 0) : besidePlot;
        const int lastLabel = FindLastLabelRoom(true);
        m_rcPlot.right -= lastLabel; // the columns end there
        c.ComputeLabelFontSize(std::min(used, Scale(height, 0.9666667f)));
        m_rcPlot.right += lastLabel;
        m_nTableLabels = MeasureTableLabels();
        m_rooms.nTableArea = c.m_nTableSubsetCount * m_sizes.nTableHeight;
    } else if (c.m_bAxisSizedTable) {
        c.ComputeLabelFontSize(used + besidePlot);
        m_rooms.nTableArea = 0;
    } else {
        return;
    }
    m_rooms.nTableTopRows = 0;
    for (TableAnnotation& table : c.m_aTables) {
        const int place = table.PlaceAtAxis();
        if (!IsTableShown(c, table) || (HasTable() ? table.nLocation != kTableInDataTable : !table.IsAxisSized())) continue;
        m_rooms.nTableArea += table.nRows * m_sizes.nTableHeight;
        if (place == 8) m_rooms.nTableTopRows += table.nRows * m_sizes.nTableHeight;
        table.nTextHeight = m_sizes.nTableHeight;
        table.nTextWidth = m_sizes.nTableWidth;
    }
}

// ---- the plot

void LayoutPass::PlaceAboveAndBelow()
{
    const EdgeRooms& above = c.m_bSwapXAxisSides ? m_rooms.Bottom : m_rooms.Top;
    const bool onlyLabels = !above.nTitle && m_rooms.Above.aExtraAxes.empty(); // they have room to spare
    m_rcPlot.top += m_nLegendAbove + (onlyLabels ? above.nLabels : m_rooms.Above.nAxes);
    m_rcPlot.bottom -= m_nLegendBelow + m_rooms.Below.nAxes + (c.m_bSwapXAxisSides ? m_sizes.nShadowY : 0);
    // The lowest Y label stays in the picture; the shadow takes its room later.
    if (!c.m_bRotated) m_rcPlot.bottom = std::min<LONG>(m_rcPlot.bottom, c.m_Picture.nLogicalHeight - HalfLabel() + m_sizes.nShadowY);
}

void LayoutPass::PlaceLeftAndRight()
{
    const EdgeRooms &left = LeftOfPlot(), &right = RightOfPlot();
    m_rcPlot.left += RoomsOf(left);
    m_rcPlot.right -= RoomsOf(right) + m_sizes.nShadowX;
    const bool swapped = AreYSidesSwapped();
    if (c.IsType(CQO_SGRAPH) && c.m_nPointLabelOrientation.inForce == 0) { // half of the outer X labels
        if (!left.nGap && (swapped || !m_anGrowth[0])) m_rcPlot.left += 3 * right.nGap;
        if (!right.nGap && (swapped || !m_anGrowth[1])) m_rcPlot.right -= 3 * left.nGap;
    }
    if (c.IsType(CQO_SGRAPH) && c.m_nPointLabelOrientation.host) m_rcPlot.left = std::max<LONG>(m_rcPlot.left, HalfLabel()); // of the first upright one
    const bool acrossPoints = c.IsType(CQO_GRAPH) && !c.m_bRotated && !m_sizes.bLabelsVertical && !m_sizes.bLabelsSlanted;
    if (acrossPoints && !c.HasDateAxis() && !left.nGap) m_rcPlot.left += 3 * right.nGap;
    m_rcPlot.right -= FindLastLabelRoom(false);
    if (c.m_bRotated) m_rcPlot.right -= std::max(3 * m_sizes.nTextWidth - RoomsOf(right) - int(m_sizes.nShadowX), 0);
}

// Half of the last point label reaches beyond the plot.
int LayoutPass::FindLastLabelRoom(bool bWithTable)
{
    if (!c.IsType(CQO_GRAPH) || c.m_bRotated || (m_sizes.bLabelsVertical && !m_sizes.bLabelsSlanted)) return 0;
    if (c.m_bHistogramMode && !m_sizes.bLabelsSlanted) return 0; // the last bin ends half a column before the plot does
    const int length = MeasurePointLabels();
    int beyond = 0;
    if (m_sizes.bLabelsSlanted && c.m_fPointMargin < 0.5f && !bWithTable) { // it begins at the very edge
        beyond = Scale(length, 0.82f) + 2 * m_sizes.nLabelWidth;
    } else if (m_sizes.bLabelsSlanted) {
        const double aspect = c.m_Picture.fPixelAspect, share = bWithTable || AreYSidesSwapped() ? double(0.75f) : double(0.7f);
        beyond = ToInt(ToInt(length * aspect * share) / aspect);
    } else if (!c.HasDateAxis() && 2 * m_sizes.nTextWidth < length / 2) {
        beyond = length / 2;
    }
    return std::max(beyond - 3 * m_sizes.nLabelWidth - RoomsOf(RightOfPlot()) - int(m_sizes.nShadowX), 0);
}

LayoutPass::Step LayoutPass::PlaceAroundTable()
{
    if (!IsTableOnly()) m_rcPlot.top += m_nLegendAbove + m_rooms.Top.nTitle + m_rooms.Top.nLabels + m_rooms.Top.nGap / 3;

    // The subset labels of the table and the Y labels above them share the room on the left.
    const int rooms = RoomsOf(LeftOfPlot());
    const int legend = AreYSidesSwapped() ? 0 : WidthOfLeftLegend();
    m_bTableMovedPlot = m_nTableLabels >= rooms + legend && !m_bTableMovedBefore;
    m_bTableMovedBefore |= m_bTableMovedPlot;
    m_rcPlot.left += std::max(rooms, m_nTableLabels - legend);

    m_rcPlot.bottom -= m_nLegendBelow + m_rooms.nTableArea + m_rooms.Bottom.nLabels + m_sizes.nShadowY + m_rooms.Bottom.nGap + m_sizes.nTableHeight / 2;
    if (m_rooms.bLongXTitle) m_rcPlot.bottom -= m_rooms.Bottom.nTitle;
    if (IsInverted(m_rcPlot) && c.m_bCurFixedFontSize) return UseSmallerTexts();
    m_rcPlot.right -= m_sizes.nShadowX + RoomsOf(RightOfPlot());
    m_rcPlot.right -= FindLastLabelRoom(true);
    return {};
}

LayoutPass::Step LayoutPass::FinishMargins()
{
    if (HasTableInUpperCorner(c)) {
        const int quarter = m_sizes.nTextHeight / 4, half = SizeAxisLabels(c).nHeight / 2;
        m_rcPlot.top = std::max<LONG>(m_rcPlot.top, m_rcStart.top + std::max(half - quarter, quarter));
    }
    if (HasTitleInUpperCorner(c)) { // some of the label reaches into its row
        const int beyond = SizeAxisLabels(c).nHeight / 2 - (m_sizes.nTextHeight + m_sizes.nSubTitleHeight) / 4;
        m_rcPlot.top = std::max<LONG>(m_rcPlot.top, m_rcStart.top + beyond);
    }
    AddMargins(m_sizes.nTextWidth * c.m_dExtraLeftMargin, m_sizes.nTextWidth * c.m_dExtraRightMargin);
    KeepPlotAspect();

    m_rcTableColumns = m_rcStart;
    if (c.m_bPointXAxis) {
        AxisScale& x = c.m_XScale;
        x.dScale = (c.m_bRotated ? m_rcPlot.bottom - m_rcPlot.top : m_rcPlot.right - m_rcPlot.left) / x.dExtent;
        const bool turnedDates = m_sizes.bLabelsVertical && c.HasDateAxis();
        if (turnedDates && x.dScale != m_dDateScale) return Outcome::NewCycle;
        m_rcTableColumns = m_rcPlot;
        if (c.m_fPointMargin < 0.5f && HasTable()) { // half a column on each side
            const double step = x.dMajorStep / 100;
            const int half = ToInt(step / 2 * (m_rcPlot.right - m_rcPlot.left) / (x.dExtent + step));
            m_rcPlot.left += half;
            m_rcPlot.right -= half;
        } else if (c.m_fPointMargin < 0.5f && m_sizes.bLabelsVertical) { // turned letters reach left of their point
            const double height = m_sizes.nLabelHeight / double(c.m_Picture.fPixelAspect), shift = 1.25 * m_sizes.nLabelWidth;
            m_rcPlot.left = std::max<LONG>(m_rcPlot.left, ToInt(m_sizes.bLabelsSlanted ? shift + 0.57 * height : std::max(shift, 0.8 * height - shift)));
        } else if (c.m_fPointMargin < 0.5f) {
            const int half = MeasurePointLabels() / 2;
            if (!c.HasDateAxis() && 2 * m_sizes.nTextWidth < half) {
                m_rcPlot.left = std::max<LONG>(m_rcPlot.left, half);
                m_rcPlot.right = std::min<LONG>(m_rcPlot.right, c.m_Picture.nLogicalWidth - half);
            }
            AddMargins(double(m_sizes.nTextWidth) * c.m_Render.nLeftMargin / 100, double(m_sizes.nTextWidth) * c.m_Render.nRightMargin / 100);
        }
    }
    c.m_XScale.nAxisLength = m_rcPlot.right - m_rcPlot.left;
    MeasureTableAnnotations(c, false, c.m_XScale.nAxisLength);
    return {};
}

// Those of a host may be negative, as may the room for texts. The plot never leaves the picture.
void LayoutPass::AddMargins(double dLeft, double dRight)
{
    const LONG width = c.m_Picture.nLogicalWidth, height = c.m_Picture.nLogicalHeight;
    m_rcPlot = {std::clamp<LONG>(m_rcPlot.left + ToInt(dLeft), 0, width), std::clamp<LONG>(m_rcPlot.top, 0, height),
                std::clamp<LONG>(m_rcPlot.right - ToInt(dRight), 0, width), std::clamp<LONG>(m_rcPlot.bottom, 0, height)};
    KeepFrameInPicture(c, m_rcPlot);
}

// Takes from the longer sides, the same on both.
void LayoutPass::KeepPlotAspect()
{
    const double width = m_rcPlot.right - m_rcPlot.left, height = m_rcPlot.bottom - m_rcPlot.top, wanted = c.m_fPlotAspect;
    if (wanted <= 0 || width <= 0 || height <= 0) return;
    const double found = height / (width * c.m_Picture.fPixelAspect);
    if (found > wanted)
        InflateRect(&m_rcPlot, 0, -ToInt((height - wanted / found * height) / 2));
    else
        InflateRect(&m_rcPlot, -ToInt((width - found / wanted * width) / 2), 0);
}
