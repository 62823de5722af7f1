#include "tests/render/TestChart.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace {

struct Size {
    int w, h;
    bool operator==(const Size&) const = default;
};

Size Render(TestChart& chart, int nMode, Size asked)
{
    EXPECT_TRUE(chart.ResetImage(nMode, asked.w, asked.h));
    return {chart.m_pass.nWidth, chart.m_pass.nHeight};
}

} // namespace

TEST(RenderPass, SizeIsWhatWasAskedWhereThatMakesAPicture)
{
    constexpr Size own{640, 480};
    const struct {
        Size asked, drawn;
        Size exported;
    } cases[] = {
        {{800, 600}, {800, 600}, {800, 600}},
        {{30, 20}, {75, 75}, {30, 20}},
        {{1000, 100}, {1000, 100}, {1000, 100}},
        {{1000, 99}, own, {1000, 99}},
        {{34, 100}, {75, 100}, {34, 100}},
        {{33, 100}, own, {33, 100}},
        {{200, 2000}, own, {200, 2000}},
        {{32767, 32767}, {32767, 32767}, {32767, 32767}},
        {{40000, 40000}, own, own},
        {{0, 0}, own, own},
        {{-5, 300}, own, own},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(testing::Message() << c.asked.w << " x " << c.asked.h);
        TestChart chart;
        chart.m_Picture.nOutputWidth = own.w;
        chart.m_Picture.nOutputHeight = own.h;
        EXPECT_EQ(Render(chart, 9, c.asked), c.exported);
        EXPECT_EQ(Render(chart, 0, {0, 0}), own) << "an export must not change the chart's own size";
        EXPECT_EQ(Render(chart, 0, c.asked), c.drawn);
    }
}

TEST(RenderPass, ChartWithoutAnySizeIsDrawnInTheSpaceThatFitsAll)
{
    TestChart chart;
    chart.m_Picture.nOutputWidth = chart.m_Picture.nOutputHeight = 0;
    EXPECT_EQ(Render(chart, 0, {0, 0}), (Size{5000, 5000}));
    EXPECT_EQ(Render(chart, 0, {5000, 2500}), (Size{5000, 2500}));
    EXPECT_EQ(chart.m_Picture.fPixelAspect, 2.0f);
}

TEST(RenderPass, PartialPassNeedsTheLayersOfTheSamePicture)
{
    TestChart chart;
    const auto mode = [&](int asked, Size size) {
        Render(chart, asked, size);
        return chart.m_pass.nMode;
    };
    EXPECT_EQ(mode(1, {400, 300}), 0) << "nothing drawn before";
    EXPECT_EQ(mode(1, {400, 300}), 1);
    EXPECT_EQ(mode(2, {400, 300}), 2);
    EXPECT_EQ(mode(2, {500, 300}), 0) << "another size";
    EXPECT_EQ(mode(9, {500, 300}), 0);
    EXPECT_EQ(mode(1, {500, 300}), 0) << "the layout is that of an export";
    EXPECT_EQ(mode(1, {500, 300}), 1);
}

TEST(RenderPass, RenderInsideAPassIsLeftForLater)
{
    TestChart chart;
    int depth = 0;
    chart.m_draw = [&] {
        ASSERT_EQ(++depth, 1);
        EXPECT_TRUE(chart.IsRendering());
        EXPECT_FALSE(chart.ResetImage(0, 300, 300));
        EXPECT_FALSE(chart.ResetImage(9, 300, 300));
    };
    EXPECT_EQ(Render(chart, 0, {400, 300}), (Size{400, 300}));
    EXPECT_FALSE(chart.IsRendering());
    EXPECT_TRUE(chart.m_bNeedResetImage);
    EXPECT_TRUE(chart.m_Picture.hPicture);
}

TEST(RenderPass, FailureEndsThePass)
{
    TestChart chart;
    Render(chart, 0, {400, 300});
    chart.m_draw = [] { throw std::runtime_error("no memory"); };
    EXPECT_FALSE(chart.ResetImage(9, 300, 300));
    EXPECT_TRUE(chart.m_Picture.hPicture) << "a failed export leaves the chart as it is";
    EXPECT_FALSE(chart.m_Picture.hExport);

    EXPECT_FALSE(chart.ResetImage(0, 400, 300));
    EXPECT_FALSE(chart.m_Picture.hPicture);
    EXPECT_FALSE(chart.m_Picture.aLayers[kPlotLayer].pDC);
    chart.m_draw = nullptr;
    EXPECT_FALSE(chart.ResetImage(0, 400, 300)) << "not before the chart is reinitialized";
    chart.Reinitialize();
    EXPECT_TRUE(chart.ResetImage(0, 400, 300));
}
