/*
 * Sizes a chart's legend by trial: an attempt clears the old layout, lists the entries, arranges
 * them in the given room and, if the result takes too much, shrinks the letters for the next
 * attempt. The results go straight into the chart's own m_Legend, which is held by reference. The
 * text size lives there too and carries over from one attempt to the next. Where an arrangement
 * shrinks the letters itself, it lists the entries again before it uses their widths.
 */
#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"
#include "render/Fonts.h"
#include "render/Legend.h"
#include "render/LegendFit.h"
#include "render/WidestLabels.h"

#include <algorithm>

namespace {

constexpr int kMostEntries = 60, kMostColumns = 10, kMostRows = 40, kMostAttempts = 20;

class LegendSizer {
public:
    LegendSizer(RBaseEnt& chart, const LegendSpace& space) : c(chart), m_legend(chart.m_Legend), m_space(space) {}

    void Run()
    {
        // Starts from the chart's text size on each call, so that the shrinking of an earlier call
        // doesn't add up.
        m_legend.nTextHeight = Scale(c.m_TextSizes.nTextHeight, c.m_FontFactors.fLegend);
        m_legend.nTextWidth = Scale(c.m_TextSizes.nTextWidth, c.m_FontFactors.fLegend);
        for (int attempt = 1;; ++attempt) {
            // Comes before the test of bShow, so that a hidden legend keeps no rows, columns or
            // sizes of an earlier layout.
            Clear();
            if (!m_legend.bShow) return;
            ListEntries();
            Arrange();
            const bool tooWide = FindOwnWidth() > Scale(c.m_Picture.nLogicalWidth, 0.4f);
            const bool tooHigh = !m_legend.IsBeside() && m_legend.anHeight[0] > Scale(c.m_rcPlot.bottom - c.m_rcPlot.top, 0.4f);
            // m_nLongest counts as well, because an entry wider than the room stays too wide even
            // in a row of its own. The last attempt is accepted as it stands, which ends the loop
            // when shrinking doesn't help.
            if (!(tooWide || tooHigh || m_nLongest > m_space.nWidth) || attempt == kMostAttempts) return;
            ScaleFont(tooWide ? 0.85f : 0.95f);
        }
    }

private:
    // What it takes from the width of the plot; beside the bands it shares the room of the tick labels.
    int FindOwnWidth() const { return m_legend.Arrangement() == kLegendBesideBand ? m_legend.nEntryWidth : m_legend.IsBeside() ? m_legend.nWidth : 0; }

    void Clear()
    {
        for (std::vector<int>& items : m_legend.aRowItems) items.clear();
        m_legend.anHeight = {};
        m_legend.aColumnItems.clear();
        m_legend.nColumnWidth = m_legend.nWidth = m_legend.nEntryWidth = m_nLongest = 0;
    }

    void ListEntries()
    {
        m_legend.nEntryWidth = m_legend.nSymbolWidth = 0;
        c.BuildLegendEntries();
    }

    void ScaleFont(float fFactor)
    {
        // At least 1: ArrangeBesideBands divides by the text height, and its own factor becomes 0
        // when a band is lower than its number of entries.
        m_legend.nTextHeight = std::max(Scale(m_legend.nTextHeight, fFactor), 1);
        m_legend.nTextWidth = std::max(Scale(m_legend.nTextWidth, fFactor), 1);
    }

    void Arrange()
    {
        const int width = m_space.nWidth, count = int(m_legend.aEntries.size());
        // A room narrower than a hundredth of the picture counts as none, also for columns; the
        // rows and columns then stay empty.
        if (width < c.m_Picture.nLogicalWidth / 100 || !count) return;
        if (m_legend.IsBar()) return ArrangeBar();
        if (count > kMostEntries && m_space.aTexts.empty()) return; // a pie names all its slices
        const bool hasBands = !m_space.aBandOfAxis.empty();
        // An arrangement by bands needs to know the band of each axis. Without aBandOfAxis it
        // falls through to the ordinary rows or columns.
        if (m_legend.nArrangement == kLegendBesideBand && hasBands)
            ArrangeBesideBands();
        else if ((m_legend.nArrangement >= kLegendInBand && hasBands) || m_legend.HasCompactRows())
            ArrangeFlowing(width);
        else if (m_legend.IsBeside())
            ArrangeColumns(count);
        else
            ArrangeRows(count, width);
    }

