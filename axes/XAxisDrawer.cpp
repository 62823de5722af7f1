#include "axes/XAxisDrawer.h"

#include "axes/LinearTicks.h"
#include "axes/MethodTable.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/BaseMetrics.h"

#include <algorithm>

XAxisDrawer::XAxisDrawer(BaseGrph& chart, const AxisRef& axis, int nSeparatorY, int nExtraY)
    : c(chart), m_axis(axis), m_units(chart.InLabelUnits(axis)), m_bSeparator(nSeparatorY != 0),
      m_bAtTop(axis.IsY() ? axis.IsRight() == (chart.m_bSwapYAxisSides != 0) : axis.IsTop() != (chart.m_bSwapXAxisSides && !axis.IsExtra())),
      m_nStart(IsBackToBack() ? (chart.m_rcPlot.left + chart.m_rcPlot.right) / 2 : int(chart.m_rcPlot.left)),
      m_nEscapement(!chart.m_nPointLabelOrientation.host || axis.IsY() ? 0 : chart.m_bVerticalTextUpward ? 900 : 2700)
{
    m_y = nExtraY ? nExtraY : nSeparatorY ? nSeparatorY : m_bAtTop ? c.m_aYScale[AxisPos{0}].rcBandOuter.top : c.m_rcPlot.bottom;
    m_nTickMarks = (axis.IsY() ? (m_bAtTop ? c.m_aYAxis : c.m_aRYAxis)[0] : m_bAtTop ? c.m_TXAxis : c.m_XAxis).nTickMarks;

    const bool atPlot = !m_bSeparator && !axis.IsExtra();
    const int own = axis.settings.nGridLines;
    m_bGridAllowed = axis.IsY() ? c.HasYGrid() : c.HasXGrid();
    m_bSecond = (axis.kind == AxisKind::TopX && c.m_XScale.bInUse) || (axis.IsRight() && c.m_aYScale[AxisPos{0}].bInUse);
    m_bGrid = atPlot && (own == kGridAlways || (own != kGridNever && m_bGridAllowed && !m_bSecond));

    const TextSize label = SizeAxisLabels(c);
    m_nLabelHeight = label.nHeight;
    m_nLabelWidth = label.nWidth;
    if (!IsBackToBack()) return;
    m_units.dScale /= 2;
    m_units.dMajorStep *= 2;
    m_units.dMinorStep *= 2;
}

// The scale runs from the middle of the plot to both sides.
bool XAxisDrawer::IsBackToBack() const
{
    return m_axis.IsY() && MethodOfAxis(c, 0).IsBackToBack();
}

std::vector<XAxisDrawer::Tick> XAxisDrawer::FindTicks()
{
    if (!m_axis.settings.HasTicks() || !(m_axis.scale.bInUse || m_axis.IsExtra())) return {};
    std::vector<Tick> ticks = IsLog() ? FindLogTicks() : FindLinearTicks();
    for (std::size_t n = 0, count = IsBackToBack() ? ticks.size() : 0; n < count; ++n) {
        Tick opposite = ticks[n];
        opposite.x = 2 * m_nStart - opposite.x;
        if (opposite.x < m_nStart) ticks.push_back(opposite);
    }
    return ticks;
}

std::vector<XAxisDrawer::Tick> XAxisDrawer::FindLogTicks() const
{
    const AxisScale& scale = m_axis.scale;
    const double perDecade = IsBackToBack() ? scale.dScale / 2 : scale.dScale;
    std::vector<Tick> found;
    const auto [lowest, highest] = std::minmax(scale.dMin, scale.dMax); // an extra axis may fall
    for (const LogTick& tick : LogTicks({lowest, highest, scale.dInnerMin, scale.dInnerMax, true}))
        found.push_back({ToInt(perDecade * (tick.dLog - scale.dMin) + m_nStart), tick.bLabelled, 0, tick});
    return found;
}

std::vector<XAxisDrawer::Tick> XAxisDrawer::FindLinearTicks()
{
    LinearTicks ticks(m_units, m_units.dMinorStep, c.m_bRelativeLabels && !CountsPoints());
    const RECT& plot = c.m_rcPlot;
    double x = m_nStart + double(ticks.FirstOffset());
    if (CountsPoints() && !c.HasDataTable() && c.m_nFirstLabelPoint > 0 && c.m_nXLabelCount)
        x -= (m_units.dMajorStep / 100 - c.m_nFirstLabelPoint) * m_units.dScale;
    const double end = plot.right + (c.m_Picture.IsScalable() ? 15 / c.m_Picture.fPixelAspect : 1);
    if (!ticks.IsWalkable(x, end, c.m_Picture.nLogicalWidth)) return {};

    std::vector<Tick> found;
    int labelled = 0;
    for (bool last = false; x < end && !last; x += ticks.PixelStep(), ticks.Next()) {
        if (CountsPoints() && c.m_nXLabelCount && labelled >= c.m_nXLabelCount) break;
        const int place = ToInt(x);
        if (CountsPoints() && (place <= plot.left + 6 || place >= plot.right - 6)) continue;
        if (!m_units.HasTick(ticks.Value())) continue;
        last = x >= plot.right - 1;
        found.push_back({last ? int(plot.right) : place, ticks.IsMajor(), ticks.Value(), {}});
        labelled += found.back().bLabelled;
    }
    return found;
}

