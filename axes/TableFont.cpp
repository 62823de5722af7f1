#include "axes/BaseGrph.h"

#include "axes/NumberText.h"
#include "core/Arithmetic.h"
#include "render/BaseMetrics.h"
#include "render/Fonts.h"
#include "render/WidestLabels.h"

namespace {

constexpr int kMostAtValues = 20; // columns for points with X values of their own may lie close: some are left out

// Shrinks by a step that is never 0; false when nothing is left.
bool Shrink(TextSize& size, int nLeast)
{
    const int height = Scale(size.nHeight, 0.95f);
    size = {height == size.nHeight ? height - 1 : height, Scale(size.nWidth, 0.95f)};
    return size.nHeight >= nLeast;
}

// Finds the largest font in which the data table fits: a column of subset labels, a column of numbers
// for each point and a spare one.
class TableFontFitter {
public:
    explicit TableFontFitter(BaseGrph& chart)
        : m_chart(chart), m_strLabel(chart.m_aSubsetLabels.GetAt(FindWidestSubsetLabel(chart, true))), m_cell(chart.Look().TableFont)
    {
        m_cell.bBold = chart.m_bTableFontBold;
        m_cell.bItalic = chart.m_bTableFontItalic;
        m_cell.bUnderline = chart.m_bTableFontUnderline;
        m_nExtraX = HasShares() ? 2 : 0;
        m_nColumns = chart.m_bHistogramMode ? chart.m_nHistogramBins + 1
                     : chart.m_nXLabelCount ? chart.m_nXLabelCount
                                            : chart.m_pPointsShown->GetSize();
        if (!chart.m_bPointXAxis) m_nColumns = std::min(m_nColumns, kMostAtValues);
        m_dPlaces = m_nColumns;
        if (chart.m_bPointXAxis && chart.m_nXLabelCount) m_dPlaces = chart.m_pPointsShown->GetSize() / std::max(chart.m_XScale.dMajorStep / 100, 1.0);
    }

    TextSize Fit(TextSize size, int nHeightUsed)
    {
        FindWidestNumber(size);
        while (!FitsAcross(size)) {
            if (!Shrink(size, 1)) return {};
            if (!m_chart.m_nMinTableText) continue;
            if (!Shrink(size, 1)) return {};
            const TextSize least = FindLeast();
            if (size.nHeight < least.nHeight || size.nWidth < least.nWidth) return least;
        }
        const int room = m_chart.m_Picture.nLogicalHeight - nHeightUsed;
        while ((m_chart.m_nTableSubsetCount + 1) * size.nHeight > room)
            if (!Shrink(size, 2)) return {};
        return size;
    }

private:
    bool HasShares() const
    {
        const auto isPercent = [](const AutoRange& found) { return found.stacking == Stacking::Percent; };
        return std::any_of(m_chart.m_aYFound.begin(), m_chart.m_aYFound.end(), isPercent) || std::any_of(m_chart.m_aRYFound.begin(), m_chart.m_aRYFound.end(), isPercent);
    }

    void FindWidestNumber(TextSize size)
    {
        const int decimals = m_chart.Look().nNumericPrecision;
        if (m_chart.m_bHistogramMode) {
            m_strNumber = FixedText(m_chart.m_aYFound[0].dDataMin, 0);
            return;
        }
        m_strNumber = m_chart.m_strWidestValueText.empty() ? m_chart.m_Widest.strValue : m_chart.m_strWidestValueText;
        if (!HasShares()) return;
        // subsets that are stacked show a percentage, others their value
        const std::wstring percent = FixedText(100.0, decimals);
        const bool onlyPercent = m_chart.m_aAltMethodSubsets[0].empty() && m_chart.m_aSubsetPlottingMethods.IsEmpty() && m_chart.m_aAxesInUse.GetSize() <= 1;
        if (onlyPercent || MeasureNumber(size, percent) > MeasureNumber(size, m_strNumber)) m_strNumber = percent;
    }

    int MeasureNumber(TextSize size, const std::wstring& text) const
    {
        return MeasureTextWidth(m_chart, {size.nHeight, size.nWidth, m_cell, text, m_nExtraX});
    }

