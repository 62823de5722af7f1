#include "axes/AxisBands.h"
#include "axes/AxisPlaces.h"
#include "core/Arithmetic.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/GdiCache.h"

// Where the legend of a 2-D chart stands among its axes.

namespace {

// The legend above or below the plot: its last row, and its first one.
class LegendRoom {
public:
    explicit LegendRoom(const BaseGrph& chart) : c(chart), m_rooms(chart.m_Rooms), m_nText(chart.m_TextSizes.nTextHeight) {}

    int FindTop() const { return c.m_rcPlot.top - m_rooms.Above.nEnd - m_nText / 6; }

    int FindBottom(bool bRows) const
    {
        const int text = c.m_Legend.nTextHeight, shadow = c.m_TextSizes.nShadowY;
        const int y = c.HasDataTable()
                          ? c.m_rcTable.bottom + shadow + m_nText / (bRows ? 4 : 6) + (m_rooms.bLongXTitle ? m_rooms.Bottom.nTitle : 0)
                          : c.m_rcPlot.bottom + m_rooms.Below.nEnd;
        if (c.m_bSwapXAxisSides) return y + text / 8 + shadow;
        return y + (bRows ? Scale(text, 0.13f) : 0) + (c.m_bRotated ? shadow : 0);
    }

private:
    const BaseGrph&    c;
    const LayoutRooms& m_rooms;
    int                m_nText;
};

// Legends of the single bands of stacked axes.
class BandLegends {
public:
    BandLegends(BaseGrph& chart, HDC hDC) : c(chart), m_legend(chart.m_Legend), m_hDC(hDC) {}

    void Draw(int nBand)
    {
        const std::vector<int>& rows = m_legend.aRowItems[std::size_t(nBand)];
        if (rows.empty()) return;
        const int text = m_legend.nTextHeight, count = int(rows.size());
        const int labels = m_legend.nArrangement == kLegendOverBand ? MeasureInsideLabels(c, FindFirstAxis(nBand)) : 0;
        const int indent = m_legend.nArrangement == kLegendAboveBand ? 0 : c.m_TextSizes.nTextWidth / 2 + labels;
        const auto isOfBand = [&](const LegendEntry& entry) { return FindBandOfAxis(c, entry.nAxis) == nBand; };
        const int entries = m_legend.nArrangement == kLegendBesideBand ? int(std::ranges::count_if(m_legend.aEntries, isOfBand)) : 0;
        const int last = std::min(FindBase(nBand, count), c.m_Picture.nLogicalHeight - entries * text);
        int row = 0, onRow = 0, x = 0;
        for (int n = 0; n < int(m_legend.aEntries.size()); ++n) {
            const LegendEntry& entry = m_legend.aEntries[std::size_t(n)];
            if (!isOfBand(entry)) continue;
            if (m_legend.nArrangement == kLegendBesideBand) {
                if (entry.nSymbol == kNoKey) continue;
                const int texts = c.m_Rooms.rcAxes.left + m_legend.nSymbolWidth; // they begin one below the other
                c.DrawLegendItem(m_hDC, texts - entry.nSymbolWidth / 2, last + text + ++onRow * text, n, FALSE);
                continue;
            }
            while (row < count - 1 && onRow >= rows[std::size_t(row)]) {
                ++row;
                onRow = x = 0;
            }
            c.DrawLegendItem(m_hDC, c.m_rcPlot.left + indent + x, last - (count - row - 1) * text + text, n, TRUE);
            x += entry.nSymbolWidth + entry.nTextWidth + 3 * m_legend.nTextWidth;
            ++onRow;
        }
    }

private:
    int FindBase(int nBand, int nRows) const
    {
        const int text = m_legend.nTextHeight, top = c.m_aYScale[FindFirstAxis(nBand)].rcBand.top;
        switch (m_legend.nArrangement) {
        case kLegendAboveBand: return ToInt(c.m_Rooms.anLegendBottom[std::size_t(nBand)] - text * double(0.12f));
        case kLegendOverBand: return ToInt(top + text * nRows + text * double(0.12f));
        case kLegendBesideBand: return ToInt(top + text + text * double(0.12f));
        }
        return ToInt(c.m_Rooms.anLegendBottom[std::size_t(nBand)] + text * double(0.12f));
    }

    AxisPos FindFirstAxis(int nBand) const
    {
        int n = 0;
        while (n + 1 < c.PositionsInUse() && FindBand(c, AxisPos{n}) != nBand) ++n;
        return AxisPos{n};
    }

    BaseGrph&     c;
    LegendLayout& m_legend;
    HDC           m_hDC;
};

} // namespace

void BaseGrph::DrawLegend(int nBottom)
{
    if (m_Legend.nStyle == kLegendTop) nBottom = LegendRoom(*this).FindTop();
    if (m_Legend.nStyle == kLegendBottom) nBottom = LegendRoom(*this).FindBottom(false) + 2 * m_Legend.nTextHeight * int(m_Legend.aRowItems[0].size());
    RBaseEnt::DrawLegend(nBottom);
}

void BaseGrph::DrawLegendRows(int /*nBottom*/)
{
    if (m_Legend.nArrangement < kLegendInBand) {
        if (m_Legend.nStyle == kLegendTop) RBaseEnt::DrawLegendRows(LegendRoom(*this).FindTop());
        if (m_Legend.nStyle == kLegendBottom)
            RBaseEnt::DrawLegendRows(LegendRoom(*this).FindBottom(true) + m_Legend.nTextHeight * int(m_Legend.aRowItems[0].size()));
        return;
    }
    m_HotSpots.aLegend.RemoveAll();
    const HDC hDC = LegendDC();
    if (!hDC) return;
    const bool inside = m_Legend.nArrangement != kLegendAboveBand;
    SetChartBkColor(*this, hDC, inside ? m_Colors.crGraphBack : m_Colors.crDeskBack);
    SetCurrentTextColor(*this, hDC, inside ? m_Colors.crGraphFore : m_Colors.crDeskFore);
    SetBkMode(hDC, TRANSPARENT);
    SetTextAlign(hDC, TA_CENTER | TA_TOP);
    const CGdiCacheUse cache(*this);
    const CSelected font(hDC, CreateChartFont(*this, m_Legend.nTextHeight, m_Legend.nTextWidth, Look().LabelFont));
    for (int band = 0; band < kAxes; ++band) BandLegends(*this, hDC).Draw(band);
}
