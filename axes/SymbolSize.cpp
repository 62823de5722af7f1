#include "axes/BaseGrph.h"

#include "core/Arithmetic.h"
#include "render/Colors.h"
#include "render/Fonts.h"

namespace {

// A width and a height that look equal on the output.
void SplitSquare(float fPixelAspect, int nSize, int& nWidth, int& nHeight)
{
    nWidth = fPixelAspect <= 1.0f ? ToInt(nSize / double(fPixelAspect)) : nSize;
    nHeight = fPixelAspect <= 1.0f ? nSize : Scale(nSize, fPixelAspect);
}

} // namespace

// The size setting grows symbols by an eighth, and by half a pixel where they are tiny.
void BaseGrph::ComputeSymbolSize(int& nHalfWidth, int& nHalfHeight, float fFactor)
{
    m_nSymbolSize = std::clamp(m_nSymbolSize, 0, 2);
    const int width = m_Picture.nLogicalWidth;
    const int pixels = m_Picture.IsScalable() ? std::max(m_Picture.nOutputWidth, m_Picture.nOutputHeight) : m_Picture.nOutputWidth;
    const double least = 0.5 * m_nSymbolSize + 2.0;
    int size = ToInt(width * double(fFactor) * (0.125 * m_nSymbolSize + 1.0));
    if (double(size) / width < least / pixels) size = ToInt(std::ceil(double(width) / pixels) * least);
    SplitSquare(m_Picture.fPixelAspect, size, nHalfWidth, nHalfHeight);
    nHalfWidth = std::max(nHalfWidth, 1);
    nHalfHeight = std::max(nHalfHeight, 1);
}

void BaseGrph::ComputeSquareExtent(int& nWidth, int& nHeight, int nSize) const
{
    SplitSquare(m_Picture.fPixelAspect, std::max(nSize, 1), nWidth, nHeight);
}

CSelected<HFONT> BaseGrph::SelectDataLabelFont(HDC hDC, int& nHeight, int& nWidth)
{
    nHeight = Scale(m_TextSizes.nTextHeight, 0.85f);
    nWidth = Scale(m_TextSizes.nTextWidth, 0.85f);
    SetCurrentTextColor(*this, hDC, m_Colors.crGraphFore);
    SetBkMode(hDC, TRANSPARENT);
    SetTextAlign(hDC, TA_LEFT | TA_TOP);
    return {hDC, CreateChartFont(*this, nHeight, nWidth, Look().LabelFont)};
}
