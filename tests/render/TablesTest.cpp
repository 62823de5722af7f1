#include "core/Module.h"
#include "include/cqplot.h"
#include "render/TableAnnotations.h"
#include "render/WrapText.h"
#include "tests/render/Canvas.h"
#include "tests/render/TestChart.h"

#include <gtest/gtest.h>

namespace {

struct TableChart : TestChart {
    TableChart()
    {
        m_draw = [this] {
            rcAfterOuter = m_rcPlot;
            MeasureTableAnnotations(*this, false);
            DrawTableAnnotations(*this, TablesToDraw::Inner);
        };
    }
    TableAnnotation& Add(int n, int nLocation, int nRows = 1, const wchar_t* pszText = L"some text")
    {
        TableAnnotation& table = m_aTables[std::size_t(n)];
        table.bShow = table.nColumns = 1;
        table.nRows = nRows;
        table.nLocation = nLocation;
        table.nBorder = 1;
        table.aCellText.SetFromBuffer(pszText, 1);
        return table;
    }
    RECT Draw()
    {
        EXPECT_TRUE(ResetImage(0, 600, 400));
        return rcAfterOuter;
    }
    RECT BoxOf(int n) const { return m_aTables[std::size_t(n)].rcBox; }
    RECT rcAfterOuter{};
};

} // namespace

TEST(WrapText, BreaksAtBlanksFeedsAndInsideLongWords)
{
    const struct {
        std::wstring_view text;
        int width;
        std::vector<std::wstring_view> lines;
    } cases[] = {
        {L"one two three", 8, {L"one two", L"three"}},
        {L"one two", 8, {L"one two"}},
        {L"one\ntwo\n\nfour", 8, {L"one", L"two", L"", L"four"}},
        {L"elephantine one", 6, {L"eleph", L"antin", L"e one"}},
        {L"abcde\nf", 2, {L"a", L"b", L"c", L"d", L"e", L"f"}},
        {L"abc", -5, {L"a", L"b", L"c"}},
        {L"ab\U0001F600c", 4, {L"ab", L"\U0001F600c"}},
        {L"\U0001F600\U0001F600", 1, {L"\U0001F600", L"\U0001F600"}},
        {L"", 8, {}},
    };
    for (const auto& test : cases)
        EXPECT_EQ(WrapText(test.text, test.width, 100, [](std::wstring_view part) { return int(part.size()); }), test.lines) << test.width;
    const std::wstring endless(3'000'000, L'x');
    EXPECT_EQ(WrapText(endless, 50, 20, [](std::wstring_view part) { return int(part.size()); }).size(), 20u);
}

TEST(Tables, OuterTablesTakeTheirRoomFromThePlot)
{
    TableChart chart;
    const RECT alone = chart.Draw();
    chart.Add(0, 1);
    chart.Add(1, 0);
    chart.Add(2, 7);
    const RECT row = chart.Draw();
    EXPECT_GT(row.top, alone.top);
    EXPECT_EQ(chart.BoxOf(0).top, chart.BoxOf(2).top) << "side by side";
    EXPECT_LE(chart.BoxOf(2).bottom, row.top);

    chart.m_aTables[1].nRows = 3;
    EXPECT_GE(chart.Draw().top, chart.BoxOf(1).bottom) << "the row is as high as its highest table";
    chart.m_aTables[1].nRows = 1;

    chart.Add(2, 1);
    EXPECT_GT(chart.Draw().top, row.top) << "a second row";
    EXPECT_GE(chart.BoxOf(2).top, chart.BoxOf(0).bottom);

    chart.Add(3, 2, 2);
    chart.Add(4, 5, 2);
    const RECT all = chart.Draw();
    EXPECT_GE(all.left, chart.BoxOf(3).right);
    EXPECT_LE(all.bottom, chart.BoxOf(4).top);
    EXPECT_LE(chart.BoxOf(4).bottom, 400);
}

