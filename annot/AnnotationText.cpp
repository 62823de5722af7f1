#include "annot/AnnotationText.h"

#include "render/TextOutput.h"

#include <algorithm>
#include <cstdlib>

namespace {

int BrightnessOf(COLORREF cr)
{
    return (30 * GetRValue(cr) + 59 * GetGValue(cr) + 11 * GetBValue(cr)) / 100;
}

} // namespace

COLORREF AnnotationColor(const RBaseEnt& chart, COLORREF crWanted)
{
    if (!chart.Look().IsMonochrome()) return crWanted;
    return chart.m_Colors.crGraphBack & 0xFFFFFF ? Rgb(0, 0, 0) : Rgb(255, 255, 255);
}

COLORREF AnnotationAreaColor(const RBaseEnt& chart, COLORREF crWanted)
{
    if (!chart.Look().IsMonochrome()) return crWanted;
    const int grey = chart.m_Colors.crGraphBack & 0xFFFFFF ? std::max(BrightnessOf(crWanted), 192) : std::min(BrightnessOf(crWanted), 64);
    return Rgb(grey, grey, grey);
}

COLORREF ReadableOn(COLORREF crArea)
{
    return BrightnessOf(crArea) < 128 ? Rgb(255, 255, 255) : Rgb(0, 0, 0);
}

void WriteAnnotation(RBaseEnt& chart, HDC hDC, POINT pt, UINT nAlign, std::wstring_view text, bool bBold)
{
    constexpr int farthest = 32000;
    if (text.empty() || std::abs(int(pt.x)) > farthest || std::abs(int(pt.y)) > farthest) return;
    SetTextAlign(hDC, nAlign);
    DrawChartText(chart, hDC, pt.x, pt.y, text, bBold);
}
