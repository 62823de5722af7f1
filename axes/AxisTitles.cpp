#include "axes/AxisGroups.h"
#include "axes/ExtraXAxes.h"
#include "core/Arithmetic.h"
#include "core/Module.h"
#include "include/cqplot.h"
#include "render/Colors.h"
#include "render/DrawingSpace.h"
#include "render/Fonts.h"
#include "render/PointSymbols.h"
#include "render/TextOutput.h"
#include "render/TextSize.h"

#include <algorithm>

namespace {

constexpr UINT kPercentText = 62106, kOccurrencesText = 62107;
constexpr double kLeastShare = 0.85f; // titles that may lose characters get no smaller

enum TitleMode { kDrawAll = 0, kDrawX = 1, kDrawY = 2, kFitY = 3 };


class AxisTitles {
public:
    AxisTitles(BaseGrph& chart, HDC hDC, bool bDraw)
        : c(chart), m_rooms(chart.m_Rooms), m_plot(chart.m_rcPlot), m_hDC(hDC), m_bDraw(bDraw), m_nText(chart.m_TextSizes.nTextHeight),
          m_full{Scale(m_nText, chart.m_FontFactors.fAxisTitles), Scale(chart.m_TextSizes.nTextWidth, chart.m_FontFactors.fAxisTitles)}
    {
    }

    // All Y titles have one size: that of the one with the least room.
    void DrawYTitles()
    {
        m_size = {m_rooms.nYTitleFontHeight, m_rooms.nYTitleFontWidth};
        const int start = m_size.nHeight;
        for (int n = 0; n < c.PositionsInUse(); ++n)
            for (const bool right : {false, true}) {
                const AxisRef axis = c.YAxisAt(AxisPos{n}, right);
                const int style = axis.settings.nStyle;
                if (!axis.scale.bInUse || !(HasTitle(style) || style == 6 || (style == 2 && c.m_bYAxisTitlesAtTop))) continue;
                DrawYTitle(axis, start);
            }
        m_rooms.nYTitleFontHeight = m_size.nHeight;
        m_rooms.nYTitleFontWidth = m_size.nWidth;
    }

