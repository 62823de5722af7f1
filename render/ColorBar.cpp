#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/GdiCache.h"
#include "render/Legend.h"
#include "render/TextOutput.h"

#include <algorithm>
#include <climits>

namespace {

constexpr int kLargestStep = 49;

// Labels are thinned out until they fit beside each other.
int FindLabelStep(int nBands, int nLabel, int nLength)
{
    const double all = double(nBands) * nLabel;
    for (int step = 2; all > nLength && step <= kLargestStep; ++step)
        if (all / step < nLength) return step;
    return 1;
}

class ColorBar {
public:
    ColorBar(RBaseEnt& chart, HDC hDC, POINT start) : c(chart), m_hDC(hDC), m_nSide(std::clamp<int>(chart.m_Legend.nStyle, kLegendTop, kLegendRight)), m_start(start) {}

    void Draw(int nLength)
    {
        const std::vector<LegendBand>& bands = c.m_Legend.aBands;
        const int count = int(bands.size()), text = c.m_Legend.nTextHeight;
        const NCStringArray& own = c.m_Legend.aContourTexts;
        const int step = own.IsEmpty() ? FindLabelStep(count, IsUpright() ? text : c.m_Legend.nColumnWidth, nLength) : 1;
        m_nBox = (IsUpright() ? nLength - 2 * text : nLength) / count;

        SetTextAlign(m_hDC, m_nSide == kLegendLeft ? TA_RIGHT | TA_TOP : m_nSide == kLegendRight ? TA_LEFT | TA_TOP : TA_CENTER | TA_BOTTOM);
        for (int band = 0; band < count; ++band) {
            DrawBox(band);
            // Neither edge of the last band is crowded by the labels below it.
            if (band % step == 0 && (step == 1 || band + step <= count)) DrawLabel(own.IsEmpty() ? bands[std::size_t(band)].strFrom : own.GetStringAt(band), band);
        }
        if (own.IsEmpty()) DrawLabel(bands.back().strTo, count);
    }

private:
    bool IsUpright() const { return m_nSide >= kLegendLeft; }

    void DrawBox(int nBand)
    {
        const COLORREF cr = BandColor(c, nBand);
        SelectCachedPen(c, m_hDC, PS_SOLID, 1, cr);
        SelectCachedBrush(c, m_hDC, cr);
        const int along = nBand * m_nBox;
        if (IsUpright())
            Rectangle(m_hDC, m_start.x, m_start.y - along - m_nBox, m_start.x + Scale(c.m_Legend.nTextWidth, 2.5f), m_start.y - along);
        else
            Rectangle(m_hDC, m_start.x + along, m_start.y - c.m_Legend.nTextHeight, m_start.x + along + m_nBox, m_start.y);
    }

    void DrawLabel(const std::wstring& text, int nEdge)
    {
        const int width = c.m_Legend.nTextWidth, height = c.m_Legend.nTextHeight, along = nEdge * m_nBox;
        const int beside = std::min<int>(m_start.y - along, c.m_Picture.nLogicalHeight - height); // the lowest may reach below the plot
        const bool bold = c.Look().LabelFont.bBold;
        int middle = m_start.x + along - width;
        if (!IsUpright()) { // a host's texts may be longer than the bands
            const int half = MeasureTextWidth(c, {height, width, c.Look().LabelFont, text}) / 2;
            middle = KeepInPicture(c, middle - half, 2 * half) + half;
            if (middle - half < m_nLabelsEnd) return;
            m_nLabelsEnd = middle + half;
        } else { // a low plot has no room for all of them
            if (-beside < m_nLabelsEnd) return;
            m_nLabelsEnd = Scale(height, 0.7f) - beside;
        }
        switch (m_nSide) {
        case kLegendTop: DrawChartText(c, m_hDC, middle, m_start.y - height, text, bold); break;
        case kLegendBottom: DrawChartText(c, m_hDC, middle, m_start.y + height, text, bold); break;
        case kLegendLeft: DrawChartText(c, m_hDC, m_start.x - width, beside, text, bold); break;
        case kLegendRight: DrawChartText(c, m_hDC, m_start.x + Scale(width, 3.5f), beside, text, bold); break;
        }
    }

    RBaseEnt& c;
    HDC       m_hDC;
    int       m_nSide;
    POINT     m_start;
    int       m_nBox = 0; // along the bar
    int       m_nLabelsEnd = INT_MIN; // along the bar
};

} // namespace

COLORREF BandColor(const RBaseEnt& chart, int nBand)
{
    return ColorAt(chart.Look().IsMonochrome() ? chart.m_aSubsetMonoColors : chart.m_aSubsetColors, nBand);
}

void DrawColorBar(RBaseEnt& chart, POINT start, int nLength)
{
    chart.m_HotSpots.aLegend.RemoveAll();
    const HDC hDC = chart.LegendDC();
    if (!hDC || chart.m_Legend.aBands.empty()) return;
    SetCurrentTextColor(chart, hDC, chart.m_Colors.crDeskFore);
    SetChartBkColor(chart, hDC, chart.m_Colors.crDeskBack);
    SetBkMode(hDC, TRANSPARENT);
    const CGdiCacheUse cache(chart);
    const CSelected font(hDC, CreateChartFont(chart, chart.m_Legend.nTextHeight, chart.m_Legend.nTextWidth, chart.Look().LabelFont));
    ColorBar(chart, hDC, start).Draw(nLength);
}
