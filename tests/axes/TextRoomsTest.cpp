#include "include/cqplot.h"
#include "tests/axes/Sample.h"

#include <gtest/gtest.h>

#include <algorithm>

// Texts around the plot take room one beyond the other.

namespace {

template <class Type> struct Drawn : Sample<Type> {
    explicit Drawn(std::initializer_list<float> y, int subsets) : Sample<Type>(y, subsets)
    {
        this->m_Render.nMode = 0;
        this->m_bAxisTitleHotSpots = this->m_HotSpots.bSubsetLabels = this->m_HotSpots.bTableCells = this->m_XAxis.bLabelHotSpots = 1;
    }
    void Draw()
    {
        ASSERT_TRUE(this->Reinitialize());
        ASSERT_TRUE(this->ResetImage(0, 640, 480));
    }
    std::vector<RECT> Spots(const CHotSpotArray& spots, std::initializer_list<int> types) const
    {
        std::vector<RECT> found;
        for (const HotSpot& spot : spots)
            if (std::find(types.begin(), types.end(), spot.nType) != types.end()) found.push_back(spot.rcArea);
        return found;
    }
};

void ExpectApart(const std::vector<RECT>& texts)
{
    const RECT picture{0, 0, 640, 480};
    for (std::size_t n = 0; n < texts.size(); ++n) {
        RECT common;
        EXPECT_TRUE(IntersectRect(&common, &texts[n], &picture) && EqualRect(&common, &texts[n])) << "text " << n << " leaves the picture";
        for (std::size_t other = 0; other < n; ++other) EXPECT_FALSE(IntersectRect(&common, &texts[n], &texts[other])) << "texts " << other << " and " << n;
    }
}

struct Scales : Drawn<SGraph> {
    Scales() : Drawn({1, 2, 3, 4}, 2)
    {
        m_XData.aFloats = {0, 10, 0, 10};
        m_TXAxis.bShow = 1;
        for (ExtraXAxis* axis : {&m_aExtraXAxis[0], &m_aExtraXAxis[2], &m_aExtraTXAxis[1]}) axis->nStyle = 0;
    }
};

} // namespace

TEST(TextRooms, LegendsStandBeyondAllXAxes)
{
    for (const int style : {0, 1})
        for (const int arrangement : {0, 1})
            for (const int swapped : {0, 1})
                for (const int upright : {0, 1}) {
                    SCOPED_TRACE(testing::Message() << "style " << style << ", arrangement " << arrangement << ", swapped " << swapped << ", upright " << upright);
                    Scales chart;
                    chart.m_Legend.nStyle = style;
                    chart.m_Legend.nArrangement = arrangement;
                    chart.m_bSwapXAxisSides = swapped;
                    chart.m_nPointLabelOrientation.host = upright;
                    chart.Draw();
                    std::vector<RECT> texts = chart.Spots(chart.m_HotSpots.aLabels, {CQHS_XAXISTITLE});
                    ASSERT_EQ(texts.size(), 5u);
                    const std::vector<RECT> legend = chart.Spots(chart.m_HotSpots.aLegend, {CQHS_SUBSET});
                    ASSERT_EQ(legend.size(), 2u);
                    texts.insert(texts.end(), legend.begin(), legend.end());
                    ExpectApart(texts);
                }
}

TEST(TextRooms, ExtraXAxesMayFall)
{
    for (const int log : {0, 1}) {
        Scales chart;
        chart.m_XAxis.nStyle = chart.m_TXAxis.nStyle = 5;
        chart.m_aExtraXAxis[2].nStyle = chart.m_aExtraTXAxis[1].nStyle = 5;
        chart.m_aExtraXAxis[0].bLog = log;
        chart.m_aExtraXAxis[0].fMin = log ? 3.0f : 100.0f;
        chart.m_aExtraXAxis[0].fMax = 0;
        chart.Draw();
        std::vector<std::pair<LONG, double>> labels; // from left to right
        for (const HotSpot& spot : chart.m_HotSpots.aLabels)
            if (spot.nType == CQHS_XAXISLABEL) labels.emplace_back(spot.rcArea.left, chart.m_HotSpots.adLabelValues[std::size_t(spot.nData2)]);
        std::sort(labels.begin(), labels.end());
        ASSERT_GE(labels.size(), 4u);
        EXPECT_NEAR(labels.front().second, log ? 1000 : 100, 1e-6);
        EXPECT_NEAR(labels.back().second, log ? 1 : 0, 1e-6);
    }
}

TEST(TextRooms, TitlesOfAGroupStandSideBySide)
{
    Drawn<Graph> chart({1, 2, 3, 4, 5, 6}, 3);
    chart.m_aSubsetsPerAxis = {1, 1, 1};
    chart.m_aAxisGroupSizes = {3};
    for (int axis = 0; axis < 3; ++axis) chart.m_aYAxis[axis].nStyle = 1; // a title, but no labels
    chart.Draw();
    const std::vector<RECT> titles = chart.Spots(chart.m_HotSpots.aLabels, {CQHS_YAXISTITLE});
    ASSERT_EQ(titles.size(), 3u);
    ExpectApart(titles);
}

TEST(TextRooms, TableBelowALogarithmicAxisFits)
{
    Drawn<Graph> chart({1, 10, 100, 1000, 7943.282f, 20000, 50000, 1e6f}, 1);
    chart.m_aYAxis[0].nLogMode = 2;
    chart.m_nGraphPlusTable.host = 2;
    chart.Draw();
    const std::vector<RECT> cells = chart.Spots(chart.m_HotSpots.aData, {CQHS_TABLECELL});
    ASSERT_EQ(cells.size(), 8u);
    ExpectApart(cells);
}

TEST(TextRooms, TableOfManyPointsHasItsNumbersApart)
{
    for (const int points : {17, 36, 61}) { // from 25 on only some have a label and a column
        SCOPED_TRACE(points);
        Drawn<Graph> chart({58500}, 1);
        chart.m_nPoints = points;
        for (int n = 1; n < points; ++n) chart.m_YData.aFloats.Add(float(58500 - 10 * n));
        chart.m_nGraphPlusTable.host = 2;
        chart.m_aSubsetLabels.Add(L"A");
        chart.Draw();
        const std::vector<RECT> cells = chart.Spots(chart.m_HotSpots.aData, {CQHS_TABLECELL});
        ASSERT_GE(cells.size(), 8u);
        ExpectApart(cells);
    }
}

TEST(TextRooms, NumbersOfATableStandHalfALetterApart)
{
    Drawn<Graph> chart({100000}, 1);
    chart.m_nPoints = 12;
    for (int n = 1; n < 12; ++n) chart.m_YData.aFloats.Add(float(100000 + n));
    chart.m_nGraphPlusTable.host = chart.m_Look.host.nNumericPrecision = 2;
    ASSERT_TRUE(chart.Reinitialize());
    ASSERT_TRUE(chart.ResetImage(0, 760, 500));
    const std::vector<RECT> cells = chart.Spots(chart.m_HotSpots.aData, {CQHS_TABLECELL});
    ASSERT_EQ(cells.size(), 12u);
    for (std::size_t n = 1; n < cells.size(); ++n) EXPECT_GE(cells[n].left - cells[n - 1].right, 4) << n;
}
