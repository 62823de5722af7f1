#include "axes/StackedTotals.h"
#include "tests/axes/Sample.h"

#include <gtest/gtest.h>

#include <chrono>
#include <cmath>

namespace {

std::string Range(const AutoRange& range)
{
    char text[80];
    snprintf(text, sizeof text, "%.5g..%.5g%s", range.dMin, range.dMax, range.bLog ? " log" : "");
    return text;
}

TEST(Ranging, SampleGraphStaysAsItIs)
{
    Sample<Graph> chart;
    for (int run = 0; run < 4; ++run) {
        ASSERT_TRUE(chart.Reinitialize());
        EXPECT_EQ(Range(chart.m_aYFound[0]), "70..180");
        EXPECT_EQ(Range(chart.m_XFound), "0.5..4.5");
        EXPECT_EQ(chart.m_aYAxis[0].dManualMin, 70);
    }
}

TEST(Ranging, LeftScale)
{
    const struct {
        const char* what;
        std::initializer_list<float> y;
        void (*set)(Graph&);
        const char* range;
    } cases[] = {
        {"the lower end stays at zero", {1, 100}, [](Graph& g) { g.m_aYAxis[0].nMarginPercent = 10; }, "0..109.9"},
        {"unless it may cross", {1, 101}, [](Graph& g) { g.m_aYAxis[0].bMarginCrossesZero = 1; }, "-4..106"},
        {"negative values", {-100, -10}, [](Graph&) {}, "-104.5..-5.5"},
        {"the null value is skipped", {0, 5, 10}, [](Graph& g) { g.m_aYAxis[0].nMarginPercent = 0; }, "5..10"},
        {"what is not finite too", {5, NAN, INFINITY, 10}, [](Graph& g) { g.m_aYAxis[0].nMarginPercent = 0; }, "5..10"},
        {"flat", {50, 50}, [](Graph& g) { g.m_aYAxis[0].nMarginPercent = 0; }, "45..55"},
        {"no values", {0, 0}, [](Graph&) {}, "0..100"},
        {"one manual end", {20, 40}, [](Graph& g) { g.m_aYAxis[0].nScaleControl = 1; g.m_aYAxis[0].dManualMin = 10; }, "10..41.5"},
        {"crossed manual ends", {20, 40}, [](Graph& g) { g.m_aYAxis[0].nScaleControl = 3; g.m_aYAxis[0].dManualMin = 10; g.m_aYAxis[0].dManualMax = 5; }, "5.5..9.5"},
        {"manual ends that are no numbers", {20, 40}, [](Graph& g) { g.m_aYAxis[0].nScaleControl = 3; g.m_aYAxis[0].dManualMin = NAN; g.m_aYAxis[0].dManualMax = INFINITY; }, "20..40"},
        {"more than three decades", {1, 10000}, [](Graph& g) { g.m_aYAxis[0].nLogMode = 0; g.m_aYAxis[0].nMarginPercent = 0; }, "0..4 log"},
        {"three decades", {1, 1000}, [](Graph& g) { g.m_aYAxis[0].nLogMode = 0; g.m_aYAxis[0].nMarginPercent = 0; }, "1..1000"},
        {"limits within reach", {1, 101}, [](Graph& g) { g.m_YLimits.nBands = 3; g.m_YLimits.dUpper = 121; g.m_YLimits.dLower = -50; g.m_aYAxis[0].nMarginPercent = 0; }, "1..141"},
    };
    for (const auto& c : cases) {
        Sample<Graph> chart(c.y);
        c.set(chart);
        for (int run = 0; run < 3; ++run) {
            ASSERT_TRUE(chart.Reinitialize()) << c.what;
            EXPECT_EQ(Range(chart.m_aYFound[0]), c.range) << c.what;
        }
    }
}

TEST(Ranging, SubsetsFeedTheScalesThatTheyArePlottedAgainst)
{
    Sample<SGraph> chart({1, 2, 10, 20, 100, 200, 1000, 2000}, 4);
    chart.m_XData.aFloats = {1, 2, 3, 4, 50, 60, 700, 800};
    chart.m_aSubsetPlottingMethods = {0, 1000, 2000, 3000};
    for (AxisSettings* axis : {&chart.m_XAxis, &chart.m_TXAxis, &chart.m_aYAxis[0], &chart.m_aRYAxis[0]}) axis->nMarginPercent = 0;
    ASSERT_TRUE(chart.Reinitialize());
    EXPECT_EQ(Range(chart.m_aYFound[0]), "1..2000");
    EXPECT_EQ(Range(chart.m_aRYFound[0]), "10..200");
    EXPECT_EQ(Range(chart.m_XFound), "1..4");
    EXPECT_EQ(Range(chart.m_TXFound), "50..800");
}

TEST(Ranging, AnXAxisWithoutValuesStaysAsItIs)
{
    Sample<SGraph> chart({1, 2});
    chart.m_XData.aFloats = {0, 0};
    for (int run = 0; run < 4; ++run) {
        ASSERT_TRUE(chart.Reinitialize());
        EXPECT_EQ(Range(chart.m_XFound), "0..105");
    }
}

TEST(Ranging, AScaleWithoutSubsetsShowsTheOppositeOne)
{
    Sample<Graph> chart({1, 10000});
    chart.m_aYAxis[0].nLogMode = 2;
    chart.m_aRYAxis[0].bShow = 1;
    ASSERT_TRUE(chart.Reinitialize());
    EXPECT_EQ(Range(chart.m_aRYFound[0]), Range(chart.m_aYFound[0]));
    EXPECT_TRUE(chart.m_aRYFound[0].bLog);
}

TEST(Ranging, ATopAxisWithoutSubsetsLeavesTheMarginsAsTheyAre)
{
    Sample<SGraph> chart({10, 110});
    chart.m_TXAxis.bShow = 1;
    ASSERT_TRUE(chart.Reinitialize());
    EXPECT_EQ(Range(chart.m_aYFound[0]), "5..115");
}

TEST(Ranging, LargeValuesNameTheirPowerOfTen)
{
    const struct {
        float top;
        int mode, exponent;
    } cases[] = {{150000, 0, 3}, {2500000, 0, 6}, {123456, 1, 5}, {99000, 0, 0}, {99000.5f, 2, 3}, {0.005f, 0, -3}, {0.00002f, 0, -6}};
    for (const auto& c : cases) {
        Sample<Graph> chart({c.top / 2, c.top});
        chart.m_aYAxis[0].nExponentMode = c.mode;
        ASSERT_TRUE(chart.Reinitialize());
        EXPECT_EQ(chart.m_aYFound[0].nExponent, c.exponent) << c.top;
    }
}

TEST(Ranging, DataMoveToTheUnitsOfTheirAxisOnce)
{
    Sample<Graph> chart({50000, 150000});
    chart.m_Render.bRescaleData = 1;
    chart.m_aRYAxis[0].bShow = 1;
    for (int run = 0; run < 3; ++run) {
        ASSERT_TRUE(chart.Reinitialize());
        EXPECT_EQ(chart.m_YData.GetAt(1), 150);
        EXPECT_EQ(chart.m_aYFound[0].nExponent, 3);
        EXPECT_EQ(Range(chart.m_aYFound[0]), "45..155");
        EXPECT_EQ(Range(chart.m_aRYFound[0]), "45..155");
    }
}

TEST(Ranging, StackedSubsetsCoverTheirSums)
{
    Sample<Graph> chart({3, 1, -2, 4}, 2);
    chart.m_bNoStackedMethods = 0;
    chart.m_aYAxis[0].nMarginPercent = 0;
    ASSERT_TRUE(chart.Reinitialize());
    EXPECT_EQ(chart.m_aYFound[0].adTotals, (std::vector<double>{5, 5}));
    EXPECT_EQ(chart.m_aYFound[0].dStackedMin, -2);
    EXPECT_EQ(chart.m_aYFound[0].dStackedMax, 5);
    EXPECT_TRUE(chart.m_aYFound[0].bNegativeTotals);
}

TEST(Ranging, SubsetsThatStandAloneAreOnTheScaleOfTheSums)
{
    for (const int logMode : {1, 2}) { // linear, and what would be logarithmic without sums
        Sample<Graph> chart({1, 2, 3, 4, 50, 60}, 3);
        chart.m_bNoStackedMethods = 0;
        chart.m_aSubsetPlottingMethods = {6, 6, 0}; // two stacked, and a line
        chart.m_aYAxis[0].nMarginPercent = 0;
        chart.m_aYAxis[0].nLogMode = logMode;
        ASSERT_TRUE(chart.Reinitialize());
        chart.m_aYFound[0].stacking = Stacking::Sums;
        EXPECT_EQ(WholeRange(chart.m_aYAxis[0], chart.m_aYFound[0]).hi, 60) << logMode;
    }
}

TEST(Ranging, BusinessHoursShortenTheAxis)
{
    Sample<SGraph> chart({1, 2, 900});
    chart.m_XData.aFloats = {40035.5f, 40042.5f, 40039.75f}; // Monday noon to Monday noon; a Friday evening
    chart.m_DateAxis.nMode = 1;
    chart.m_BusinessHours = {.bOn = 1, .dStart = 0.375, .dEnd = 0.6875};
    ASSERT_TRUE(chart.Reinitialize());
    EXPECT_EQ(chart.m_BusinessHours.nStartHour * 100 + chart.m_BusinessHours.nEndHour, 916);
    EXPECT_LT(chart.m_aYFound[0].dMax, 3) << "what is left out needs no room";
    const double margin = 0.05 * 5 * 0.3125;
    EXPECT_NEAR(chart.m_XFound.dMin, 40035.5 - margin, 1e-6);
    EXPECT_NEAR(chart.m_XFound.dMax, 40042.5 + margin, 1e-6);

    chart.m_XData.aFloats = {40035, 40042, 40039}; // dates without times are whole days
    ASSERT_TRUE(chart.Reinitialize());
    EXPECT_GT(chart.m_aYFound[0].dMax, 900);
    EXPECT_NEAR(chart.m_XFound.dMin, 40035 - 2 - 0.25, 1e-6) << "the margin lies on the Friday before";
}

TEST(Ranging, ManySubsetsTakeNoLongerEach)
{
    Sample<Graph> chart;
    chart.m_nPoints = 1;
    chart.m_nSubsets = 300000;
    chart.m_anRYSubsetCount[0] = chart.m_nTXSubsetCount = 150000;
    const auto start = std::chrono::steady_clock::now();
    ASSERT_TRUE(chart.Reinitialize());
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(2));
}

