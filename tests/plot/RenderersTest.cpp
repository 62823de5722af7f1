#include "include/cqplot.h"
#include "tests/plot/PlotChart.h"
#include "tests/render/Canvas.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

namespace {

constexpr float kMissing = PlotChart::kMissing;

// A left scale from 0 to 100 stands 4 units high for each unit of value.
struct FixedChart : PlotChart {
    FixedChart(int nSubsets, std::vector<float> values, int nMethod = 0) : PlotChart(nSubsets, std::move(values), nMethod)
    {
        m_HotSpots.bDataPoints = 1;
        for (auto* axes : {&m_aYAxis, &m_aRYAxis}) (*axes)[0].nScaleControl = 3;
        m_aYAxis[0].dManualMin = 0;
        m_aYAxis[0].dManualMax = 100;
    }
    static int YOf(double dValue) { return int(450 - 4 * dValue); }

    // Middle of the hot spot of a point, {0, 0} without one.
    POINT Spot(int nSubset, int nPoint) const
    {
        for (const HotSpot& spot : m_HotSpots.aData)
            if (spot.nType == CQHS_DATAPOINT && spot.nData1 == nSubset && spot.nData2 == nPoint)
                return {(spot.rcArea.left + spot.rcArea.right) / 2, (spot.rcArea.top + spot.rcArea.bottom) / 2};
        return {};
    }
    RECT Bar(int nSubset, int nPoint) const
    {
        for (const HotSpot& spot : m_HotSpots.aData)
            if (spot.nData1 == nSubset && spot.nData2 == nPoint) return spot.rcArea;
        return {};
    }
};

struct Drawn : Canvas {
    explicit Drawn(PlotChart& chart) : Canvas(800, 500)
    {
        chart.Render();
        PlayMetaFile(*this, chart.m_Picture.hPicture);
    }
};

bool HasInk(const Canvas& canvas, const RECT& rc)
{
    for (int y = rc.top; y < rc.bottom; ++y)
        for (int x = rc.left; x < rc.right; ++x)
            if (canvas.At(x, y) != RGB(255, 255, 255)) return true;
    return false;
}

} // namespace

TEST(Lines, RunThroughTheirPoints)
{
    FixedChart chart(1, {50, 30, 80});
    const Drawn canvas(chart);
    // Three points with half a point of margin: 200 units apart.
    EXPECT_EQ(chart.Spot(0, 0).x, 200);
    EXPECT_EQ(chart.Spot(0, 1).x, 400);
    EXPECT_EQ(chart.Spot(0, 2).y, chart.YOf(80));
    EXPECT_TRUE(HasInk(canvas, {298, chart.YOf(40) - 3, 302, chart.YOf(40) + 3}));
    EXPECT_FALSE(HasInk(canvas, {110, 60, 190, 440}));
}

TEST(Lines, BreakAtMissingPointsWhenAsked)
{
    const auto hasBridge = [](int nBreak) {
        FixedChart chart(1, {50, 50, kMissing, 50, 50});
        chart.m_bBreakAtNull = nBreak;
        return HasInk(Drawn(chart), {390, 240, 410, 260});
    };
    EXPECT_TRUE(hasBridge(0));
    EXPECT_FALSE(hasBridge(1));

    FixedChart lone(1, {50, kMissing, 50, kMissing, 50});
    lone.m_bBreakAtNull = 1;
    EXPECT_TRUE(HasInk(Drawn(lone), {395, 245, 405, 255})) << "a point that no line reaches shows its symbol";
}

TEST(Lines, StepsKeepTheValueUntilTheNextPoint)
{
    FixedChart chart(1, {50, 30}, 21);
    const Drawn canvas(chart);
    EXPECT_TRUE(HasInk(canvas, {398, chart.YOf(50) - 1, 402, chart.YOf(50) + 2}));
    EXPECT_TRUE(HasInk(canvas, {548, chart.YOf(40) - 2, 552, chart.YOf(40) + 2}));
}

