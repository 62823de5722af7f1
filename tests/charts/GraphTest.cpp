#include "tests/plot/PlotChart.h"

#include <gtest/gtest.h>

namespace {

std::vector<float> Values(const Graph& graph)
{
    return {graph.m_YData.aFloats.begin(), graph.m_YData.aFloats.end()};
}

} // namespace

TEST(AppendData, PushesTheOldestPointsOut)
{
    PlotChart graph(2, {1, 2, 3, 4, 5, 6});
    graph.Render();
    graph.m_aPointLabels.SetFromBuffer(L"a\tb\tc", 3);
    CAppendDataSet& data = graph.m_AppendData;
    EXPECT_EQ(graph.AppendData(), 1) << "nothing to append";

    data.m_nAppendCount = 2;
    data.m_aNewYData = {7, 8, 9};
    data.m_aNewPointLabels.SetFromBuffer(L"d\te", 2);
    EXPECT_EQ(graph.AppendData(), 0) << "a value is missing";
    data.m_aNewYData = {7, 8, 9, 10};
    EXPECT_EQ(graph.AppendData(), 1);
    EXPECT_EQ(Values(graph), (std::vector<float>{3, 7, 8, 6, 9, 10}));
    EXPECT_EQ(graph.m_aPointLabels.Join(0, 3), L"c\td\te\t");

    data.m_nAppendCount = 4;
    data.m_aNewYData.SetSize(8);
    data.m_aNewPointLabels.SetSize(4);
    EXPECT_EQ(graph.AppendData(), 0) << "more than the chart holds";

    data.m_nAppendCount = 3;
    data.m_aNewYData = {1, 2, 3, 4, 5, 6};
    data.m_aNewPointLabels.SetFromBuffer(L"x\ty\tz", 3);
    EXPECT_EQ(graph.AppendData(), 1);
    EXPECT_EQ(Values(graph), (std::vector<float>{1, 2, 3, 4, 5, 6}));
    EXPECT_EQ(graph.m_aPointLabels.Join(0, 3), L"x\ty\tz\t") << "every point is new";
}
