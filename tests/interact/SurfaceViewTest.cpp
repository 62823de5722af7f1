#include "charts/sgraph3d/SGraph3D.h"
#include "interact/HotSpots.h"
#include "interact/PopupMenu.h"
#include "tests/interact/HostedChart.h"

#include <gtest/gtest.h>

#include <set>

namespace {

class HostedSurface : public HostedChart {
public:
    HostedSurface() : HostedChart(CQO_SGRAPH3D)
    {
        Surface().m_nPlottingMethod = 2;
        Draw();
    }
    SGraph3D& Surface() const { return static_cast<SGraph3D&>(*App().m_Charts.Find(Handle())); }
    void Turn(UINT nCode, int nPos = 0) const { Send(WM_HSCROLL, MAKEWPARAM(nCode, nPos)); }
    void Tilt(UINT nCode, int nPos = 0) const { Send(WM_VSCROLL, MAKEWPARAM(nCode, nPos)); }
    void Wheel(int nSteps) const { Send(WM_MOUSEWHEEL, MAKEWPARAM(0, nSteps * WHEEL_DELTA)); }
    int  Rotation() const { return Surface().m_View.nCurRotation; }
    int  Elevation() const { return Surface().m_View.nElevation; }

    // Filled polygons of the picture, as the records of a metafile tell
    int CountFaces() const
    {
        int faces = 0;
        const HMETAFILE picture = Surface().m_Picture.hPicture;
        EnumMetaFile(nullptr, picture, [](HDC, HANDLETABLE*, METARECORD* record, int, LPARAM count) CALLBACK -> int {
            const WORD function = reinterpret_cast<const WORD*>(record)[2]; // records stand at even addresses only
            if (function == META_POLYGON) ++*reinterpret_cast<int*>(count);
            return 1;
        }, LPARAM(&faces));
        return faces;
    }
};

void PumpFor(DWORD nMilliseconds)
{
    const DWORD end = GetTickCount() + nMilliseconds;
    while (GetTickCount() < end) {
        MSG message;
        if (PeekMessageW(&message, nullptr, 0, 0, PM_REMOVE))
            DispatchMessageW(&message); // one at a time: on a slow machine the next step of a turning graph is always due
        else
            MsgWaitForMultipleObjects(0, nullptr, FALSE, 10, QS_ALLINPUT);
    }
}

} // namespace

TEST(SurfaceView, FollowsTheScrollBars)
{
    const HostedSurface host;
    host.Turn(SB_LINELEFT);
    EXPECT_EQ(host.Rotation(), 0);
    host.Turn(SB_PAGERIGHT);
    host.Turn(SB_LINERIGHT);
    EXPECT_EQ(host.Rotation(), 16);
    host.Turn(SB_THUMBTRACK, 350);
    host.Turn(SB_PAGERIGHT);
    EXPECT_EQ(host.Rotation(), 359);
    host.Tilt(SB_PAGEUP);
    EXPECT_EQ(host.Elevation(), -15);
    host.Tilt(SB_THUMBPOSITION, -40);
    host.Tilt(SB_PAGEUP);
    EXPECT_EQ(host.Elevation(), -50);
    host.Tilt(SB_TOP);
    EXPECT_EQ(host.Elevation(), 50);
    EXPECT_EQ(GetScrollPos(host.Window(), SB_VERT), 50);
    EXPECT_TRUE(host.HasNote(CQN_HSCROLL) && host.HasNote(WM_HSCROLL));
}

TEST(SurfaceView, IsAWireFrameWhileItMoves)
{
    const HostedSurface host;
    const int whole = host.CountFaces();
    EXPECT_GT(whole, 80);
    host.Turn(SB_THUMBTRACK, 40);
    EXPECT_LT(host.CountFaces(), 15);
    host.Turn(SB_ENDSCROLL);
    EXPECT_GT(host.CountFaces(), 80);
    host.Wheel(-1);
    EXPECT_EQ(host.Rotation(), 70);
    EXPECT_LT(host.CountFaces(), 15);
    PumpFor(3500);
    EXPECT_GT(host.CountFaces(), 80) << "the wheel rests";
    host.Surface().m_View.nRotationDetail = 2;
    host.Wheel(3);
    EXPECT_EQ(host.Rotation(), 40);
    EXPECT_GT(host.CountFaces(), 80);
}

