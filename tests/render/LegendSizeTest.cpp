#include "render/Legend.h"
#include "tests/render/TestChart.h"

#include <gtest/gtest.h>

namespace {

// A chart without axes that lists its subsets.
struct Listing : TestChart {
    Listing()
    {
        m_nSubsets = 3;
        m_aSubsetLabels = {};
        for (const wchar_t* name : {L"Alpha", L"Beta", L"Gamma"}) m_aSubsetLabels.Add(name);
        m_HotSpots.bSubsetLabels = 1;
        m_rcPlot = {50, 50, 350, 250};
    }
    void BuildLegendEntries() override
    {
        m_Legend.aEntries.clear();
        const int count = m_Legend.aBands.empty() ? m_nSubsets : int(m_Legend.aBands.size());
        for (int n = 0; n < count; ++n) {
            LegendEntry entry{.nLabel = n, .crSymbol = m_aSubsetColors.GetAt(n)};
            AddLegendEntry(entry);
            m_Legend.aEntries.push_back(entry);
        }
    }
};

} // namespace

TEST(Legend, ServesChartsWithoutAxes)
{
    Listing chart;
    chart.m_draw = [&] {
        SizeLegend(chart, {300, 200, 1, {}});
        chart.DrawLegend(300);
    };
    ASSERT_TRUE(chart.ResetImage(0, 400, 320));
    EXPECT_EQ(chart.m_Legend.aRowItems[0], std::vector{3});
    ASSERT_EQ(chart.m_HotSpots.aLegend.GetSize(), 3);
    EXPECT_LT(chart.m_HotSpots.aLegend.GetAt(0).rcArea.right, chart.m_HotSpots.aLegend.GetAt(1).rcArea.left);

    chart.m_Legend.nStyle = 3; // right
    chart.m_Legend.aBands = {{L"0", L"10"}, {L"10", L"20"}};
    ASSERT_TRUE(chart.ResetImage(0, 400, 320));
    EXPECT_EQ(chart.m_Legend.aColumnItems, std::vector{2});
    EXPECT_EQ(LegendText(chart, 1), L"10 to 20");
    EXPECT_EQ(chart.m_aSubsetLabels.GetAt(1), L"Beta") << "bands leave the host's labels alone";
}

TEST(Legend, MayMoveBetweenLayoutAndDrawing)
{
    Listing chart;
    chart.m_draw = [&] {
        SizeLegend(chart, {300, 200, 1, {}});
        chart.m_Legend.nStyle ^= kLegendLeft; // by a host that was asked for a label
        chart.DrawLegend(300);
    };
    for (const int place : {kLegendTop, kLegendLeft}) {
        chart.m_Legend.nStyle = place;
        EXPECT_TRUE(chart.ResetImage(0, 400, 320));
        EXPECT_EQ(chart.m_HotSpots.aLegend.GetSize(), 3);
    }
}