// ---- scales of a picture

TEST(PictureScales, FollowRangesAndTheirShareOfTheAxis)
{
    Sample<Graph> chart({1, 11});
    chart.m_aYAxis[0].nMarginPercent = 0;
    ASSERT_TRUE(chart.Reinitialize());
    AxisScale& scale = chart.m_aYScale[AxisPos{}];
    scale.bInUse = 1;
    ASSERT_TRUE(chart.ComputeScales());
    EXPECT_EQ(scale.dExtent, 10);
    EXPECT_EQ(chart.m_XScale.dMin, 0.5);
    EXPECT_EQ(chart.m_XScale.dMax, 2.5);

    chart.m_aYAxis[0].nRangePercent = 50;
    chart.m_aYAxis[0].nRangeOffset = 25;
    ASSERT_TRUE(chart.ComputeScales());
    EXPECT_EQ(scale.dMin, -4);
    EXPECT_EQ(scale.dMax, 16);
    EXPECT_EQ(scale.dInnerMax, 11);

    chart.m_aYAxis[0].nRangePercent = 0;
    chart.m_aYFound[0].dMax = 1;
    EXPECT_FALSE(chart.ComputeScales());
}

TEST(PictureScales, CountTheBinsOfAHistogram)
{
    Sample<Graph> chart({1, 2, 2, 3, 8});
    chart.m_aYAxis[0].nMarginPercent = 0;
    ASSERT_TRUE(chart.Reinitialize());
    chart.m_bHistogramMode = 1;
    chart.m_aYScale[AxisPos{}].bInUse = 1;
    ASSERT_TRUE(chart.ComputeScales());
    EXPECT_EQ(chart.m_nHistogramBins, 7);
    EXPECT_EQ(chart.m_XScale.dMax, 8);
    EXPECT_EQ(chart.m_aYScale[AxisPos{}].dMax, 4); // 1, 2 and 2 in the first bin
    EXPECT_EQ(chart.m_ZData.GetAt(6), 1);
}

