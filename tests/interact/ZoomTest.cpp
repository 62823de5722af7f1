#include "interact/HotSpots.h"
#include "tests/interact/HostedChart.h"

#include <gtest/gtest.h>

#include <clocale>

namespace {

// The place of values in the window, on the axis at a position.
POINT PlaceOf(HostedChart& host, double x, double y, int nAxis = 0)
{
    int px = 0, py = 0;
    EXPECT_TRUE(CQconvpixeltograph(host.Handle(), &nAxis, &px, &py, &x, &y, 0, 0, 1));
    return {px, py};
}

} // namespace

TEST(Zoom, ShowsThePointsAndValuesInTheBox)
{
    HostedChart host;
    Graph& chart = host.Chart();
    host.SetData(2, 60);
    chart.m_Zoom.nMode = 3;
    host.Draw();
    host.DragMouse(PlaceOf(host, 9.6, 16), PlaceOf(host, 20.4, 12));
    EXPECT_TRUE(chart.m_Zoom.bZoomed);
    EXPECT_EQ(chart.m_Scroll.nFirstPoint, 10);
    EXPECT_EQ(chart.m_pPointsShown->GetSize(), 11);
    EXPECT_NEAR(chart.m_aYScale[AxisPos{}].dMin, 12, 0.1);
    EXPECT_NEAR(chart.m_aYScale[AxisPos{}].dMax, 16, 0.1);
    const auto zoomed = std::find(host.notes.begin(), host.notes.end(), CQN_ZOOMED);
    ASSERT_NE(zoomed, host.notes.end());
    EXPECT_EQ(host.notes.back(), CQN_LBUTTONUP) << "the zoom comes first";

    host.DragMouse(PlaceOf(host, 11.6, 15), PlaceOf(host, 14.4, 13)); // further in
    EXPECT_EQ(chart.m_Scroll.nFirstPoint, 12);
    EXPECT_EQ(chart.m_pPointsShown->GetSize(), 3);
    host.notes.clear();
    host.DragMouse(PlaceOf(host, 12.2, 15), PlaceOf(host, 13.8, 13));
    EXPECT_FALSE(host.HasNote(CQN_ZOOMED)) << "too few points";

    host.Send(WM_KEYDOWN, 'Z');
    EXPECT_TRUE(host.HasNote(CQN_UNZOOMED));
    EXPECT_EQ(chart.m_pPointsShown->GetSize(), 60);
    EXPECT_EQ(chart.m_nPointsToGraph.host, 0) << "a growing chart goes on showing all";
}

TEST(Zoom, ReportsTheBoxToTheHost)
{
    HostedChart host;
    Graph& chart = host.Chart();
    host.SetData(1, 60);
    chart.m_Zoom.nMode = 3;
    chart.m_Zoom.nStyle = 2;
    host.Draw();
    host.DragMouse(PlaceOf(host, 30, 15), PlaceOf(host, 20, 12)); // a line from high to low ends
    EXPECT_FALSE(chart.m_Zoom.bZoomed);
    EXPECT_EQ(host.notes.back(), CQN_ZOOMED);
    double x = 0;
    CQvgetW(host.Handle(), CQP_dZOOMMAXX, &x);
    EXPECT_NEAR(x, 30, 0.2);
    CQvgetW(host.Handle(), CQP_dZOOMMINX, &x);
    EXPECT_NEAR(x, 20, 0.2);
    host.notes.clear();
    host.DragMouse({300, 200}, {300, 200});
    EXPECT_FALSE(host.HasNote(CQN_ZOOMED)) << "a click";

    chart.m_Zoom.nMode = 2; // Y alone
    host.Draw();
    host.DragMouse(PlaceOf(host, 20, 15), PlaceOf(host, 30, 12));
    CQvgetW(host.Handle(), CQP_dZOOMMINX, &x);
    EXPECT_EQ(x, 0.5) << "the whole axis";
}

