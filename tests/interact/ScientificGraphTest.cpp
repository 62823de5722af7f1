#include "interact/DataCursor.h"
#include "tests/interact/HostedChart.h"

#include <gtest/gtest.h>

namespace {

// A scientific graph of 100 points along X from 0 to 99.
struct Scientific : HostedChart {
    Scientific() : HostedChart(CQO_SGRAPH)
    {
        BaseGrph& chart = Graph2D();
        chart.m_nSubsets = 1;
        chart.m_nPoints = 100;
        chart.m_aSubsetsPerAxis = {1};
        std::vector<float> x(100), y(100);
        for (std::size_t n = 0; n < x.size(); ++n) {
            x[n] = float(n);
            y[n] = float(n % 7 + 1);
        }
        chart.m_XData.aFloats.SetFromBuffer(x.data(), 100);
        chart.m_YData.aFloats.SetFromBuffer(y.data(), 100);
        chart.m_XData.dNullValue = chart.m_YData.dNullValue = -1;
    }
    BaseGrph& Graph2D() const { return static_cast<BaseGrph&>(*App().m_Charts.Find(Handle())); }
};

} // namespace

TEST(ScientificMenu, DrawsOnceForAChange)
{
    Scientific host;
    host.Graph2D().m_Menu.bAllowStep = 1;
    host.Draw();
    host.Send(WM_COMMAND, 53031);
    EXPECT_EQ(host.Graph2D().m_anPlottingMethod[0].inForce, 21);
    EXPECT_EQ(std::count(host.notes.begin(), host.notes.end(), CQN_MENUCOMMAND), 1);
    host.Send(WM_COMMAND, 53031);
    EXPECT_EQ(std::count(host.notes.begin(), host.notes.end(), CQN_MENUCOMMAND), 1);
}

TEST(ScientificCursor, TakesTheZoomAlong)
{
    Scientific host;
    BaseGrph& chart = host.Graph2D();
    chart.m_Zoom.nMode = 3;
    chart.m_Scroll.bXZoomBar = 1;
    chart.m_Cursor.nMode = 1;
    host.Draw();
    chart.m_Zoom.bZoomed = 1;
    chart.m_XScale.dZoomMin = 20;
    chart.m_XScale.dZoomMax = 40;
    chart.m_aYScale[AxisPos{0}].dZoomMin = 0;
    chart.m_aYScale[AxisPos{0}].dZoomMax = 8;
    chart.ReinitializeCustoms();
    CQresetimage(host.Handle(), 0, 0);
    const auto moveTo = [&](int point) {
        chart.m_Cursor.nCurPoint = point - 1;
        host.notes.clear();
        chart.MoveCursor(kNextPoint);
    };
    moveTo(30);
    EXPECT_FALSE(host.HasNote(CQN_HSCROLL)) << "in view";
    moveTo(41);
    EXPECT_TRUE(host.HasNote(CQN_HSCROLL));
    EXPECT_GT(chart.m_XScale.dMax, 41);
    EXPECT_LT(chart.m_XScale.dMin, 41);
    EXPECT_NEAR(chart.m_XScale.dMax - chart.m_XScale.dMin, 20, 0.01);
    moveTo(5);
    EXPECT_LT(chart.m_XScale.dMin, 5);
    EXPECT_GT(chart.m_XScale.dMax, 5);
}

// The host answers inside a pass, and while labels are measured for it.
TEST(ScientificGraph, SurvivesWhatAHostDoesInALabelRequest)
{
    const std::function<void(int)> answers[] = {
        [](int h) { CQdestroy(h); },
        [](int h) { CQresetimage(h, 0, 0); },
        [](int h) {
            CQnset(h, CQP_nPOINTS, 2);
            CQreinitialize(h);
        },
    };
    for (const auto& answer : answers)
        for (int kind = 0; kind < 6; ++kind) {
            SCOPED_TRACE(kind);
            Scientific host;
            BaseGrph& chart = host.Graph2D();
            chart.m_XAxis.bLabelRequest = 1;
            chart.m_abExtraXLabelRequest[0] = 1;
            chart.m_aExtraXAxis[0].nStyle = 0;
            chart.m_XAxis.nLogMode = kind % 3 == 1 ? 2 : 1;
            chart.m_DateAxis.nMode = kind % 3 == 2;
            chart.m_nPointLabelOrientation.host = kind / 3;
            for (int n = 0; n < chart.m_nPoints; ++n) chart.m_XData.SetAt(n, n + (chart.m_DateAxis.nMode ? 40001 : 1));
            CQreinitialize(host.Handle());
            int requests = 0;
            host.Answer = [&](int code) {
                if (code == CQN_CUSTOMLABEL && ++requests == 2) answer(host.Handle());
            };
            CQresetimage(host.Handle(), 0, 0);
            EXPECT_GE(requests, 2);
        }
}
