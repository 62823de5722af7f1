#include "axes/BaseGrph.h"
#include "core/Arithmetic.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/GdiCache.h"
#include "render/TextOutput.h"

#include <algorithm>

namespace {

enum Place { kTop, kBottom, kLeft, kRight };

constexpr int kLargestStep = 49;

// Labels are thinned out until they fit beside each other.
int FindLabelStep(int nBands, int nLabel, int nLength)
{
    const double all = double(nBands) * nLabel;
    for (int step = 2; all > nLength && step <= kLargestStep; ++step)
        if (all / step < nLength) return step;
    return 1;
}

class ContourColorBar {
public:
    ContourColorBar(BaseGrph& chart, HDC hDC) : c(chart), m_hDC(hDC), m_place(Place(std::clamp(chart.m_Legend.nStyle, 0, 3))) {}

    void Draw()
    {
        const int bands = c.m_aSubsetLabels.GetSize(), text = c.m_Legend.nTextHeight;
        if (!bands) return;
        const int length = IsUpright() ? c.m_aYScale[AxisPos{0}].nAxisLength : c.m_XScale.nAxisLength;
        const int step = c.m_Legend.aContourTexts.IsEmpty() ? FindLabelStep(bands, IsUpright() ? text : c.m_Legend.nColumnWidth, length) : 1;
        m_nBox = (IsUpright() ? length - 2 * text : length) / bands;
        FindStart();

        SetTextAlign(m_hDC, m_place == kLeft ? TA_RIGHT | TA_TOP : m_place == kRight ? TA_LEFT | TA_TOP : TA_CENTER | TA_BOTTOM);
        int box = 0;
        for (int band = 0; band < bands; ++band) {
            const NCUIntArray& listed = c.m_Legend.aSubsets;
            if (!listed.IsEmpty() && listed.Find(unsigned(band)) < 0) continue;
            DrawBox(band, box);
            // Neither edge of the last band is crowded by the labels below it.
            if (box % step == 0 && (step == 1 || band + step <= bands)) DrawLabel(LowerEdge(band), box);
            if (band == bands - 1 && c.m_Legend.aContourTexts.IsEmpty()) DrawLabel(UpperEdge(band), box + 1);
            ++box;
        }
    }

private:
    bool IsUpright() const { return m_place >= kLeft; }

    // The corner where the lowest band begins
    void FindStart()
    {
        const LayoutRooms& rooms = c.m_Rooms;
        const RECT& plot = c.m_rcPlot;
        const int text = c.m_Legend.nTextHeight, base = c.m_TextSizes.nTextWidth, shadow = c.m_TextSizes.nShadowY;
        const auto roomOf = [](const EdgeRooms& room) { return room.nGap + room.nLabels + room.nTitle; };
        m_start = {plot.left, plot.bottom - (c.m_bSwapXAxisSides ? text : 0)};
        switch (m_place) {
        case kTop: {
            const EdgeRooms& room = c.m_bSwapXAxisSides ? rooms.Bottom : rooms.Top;
            m_start.y = plot.top - room.nGap / 2 - room.nLabels - room.nTitle + Scale(text, 0.9f) - text;
            break;
        }
        case kBottom:
            m_start.y = text + (c.m_bSwapXAxisSides             ? plot.bottom + text / 8 + shadow + roomOf(rooms.Top)
                                : c.m_nGraphPlusTable.inForce ? c.m_rcTable.bottom + shadow + (rooms.bLongXTitle ? rooms.Bottom.nTitle : 0)
                                                              : plot.bottom + roomOf(rooms.Bottom));
            m_start.y = std::min(int(m_start.y), c.m_Picture.nLogicalHeight - text); // room for the labels
            break;
        case kLeft: m_start.x = c.m_Legend.nColumnWidth + ToInt(double(base) * c.m_Render.nLeftMargin / 100); break;
        case kRight:
            m_start.x = c.m_Picture.nLogicalWidth - c.m_Legend.nColumnWidth - 2 * base - ToInt(double(base) * c.m_Render.nRightMargin / 100);
            break;
        }
    }

    void DrawBox(int nBand, int nBox)
    {
        const COLORREF cr = (c.Look().nViewingStyle ? c.m_aSubsetMonoColors : c.m_aSubsetColors).GetAt(nBand);
        SelectCachedPen(c, m_hDC, PS_SOLID, 1, cr);
        SelectCachedBrush(c, m_hDC, cr);
        const int along = nBox * m_nBox;
        if (IsUpright())
            Rectangle(m_hDC, m_start.x, m_start.y - along - m_nBox, m_start.x + Scale(c.m_Legend.nTextWidth, 2.5f), m_start.y - along);
        else
            Rectangle(m_hDC, m_start.x + along, m_start.y - c.m_Legend.nTextHeight, m_start.x + along + m_nBox, m_start.y);
    }

    void DrawLabel(const std::wstring& text, int nEdge)
    {
        const int width = c.m_Legend.nTextWidth, height = c.m_Legend.nTextHeight, along = nEdge * m_nBox;
        const bool bold = c.Look().LabelFont.bBold;
        switch (m_place) {
        case kTop: DrawChartText(c, m_hDC, m_start.x + along - width, m_start.y - height, text, bold); break;
        case kBottom: DrawChartText(c, m_hDC, m_start.x + along - width, m_start.y + height, text, bold); break;
        case kLeft: DrawChartText(c, m_hDC, m_start.x - width, m_start.y - along, text, bold); break;
        case kRight: DrawChartText(c, m_hDC, m_start.x + Scale(width, 3.5f), m_start.y - along, text, bold); break;
        }
    }

    // Bands are labelled "0.0 to 2.0", unless the host has texts for their edges.
    std::wstring LowerEdge(int nBand) const
    {
        if (!c.m_Legend.aContourTexts.IsEmpty()) return c.m_Legend.aContourTexts.GetStringAt(nBand);
        const std::wstring label = c.m_aSubsetLabels.GetStringAt(nBand);
        return label.substr(0, label.find(kBetween));
    }

    std::wstring UpperEdge(int nBand) const
    {
        const std::wstring label = c.m_aSubsetLabels.GetStringAt(nBand);
        const std::size_t at = label.find(kBetween);
        return at == label.npos ? std::wstring() : label.substr(at + std::wcslen(kBetween));
    }

    static constexpr const wchar_t* kBetween = L" to ";

    BaseGrph& c;
    HDC       m_hDC;
    Place     m_place;
    int       m_nBox = 0; // along the bar
    POINT     m_start{};
};

} // namespace

void BaseGrph::DrawContourColorBar()
{
    m_HotSpots.aLegend.RemoveAll();
    const auto hasEntries = [](const std::vector<int>& items) { return !items.empty() && items[0] > 0; };
    const HDC hDC = LegendDC();
    if (!hDC || !(hasEntries(m_Legend.aRowItems[0]) || hasEntries(m_Legend.aColumnItems))) return;

    SetCurrentTextColor(*this, hDC, m_Colors.crDeskFore);
    SetChartBkColor(*this, hDC, m_Colors.crDeskBack);
    SetBkMode(hDC, TRANSPARENT);
    const CGdiCacheUse cache(*this);
    const CSelected font(hDC, CreateChartFont(*this, m_Legend.nTextHeight, m_Legend.nTextWidth, Look().LabelFont));
    ContourColorBar(*this, hDC).Draw();
}