    void DrawXTitles()
    {
        DrawBottomTitle();
        if (c.IsType(CQO_SGRAPH)) DrawExtraTitles(false);
        DrawTopTitle();
        if (c.IsType(CQO_SGRAPH)) DrawExtraTitles(true);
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

    COLORREF ColorOf(COLORREF cr) const { return cr == 1 ? c.m_Colors.crDeskFore : cr; }

    // ---- Y titles

    std::wstring YText(const AxisRef& axis) const
    {
        const bool percent = axis.nAxis == c.m_nCurrentAxis && c.m_nPercentAxisSide;
        if (percent && c.m_nPercentAxisSide == (axis.IsRight() ? 2 : 1)) return App().LoadText(kPercentText);
        if (!percent && !axis.IsRight() && c.m_bHistogramMode) return std::to_wstring(c.m_pPointsShown->GetSize()) + App().LoadText(kOccurrencesText);
        return axis.settings.strTitle;
    }

    void DrawYTitle(const AxisRef& axis, int nStart)
    {
        Title title{.strText = YText(axis), .cr = ColorOf(axis.settings.crColor), .nType = CQHS_YAXISTITLE, .nData1 = axis.nAxis, .nData2 = axis.IsRight()};
        const bool left = axis.IsRight() == bool(c.m_bSwapYAxisSides); // of the plot; above it when rotated
        if (c.m_bRotated) {
            title.x = m_plot.left + c.m_XScale.nAxisLength / 2;
            title.y = left ? m_plot.top - m_rooms.Top.nGap / 2 - m_rooms.Top.nLabels - m_rooms.Top.nTitle
                           : m_plot.bottom + m_rooms.Bottom.nGap / 2 + m_rooms.Bottom.nLabels;
            title.nAlign = TA_CENTER;
        } else {
            const int length = c.m_aYScale[axis.pos].nAxisLength;
            title.nExtent = FitUpright(title.strText, length, m_size, nStart, c.m_bTruncateYAxisTitles);
            title.nEscapement = left ? 900 : 2700;
            title.x = FindYTitleX(axis, left);
            title.y = c.m_aYScale[axis.pos].rcBand.top + length / 2 + (left ? title.nExtent / 2 : -(title.nExtent / 2));
        }
        if (!m_bDraw) return;

        const std::size_t mark = title.strText.find(wchar_t(c.m_nSeparatorChar));
        if (mark != title.strText.npos) {
            DrawTitleSymbol(axis, title, _wtoi(title.strText.c_str() + mark + 1));
            title.strText.resize(mark);
        }
        if (c.m_bYAxisTitlesAtTop) {
            title.x += axis.IsRight() ? -2 * m_full.nWidth : 2 * m_full.nWidth;
            title.y = m_plot.top + (axis.IsRight() ? 0 : title.nExtent);
        }
        Draw(title, m_size, c.Look().LabelFont);
    }

    int FindYTitleX(const AxisRef& axis, bool bLeft) const
    {
        const EdgeRooms& room = axis.IsRight() ? m_rooms.Right : m_rooms.Left;
        int away = room.nGap + room.nLabels + room.nTitle;
        if (!c.m_aGroupsInUse.empty()) {
            const int style = axis.settings.nStyle;
            bool first = true;
            for (int n = 0; n < int(axis.pos); ++n) first &= c.YAxisAt(AxisPos{n}, axis.IsRight()).settings.nStyle == 5;
            const bool spaced = (style >= 0 && style <= 2) || (first && style == 4) || (style == 6 && (first || !c.m_bSwapYAxisSides));
            away = axis.scale.nLabelWidth + GetGroupOffset(c, axis) - room.nGap;
            if (spaced) away += 2 * c.m_TextSizes.nTextWidth;
            if (HasTitle(style) || style == 6 || (style == 2 && c.m_bYAxisTitlesAtTop)) away += ToInt(m_full.nHeight / double(c.m_Picture.fPixelAspect));
        }
        const RECT& margin = c.m_TextSizes.rcMargin;
        return bLeft ? std::max<int>(m_plot.left - away, margin.left) : std::min<int>(m_plot.right + away + c.m_TextSizes.nShadowX, margin.right);
    }

    // "title|4": the point symbol 3 stands beside the title, to tell which lines belong to the axis.
    void DrawTitleSymbol(const AxisRef& axis, const Title& title, int nSymbol) const
    {
        if (nSymbol < 1 || nSymbol > 99) return;
        int width = 0, height = 0;
        c.ComputeSquareExtent(width, height, Scale(m_full.nWidth, 0.75f));
        SnapSquareSizeToPixels(c, width, height);
        const int toPlot = axis.IsRight() ? -1 : 1, outward = c.m_bSwapYAxisSides ? -1 : 1;
        int x = title.x, y = title.y;
        if (c.m_bYAxisTitlesAtTop) {
            x += 2 * toPlot * m_full.nWidth;
            y = m_plot.top + Scale(m_full.nWidth, c.m_Picture.fPixelAspect);
        } else if (!axis.IsRight()) {
            y += 2 * m_nText;
        }
        x += toPlot * outward * m_full.nWidth;
        y -= outward * m_nText;
        const CSelected pen(m_hDC, CreateChartPen(c, PS_SOLID, c.m_TextSizes.nThinLine, title.cr));
        const CSelected brush(m_hDC, CreateChartSolidBrush(c, title.cr));
        DrawPointSymbol(c, nSymbol - 1, m_hDC, x, y, width, height, Rgb(0, 0, 0), true);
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
            title.x = m_plot.left - m_rooms.Left.nGap - m_rooms.Left.nLabels - m_rooms.Left.nTitle;
            title.y = m_plot.top + length / 2 + title.nExtent / 2;
        } else {
            FitAcross(title.strText, size);
            PlaceAcross(title, size, m_rooms.Bottom, c.m_bSwapXAxisSides);
            if (c.m_nGraphPlusTable.inForce > 0 && !c.m_bSwapXAxisSides) title.y = c.m_rcTable.bottom + c.m_TextSizes.nShadowY;
        }
        const Picture& picture = c.m_Picture;
        const int bottom = picture.nLogicalWidth == picture.nOutputWidth ? picture.nLogicalHeight : Scale(picture.nLogicalHeight, 1.004f);
        title.y = std::min(title.y, bottom - m_rooms.Bottom.nTitle);
        Draw(title, size, c.Look().LabelFont);
    }

