#include "axes/XAxisDrawer.h"

#include "axes/LinearTicks.h"
#include "axes/NumberText.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/TextOutput.h"
#include "render/TextSize.h"

#include <algorithm>

XAxisDrawer::XAxisDrawer(BaseGrph& chart, const AxisRef& axis, int nSeparatorY, int nExtraY)
    : c(chart), m_axis(axis), m_units(chart.InLabelUnits(axis)), m_bSeparator(nSeparatorY != 0),
      m_bAtTop(axis.IsTop() != (chart.m_bSwapXAxisSides != 0))
{
    m_y = nExtraY ? nExtraY : nSeparatorY ? nSeparatorY : m_bAtTop ? c.m_aYScale[AxisPos{0}].rcBandOuter.top : c.m_rcPlot.bottom;
    m_nTickMarks = (m_bAtTop ? c.m_TXAxis : c.m_XAxis).nTickMarks;

    const bool atPlot = !m_bSeparator && !axis.IsExtra();
    const int own = axis.settings.nGridLines;
    m_bGridAllowed = c.m_nGridLineControl.inForce == 0 || c.m_nGridLineControl.inForce == 2;
    m_bSecond = axis.kind == AxisKind::TopX && c.m_XScale.bInUse;
    m_bGrid = atPlot && (own == 1 || (own != 2 && m_bGridAllowed && !m_bSecond));

    m_nLabelHeight = Scale(c.m_TextSizes.nTextHeight, c.m_FontFactors.fAxisLabels);
    m_nLabelWidth = Scale(c.m_TextSizes.nTextWidth, c.m_FontFactors.fAxisLabels);
}

std::vector<XAxisDrawer::Tick> XAxisDrawer::FindTicks()
{
    LinearTicks ticks(m_units, m_units.dMinorStep, c.m_bRelativeLabels && !c.IsType(CQO_GRAPH));
    m_axis.scale.fFirstTickOffset = ticks.FirstOffset();
    const RECT& plot = c.m_rcPlot;
    double x = plot.left + double(ticks.FirstOffset());
    if (c.m_nGraphPlusTable.inForce < 1 && c.m_nFirstLabelPoint > 0 && c.m_nXLabelCount)
        x -= (m_units.dMajorStep / 100 - c.m_nFirstLabelPoint) * m_units.dScale;
    const double end = plot.right + (c.m_Picture.IsScalable() ? 15 / c.m_Picture.fPixelAspect : 1);
    if (!ticks.IsWalkable(x, end, c.m_Picture.nLogicalWidth)) return {};

    std::vector<Tick> found;
    int labelled = 0;
    for (bool last = false; x < end && !last; x += ticks.PixelStep(), ticks.Next()) {
        if (c.m_nXLabelCount && labelled >= c.m_nXLabelCount) break;
        const int place = ToInt(x);
        if (c.m_bPointXAxis && (place <= plot.left + 6 || place >= plot.right - 6)) continue;
        last = x >= plot.right - 1;
        found.push_back({last ? int(plot.right) : place, ticks.IsMajor(), ticks.Value()});
        labelled += found.back().bLabelled;
    }
    return found;
}

void XAxisDrawer::Draw(int nPass)
{
    m_nPass = nPass;
    m_hDC = c.m_bGridInFront.inForce ? c.FrameDC() : c.PlotDC();
    if (!m_hDC || m_axis.settings.nStyle >= 4 || !(m_axis.scale.bInUse || m_axis.IsExtra())) return;

    const std::vector<Tick> ticks = FindTicks();
    if (ticks.empty()) return;
    SetBkMode(m_hDC, TRANSPARENT);
    AxisPens pens(c, m_hDC);
    m_pPens = &pens;
    if (c.m_bYAxisHotSpots && nPass != 2) AddHotSpot();
    if (m_axis.IsExtra()) DrawExtraLine();
    for (const Tick& tick : ticks)
        if (tick.bLabelled)
            DrawLabelledTick(tick.x);
        else
            DrawUnlabelledTick(tick.x);
    if (nPass != 1 && HasLabels()) DrawLabels(ticks);
}

