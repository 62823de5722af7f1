#include "axes/YAxisDrawer.h"

#include "axes/LinearTicks.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/BaseMetrics.h"
#include "render/GdiCache.h"

YAxisDrawer::YAxisDrawer(BaseGrph& chart, AxisPos pos, bool bRight)
    : c(chart), m_axis(chart.YAxisAt(pos, bRight)), m_units(chart.InLabelUnits(m_axis)),
      m_band(chart.m_aYScale[pos].rcBand), m_bAtRight(bRight != (chart.m_bSwapYAxisSides != 0)),
      m_nTickLength((bRight ? chart.m_Rooms.Right : chart.m_Rooms.Left).nGap)
{
    const int edge = m_bAtRight ? c.m_rcPlot.right : c.m_rcPlot.left;
    m_bAside = m_axis.scale.nLineAway != 0;
    if (m_bAtRight) m_nShadow = c.m_TextSizes.nShadowX;
    const int away = m_bAside ? m_axis.scale.nLineAway + std::exchange(m_nShadow, 0) : 0;
    m_nLine = m_bAtRight ? edge + away : edge - away;

    const AxisSettings& drawnAt = (m_bAtRight ? c.m_aRYAxis : c.m_aYAxis)[std::size_t(m_axis.nAxis)];
    m_nTickMarks = drawnAt.nTickMarks;
    m_bGridAllowed = c.HasYGrid();
    m_bSecond = bRight && c.m_aYScale[pos].bInUse;
    const int own = m_axis.settings.nGridLines;
    m_bGrid = own == kGridAlways ? m_bGridAllowed || m_axis.scale.bLog : own != kGridNever && m_bGridAllowed && !m_bSecond && !m_bAside;

    const TextSize label = SizeAxisLabels(c);
    m_nLabelHeight = label.nHeight;
    m_nLabelWidth = label.nWidth;
    m_bVertical = c.m_bNoLabelFit;
}

// ---- ticks

std::vector<YAxisDrawer::Tick> YAxisDrawer::FindTicks()
{
    if (!IsShown()) return {};
    return m_axis.scale.bLog ? FindLogTicks() : FindLinearTicks();
}

std::vector<YAxisDrawer::Tick> YAxisDrawer::FindLinearTicks()
{
    LinearTicks ticks(m_units, m_units.dMinorStep, c.m_bRelativeLabels);
    double y = m_band.bottom - double(ticks.FirstOffset());
    const double top = m_band.top - 1;
    if (!ticks.IsWalkable(y, top, c.m_Picture.nLogicalHeight)) return {};

    std::vector<Tick> found;
    for (; y >= top; y -= ticks.PixelStep(), ticks.Next())
        if (m_units.HasTick(ticks.Value())) found.push_back({y, ticks.IsMajor(), ticks.Value(), {}});
    // A pixel beside the upper edge looks like a double line.
    if (!found.empty() && std::abs(ToInt(found.back().y) - m_band.top) <= 1) found.back().y = m_band.top;
    return found;
}

std::vector<YAxisDrawer::Tick> YAxisDrawer::FindLogTicks() const
{
    const AxisScale& scale = m_axis.scale;
    std::vector<Tick> found;
    for (const LogTick& tick : LogTicks({scale.dMin, scale.dMax, scale.dInnerMin, scale.dInnerMax}))
        found.push_back({m_band.bottom - scale.dScale * (tick.dLog - scale.dMin), tick.bLabelled, 0, tick});
    return found;
}

// ---- lines

void YAxisDrawer::Draw(int nPass)
{
    m_nPass = nPass;
    // The desk around the plot is painted over what an axis aside has drawn in the first pass.
    if (m_bAside && nPass == kOverData && c.m_Picture.bExportPass) m_nPass = kWholeAxis;
    m_hDC = c.m_bGridInFront.inForce || m_bAside ? c.FrameDC() : c.PlotDC();
    if (!m_hDC) return;

    SetBkMode(m_hDC, TRANSPARENT);
    const std::vector<Tick> ticks = FindTicks();
    AxisPens pens(c, m_hDC);
    m_pPens = &pens;
    for (const Tick& tick : ticks)
        if (!IsInside()) DrawTick(tick);
    DrawAxisLine();
    if (nPass != kOverData) DrawSeparator();
    if (m_nPass != kBehindData && HasLabels()) DrawLabels(ticks);
}

void YAxisDrawer::DrawLine(int x1, int x2, double y, AxisPens::Pen pen)
{
    if (x1 == x2) return;
    m_pPens->Select(pen);
    MoveToEx(m_hDC, x1, ToInt(y), nullptr);
    LineTo(m_hDC, x2, ToInt(y));
}

// The first axis runs along the border of the plot.
void YAxisDrawer::DrawAxisLine()
{
    const bool line = m_bAside && m_axis.settings.HasLabels();
    if (line) {
        m_pPens->Select(AxisPens::Tick);
        MoveToEx(m_hDC, m_nLine, m_band.top, nullptr);
        LineTo(m_hDC, m_nLine, m_band.bottom);
    }
    if (!c.m_bYAxisHotSpots || m_nPass == kOverData || (m_bAside && !line)) return;
    const int width = c.m_TextSizes.nTextWidth;
    c.m_HotSpots.aAxes.Add({{m_nLine - width, m_band.top, m_nLine + width, m_band.bottom}, CQHS_YAXIS, m_axis.nAxis, m_axis.IsRight()});
}

