#include "render/Legend.h"

#include "core/Arithmetic.h"
#include "core/Module.h"
#include "core/RBaseEnt.h"
#include "include/cqplot.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/GdiCache.h"
#include "render/KeySymbols.h"
#include "render/LineTypes.h"
#include "render/TextOutput.h"
#include "render/TextSize.h"

#include <algorithm>

namespace {

// Width of a line sample in text widths, as DrawLegendSymbol draws it.
int LineKeyWidth(const LegendLayout& legend, int nSymbol)
{
    const int width = legend.nTextWidth, line = Scale(width, 6.5f);
    const int type = LineTypeOfKey(nSymbol), style = type >= 16 ? (type - 16) % 4 + 1 : type;
    if (legend.bRealLines) return line + (nSymbol >= 105 ? Scale(width, 8.0f) : 0);
    const int dash = Scale(width, 5.0f), dot = Scale(width, 1.5f), gap = dot / 2;
    switch (style) {
    case PS_DASH: return 2 * dash + gap;
    case PS_DOT: return 4 * dot + 3 * gap;
    case PS_DASHDOT: return dash + gap + dot;
    case PS_DASHDOTDOT: return dash + 2 * (gap + dot);
    }
    return line;
}

int KeyWidth(const LegendLayout& legend, const LegendEntry& entry)
{
    const int symbol = entry.nSymbol;
    if (symbol >= 1 && symbol <= 36) return (legend.bSmallSymbols ? 2 : 4) * legend.nTextWidth;
    const bool line = (symbol >= 38 && symbol <= 44) || (symbol >= 87 && symbol <= 91) || (symbol >= 105 && symbol <= 124);
    if (!line) return 4 * legend.nTextWidth;
    return LineKeyWidth(legend, symbol) + (entry.bPointSymbol ? legend.nTextWidth : 0);
}

std::wstring TextOf(const RBaseEnt& chart, const LegendEntry& entry, const wchar_t* pszText)
{
    return pszText ? pszText : LegendText(chart, entry.nLabel);
}

// A row or column and the place in it.
struct Cell {
    int nLine = 0;
    int nPlace = 0;
};

Cell FindCell(const std::vector<int>& items, int nEntry)
{
    Cell cell{0, nEntry};
    while (cell.nLine + 1 < int(items.size()) && cell.nPlace >= items[std::size_t(cell.nLine)]) cell.nPlace -= items[std::size_t(cell.nLine++)];
    return cell;
}

// Places of a legend whose entries stand in equal columns.
class LegendGrid {
public:
    struct Spot {
        int  x, y;
        bool bOneLine;
    };

    LegendGrid(const RBaseEnt& chart, int nBottom) : c(chart), m_legend(chart.m_Legend), m_nBottom(nBottom) {}

    Spot InRow(int nEntry) const
    {
        const std::vector<int>& rows = m_legend.aRowItems[0];
        const Cell cell = FindCell(rows, nEntry);
        const int y = m_nBottom - (int(rows.size()) - cell.nLine - 1) * 2 * m_legend.nTextHeight;
        if (rows[0] <= 1) return {c.m_rcPlot.left, y, true};
        const int slot = (c.m_rcPlot.right - c.m_rcPlot.left) / rows[0];
        return {c.m_rcPlot.left + (cell.nPlace + 1) * slot - slot / 2, y, false};
    }