TEST(Zoom, ShowsTheBoxThatTheHostAccepts)
{
    for (const unsigned type : {CQO_GRAPH, CQO_SGRAPH})
        for (const int lower : {0, 1}) { // axis in which the box ends
            std::vector<double> ends[2];
            for (const int style : {0, 1}) {
                HostedChart host(type);
                BaseGrph& chart = static_cast<BaseGrph&>(*App().m_Charts.Find(host.Handle()));
                host.SetData(2, 60);
                chart.m_XData.aFloats.SetSize(120);
                for (int n = 0; n < 120; ++n) chart.m_XData.aFloats.SetAt(n, float(46380 + n % 60));
                chart.m_DateAxis.nMode = type == CQO_SGRAPH;
                chart.m_aSubsetsPerAxis = {1, 1};
                chart.m_nMultiAxesStyle = 1;
                chart.m_Zoom.nMode = 3;
                chart.m_Zoom.nStyle = style;
                host.Draw();
                for (const int inward : {0, 40}) { // a second box lies in the first
                    const RECT from = chart.m_aYScale[AxisPos{0}].rcBand, to = chart.m_aYScale[AxisPos{inward && !lower ? 0 : lower}].rcBand;
                    host.DragMouse({150 + inward, from.top + 20}, {450 - inward, to.bottom - 20});
                    if (style) CQnset(host.Handle(), CQP_bZOOMED, 1);
                    EXPECT_TRUE(chart.m_Zoom.bZoomed);
                    host.Draw();
                }
                for (const AxisScale* scale : {&chart.m_XScale, &chart.m_aYScale[AxisPos{0}], &chart.m_aYScale[AxisPos{1}]}) ends[style].insert(ends[style].end(), {scale->dMin, scale->dMax});
                ends[style].insert(ends[style].end(), {double(chart.PositionsInUse()), double(chart.m_Scroll.nFirstPoint), chart.m_afCurAxisProportions.GetAt(0)});
            }
            EXPECT_EQ(ends[0], ends[1]) << type << ' ' << lower;
        }
}

TEST(Zoom, SpansStackedAxes)
{
    HostedChart host;
    Graph& chart = host.Chart();
    host.SetData(3, 60);
    chart.m_aSubsetsPerAxis = {1, 1, 1};
    chart.m_nMultiAxesStyle = 1;
    chart.m_Zoom.nMode = 3;
    host.Draw();
    host.DragMouse(PlaceOf(host, 10, 14, 0), PlaceOf(host, 40, 14, 1));
    EXPECT_EQ(chart.PositionsInUse(), 2);
    EXPECT_NEAR(chart.m_aYScale[AxisPos{0}].dMax, 14, 0.2);
    EXPECT_NEAR(chart.m_aYScale[AxisPos{1}].dMin, 14, 0.2);
    EXPECT_LT(chart.m_aYScale[AxisPos{0}].dMin, 10.5);
    float sum = 0;
    for (const float share : chart.m_afCurAxisProportions) sum += share;
    EXPECT_NEAR(sum, 1, 0.01);

    chart.m_Zoom.nMode = 1; // X only
    CQnset(host.Handle(), CQP_bZOOMED, 0);
    host.Draw();
    host.DragMouse({200, 200}, {400, 210});
    EXPECT_EQ(chart.PositionsInUse(), 3);
    EXPECT_TRUE(chart.m_Zoom.bZoomed);
}

TEST(Drag, EndsWhenTheMouseIsTakenAway)
{
    HostedChart host;
    Graph& chart = host.Chart();
    host.SetData(1, 60);
    chart.m_Zoom.nMode = 3;
    host.Draw();
    host.Mouse(WM_LBUTTONDOWN, 200, 150);
    host.Mouse(WM_MOUSEMOVE, 300, 250);
    EXPECT_TRUE(CQnget(host.Handle(), CQP_bDRAGGING));
    ReleaseCapture(); // as a dialog that comes up does
    EXPECT_FALSE(CQnget(host.Handle(), CQP_bDRAGGING));
    host.notes.clear();
    host.Mouse(WM_LBUTTONUP, 300, 250);
    EXPECT_EQ(host.notes, (std::vector<int>{CQN_LBUTTONUP}));
    EXPECT_FALSE(chart.m_Zoom.bZoomed);
}

TEST(Drag, SharesTheHeightBetweenAxes)
{
    HostedChart host;
    Graph& chart = host.Chart();
    host.SetData(2, 60);
    chart.m_aSubsetsPerAxis = {1, 1};
    chart.m_nMultiAxesStyle = 1;
    chart.m_Drag.bAllowSeparators = 1;
    host.Draw();
    const RECT upper = chart.m_aYScale[AxisPos{0}].rcBandOuter, band = chart.m_aYScale[AxisPos{0}].rcBand;
    const int y = band.bottom + 2;
    host.DragMouse({300, y}, {300, (upper.top + upper.bottom) / 2});
    EXPECT_TRUE(host.HasNote(CQN_AXESRESIZEDHOST));
    EXPECT_FALSE(host.HasNote(CQN_LBUTTONUP));
    EXPECT_NEAR(chart.m_afCurAxisProportions.GetAt(0), 0.25, 0.03);
    EXPECT_NEAR(chart.m_afCurAxisProportions.GetAt(0) + chart.m_afCurAxisProportions.GetAt(1), 1, 1e-5);
    const int after = chart.m_aYScale[AxisPos{0}].rcBand.bottom;
    host.DragMouse({300, after + 2}, {300, 0});
    EXPECT_GT(chart.m_afCurAxisProportions.GetAt(0), 0.08) << "no axis vanishes";
}