bool YAxisDrawer::IsNearPlotEdge(double y) const
{
    const double least = c.m_Picture.nLogicalHeight * 0.003;
    return y - c.m_rcPlot.top < least || c.m_rcPlot.bottom - y < least;
}

void YAxisDrawer::DrawTick(const Tick& tick)
{
    if (m_axis.scale.bLog)
        DrawLogTick(tick);
    else if (tick.bLabelled)
        DrawLabelledTick(tick.y);
    else
        DrawUnlabelledTick(tick.y);
}

void YAxisDrawer::DrawLabelledTick(double y)
{
    const bool nearEdge = IsNearPlotEdge(y), outside = m_nTickMarks == kTicksOutside;
    if (m_bGrid && !nearEdge && m_nPass != kOverData) DrawLine(FarEdge(), m_nLine, y, AxisPens::Grid);

    const bool crosses = m_bAside || (m_bSecond && !(m_bAtRight && m_axis.settings.bShow)) || (!m_bGrid && !outside);
    const int from = crosses && !nearEdge ? -m_nTickLength : 0;
    const bool beyond = m_nPass != kBehindData && HasLabels();
    const int to = beyond ? (m_nTickMarks ? Scale(m_nTickLength, 1.25f) : m_nTickLength) + m_nShadow : 0;
    DrawLine(Across(from), Across(to), y, AxisPens::Tick);
}

void YAxisDrawer::DrawUnlabelledTick(double y)
{
    const bool outside = m_nTickMarks == kTicksOutside;
    if (m_nTickMarks == kLabelledTicksOnly || (m_nPass == kOverData && !outside) || IsNearPlotEdge(y)) return;
    if (!m_axis.settings.bExtendTicks || m_bSecond || !m_bGridAllowed)
        DrawLine(m_nLine, Across(outside ? m_nTickLength : -m_nTickLength), y, AxisPens::MinorTick);
    else if (m_nPass != kOverData && !m_bAside)
        DrawLine(m_nLine, FarEdge(), y, AxisPens::MinorGrid);
}

void YAxisDrawer::DrawLogTick(const Tick& tick)
{
    const double decades = std::ceil(m_axis.scale.dMax) - std::floor(m_axis.scale.dMin);
    if (!tick.log.IsDecade() && decades >= c.m_nLogMinorTickDecades) return;

    const bool major = tick.log.bMajor;
    if (m_nPass != kOverData) {
        if (m_bGrid)
            DrawLine(FarEdge(), m_nLine, tick.y, major ? AxisPens::Grid : AxisPens::MinorGrid);
        else if (!m_nTickMarks)
            DrawLine(Across(-m_nTickLength), m_nLine, tick.y, major ? AxisPens::Tick : AxisPens::MinorTick);
    }
    int to = 0;
    if (tick.bLabelled && HasLabels())
        to = m_nTickMarks ? Scale(m_nTickLength, m_bAtRight ? 1.65f : 1.25f) : m_nTickLength + m_nShadow;
    else if (m_nTickMarks == kTicksOutside && (m_bAside || !m_bGridAllowed))
        to = Scale(m_nTickLength, m_bAtRight ? 1.2f : 1.0f);
    if (m_nPass != kBehindData) DrawLine(m_nLine, Across(to), tick.y, major ? AxisPens::Tick : AxisPens::MinorTick);
}

// Between this band and the next. Axes of a group share one, which the first of them draws.
void YAxisDrawer::DrawSeparator()
{
    const int y = c.m_aYScale[m_axis.pos].rcBandOuter.bottom;
    if (m_bSecond || int(m_axis.pos) + 1 >= c.PositionsInUse()) return;
    if (c.HasAxisGroups()) {
        const auto isFirst = [&](const std::vector<int>& axes) { return !axes.empty() && axes[0] == m_axis.nAxis; };
        if (y == c.m_rcPlot.bottom || std::none_of(c.m_aGroupAxesInUse.begin(), c.m_aGroupAxesInUse.end(), isFirst)) return;
    }
    const RECT& plot = c.m_rcPlot;
    const int half = c.m_TextSizes.nTextHeight / 2;
    if (c.m_Drag.bAllowSeparators) c.m_HotSpots.aAxes.Add({{plot.left, y - half, plot.right, y + half}, CQHS_XAXIS, 0, int(m_axis.pos)});
    if (!c.m_nAxisSeparator) return;

    const int thick = c.m_TextSizes.nThickLine;
    const int width = c.m_nAxisSeparator == 2 ? thick : c.m_nAxisSeparator > 2 ? 2 * thick : c.m_TextSizes.nThinLine;
    SelectCachedPen(c, m_hDC, PS_SOLID, width, c.m_Colors.crGraphFore);
    MoveToEx(m_hDC, plot.left, y, nullptr);
    LineTo(m_hDC, plot.right, y);

    if (c.m_nAxisSeparator != 4 || !(c.m_XScale.bInUse || c.m_TXScale.bInUse)) return;
    const AxisRef x = c.XAxisAt(!c.m_XScale.bInUse);
    if (x.IsTop() || c.m_bPointXAxis || !c.m_DateAxis.nMode) c.DrawXAxis(kWholeAxis, x, y); // dates have ticks of their own
}

void BaseGrph::DrawYAxis(AxisPos pos, int nPass, bool bRight)
{
    YAxisDrawer(*this, pos, bRight).Draw(nPass);
}

void BaseGrph::CheckYLabelOverlap(AxisPos pos, bool bRight)
{
    YAxisDrawer(*this, pos, bRight).CheckOverlap();
}