TEST(Lines, FitThePointsThatWerePicked)
{
    FixedChart chart(1, {10, 20, 30, 40, 50, 60}, CQPM_BESTFITLINE);
    chart.m_bRandomPointsToGraph.host = 1;
    chart.m_aRandomPointsToGraph.host = {0, 2, 5};
    const Drawn canvas(chart);
    for (const auto& [x, y] : {std::pair{300, 20}, {400, 30}, {500, 45}}) EXPECT_TRUE(HasInk(canvas, {x - 2, chart.YOf(y) - 4, x + 2, chart.YOf(y) + 4})) << y;
}

TEST(Bars, ShareTheGroupOfTheirPoint)
{
    FixedChart chart(3, {20, 20, 40, 40, 60, 60}, 1);
    chart.Render();
    const RECT first = chart.Bar(0, 0), second = chart.Bar(1, 0), third = chart.Bar(2, 0);
    EXPECT_EQ(first.right, second.left);
    EXPECT_EQ(second.right, third.left);
    EXPECT_NEAR(third.right - first.left, 300 / 1.375, 3);
    EXPECT_EQ(second.top, chart.YOf(40));
    EXPECT_EQ(second.bottom, 450);
}

TEST(Bars, OfFullWidthTouchThoseOfTheNextPoint)
{
    for (const int method : {1, 18}) {
        FixedChart chart(2, std::vector<float>(14, 50), method); // 600 units for 7 points
        chart.m_dBarWidthFactor = 1;
        chart.Render();
        for (int n = 1; n < 7; ++n) {
            const RECT before = chart.Bar(1, n - 1), next = chart.Bar(0, n);
            EXPECT_EQ(method == 1 ? before.right : before.bottom, method == 1 ? next.left : next.top) << method << ' ' << n;
        }
    }
}

TEST(Bars, OfFullWidthStandBesideThoseOfAnotherScale)
{
    FixedChart chart(2, std::vector<float>(14, 50));
    chart.m_aSubsetPlottingMethods = {CQPM_BAR, CQPM_BAR + 1000};
    chart.m_dBarWidthFactor = 1;
    chart.Render();
    for (int n = 0; n < 7; ++n) {
        const RECT left = chart.Bar(0, n), right = chart.Bar(1, n);
        EXPECT_NEAR(left.right, right.left, 1) << n;
        EXPECT_NEAR(right.right - right.left, left.right - left.left, 1) << n;
    }
}

TEST(Bars, StandOnZeroAndHangBelowIt)
{
    FixedChart chart(1, {30, -30, 0}, 1);
    chart.m_aYAxis[0].dManualMin = -100;
    chart.Render();
    EXPECT_EQ(chart.Bar(0, 0).bottom, 250);
    EXPECT_EQ(chart.Bar(0, 0).top, 190);
    EXPECT_EQ(chart.Bar(0, 1).top, 250);
    EXPECT_EQ(chart.Bar(0, 1).bottom, 310);
    EXPECT_EQ(chart.Bar(0, 2).bottom, 0) << "nothing to see of a zero";
}

TEST(Bars, OfLyingChartsRunDownAndAcross)
{
    FixedChart chart(1, {25, 50}, 18);
    chart.Render();
    EXPECT_EQ(chart.Bar(0, 1).right, 400);
    EXPECT_EQ(chart.Bar(0, 1).left, 100);
    EXPECT_LT(chart.Bar(0, 0).bottom, chart.Bar(0, 1).top);
}

// Where the hatch has no ground of its own.
TEST(Hatches, ShowTheGraphBetweenTheirLines)
{
    for (const int method : {int(CQPM_BAR), int(CQPM_BARSTACKED), int(CQPM_AREA), int(CQPM_AREASTACKED), 33}) {
        FixedChart chart(2, {60, 60, 60, 0, 0, 0}, method);
        if (method == 33) chart.m_aSubsetPlottingMethods = {33, 33};
        chart.m_Look.host.nDataShadows = 1;
        chart.m_crHatchBack = 1;
        chart.m_aSubsetHatch = {HS_FDIAGONAL, HS_FDIAGONAL};
        const Drawn canvas(chart);
        int drawn = 0, shown = 0; // within the middle bar, or that part of an area
        for (int y = chart.YOf(50); y < chart.YOf(10); ++y)
            for (int x = 365; x < 395; ++x) ++(canvas.At(x, y) == RGB(255, 255, 255) ? shown : drawn);
        EXPECT_GT(drawn, shown / 10) << method;
        EXPECT_GT(shown, 3 * drawn) << method;
    }
}

