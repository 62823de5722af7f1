#include "axes/AutoDates.h"
#include "axes/SerialDate.h"
#include "charts/pgraph/PGraph.h"
#include "tests/axes/Sample.h"

#include <gtest/gtest.h>

#include <cmath>
#include <memory>

namespace {

using List = std::vector<int>;

List Listed(const NCUIntArray& list)
{
    return {list.begin(), list.end()};
}

struct SubsetsOfOnePoint : Sample<Graph> {
    explicit SubsetsOfOnePoint(int subsets) : Sample<Graph>({1})
    {
        m_nSubsets = subsets;
        m_YData.aFloats.SetSize(subsets);
        for (int n = 0; n < subsets; ++n) m_YData.aFloats.SetAt(n, float(n + 1));
    }
};

TEST(Reinitialize, SpreadsSubsetsOverAxesOnlyWhenTheyAddUp)
{
    const struct {
        NCUIntArray counts;
        List result;
    } cases[] = {{{2, 4}, {2, 4}}, {{2, 3}, {6}}, {{2, 0, 4}, {6}}, {{}, {6}}, {{4294967295u, 7}, {6}}};
    for (const auto& c : cases) {
        SubsetsOfOnePoint chart(6);
        chart.m_aSubsetsPerAxis = c.counts;
        ASSERT_TRUE(chart.Reinitialize());
        EXPECT_EQ(Listed(chart.m_aSubsetsPerAxis), c.result);
        EXPECT_EQ(chart.m_aAxisSubsets[0].size(), std::size_t(c.result[0]));
        EXPECT_EQ(chart.m_aAxesInUse.GetSize(), int(c.result.size()));
    }
}

TEST(Reinitialize, LastSubsetsOfAnAxisUseItsOtherScalesAndMethod)
{
    SubsetsOfOnePoint chart(15);
    chart.m_aSubsetsPerAxis = {10, 5};
    chart.m_anAltMethodSubsetCount = {INT_MAX, 2};
    chart.m_anRYSubsetCount = {1, 1};
    chart.m_nTXSubsetCount = 2;
    ASSERT_TRUE(chart.Reinitialize());
    EXPECT_EQ(chart.m_aAltMethodSubsets[1], (List{12, 13, 14}));
    EXPECT_EQ(chart.m_aRYSubsets[1], (List{14}));
    EXPECT_TRUE(chart.m_aRYSubsets[0].empty());
    EXPECT_EQ(chart.m_aTXSubsets, (List{13, 14}));
    EXPECT_EQ(chart.m_aConstantSubsets, (List{12, 13, 14})); // of one point each
}

TEST(Reinitialize, GroupsHoldOnlyAxesThatExist)
{
    SubsetsOfOnePoint chart(3);
    chart.m_aSubsetsPerAxis = {1, 1, 1};
    chart.m_aAxisGroupSizes = {2, 4294967295u, 5};
    ASSERT_TRUE(chart.Reinitialize());
    EXPECT_EQ(chart.m_aGroupAxes[0], (List{0, 1}));
    EXPECT_EQ(chart.m_aGroupAxes[1], (List{2}));
    EXPECT_EQ(chart.m_aGroupsInUse, (List{0, 1}));
}

TEST(Reinitialize, HighestRanksAreDrawnFirst)
{
    SubsetsOfOnePoint chart(6);
    chart.m_aSubsetRanks = {0, 5, 2, 5, 0, 7};
    ASSERT_TRUE(chart.Reinitialize());
    EXPECT_EQ(chart.m_aAxisDrawList[AxisPos{}], (List{5, 1, 3, 2}));
    chart.m_aSubsetRanks = {0, 0};
    ASSERT_TRUE(chart.Reinitialize());
    EXPECT_TRUE(chart.m_bNothingToPlot);
    EXPECT_EQ(chart.m_pSubsetsShown->GetSize(), 6);
}

TEST(Reinitialize, PicksTheListsOfTheCopyInForce)
{
    Sample<Graph> chart({1, 2, 3, 4, 5, 6, 7, 8, 9, 10}, 5);
    chart.m_aRandomSubsetsToGraph.host = {1, 9};
    chart.m_aRandomSubsetsToGraph.user = {3};
    ASSERT_TRUE(chart.Reinitialize());
    EXPECT_EQ(Listed(*chart.m_pSubsetsShown), (List{1}));
    chart.m_bCustomized = 1;
    ASSERT_TRUE(chart.ReinitializeCustoms());
    EXPECT_EQ(Listed(*chart.m_pSubsetsShown), (List{3}));
}

TEST(Reinitialize, SharesOfThePlotAddUp)
{
    SubsetsOfOnePoint chart(3);
    chart.m_aSubsetsPerAxis = {1, 1, 1};
    ASSERT_TRUE(chart.Reinitialize()); // a new list of axes drops the shares
    for (const auto& shares : {NCFloatArray{0.04f, 0.5f, 0.46f}, NCFloatArray{0.5f, 0.5f, 0.5f}, NCFloatArray{0.5f, 0.5f}}) {
        chart.m_afAxisProportions = shares;
        ASSERT_TRUE(chart.ReinitializeCustoms());
        EXPECT_EQ(chart.m_afCurAxisProportions.GetAt(2), 1.0f / 3);
    }
    chart.m_afAxisProportions = {0.5f, 0.3f, 0.2f};
    chart.m_aRandomSubsetsToGraph.host = {0, 1};
    ASSERT_TRUE(chart.ReinitializeCustoms());
    EXPECT_FLOAT_EQ(chart.m_afCurAxisProportions.GetAt(0), 0.625f);
}

TEST(Reinitialize, AZoomedChartMayGetMoreAxes)
{
    SubsetsOfOnePoint chart(2);
    ASSERT_TRUE(chart.Reinitialize());
    chart.m_Zoom.nMode = 1;
    chart.m_Zoom.bZoomed = 1;
    chart.m_aSubsetsPerAxis = {1, 1};
    ASSERT_TRUE(chart.Reinitialize());
    ASSERT_EQ(chart.m_afCurAxisProportions.GetSize(), 2);
    EXPECT_EQ(chart.m_afCurAxisProportions.GetAt(1), 0.5f);
}

TEST(Reinitialize, AZoomThatShowsNothingEnds)
{
    SubsetsOfOnePoint chart(2);
    chart.m_aSubsetsPerAxis = {1, 1};
    ASSERT_TRUE(chart.Reinitialize());
    chart.m_Zoom.nMode = 3;
    chart.m_Zoom.bZoomed = 1;
    chart.m_Zoom.aAxes = {1};
    chart.m_Zoom.nSavedFirstPoint = 7;
    chart.m_aRandomSubsetsToGraph.host = {0};
    ASSERT_TRUE(chart.ReinitializeCustoms());
    EXPECT_FALSE(chart.m_Zoom.bZoomed);
    EXPECT_EQ(chart.m_Scroll.nFirstPoint, 7);
    EXPECT_EQ(Listed(chart.m_aAxesInUse), (List{0}));
}

TEST(Scrolling, BarsOfManyPointsMoveSeveralAtOnce)
{
    Sample<Graph> chart;
    chart.m_nPoints = 100000;
    chart.m_nPointsToGraph.host = 100;
    chart.m_Scroll.nFirstPoint = 401;
    ASSERT_TRUE(chart.Reinitialize());
    EXPECT_EQ(chart.m_Scroll.nPointsPerStep, 4);
    EXPECT_EQ(chart.m_Scroll.nPointPositions, 24976);
    EXPECT_EQ(chart.m_Scroll.nPointPos, 101);
}

TEST(Scrolling, ListedSubsetsStayOnEveryPage)
{
    SubsetsOfOnePoint chart(10);
    chart.m_Look.host.nScrollingSubsets = 3;
    chart.m_aRandomSubsetsToGraph.host = {0, 1};
    ASSERT_TRUE(chart.Reinitialize());
    EXPECT_EQ(chart.m_Scroll.nSubsetPositions, 6);
    EXPECT_EQ(chart.m_Scroll.aSubsetStarts, (List{2, 3, 4, 5, 6, 7}));
}

TEST(Scrolling, SubsetsOnTheRightScrollWhereThereAreNoOthers)
{
    SubsetsOfOnePoint chart(4);
    chart.m_Look.host.nScrollingSubsets = 1;
    chart.m_anRYSubsetCount[0] = 4;
    ASSERT_TRUE(chart.Reinitialize());
    EXPECT_EQ(chart.m_Scroll.nSubsetPositions, 4);
    EXPECT_EQ(Listed(*chart.m_pSubsetsShown), (List{0}));
    chart.m_aRandomSubsetsToGraph.host = {3};
    ASSERT_TRUE(chart.Reinitialize());
    EXPECT_EQ(chart.m_Scroll.nSubsetPositions, 3) << "one stays on every page";
}

TEST(StatSubsets, BecomeOrdinarySubsets)
{
    Sample<Graph> chart({2, 4, 4, 8, 0, 6}, 3); // 0 is missing
    chart.m_aAutoStatSubsets = {54, 0, 1, 55, 100};
    ASSERT_TRUE(chart.Reinitialize());
    EXPECT_EQ(chart.m_nSubsets, 6);
    EXPECT_TRUE(chart.m_aAutoStatSubsets.IsEmpty());
    EXPECT_EQ(chart.m_aAltMethodSubsets[0], (List{3, 4, 5}));
    const float expected[] = {2, 6, 2, 2, 2 + std::sqrt(4.0f), 6 + 2}; // missing values count in the divisor
    for (int n = 0; n < 6; ++n) EXPECT_FLOAT_EQ(chart.m_YData.aFloats.GetAt(6 + n), expected[n]) << n;
    EXPECT_EQ(chart.m_aSubsetLabels.GetAt(3), L"* Avg per pt");
    EXPECT_EQ(chart.m_aSubsetLabels.GetAt(4), L"* Min all pts");
}

// As the host counts them now, not at an earlier run.
TEST(StatSubsets, LeaveOutComparisonSubsets)
{
    Sample<Graph> chart({1, 4, 7, 8}, 4);
    for (const int comparisons : {1, 0, 2, 4}) {
        chart.m_nSubsets = 4;
        chart.m_anAltMethodSubsetCount[0] = comparisons;
        chart.m_aAutoStatSubsets = {51};
        ASSERT_TRUE(chart.Reinitialize());
        EXPECT_EQ(chart.m_YData.aFloats.GetAt(4), comparisons == 1 ? 12 : comparisons == 2 ? 5 : 20) << comparisons;
    }
}

TEST(StatSubsets, ParetoSortsPointsWithTheirLabels)
{
    Sample<Graph> chart({3, 9, 99, 1, 5, 1, 4, 10}, 2);
    chart.m_YData.dNullValue = 99;
    chart.m_aPointLabels.Add(L"a");
    chart.m_aPointLabels.Add(L"b");
    chart.m_aPointLabels.m_strPrefix = L"c";
    chart.m_aAutoStatSubsets = {51, 91, 52};
    ASSERT_TRUE(chart.Reinitialize());
    const float expected[] = {9, 3, 1, 99, 1, 5, 10, 4, 10, 8, 11, 4, 900.0f / 13, 1200.0f / 13, 100, 100, 5, 30, 80, 100};
    for (int n = 0; n < 20; ++n) EXPECT_FLOAT_EQ(chart.m_YData.aFloats.GetAt(n), expected[n]) << n;
    EXPECT_EQ(chart.m_aPointLabels.Join(0, 4), L"b\ta\tc4\tc3\t");
    EXPECT_EQ(chart.m_aSubsetLabels.GetAt(3), L"* Subset 1 Accum %");
    EXPECT_EQ(chart.m_aRYSubsets[0], (List{3, 4}));
    EXPECT_EQ(chart.m_aRYFound[0].dMax, 103);
}

TEST(AutoDates, FollowTheirStep)
{
    const double thursday = 40031 + 9.5 / 24; // 6 August 2009
    const struct {
        const char* what;
        double start;
        int step, perDay, skipWeekends, point;
        double date;
    } cases[] = {
        {"next day at the same time", thursday, 30, 14, 0, 14, thursday + 1},
        {"half hours", thursday, 30, 14, 0, 13, thursday + 6.5 / 24},
        {"a first day that ends at midnight", thursday, 60, 24, 1, 15, 40032},
        {"then the days after the weekend", thursday, 60, 24, 1, 39, 40035},
        {"days without weekends", 40033, -1, 0, 1, 1, 40035},
        {"weeks", thursday, -2, 0, 0, 3, 40052},
        {"months", 39844, -3, 0, 0, 1, 39875}, // 31 January, 3 March
        {"no step", thursday, 0, 0, 0, 2, 0},
        {"each value on a day of its own", thursday, 60, 0, 0, 2, thursday + 2},
    };
    for (const auto& c : cases) {
        Sample<Graph> chart;
        chart.m_nPoints = 50;
        chart.m_XData.bUseDoubles = 1;
        chart.m_DateAxis.nMode = 1;
        chart.m_DateAxis.nAutoStep = c.step;
        chart.m_DateAxis.nAutoPerDay = c.perDay;
        chart.m_DateAxis.bAutoSkipWeekends = c.skipWeekends;
        chart.m_BusinessHours.dStart = c.start;
        ASSERT_TRUE(chart.Reinitialize());
        EXPECT_NEAR(chart.m_XData.GetAt(c.point), c.date, 1e-6) << c.what;
    }
}

// As floats the dates of the points are minutes off, and several minutes have the same one.
TEST(AutoDates, AreExactToTheirStepWhenKeptAsFloats)
{
    for (const int step : {1, 2, 5, 15, 30, 60})
        for (const double start : {0.0, 8.0, 9.5})
            for (const int minutes : {390, 1440}) {
                const auto make = [&](int doubles) {
                    auto chart = std::make_unique<Sample<Graph>>();
                    chart->m_nPoints = 3 * minutes / step;
                    chart->m_XData.bUseDoubles = doubles;
                    chart->m_DateAxis.nMode = 1;
                    chart->m_DateAxis.nAutoStep = step;
                    chart->m_DateAxis.nAutoPerDay = minutes / step;
                    chart->m_BusinessHours.dStart = 45474 + start / 24;
                    MakeAutoDates(*chart);
                    return chart;
                };
                const auto exact = make(1), rough = make(0);
                int wrong = 0;
                for (int n = 0; n < exact->m_nPoints - 2; ++n) // the last minutes before midnight are known by those after them
                    wrong += std::abs(DateOfPoint(*rough, n) - exact->m_XData.GetAt(n)) > 1e-6;
                EXPECT_EQ(wrong, 0) << step << ' ' << start << ' ' << minutes;
            }
}

} // namespace
