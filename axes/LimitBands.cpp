#include "axes/AxisMap.h"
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

// The same dots one by one: where a picture is read record by record, no brush has a pattern.
void DrawDots(const BaseGrph& chart, HDC hDC, const RECT& rc)
{
    const int step = std::max(Scale(chart.m_TextSizes.nTextHeight, 0.6f), 8), size = step / 4;
    const CSelected brush(hDC, CreateChartSolidBrush(chart, chart.m_Colors.crGraphFore));
    for (int y = rc.top + step / 2; y + size < rc.bottom; y += step)
        for (int x = rc.left + step / 2; x + size < rc.right; x += step) PatBlt(hDC, x, y, size, size, PATCOPY);
}

} // namespace

// Upright they reach across the plot, in a rotated chart from its top to its bottom.
void BaseGrph::DrawLimitBands()
{
    const HDC hDC = PlotDC();
    const bool dots = m_Render.nMode && m_ExportPass.bPlainChart;
    if (!hDC || (m_Render.nMode && !dots) || m_YLimits.nBands <= 0 || !PositionsInUse() || IsRectEmpty(&m_rcPlot)) return;

    const AxisMap map(*this, AxisPos{0}, {!m_aYScale[AxisPos{0}].bInUse, false}, m_bRotated);
    const int height = Scale(m_TextSizes.nTextHeight, 0.85f), width = Scale(m_TextSizes.nTextWidth, 0.85f), air = height / 10;
    const CSelected brush(hDC, !dots ? CreateDotBrush() : m_Colors.crGraphBack == kNoFill ? CBrush() : CreateChartSolidBrush(*this, m_Colors.crGraphBack));
    const CSelected pen(hDC, CreateChartPen(*this, PS_SOLID, 1, m_Colors.crGraphFore));
    const CSelected font(hDC, CreateChartFont(*this, height, width, Look().LabelFont, m_bRotated ? 900 : 0));
    SetBkMode(hDC, TRANSPARENT);
    SetTextAlign(hDC, TA_CENTER | TA_TOP);

    const RECT& plot = m_rcPlot;
    const auto drawBand = [&](const RECT& band, int at, bool after, const std::wstring& text) { // which stands before or after the limit
        if (IsRectEmpty(&band)) return;
        SetCurrentTextColor(*this, hDC, m_Colors.crGraphFore); // the dots take it too
        SetChartBkColor(*this, hDC, m_Colors.crGraphBack);
        Rectangle(hDC, band.left, band.top, band.right, band.bottom);
        if (dots) DrawDots(*this, hDC, band);
        if (EqualRect(&band, &plot)) return;
        const int across = ToInt(height / double(m_Picture.fPixelAspect));
        const POINT pt = m_bRotated ? POINT{after ? at + air : at - across - air, (plot.top + plot.bottom) / 2}
                                    : POINT{(plot.left + plot.right) / 2, after ? at + air : at - height - air};
        DrawChartText(*this, hDC, pt.x, pt.y, text, Look().LabelFont.bBold);
    };
    const auto draw = [&](double limit, bool upper, const std::wstring& text) {
        const Pair place = map.ToPicture({1, limit});
        if (!m_bRotated) {
            const int at = ToInt(std::clamp<double>(place.y, plot.top, plot.bottom));
            return drawBand(upper ? RECT{plot.left, plot.top, plot.right, at} : RECT{plot.left, at, plot.right, plot.bottom}, at, !upper, text);
        }
        const int start = map.IsBackToBack() ? map.Middle() : int(plot.left), at = ToInt(std::clamp<double>(place.x, start, plot.right));
        const int opposite = map.IsBackToBack() ? std::max(2 * start - at, int(plot.left)) : start; // the middle may be rounded
        if (!upper) return drawBand({opposite, plot.top, at, plot.bottom}, at, false, text);
        if (at == start) return drawBand(plot, at, true, text);
        drawBand({at, plot.top, plot.right, plot.bottom}, at, true, text);
        drawBand({plot.left, plot.top, opposite, plot.bottom}, opposite, false, text); // of bars back to back
    };
    if (m_YLimits.bShowUpper && m_YLimits.nBands != 2) draw(m_YLimits.dUpper, true, m_YLimits.strUpper);
    if (m_YLimits.bShowLower && m_YLimits.nBands != 1) draw(m_YLimits.dLower, false, m_YLimits.strLower);
}