    void ArrangeBar()
    {
        // The bar is divided by contour bands, so their number counts here and not that of the
        // entries.
        const int count = int(m_legend.aBands.size());
        m_legend.nColumnWidth = FindColumnWidth();
        if (m_legend.IsBeside()) {
            m_legend.aColumnItems = {count};
            m_legend.nWidth = m_legend.nColumnWidth + 3 * m_legend.nTextWidth;
        } else {
            m_legend.aRowItems[0] = {count};
            m_legend.anHeight[0] = 2 * m_legend.nTextHeight;
        }
    }

    // Entries one behind the other: all of them, or those of each band of the plot.
    void ArrangeFlowing(int nWidth)
    {
        const bool oneForAll = m_legend.nArrangement < kLegendInBand || m_space.aBandOfAxis.empty();
        const int bands = oneForAll ? 1 : m_space.nBands;
        for (int band = 0; band < bands; ++band) {
            std::vector<int> widths;
            // With a symbol of 30, a text of 50 and letters of 10 an entry is 90 wide;
            // FlowLegendEntries adds 20 more before the next one.
            for (const LegendEntry& entry : m_legend.aEntries)
                if (oneForAll || m_space.aBandOfAxis[std::size_t(entry.nAxis)] == band) widths.push_back(entry.nSymbolWidth + entry.nTextWidth + m_legend.nTextWidth);
            for (const int width : widths) m_nLongest = std::max(m_nLongest, width);
            // Neither aRowItems nor anHeight grows here, so nBands must stay within their size.
            std::vector<int>& rows = m_legend.aRowItems[std::size_t(band)];
            rows = FlowLegendEntries(widths, m_legend.nTextWidth, nWidth, m_legend.bEntryPerRow);
            m_legend.anHeight[std::size_t(band)] = m_legend.nTextHeight * int(rows.size());
        }
    }

    // Entries one below the other, on the lines of their band.
    void ArrangeBesideBands()
    {
        // The axis number of each entry must be an index into aBandOfAxis, and the band found
        // there must be below nBands.
        std::vector<int> counts(std::size_t(m_space.nBands));
        for (const LegendEntry& entry : m_legend.aEntries) ++counts[std::size_t(m_space.aBandOfAxis[std::size_t(entry.nAxis)])];
        int room = m_legend.nTextHeight;
        // Leaves one line more than there are entries: a band 100 high with 4 entries allows lines
        // of 20. The tightest band decides for all, since the legend has a single text size.
        for (std::size_t band = 0; band < counts.size(); ++band) room = std::min(room, m_space.aBandHeight[band] / (counts[band] + 1));
        if (room < m_legend.nTextHeight) {
            ScaleFont(float(room) / float(m_legend.nTextHeight));
            ListEntries();
        }
        for (std::size_t band = 0; band < counts.size(); ++band) m_legend.aRowItems[band].assign(std::size_t(counts[band]), 1);
        int text = 0;
        for (const LegendEntry& entry : m_legend.aEntries) text = std::max(text, entry.nTextWidth);
        // Symbol and widest text side by side, with two letters to spare. Run tests this width, as
        // nWidth stays 0 in this arrangement.
        m_legend.nEntryWidth = m_legend.nSymbolWidth + text + 2 * m_legend.nTextWidth;
    }

    int RowHeight() const { return m_legend.nArrangement == kLegendGrid ? 2 * m_legend.nTextHeight : m_legend.nTextHeight; }

