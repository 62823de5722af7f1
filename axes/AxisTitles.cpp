#include "axes/AxisTitles.h"

#include "axes/AxisPlaces.h"
#include "core/Arithmetic.h"
#include "core/Module.h"
#include "include/cqplot.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/PointSymbols.h"
#include "render/TextOutput.h"
#include "render/TextSize.h"

#include <algorithm>

namespace {

constexpr UINT kPercentText = 62106, kOccurrencesText = 62107;
constexpr double kLeastShare = 0.85f; // titles that may lose characters get no smaller

class AxisTitles {
public:
    AxisTitles(BaseGrph& chart, HDC hDC)
        : c(chart), m_rooms(chart.m_Rooms), m_plot(chart.m_rcPlot), m_hDC(hDC), m_nText(chart.m_TextSizes.nTextHeight),
          m_full{Scale(m_nText, chart.m_FontFactors.fAxisTitles), Scale(chart.m_TextSizes.nTextWidth, chart.m_FontFactors.fAxisTitles)}
    {
        SetChartBkColor(c, m_hDC, c.m_Colors.crDeskBack);
    }

    // All Y titles have one size: that of the one with the least room, but for those that are too long for any size.
    void DrawYTitles()
    {
        TextSize common = m_full;
        ForEachYTitle([&](const AxisRef& axis) {
            const std::wstring whole = ParseYTitle(c, axis).strText;
            std::wstring text = whole;
            TextSize size = common;
            if (c.m_bRotated)
                FitAcross(text, size, c.m_bTruncateYAxisTitles);
            else
                FitUpright(text, RoomAlong(axis), size, m_full.nHeight, c.m_bTruncateYAxisTitles);
            if (text == whole || c.m_bTruncateYAxisTitles) common = size;
        });
        ForEachYTitle([&](const AxisRef& axis) { DrawYTitle(axis, common); });
    }

    void DrawXTitles()
    {
        DrawBottomTitle();
        if (!c.IsType(CQO_SGRAPH)) return;
        DrawExtraTitles(false);
        DrawTopTitle();
        DrawExtraTitles(true);
    }

private:
    struct Title {
        std::wstring strText;
        COLORREF     cr = 1;
        int          x = 0, y = 0;
        int          nEscapement = 0;
        UINT         nAlign = TA_LEFT;
        int          nExtent = 0; // along the baseline, of turned titles
        int          nType = 0, nData1 = 0, nData2 = 0;
    };

    COLORREF ColorOf(COLORREF cr) const { return ColorOr(cr, c.m_Colors.crDeskFore); }

    // ---- Y titles

    template <class Visit> void ForEachYTitle(Visit visit) const
    {
        for (int n = 0; n < c.PositionsInUse(); ++n)
            for (const bool right : {false, true}) {
                const AxisRef axis = c.YAxisAt(AxisPos{n}, right);
                if (axis.scale.bInUse && HasYTitle(c, axis.settings.nStyle)) visit(axis);
            }
    }

    // Titles may reach into the gap between two bands.
    int RoomAlong(const AxisRef& axis) const
    {
        const int length = c.m_aYScale[axis.pos].nAxisLength, positions = c.PositionsInUse();
        if (positions == 1) return length;
        const bool oneBand = c.m_aYScale[AxisPos{0}].rcBand.top == c.m_aYScale[AxisPos{positions - 1}].rcBand.top;
        const int gap = c.m_nMultiAxesStyle == 1 && !oneBand ? m_nText * c.m_nAxisGapPercent / 100 : 0;
        return length + gap;
    }