TEST(Drag, WritesThePlaceInFrontOfAText)
{
    HostedChart host;
    Graph& chart = host.Chart();
    host.SetData(1, 60);
    host.Draw();
    chart.m_GraphAnnotations.bMovable = 1;
    chart.m_GraphAnnotations.aType = {37};
    const struct {
        const wchar_t *before, *prefix, *rest;
    } texts[] = {{L"Peak", L"|H", L"|Peak"}, {L"|H1|2|A|B", L"|H", L"|A|B"}, {L"|sNote", L"|V", L"|Note"}, {L"|V1|2|", L"|V", L"|"}, {L"", L"|H", L"|"}, {L"A|B", L"|H", L"|A|B"},
                 {L"|a300|Up", L"|H", L"||a300|Up"}, {L"|H1|2||a300|Up", L"|H", L"||a300|Up"}};
    for (const auto& text : texts) {
        chart.m_GraphAnnotations.aText.SetAtGrow(0, text.before);
        host.Mouse(WM_MOUSEMOVE, 300, 200);
        chart.m_HotSpots.aData.Add({{290, 190, 310, 210}, CQHS_ANNOTATION, 0, 0});
        host.DragMouse({300, 200}, {300, 200});
        EXPECT_EQ(chart.m_GraphAnnotations.aText.GetStringAt(0), text.before) << "a click is no move";
        std::setlocale(LC_ALL, "German"); // as the host may do
        host.DragMouse({300, 200}, {320, 220});
        std::setlocale(LC_ALL, "C");
        const std::wstring now = chart.m_GraphAnnotations.aText.GetStringAt(0);
        double x = 0, y = 0;
        int axis = 0, px = 320, py = 220;
        CQconvpixeltograph(host.Handle(), &axis, &px, &py, &x, &y, 0, 0, 0);
        wchar_t place[80];
        swprintf(place, 80, L"%.15g|%.15g", x, y);
        EXPECT_EQ(now, std::wstring(text.prefix) + place + text.rest);
        EXPECT_EQ(host.notes.back(), CQN_ANNOTATIONMOVED);
    }
}

TEST(BackToBack, MouseReachesBothSides)
{
    HostedChart host;
    Graph& chart = host.Chart();
    host.SetData(2, 8);
    chart.m_anPlottingMethod[0].host = 32;
    chart.m_GraphAnnotations.bAlwaysShow = chart.m_GraphAnnotations.bMovable = chart.m_GraphAnnotations.bHotSpots = 1;
    chart.m_GraphAnnotations.aType = {37};
    chart.m_GraphAnnotations.aX = {4};
    chart.m_GraphAnnotations.aY = {14};
    chart.m_GraphAnnotations.aText.SetAtGrow(0, L"Note");
    host.Draw();
    const auto note = [&] {
        const auto spot = std::ranges::find(chart.m_HotSpots.aData, CQHS_ANNOTATION, &HotSpot::nType);
        const RECT rc = spot == chart.m_HotSpots.aData.end() ? RECT{} : ToClient(chart, spot->rcArea);
        return POINT{(rc.left + rc.right) / 2, (rc.top + rc.bottom) / 2};
    };
    const RECT plot = ToClient(chart, chart.m_rcPlot);
    const int middle = (plot.left + plot.right) / 2, quarter = (plot.right - plot.left) / 4;
    for (const int x : {middle - quarter, middle + quarter}) {
        const POINT from = note();
        host.Mouse(WM_MOUSEMOVE, from.x, from.y);
        host.DragMouse(from, {x, 200});
        EXPECT_NEAR(note().x, x, 25);
    }

    chart.m_GraphAnnotations.bMovable = 0;
    chart.m_Zoom.nMode = 3;
    const AxisScale& scale = chart.m_aYScale[AxisPos{}];
    const double lowest = scale.dMin, half = (scale.dMin + scale.dMax) / 2;
    host.DragMouse({middle - quarter, plot.top + 20}, {middle + quarter, plot.bottom - 20});
    EXPECT_DOUBLE_EQ(scale.dMin, lowest);
    EXPECT_NEAR(scale.dMax, half, 0.1);
}
