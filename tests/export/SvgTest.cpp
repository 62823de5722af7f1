#include "export/SvgPlayer.h"

#include "render/EscapeRecords.h"

#include "classlib/Gdi.h"

#include <gtest/gtest.h>

namespace {

// What a picture becomes that draw records.
template <class Draw> std::string Elements(Draw draw, bool bTranslucent = false)
{
    CMetaFileDC dc;
    draw(HDC(dc));
    SvgPlayer player(bTranslucent);
    DecodeMetafile(dc.Close(), player);
    return player.TakeElements();
}

int Count(const std::string& text, const std::string& part)
{
    int count = 0;
    for (std::size_t at = text.find(part); at != text.npos; at = text.find(part, at + 1)) ++count;
    return count;
}

void Line(HDC hDC, int x1, int y1, int x2, int y2)
{
    MoveToEx(hDC, x1, y1, nullptr);
    LineTo(hDC, x2, y2);
}

} // namespace

TEST(Svg, LinesAndDashes)
{
    const struct {
        int nStyle, nWidth;
        const char* pszExpected;
    } cases[] = {
        {PS_DASH, 1, "stroke-dasharray = \"13 4\""},
        {PS_DASH, 4, "stroke-dasharray = \"19 6\""},
        {PS_DOT, 1, "stroke-dasharray = \"4 4\""},
        {PS_SOLID, 3, "stroke-width=\"3\""},
        {PS_SOLID, 1, "<line stroke=\"#ff8000\" class=\"style1\""},
    };
    for (const auto& c : cases) {
        const std::string svg = Elements([&](HDC hDC) {
            const CSelected pen(hDC, CPen(CreatePen(c.nStyle, c.nWidth, RGB(255, 128, 0))));
            Line(hDC, 1, 2, 30, 40);
            Line(hDC, 1, 2, 30, 50);
        });
        EXPECT_NE(svg.find(c.pszExpected), svg.npos) << svg;
        EXPECT_EQ(Count(svg, "<line"), 2);
        EXPECT_EQ(Count(svg, "<style"), c.nWidth == 1);
    }
}

TEST(Svg, ClipsEndWithWhatWasSaved)
{
    const std::string svg = Elements([](HDC hDC) {
        const CSelected outer(hDC, CPen(CreatePen(PS_SOLID, 1, RGB(1, 1, 1))));
        {
            const CSaveDC saved(hDC);
            IntersectClipRect(hDC, 10, 20, 40, 60);
            const CSelected inner(hDC, CPen(CreatePen(PS_SOLID, 1, RGB(2, 2, 2))));
            Line(hDC, 0, 0, 9, 9);
        }
        Line(hDC, 0, 0, 9, 9);
    });
    const std::size_t open = svg.find("<g clip-path=\"url(#clipRect0)\">"), close = svg.find("</g>");
    EXPECT_NE(svg.find("x=\"10\" y=\"20\" width=\"30\" height=\"40\""), svg.npos);
    ASSERT_TRUE(open != svg.npos && close != svg.npos) << svg;
    EXPECT_NE(svg.substr(open, close - open).find("#020202"), svg.npos);
    EXPECT_NE(svg.find("#010101", close), svg.npos) << "the pen from before";
}

TEST(Svg, TextsAndNamesAreEscaped)
{
    const std::string svg = Elements([](HDC hDC) {
        LOGFONTW font{};
        font.lfHeight = 100;
        font.lfEscapement = font.lfOrientation = 900;
        font.lfWeight = FW_BOLD;
        std::copy_n(L"A&\"<", 5, font.lfFaceName);
        const CSelected selected(hDC, CFont(CreateFontIndirectW(&font)));
        SetTextAlign(hDC, TA_CENTER | TA_BASELINE);
        WriteTextEscape(hDC, 5, 6, L"AB\x20AC\x01\xD83D\xDE00\xDC00");
    });
    EXPECT_NE(svg.find("font-family=\"A&#38;&#34;&#60;\" font-size=\"85\" font-weight=\"bold\""), svg.npos) << svg;
    EXPECT_NE(svg.find("translate(5, 6) rotate(-90)"), svg.npos);
    EXPECT_NE(svg.find("text-anchor=\"middle\" y=\"0.00\">&#65;&#66;&#8364;&#65533;&#128512;&#65533;</text>"), svg.npos) << svg;
}

TEST(Svg, FiguresFillAndOutline)
{
    const std::string svg = Elements(
        [](HDC hDC) {
            const CSelected brush(hDC, CBrush(CreateSolidBrush(RGB(1, 2, 3) | 128u << 24)));
            const CSelect noPen(hDC, GetStockObject(NULL_PEN));
            Rectangle(hDC, 10, 20, 30, 50);
            Pie(hDC, 0, 0, 100, 100, 100, 50, 50, 0);
            const CSelect hollow(hDC, GetStockObject(HOLLOW_BRUSH));
            Ellipse(hDC, 0, 0, 10, 20);
        },
        true);
    EXPECT_NE(svg.find("<rect fill=\"#010203\" fill-opacity=\"0.50\""), svg.npos) << svg;
    EXPECT_EQ(Count(svg, "stroke="), 0);
    EXPECT_NE(svg.find("A50.00 50.00 0 0 0 "), svg.npos) << "counterclockwise";
    EXPECT_NE(svg.find("<ellipse fill=\"none\""), svg.npos);
}