    void DrawYTitle(const AxisRef& axis, TextSize size)
    {
        const YTitle parsed = ParseYTitle(c, axis);
        Title title{.strText = parsed.strText, .cr = ColorOf(axis.settings.crColor), .nType = CQHS_YAXISTITLE, .nData1 = axis.nAxis, .nData2 = axis.IsRight()};
        const bool left = axis.IsRight() == bool(c.m_bSwapYAxisSides); // of the plot; above it when rotated
        if (c.m_bRotated) {
            FitAcross(title.strText, size, c.m_bTruncateYAxisTitles);
            title.x = m_plot.left + c.m_XScale.nAxisLength / 2;
            title.y = left ? m_plot.top - m_rooms.Top.nGap / 2 - m_rooms.Top.nLabels - m_rooms.Top.nTitle
                           : m_plot.bottom + m_rooms.Bottom.nGap / 2 + m_rooms.Bottom.nLabels;
            title.nAlign = TA_CENTER;
        } else {
            const AxisScale& band = c.m_aYScale[axis.pos];
            title.nExtent = FitUpright(title.strText, RoomAlong(axis), size, size.nHeight, c.m_bTruncateYAxisTitles);
            if (size.nHeight <= c.m_TextSizes.nTextWidth) return; // nobody could read it
            title.nEscapement = left ? 900 : 2700;
            title.x = FindYTitleX(axis, left);
            const int half = title.nExtent / 2, middle = c.m_bYAxisTitlesAtTop ? half : band.nAxisLength / 2;
            title.y = band.rcBand.top + middle + (left ? half : -half);
        }
        if (parsed.nSymbol) DrawTitleSymbol(axis, title, parsed.nSymbol);
        Draw(title, size, c.Look().LabelFont);
    }

    int FindYTitleX(const AxisRef& axis, bool bLeft) const
    {
        int away = axis.scale.nTitleAway;
        if (c.m_bYAxisTitlesAtTop && c.m_bNoLabelFit && TakesLabelRoom(c, axis)) away -= 2 * m_full.nWidth; // upright labels make room for it
        const RECT& margin = c.m_TextSizes.rcMargin;
        return bLeft ? std::max<int>(m_plot.left - away, margin.left) : std::min<int>(m_plot.right + away + c.m_TextSizes.nShadowX, margin.right);
    }

    // Tells which lines belong to the axis.
    void DrawTitleSymbol(const AxisRef& axis, const Title& title, int nSymbol) const
    {
        int width = 0, height = 0;
        c.ComputeSquareExtent(width, height, Scale(m_full.nWidth, 0.75f));
        const int toPlot = axis.IsRight() ? -1 : 1, outward = c.m_bSwapYAxisSides ? -1 : 1;
        int x = title.x, y = title.y;
        if (c.m_bYAxisTitlesAtTop) {
            y = c.m_aYScale[axis.pos].rcBand.top + Scale(m_full.nWidth, c.m_Picture.fPixelAspect);
        } else if (!axis.IsRight()) {
            y += 2 * m_nText;
        }
        x += toPlot * outward * m_full.nWidth;
        y -= outward * m_nText;
        const CSelected pen(m_hDC, CreateChartPen(c, PS_SOLID, c.m_TextSizes.nThinLine, title.cr));
        const CSelected brush(m_hDC, CreateChartSolidBrush(c, title.cr));
        DrawPointSymbol(c, nSymbol - 1, m_hDC, x, y, width, height, Rgb(0, 0, 0));
    }

    // ---- X titles

    void DrawBottomTitle()
    {
        const AxisRef x = c.XAxisAt(false);
        if (!(x.scale.bInUse || m_rooms.bLongXTitle) || !x.settings.HasTitle()) return;
        TextSize size = m_full;
        Title title{.strText = c.m_bHistogramMode ? c.m_aYAxis[0].strTitle : x.settings.strTitle, .cr = ColorOf(x.settings.crColor), .nType = CQHS_XAXISTITLE};
        if (c.m_bRotated) {
            const int length = c.m_aYScale[AxisPos{0}].nAxisLength;
            title.nExtent = FitUpright(title.strText, length, size, size.nHeight, c.m_bTruncateXAxisTitles);
            title.nEscapement = 900;
            title.x = std::max<int>(m_plot.left - m_rooms.Left.nGap - m_rooms.Left.nLabels - m_rooms.Left.nTitle, c.m_TextSizes.rcMargin.left);
            title.y = m_plot.top + length / 2 + title.nExtent / 2;
        } else {
            const int date = m_rooms.nDateEnd ? std::max<int>(m_rooms.nDateEnd + c.m_TextSizes.nTextWidth - m_plot.left, 0) : 0;
            FitAcross(title.strText, size, c.m_bTruncateXAxisTitles, 2 * date);
            PlaceAcross(title, size, m_rooms.Bottom, c.m_bSwapXAxisSides);
            if (c.HasDataTable() && !c.m_bSwapXAxisSides) title.y = c.m_rcTable.bottom + c.m_TextSizes.nShadowY;
        }
        title.y = std::min(title.y, c.m_Picture.nLogicalHeight - m_rooms.Bottom.nTitle);
        Draw(title, size, c.Look().LabelFont);
    }

