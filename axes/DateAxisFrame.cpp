#include "axes/DateAxisFrame.h"

#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/BaseMetrics.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/TextOutput.h"

#include <cwctype>

DateAxisFrame::DateAxisFrame(BaseGrph& chart, int nPass, bool bMeasure, bool bUpright, bool bTop)
    : m_chart(chart), m_axis(chart.XAxisAt(bTop)), m_room(bTop ? chart.m_Rooms.Top : chart.m_Rooms.Bottom), m_settings(chart.m_DateAxis), m_nPass(bMeasure ? 2 : nPass), m_bMeasure(bMeasure),
      m_hDC(bMeasure ? MeasureDC(chart) : chart.m_bGridInFront.inForce ? chart.FrameDC() : chart.PlotDC()),
      m_nEscapement(!bUpright ? 0 : chart.m_bVerticalTextUpward ? 900 : 2700), m_bAtTop(bTop != (chart.m_bSwapXAxisSides != 0)),
      m_nLine(m_bAtTop ? chart.m_aYScale[AxisPos{0}].rcBandOuter.top : chart.m_rcPlot.bottom), m_nText(chart.m_TextSizes.nTextWidth),
      m_nHeight(SizeAxisLabels(chart).nHeight), m_nWidth(SizeAxisLabels(chart).nWidth),
      m_regional(chart.m_Regional)
{
}

void DateAxisFrame::UseHalfDays()
{
    if (!*m_regional.s1159 && !*m_regional.s2359) return; // two in the afternoon would be "2"
    m_chart.m_Regional.iTime = 0;
    for (wchar_t* half : {m_chart.m_Regional.s1159, m_chart.m_Regional.s2359})
        for (; *half; ++half) *half = wchar_t(std::towlower(*half));
}

int DateAxisFrame::WidthOf(const std::wstring& text) const
{
    return MeasureTextWidth(m_chart, {m_nHeight, m_nWidth, m_chart.Look().LabelFont, text});
}

void DateAxisFrame::SetColors() const
{
    SetAxisTextColors(m_chart, m_hDC, m_axis.settings.crColor);
    SetBkMode(m_hDC, TRANSPARENT);
}

CSelected<HFONT> DateAxisFrame::SelectFont(int nEscapement) const
{
    return {m_hDC, CreateChartFont(m_chart, m_nHeight, m_nWidth, m_chart.Look().LabelFont, nEscapement)};
}

RECT DateAxisFrame::DrawLabel(int x, const std::wstring& text)
{
    const int width = WidthOf(text), length = Scale(width, m_chart.m_Picture.fPixelAspect);
    const int depth = m_nEscapement ? length : m_nHeight, start = Down(m_room.nGap / 2);
    const int nearer = m_axis.IsTop() && !m_nEscapement ? Scale(m_chart.m_TextSizes.nTextHeight, 0.2f) : 0; // as numbers are: the title stands low
    const int y = m_bAtTop ? start - depth + nearer : start;
    if (!m_nEscapement) x = KeepInPicture(m_chart, x - width / 2, width) + width / 2;
    SetTextAlign(m_hDC, m_nEscapement ? TA_LEFT | TA_TOP : TA_CENTER | TA_TOP);
    const int letters = ToInt(0.8 * m_nHeight / m_chart.m_Picture.fPixelAspect); // of turned texts, across
    const POINT pt = m_nEscapement == 0      ? POINT{x, y}
                     : m_nEscapement == 2700 ? POINT{std::max(x + ToInt(1.25 * m_nWidth), letters), y}
                                             : POINT{std::min(x - m_nWidth, m_chart.m_Picture.nLogicalWidth - letters), y + length};
    Write(pt.x, pt.y, text);

    if (m_nEscapement == 0) return {x - width / 2, y, x + width / 2, y + m_nHeight};
    const int across = ToInt(m_nHeight / double(m_chart.m_Picture.fPixelAspect));
    if (m_nEscapement == 2700) return {pt.x - across, pt.y, pt.x, pt.y + length};
    return {pt.x, pt.y - length, pt.x + across, pt.y};
}

void DateAxisFrame::Write(int x, int y, const std::wstring& text) const
{
    DrawChartText(m_chart, m_hDC, x, y, text, m_chart.Look().LabelFont.bBold);
}

void DateAxisFrame::AddAxisHotSpot()
{
    const RECT& plot = m_chart.m_rcPlot;
    const int half = m_chart.m_TextSizes.nTextHeight / 2;
    if (m_chart.m_bYAxisHotSpots) m_chart.m_HotSpots.aAxes.Add({{plot.left, m_nLine - half, plot.right, m_nLine + half}, CQHS_XAXIS, m_bAtTop, 0});
}