TEST(Tables, ShrinkToFitThePicture)
{
    TableChart chart;
    const std::wstring text(200, L'x');
    TableAnnotation& table = chart.Add(0, 0, 1, text.c_str());
    chart.Draw();
    EXPECT_LE(table.nBoxWidth, 600);
    EXPECT_LT(table.nTextHeight, chart.m_TextSizes.nTextHeight);
    chart.m_bTablesMayLeavePicture = 1;
    chart.Draw();
    EXPECT_GT(table.nBoxWidth, 600);
    EXPECT_EQ(table.nTextHeight, chart.m_TextSizes.nTextHeight);
}

TEST(Tables, AnyCountLeavesAPicture)
{
    for (const int many : {-1, 0, 3, 1000, 100'000, INT_MAX})
        for (const int location : {-5, 0, 2, 6, 8, 14, 16, 17, 100, 300, INT_MAX}) {
            TableChart chart;
            TableAnnotation& table = chart.Add(0, location, many);
            table.nGridLines = 3;
            table.nHeaderRows = many;
            table.aColumnChars = {unsigned(many)};
            table.nX = table.nY = table.nWidth = many;
            table.nTextSize = many > 3 ? many : 100;
            chart.Draw();
            table.nColumns = many;
            table.nRows = 1;
            table.bTextBox = 1;
            chart.Draw();
        }
    TableChart chart;
    EXPECT_FALSE(IsTableShown(chart, chart.Add(0, 0, 100'001)));
    EXPECT_TRUE(IsTableShown(chart, chart.Add(0, 0, 100'000)));
    EXPECT_FALSE(IsTableShown(chart, chart.Add(0, 17)));
}

TEST(Tables, LeaveSomeOfThePlot)
{
    for (const int location : {0, 2, 4, 6}) {
        TableChart chart;
        for (int n = 0; n < 5; ++n) chart.Add(n, location, 5000);
        const RECT plot = chart.Draw();
        EXPECT_GT(plot.right, plot.left) << location;
        EXPECT_GT(plot.bottom, plot.top) << location;
    }
}

TEST(Tables, HostsDrawOnlyThoseThereAre)
{
    App().InitInstance();
    const RECT place{0, 0, 300, 200};
    const int chart = CQcreate(CQO_GRAPH, 0, &place, nullptr, 1);
    for (const int table : {0, 59}) EXPECT_EQ(CQdrawtable(chart, table, nullptr), 1);
    for (const int table : {-1, 60, INT_MAX}) EXPECT_EQ(CQdrawtable(chart, table, nullptr), 0);
    CQdestroy(chart);
}

TEST(Tables, CellsAndHandlesAnswerTheMouse)
{
    TableChart chart;
    TableAnnotation& table = chart.Add(4, 16, 2);
    table.aCellText.SetFromBuffer(L"upper\tlower", 2);
    table.aCellHotSpot = {0, 1};
    table.nX = 50;
    table.nY = 60;
    table.nMovable = 1;
    chart.Draw();
    const CHotSpotArray& spots = chart.m_HotSpots.aData;
    ASSERT_EQ(spots.GetSize(), 2);
    EXPECT_EQ(spots.GetAt(0).nType, CQHS_TABLEANNOTATION + 4);
    EXPECT_EQ(spots.GetAt(0).nData1, -1);
    EXPECT_EQ(spots.GetAt(1).nData1, 1) << "the second row";
    EXPECT_GE(spots.GetAt(1).rcArea.top, 60 + table.nTextHeight);
}

TEST(Tables, KeysShowWhatLiesBehindATableWithoutFill)
{
    TableChart chart;
    TableAnnotation& table = chart.Add(0, 9, 1, L"");
    table.nBorder = 2;
    table.crBack = 2;
    table.aCellType = {1}; // a plus in a box
    table.aCellColor = {0xFF0000FF};
    chart.Draw();
    Canvas canvas(600, 400);
    PlayMetaFile(canvas, chart.m_Picture.hPicture);
    const RECT box = chart.BoxOf(0);
    int dark = 0;
    for (int y = box.top; y < box.bottom; ++y)
        for (int x = box.left; x < box.right; ++x) dark += GetRValue(canvas.At(x, y)) < 64;
    EXPECT_EQ(dark, 0);
}