// Upper ends of the values 10, 20 and 30 at one point, and their shares of 60.
TEST(Stacks, AddUp)
{
    const struct {
        int method;
        double tops[3];
    } cases[] = {{4, {10, 30, 60}}, {6, {10, 30, 60}}, {30, {10, 30, 60}}, {5, {16.67, 50, 100}}, {7, {16.67, 50, 100}}, {31, {16.67, 50, 100}}};
    for (const auto& c : cases)
        for (const bool own : {false, true}) {
            SCOPED_TRACE(testing::Message() << "method " << c.method << (own ? " of each subset" : " of the axis"));
            FixedChart chart(3, {10, 10, 20, 20, 30, 30}, own ? 0 : c.method);
            chart.m_dStackedManualMin = 0;
            chart.m_dStackedManualMax = 100;
            if (own) chart.m_aSubsetPlottingMethods = {unsigned(c.method), unsigned(c.method), unsigned(c.method)};
            chart.Render();
            const AxisScale& scale = chart.m_aYScale[AxisPos{0}];
            for (int subset = 0; subset < 3; ++subset) {
                const double y = 450 - (c.tops[subset] - scale.dMin) * scale.dScale;
                const RECT bar = chart.Bar(subset, 0);
                EXPECT_NEAR(c.method == 6 || c.method == 7 ? int(bar.top) : int(chart.Spot(subset, 0).y), y, 2) << subset;
            }
        }
}

// Wide bars and close ones touch those of the next point, but not across missing ones.
TEST(Stacks, AreAsWideAtAllHeights)
{
    for (const auto& [points, factor] : {std::pair{7, 1.0}, {350, 0.0}, {100, 0.3}}) {
        std::vector<float> values(std::size_t(points) * 2, 20);
        for (const int missing : {3, 4, points + 3, points + 4}) values[std::size_t(missing)] = kMissing;
        FixedChart chart(2, values, CQPM_BARSTACKED);
        chart.m_dBarWidthFactor = factor;
        chart.Render();
        for (int n = 1; n < points; ++n) {
            const RECT lower = chart.Bar(0, n), upper = chart.Bar(1, n);
            EXPECT_EQ(lower.left, upper.left) << n;
            EXPECT_EQ(lower.right, upper.right) << n;
            EXPECT_NEAR(lower.right - lower.left, n == 3 || n == 4 ? 0 : 600 / points, 2) << n;
        }
    }
}

TEST(Stacks, AreAsThinAsTheBarsBesideThem)
{
    FixedChart chart(4, std::vector<float>(4 * 100, 20));
    chart.m_aSubsetPlottingMethods = {CQPM_BARSTACKED, CQPM_BAR, CQPM_BAR, CQPM_BAR};
    chart.m_dBarWidthFactor = 0.3;
    chart.Render();
    for (int subset = 0; subset < 4; ++subset) EXPECT_EQ(chart.Bar(subset, 50).right - chart.Bar(subset, 50).left, 1) << subset;
}

// The first value stands on the right scale, the others on each other, whatever their order in the chart.
TEST(Stacks, OfTwoScalesStandSideBySide)
{
    for (const int right : {0, 1, 2}) {
        FixedChart chart(3, {10, 10, 20, 20, 30, 30});
        chart.m_dStackedManualMax = 100;
        chart.m_aSubsetPlottingMethods = {CQPM_BARSTACKED, CQPM_BARSTACKED, CQPM_BARSTACKED};
        chart.m_aSubsetPlottingMethods.SetAt(right, CQPM_BARSTACKED + 1000);
        chart.Render();
        const RECT alone = chart.Bar(right, 0), lower = chart.Bar(right == 0 ? 1 : 0, 0), upper = chart.Bar(right == 2 ? 1 : 2, 0);
        EXPECT_EQ(alone.bottom, 450) << right;
        EXPECT_EQ(lower.bottom, 450) << right;
        EXPECT_EQ(upper.bottom, lower.top) << right;
        EXPECT_EQ(upper.left, lower.left) << right;
        EXPECT_TRUE(alone.right <= lower.left + 1 || alone.left + 1 >= lower.right) << right;
    }
}

