#include "interact/PlotRepaint.h"
#include "interact/ScrollStep.h"
#include "tests/interact/HostedChart.h"

#include <gtest/gtest.h>

TEST(Scrolling, PagesOfPoints)
{
    HostedChart host;
    Graph& chart = host.Chart();
    host.SetData(1, 1000);
    chart.m_nPointsToGraph.host = 50;
    host.Draw();
    const auto first = [&] { return chart.m_Scroll.nFirstPoint; };
    const struct {
        UINT nCode;
        int nPos, nFirst;
    } steps[] = {{SB_LINEDOWN, 0, 2}, {SB_PAGEDOWN, 0, 52}, {SB_PAGEUP, 0, 2}, {SB_THUMBTRACK, 400, 2}, {SB_THUMBPOSITION, 400, 400}, {SB_BOTTOM, 0, 951}, {SB_TOP, 0, 1}, {SB_THUMBPOSITION, 60000, 1}};
    for (const auto& step : steps) {
        host.Send(WM_HSCROLL, MAKEWPARAM(step.nCode, step.nPos));
        EXPECT_EQ(first(), step.nFirst) << step.nCode << ' ' << step.nPos;
        EXPECT_EQ(chart.m_pPointsShown->GetAt(0), unsigned(step.nFirst - 1));
    }
    host.notes.clear();
    host.Send(WM_HSCROLL, SB_PAGEUP);
    EXPECT_EQ(host.notes, (std::vector<int>{CQN_HSCROLL})) << "nothing to pass on at the end of the bar";
    host.Send(WM_HSCROLL, SB_LINEDOWN);
    EXPECT_EQ(host.notes.back(), WM_HSCROLL);
    host.Send(WM_VSCROLL, SB_LINEDOWN);
    EXPECT_EQ(host.notes.back(), WM_HSCROLL) << "no subsets to scroll";
}

TEST(Scrolling, ManyPointsShareAPosition)
{
    HostedChart host;
    Graph& chart = host.Chart();
    host.SetData(1, 100000);
    chart.m_nPointsToGraph.host = 100;
    host.Draw();
    EXPECT_EQ(chart.m_Scroll.nPointPositions, 24976);
    for (const auto& [pos, first] : {std::pair{2, 5}, {24975, 99897}, {24976, 99901}, {1, 1}}) {
        host.Send(WM_HSCROLL, MAKEWPARAM(SB_THUMBPOSITION, pos));
        EXPECT_EQ(chart.m_Scroll.nFirstPoint, first);
    }
    host.Send(WM_HSCROLL, SB_PAGEDOWN);
    EXPECT_EQ(GetScrollPos(host.Window(), SB_HORZ), 26);
}

TEST(Scrolling, HostMayChangeOrCancelAStep)
{
    HostedChart host;
    Graph& chart = host.Chart();
    host.SetData(12, 5);
    chart.m_Look.host.nScrollingSubsets = 3;
    host.Draw();
    int code = -1, pos = 0;
    host.Answer = [&](int note) {
        if (note != CQN_VSCROLL) return;
        chart.m_nScrollCode = code;
        chart.m_nScrollPos = pos;
    };
    host.Send(WM_VSCROLL, SB_LINEDOWN);
    EXPECT_EQ(chart.m_nSubsetScrollPos, 1) << "cancelled";
    code = SB_LINEDOWN, pos = 4;
    host.Send(WM_VSCROLL, SB_PAGEDOWN);
    EXPECT_EQ(chart.m_nSubsetScrollPos, 5);
    code = SB_THUMBPOSITION, pos = 4000;
    host.Send(WM_VSCROLL, SB_LINEDOWN);
    EXPECT_EQ(chart.m_nSubsetScrollPos, 10) << "the last page";
    EXPECT_EQ(chart.m_pSubsetsShown->GetAt(0), 9u);
}

// Longer numbers at the Y axis leave the point labels a little less room.
TEST(Scrolling, LeavesPointLabelsAsTheyAre)
{
    for (int width = 556; width < 580; width += 3) { // where they just fit on two rows
        HostedChart host(CQO_GRAPH, width, 300);
        Graph& chart = host.Chart();
        host.SetData(1, 12);
        for (int n = 0; n < 12; ++n) chart.m_YData.aFloats.SetAt(n, float(n * 100));
        CQvsetW(host.Handle(), CQP_szaPOINTLABELS, L"January\tFebruary\tMarch\tApril\tMay\tJune\tJuly\tAugust\tSeptember\tOctober\tNovember\tDecember", 12);
        CQnset(host.Handle(), CQP_bFIXEDFONTSIZE, 1);
        CQnset(host.Handle(), CQP_bYZOOMBAR, 1);
        chart.m_Zoom.nMode = 2;
        host.Draw();
        host.DragMouse({width / 2, 200}, {width / 2 + 50, 230});
        const bool upright = chart.m_TextSizes.bLabelsVertical;
        const LONG left = chart.m_rcPlot.left;
        host.Send(WM_VSCROLL, SB_TOP);
        EXPECT_GT(chart.m_rcPlot.left, left);
        EXPECT_EQ(chart.m_TextSizes.bLabelsVertical, upright) << width;
    }
}

