#include "core/Arithmetic.h"
#include "core/Notifications.h"
#include "core/RBaseEnt.h"
#include "include/cqplot.h"

HWND HostWindow(const RBaseEnt& chart)
{
    return chart.m_hWndHost && IsWindow(chart.m_hWndHost) ? chart.m_hWndHost : nullptr;
}

HWND ShowingWindow(const RBaseEnt& chart)
{
    const HWND hHost = HostWindow(chart);
    return hHost ? hHost : chart.GetSafeHwnd();
}

bool Notify(const RBaseEnt& chart, int nCode)
{
    const HWND hWnd = chart.GetSafeHwnd();
    const bool toHost = nCode == CQN_CUSTOMSAPPLIED || nCode == CQN_HSCROLL || nCode == CQN_VSCROLL;
    const HWND target = toHost && HostWindow(chart) ? HostWindow(chart) : chart.GetParent();
    const CPrecision precision(chart.GetHostPrecision());
    if (target) SendMessageW(target, WM_COMMAND, MAKEWPARAM(chart.GetDlgCtrlID(), nCode), LPARAM(hWnd));
    return chart.GetSafeHwnd() == hWnd;
}

// A host window that shows the chart repaints it by itself.
void RequestRepaint(const RBaseEnt& chart, const RECT* prcLogical)
{
    if (const HWND hHost = HostWindow(chart)) {
        const CPrecision precision(chart.GetHostPrecision());
        SendMessageW(hHost, CQM_REPAINT, 0, LPARAM(prcLogical));
    } else if (!prcLogical) {
        chart.Invalidate(false);
    } else {
        RECT client{};
        chart.GetClientRect(client);
        const float sx = float(client.right) / float(chart.m_Picture.nLogicalWidth);
        const float sy = float(client.bottom) / float(chart.m_Picture.nLogicalHeight);
        chart.InvalidateRect({Scale(prcLogical->left, sx), Scale(prcLogical->top, sy), Scale(prcLogical->right, sx), Scale(prcLogical->bottom, sy)}, false);
    }
}
