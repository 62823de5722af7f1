#include "core/Module.h"
#include "include/cqplot.h"
#include "render/WindowPainting.h"
#include "tests/interact/HostedChart.h"
#include "tests/plot/PlotChart.h"

#include <gtest/gtest.h>

namespace {

constexpr int kHandle = 5;

struct Registered : PlotChart {
    using PlotChart::PlotChart;
    void Show()
    {
        Render();
        App().m_Charts.Add(kHandle, this);
    }
    ~Registered() { App().m_Charts.Remove(kHandle); }
};

struct Place {
    int axis, x, y;
    double dX, dY;
    int result;
};

Place Convert(Place from, bool bToPixel, BOOL bRight = 0, BOOL bTop = 0)
{
    from.result = CQconvpixeltograph(kHandle, &from.axis, &from.x, &from.y, &from.dX, &from.dY, bRight, bTop, bToPixel);
    return from;
}

} // namespace

TEST(Positions, GoBothWays)
{
    Registered chart(3, std::vector<float>(30, 50.0f));
    chart.m_aSubsetsPerAxis = {1, 1, 1};
    chart.m_nPointsToGraph.host = 4;
    chart.m_Scroll.nFirstPoint = 6;
    chart.Show();
    const int second = 50 + 400 / 3 + 60; // within the band of axis 1
    const Place value = Convert({0, 325, second, 0, 0, 0}, false);
    EXPECT_EQ(value.result, 1);
    EXPECT_EQ(value.axis, 1);
    EXPECT_DOUBLE_EQ(value.dX, 2 + 5) << "the second point of a page that begins at the sixth";
    const Place back = Convert({1, 0, 0, value.dX, value.dY, 0}, true);
    EXPECT_EQ(back.result, 1);
    EXPECT_EQ(back.x, 325);
    EXPECT_NEAR(back.y, second, 1);

    EXPECT_EQ(Convert({9, 0, 0, 1, 1, 0}, true).result, 0) << "no such axis";
    const Place outside = Convert({0, 325, 20, 0, -7, 0}, false);
    EXPECT_EQ(outside.result, 0);
    EXPECT_EQ(outside.axis, -1);
    EXPECT_DOUBLE_EQ(outside.dX, 7);
    EXPECT_EQ(outside.dY, -7) << "left alone";
}

TEST(Positions, FollowThePointsThatWerePicked)
{
    Registered chart(1, std::vector<float>(6, 50.0f));
    chart.m_bRandomPointsToGraph.host = 1;
    chart.m_aRandomPointsToGraph.host = {0, 2, 5};
    chart.Show();
    const Place left = Convert({0, 200, 200, 0, 0, 0}, false);
    for (const auto& [number, x] : {std::pair{0.75, 150}, {1.0, 200}, {2.0, 300}, {3.0, 400}, {4.5, 500}, {6.0, 600}, {6.25, 650}}) {
        EXPECT_EQ(Convert({0, 0, 0, number, left.dY, 0}, true).x, x);
        EXPECT_DOUBLE_EQ(Convert({0, x, 200, 0, 0, 0}, false).dX, number);
    }
}

TEST(Positions, HaveValuesOnBothSidesOfBarsBackToBack)
{
    Registered chart(2, {30, 100, 60, 100}, 32);
    chart.m_aYAxis[0].nScaleControl = 3;
    chart.m_aYAxis[0].dManualMax = 100;
    chart.Show();
    for (const int x : {250, 550}) EXPECT_DOUBLE_EQ(Convert({0, x, 200, 0, 0, 0}, false).dY, 50);
    EXPECT_EQ(Convert({0, 0, 0, 1, 50, 0}, true).x, 550);
}