void XAxisDrawer::Draw(int nPass)
{
    m_nPass = nPass;
    m_hDC = c.m_bGridInFront.inForce ? c.FrameDC() : c.PlotDC();
    if (!m_hDC) return;
    const std::vector<Tick> ticks = FindTicks();
    if (ticks.empty()) return;
    SetBkMode(m_hDC, TRANSPARENT);
    AxisPens pens(c, m_hDC);
    m_pPens = &pens;
    if (c.m_bYAxisHotSpots && nPass != kOverData) AddHotSpot();
    if (m_axis.IsExtra()) DrawExtraLine();
    for (const Tick& tick : ticks) DrawTick(tick);
    if (nPass != kBehindData && HasLabels()) DrawLabels(ticks);
}

void XAxisDrawer::AddHotSpot()
{
    const int half = c.m_TextSizes.nTextHeight / 2;
    const RECT rc{c.m_rcPlot.left, m_y - half, c.m_rcPlot.right, m_y + half};
    if (m_axis.IsY())
        c.m_HotSpots.aAxes.Add({rc, CQHS_YAXIS, 0, !m_bAtTop});
    else
        c.m_HotSpots.aAxes.Add({rc, CQHS_XAXIS, m_bAtTop, m_axis.IsExtra() ? m_axis.nAxis + 1 : 0});
}

// ---- lines

void XAxisDrawer::DrawLine(int x, int y1, int y2, AxisPens::Pen pen)
{
    if (y1 == y2) return;
    m_pPens->Select(pen);
    MoveToEx(m_hDC, x, y1, nullptr);
    LineTo(m_hDC, x, y2);
}

void XAxisDrawer::DrawGridLine(int x, AxisPens::Pen pen)
{
    m_pPens->Select(pen);
    c.DrawGridLineWithGaps(m_hDC, x, m_y, m_bAtTop ? c.m_rcPlot.bottom : c.m_aYScale[AxisPos{0}].rcBand.top);
}

void XAxisDrawer::DrawExtraLine()
{
    const int end = std::max(c.m_Rooms.Bottom.nGap / 3, 1);
    DrawLine(c.m_rcPlot.left, m_y - end, m_y + end, AxisPens::Tick);
    DrawLine(c.m_rcPlot.right, m_y - end, m_y + end, AxisPens::Tick);
    MoveToEx(m_hDC, c.m_rcPlot.left, m_y, nullptr);
    LineTo(m_hDC, c.m_rcPlot.right, m_y);
}

void XAxisDrawer::DrawTick(const Tick& tick)
{
    if (IsLog())
        DrawLogTick(tick);
    else if (tick.bLabelled)
        DrawLabelledTick(tick.x);
    else
        DrawUnlabelledTick(tick.x);
}

void XAxisDrawer::DrawLabelledTick(int x)
{
    const int height = c.m_TextSizes.nTextHeight;
    if (m_bGrid && m_nPass != kOverData) DrawGridLine(x, AxisPens::Grid);
    const bool crosses = m_bSeparator || m_axis.IsExtra() || (m_bSecond && !(m_bAtTop && m_axis.settings.bShow)) || (!m_bGrid && m_nTickMarks != kTicksOutside);
    const bool beyond = m_nPass != kBehindData && m_axis.settings.HasLabels();
    const float length = m_bSeparator ? (m_bAtTop ? 0.25f : 0.35f) : (m_bAtTop || m_axis.IsY() ? 0.5f : 0.6f);
    DrawLine(x, Down(crosses ? -height / 2 : 0), Down(beyond ? Scale(height, length) : 0), AxisPens::Tick);
}

void XAxisDrawer::DrawUnlabelledTick(int x)
{
    const bool outside = m_nTickMarks == kTicksOutside;
    if (m_nTickMarks == kLabelledTicksOnly || (m_nPass == kOverData && !outside)) return;
    if (m_axis.settings.bExtendTicks && m_bGridAllowed && !m_bSecond && !m_axis.IsExtra()) {
        if (m_nPass != kOverData && !m_bSeparator) DrawGridLine(x, AxisPens::MinorGrid);
        return;
    }
    const int length = c.m_TextSizes.nTextHeight / 2;
    DrawLine(x, m_y, Down(outside && !m_bSeparator && !m_axis.IsExtra() ? length : -length), AxisPens::MinorTick);
}

void XAxisDrawer::DrawLogTick(const Tick& tick)
{
    const double decades = std::ceil(m_axis.scale.dMax) - std::floor(m_axis.scale.dMin);
    if (!tick.log.IsDecade() && decades >= c.m_nLogMinorTickDecades) return;

    const bool major = tick.log.bMajor, atPlot = !m_bSeparator && !m_axis.IsExtra();
    const int height = c.m_TextSizes.nTextHeight, inner = Scale(height, 0.35f);
    int end = 0;
    if (m_nPass != kBehindData && tick.bLabelled && m_axis.settings.HasLabels())
        end = m_bSeparator ? inner : Scale(height, 0.6f);
    else if (m_nTickMarks == kTicksOutside && (m_bAtTop || !atPlot || !m_bGridAllowed))
        end = inner;
    if (m_nPass != kOverData && m_bGrid)
        DrawGridLine(tick.x, major ? AxisPens::Grid : AxisPens::MinorGrid);
    else if (m_nPass != kOverData && m_nTickMarks == kTicksInside)
        DrawLine(tick.x, Down(-inner), m_y, major ? AxisPens::Tick : AxisPens::MinorTick);
    DrawLine(tick.x, m_y, Down(end), major ? AxisPens::Tick : AxisPens::MinorTick);
}

void BaseGrph::DrawXAxis(int nPass, const AxisRef& axis, int nSeparatorY, int nExtraY)
{
    XAxisDrawer(*this, axis, nSeparatorY, nExtraY).Draw(nPass);
}
