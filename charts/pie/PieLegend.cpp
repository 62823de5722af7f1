#include "charts/pie/PieChart.h"
#include "charts/pie/PieSlices.h"
#include "core/Module.h"

// The legend of a pie lists its slices.

std::wstring PieChart::GetSliceName(const PieSlice& slice) const
{
    return slice.bOther ? App().LoadText(kOtherText) : m_aPointLabels.GetAt(slice.nPoint);
}

void PieChart::BuildLegendEntries()
{
    m_Legend.aEntries.clear();
    for (std::size_t n = 0; n < std::min(m_aSlices.size(), kMostPieEntries); ++n) {
        LegendEntry entry{.nLabel = int(n)};
        AddLegendEntry(entry, GetSliceName(m_aSlices[n]).c_str());
        m_Legend.aEntries.push_back(entry);
    }
}

void PieChart::AddLegendEntry(LegendEntry& entry, const wchar_t* pszText)
{
    const PieSlice& slice = m_aSlices[std::size_t(entry.nLabel)];
    entry.crSymbol = slice.crFill;
    entry.crSecond = m_Colors.crGraphFore;
    entry.bPointSymbol = Look().HasSymbols();
    entry.bHatch = HasHatches();
    entry.nHatch = slice.nHatch;
    RBaseEnt::AddLegendEntry(entry, pszText);
}

void PieChart::DrawLegend(int /*nBottom*/)
{
    const int below = m_rcPlot.bottom + m_TextSizes.nShadowY + m_Legend.nTextHeight / 8;
    RBaseEnt::DrawLegend(m_Legend.nStyle == kLegendTop ? m_rcPlot.top : below + 2 * m_Legend.nTextHeight * int(m_Legend.aRowItems[0].size()));
}

void PieChart::DrawLegendRows(int /*nBottom*/)
{
    const int below = m_rcPlot.bottom + m_TextSizes.nShadowY + m_Legend.nTextHeight / 8;
    RBaseEnt::DrawLegendRows(m_Legend.nStyle == kLegendTop ? m_rcPlot.top : below + m_Legend.nTextHeight * int(m_Legend.aRowItems[0].size()));
}

void PieChart::DrawLegendItem(HDC hDC, int x, int y, int nEntry, BOOL bOneLine, const wchar_t* /*pszText*/)
{
    const std::size_t slice = std::size_t(m_Legend.aEntries[std::size_t(nEntry)].nLabel);
    if (hDC && slice < m_aSlices.size()) RBaseEnt::DrawLegendItem(hDC, x, y, nEntry, bOneLine, GetSliceName(m_aSlices[slice]).c_str());
}
