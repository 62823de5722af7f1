#include "interact/MouseMessages.h"

#include "core/Launchers.h"
#include "core/Notifications.h"
#include "include/cqplot.h"
#include "interact/Drag.h"
#include "interact/HotSpots.h"
#include "interact/PopupMenu.h"

namespace {

void TakeFocus(const RBaseEnt& chart)
{
    const HWND hWnd = ShowingWindow(chart);
    if (hWnd && GetFocus() != hWnd) SetFocus(hWnd);
}

void ShowPointer(RBaseEnt& chart, int nCode)
{
    SetCursorByCode(nCode);
    Notify(chart, CQN_MOUSEMOVE);
}

bool CanOpenMenu(const RBaseEnt& chart)
{
    return ActsOnMouse(chart) && !chart.m_Dialogs.bNoDialogs && chart.m_Dialogs.bAllowPopup;
}

} // namespace

void NotifyButton(RBaseEnt& chart, int nCode, UINT nFlags)
{
    chart.m_Input.nMouseFlags = int(nFlags);
    Notify(chart, nCode);
}

void OnLButtonDown(RBaseEnt& chart, UINT nFlags, POINT pt)
{
    if (ActsOnMouse(chart)) StartTableDrag(chart, pt);
    HitTest(chart, pt);
    if (ActsOnMouse(chart)) TakeFocus(chart);
    chart.m_Input.ptMouse = pt;
    NotifyButton(chart, CQN_LBUTTONDOWN, nFlags);
}

void OnLButtonUp(RBaseEnt& chart, UINT nFlags, POINT pt)
{
    chart.m_Input.nMouseFlags = int(nFlags);
    if (!DropDrag(chart, false, nFlags, pt)) Notify(chart, CQN_LBUTTONUP);
}

void OnLButtonDblClk(RBaseEnt& chart, UINT nFlags, POINT pt)
{
    const bool hit = HitTest(chart, pt).nType != CQHS_NONE;
    const DialogSettings& dialogs = chart.m_Dialogs;
    if (!hit && ActsOnMouse(chart) && !dialogs.bNoDialogs && dialogs.bAllowCustomization && ChartLaunchers().pCustomize)
        ChartLaunchers().pCustomize(chart, 0);
    NotifyButton(chart, CQN_LBUTTONDBLCLK, nFlags);
}

// The chosen command follows as a message of its own, after the notification.
void OnRButtonDown(RBaseEnt& chart, UINT nFlags, POINT pt)
{
    chart.m_Input.ptMouse = pt;
    if (CanOpenMenu(chart)) {
        TakeFocus(chart);
        LaunchPopupMenu(chart, pt);
    } else if (ActsOnMouse(chart)) {
        HitTest(chart, pt);
    }
    NotifyButton(chart, CQN_RBUTTONDOWN, nFlags);
}

void OnRButtonUp(RBaseEnt& chart, UINT nFlags, POINT)
{
    NotifyButton(chart, CQN_RBUTTONUP, nFlags);
}

void OnRButtonDblClk(RBaseEnt& chart, UINT nFlags, POINT pt)
{
    HitTest(chart, pt);
    NotifyButton(chart, CQN_RBUTTONDBLCLK, nFlags);
}

void OnMButtonDown(RBaseEnt& chart, UINT nFlags, POINT pt)
{
    chart.m_Input.ptMouse = pt;
    NotifyButton(chart, CQN_MBUTTONDOWN, nFlags);
}

void OnMButtonUp(RBaseEnt& chart, UINT nFlags, POINT pt)
{
    chart.m_Input.nMouseFlags = int(nFlags);
    if (!DropDrag(chart, true, nFlags, pt)) Notify(chart, CQN_MBUTTONUP);
}

void OnMButtonDblClk(RBaseEnt& chart, UINT nFlags, POINT)
{
    NotifyButton(chart, CQN_MBUTTONDBLCLK, nFlags);
}

LRESULT OnCaptureChanged(RBaseEnt& chart, WPARAM, LPARAM lParam)
{
    if (chart.m_pDrag && HWND(lParam) != chart.m_pDrag->hCapture) GiveUpDrag(chart);
    return 0;
}

// A host window that shows the chart would keep the mouse.
void OnDestroy(RBaseEnt& chart)
{
    GiveUpDrag(chart);
    chart.Default();
}

void OnMouseMove(RBaseEnt& chart, UINT nFlags, POINT pt)
{
    chart.m_Input.ptMouse = pt;
    if (!MoveDrag(chart, nFlags, pt) && !ShowDataHotSpot(chart, pt)) ShowPointerAt(chart, pt);
}

void ShowPointerAt(RBaseEnt& chart, POINT pt)
{
    const MouseCursors& cursors = chart.m_MouseCursors;
    const HotSpotLists& spots = chart.m_HotSpots;
    if (chart.m_pDrag) return ShowPointer(chart, chart.m_pDrag->Pointer());
    if (!ToLogical(chart, pt)) return;
    for (const CHotSpotArray* list : {&spots.aLegend, &spots.aPointLabels, &spots.aLabels})
        if (list->FindFirst(pt)) return ShowPointer(chart, cursors.nHotSpot);
    if (FindSeparator(chart, pt)) return ShowPointer(chart, cursors.nSeparator);
    if (spots.aAxes.FindFirst(pt)) return ShowPointer(chart, cursors.nHotSpot);
    ShowPointer(chart, cursors.nDefault);
}

// The plot area as a whole is passed over while data points answer.
bool ShowDataHotSpot(RBaseEnt& chart, POINT pt)
{
    const HotSpot* const spot = chart.GetSafeHwnd() && ToLogical(chart, pt) ? chart.m_HotSpots.aData.FindTop(pt) : nullptr;
    if (!spot || (spot->nType == CQHS_GRAPH && chart.m_HotSpots.bDataPoints)) return false;
    const MouseCursors& cursors = chart.m_MouseCursors;
    constexpr int kMove = -1, kSizeAcross = 10;
    const bool table = spot->nType >= CQHS_TABLEANNOTATION && spot->nType < CQHS_TABLEANNOTATION + kTables;
    int code = cursors.nHotSpot;
    if (table && spot->nData1 < 0) code = spot->nData1 == kMove ? int(INT_PTR(cursors.ahLibrary[3])) : kSizeAcross;
    ShowPointer(chart, code);
    return true;
}
