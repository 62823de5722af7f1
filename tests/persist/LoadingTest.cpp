#include "charts/graph/Graph.h"
#include "charts/sgraph3d/SGraph3D.h"
#include "core/ChartState.h"
#include "core/ChartTypes.h"
#include "core/Module.h"
#include "include/cqplot.h"
#include "tests/persist/WrittenState.h"

#include <gtest/gtest.h>


namespace {

struct TestGraph {
    TestGraph() { chart.SetDefaults(); }
    Graph chart;
};

} // namespace

TEST(Loading, LengthsAreNotBelieved)
{
    const RECT place{0, 0, 400, 300};
    for (const int type : kWrittenTypes) {
        const int hChart = CQcreate(unsigned(type), 0, &place, nullptr, 1);
        RBaseEnt& chart = *App().m_Charts.Find(hChart);
        const std::vector<BYTE> before = StoreState(chart);
        for (const unsigned version : {6102u, 5000u}) {
            std::vector<CLengthPlace> lengths;
            const std::vector<BYTE> state = WriteState(type, version, &lengths);
            for (const auto& [at, width] : lengths) {
                std::vector<BYTE> damaged = state;
                std::fill_n(&damaged[at], width, BYTE(0xFF));
                if (width == 1) damaged[at] = 254; // characters; 255 stands for a longer length
                ASSERT_FALSE(LoadState(chart, damaged)) << type << " " << version << " " << at;
            }
            for (std::size_t length = 0; length < state.size(); length += 97) ASSERT_FALSE(LoadState(chart, std::span(state).first(length))) << type << " " << length;
        }
        EXPECT_EQ(StoreState(chart), before);
        CQdestroy(hChart);
    }
}

// Each refused state leaves the chart as it was.
TEST(Loading, DamagedStatesChangeNothing)
{
    TestGraph source, target;
    source.chart.m_strMainTitle = L"Other";
    source.chart.m_YData.aFloats = {1, 2, 3};
    const std::vector<BYTE> state = StoreState(source.chart), before = StoreState(target.chart);
    for (std::size_t length = 0; length < state.size(); length += length < 700 ? 7 : 397)
        ASSERT_FALSE(LoadState(target.chart, std::span(state).first(length))) << length;
    EXPECT_EQ(StoreState(target.chart), before);

    for (std::size_t at = 20; at + 4 < state.size(); at += at < 1500 ? 4 : 401) { // huge lengths, and huge values
        std::vector<BYTE> damaged = state;
        for (std::size_t n = 0; n < 4; ++n) damaged[at + n] = n < 3 ? 0xFF : 0x7F;
        if (!LoadState(target.chart, damaged)) {
            ASSERT_EQ(StoreState(target.chart), before) << at;
        } else {
            ASSERT_TRUE(LoadState(target.chart, before));
        }
    }
}

TEST(Loading, PartialStatesLeaveTheData)
{
    TestGraph source, target;
    source.chart.m_strMainTitle = L"Other";
    source.chart.m_YData.aFloats = {1, 2, 3};
    source.chart.m_aSubsetsPerAxis = {1, 3};
    target.chart.m_YData.aFloats = {4, 5};
    target.chart.m_aSubsetLabels.SetAtGrow(0, L"Mine");
    ASSERT_TRUE(LoadState(target.chart, StoreState(source.chart, StateKind::partial), StateKind::partial));
    EXPECT_EQ(target.chart.m_strMainTitle, L"Other");
    EXPECT_EQ(target.chart.m_YData.aFloats.GetSize(), 2);
    EXPECT_EQ(target.chart.m_aSubsetLabels.GetAt(0), L"Mine");
    EXPECT_EQ(target.chart.m_aSubsetsPerAxis.GetSize(), 2);
}

