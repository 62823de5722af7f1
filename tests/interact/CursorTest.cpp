#include "interact/DataCursor.h"
#include "interact/HotSpots.h"
#include "interact/PointText.h"
#include "tests/interact/HostedChart.h"

#include <gtest/gtest.h>

TEST(DataCursor, SkipsMissingValues)
{
    HostedChart host;
    Graph& chart = host.Chart();
    host.SetData(2, 10);
    chart.m_YData.dNullValue = -1;
    for (const int point : {3, 4, 5, 8, 9}) chart.m_YData.aFloats.SetAt(point, -1);
    chart.m_Cursor.nMode = 2;
    host.Draw();
    const struct {
        int nFrom, nCommand, nPoint, nSubset;
    } moves[] = {{2, kNextPoint, 6, 0}, {7, kNextPoint, 7, 0}, {0, kPreviousPoint, 0, 0}, {6, kPreviousPoint, 2, 0}, {2, kLastSubset, 2, 1}, {2, kNextSubset, 2, 0}, {2, kLastPoint, 7, 0}};
    for (const auto& move : moves) {
        chart.m_Cursor.nCurPoint = move.nFrom;
        chart.MoveCursor(move.nCommand);
        EXPECT_EQ(chart.m_Cursor.nCurPoint, move.nPoint) << move.nFrom << ' ' << move.nCommand;
        EXPECT_EQ(chart.m_Cursor.nSubset, move.nSubset);
    }
}

TEST(DataCursor, IsNotSetOnAMissingValue)
{
    HostedChart host;
    Graph& chart = host.Chart();
    host.SetData(2, 4);
    chart.m_YData.aFloats = {1, 2, 3, 4, 5, NAN, 7, 8};
    chart.m_aRandomSubsetsToGraph.host = {1};
    chart.m_Cursor.nMode = 2;
    host.Draw();
    for (const int point : {3, 1, 2, 4}) CQnset(host.Handle(), CQP_nCURSORPOINT, point);
    EXPECT_EQ(host.notes, (std::vector<int>{CQN_CURSORMOVED, CQN_CURSORCHANGED, CQN_CURSORMOVED, CQN_CURSORCHANGED}));
    EXPECT_EQ(CQnget(host.Handle(), CQP_nCURSORPOINT), 2);
}

TEST(DataCursor, TurnsThePageThatItLeaves)
{
    HostedChart host;
    Graph& chart = host.Chart();
    host.SetData(1, 100);
    chart.m_nPointsToGraph.host = 20;
    chart.m_Cursor.nMode = 1;
    host.Draw();
    chart.m_Cursor.nCurPoint = 19;
    host.Send(WM_KEYDOWN, VK_RIGHT);
    EXPECT_EQ(chart.m_Scroll.nFirstPoint, 2);
    const std::vector<int> order{CQN_KEYDOWN, CQN_CURSORMOVED, CQN_HSCROLL, WM_HSCROLL, CQN_CURSORCHANGED};
    std::vector<int> notes;
    for (const int code : host.notes)
        if (std::find(order.begin(), order.end(), code) != order.end()) notes.push_back(code);
    EXPECT_EQ(notes, order);
    host.Send(WM_KEYDOWN, VK_HOME);
    EXPECT_EQ(chart.m_Scroll.nFirstPoint, 1);
}

TEST(DataCursor, TellsTheDateOfThePointOnEveryLine)
{
    HostedChart host;
    Graph& chart = host.Chart();
    host.SetData(3, 8);
    chart.m_XData.SetSize(8);
    for (int n = 0; n < 8; ++n) chart.m_XData.SetAt(n, 45474 + n);
    chart.m_DateAxis.nMode = 1;
    chart.m_Cursor.nMode = 2;
    host.Draw();
    for (const int subset : {0, 1, 2}) {
        CQnset(host.Handle(), CQP_nCURSORSUBSET, subset);
        CQnset(host.Handle(), CQP_nCURSORPOINT, 3);
        EXPECT_EQ(chart.m_Cursor.dPromptX, 45477) << subset;
    }
}

