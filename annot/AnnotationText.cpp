#include "annot/AnnotationText.h"

#include "core/Arithmetic.h"
#include "render/TextOutput.h"

#include <algorithm>
#include <cstdlib>

COLORREF AnnotationColor(const RBaseEnt& chart, COLORREF crWanted)
{
    if (!chart.Look().IsMonochrome()) return crWanted;
    return chart.m_Colors.crGraphBack & 0xFFFFFF ? Rgb(0, 0, 0) : Rgb(255, 255, 255);
}

AnnotationSize SizeAnnotationText(const RBaseEnt& chart, int nPercent, float fFactor)
{
    constexpr int largest = 1000; // larger texts can't be measured
    const double share = double(float(nPercent) / 100) * double(fFactor);
    return {std::clamp(ToInt(chart.m_TextSizes.nTextHeight * share), 1, largest),
            std::clamp(ToInt(chart.m_TextSizes.nTextWidth * share), 0, largest)};
}

void WriteAnnotation(RBaseEnt& chart, HDC hDC, POINT pt, UINT nAlign, std::wstring_view text, bool bBold)
{
    constexpr int farthest = 32000;
    if (text.empty() || std::abs(int(pt.x)) > farthest || std::abs(int(pt.y)) > farthest) return;
    SetTextAlign(hDC, nAlign);
    DrawChartText(chart, hDC, pt.x, pt.y, text, bBold);
}