TEST(Loading, PartialStatesLeaveThePolygons)
{
    SGraph3D source, target;
    for (SGraph3D* chart : {&source, &target}) {
        chart->SetDefaults();
        chart->m_nPolyMode = 3;
    }
    source.m_View.nElevation = 20;
    source.m_nPoints = 50'000;
    target.m_Polygons.aRecords.resize(3);
    target.m_YData.aDoubles = {4, 5};
    ASSERT_TRUE(LoadState(target, StoreState(source, StateKind::partial), StateKind::partial));
    EXPECT_EQ(target.m_View.nElevation, 20);
    EXPECT_EQ(target.m_nPoints, 50'000) << "their data may follow";
    EXPECT_EQ(target.m_Polygons.aRecords.size(), 3u);
    EXPECT_EQ(target.m_YData.aDoubles.GetSize(), 2);
}

TEST(Loading, ResetChartsAreLikeNewOnes)
{
    const RECT place{0, 0, 400, 400};
    for (const auto& [type, window, create] : ChartTypes()) {
        const int hNew = CQcreate(unsigned(type), 0, &place, nullptr, 1), hChart = CQcreate(unsigned(type), 0, &place, nullptr, 1);
        CQszsetW(hChart, CQP_szMAINTITLE, L"Other");
        CQnset(hChart, CQP_nPOINTS, 77);
        CQnset(hChart, CQP_nGRIDLINECONTROL, 3);
        EXPECT_EQ(CQreset(hChart), 1);
        EXPECT_EQ(CQnget(hChart, CQP_nGRIDLINECONTROL), CQnget(hNew, CQP_nGRIDLINECONTROL)) << type;
        CQreinitialize(hNew);
        EXPECT_EQ(StoreState(*App().m_Charts.Find(hChart)), StoreState(*App().m_Charts.Find(hNew))) << type;
        CQdestroy(hNew);
        CQdestroy(hChart);
    }
    EXPECT_EQ(CQreset(12345), 0);
}

// Only its identifier tells that such a state holds nothing.
TEST(Loading, EmptyStates)
{
    TestGraph target;
    std::vector<BYTE> state = StoreState(target.chart);
    const std::vector<BYTE> before = state;
    state[15] = 0xF4;
    state.resize(20);
    EXPECT_TRUE(LoadState(target.chart, state));
    EXPECT_EQ(StoreState(target.chart), before);
}

TEST(Loading, HostsKeepTheirBuffers)
{
    TestGraph source, target;
    source.chart.m_YData.aFloats = {1, 2, 3};
    float buffer[]{7, 8};
    target.chart.m_YData.aFloats.AttachBuffer(buffer, 2);
    target.chart.m_YData.aFloats.m_dFillValue = 5;
    ASSERT_TRUE(LoadState(target.chart, StoreState(source.chart)));
    EXPECT_EQ(buffer[1], 2.0f);
    EXPECT_TRUE(target.chart.m_YData.aFloats.IsAttached());
    EXPECT_EQ(target.chart.m_YData.aFloats.m_dFillValue, 5.0);
}

// Drawing millions of cells that no data stand for would take minutes.
TEST(Loading, CountsAreBelievedAsFarAsThereAreData)
{
    TestGraph source, target;
    source.chart.m_nSubsets = source.chart.m_nPoints = INT_MAX;
    source.chart.m_XFound.nLabelExponent = INT_MIN;
    ASSERT_TRUE(LoadState(target.chart, StoreState(source.chart)));
    EXPECT_LE(target.chart.m_nSubsets, 5'000);
    EXPECT_EQ(target.chart.m_nPoints, 1);
    EXPECT_EQ(target.chart.m_XFound.nLabelExponent, 0);
    source.chart.m_nSubsets = 1;
    source.chart.m_nPoints = 100'000;
    source.chart.m_YData.aFloats.SetSize(100'000);
    ASSERT_TRUE(LoadState(target.chart, StoreState(source.chart)));
    EXPECT_EQ(target.chart.m_nPoints, 100'000);
}
