#include "render/LabelPlace.h"
#include "tests/render/TestChart.h"

#include <gtest/gtest.h>

namespace {

struct Labelled : TestChart {
    Labelled()
    {
        m_rcPlot = {100, 100, 500, 400};
        m_Picture.nOutputWidth = 600;
        m_Picture.nOutputHeight = 500;
        ResetLabelRects(*this);
    }
    // Place of a label of 40 x 10 beside (300, 200), or "" for none.
    std::string Place(LabelPlace place = LabelPlace::Search, POINT pt = {300, 200})
    {
        RECT rc{};
        if (!PlaceLabelRect(*this, rc, {pt.x, pt.y, 5, 5, 40, 10}, place)) return "";
        return std::string(rc.top < pt.y ? "upper " : "lower ") + (rc.left < pt.x ? "left" : "right");
    }
};

} // namespace

TEST(LabelPlace, TakesTheFirstFreeCorner)
{
    Labelled chart;
    for (const char* corner : {"upper right", "upper left", "lower left", "lower right"}) EXPECT_EQ(chart.Place(), corner);
    EXPECT_EQ(chart.Place(LabelPlace::FreeOnly), "");
    EXPECT_EQ(chart.Place(LabelPlace::LowerLeft), "");
    EXPECT_EQ(chart.m_aOccupiedRects.GetSize(), 8);
    EXPECT_EQ(chart.Place(), "upper right") << "covers another label rather than leave it out";

    EXPECT_EQ(chart.Place(LabelPlace::Search, {498, 102}), "lower left") << "inside the plot";
    EXPECT_EQ(chart.Place(LabelPlace::Search, {455, 300}), "upper right") << "may touch its edge";
}

TEST(LabelPlace, GoesRoundAndAway)
{
    Labelled chart;
    const LabelSpot spot{300, 200, 20, 20, 40, 10};
    std::vector<RECT> placed;
    for (int n = 0; n < 40; ++n) {
        RECT rc{};
        ASSERT_TRUE(PlaceLabelRectByAngles(chart, rc, spot, LabelPlace::Search, 100, 400));
        for (const RECT& other : placed) {
            RECT both;
            EXPECT_FALSE(IntersectRect(&both, &rc, &other)) << n;
        }
        placed.push_back(rc);
    }
    RECT rc{};
    EXPECT_FALSE(PlaceLabelRectByAngles(chart, rc, spot, LabelPlace::UpperRight, 100, 400));
    EXPECT_TRUE(PlaceLabelRectByAngles(chart, rc, spot, LabelPlace::FirstAngle, 100, 400));

    chart.m_nLabelPlacementTries = 250;
    ResetLabelRects(chart);
    EXPECT_TRUE(PlaceLabelRectByAngles(chart, rc, spot, LabelPlace::Search, 300, 290)) << "no place will do";
    EXPECT_EQ(chart.m_nLabelPlacementTries, 100);
}
