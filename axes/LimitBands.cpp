#include "axes/BaseGrph.h"
#include "core/Arithmetic.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/TextOutput.h"

#include <algorithm>

namespace {

// A dot on every eighth pixel both ways.
CBrush CreateDotBrush()
{
    const WORD rows[] = {0xFF, 0xFF, 0xFF, 0xE7, 0xE7, 0xFF, 0xFF, 0xFF};
    const CBitmap bitmap(CreateBitmap(8, 8, 1, 1, rows));
    return CBrush(CreatePatternBrush(bitmap));
}

} // namespace

void BaseGrph::DrawLimitBands()
{
    const HDC hDC = PlotDC();
    if (!hDC || m_Render.nMode || m_YLimits.nBands <= 0 || !PositionsInUse()) return;

    const AxisScale& scale = m_aYScale[AxisPos{0}];
    const int height = Scale(m_TextSizes.nTextHeight, 0.85f), width = Scale(m_TextSizes.nTextWidth, 0.85f);
    const CSelected brush(hDC, CreateDotBrush());
    const CSelected pen(hDC, CreateChartPen(*this, PS_SOLID, 1, m_Colors.crGraphFore));
    const CSelected font(hDC, CreateChartFont(*this, height, width, Look().LabelFont));
    SetBkMode(hDC, TRANSPARENT);
    SetTextAlign(hDC, TA_CENTER | TA_TOP);

    const auto draw = [&](double limit, bool upper, const std::wstring& text) {
        const double value = scale.bLog ? std::log10(limit) : limit;
        const int y = ToInt(m_rcPlot.bottom - (value - scale.dMin) * scale.dScale);
        const int top = upper ? m_rcPlot.top : std::max<int>(y, m_rcPlot.top);
        const int bottom = upper ? std::min<int>(y, m_rcPlot.bottom) : m_rcPlot.bottom;
        if (top >= bottom) return;
        SetCurrentTextColor(*this, hDC, m_Colors.crGraphFore); // the dots take it too
        SetChartBkColor(*this, hDC, m_Colors.crGraphBack);
        Rectangle(hDC, m_rcPlot.left, top, m_rcPlot.right, bottom);
        if (y <= m_rcPlot.top || y >= m_rcPlot.bottom) return;
        const int place = upper ? y - height - height / 10 : y + height / 10;
        DrawChartText(*this, hDC, (m_rcPlot.left + m_rcPlot.right) / 2, place, text, Look().LabelFont.bBold);
    };
    if (m_YLimits.bShowUpper && m_YLimits.nBands != 2) draw(m_YLimits.dUpper, true, m_YLimits.strUpper);
    if (m_YLimits.bShowLower && m_YLimits.nBands != 1) draw(m_YLimits.dLower, false, m_YLimits.strLower);
}
