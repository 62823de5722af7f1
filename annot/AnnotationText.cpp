#include "annot/AnnotationText.h"

#include "render/TextOutput.h"

#include <algorithm>
#include <cstdlib>

COLORREF AnnotationColor(const RBaseEnt& chart, COLORREF crWanted)
{
    if (!chart.Look().IsMonochrome()) return crWanted;
    return chart.m_Colors.crGraphBack & 0xFFFFFF ? Rgb(0, 0, 0) : Rgb(255, 255, 255);
}

COLORREF AnnotationAreaColor(const RBaseEnt& chart, COLORREF crWanted)
{
    if (!chart.Look().IsMonochrome()) return crWanted;
    const int brightness = (30 * GetRValue(crWanted) + 59 * GetGValue(crWanted) + 11 * GetBValue(crWanted)) / 100;
    const int grey = chart.m_Colors.crGraphBack & 0xFFFFFF ? std::max(brightness, 192) : std::min(brightness, 64);
    return Rgb(grey, grey, grey);
}

void WriteAnnotation(RBaseEnt& chart, HDC hDC, POINT pt, UINT nAlign, std::wstring_view text, bool bBold)
{
    constexpr int farthest = 32000;
    if (text.empty() || std::abs(int(pt.x)) > farthest || std::abs(int(pt.y)) > farthest) return;
    SetTextAlign(hDC, nAlign);
    DrawChartText(chart, hDC, pt.x, pt.y, text, bBold);
}