TEST(Wheel, AddsUpSmallTurns)
{
    HostedChart host;
    Graph& chart = host.Chart();
    host.SetData(1, 1000);
    chart.m_nPointsToGraph.host = 50;
    host.Draw();
    const auto turn = [&](int delta) {
        EXPECT_EQ(host.Send(WM_MOUSEWHEEL, MAKEWPARAM(0, delta)), 0);
        return chart.m_Scroll.nFirstPoint;
    };
    EXPECT_EQ(turn(-120), 6);
    EXPECT_EQ(turn(-80), 6);
    EXPECT_EQ(turn(-80), 11);
    EXPECT_EQ(turn(40), 11) << "the other way begins anew";
    EXPECT_EQ(turn(100), 6);
    chart.m_nWheelMode = 2;
    host.notes.clear();
    EXPECT_EQ(turn(-120), 6);
    EXPECT_TRUE(host.notes.empty());
}

TEST(Scrolling, APageOfTheHostOutlivesANewSize)
{
    for (const int refresh : {0, 1}) {
        HostedChart host;
        host.SetData(12, 100);
        host.Chart().m_bAutoRefresh = refresh;
        host.Chart().m_nPointsToGraph.host = 10;
        host.Chart().m_Look.host.nScrollingSubsets = 3;
        host.Draw();
        CQnset(host.Handle(), CQP_nFIRSTPOINT, 51);
        CQnset(host.Handle(), CQP_nSUBSETSCROLLPOS, 6);
        MoveWindow(host.Window(), 0, 0, 500, 300, TRUE);
        EXPECT_EQ(host.Chart().m_Picture.nOutputWidth, host.Chart().GetChartRect().right) << "places are those of the new size at once";
        UpdateWindow(host.Window());
        if (!refresh) CQreinitialize(host.Handle());
        EXPECT_EQ(host.Chart().m_Scroll.nFirstPoint, 51);
        EXPECT_EQ(GetScrollPos(host.Window(), SB_HORZ), 51);
        EXPECT_EQ(GetScrollPos(host.Window(), SB_VERT), 6);
    }
}

TEST(Scrolling, APageOfSubsetsHasTheirAxisAndRoom)
{
    for (const auto& methods : {std::pair{0u, 1000u}, std::pair{3u, 1u}}) { // the second on the right; bars after areas, which reach the ends of the plot
        HostedChart host;
        Graph& chart = host.Chart();
        host.SetData(2, 5);
        chart.m_aSubsetPlottingMethods = {methods.first, methods.second};
        chart.m_Look.host.nScrollingSubsets = 1;
        host.Draw();
        host.Send(WM_VSCROLL, SB_LINEDOWN);
        const double right = chart.m_aRYScale[AxisPos{0}].dScale, x = chart.m_XScale.dScale;
        host.Draw();
        EXPECT_EQ(right, chart.m_aRYScale[AxisPos{0}].dScale);
        EXPECT_EQ(x, chart.m_XScale.dScale);
    }
}

// In rows that need another line, beside the plot, and for the names of points below one that gets narrower.
TEST(Scrolling, APageOfSubsetsHasRoomForItsNames)
{
    for (const LegendSide side : {kLegendTop, kLegendRight})
        for (const LegendArrangement arrangement : {kCompactLegend, kLegendInBand, kLegendBesideBand}) {
            HostedChart host;
            Graph& chart = host.Chart();
            host.SetData(4, 5);
            for (const wchar_t* name : {L"Oslo", L"Rome", L"Southern region with all its islands and harbours", L"Northern region with all its islands and harbours"}) chart.m_aSubsetLabels.Add(name);
            for (int n = 0; n < 5; ++n) chart.m_aPointLabels.Add(L"September");
            chart.m_Legend.nStyle = side;
            chart.m_Legend.nArrangement = arrangement;
            chart.m_Look.host.nScrollingSubsets = 2;
            host.Draw();
            host.Send(WM_VSCROLL, SB_PAGEDOWN);
            const RECT plot = chart.m_rcPlot;
            host.Draw();
            EXPECT_TRUE(EqualRect(&plot, &chart.m_rcPlot)) << side << ' ' << arrangement;
        }
}

TEST(Scrolling, RepaintsTheNamesBesideTheTable)
{
    HostedChart host;
    host.SetData(4, 5);
    host.Chart().m_nGraphPlusTable.host = 2;
    host.Draw();
    InvalidateTableArea(host.Chart());
    RECT repainted{};
    GetUpdateRect(host.Window(), &repainted, FALSE);
    EXPECT_EQ(repainted.left, 0);
}

// A window that shows the chart hears what to repaint and what was scrolled, and holds the mouse for it.
TEST(HostWindow, StandsInForTheChart)
{
    HostedChart shown, host;
    Graph& chart = shown.Chart();
    shown.SetData(1, 100);
    chart.m_nPointsToGraph.host = 10;
    chart.m_Zoom.nMode = 3;
    shown.Draw();
    host.Draw();
    chart.m_hWndHost = host.Parent();
    shown.Send(WM_HSCROLL, SB_PAGEDOWN);
    EXPECT_EQ(host.notes, (std::vector<int>{CQN_HSCROLL, WM_HSCROLL}));
    EXPECT_GT(host.nRepaints, 0);
    EXPECT_FALSE(shown.HasNote(CQN_HSCROLL));
    shown.Mouse(WM_LBUTTONDOWN, 200, 150);
    EXPECT_TRUE(shown.HasNote(CQN_LBUTTONDOWN)) << "clicks go to the parent";
    EXPECT_EQ(GetCapture(), host.Parent());
    CQdestroy(shown.Handle());
    EXPECT_FALSE(GetCapture());
}