TEST(DataCursor, TellsTheNewValueWhenPointsAreAppended)
{
    HostedChart host;
    host.SetData(1, 4);
    host.Chart().m_Cursor.nMode = kCursorCross;
    host.Draw();
    const float value = 12;
    CQvsetW(host.Handle(), CQP_faAPPENDYDATA, &value, 1);
    RECT repainted{};
    GetUpdateRect(host.Window(), &repainted, FALSE);
    EXPECT_TRUE(PtInRect(&repainted, {10, 8})) << "the value stands in this corner";
}

TEST(DataCursor, ShowsOnAGridLine)
{
    HostedChart host;
    host.SetData(1, 4);
    host.Chart().m_Cursor.nMode = 1;
    host.Draw();
    const CursorState& cursor = host.Chart().m_Cursor;
    ASSERT_TRUE(cursor.bDrawn);
    const CWindowDC dc(host.Window());
    int dark = 0;
    for (int y = cursor.rcMark.top; y < cursor.rcMark.bottom; ++y) dark += GetPixel(dc, cursor.ptMark.x, y) == 0;
    const int height = cursor.rcMark.bottom - cursor.rcMark.top;
    EXPECT_GT(dark, height / 4);
    EXPECT_LT(dark, height * 3 / 4);
}

TEST(DataCursor, MarksTheBarOfItsValue)
{
    for (const int method : {1, 6, 7, 18, 32}) {
        HostedChart host;
        Graph& chart = host.Chart();
        host.SetData(2, 3);
        chart.m_YData.aFloats = {30, 40, 20, 30, 25, 35};
        chart.m_ZData.aFloats = {10, 15, 5};
        chart.m_bStackedZBase = 1;
        chart.m_anPlottingMethod[0].host = method;
        chart.m_HotSpots.bDataPoints = 1;
        chart.m_Cursor.nMode = kCursorBox;
        chart.m_Cursor.nCurPoint = 1;
        host.Draw();
        for (int subset = 0; subset < 2; ++subset) {
            CQnset(host.Handle(), CQP_nCURSORSUBSET, subset);
            CQdrawcursor(host.Handle(), CWindowDC(host.Window()), 0);
            const auto bar = std::ranges::find_if(chart.m_HotSpots.aData, [&](const HotSpot& spot) { return spot.nType == CQHS_DATAPOINT && spot.nData1 == subset && spot.nData2 == 1; });
            ASSERT_NE(bar, chart.m_HotSpots.aData.end());
            const RECT area = ToClient(chart, bar->rcArea);
            const POINT mark = chart.m_Cursor.ptMark;
            EXPECT_TRUE(chart.m_Cursor.bDrawn) << method << ", " << subset;
            if (chart.m_bRotated)
                EXPECT_NEAR(mark.x, method == 32 && subset == 0 ? area.left : area.right, 2) << method << ", " << subset;
            else
                EXPECT_NEAR(mark.y, area.top, 2) << method << ", " << subset;
        }
    }
}

TEST(PointText, NamesPointsFromOne)
{
    HostedChart host;
    Graph& chart = host.Chart();
    host.SetData(1, 10);
    chart.m_HotSpots.bDataPoints = 1;
    chart.m_Look.host.nNumericPrecision = 1;
    chart.m_Cursor.nPromptStyle = 3;
    host.Draw();
    const RECT spot = chart.m_HotSpots.aData.GetAt(4).rcArea;
    EXPECT_EQ(chart.GetDataPointText({(spot.left + spot.right) / 2, (spot.top + spot.bottom) / 2}), L"5.0, 14.0");
    EXPECT_FALSE(chart.GetDataPointText({2, 2}));
    chart.m_XData.SetSize(10);
    for (int n = 0; n < 10; ++n) chart.m_XData.SetAt(n, 45000 + 7 * n);
    chart.m_DateAxis.nMode = 1;
    for (const int beside : {0, 12})
        EXPECT_EQ(chart.GetDataPointText({(spot.left + spot.right) / 2 + beside, (spot.top + spot.bottom) / 2}).value_or(std::wstring()).find(FormatDateValue(chart, 45028)), 0u);
    chart.m_Cursor.nPromptStyle = 0;
    EXPECT_EQ(chart.GetDataPointText({300, 200}), L"");
}