TEST(PictureScales, AHistogramCountsValuesOnTheEndOfAClassInIt)
{
    const struct {
        double first, width;
        bool doubles;
        double beyond; // the ends, but for the first and the last value
        int two;       // the class with two of them
    } cases[] = {{0.6, 0.2, false, 0, 0}, {1e7, 1, false, 0, 0}, {0.6, 0.2, true, 0, 0}, {45474, 1, true, 1 / 1440.0, 6}}; // 1.2f and 1.4f are a little more than 0.6f and their classes
    for (const auto& c : cases) {
        Sample<Graph> chart({});
        chart.m_nPoints = 8;
        chart.m_YData.bUseDoubles = c.doubles;
        for (int n = 0; n < 8; ++n) {
            const double value = c.first + n * c.width + (n % 7 ? c.beyond : 0);
            c.doubles ? chart.m_YData.aDoubles.Add(value) : chart.m_YData.aFloats.Add(float(value));
        }
        chart.m_aYAxis[0].nMarginPercent = 0;
        ASSERT_TRUE(chart.Reinitialize());
        chart.m_bHistogramMode = 1;
        chart.m_aYScale[AxisPos{}].bInUse = 1;
        ASSERT_TRUE(chart.ComputeScales());
        ASSERT_EQ(chart.m_nHistogramBins, 7);
        for (int bin = 0; bin < 7; ++bin) EXPECT_EQ(chart.m_ZData.GetAt(bin), bin == c.two ? 2 : 1) << c.first << ' ' << bin;
    }
}

} // namespace
