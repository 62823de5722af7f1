#include "include/cqplot.h"
#include "tests/axes/Sample.h"
#include "tests/render/Canvas.h"

#include <gtest/gtest.h>

namespace {

// A drawn graph whose tick labels are hot spots.
struct Drawn : Sample<Graph> {
    using Sample::Sample;

    void Draw(int width = 600, int height = 400)
    {
        m_Render.nMode = 0;
        m_aYAxis[0].bLabelHotSpots = m_XAxis.bLabelHotSpots = 1;
        m_bYAxisHotSpots = m_bAxisTitleHotSpots = 1;
        ASSERT_TRUE(Reinitialize());
        ASSERT_TRUE(ResetImage(0, width, height));
    }

    // What the host reads: the values that the labels of one Y axis stand for.
    std::vector<double> LabelValues(int axis = 0, int type = CQHS_YAXISLABEL) const
    {
        std::vector<double> values;
        for (const HotSpot& spot : m_HotSpots.aLabels)
            if (spot.nType == type && spot.nData1 == axis) values.push_back(m_HotSpots.adLabelValues[std::size_t(spot.nData2)]);
        return values;
    }

    void ExpectLabelsApart() const
    {
        std::vector<RECT> labels;
        for (const HotSpot& spot : m_HotSpots.aLabels) {
            RECT common;
            for (const RECT& other : labels) {
                RECT text = other; // letters are lower than the font
                InflateRect(&text, 0, -m_TextSizes.nTextHeight / 6);
                RECT own = spot.rcArea;
                InflateRect(&own, 0, -m_TextSizes.nTextHeight / 6);
                EXPECT_FALSE(IntersectRect(&common, &own, &text)) << spot.rcArea.left << ", " << spot.rcArea.top;
            }
            labels.push_back(spot.rcArea);
            EXPECT_TRUE(spot.rcArea.left >= 0 && spot.rcArea.right <= m_Picture.nLogicalWidth) << spot.rcArea.left << " to " << spot.rcArea.right;
        }
        EXPECT_FALSE(labels.empty());
    }
};

std::vector<double> Range(double from, double to, double step)
{
    std::vector<double> values;
    for (int n = 0; from + n * step <= to + step / 2; ++n) values.push_back(from + n * step);
    return values;
}

void ExpectNear(const std::vector<double>& found, const std::vector<double>& wanted)
{
    ASSERT_EQ(found.size(), wanted.size());
    for (std::size_t n = 0; n < found.size(); ++n) EXPECT_NEAR(found[n], wanted[n], std::fabs(wanted[n]) * 1e-9);
}

} // namespace

TEST(YAxis, LabelsItsTicks)
{
    Drawn chart;
    chart.Draw();
    ExpectNear(chart.LabelValues(), Range(70, 180, 10));
    for (const HotSpot& spot : chart.m_HotSpots.aLabels) EXPECT_TRUE(spot.nType != CQHS_YAXISLABEL || spot.rcArea.right < chart.m_rcPlot.left);

    chart.m_aYAxis[0].bInvert = 1;
    chart.Draw();
    EXPECT_EQ(chart.LabelValues().front(), -70);

    // The labels end where the data do, the scale does not.
    chart.m_aYAxis[0].nRangePercent = 50;
    chart.Draw();
    const std::vector<double> values = chart.LabelValues();
    ASSERT_FALSE(values.empty());
    EXPECT_LE(-values.back(), 180);
    EXPECT_GT(chart.m_aYScale[AxisPos{0}].dMax, 250);
}

TEST(YAxis, WritesItsUppermostLabelWholeWithoutTitles)
{
    Drawn chart;
    chart.m_strMainTitle = chart.m_strSubTitle = L"";
    chart.m_aYAxis[0].nScaleControl = 3;
    chart.m_aYAxis[0].dManualMax = 200;
    chart.Draw();
    EXPECT_EQ(chart.LabelValues().back(), 200);
    for (const HotSpot& spot : chart.m_HotSpots.aLabels) EXPECT_GE(spot.rcArea.top, -chart.m_TextSizes.nTextHeight / 6) << "that much of a line is free";
}

TEST(PointLabels, AreWholeAboveATableWithoutTitles)
{
    Drawn chart;
    chart.m_strMainTitle = chart.m_strSubTitle = L"";
    chart.m_nGraphPlusTable.host = 1;
    chart.m_HotSpots.bPointLabels = 1;
    chart.Draw();
    ASSERT_FALSE(chart.m_HotSpots.aPointLabels.IsEmpty());
    EXPECT_GE(chart.m_HotSpots.aPointLabels.GetAt(0).rcArea.top, -chart.m_TextSizes.nLabelHeight / 6);
}

TEST(YAxis, LabelsALogarithmicScaleAtItsDecades)
{
    Drawn chart{1, 20, 300, 999};
    chart.m_aYAxis[0].nLogMode = 2;
    chart.m_aYAxis[0].nMarginPercent = 0;
    chart.Draw();
    std::vector<double> decades = chart.LabelValues();
    decades.resize(3);
    ExpectNear(decades, {1, 10, 100});

    for (const bool upright : {false, true}) {
        Drawn wide{1, 1e10f, 1e20f, 1e36f};
        wide.m_aYAxis[0].nLogMode = 2;
        wide.m_bNoLabelFit = upright;
        wide.Draw(500, 200);
        wide.ExpectLabelsApart();
    }
}