// Whatever size the host gives it, or another window that shows it.
TEST(Positions, AreThoseOfThePictureNotOfTheWindow)
{
    HostedChart small(CQO_GRAPH, 300, 200), large;
    Graph& chart = small.Chart();
    small.SetData(1, 5);
    chart.m_HotSpots.bDataPoints = 1;
    const auto expectPlaces = [&] {
        RECT plot{};
        CQvgetW(small.Handle(), CQP_rcPLOTAREA, &plot);
        EXPECT_TRUE(EqualRect(&plot, &chart.m_rcPlot));
        int axis = 0, x = 0, y = 0;
        double point = 4, value = chart.m_YData.GetAt(3);
        CQconvpixeltograph(small.Handle(), &axis, &x, &y, &point, &value, 0, 0, 1);
        CQgethotspot(small.Handle(), x, y);
        EXPECT_EQ(chart.m_HotSpots.LastHit.nType, CQHS_DATAPOINT);
        EXPECT_EQ(chart.m_HotSpots.LastHit.nData2, 3);
    };
    small.Draw();
    expectPlaces();
    CQresetimage(small.Handle(), 900, 700);
    expectPlaces();
    chart.m_hWndHost = large.Parent();
    CQresetimage(small.Handle(), 0, 0);
    EXPECT_EQ(chart.m_Picture.nOutputWidth, 600);
    expectPlaces();

    // A hidden window waits for its next picture while the layout is that of an export.
    ShowWindow(large.Parent(), SW_HIDE);
    for (const int side : {5000, 900}) {
        CQresetimage(small.Handle(), side, side);
        const SIZE size{300, 200};
        HGLOBAL png = nullptr;
        CQcopypngtohglobal(small.Handle(), &size, &png, nullptr);
        GlobalFree(png);
        RECT plot{};
        CQvgetW(small.Handle(), CQP_rcPLOTAREA, &plot);
        EXPECT_TRUE(plot.right > 500 && plot.right < 600) << plot.right;
    }
}

TEST(HotSpots, AreFoundFromTheTopDown)
{
    Registered chart(2, {50, 30, 50, 70});
    chart.m_HotSpots.bDataPoints = chart.m_HotSpots.bPlotArea = 1;
    chart.Show();
    const HotSpot& hit = chart.m_HotSpots.LastHit;
    chart.m_HotSpots.aData.Add({{300, 200, 310, 210}, CQHS_ANNOTATION, 4, 0});
    chart.m_HotSpots.aLegend.Add({{300, 200, 305, 210}, CQHS_SUBSET, 1, 0});
    const auto typeAt = [&](int x, int y) {
        EXPECT_EQ(CQgethotspot(kHandle, x, y), 1);
        return hit.nType;
    };
    const RECT spot = chart.m_HotSpots.aData.GetAt(0).rcArea;
    EXPECT_EQ(typeAt(spot.left, spot.top), CQHS_DATAPOINT);
    EXPECT_EQ(typeAt(spot.right, spot.top), CQHS_NONE) << "edges belong to the left and top";
    EXPECT_EQ(typeAt(307, 205), CQHS_ANNOTATION);
    EXPECT_EQ(typeAt(302, 205), CQHS_SUBSET) << "a legend lies over annotations";
}

TEST(PartialRedraw, TakesAnyRangeAndKeepsThePointsShown)
{
    Registered chart(1, {10, 20, 30, 40});
    EXPECT_EQ(CQpartialresetimage(kHandle, 0, 2), 0) << "not a chart yet";
    chart.Show();
    chart.m_MemoryImage.bUse = 1;
    EXPECT_EQ(CQpartialresetimage(kHandle, 1, 1), 1) << "nothing to draw on";
    ASSERT_TRUE(AllocateMemoryImage(chart));
    chart.m_MemoryImage.bOutOfDate = 0;
    const NCUIntArray* shown = chart.m_pPointsShown;
    for (const int first : {-5, 0, 3, 4, INT_MAX})
        for (const int count : {-1, 0, 2, INT_MAX}) EXPECT_EQ(CQpartialresetimage(kHandle, first, count), 1);
    EXPECT_EQ(chart.m_pPointsShown, shown);
    EXPECT_FALSE(chart.m_Picture.bPartialRedraw);
}