    void DrawTopTitle()
    {
        const AxisRef x = c.XAxisAt(true);
        if (!x.scale.bInUse || !x.settings.HasTitle()) return;
        TextSize size = m_full;
        Title title{.strText = x.settings.strTitle, .cr = ColorOf(x.settings.crColor), .nType = CQHS_XAXISTITLE, .nData1 = 1};
        FitAcross(title.strText, size);
        PlaceAcross(title, size, m_rooms.Top, !c.m_bSwapXAxisSides);
        title.y += c.m_bSwapXAxisSides ? (m_nText - size.nHeight) / 2 : size.nHeight / 4;
        Draw(title, size, c.Look().LabelFont);
    }

    void PlaceAcross(Title& title, TextSize size, const EdgeRooms& room, bool bAbove) const
    {
        const int away = room.nGap / 2 + room.nLabels;
        title.x = m_plot.left + c.m_XScale.nAxisLength / 2;
        title.y = bAbove ? m_plot.top - away - (m_nText - size.nHeight) / 2 : m_plot.bottom + away;
        title.nAlign = TA_CENTER | (bAbove ? TA_BOTTOM : TA_TOP);
    }

    void DrawExtraTitles(bool bTop)
    {
        for (const ExtraXAxisPlace& place : PlaceExtraXAxes(c, bTop)) {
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

    void FitAcross(std::wstring& text, TextSize& size) const
    {
        Shorten(text, size, size.nHeight, c.m_bTruncateXAxisTitles,
                [&] { FitFontToWidth(c, size.nHeight, size.nWidth, c.m_XScale.nAxisLength, text, 2, c.Look().LabelFont); });
    }

    int FitUpright(std::wstring& text, int nLength, TextSize& size, int nStart, bool bShorten) const
    {
        int extent = 0;
        Shorten(text, size, nStart, bShorten, [&] { extent = c.FitVerticalTitleFont(size.nHeight, size.nWidth, text, nLength); });
        return extent;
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
    bool m_bDraw;
    int m_nText;
    TextSize m_full; // of titles that fit
    TextSize m_size; // of the Y titles
};

} // namespace

void BaseGrph::DrawYAxisTitles(int nMode)
{
    const HDC hDC = FrameDC();
    if (!hDC) return;
    SetChartBkColor(*this, hDC, m_Colors.crDeskBack);
    AxisTitles titles(*this, hDC, nMode != kFitY);
    if (nMode == kDrawY || nMode == kFitY || (nMode == kDrawAll && m_Rooms.nYTitleFontHeight > m_TextSizes.nTextWidth)) titles.DrawYTitles();
    if (nMode <= kDrawX && (m_Rooms.bLongXTitle || m_nGraphPlusTable.inForce == 0)) titles.DrawXTitles();
}

// The length of the title, which has got smaller when it was longer than its axis.
int BaseGrph::FitVerticalTitleFont(int& nHeight, int& nWidth, std::wstring_view text, int nLength)
{
    if (nLength <= 0 || nHeight < 1 || nWidth < 1) return 0;
    text = text.substr(0, text.find(wchar_t(m_nSeparatorChar)));
    for (int step = 0;; ++step) {
        const int extent = Scale(MeasureTextWidth(*this, {nHeight, nWidth, Look().LabelFont, text, 0, 900}), m_Picture.fPixelAspect);
        if (extent <= nLength || m_bYAxisTitlesAtTop || step == 100 || nHeight < 3 || nWidth < 3) return extent;
        nHeight = Scale(nHeight, 0.9f);
        nWidth = Scale(nWidth, 0.9f);
    }
}
