#include "render/Titles.h"

#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"
#include "include/cqplot.h"
#include "render/Colors.h"
#include "render/Fonts.h"
#include "render/TextOutput.h"

namespace {

struct TitleFont {
    FontChoice choice;
    int        nHeight = 0;
    int        nWidth = 0;
};

// Draws titles from the top of the picture down. A separator character splits a title into a left, a
// centred and a right part; without a second one only the left part shows.
class TitlePainter {
public:
    TitlePainter(RBaseEnt& chart, HDC hDC)
        : m_chart(chart), m_hDC(hDC), m_cSeparator(TitleSeparator(chart)),
          m_y(chart.m_TextSizes.rcMargin.top)
    {
    }

    // Fits the title to the picture; a long one may lose characters instead of getting smaller than dLeast.
    void DrawTitle(std::wstring text, TitleFont& font, int nRow, double dLeast, int kind)
    {
        const int room = Scale(m_chart.m_Picture.nLogicalWidth, 0.98f);
        const TitleFont full = font;
        FitFontToWidth(m_chart, font.nHeight, font.nWidth, room, text, 2, font.choice);
        const bool shorten = m_chart.m_bShortenTitles && text.find(m_cSeparator) == text.npos;
        for (int dropped = 0; shorten && dropped < 100 && !text.empty() && font.nHeight < dLeast * full.nHeight; ++dropped) {
            text.pop_back();
            font = full;
            FitFontToWidth(m_chart, font.nHeight, font.nWidth, room, text, 2, font.choice);
        }
        DrawParts(text, font, m_y + (nRow - font.nHeight) / 2, kind, 0);
        m_y += nRow;
    }

    // The first of the lines at the bottom is the lowest.
    void DrawLines(const NCStringArray& lines, float fFactor, int kind)
    {
        const int height = Scale(m_chart.m_TextSizes.nTextHeight, fFactor);
        const TitleFont font{m_chart.Look().SubTitleFont, height, Scale(m_chart.m_TextSizes.nTextWidth, fFactor)};
        int y = kind == CQHS_MULTITITLE ? m_y : int(m_chart.m_TextSizes.rcMargin.bottom) - height;
        for (int n = 0; n < lines.GetSize(); ++n, y += kind == CQHS_MULTITITLE ? height : -height)
            DrawParts(lines.GetStringAt(n), font, y, kind, n);
    }

private:
    void DrawParts(std::wstring_view text, const TitleFont& font, int y, int kind, int nLine) const
    {
        const CSelected selected(m_hDC, CreateChartFont(m_chart, font.nHeight, font.nWidth, font.choice));
        const int width = m_chart.m_Picture.nLogicalWidth;
        const RECT& margin = m_chart.m_TextSizes.rcMargin;
        const auto draw = [&](std::wstring_view part, UINT nAlign, int x, int nPart) {
            SetTextAlign(m_hDC, nAlign);
            DrawChartText(m_chart, m_hDC, x, y, part, font.choice.bBold);
            AddHotSpot(part, font, nAlign, x, y, {{}, kind, nLine, nPart});
        };
        const std::size_t first = text.find(m_cSeparator);
        if (first == text.npos) return draw(text, TA_CENTER, width / 2, 0);
        draw(text.substr(0, first), TA_LEFT, margin.left, 0);
        const std::size_t second = text.find(m_cSeparator, first + 1);
        if (second == text.npos) return;
        draw(text.substr(first + 1, second - first - 1), TA_CENTER, width / 2, 1);
        if (second + 1 < text.size()) draw(text.substr(second + 1), TA_RIGHT, margin.right - Scale(width, 0.002f), 2);
    }

    void AddHotSpot(std::wstring_view part, const TitleFont& font, UINT nAlign, int x, int y, HotSpot spot) const
    {
        if (!(spot.nType < CQHS_MULTITITLE ? m_chart.m_HotSpots.bTitles : m_chart.m_HotSpots.bTitleLines)) return;
        const int width = MeasureTextWidth(m_chart, {font.nHeight, font.nWidth, font.choice, part, 1});
        const int left = nAlign == TA_CENTER ? x - width / 2 : nAlign == TA_RIGHT ? x - width : x;
        spot.rcArea = {left, y, left + width, y + font.nHeight};
        m_chart.m_HotSpots.aLabels.Add(spot);
    }

    RBaseEnt& m_chart;
    HDC m_hDC;
    wchar_t m_cSeparator;
    int m_y;
};

// Hosts may write its character set behind the separator of titles: "Arial;161".
TitleFont MainTitleFont(const RBaseEnt& chart)
{
    TitleFont font{chart.Look().MainTitleFont, chart.m_TextSizes.nMainTitleHeight, chart.m_TextSizes.nMainTitleWidth};
    std::ranges::replace(font.choice.strFace, TitleSeparator(chart), L'|');
    return font;
}

} // namespace

wchar_t TitleSeparator(const RBaseEnt& chart)
{
    return chart.Separator() ? chart.Separator() : L'|';
}

void DrawTitles(RBaseEnt& chart)
{
    const HDC hDC = chart.FrameDC();
    if (!hDC) return;
    SetCurrentTextColor(chart, hDC, chart.m_Colors.crDeskFore);
    SetBkMode(hDC, TRANSPARENT);

    TitlePainter painter(chart, hDC);
    const TextSizes& sizes = chart.m_TextSizes;
    TitleFont sub{chart.Look().SubTitleFont, sizes.nSubTitleHeight, sizes.nSubTitleWidth};
    if (!chart.m_strMainTitle.empty()) {
        TitleFont main = MainTitleFont(chart);
        painter.DrawTitle(chart.m_strMainTitle, main, sizes.nMainTitleHeight, double(0.65f), CQHS_MAINTITLE);
        if (main.nHeight < sub.nHeight) { // never larger than the main title
            sub.nHeight = main.nHeight;
            sub.nWidth = main.nWidth;
        }
    }
    if (!chart.m_strSubTitle.empty()) painter.DrawTitle(chart.m_strSubTitle, sub, sizes.nSubTitleHeight, double(0.8f), CQHS_SUBTITLE);
    painter.DrawLines(chart.m_aTopTitleLines, chart.m_FontFactors.fTopLines, CQHS_MULTITITLE);
    painter.DrawLines(chart.m_aBottomTitleLines, chart.m_FontFactors.fBottomLines, CQHS_MULTIBOTTOMTITLE);
}