void XAxisDrawer::AddHotSpot()
{
    const int half = c.m_TextSizes.nTextHeight / 2;
    c.m_HotSpots.aAxes.Add({{c.m_rcPlot.left, m_y - half, c.m_rcPlot.right, m_y + half}, CQHS_XAXIS, m_bAtTop, m_axis.IsExtra() ? m_axis.nAxis + 1 : 0});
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

void XAxisDrawer::DrawLabelledTick(int x)
{
    const int height = c.m_TextSizes.nTextHeight;
    if (m_bGrid && m_nPass != 2) DrawGridLine(x, AxisPens::Grid);
    const bool crosses = m_bSeparator || m_axis.IsExtra() || (m_bSecond && !(m_bAtTop && m_axis.settings.bShow)) || (!m_bGrid && m_nTickMarks != 1);
    const bool beyond = m_nPass != 1 && (m_axis.settings.nStyle == 0 || m_axis.settings.nStyle == 2);
    const float length = m_bSeparator ? (m_bAtTop ? 0.25f : 0.35f) : (m_bAtTop ? 0.5f : 0.6f);
    DrawLine(x, Down(crosses ? -height / 2 : 0), Down(beyond ? Scale(height, length) : 0), AxisPens::Tick);
}

void XAxisDrawer::DrawUnlabelledTick(int x)
{
    const bool outside = m_nTickMarks == 1;
    if (m_nTickMarks == 2 || (m_nPass == 2 && !outside)) return;
    if (m_axis.settings.bExtendTicks && m_bGridAllowed && !m_bSecond && !m_axis.IsExtra()) {
        if (m_nPass != 2 && !m_bSeparator) DrawGridLine(x, AxisPens::MinorGrid);
        return;
    }
    const int length = c.m_TextSizes.nTextHeight / 2;
    DrawLine(x, m_y, Down(outside && !m_bSeparator && !m_axis.IsExtra() ? length : -length), AxisPens::MinorTick);
}

// ---- labels

// Labels that read across become narrower, and lower with it, until they fit between two ticks.
void XAxisDrawer::FitLabelFont()
{
    const NumberStyle style = AxisNumberStyle(c, m_axis.settings, m_axis.mask, m_axis.scale.nDecimals, 0);
    const std::size_t longest = std::max(FormatNumber(m_units.dMin, style).size(), FormatNumber(m_units.dMax, style).size()) + 3;
    const int step = ToInt(m_units.dMajorStep / 100 * m_units.dScale);
    if (double(longest) * m_nLabelWidth <= step) return;
    m_nLabelWidth = std::max(step / int(longest), 1);
    m_nLabelHeight = std::max(ToInt(m_nLabelWidth / double(kCharacterShape) * c.m_Picture.fPixelAspect), 1);
}

void XAxisDrawer::DrawLabels(const std::vector<Tick>& ticks)
{
    const bool upright = c.m_nPointLabelOrientation.host != 0;
    if (upright)
        m_nEscapement = c.m_bVerticalTextUpward ? 900 : 2700;
    else
        FitLabelFont();

    const int height = c.m_TextSizes.nTextHeight;
    int gap = (m_axis.IsTop() ? c.m_Rooms.Top : c.m_Rooms.Bottom).nGap;
    if (!gap && m_axis.IsExtra()) gap = height;
    const int extra = ToInt(height * c.m_dExtraXAxisGap2);
    m_nLabelY = Down(extra + (m_bAtTop ? gap + Scale(height, 0.3f) : gap / 2 + (upright ? Scale(height, 0.2f) : 0)));

    const COLORREF own = m_axis.settings.crColor;
    SetCurrentTextColor(c, m_hDC, own == 1 ? c.m_Colors.crDeskFore : own);
    SetChartBkColor(c, m_hDC, c.m_Colors.crDeskBack);
    SetTextAlign(m_hDC, TA_TOP | (upright ? TA_LEFT : TA_CENTER));
    const FontChoice& font = c.Look().LabelFont;
    const CSelected selected(m_hDC, CreateChartFont(c, m_nLabelHeight, m_nLabelWidth, font, m_nEscapement));
    for (const Tick& tick : ticks) {
        if (!tick.bLabelled) continue;
        const std::wstring text = c.TickText(m_axis, m_units, tick.dValue);
        if (upright) {
            DrawUprightLabel(tick, text);
            continue;
        }
        DrawChartText(c, m_hDC, tick.x, m_nLabelY, text, font.bBold);
        const int half = MeasureTextWidth(c, {m_nLabelHeight, m_nLabelWidth, font, text}) / 2;
        AddLabelHotSpot(tick, {tick.x - half, m_nLabelY, tick.x + half, m_nLabelY + m_nLabelHeight});
    }
}

// The end of the text that is nearer to the axis stands at the label's place.
void XAxisDrawer::DrawUprightLabel(const Tick& tick, const std::wstring& text)
{
    const FontChoice& font = c.Look().LabelFont;
    const bool upward = m_nEscapement == 900;
    const int length = Scale(MeasureTextWidth(c, {m_nLabelHeight, m_nLabelWidth, font, text}), c.m_Picture.fPixelAspect);
    const int across = upward == m_bAtTop ? Scale(m_nLabelWidth, 1.25f) : m_nLabelWidth;
    const int x = upward ? tick.x - across : tick.x + across;
    const int y = upward == m_bAtTop ? m_nLabelY : m_bAtTop ? m_nLabelY - length : m_nLabelY + length;
    DrawChartText(c, m_hDC, x, y, text, font.bBold);
    AddLabelHotSpot(tick, upward ? RECT{x, y - length, x + 2 * m_nLabelWidth, y} : RECT{x - 2 * m_nLabelWidth, y, x, y + length});
}

void XAxisDrawer::AddLabelHotSpot(const Tick& tick, const RECT& rc)
{
    if (!c.m_XAxis.bLabelHotSpots) return;
    const double sign = m_axis.settings.bInvert && tick.dValue != 0 ? -1 : 1;
    c.AddAxisLabelHotSpot(rc, CQHS_XAXISLABEL + m_bAtTop, 0, sign * tick.dValue * std::pow(10.0, m_units.nExponent));
}

void BaseGrph::DrawXAxis(int nPass, const AxisRef& axis, int nSeparatorY, int nExtraY)
{
    XAxisDrawer(*this, axis, nSeparatorY, nExtraY).Draw(nPass);
}
