#include "charts/sgraph3d/SGraph3D.h"
#include "core/Arithmetic.h"
#include "render/Colors.h"
#include "render/Legend.h"
#include "render/LineTypes.h"

#include <algorithm>

// The legend of a chart in three dimensions: its height bands, or the subsets of data points.

namespace {

constexpr std::size_t kMostEntries = 299;

void Add(SGraph3D& chart, int nLabel)
{
    if (chart.m_Legend.aEntries.size() >= kMostEntries) return;
    LegendEntry entry{.nLabel = nLabel};
    chart.AddLegendEntry(entry);
    chart.m_Legend.aEntries.push_back(entry);
}

} // namespace

void SGraph3D::BuildLegendEntries()
{
    m_Legend.aEntries.clear();
    m_nSubsetColorIndex = 0;
    for (int band = 0; band < int(m_Legend.aBands.size()); ++band) Add(*this, band);
    if (HasPoints() && !(m_nSubsets == 1 && m_Legend.aSubsets.IsEmpty())) { // one subset needs no legend
        const NCUIntArray& order = m_Legend.aSubsets.IsEmpty() ? m_aShownSubsets : m_Legend.aSubsets;
        for (const unsigned subset : order)
            if (subset < unsigned(m_nSubsets)) Add(*this, int(subset));
    }
    if (Look().bShowAnnotations)
        for (int n = 0; n < m_Legend.aExtraType.GetSize(); ++n) Add(*this, kFirstExtraEntry + n);
}

void SGraph3D::AddLegendEntry(LegendEntry& entry, const wchar_t* pszText)
{
    const bool color = !Look().IsMonochrome(), extra = entry.nLabel >= kFirstExtraEntry;
    const int label = extra ? entry.nLabel - kFirstExtraEntry : entry.nLabel;
    entry.crSymbol = Rgb(0, 0, 0);
    entry.crSecond = m_Colors.crGraphFore;
    if (extra) {
        entry.nSymbol = int(m_Legend.aExtraType.GetAt(label) % 1000);
        if (color) entry.crSymbol = m_Legend.aExtraColor.GetAt(label);
        return RBaseEnt::AddLegendEntry(entry, pszText);
    }
    entry.crSymbol = ColorAt(color ? m_aSubsetColors : m_aSubsetMonoColors, label);
    if (HasPoints()) {
        entry.nMethod = m_anComparisonSubsets.Contains(label) ? m_nComparisonPlottingMethod.inForce : m_nPlottingMethod.inForce;
        entry.bPointSymbol = Look().HasSymbols();
        entry.nPointType = int(std::min(m_aSubsetPointTypes.GetAt(label), 100u));
        const bool point = entry.nMethod == 0 || entry.nMethod == 2, line = entry.nMethod == 1;
        if (point) entry.nSymbol = entry.nPointType + (m_nDataSymbolSize == 0 ? 13 : m_nDataSymbolSize == 2 ? 25 : 1);
        if (line) entry.nSymbol = KeyOfLineType(int(std::min(m_aSubsetLineTypes.GetAt(label), 100u)));
        const COLORREF ink = m_Colors.crGraphBack & 0xFFFFFF ? Rgb(0, 0, 0) : Rgb(255, 255, 255);
        if (!color && (point || line)) entry.crSymbol = ink;
        if (!color && line) entry.crSecond = ink;
        if (!color && !point && !line) { // the grey of its area, whatever else is listed
            m_nSubsetColorIndex = 0;
            for (int n = 0; n <= label; ++n) entry.crSymbol = GetNextSubsetColor(*this);
        }
    }
    RBaseEnt::AddLegendEntry(entry, pszText);
}

void SGraph3D::DrawLegend(int nBottom)
{
    const int rows = int(m_Legend.aRowItems[0].size()), text = m_Legend.nTextHeight;
    if (m_Legend.nStyle == kLegendTop) nBottom = m_rcPlot.top;
    if (m_Legend.nStyle == kLegendBottom) nBottom = m_rcPlot.bottom + m_TextSizes.nShadowY + text / 2 + 2 * text * rows;
    RBaseEnt::DrawLegend(nBottom);
}

void SGraph3D::DrawLegendRows(int nBottom)
{
    const int rows = int(m_Legend.aRowItems[0].size()), text = m_Legend.nTextHeight;
    if (m_Legend.nStyle == kLegendTop) nBottom = m_rcPlot.top;
    if (m_Legend.nStyle == kLegendBottom) nBottom = m_rcPlot.bottom + m_TextSizes.nShadowY + text / 2 + text * rows;
    RBaseEnt::DrawLegendRows(nBottom);
}

// The lowest band begins at the lower end of the plot, or with some room at its left end. Its labels stay in the
// picture.
void SGraph3D::DrawBandBar()
{
    const bool hasRoom = !m_Legend.aRowItems[0].empty() || !m_Legend.aColumnItems.empty();
    if (!hasRoom) return;
    const int width = m_rcPlot.right - m_rcPlot.left, height = m_rcPlot.bottom - m_rcPlot.top, text = m_Legend.nTextHeight, base = m_TextSizes.nTextWidth;
    const int margin = std::max(Scale(width, 0.05f), m_Legend.nColumnWidth / 2 + m_Legend.nTextWidth), lowest = m_rcPlot.bottom - text;
    switch (m_Legend.nStyle) {
    case kLegendTop: return DrawColorBar(*this, {m_rcPlot.left + margin, std::max<LONG>(m_rcPlot.top - text / 4, 2 * text)}, width - 2 * margin);
    case kLegendBottom:
        return DrawColorBar(*this, {m_rcPlot.left + margin, std::min<LONG>(m_rcPlot.bottom + m_TextSizes.nShadowY + text + text / 2, m_Picture.nLogicalHeight - text)},
                            width - 2 * margin);
    case kLegendLeft: return DrawColorBar(*this, {m_Legend.nColumnWidth + ToInt(double(base) * m_Render.nLeftMargin / 100), lowest}, height);
    default:
        return DrawColorBar(*this, {m_Picture.nLogicalWidth - m_Legend.nColumnWidth - 2 * base - ToInt(double(base) * m_Render.nRightMargin / 100), lowest}, height);
    }
}
