#include "axes/AxisBands.h"
#include "axes/LayoutPass.h"
#include "charts/graph/Graph.h"
#include "render/RenderPass.h"
#include "render/TableAnnotations.h"

#include <gtest/gtest.h>

namespace {

// A graph that is laid out as a pass does it.
class Laid : public Graph {
public:
    explicit Laid(int subsets = 1, int points = 4)
    {
        SetDefaults();
        m_nSubsets = subsets;
        m_nPoints = points;
        m_YData.aFloats.SetSize(subsets * points);
        for (int n = 0; n < subsets * points; ++n) m_YData.aFloats.SetAt(n, float(50 + 37 * n % 100));
        m_Legend.bShow = 0;
    }
    LayoutResult Lay(int width = 800, int height = 600)
    {
        Reinitialize();
        RenderPass pass{0, width, height};
        BeginRender(*this, pass.nMode, pass.nWidth, pass.nHeight);
        PreparePass(pass);
        const LayoutResult result = RunLayout(*this, pass);
        FinishPass(pass);
        EndRender(*this, 0);
        return result;
    }
    const RECT& Band(int n) const { return m_aYScale[AxisPos{n}].rcBand; }
    int PlotWidth() const { return m_rcPlot.right - m_rcPlot.left; }
    int PlotHeight() const { return m_rcPlot.bottom - m_rcPlot.top; }
};

} // namespace

TEST(Layout, LeavesMostOfThePictureToThePlot)
{
    for (const auto& [width, height] : {std::pair(300, 200), std::pair(800, 600), std::pair(2000, 300), std::pair(400, 1200), std::pair(3000, 2000)}) {
        SCOPED_TRACE(testing::Message() << width << " x " << height);
        Laid chart;
        ASSERT_EQ(chart.Lay(width, height), LayoutResult::Ready);
        EXPECT_GT(chart.PlotWidth(), 0.8 * width);
        EXPECT_GT(chart.PlotHeight(), 0.5 * height);
        EXPECT_GT(chart.m_rcPlot.left, chart.m_aYScale[AxisPos{0}].nLabelWidth);
    }
}

TEST(Layout, GivesLongLabelsTheirRoom)
{
    Laid chart, wide;
    chart.Lay();
    wide.m_aYAxis[0].strLabelMask = L"approximately |.00|  pieces";
    wide.Lay();
    EXPECT_GT(wide.m_rcPlot.left, chart.m_rcPlot.left + 100);
    EXPECT_GE(wide.m_Rooms.Left.nLabels, wide.m_aYScale[AxisPos{0}].nLabelWidth);

    Laid turned;
    turned.m_nPointLabelOrientation.host = 1;
    turned.m_aPointLabels.Add(L"The twenty-fifth of December");
    turned.Lay();
    EXPECT_TRUE(turned.m_TextSizes.bLabelsVertical);
    EXPECT_LT(turned.m_rcPlot.bottom, chart.m_rcPlot.bottom - 100);
}

TEST(Layout, LabelsOnlySomeOfManyPoints)
{
    const struct {
        int points, first, step, firstLabel, labels;
    } cases[] = {{24, 0, 1, 0, 0}, {95, 0, 9, 9, 10}, {100, 0, 9, 9, 11}, {1000, 0, 91, 91, 10}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.points);
        Laid chart(1, c.points);
        chart.Lay();
        EXPECT_EQ(chart.m_XScale.dMajorStep, 100.0 * c.step);
        EXPECT_EQ(chart.m_nFirstLabelPoint, c.firstLabel);
        EXPECT_EQ(chart.m_nXLabelCount, c.labels);
    }
    for (const int hostile : {-1, 0, 100, 1 << 30}) {
        Laid chart(1, 30);
        chart.m_nXLabelSteps = hostile;
        chart.m_nXLabelOffset = -hostile;
        chart.m_aXLabelStepChoices = {0, 7, unsigned(hostile)};
        chart.Lay();
        EXPECT_GE(chart.m_XScale.dMajorStep, 100.0);
    }
}

TEST(Layout, StacksAxesInBands)
{
    Laid chart(4);
    chart.m_aSubsetsPerAxis = {1, 1, 2};
    chart.m_afAxisProportions = {0.5f, 0.25f, 0.25f};
    ASSERT_EQ(chart.Lay(), LayoutResult::Ready);
    ASSERT_EQ(chart.PositionsInUse(), 3);
    EXPECT_EQ(chart.Band(0).top, chart.m_rcPlot.top);
    EXPECT_EQ(chart.Band(1).top, chart.Band(0).bottom);
    EXPECT_NEAR(chart.Band(0).bottom - chart.Band(0).top, chart.PlotHeight() / 2, 1);
    EXPECT_NEAR(chart.Band(2).bottom, chart.m_rcPlot.bottom, 3);

    chart.m_nMultiAxesStyle = 1;
    chart.Lay();
    EXPECT_NEAR(chart.Band(1).top - chart.Band(0).bottom, chart.m_TextSizes.nTextHeight, 2);

    chart.m_aAxisGroupSizes = {2, 1};
    chart.Lay();
    EXPECT_EQ(chart.Band(1).top, chart.Band(0).top) << "axes of a group share a band";
    EXPECT_GT(chart.Band(2).top, chart.Band(0).bottom);
}

