#include "tests/interact/HostedChart.h"

#include <gtest/gtest.h>

#include <set>

namespace {

constexpr int kWidth = 240, kHeight = 180;

// Everything that a user can do with mouse, wheel and keys, one after the other.
struct Session {
    HostedChart& host;
    std::set<int> seen;

    bool Alive()
    {
        seen.insert(host.notes.begin(), host.notes.end());
        return host.Exists();
    }
    // Lists are empty while tables and texts have no drawers.
    void AddSpot(int nType, int nData1)
    {
        if (Alive()) host.Chart().m_HotSpots.aData.Add({{110, 80, 130, 100}, nType, nData1, 0});
    }
    void DragFromSpot(int nType, int nData1)
    {
        AddSpot(nType, nData1);
        host.Mouse(WM_MOUSEMOVE, 120, 90);
        AddSpot(nType, nData1);
        host.DragMouse({120, 90}, {140, 110});
    }
    void Click(UINT nDown, UINT nUp, UINT nDouble)
    {
        for (const UINT message : {nDown, nUp, nDouble, nUp}) host.Mouse(message, 5, 5);
    }

    void Run()
    {
        for (const UINT message : {WM_SETFOCUS, WM_KILLFOCUS}) host.Send(message);
        Click(WM_LBUTTONDOWN, WM_LBUTTONUP, WM_LBUTTONDBLCLK);
        Click(WM_MBUTTONDOWN, WM_MBUTTONUP, WM_MBUTTONDBLCLK);
        if (Alive()) host.Chart().m_Dialogs.bAllowPopup = 0;
        Click(WM_RBUTTONDOWN, WM_RBUTTONUP, WM_RBUTTONDBLCLK);
        for (const int mode : {1, 2, 5}) {
            if (Alive()) host.Chart().m_Cursor.nMode = mode;
            for (const int key : {VK_RIGHT, VK_END, VK_HOME}) host.Send(WM_KEYDOWN, WPARAM(key));
        }
        for (const UINT code : {SB_PAGEDOWN, SB_ENDSCROLL})
            for (const UINT message : {WM_HSCROLL, WM_VSCROLL}) host.Send(message, code);
        for (const int delta : {-240, 240}) host.Send(WM_MOUSEWHEEL, MAKEWPARAM(0, delta));
        for (const int command : {53010, 53150, 53053}) host.Send(WM_COMMAND, WPARAM(command));
        for (const int style : {0, 1, 2}) {
            if (Alive()) host.Chart().m_Zoom.nStyle = style;
            if (Alive()) CQresetimage(host.Handle(), 0, 0);
            host.DragMouse({60, 75}, {200, 130});
        }
        host.Send(WM_KEYDOWN, 'Z');
        DragFromSpot(CQHS_TABLEANNOTATION, -1);
        DragFromSpot(CQHS_TABLEANNOTATION, -2);
        DragFromSpot(CQHS_TABLEANNOTATION, -3);
        DragFromSpot(CQHS_ANNOTATION, 0);
        if (!Alive()) return;
        for (const HotSpot& spot : host.Chart().m_HotSpots.aAxes) {
            const int y = (spot.rcArea.top + spot.rcArea.bottom) / 2;
            host.DragMouse({120, y}, {120, y + 20});
            break;
        }
        Alive();
    }
};

void Prepare(HostedChart& host, bool bStacked)
{
    Graph& chart = host.Chart();
    host.SetData(bStacked ? 2 : 6, 12);
    if (bStacked) chart.m_aSubsetsPerAxis = {1, 1};
    chart.m_nMultiAxesStyle = 1;
    chart.m_Look.host.nViewingStyle = 1; // monochrome
    chart.m_anPlottingMethod[0].host = CQPM_BAR;
    chart.m_Drag.bAllowSeparators = 1;
    chart.m_nPointsToGraph.host = 5;
    chart.m_Look.host.nScrollingSubsets = bStacked ? 0 : 3;
    chart.m_Zoom.nMode = 3;
    chart.m_Dialogs.bAllowCustomization = 0;
    chart.m_aYAxis[0].bLabelRequest = 1;
    chart.m_Input.bMousePointText = 1;
    chart.m_GraphAnnotations.bMovable = 1;
    chart.m_GraphAnnotations.aType = {37};
    chart.m_GraphAnnotations.aText.Add(L"A|B");
    TableAnnotation& table = chart.m_aTables[0];
    table.bShow = table.nRows = table.nColumns = table.nMovable = 1;
    table.nLocation = 16;
    table.rcBox = {80, 60, 160, 120};
    host.Draw();
}

} // namespace

