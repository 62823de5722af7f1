#include "render/MetafileDecoder.h"
#include "tests/Imports.h"
#include "tests/render/TestChart.h"

#include <gtest/gtest.h>

#include <map>

namespace {

struct Titled : TestChart {
    explicit Titled(const wchar_t* title)
    {
        m_strMainTitle = title;
        m_strSubTitle.clear();
        m_HotSpots.bTitles = m_HotSpots.bTitleLines = 1;
    }
    const CHotSpotArray& Draw(int width = 800)
    {
        m_HotSpots.aLabels.RemoveAll();
        EXPECT_TRUE(ResetImage(0, width, 600));
        return m_HotSpots.aLabels;
    }
    std::map<std::wstring, int> CharSets() const // by face
    {
        struct Fonts : MetafilePlayer {
            std::map<std::wstring, int> sets;
            void OnFont(int, const LOGFONTW& font) override { sets[font.lfFaceName] = font.lfCharSet; }
        } fonts;
        DecodeMetafile(m_Picture.hPicture, fonts);
        return fonts.sets;
    }
};

// "part@left" or so for each part of the main title that was drawn.
std::string Parts(const wchar_t* title)
{
    Titled chart(title);
    std::string parts;
    for (const HotSpot& spot : chart.Draw()) {
        const int middle = (spot.rcArea.left + spot.rcArea.right) / 2;
        const char* const place = spot.rcArea.left == 0 ? "left " : spot.rcArea.right == 799 ? "right " : abs(middle - 400) < 2 ? "centre " : "? ";
        parts += std::to_string(spot.nData2) + place;
    }
    return parts;
}

template <DWORD nPage> int WINAPI GetCodePage(LCID, LCTYPE, LPWSTR pszData, int)
{
    *reinterpret_cast<DWORD*>(pszData) = nPage;
    return 2;
}

} // namespace

TEST(Titles, SeparatorsMakeParts)
{
    EXPECT_EQ(Parts(L"One title"), "0centre ");
    EXPECT_EQ(Parts(L"left|lost"), "0left ");
    EXPECT_EQ(Parts(L"a|b|"), "0left 1centre ");
    EXPECT_EQ(Parts(L"a|b|c"), "0left 1centre 2right ");
}

TEST(Titles, LongOnesGetSmallerOrShorter)
{
    Titled chart(L"This title is much too long for a chart that is just a few centimetres wide, whatever one does");
    const auto height = [&] {
        const RECT rc = chart.Draw(300).GetAt(0).rcArea;
        EXPECT_LE(rc.right - rc.left, 300);
        return rc.bottom - rc.top;
    };
    const int small = height();
    EXPECT_LT(small, chart.m_TextSizes.nMainTitleHeight / 2);
    chart.m_bShortenTitles = 1;
    EXPECT_GE(height(), chart.m_TextSizes.nMainTitleHeight * 0.65);

    // the subtitle is never larger than the title
    chart.m_bShortenTitles = 0;
    chart.m_strSubTitle = L"Sub";
    const RECT sub = chart.Draw(300).GetAt(1).rcArea;
    EXPECT_EQ(sub.bottom - sub.top, small);
}

TEST(Titles, ExtraLinesStandInOrder)
{
    Titled chart(L"");
    for (const wchar_t* line : {L"first", L"second"}) {
        chart.m_aTopTitleLines.Add(line);
        chart.m_aBottomTitleLines.Add(line);
    }
    const CHotSpotArray& spots = chart.Draw();
    ASSERT_EQ(spots.GetSize(), 4);
    EXPECT_EQ(spots.GetAt(0).rcArea.top, 0);
    EXPECT_EQ(spots.GetAt(1).rcArea.top, spots.GetAt(0).rcArea.bottom);
    EXPECT_EQ(spots.GetAt(2).rcArea.bottom, 600) << "the first bottom line is the lowest";
    EXPECT_EQ(spots.GetAt(3).rcArea.bottom, spots.GetAt(2).rcArea.top);
    EXPECT_LE(chart.m_rcPlot.bottom, spots.GetAt(3).rcArea.top);
    EXPECT_GE(chart.m_rcPlot.top, spots.GetAt(1).rcArea.bottom);
}

TEST(Titles, FacesMayNameACharacterSet)
{
    Titled chart(L"Title");
    chart.m_strSubTitle = L"Sub";
    chart.m_Look.inForce.MainTitleFont.strFace = L"Arial|204";
    chart.m_Look.inForce.SubTitleFont.strFace = L"Courier New|161";
    chart.Draw();
    EXPECT_EQ(chart.CharSets()[L"Arial"], RUSSIAN_CHARSET);
    EXPECT_EQ(chart.CharSets()[L"Courier New"], GREEK_CHARSET);
    chart.m_nSeparatorChar = L';';
    chart.m_Look.inForce.MainTitleFont.strFace = L"Arial;161";
    chart.Draw();
    EXPECT_EQ(chart.CharSets()[L"Arial"], GREEK_CHARSET) << "behind the separator of titles";
}

TEST(Titles, HaveTheLettersOfTheSystem)
{
    Titled chart(L"Title");
    for (const auto& [page, charSet] : {std::pair{&GetCodePage<1250>, EASTEUROPE_CHARSET}, {&GetCodePage<932>, ANSI_CHARSET}}) {
        const CReplacedImport system(FindImport(GetModuleHandleW(nullptr), "GetLocaleInfoW"), page);
        chart.Draw();
        EXPECT_EQ(chart.CharSets()[L"Times New Roman"], charSet);
    }
}