TEST(Layout, TablesOfAnAxisTakeRoomFromItsBand)
{
    Laid chart;
    chart.Lay();
    const RECT plain = chart.Band(0);
    const auto place = [&](std::initializer_list<std::pair<int, int>> tables) { // location, place
        chart.m_aTables = {};
        std::size_t n = 0;
        for (const auto& [location, axisLocation] : tables) {
            TableAnnotation& table = chart.m_aTables[n++];
            table.bShow = table.nRows = table.nColumns = 1;
            table.nLocation = location;
            table.nAxisLocation = axisLocation;
            table.nBorder = 1;
            table.nTextHeight = 12;
            table.nTextWidth = 5;
            table.nBoxWidth = 100;
            table.nBoxHeight = 40;
        }
        PlaceAxisBands(chart);
        return chart.Band(0);
    };
    const auto box = [&](std::size_t n) { return chart.m_aTables[n].rcBox; };

    EXPECT_EQ(place({{200, 0}}).top, plain.top + 44);
    EXPECT_EQ(box(0).top, plain.top);
    EXPECT_EQ(box(0).bottom, plain.top + 40);
    EXPECT_EQ(box(0).right, plain.right);

    EXPECT_EQ(place({{200, 5}}).bottom, plain.bottom - 44 - chart.m_TextSizes.nShadowY);

    // side by side in one row, then a row of its own
    EXPECT_GE(place({{100, 1}, {100, 3}, {100, 101}}).top, plain.top + 80);
    EXPECT_EQ(box(0).top, box(1).top);
    EXPECT_LE(box(0).right, box(1).left);
    EXPECT_GE(box(2).top, box(0).bottom);

    EXPECT_EQ(place({{400, 1}}).top, plain.top) << "lies over the band";
    EXPECT_GT(box(0).top, plain.top);
    chart.m_nGraphPlusTable.inForce = 2;
    EXPECT_FALSE(IsTableShown(chart, chart.m_aTables[0])) << "has no place above a data table";
}

// Whatever a host sets, a layout ends, and soon.
TEST(Layout, EndsWithAnySettings)
{
    const std::wstring endless(3000, L'W');
    const std::function<void(Laid&)> settings[] = {
        [&](Laid& c) { c.m_XAxis.strTitle = c.m_aYAxis[0].strTitle = c.m_strMainTitle = endless; },
        [&](Laid& c) { c.m_aYAxis[0].strLabelMask = endless + L"|.0|" + endless; },
        [&](Laid& c) { c.m_strLeftAnnotationSpace = c.m_strBottomAnnotationSpace = endless, c.m_nAnnotationSpaceMode = 1; },
        [&](Laid& c) { c.m_aPointLabels.Add(endless), c.m_nPointLabelOrientation.host = 1; },
        [&](Laid& c) { c.m_aPointLabels.Add(endless), c.m_nPointLabelOrientation.host = 2; },
        [](Laid& c) { c.m_fPlotAspect = -1.0f; },
        [](Laid& c) { c.m_fPlotAspect = 1e30f; },
        [](Laid& c) { c.m_dExtraLeftMargin = 1e300, c.m_dExtraRightMargin = -1e300; },
        [](Laid& c) { c.m_nAxisGapPercent = 1 << 30, c.m_nMultiAxesStyle = 1; },
        [](Laid& c) { c.m_FontFactors.fText = 50.0f; },
        [](Laid& c) { c.m_FontFactors.fAxisLabels = 0.0f; },
        [](Laid& c) { c.m_bFixedFontSize = 1; },
        [](Laid& c) { c.m_nGraphPlusTable.host = 2; },
        [](Laid& c) { c.m_nGraphPlusTable.host = 1; },
        [](Laid& c) { c.m_bRotated = 1; },
        [](Laid& c) { c.m_bRotated = c.m_bSwapYAxisSides = 1; },
    };
    int number = 0;
    for (const auto& set : settings)
        for (const auto& [width, height] : {std::pair(800, 600), std::pair(75, 75)}) {
            SCOPED_TRACE(testing::Message() << "setting " << number / 2 << " at " << width);
            ++number;
            Laid chart(2, 30);
            set(chart);
            const DWORD start = GetTickCount();
            chart.Lay(width, height);
            EXPECT_LT(GetTickCount() - start, 2000u);
        }
}