// Every notification is answered in every way: nothing may crash, hang or stick to the mouse.
TEST(HostileHost, MayDoAnythingInANotification)
{
    const std::function<void(int)> answers[] = {
        [](int h) { CQdestroy(h); },
        [](int h) { CQreinitialize(h); },
        [](int h) {
            CQnset(h, CQP_nSUBSETS, 1);
            CQnset(h, CQP_nPOINTS, 2);
            CQreinitialize(h);
            CQresetimage(h, 0, 0);
        },
    };
    std::set<int> all;
    for (const bool stacked : {false, true}) {
        HostedChart calm(CQO_GRAPH, kWidth, kHeight);
        Prepare(calm, stacked);
        Session session{calm, {}};
        session.Run();
        for (const int code : session.seen)
            for (std::size_t n = 0; n < std::size(answers) && !all.contains(code); ++n) {
                SCOPED_TRACE(testing::Message() << std::hex << code << " answer " << n << " stacked " << stacked);
                HostedChart host(CQO_GRAPH, kWidth, kHeight);
                Prepare(host, stacked);
                host.Answer = [&, depth = 0](int note) mutable {
                    if (note != code || depth) return;
                    ++depth;
                    answers[n](host.Handle());
                    --depth;
                };
                Session{host, {}}.Run();
                EXPECT_FALSE(GetCapture());
                if (!host.Exists()) continue;
                EXPECT_FALSE(host.Chart().m_pDrag);
                EXPECT_FALSE(CQnget(host.Handle(), CQP_bDRAGGING));
            }
        all.merge(session.seen);
    }
    for (const int code : {CQN_CURSORCHANGED, CQN_LBUTTONDOWN, CQN_LBUTTONDBLCLK, CQN_SETFOCUS, CQN_KILLFOCUS, CQN_CUSTOMSAPPLIED, CQN_ZOOMED, CQN_UNZOOMED,
                           CQN_RBUTTONDOWN, CQN_MOUSEMOVE, CQN_RBUTTONDBLCLK, CQN_LBUTTONUP, CQN_RBUTTONUP, CQN_CURSORMOVED, CQN_MENUCOMMAND, CQN_KEYDOWN,
                           CQN_AXESRESIZEDHOST, CQN_CUSTOMLABEL, CQN_CUSTOMMENU, CQN_HSCROLL, CQN_VSCROLL, CQN_TABLEMOVED, CQN_TABLELEFTSIZED,
                           CQN_TABLERIGHTSIZED, CQN_MBUTTONDOWN, CQN_MBUTTONDBLCLK, CQN_MBUTTONUP, CQN_ANNOTATIONMOVED})
        EXPECT_TRUE(all.contains(code)) << "never sent: " << std::hex << code;
}

// The host's own timers run on while the menu is open.
TEST(HostileHost, MayDestroyTheChartUnderItsMenu)
{
    static HostedChart* host;
    static bool destroy;
    for (const bool destroys : {false, true}) {
        HostedChart hosted(CQO_GRAPH, kWidth, kHeight);
        Prepare(hosted, false);
        host = &hosted;
        destroy = destroys;
        SetTimer(nullptr, 0, 100, [](HWND, UINT, UINT_PTR id, DWORD) CALLBACK {
            KillTimer(nullptr, id);
            if (destroy)
                CQdestroy(host->Handle());
            else
                CQreinitialize(host->Handle());
            EndMenu();
        });
        hosted.Mouse(WM_RBUTTONDOWN, 100, 100);
        EXPECT_EQ(hosted.Exists(), !destroys);
        EXPECT_EQ(hosted.HasNote(CQN_RBUTTONDOWN), !destroys);
    }
}