    Spot InColumn(int nEntry) const
    {
        const bool compact = m_legend.nArrangement == kCompactLegend;
        const Cell cell = FindCell(m_legend.aColumnItems, nEntry);
        const int text = m_legend.nTextHeight, count = int(m_legend.aColumnItems.size());
        const int line = m_legend.nArrangement ? text : 2 * text, height = m_legend.aColumnItems[0] * line;
        const int top = std::min<int>(c.m_rcPlot.top, c.m_TextSizes.rcFree.bottom - height); // beside a low plot it begins above that
        const int y = top + (cell.nPlace + 1) * line + (m_legend.nArrangement ? text : 0);
        // Columns are counted from the edge of the picture.
        const bool left = m_legend.nStyle == kLegendLeft;
        const double column = left ? cell.nLine + (compact ? 0 : 0.5) : count - cell.nLine - (compact ? 0 : 0.5);
        const int beside = left ? int(c.m_TextSizes.rcFree.left) : c.m_Picture.nLogicalWidth - int(c.m_TextSizes.rcFree.right);
        const int from = ToInt(column * m_legend.nColumnWidth) + beside;
        const int inward = compact ? c.m_TextSizes.nTextWidth / 2 : 0;
        return {left ? from + inward : c.m_Picture.nLogicalWidth - from + inward, y, compact};
    }

private:
    const RBaseEnt&     c;
    const LegendLayout& m_legend;
    int                 m_nBottom;
};

CSelected<HFONT> StartLegend(RBaseEnt& chart, HDC hDC)
{
    SetChartBkColor(chart, hDC, chart.m_Colors.crDeskBack);
    SetCurrentTextColor(chart, hDC, chart.m_Colors.crDeskFore);
    SetBkMode(hDC, TRANSPARENT);
    return {hDC, CreateChartFont(chart, chart.m_Legend.nTextHeight, chart.m_Legend.nTextWidth, chart.Look().LabelFont)};
}

void DrawKey(RBaseEnt& chart, HDC hDC, int x, int y, const LegendEntry& entry)
{
    if (chart.Look().nDataShadows && !chart.Look().IsMonochrome()) {
        const double distance = 0.002 * chart.m_Picture.nLogicalWidth, aspect = chart.m_Picture.fPixelAspect;
        const int dx = std::max(ToInt(aspect > 1 ? distance : distance / aspect), 1);
        const int dy = std::max(ToInt(aspect > 1 ? distance * aspect : distance), 1);
        LegendEntry shadow = entry;
        shadow.crSymbol = shadow.crSecond = Rgb(0, 0, 0, chart.m_Render.HasTranslucentShadows() ? 48 : 255);
        DrawLegendSymbol(chart, hDC, x + dx, y + dy, shadow, {.bShadow = true});
    }
    DrawLegendSymbol(chart, hDC, x, y, entry, {.bGradient = chart.m_aGradientSubsets.GetAt(entry.nLabel) != 0});
}

} // namespace

std::wstring LegendBand::Text() const
{
    return strFrom + App().LoadText(62270) + strTo;
}

std::wstring LegendText(const RBaseEnt& chart, int nLabel)
{
    const LegendLayout& legend = chart.m_Legend;
    if (nLabel >= kFirstExtraEntry) return legend.aExtraText.GetAt(nLabel - kFirstExtraEntry);
    if (legend.aBands.empty()) return chart.m_aSubsetLabels.GetAt(nLabel);
    return std::size_t(nLabel) < legend.aBands.size() ? legend.aBands[std::size_t(nLabel)].Text() : std::wstring();
}

void TakeLegendRoom(const LegendLayout& legend, RECT& rcPlot, int nGapBelow, int nGapBeside)
{
    const int height = legend.anHeight[0], width = legend.nWidth;
    switch (legend.nStyle) {
    case kLegendTop: rcPlot.top += height; break;
    case kLegendBottom: rcPlot.bottom -= height ? height + nGapBelow : 0; break;
    case kLegendLeft: rcPlot.left += width ? width + nGapBeside : 0; break;
    case kLegendRight: rcPlot.right -= width ? width + nGapBeside : 0; break;
    }
}

