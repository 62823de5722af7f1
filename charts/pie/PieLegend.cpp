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

// Below the pie it keeps off titles, tables and the end of the picture.
static int FindLegendEnd(const PieChart& pie, int nRowHeight)
{
    if (pie.m_Legend.nStyle == kLegendTop) return pie.m_rcPlot.top;
    const int top = pie.m_rcPlot.bottom + pie.m_TextSizes.nShadowY + pie.m_Legend.nTextHeight / 8;
    return std::min<int>(top + nRowHeight * int(pie.m_Legend.aRowItems[0].size()), pie.m_TextSizes.rcFree.bottom);
}

void PieChart::DrawLegend(int /*nBottom*/)
{
    RBaseEnt::DrawLegend(FindLegendEnd(*this, 2 * m_Legend.nTextHeight));
}

void PieChart::DrawLegendRows(int /*nBottom*/)
{
    RBaseEnt::DrawLegendRows(FindLegendEnd(*this, m_Legend.nTextHeight));
}

void PieChart::DrawLegendItem(HDC hDC, int x, int y, int nEntry, BOOL bOneLine, const wchar_t* /*pszText*/)
{
    const std::size_t slice = std::size_t(m_Legend.aEntries[std::size_t(nEntry)].nLabel);
    if (hDC && slice < m_aSlices.size()) RBaseEnt::DrawLegendItem(hDC, x, y, nEntry, bOneLine, GetSliceName(m_aSlices[slice]).c_str());
}
