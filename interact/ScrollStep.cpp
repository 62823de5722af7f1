#include "interact/ScrollStep.h"

#include "core/Arithmetic.h"
#include "core/Notifications.h"
#include "core/ScrollUse.h"
#include "include/cqplot.h"

#include <algorithm>
#include <optional>

namespace {

int OtherBar(int nBar)
{
    return SB_HORZ + SB_VERT - nBar;
}

// Where a step leads; nothing at the end of the bar.
std::optional<int> NextPosition(const ScrollUse& use, UINT nCode, int nPos)
{
    const auto up = [&](int nStep) { return nPos <= use.nMin && !use.bBetween ? std::nullopt : std::optional(std::max(nPos - nStep, use.nMin)); };
    const auto down = [&](int nStep) { return nPos >= use.nMax && !use.bBetween ? std::nullopt : std::optional(std::min(nPos + nStep, use.nMax)); };
    const int positions = use.nMax - use.nMin + 1;
    switch (nCode) {
    case SB_LINEUP: return up(use.nLine);
    case SB_LINEDOWN: return down(use.nLine);
    case SB_PAGEUP: return up(use.nPage);
    case SB_PAGEDOWN: return down(use.nPage);
    case SB_TOP: return use.bTopIsMax ? use.nMax : use.nMin;
    case SB_BOTTOM: return use.bTopIsMax ? use.nMin : use.nMax;
    case kWheelUp: return use.bWheelWraps ? use.nMin + (nPos - use.nMin + positions - use.nWheel) % positions : up(use.nWheel);
    case kWheelDown: return use.bWheelWraps ? use.nMin + (nPos - use.nMin + use.nWheel) % positions : down(use.nWheel);
    }
    return nPos;
}

// The host may have destroyed the chart, or changed what the bar does.
bool IsInUse(RBaseEnt& chart, int nBar, ScrollUse& use)
{
    return !chart.m_Scroll.bBusy && !chart.IsRendering() && chart.GetScrollUse(nBar, use);
}

} // namespace

void Scroll(RBaseEnt& chart, int nBar, UINT nCode, int nPos)
{
    ScrollUse use;
    if (!IsInUse(chart, nBar, use)) return;
    const HWND hWnd = chart.GetSafeHwnd();
    const int bar = chart.m_bRotated ? OtherBar(nBar) : nBar;
    if (nCode != SB_THUMBPOSITION && nCode != SB_THUMBTRACK) nPos = use.nPos.value_or(chart.GetScrollPos(bar));

    chart.m_nScrollCode = int(nCode);
    chart.m_nScrollPos = nPos;
    if (!Notify(chart, nBar == SB_VERT ? CQN_VSCROLL : CQN_HSCROLL) || chart.m_nScrollCode == -1) return;
    nCode = UINT(chart.m_nScrollCode);
    nPos = chart.m_nScrollPos;
    if (hWnd && IsWindowVisible(hWnd) && GetFocus() != hWnd) chart.SetFocus();
    if (chart.GetSafeHwnd() != hWnd || !IsInUse(chart, nBar, use)) return;

    const std::optional<int> next = NextPosition(use, nCode, HoldWithin(nPos, use.nMin, use.nMax));
    if (!next) return;
    if (nCode <= SB_BOTTOM || nCode == kWheelUp || nCode == kWheelDown) chart.SetScrollPos(bar, *next);
    chart.ScrollTo(nBar, *next, nCode);

    if (!hWnd || chart.GetSafeHwnd() != hWnd) return;
    const HWND hHost = HostWindow(chart), target = hHost ? hHost : chart.GetParent();
    if (target) SendMessageW(target, bar == SB_VERT ? WM_VSCROLL : WM_HSCROLL, MAKEWPARAM(nCode, use.nPos ? *next : chart.GetScrollPos(bar)), LPARAM(hWnd));
}

// Messages name the bar on the window, and their position has a sign.
void OnVScroll(RBaseEnt& chart, UINT nCode, UINT nPos, HWND)
{
    Scroll(chart, chart.m_bRotated ? SB_HORZ : SB_VERT, nCode, short(nPos));
}

void OnHScroll(RBaseEnt& chart, UINT nCode, UINT nPos, HWND)
{
    Scroll(chart, chart.m_bRotated ? SB_VERT : SB_HORZ, nCode, short(nPos));
}

// Touchpads send a step in many small turns.
LRESULT OnMouseWheel(RBaseEnt& chart, WPARAM wParam, LPARAM)
{
    const int delta = short(HIWORD(wParam));
    int& sum = chart.m_Input.nWheelDelta;
    if (delta < 0 ? sum > 0 : sum < 0) sum = 0;
    sum += delta;
    if (std::abs(sum) < WHEEL_DELTA) return 0;
    sum %= WHEEL_DELTA;
    if (chart.m_nWheelMode != 2) Scroll(chart, chart.m_nWheelMode == 1 ? SB_HORZ : SB_VERT, delta < 0 ? kWheelDown : kWheelUp);
    return 0;
}