    bool FitsAcross(TextSize size) const
    {
        const int label = MeasureTextWidth(m_chart, {size.nHeight, size.nWidth, m_chart.Look().LabelFont, m_strLabel});
        const int width = m_chart.m_Picture.nLogicalWidth;
        const int room = width - label - m_chart.m_TextSizes.nShadowY - Scale(width, 0.01f);
        const long long number = MeasureNumber(size, m_strNumber);
        const double digit = double(number) / double(std::max<std::size_t>(m_strNumber.size(), 1));
        const double gap = std::max(digit / 3, size.nWidth / 2.0); // digits of a small size are wider than it says
        return (m_nColumns + 1) * number <= room && m_dPlaces * (double(number) + gap) <= FindPlotWidth(label);
    }

    // The columns stand below the points: legends and axes beside the plot make them narrower.
    int FindPlotWidth(int nLabel) const
    {
        const RECT& free = m_chart.m_rcPlot; // legends have taken their room
        const bool swapped = m_chart.m_bSwapYAxisSides;
        const EdgeRooms &left = swapped ? m_chart.m_Rooms.Right : m_chart.m_Rooms.Left, &right = swapped ? m_chart.m_Rooms.Left : m_chart.m_Rooms.Right;
        const int legend = free.left - m_chart.m_TextSizes.rcFree.left;
        return free.right - free.left - std::max(left.nTitle + left.nLabels, nLabel - legend) - right.nTitle - right.nLabels - m_chart.m_TextSizes.nShadowX;
    }

    // The least size that the host allows while the font size is fixed.
    TextSize FindLeast() const
    {
        if (m_chart.m_Picture.nLogicalWidth >= m_chart.m_Render.nSmallWidth || !m_chart.m_bCurFixedFontSize) return {};
        FixedTextRule rule = GetFixedTextRule(m_chart, kCharacterShape);
        if (rule.nExportWidth && !(rule.nDpiX && rule.nDpiY)) {
            rule.fFactor = 1.0f;
            return {rule.Find(m_chart.Look().nFontSize, {}).nHeight, Scale(m_chart.m_TextSizes.nTextHeight, kCharacterShape)};
        }
        static constexpr SizeSteps partsOfInch{14, 18, 25, 30, 35, 40, 45, 50, 60}, partsOfGivenInch{12, 14, 18, 20, 22, 24, 30, 50, 60};
        const bool given = m_chart.m_ExportPass.nRenderDpiX && m_chart.m_ExportPass.nRenderDpiY;
        return rule.Find(m_chart.m_nMinTableText, given ? partsOfGivenInch : partsOfInch);
    }

    BaseGrph& m_chart;
    std::wstring m_strLabel;
    std::wstring m_strNumber;
    FontChoice m_cell;
    int m_nExtraX;
    int m_nColumns;
    double m_dPlaces; // columns that the width of the plot would hold: points behind the last label have none
};

} // namespace

void BaseGrph::ComputeLabelFontSize(int nHeightUsed)
{
    TextSize size{Scale(m_TextSizes.nTextHeight, m_FontFactors.fTable), Scale(m_TextSizes.nTextWidth, m_FontFactors.fTable)};
    m_TextSizes.nTableHeight = size.nHeight;
    m_TextSizes.nTableWidth = size.nWidth;
    size = TableFontFitter(*this).Fit(size, nHeightUsed);
    m_TextSizes.nTableHeight = size.nHeight;
    m_TextSizes.nTableWidth = size.nWidth;
}

// The subsets that do not scroll, or those of a longer table that the graph shows.
bool BaseGrph::IsTableRowBold(int nRow) const
{
    const int scrolling = Look().nScrollingSubsets;
    if (m_nTableWhat.inForce == 0) return m_Scroll.bSubsets && nRow >= scrolling;
    if (m_bHistogramMode || (scrolling == 0 && m_pSubsetsShown->GetSize() == m_pTableSubsets->GetSize())) return false;
    return m_pSubsetsShown->Contains(m_pTableSubsets->GetAt(nRow));
}