void RBaseEnt::AddLegendEntry(LegendEntry& entry, const wchar_t* pszText)
{
    entry.nSymbolWidth = KeyWidth(m_Legend, entry);
    entry.nTextWidth = MeasureTextWidth(*this, {m_Legend.nTextHeight, m_Legend.nTextWidth, Look().LabelFont, TextOf(*this, entry, pszText)});
    const int space = 2 * m_Legend.nTextWidth;
    m_Legend.nSymbolWidth = std::max(m_Legend.nSymbolWidth, entry.nSymbolWidth + space);
    m_Legend.nEntryWidth = std::max(m_Legend.nEntryWidth, entry.nSymbolWidth + entry.nTextWidth + space);
}

void RBaseEnt::DrawLegend(int nBottom)
{
    m_HotSpots.aLegend.RemoveAll();
    const HDC hDC = LegendDC();
    if (!hDC || (m_Legend.aRowItems[0].empty() && m_Legend.aColumnItems.empty())) return;
    const CGdiCacheUse cache(*this);
    const CSelected font = StartLegend(*this, hDC);
    const LegendGrid grid(*this, nBottom);
    const bool inColumns = !m_Legend.aColumnItems.empty(); // as laid out: the host may have moved the legend since
    for (int n = 0; n < int(m_Legend.aEntries.size()); ++n) {
        if (m_Legend.aEntries[std::size_t(n)].nSymbol == kNoKey) continue;
        const LegendGrid::Spot spot = inColumns ? grid.InColumn(n) : grid.InRow(n);
        DrawLegendItem(hDC, spot.x, spot.y, n, spot.bOneLine);
    }
}

void RBaseEnt::DrawLegendRows(int nBottom)
{
    m_HotSpots.aLegend.RemoveAll();
    const std::vector<int>& rows = m_Legend.aRowItems[0];
    const HDC hDC = LegendDC();
    if (!hDC || rows.empty()) return;
    const CGdiCacheUse cache(*this);
    const CSelected font = StartLegend(*this, hDC);
    const int text = m_Legend.nTextHeight;
    int row = 0, x = m_rcPlot.left;
    for (int n = 0; n < int(m_Legend.aEntries.size()); ++n) {
        const LegendEntry& entry = m_Legend.aEntries[std::size_t(n)];
        if (const int now = FindCell(rows, n).nLine; now != row) {
            row = now;
            x = m_rcPlot.left;
        }
        DrawLegendItem(hDC, x + entry.nSymbolWidth / 2, nBottom - Scale(text, 0.1f) - (int(rows.size()) - row - 1) * text + text, n, TRUE);
        x += entry.nSymbolWidth + entry.nTextWidth + 3 * m_Legend.nTextWidth;
    }
}

// x is the middle of the key, or with bOneLine its left end; legends that flow in rows give the middle too.
void RBaseEnt::DrawLegendItem(HDC hDC, int x, int y, int nEntry, BOOL bOneLine, const wchar_t* pszText)
{
    const LegendEntry& entry = m_Legend.aEntries[std::size_t(nEntry)];
    const int height = m_Legend.nTextHeight, half = entry.nSymbolWidth / 2;
    if (bOneLine && !m_Legend.HasCompactRows()) x += half;
    DrawKey(*this, hDC, x, y, entry);

    const bool beside = m_Legend.nArrangement >= 1 && m_Legend.nArrangement <= 5;
    const int left = beside ? x + half + m_Legend.nTextWidth : bOneLine ? x - half : x;
    const int top = y - (beside ? 2 : 1) * height;
    const bool centred = !beside && !bOneLine;
    const std::wstring text = TextOf(*this, entry, pszText);
    SetTextAlign(hDC, centred ? TA_CENTER : TA_LEFT);
    DrawChartText(*this, hDC, left, top, text, Look().LabelFont.bBold);

    if (!m_HotSpots.bSubsetLabels || entry.nLabel >= kFirstExtraEntry) return;
    const int width = MeasureTextWidth(*this, {height, m_Legend.nTextWidth, Look().LabelFont, text, centred});
    const int from = centred ? left - width / 2 : left;
    m_HotSpots.aLegend.Add({{from, top, from + width, top + height}, CQHS_SUBSET, entry.nLabel, 0});
}
