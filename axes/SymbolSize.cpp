#include "axes/BaseGrph.h"

#include "core/Arithmetic.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/SymbolSize.h"

void BaseGrph::ComputeSymbolSize(int& nHalfWidth, int& nHalfHeight, float fFactor)
{
    m_nSymbolSize = std::clamp(m_nSymbolSize, 0, 2);
    const SIZE half = FindSymbolSize(*this, m_nSymbolSize, fFactor);
    nHalfWidth = half.cx;
    nHalfHeight = half.cy;
}

void BaseGrph::ComputeSquareExtent(int& nWidth, int& nHeight, int nSize) const
{
    const SIZE size = SplitSquare(*this, std::max(nSize, 1));
    nWidth = size.cx;
    nHeight = size.cy;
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
