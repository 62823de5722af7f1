#include "axes/ContourBands.h"
#include "tests/axes/Sample.h"

#include <gtest/gtest.h>

namespace {

struct Listed : Sample<Graph> {
    Listed() : Sample({1, 2, 3, 4, 5, 6, 7, 8}, 4)
    {
        m_Render.nMode = 0;
    }
    std::vector<int> Labels()
    {
        EXPECT_TRUE(Reinitialize());
        EXPECT_TRUE(ResetImage(0, 600, 400));
        std::vector<int> labels;
        for (const LegendEntry& entry : m_Legend.aEntries) labels.push_back(entry.nLabel);
        return labels;
    }
    int FirstKey()
    {
        Labels();
        return m_Legend.aEntries.at(0).nSymbol;
    }
};

using Labels = std::vector<int>;

} // namespace

TEST(Legend, ListsWhatTheChartShows)
{
    EXPECT_EQ(Listed().Labels(), Labels({0, 1, 2, 3}));

    Listed wanted;
    wanted.m_Legend.aSubsets = {3, 1};
    EXPECT_EQ(wanted.Labels(), Labels({3, 1})) << "in the host's order";

    Listed hidden;
    hidden.m_aSubsetPlottingMethods = {0, 1999, 0, 999};
    EXPECT_EQ(hidden.Labels(), Labels({0, 2}));

    Listed extra;
    extra.m_Look.host.bShowAnnotations = 1;
    extra.m_Legend.aExtraType = {3, 1003};
    extra.m_Legend.aExtraText.Add(L"One");
    EXPECT_EQ(extra.Labels(), Labels({0, 1, 2, 3, 10000})) << "no right scale";

    Listed off;
    off.m_Legend.bShow = 0;
    EXPECT_EQ(off.Labels(), Labels());

    Sample<Graph> single;
    single.m_Render.nMode = 0;
    single.Reinitialize();
    single.ResetImage(0, 600, 400);
    EXPECT_TRUE(single.m_Legend.aEntries.empty());
}

TEST(Legend, ShowsTheKeyOfTheMethod)
{
    Listed line;
    line.m_aSubsetLineTypes = {16};
    EXPECT_EQ(line.FirstKey(), 105);

    Listed point;
    point.m_anPlottingMethod[0].host = 2;
    point.m_aSubsetPointTypes = {5};
    EXPECT_EQ(point.FirstKey(), 6);
    point.m_nPointSize = 0;
    EXPECT_EQ(point.FirstKey(), 18);

    Listed bar;
    bar.m_anPlottingMethod[0].host = 1;
    EXPECT_EQ(bar.FirstKey(), 0);
}

// However long its labels are.
TEST(Legend, LeavesThePlotMostOfThePicture)
{
    for (const int place : {0, 1, 2, 3})
        for (const int arrangement : {0, 1, 2, 3, 4, 5}) {
            SCOPED_TRACE(std::to_string(place) + ", " + std::to_string(arrangement));
            Listed chart;
            for (int n = 0; n < 4; ++n) chart.m_aSubsetLabels.Add(std::wstring(100, L'W'));
            chart.m_Legend.nStyle = place;
            chart.m_Legend.nArrangement = arrangement;
            chart.Labels();
            EXPECT_GT(chart.m_rcPlot.right - chart.m_rcPlot.left, chart.m_Picture.nLogicalWidth * 0.45);
            EXPECT_GT(chart.m_rcPlot.bottom - chart.m_rcPlot.top, chart.m_Picture.nLogicalHeight * 0.45);
        }
}

TEST(ContourBands, AreMultiplesOfTheStep)
{
    const struct {
        double min, max;
        int relative;
        const wchar_t *first, *last;
        int count;
    } cases[] = {
        {0.5, 10.2, 0, L"0 to 2", L"10 to 12", 6},
        {1, 10.2, 1, L"1 to 3", L"9 to 11", 5},
        {1.25, 10.2, 1, L"1.25 to 3.25", L"9.25 to 11.25", 5},
        {-2, 1.9, 0, L"-4 to -2", L"0 to 2", 3},
        {0, 10.001, 0, L"0 to 2", L"8 to 10", 5}, // the last edge is nearly the upper end
        {101300, 101311, 0, L"101300 to 101302", L"101310 to 101312", 6},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.min);
        Sample<SGraph> chart;
        chart.m_ZAxis.dManualMajor = 2;
        chart.m_bRelativeLabels = c.relative;
        chart.m_ZFound.dMin = c.min;
        chart.m_ZFound.dMax = c.max;
        const ContourBands levels = FindContourBands(chart);
        const std::vector<LegendBand> bands = NameContourBands(levels, chart.m_ZScale.nDecimals);
        ASSERT_EQ(int(bands.size()), c.count);
        EXPECT_EQ(bands.front().Text(), c.first);
        EXPECT_EQ(bands.back().Text(), c.last);
    }
}