// 7 bins from 1 to 7 on an axis from 0 to 8.
TEST(Histograms, HaveLimitsAtTheirValues)
{
    PlotChart chart(3, {3, 4, 4, 1, 1, 1, 8, 8, 8}, CQPM_HISTOGRAM);
    chart.m_anAltMethodSubsetCount[0] = 2;
    const Drawn canvas(chart);
    for (const int x : {137, 662}) EXPECT_TRUE(HasInk(canvas, {x - 2, 60, x + 3, 100})) << x;
    EXPECT_FALSE(HasInk(canvas, {90, 60, 135, 100}));
}

TEST(ComparisonSubsets, HaveTheirOwnMethod)
{
    FixedChart chart(2, {20, 20, 60, 60}, 1);
    chart.m_anAltMethodSubsetCount[0] = 1;
    chart.m_anComparisonMethod[0].host = 0;
    chart.Render();
    EXPECT_NEAR(chart.Bar(0, 0).right - chart.Bar(0, 0).left, 300 / 1.375, 3) << "the bar has the group for itself";
    EXPECT_EQ(chart.Spot(1, 0).y, chart.YOf(60)) << "a point of a line";
}

// The axis runs from the middle, at 400, to both sides.
TEST(Limits, HaveBandsOnBothSidesOfBarsBackToBack)
{
    struct Limited : FixedChart {
        using FixedChart::FixedChart;
        void DrawPlot(const RenderPass&) override
        {
            m_rcPlot.right = nRight;
            DrawLimitBands();
        }
        int nRight = 700;
    };
    Limited chart(2, {50, 50, 50, 50}, 32);
    chart.m_YLimits.nBands = 3;
    chart.m_YLimits.bShowUpper = chart.m_YLimits.bShowLower = 1;
    chart.m_YLimits.dUpper = 75;
    chart.m_YLimits.dLower = 25;
    const Drawn canvas(chart);
    const auto hasBand = [&](int from, int to) { return HasInk(canvas, {from + 5, 60, to - 5, 200}); };
    EXPECT_TRUE(hasBand(100, 175) && hasBand(325, 475) && hasBand(625, 700));
    EXPECT_FALSE(hasBand(175, 325) || hasBand(475, 625));

    // Limits beyond the ends of the axis leave one whole band, without a name.
    chart.nRight = 701;
    chart.m_YLimits.nBands = 1;
    chart.m_YLimits.dUpper = -10;
    const auto above = Drawn(chart).Pixels();
    chart.m_YLimits.nBands = 2;
    chart.m_YLimits.dLower = 200;
    EXPECT_TRUE(Drawn(chart).Pixels() == above);
}

TEST(HighLow, NeedsAllItsSubsets)
{
    for (const int style : {1, 2, 3, 4, 5, 6})
        for (int subsets = 1; subsets <= 4; ++subsets) {
            FixedChart chart(subsets, std::vector<float>(std::size_t(subsets) * 3, 40.0f), 11);
            chart.m_anHighLowStyle[0] = style;
            chart.Render();
            const int needed = style <= 2 || style == 6 ? 2 : style == 3 ? 3 : 4;
            EXPECT_EQ(chart.m_HotSpots.aData.IsEmpty(), subsets < needed) << "style " << style << ", " << subsets << " subsets";
        }
}

