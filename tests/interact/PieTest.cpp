#include "charts/pie/PieChart.h"
#include "interact/HotSpots.h"
#include "render/MetafileObjects.h"
#include "tests/interact/HostedChart.h"

#include <gtest/gtest.h>

namespace {

struct HostedPie : HostedChart {
    explicit HostedPie(int nWidth = 600, int nHeight = 400) : HostedChart(CQO_PIECHART, nWidth, nHeight) { Pie().m_HotSpots.bDataPoints = 1; }
    PieChart& Pie() const { return static_cast<PieChart&>(*App().m_Charts.Find(Handle())); }
    bool IsOut(std::size_t nSlice) const { return Pie().m_aSlices[nSlice].dExplodeX != 0; }
    POINT MiddleOf(const CHotSpotArray& spots, int n) const
    {
        const RECT rc = spots.GetAt(n).rcArea;
        return ToClient(Pie(), POINT{(rc.left + rc.right) / 2, (rc.top + rc.bottom) / 2});
    }
};

} // namespace

TEST(PieInput, ScrollsThroughItsSubsets)
{
    HostedPie host;
    PieChart& pie = host.Pie();
    pie.m_nSubsets = 3;
    pie.m_XData.aFloats = {1, 2, 3, 4, 8, 7, 6, 5, 1, 1, 1, 1};
    host.Draw();
    EXPECT_EQ(pie.m_aSlices[0].dValue, 1);
    host.Send(WM_VSCROLL, SB_LINEDOWN);
    EXPECT_EQ(pie.m_aSlices[0].dValue, 8);
    EXPECT_EQ(host.notes.front(), CQN_VSCROLL);
    EXPECT_EQ(host.notes.back(), WM_VSCROLL);
    host.Send(WM_MOUSEWHEEL, MAKEWPARAM(0, -WHEEL_DELTA));
    host.Send(WM_MOUSEWHEEL, MAKEWPARAM(0, -WHEEL_DELTA));
    EXPECT_EQ(pie.m_nSubsetScrollPos, 3);
    host.Answer = [&](int nCode) { if (nCode == CQN_VSCROLL) pie.m_nScrollCode = -1; };
    host.Send(WM_VSCROLL, SB_TOP);
    EXPECT_EQ(pie.m_nSubsetScrollPos, 3) << "the host said no";
}

TEST(PieInput, ADoubleClickPullsASliceOutAndPutsItBack)
{
    for (const int mode : {1, 2}) {
        HostedPie host;
        PieChart& pie = host.Pie();
        pie.m_nSubsets = 2;
        pie.m_XData.aFloats = {1, 2, 3, 4, 8, 7, 6, 5};
        pie.m_nDoubleClickExplode = mode;
        host.Draw();
        const auto click = [&] {
            const POINT pt = host.MiddleOf(pie.m_HotSpots.aPointLabels, 1);
            host.Mouse(WM_LBUTTONDBLCLK, pt.x, pt.y);
        };
        click();
        EXPECT_TRUE(host.IsOut(1));
        host.Send(WM_VSCROLL, SB_BOTTOM);
        EXPECT_EQ(host.IsOut(1), mode == 1) << "with 2 each subset has its own";
        host.Send(WM_VSCROLL, SB_TOP);
        click();
        EXPECT_FALSE(host.IsOut(1));
    }
}

TEST(PieInput, EachStepGivesThePictureOfANewChart)
{
    HostedPie host(300, 200);
    PieChart& pie = host.Pie();
    pie.m_nSubsets = 2;
    pie.m_XData.aFloats = {1, 2, 0, 0, 4, 3, 2, 1};
    pie.m_bShowPieLegend = pie.m_bFixedFontSize = pie.m_nDoubleClickExplode = 1;
    host.Draw();
    const auto compare = [&](const char* step) {
        const auto picture = GetPictureWords(pie.m_Picture.hPicture);
        host.Draw();
        EXPECT_EQ(picture, GetPictureWords(pie.m_Picture.hPicture)) << step;
    };
    host.Send(WM_VSCROLL, SB_LINEDOWN);
    compare("the legend lists all four slices");
    const POINT pt = host.MiddleOf(pie.m_HotSpots.aPointLabels, 1);
    host.Mouse(WM_LBUTTONDBLCLK, pt.x, pt.y);
    EXPECT_TRUE(host.IsOut(1));
    compare("texts make room for a slice pulled out");
}

TEST(PieInput, GroupedSlicesAreFoundInTheirLine)
{
    HostedPie host;
    PieChart& pie = host.Pie();
    pie.m_XData.aFloats = {50, 1, 48, 1};
    pie.m_aPointLabels.SetFromBuffer(L"A\tB, b, and b\tC\tD", 4);
    pie.m_nGroupPercent.host = 1;
    pie.m_HotSpots.bPointLabels = 1;
    host.Draw();
    std::vector<int> points;
    for (int n = 0; n < pie.m_HotSpots.aPointLabels.GetSize(); ++n) {
        const POINT pt = host.MiddleOf(pie.m_HotSpots.aPointLabels, n);
        points.push_back(HitTest(pie, pt).nData1);
    }
    EXPECT_EQ(points, (std::vector<int>{0, 2, 999, 1, 3}));
    const RECT plot = pie.m_rcPlot;
    EXPECT_EQ(HitTest(pie, {(plot.left + plot.right) / 2 - 20, (plot.top + plot.bottom) / 2}).nType, CQHS_DATAPOINT);
}

TEST(PieInput, TheMenuGathersSlices)
{
    HostedPie host;
    PieChart& pie = host.Pie();
    pie.m_XData.aFloats = {50, 2, 46, 2};
    host.Draw();
    host.Send(WM_COMMAND, 53060); // 3% and Under
    EXPECT_EQ(pie.m_nGroupPercent.inForce, 3);
    EXPECT_EQ(pie.m_aSlices.size(), 3u);
    EXPECT_TRUE(host.HasNote(CQN_MENUCOMMAND));
}
