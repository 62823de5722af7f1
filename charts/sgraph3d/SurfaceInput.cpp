#include "charts/sgraph3d/SGraph3D.h"
#include "core/Notifications.h"
#include "core/ScrollUse.h"
#include "include/cqplot.h"
#include "interact/HotSpots.h"
#include "interact/MouseMessages.h"
#include "interact/ScrollStep.h"

#include <algorithm>

// Turning and tilting, by scroll bars, wheel and timer.

namespace {

constexpr UINT_PTR kAnimationTimer = 1, kWheelTimer = 101;
constexpr UINT kWheelRest = 1000; // milliseconds
constexpr int kFullDetail = 2;

// Degrees to go on by.
int FindAnimationStep(const SGraph3D& chart)
{
    static constexpr int steps[] = {15, 10, 5, 2, 1, -1, -2, -5, -10, -15};
    const int n = chart.m_Animation.nIncrement;
    return steps[n >= 0 && n < int(std::size(steps)) ? n : 2];
}

void Animate(SGraph3D& chart)
{
    chart.SetRotation((chart.m_View.nCurRotation + FindAnimationStep(chart) + 360) % 360);
}

void ShowView(SGraph3D& chart)
{
    chart.ResetImage(0, 0, 0);
    RequestRepaint(chart);
}

// The hand rests: the picture is drawn whole again.
void ShowAtRest(SGraph3D& chart)
{
    if (chart.m_View.nWheelTimerId && chart.GetSafeHwnd()) KillTimer(chart.GetSafeHwnd(), kWheelTimer);
    chart.m_View.nWheelTimerId = 0;
    chart.m_View.bRotating = false;
    ShowView(chart);
}

LRESULT OnWheel(SGraph3D& chart, WPARAM wParam, LPARAM lParam)
{
    return chart.m_View.bAnimationRunning ? 0 : OnMouseWheel(chart, wParam, lParam);
}

void OnTimer(SGraph3D& chart, UINT_PTR)
{
    if (!chart.m_View.nWheelTimerId) {
        Animate(chart);
        ShowView(chart);
    } else if (std::time(nullptr) - chart.m_View.tLastWheelStep > 1) {
        ShowAtRest(chart);
    }
}

// The host learns what was hit; a turning graph has no hot spots of its data.
void OnDoubleClick(SGraph3D& chart, UINT nFlags, POINT pt)
{
    HitTest(chart, pt);
    if (ActsOnMouse(chart) && chart.m_Animation.bDoubleClick) {
        chart.m_Animation.bOn = !chart.m_Animation.bOn;
        chart.ResetImage(0, 0, 0);
    }
    NotifyButton(chart, CQN_LBUTTONDBLCLK, nFlags);
}

constexpr CMessageRow kMessages[] = {
    On<SGraph3D, OnDoubleClick>(WM_LBUTTONDBLCLK),
    On<SGraph3D, OnTimer>(WM_TIMER),
    On<SGraph3D, OnWheel>(WM_MOUSEWHEEL),
};

} // namespace

const CMessageMap SGraph3D::messageMap{&RBaseEnt::messageMap, kMessages};

void SGraph3D::SetRotation(int nDegrees)
{
    if (unsigned(nDegrees) >= 360) nDegrees = 0;
    if (m_View.bHorzScrollBar) {
        SetScrollPos(SB_HORZ, nDegrees);
        if (m_hWndHost) ::SetScrollPos(m_hWndHost, SB_HORZ, nDegrees, TRUE);
    }
    m_View.nDegreeOfRotation = m_View.nCurRotation = nDegrees;
    m_View.dRotationDegrees = nDegrees;
    m_View.dViewAngle = nDegrees / double(57.29578f);
}

bool SGraph3D::GetScrollUse(int nBar, ScrollUse& use)
{
    if (nBar == SB_VERT)
        use = {.nMin = -50, .nMax = 50, .nPage = 15, .nWheel = 15, .bTopIsMax = true, .nPos = m_View.nElevation};
    else
        use = {.nMin = 0, .nMax = 359, .nPage = 15, .nWheel = 30, .bWheelWraps = true, .nPos = m_View.nCurRotation};
    return true;
}

void SGraph3D::ScrollTo(int nBar, int nPos, UINT nCode)
{
    const bool wheel = nCode == kWheelUp || nCode == kWheelDown;
    if (nCode == SB_ENDSCROLL) return ShowAtRest(*this);
    if (nCode > SB_ENDSCROLL && !wheel) return;

    // The wheel has no end of its own. In full detail there is nothing to wait for.
    const bool waits = wheel && m_View.nRotationDetail != kFullDetail && GetSafeHwnd();
    if (waits) {
        if (!m_View.nWheelTimerId) m_View.nWheelTimerId = int(SetTimer(GetSafeHwnd(), kWheelTimer, kWheelRest, nullptr));
        m_View.tLastWheelStep = std::time(nullptr);
    }
    if (!wheel || waits) m_View.bRotating = true;
    m_bUserChanged = 1;
    if (nBar == SB_HORZ) {
        SetRotation(nPos);
    } else {
        m_View.nElevation = std::clamp(nPos, -50, 50);
        if (m_View.bAnimationRunning) Animate(*this); // its timer has to wait while a thumb is dragged
    }
    ShowView(*this);
    if (!m_hWndHost && GetSafeHwnd()) UpdateWindow(GetSafeHwnd());
}

// Starts or stops the timer as set. True: the graph has just stopped.
bool SGraph3D::SwitchAnimation()
{
    const bool on = m_Animation.bOn && GetSafeHwnd();
    if (on == (m_View.bAnimationRunning != 0)) return false;
    if (on)
        SetTimer(GetSafeHwnd(), kAnimationTimer, UINT(std::max(m_Animation.nPeriod, 10)), nullptr);
    else if (GetSafeHwnd())
        KillTimer(GetSafeHwnd(), kAnimationTimer);
    m_View.bAnimationRunning = on;
    return !on;
}

int SGraph3D::ResetImage(int nMode, int nWidth, int nHeight)
{
    if (IsRendering()) return RBaseEnt::ResetImage(nMode, nWidth, nHeight);
    const bool stopped = SwitchAnimation();
    if (m_View.nElevation < -50 || m_View.nElevation > 50) m_View.nElevation = 0;
    if (m_View.nCurRotation != m_View.nDegreeOfRotation) SetRotation(m_View.nDegreeOfRotation);
    if (m_View.bVertScrollBar) SetScrollPos(SB_VERT, m_View.nElevation);
    const int drawn = RBaseEnt::ResetImage(nMode == 9 ? 9 : 0, nWidth, nHeight); // there are no partial pictures
    if (stopped) RequestRepaint(*this);
    return drawn;
}
