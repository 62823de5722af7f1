#include "core/RBaseEnt.h"

#include "core/Arithmetic.h"
#include "render/TextSize.h"

namespace {

// Stands for a picture of any shape: half way between its sides, but never far above the height.
int PictureSize(int nWidth, int nHeight)
{
    if (nWidth < nHeight) return nWidth + (nHeight - nWidth) / 2;
    return nWidth < 5 * nHeight ? nHeight + (nWidth - nHeight) / 2 : 3 * nHeight;
}

int ReadMargin(int& nPercent)
{
    if (nPercent < -10000 || nPercent > 10000) nPercent = 0;
    return nPercent;
}

} // namespace

FixedTextRule RBaseEnt::GetFixedTextRule(double dShape) const
{
    const ExportPassState& e = m_ExportPass;
    const bool bGiven = e.nRenderDpiX && e.nRenderDpiY;
    return {.nLogicalWidth = m_Picture.nLogicalWidth,
            .nOutputWidth = m_Picture.nOutputWidth,
            .nExportWidth = m_Picture.nSizedWidth ? m_Picture.nSizedWidth : e.nLargeFontWidth,
            .nDpiX = bGiven ? e.nRenderDpiX : e.nDeviceLogPixelsX,
            .nDpiY = bGiven ? e.nRenderDpiY : e.nDeviceLogPixelsY,
            .nWindowWidth = e.nFixedFontRefWidth,
            .nSmallWidth = m_Render.nSmallWidth,
            .dShape = dShape,
            .fFactor = m_FontFactors.fText};
}

// Every size of a picture derives from its base text size, and that from the size of the picture.
void RBaseEnt::ComputeBaseMetrics(int nWidth, int nHeight)
{
    const int L = m_Picture.nLogicalWidth, M = m_Picture.nLogicalHeight;
    const double aspect = L == 5000 && nWidth && nHeight ? double(nWidth) / nHeight : 1.0;
    const double shape = kCharacterShape / aspect;
    TextSizes& sizes = m_TextSizes;

    if (m_bCurFixedFontSize) {
        static constexpr SizeSteps partsOfInch{12, 18, 24, 30, 35, 40, 45, 50, 60};
        const TextSize text = GetFixedTextRule(shape).Find(Look().nFontSize, partsOfInch);
        sizes.nTextHeight = text.nHeight;
        sizes.nTextWidth = text.nWidth;
    } else {
        sizes.nTextHeight = GrowingTextHeight(PictureSize(L, M), Look().nFontSize, m_FontFactors.fText);
        if (m_ExportPass.nLargeFontWidth) sizes.nTextHeight *= 2;
        sizes.nTextWidth = ToInt(sizes.nTextHeight * shape);
    }

    const double shadow = L * double(0.035f) / 7;
    const auto placeShadow = [&](int border, int& x, int& y) {
        x = border < 1 ? ToInt(shadow / aspect) : 0;
        y = border < 1 ? ToInt(shadow) : 0;
    };
    placeShadow(m_nBorderStyle, sizes.nShadowX, sizes.nShadowY);
    for (TableAnnotation& table : m_aTables) placeShadow(table.nBorder, table.nShadowX, table.nShadowY);

    const double line = L * double(0.0276759f);
    const bool small = std::max(m_Picture.nOutputWidth, m_Picture.nOutputHeight) < m_Render.nSmallWidth;
    sizes.nThinLine = small ? 1 : std::max(Scale(line, 0.06f), 1);
    sizes.nThickLine = std::max(Scale(line, 0.11f), 1);

    const auto across = [&](int& percent) { return ToInt(sizes.nTextWidth / double(kCharacterShape) * ReadMargin(percent) / 100); };
    const auto down = [&](int& percent) {
        const int width = ToInt(double(sizes.nTextWidth) * ReadMargin(percent) / 100);
        return ToInt(width / double(kCharacterShape) * m_Picture.fPixelAspect);
    };
    sizes.rcMargin = {across(m_Render.nLeftMargin), down(m_Render.nTopMargin), L - across(m_Render.nRightMargin),
                      M - down(m_Render.nBottomMargin)};
    m_rcPlot = sizes.rcMargin;
}

void RBaseEnt::ReserveTitleSpace()
{
    TextSizes& sizes = m_TextSizes;
    const double main = 1.5 * m_FontFactors.fTitle;
    sizes.nMainTitleHeight = ToInt(sizes.nTextHeight * main);
    sizes.nMainTitleWidth = ToInt(sizes.nTextWidth * main);
    sizes.nSubTitleHeight = Scale(sizes.nTextHeight, m_FontFactors.fTitle);
    sizes.nSubTitleWidth = Scale(sizes.nTextWidth, m_FontFactors.fTitle);

    const int titles = (m_strMainTitle.empty() ? 0 : sizes.nMainTitleHeight) + (m_strSubTitle.empty() ? 0 : sizes.nSubTitleHeight) +
                       Scale(double(sizes.nTextHeight) * m_aTopTitleLines.GetSize(), m_FontFactors.fTopLines);
    const int below = Scale(double(sizes.nTextHeight) * m_aBottomTitleLines.GetSize(), m_FontFactors.fBottomLines);
    m_rcPlot.top += titles;
    m_rcPlot.bottom -= below;
    if (titles || below) m_rcPlot.top += sizes.nSubTitleHeight / 4;
}