TEST(SurfaceView, IsWholeAgainWhenItsKeyIsReleased)
{
    const HostedSurface host;
    for (const UINT key : {VK_NEXT, VK_PRIOR, VK_END, VK_HOME, VK_UP, VK_RIGHT}) {
        host.Send(WM_KEYDOWN, key);
        EXPECT_LT(host.CountFaces(), 15) << key;
        host.Send(WM_KEYUP, key);
        EXPECT_GT(host.CountFaces(), 80) << key;
    }
}

TEST(SurfaceView, HostsMayCancelOrChangeAStep)
{
    HostedSurface host;
    host.Answer = [&](int code) {
        if (code == CQN_HSCROLL) host.Surface().m_nScrollCode = -1;
        if (code == CQN_VSCROLL) host.Surface().m_nScrollPos = 20;
    };
    host.Turn(SB_PAGERIGHT);
    EXPECT_EQ(host.Rotation(), 0);
    EXPECT_FALSE(host.HasNote(WM_HSCROLL));
    host.Tilt(SB_LINEDOWN);
    EXPECT_EQ(host.Elevation(), 21);
}

TEST(SurfaceView, TurnsByItselfAfterADoubleClick)
{
    HostedSurface host;
    host.Surface().m_Animation.nPeriod = 20;
    host.Mouse(WM_LBUTTONDBLCLK, 300, 200);
    EXPECT_TRUE(host.HasNote(CQN_LBUTTONDBLCLK));
    PumpFor(300);
    EXPECT_TRUE(host.Surface().m_View.bAnimationRunning);
    EXPECT_NE(host.Rotation(), 0);
    EXPECT_EQ(host.Rotation() % 5, 0);
    const int before = host.Elevation();
    host.Wheel(1);
    EXPECT_EQ(host.Elevation(), before) << "the wheel waits until the graph stands";
    host.Mouse(WM_LBUTTONDBLCLK, 300, 200);
    EXPECT_FALSE(host.Surface().m_View.bAnimationRunning);
    EXPECT_GT(host.CountFaces(), 80);
    const int stopped = host.Rotation();
    PumpFor(150);
    EXPECT_EQ(host.Rotation(), stopped);
}

TEST(SurfaceMenu, OffersWhatTheDataAllow)
{
    const HostedSurface host;
    const auto has = [&](UINT command) {
        const HMENU menu = BuildPopupMenu(host.Surface());
        const bool found = GetMenuState(menu, command, MF_BYCOMMAND) != UINT(-1);
        DestroyMenu(menu);
        return found;
    };
    constexpr UINT kContouring = 53014, kPixels = 53013, kWireFrameDetail = 53085, kContourLines = 53089, kSymbols = 53001;
    EXPECT_TRUE(has(kContouring) && has(kPixels) && has(kContourLines) && has(kWireFrameDetail));
    EXPECT_FALSE(has(kSymbols));
    host.Surface().m_nPolyMode = 2;
    EXPECT_FALSE(has(kContouring) || has(kPixels) || has(kContourLines));
    host.Surface().m_nPolyMode = 3;
    EXPECT_TRUE(has(kPixels));
    host.Surface().m_nPolyMode = 4;
    EXPECT_TRUE(has(kSymbols));
    EXPECT_FALSE(has(kWireFrameDetail));
}

TEST(SurfaceMenu, ChangesThePicture)
{
    const HostedSurface host;
    host.Send(WM_COMMAND, 53010); // wire frame
    EXPECT_LT(host.CountFaces(), 15);
    EXPECT_TRUE(host.HasNote(CQN_MENUCOMMAND));
    host.Send(WM_COMMAND, 53081);
    EXPECT_TRUE(host.Surface().m_View.bAnimationRunning);
    host.Send(WM_COMMAND, 53081);
    EXPECT_FALSE(host.Surface().m_View.bAnimationRunning);
}

