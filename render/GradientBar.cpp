#include "render/GradientBar.h"

#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"
#include "render/Colors.h"
#include "render/EscapeRecords.h"
#include "render/GdiCache.h"

// A bar that is dark at its edges and light in the middle. The GDI+ player shades it by itself; for the
// others it is made of lines, in bands that grow with the bar.
BOOL DrawGradientBar(RBaseEnt& chart, HDC hDC, const RECT& rcBar, COLORREF crBar)
{
    const int thickness = chart.m_bRotated ? rcBar.bottom - rcBar.top : rcBar.right - rcBar.left;
    if (thickness < 1 || thickness > chart.m_Picture.nLogicalWidth) return FALSE;
    const bool large = chart.m_Picture.nSizedWidth && chart.m_Render.nOutputBarGradient && chart.m_Picture.nOutputWidth > 2000;
    const int thinnest = large ? chart.m_Render.nOutputBarGradient : chart.m_Render.nBarGradient;
    if (!thinnest || thickness < thinnest) {
        Rectangle(hDC, rcBar.left, rcBar.top, rcBar.right, rcBar.bottom);
        return FALSE;
    }

    const int edge[] = {Scale(GetRValue(crBar), 0.55f), Scale(GetGValue(crBar), 0.55f), Scale(GetBValue(crBar), 0.55f)};
    if (chart.m_Render.IsGdiplus()) {
        WriteGradientEscape(hDC, rcBar, !chart.m_bRotated, Rgb(edge[0], edge[1], edge[2], int(GdiColor(chart, crBar) >> 24)));
        return TRUE;
    }

    const int half = thickness / 2;
    const int band = half <= 100 ? 1 : std::min(2 * ((half - 1) / 100), 26), steps = std::max(half / band, 1);
    const CGdiCacheUse cache(chart);
    const auto line = [&](int at) {
        MoveToEx(hDC, chart.m_bRotated ? rcBar.left : rcBar.left + at, chart.m_bRotated ? rcBar.top + at : rcBar.top, nullptr);
        LineTo(hDC, chart.m_bRotated ? rcBar.right : rcBar.left + at, chart.m_bRotated ? rcBar.top + at : rcBar.bottom);
    };
    for (int step = 0; step <= steps; ++step) {
        const auto shade = [&](int from) { return from + ToInt(step * ((225.0 - from) / steps)); };
        SelectCachedPen(chart, hDC, PS_SOLID, 1, Rgb(shade(edge[0]), shade(edge[1]), shade(edge[2])));
        for (int at = step * band; at < (step + 1) * band && at < (thickness + 1) / 2; ++at) {
            line(at);
            line(thickness - at - 1);
        }
    }
    return TRUE;
}
