#include "render/BaseMetrics.h"

#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"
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

FixedTextRule GetFixedTextRule(const RBaseEnt& chart, double dShape)
{
    const ExportPassState& e = chart.m_ExportPass;
    const bool bGiven = e.nRenderDpiX && e.nRenderDpiY;
    return {.nLogicalWidth = chart.m_Picture.nLogicalWidth,
            .nExportWidth = chart.m_Picture.nSizedWidth ? chart.m_Picture.nSizedWidth : e.nLargeFontWidth,
            .nDpiX = bGiven ? e.nRenderDpiX : e.nDeviceLogPixelsX,
            .nDpiY = bGiven ? e.nRenderDpiY : e.nDeviceLogPixelsY,
            .nWindowWidth = e.nFixedFontRefWidth,
            .nSmallWidth = chart.m_Render.nSmallWidth,
            .dShape = dShape,
            .fFactor = chart.m_FontFactors.fText};
}

// A fixed size gets smaller, then gives way to those that grow with the picture.
void ShrinkTexts(RBaseEnt& chart)
{
    int& size = chart.m_Look.inForce.nFontSize;
    if (chart.m_bCurFixedFontSize && size >= 2)
        chart.m_bCurFixedFontSize = size = 0;
    else
        size = std::max(size, 0) + 1;
}

// Every size of a picture derives from its base text size, and that from the size of the picture.
void ComputeBaseMetrics(RBaseEnt& chart, int nWidth, int nHeight)
{
    const int L = chart.m_Picture.nLogicalWidth, M = chart.m_Picture.nLogicalHeight;
    const double aspect = L == 5000 && nWidth && nHeight ? double(nWidth) / nHeight : 1.0;
    const double shape = kCharacterShape / aspect;
    TextSizes& sizes = chart.m_TextSizes;

    if (chart.m_bCurFixedFontSize) {
        static constexpr SizeSteps partsOfInch{12, 18, 24, 30, 35, 40, 45, 50, 60};
        const TextSize text = GetFixedTextRule(chart, shape).Find(chart.Look().nFontSize, partsOfInch);
        sizes.nTextHeight = text.nHeight;
        sizes.nTextWidth = text.nWidth;
    } else {
        sizes.nTextHeight = std::min(GrowingTextHeight(PictureSize(L, M), chart.Look().nFontSize, chart.m_FontFactors.fText), M);
        if (chart.m_ExportPass.nLargeFontWidth) sizes.nTextHeight *= 2;
        sizes.nTextWidth = ToInt(sizes.nTextHeight * shape);
    }

    const double shadow = L * double(0.035f) / 7;
    const auto placeShadow = [&](int border, int& x, int& y) {
        x = border < 1 ? ToInt(shadow / aspect) : 0;
        y = border < 1 ? ToInt(shadow) : 0;
    };
    placeShadow(chart.m_nBorderStyle, sizes.nShadowX, sizes.nShadowY);
    for (TableAnnotation& table : chart.m_aTables) placeShadow(table.nBorder, table.nShadowX, table.nShadowY);

    const double line = L * double(0.0276759f);
    const bool small = std::max(chart.m_Picture.nOutputWidth, chart.m_Picture.nOutputHeight) < chart.m_Render.nSmallWidth;
    sizes.nThinLine = small ? 1 : std::max(Scale(line, 0.06f), 1);
    sizes.nThickLine = std::max(Scale(line, 0.11f), 1);

    const auto across = [&](int& percent) { return ToInt(sizes.nTextWidth / double(kCharacterShape) * ReadMargin(percent) / 100); };
    const auto down = [&](int& percent) {
        const int width = ToInt(double(sizes.nTextWidth) * ReadMargin(percent) / 100);
        return ToInt(width / double(kCharacterShape) * chart.m_Picture.fPixelAspect);
    };
    sizes.rcMargin = {across(chart.m_Render.nLeftMargin), down(chart.m_Render.nTopMargin), L - across(chart.m_Render.nRightMargin),
                      M - down(chart.m_Render.nBottomMargin)};
    chart.m_rcPlot = sizes.rcMargin;
}

TextSize SizeAxisLabels(const RBaseEnt& chart)
{
    const float factor = chart.m_FontFactors.fAxisLabels;
    return {Scale(chart.m_TextSizes.nTextHeight, factor), Scale(chart.m_TextSizes.nTextWidth, factor)};
}

// Legible in a small picture too, as long as its other texts are.
TextSize SizeAnnotationText(const RBaseEnt& chart, int nPercent, float fFactor)
{
    constexpr int largest = 1000; // larger texts can't be measured
    constexpr double legible = 10; // pixels
    const TextSizes& sizes = chart.m_TextSizes;
    const double least = legible * chart.m_Picture.nLogicalHeight / std::max(chart.m_Picture.nOutputHeight, 1) / std::max(sizes.nTextHeight, 1);
    constexpr double usual = 0.75; // who asks for smaller ones gets them
    const double wanted = double(float(nPercent) / 100) * double(fFactor), share = std::max(wanted, std::min(least, 1.0) * std::min(wanted / usual, 1.0));
    return {std::clamp(ToInt(sizes.nTextHeight * share), 1, largest), std::clamp(ToInt(sizes.nTextWidth * share), 0, largest)};
}

void ReserveTitleSpace(RBaseEnt& chart)
{
    TextSizes& sizes = chart.m_TextSizes;
    const double main = 1.5 * chart.m_FontFactors.fTitle;
    sizes.nMainTitleHeight = ToInt(sizes.nTextHeight * main);
    sizes.nMainTitleWidth = ToInt(sizes.nTextWidth * main);
    sizes.nSubTitleHeight = Scale(sizes.nTextHeight, chart.m_FontFactors.fTitle);
    sizes.nSubTitleWidth = Scale(sizes.nTextWidth, chart.m_FontFactors.fTitle);

    const int titles = (chart.m_strMainTitle.empty() ? 0 : sizes.nMainTitleHeight) + (chart.m_strSubTitle.empty() ? 0 : sizes.nSubTitleHeight) +
                       Scale(double(sizes.nTextHeight) * chart.m_aTopTitleLines.GetSize(), chart.m_FontFactors.fTopLines);
    const int below = Scale(double(sizes.nTextHeight) * chart.m_aBottomTitleLines.GetSize(), chart.m_FontFactors.fBottomLines);
    chart.m_rcPlot.top += titles;
    chart.m_rcPlot.bottom -= below;
    if (titles || below) chart.m_rcPlot.top += sizes.nSubTitleHeight / 4;
}