    void ArrangeColumns(int nCount)
    {
        const int height = m_space.nHeight;
        if (height < c.m_Picture.nLogicalHeight / 100) return;
        m_legend.aColumnItems = SplitLegendEntries(nCount, RowHeight(), height, kMostColumns);
        const int longest = m_legend.aColumnItems[0];
        // Happens when kMostColumns is reached: 60 entries 20 high in a room of 100 make ten
        // columns of 6, which is 120. The number of entries in a column stays, and the letters
        // shrink until 6 lines fit, so to 16 or less.
        if (longest * RowHeight() > height) {
            while (longest * RowHeight() > height && m_legend.nTextHeight > 1) ScaleFont(0.9f);
            ListEntries();
        }
        m_legend.nColumnWidth = FindColumnWidth() + (m_legend.aBands.empty() ? 0 : 2 * m_legend.nTextWidth);
        m_legend.nWidth = m_legend.nColumnWidth * int(m_legend.aColumnItems.size());
    }

    void ArrangeRows(int nCount, int nWidth)
    {
        m_legend.nColumnWidth = FindColumnWidth();
        std::vector<int>& rows = m_legend.aRowItems[0];
        rows = SplitLegendEntries(nCount, m_legend.nColumnWidth, nWidth, kMostRows, true);
        // Tells whether FitFontToWidth has changed the letters, in which case the widths of the
        // entries are out of date. Each entry gets an equal share of the row: 4 in a width of 600
        // have 150 each.
        const int before = m_legend.nTextWidth;
        FitFontToWidth(c, m_legend.nTextHeight, m_legend.nTextWidth, nWidth / rows[0], FindWidestText(), 2, c.Look().LabelFont);
        if (m_legend.nTextWidth != before) ListEntries();
        m_legend.anHeight[0] = 2 * m_legend.nTextHeight * int(rows.size());
    }

    // While subsets scroll, the legend keeps the size that all of them need.
    std::wstring FindWidestText()
    {
        // The widest entry is chosen by its listed width, so ListEntries must have run with the
        // current letters.
        const auto widest = std::max_element(m_legend.aEntries.begin(), m_legend.aEntries.end(),
                                             [](const LegendEntry& a, const LegendEntry& b) { return a.nTextWidth < b.nTextWidth; });
        if (widest == m_legend.aEntries.end()) return {};
        if (!m_space.aTexts.empty()) return m_space.aTexts[std::size_t(widest->nLabel)];
        // The label of the widest subset replaces that of the entry only if it is really wider;
        // m_Widest is read after the measuring call.
        if (c.m_Scroll.bSubsets && MeasureWidestSubsetLabel(c, false, true) > widest->nTextWidth) return c.m_aSubsetLabels.GetAt(c.m_Widest.nSubset);
        return LegendText(c, widest->nLabel);
    }

    int Measure(const std::wstring& text, int nExtraX) { return MeasureTextWidth(c, {m_legend.nTextHeight, m_legend.nTextWidth, c.Look().LabelFont, text, nExtraX}); }

    int FindColumnWidth()
    {
        if (m_legend.IsBar() && !m_legend.aContourTexts.IsEmpty()) {
            int widest = 0;
            // The five spaces are measured with the text and keep a margin beside it.
            for (const std::wstring& text : m_legend.aContourTexts) widest = std::max(widest, Measure(text + L"     ", 0));
            return widest + m_legend.nTextWidth;
        }
        const int text = Measure(FindWidestText(), 1);
        if (m_legend.IsBar()) return text / 2 + m_legend.nTextWidth; // one end of a band
        // A grid row is two lines high, and its column needs only the wider of symbol and text.
        // Otherwise the entry width from the listing holds.
        return m_legend.nArrangement == kLegendGrid ? std::max(text, m_legend.nSymbolWidth) : m_legend.nEntryWidth;
    }

    RBaseEnt&          c;
    LegendLayout&      m_legend;
    const LegendSpace& m_space;
    int                m_nLongest = 0; // entry of a row
};

} // namespace

void SizeLegend(RBaseEnt& chart, const LegendSpace& space)
{
    LegendSizer(chart, space).Run();
}