    void DrawTopTitle()
    {
        const AxisRef x = c.XAxisAt(true);
        if (!x.scale.bInUse || !x.settings.HasTitle()) return;
        TextSize size = m_full;
        Title title{.strText = x.settings.strTitle, .cr = ColorOf(x.settings.crColor), .nType = CQHS_XAXISTITLE, .nData1 = 1};
        FitAcross(title.strText, size, c.m_bTruncateXAxisTitles);
        PlaceAcross(title, size, m_rooms.Top, !c.m_bSwapXAxisSides);
        if (!c.m_bSwapXAxisSides) title.y += std::min(size.nHeight, m_nText) / 4;
        Draw(title, size, c.Look().LabelFont);
    }

    void PlaceAcross(Title& title, TextSize size, const EdgeRooms& room, bool bAbove) const
    {
        const int away = room.nGap / 2 + room.nLabels;
        title.x = m_plot.left + c.m_XScale.nAxisLength / 2;
        const int middle = std::max(m_nText - size.nHeight, 0) / 2; // of its row
        title.y = bAbove ? m_plot.top - away - middle : m_plot.bottom + away + middle;
        title.nAlign = TA_CENTER | (bAbove ? TA_BOTTOM : TA_TOP);
    }

    void DrawExtraTitles(bool bTop)
    {
        for (const ExtraXAxisPlace& place : (bTop ? m_rooms.Above : m_rooms.Below).aExtraAxes) {
            const AxisRef axis = c.ExtraXAxisAt(place.nAxis, bTop);
            if (!axis.settings.HasTitle()) continue;
            Draw({.strText = axis.settings.strTitle,
                  .cr = ColorOf(axis.settings.crColor),
                  .x = m_plot.left + c.m_XScale.nAxisLength / 2,
                  .y = bTop ? m_plot.top - place.nTitle : m_plot.bottom + place.nTitle,
                  .nAlign = UINT(TA_CENTER | (bTop ? TA_BOTTOM : TA_TOP)),
                  .nType = CQHS_XAXISTITLE,
                  .nData1 = bTop,
                  .nData2 = place.nAxis + 1},
                 m_full, c.Look().LabelFont);
        }
    }

    // ---- fitting

    // Runs a fit; a title that may be shortened loses characters until it needs to shrink only little.
    template <class Fit> void Shorten(std::wstring& text, TextSize& size, int nStart, bool bShorten, Fit fit) const
    {
        const TextSize full = size;
        fit();
        for (int dropped = 0; bShorten && dropped < 100 && !text.empty() && size.nHeight < kLeastShare * nStart; ++dropped) {
            text.pop_back();
            size = full;
            fit();
        }
    }

    void FitAcross(std::wstring& text, TextSize& size, bool bShorten, int nTaken = 0) const
    {
        const int room = std::max(c.m_XScale.nAxisLength - nTaken, c.m_XScale.nAxisLength / 4);
        Shorten(text, size, size.nHeight, bShorten, [&] { FitFontToWidth(c, size.nHeight, size.nWidth, room, text, 2, c.Look().LabelFont); });
    }

    // Titles of neighbouring bands do not read as one.
    int Air(TextSize size) const { return c.PositionsInUse() > 1 ? size.nWidth : 0; }

