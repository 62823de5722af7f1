#include "render/SymbolSize.h"

#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"

SIZE SplitSquare(const RBaseEnt& chart, int nSize)
{
    const float aspect = chart.m_Picture.fPixelAspect;
    return {aspect <= 1.0f ? ToInt(nSize / double(aspect)) : nSize, aspect <= 1.0f ? nSize : Scale(nSize, aspect)};
}

SIZE FindSymbolSize(const RBaseEnt& chart, int nSetting, float fFactor)
{
    const Picture& picture = chart.m_Picture;
    const int width = picture.nLogicalWidth;
    const int pixels = picture.IsScalable() ? std::max(picture.nOutputWidth, picture.nOutputHeight) : picture.nOutputWidth;
    const double least = 0.5 * nSetting + 2.0;
    int size = ToInt(width * double(fFactor) * (0.125 * nSetting + 1.0));
    if (double(size) / width < least / pixels) size = ToInt(std::ceil(double(width) / pixels) * least);
    const SIZE half = SplitSquare(chart, size);
    return {std::max(half.cx, 1L), std::max(half.cy, 1L)};
}