TEST(SurfaceView, TellsTheHostWhatLiesUnderTheMouse)
{
    HostedSurface host;
    SGraph3D& chart = host.Surface();
    chart.m_nPolyMode = 4;
    chart.m_HotSpots.bDataPoints = chart.m_HotSpots.bSubsetLabels = chart.m_HotSpots.bTitles = 1;
    host.Draw();
    std::set<int> types;
    for (const CHotSpotArray* list : {&chart.m_HotSpots.aData, &chart.m_HotSpots.aLegend, &chart.m_HotSpots.aLabels}) {
        ASSERT_GT(list->GetSize(), 0);
        const HotSpot spot = list->GetAt(list->GetSize() - 1); // the topmost
        const POINT pt = ToClient(chart, POINT{(spot.rcArea.left + spot.rcArea.right) / 2, (spot.rcArea.top + spot.rcArea.bottom) / 2});
        for (const UINT message : {WM_LBUTTONDOWN, WM_RBUTTONDBLCLK, WM_LBUTTONDBLCLK}) { // the last one makes it turn, or stop
            chart.m_HotSpots.LastHit = {};
            host.Mouse(message, pt.x, pt.y);
            const HotSpot& hit = chart.m_HotSpots.LastHit;
            EXPECT_TRUE(hit.nType == spot.nType && hit.nData1 == spot.nData1 && hit.nData2 == spot.nData2) << spot.nType << " " << hit.nType;
        }
        types.insert(spot.nType);
    }
    EXPECT_EQ(types, (std::set<int>{CQHS_SUBSET, CQHS_DATAPOINT, CQHS_SUBTITLE}));
    EXPECT_EQ(HitTest(chart, {1, 1}).nType, CQHS_NONE);
}

// Whatever a host does while it is told of a turn, a label or a command, and even when its chart is gone afterwards.
TEST(SurfaceView, HostsMayDoAnythingInANotification)
{
    const std::function<void(int)> answers[] = {
        [](int h) { CQdestroy(h); },
        [](int h) {
            CQnset(h, CQP_nSUBSETS, 2);
            CQnset(h, CQP_nPOINTS, 3);
            CQreinitialize(h);
            CQreconstruct3dpolygons(h);
            CQresetimage(h, 0, 0);
        },
        [](int h) {
            CQnset(h, CQP_nPOLYMODE, 3);
            CQvsetA(h, CQP_structPOLYGONS, nullptr, 0);
            CQnset(h, CQP_bROTATIONANIMATION, 1);
            CQresetimage(h, 0, 0);
        },
    };
    const auto use = [](HostedSurface& host) {
        SGraph3D& chart = host.Surface();
        chart.m_XAxis.bLabelRequest = chart.m_YAxis.bLabelRequest = chart.m_HotSpots.bDataPoints = 1;
        chart.m_Animation.nPeriod = 10;
        CQresetimage(host.Handle(), 0, 0);
        for (const UINT code : {SB_PAGERIGHT, SB_ENDSCROLL}) {
            host.Turn(code);
            host.Tilt(code);
        }
        host.Wheel(1);
        host.Mouse(WM_MOUSEMOVE, 300, 200);
        for (const WPARAM command : {53011, 53014, 53081}) host.Send(WM_COMMAND, command);
        PumpFor(40);
        host.Mouse(WM_LBUTTONDBLCLK, 300, 200);
    };
    HostedSurface calm;
    use(calm);
    const std::set<int> codes(calm.notes.begin(), calm.notes.end());
    EXPECT_GT(codes.size(), 5u);
    for (const int code : codes)
        for (const std::function<void(int)>& answer : answers) {
            SCOPED_TRACE(code);
            HostedSurface host;
            int nested = 0;
            host.Answer = [&](int told) {
                if (told != code || nested || !host.Exists()) return;
                ++nested;
                answer(host.Handle());
                --nested;
            };
            use(host);
        }
}