    int FitUpright(std::wstring& text, int nLength, TextSize& size, int nStart, bool bShorten) const
    {
        int extent = 0;
        Shorten(text, size, nStart, bShorten, [&] { extent = FitLength(size, text, nLength); });
        const bool cut = extent > nLength; // even in the smallest letters
        while (cut && extent + Air(size) > nLength && !text.empty()) {
            text.pop_back();
            extent = FitLength(size, text, nLength);
        }
        return extent;
    }

    // The length of the title, which has got smaller when it was longer than its axis, as far as it can be read.
    int FitLength(TextSize& size, const std::wstring& text, int nLength) const
    {
        if (nLength <= 0 || size.nHeight < 1 || size.nWidth < 1) return 0;
        for (;;) {
            const int extent = Scale(MeasureTextWidth(c, {size.nHeight, size.nWidth, c.Look().LabelFont, text, 0, 900}), c.m_Picture.fPixelAspect);
            const TextSize smaller{Scale(size.nHeight, 0.9f), Scale(size.nWidth, 0.9f)};
            if (extent + Air(size) <= nLength || smaller.nHeight <= c.m_TextSizes.nTextWidth || smaller.nWidth < 2) return extent;
            size = smaller;
        }
    }

    // ---- output

    void Draw(const Title& title, TextSize size, const FontChoice& font)
    {
        if (title.strText.empty()) return;
        const CSelected selected(m_hDC, CreateChartFont(c, size.nHeight, size.nWidth, font, title.nEscapement));
        SetBkMode(m_hDC, TRANSPARENT);
        SetTextAlign(m_hDC, title.nAlign);
        SetCurrentTextColor(c, m_hDC, title.cr);
        DrawChartText(c, m_hDC, title.x, title.y, title.strText, font.bBold);
        if (!c.m_bAxisTitleHotSpots) return;

        const int x = title.x, y = title.y, height = size.nHeight, across = ToInt(height / double(c.m_Picture.fPixelAspect));
        HotSpot spot{.rcArea = {}, .nType = title.nType, .nData1 = title.nData1, .nData2 = title.nData2};
        if (title.nEscapement == 900) {
            spot.rcArea = {x, y - title.nExtent, x + across, y};
        } else if (title.nEscapement == 2700) {
            spot.rcArea = {x - across, y, x, y + title.nExtent};
        } else {
            const int width = MeasureTextWidth(c, {height, size.nWidth, font, title.strText, 1});
            const int top = title.nAlign & TA_BOTTOM ? y - height : y;
            spot.rcArea = {x - width / 2, top, x - width / 2 + width, top + height};
        }
        c.m_HotSpots.aLabels.Add(spot);
    }

    BaseGrph& c;
    LayoutRooms& m_rooms;
    const RECT& m_plot;
    HDC m_hDC;
    int m_nText;
    TextSize m_full; // of titles that fit
};

} // namespace

YTitle ParseYTitle(const BaseGrph& chart, const AxisRef& axis)
{
    if (axis.found.stacking == Stacking::Percent) return {App().LoadText(kPercentText)};
    if (!axis.IsRight() && chart.m_bHistogramMode) return {std::to_wstring(chart.m_pPointsShown->GetSize()) + App().LoadText(kOccurrencesText)};
    const std::wstring& title = axis.settings.strTitle;
    const std::size_t mark = title.find(chart.Separator());
    if (mark == title.npos) return {title};
    const int symbol = _wtoi(title.c_str() + mark + 1);
    return {title.substr(0, mark), symbol >= 1 && symbol <= 99 ? symbol : 0};
}

void DrawAxisTitles(BaseGrph& chart)
{
    const HDC hDC = chart.FrameDC();
    if (!hDC) return;
    AxisTitles titles(chart, hDC);
    titles.DrawYTitles();
    if (chart.m_Rooms.bLongXTitle || !chart.HasDataTable()) titles.DrawXTitles();
}

void DrawXAxisTitles(BaseGrph& chart)
{
    if (const HDC hDC = chart.FrameDC()) AxisTitles(chart, hDC).DrawXTitles();
}