TEST(HighLow, AreasFillTheSpaceBetweenSubsetsWithThatMethod)
{
    for (const bool own : {false, true}) {
        FixedChart chart(3, {80, 80, 80, 40, 40, 40, 20, 20, 20}, 11);
        chart.m_anHighLowStyle[0] = 6;
        if (own) chart.m_aSubsetPlottingMethods = {11, 11, 11};
        chart.m_aSubsetLineTypes = {0, 0, 0};
        const Drawn canvas(chart);
        EXPECT_TRUE(HasInk(canvas, {299, chart.YOf(60), 301, chart.YOf(60) + 1})) << own;
        EXPECT_FALSE(HasInk(canvas, {299, chart.YOf(30), 301, chart.YOf(30) + 1})) << own;
        EXPECT_EQ(HasInk(canvas, {299, chart.YOf(20) - 1, 301, chart.YOf(20) + 2}), own) << "a third one is a line";
    }
}

TEST(Scales, OffsetsOfAMethodPickThem)
{
    FixedChart chart(4, std::vector<float>(8, 50.0f));
    chart.m_aSubsetPlottingMethods = {0, 1000, 2000, 3000};
    chart.m_aRYAxis[0].dManualMin = 0;
    chart.m_aRYAxis[0].dManualMax = 200;
    chart.Render();
    EXPECT_TRUE(chart.m_aRYScale[AxisPos{0}].bInUse);
    EXPECT_TRUE(chart.m_TXScale.bInUse);
    EXPECT_EQ(chart.Spot(0, 0).y, 250);
    EXPECT_EQ(chart.Spot(1, 0).y, 350);
}

// Whatever the data and the method, a pass ends and stays within its numbers.
TEST(Renderers, SurviveEveryValue)
{
    const double inf = std::numeric_limits<double>::infinity();
    const std::vector<double> wild = {1, inf, -inf, NAN, 1e308, -1e308, 5e-324, 0, -5, 1e15, 7, 8};
    for (int method = 0; method <= 34; ++method)
        for (const int look : {0, 1, 2, 3}) {
            SCOPED_TRACE(testing::Message() << "method " << method << ", look " << look);
            PlotChart chart(4, std::vector<float>(48, 0.0f), method);
            chart.m_YData.bUseDoubles = 1;
            for (int n = 0; n < 48; ++n) chart.m_YData.aDoubles.SetAtGrow(n, wild[std::size_t((n * 5 + n / 12) % 12)]);
            chart.m_anHighLowStyle[0] = look + 2;
            chart.m_Look.host.nDataShadows = look % 3;
            chart.m_Render.bDataShadowsOnLines = 1;
            chart.m_Look.host.nViewingStyle = look == 3 ? 2 : 0;
            chart.m_aLabelAvoidSubsets = {1, 1, 1, 1};
            chart.m_aYAxis[0].nLogMode = look == 1 ? 0 : 1;
            chart.Render();
            chart.m_aSubsetPlottingMethods = {unsigned(method), unsigned(method), 1000u + unsigned(method), 0};
            chart.Render();
        }
}

// The clip grows with the picture.
TEST(Renderers, ScaledPicturesKeepAllData)
{
    PlotChart chart(1, {0, 10});
    chart.m_ExportPass.bMetafileExtents = 1;
    chart.Render();
    for (const double scale : {0.5, 1.0, 2.0, 1.37}) {
        SCOPED_TRACE(scale);
        const Canvas canvas(int(900 * scale), int(600 * scale));
        SetMapMode(canvas, MM_ANISOTROPIC);
        SetViewportOrgEx(canvas, 40, 30, nullptr); // where a host puts it
        SetViewportExtEx(canvas, int(800 * scale), int(500 * scale), nullptr);
        PlayMetaFile(canvas, chart.m_Picture.hPicture);
        int left = canvas.Width(), right = 0;
        for (int y = 0; y < canvas.Height(); ++y)
            for (int x = 0; x < canvas.Width(); ++x)
                if (canvas.At(x, y) != RGB(255, 255, 255)) left = std::min(left, x), right = std::max(right, x);
        EXPECT_NEAR(left, 40 + 250 * scale, 3); // half a point from the edges of the plot
        EXPECT_NEAR(right, 40 + 550 * scale, 3);
    }
}