TEST(YAxis, KeepsLabelsApartInEveryArrangement)
{
    const std::initializer_list<float> y = {1, 2, 3, 4, 12, 14, 11, 13, 120, 140, 110, 130, 1500, 1200, 1700, 1300};
    const struct {
        const char* name;
        std::initializer_list<unsigned> subsetsPerAxis, groups;
        int separated, right, swapped, upright, inside, titlesAtTop = 0;
    } cases[] = {
        {"stacked", {1, 1, 1, 1}, {}, 0, 0, 0, 0, 0},
        {"separated", {1, 1, 1, 1}, {}, 1, 0, 0, 0, 0},
        {"grouped", {1, 1, 1, 1}, {2, 2}, 0, 0, 0, 0, 0},
        {"all side by side", {1, 1, 1, 1}, {4}, 0, 0, 0, 0, 0},
        {"right", {}, {}, 0, 2, 0, 0, 0},
        {"swapped", {}, {}, 0, 2, 1, 0, 0},
        {"upright", {}, {}, 0, 2, 0, 1, 0},
        {"inside", {}, {}, 0, 2, 0, 0, 6},
        {"upright in bands", {1, 1, 1, 1}, {}, 0, 0, 0, 1, 0},
        {"inside beside others", {1, 1, 1, 1}, {2, 2}, 0, 0, 0, 0, 6},
        {"titles at the top", {2, 2}, {}, 0, 1, 0, 0, 0, 1},
        {"titles among upright labels", {2, 2}, {}, 0, 1, 0, 1, 0, 1},
    };
    for (const auto& c : cases)
        for (const SIZE size : {SIZE{300, 200}, SIZE{700, 500}}) {
            SCOPED_TRACE(std::string(c.name) + ", " + std::to_string(size.cx));
            Drawn chart(y, 4);
            for (const unsigned count : c.subsetsPerAxis) chart.m_aSubsetsPerAxis.Add(count);
            for (const unsigned count : c.groups) chart.m_aAxisGroupSizes.Add(count);
            chart.m_nMultiAxesStyle = c.separated;
            chart.m_anRYSubsetCount[0] = c.right;
            chart.m_bSwapYAxisSides = c.swapped;
            chart.m_bNoLabelFit = c.upright;
            for (AxisSettings& axis : chart.m_aYAxis) axis.nStyle = c.inside;
            for (AxisSettings& axis : chart.m_aRYAxis) axis.nStyle = c.inside;
            chart.m_bYAxisTitlesAtTop = c.titlesAtTop;
            chart.Draw(size.cx, size.cy);
            chart.ExpectLabelsApart();
        }
}

// Their points run down the left side, their values across.
TEST(HorizontalBars, AreLabelledOnBothAxes)
{
    const std::initializer_list<float> y = {0.02f, 5, 70, 600, 5000, 120000};
    for (const bool log : {false, true})
        for (const bool dates : {false, true})
            for (const SIZE size : {SIZE{300, 200}, SIZE{700, 500}}) {
                SCOPED_TRACE(std::string(log ? "logarithmic" : "linear") + (dates ? ", dates, " : ", ") + std::to_string(size.cx));
                Drawn chart(y);
                chart.m_anPlottingMethod[0].host = 18;
                chart.m_aYAxis[0].nLogMode = log ? 2 : 1;
                chart.m_HotSpots.bPointLabels = 1;
                chart.m_DateAxis.nMode = dates;
                chart.m_DateAxis.nAutoStep = -1;
                chart.m_XData.aFloats = {45467, 45468, 45469, 45470, 45471, 45474};
                chart.Draw(size.cx, size.cy);
                chart.ExpectLabelsApart();
                EXPECT_GE(chart.LabelValues().size(), 3u);
                EXPECT_EQ(chart.m_HotSpots.aPointLabels.GetSize(), 6);
                for (const HotSpot& spot : chart.m_HotSpots.aPointLabels) EXPECT_TRUE(spot.rcArea.left >= 0 && spot.rcArea.right <= chart.m_rcPlot.left);
            }
}

TEST(GridLines, LeaveOutTheGapsBetweenBands)
{
    BaseGrph chart;
    chart.m_Rooms.aGaps = {{20, 30}, {60, 70}};
    const struct {
        int from, to;
        std::initializer_list<int> drawn, empty;
    } cases[] = {
        {0, 100, {0, 19, 30, 59, 70, 99}, {20, 29, 60, 69}},
        {100, 25, {30, 59, 70, 99}, {19, 25, 65}}, // begins in a gap
        {40, 100, {40, 59, 70, 99}, {39, 65}},     // begins below one
        {5, 10, {5, 9}, {4, 10, 15, 35}},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.from);
        const Canvas canvas(3, 110);
        chart.DrawGridLineWithGaps(canvas, 1, c.from, c.to);
        for (const int y : c.drawn) EXPECT_EQ(canvas.At(1, y), COLORREF(0)) << y;
        for (const int y : c.empty) EXPECT_EQ(canvas.At(1, y), COLORREF(RGB(255, 255, 255))) << y;
    }
}

TEST(Axes, AreHotSpotsOnce)
{
    Drawn chart({1, 2, 3, 4, 12, 14, 11, 13}, 2);
    chart.m_aSubsetsPerAxis = {1, 1};
    chart.m_Drag.bAllowSeparators = 1;
    chart.m_aRYAxis[1].bShow = 1;
    chart.Draw();
    int axes = 0, lines = 0;
    for (const HotSpot& spot : chart.m_HotSpots.aAxes) (spot.nType == CQHS_YAXIS ? axes : lines) += 1;
    EXPECT_EQ(axes, 3);
    EXPECT_EQ(lines, 2) << "separator and X axis";
}
