#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"
#include "include/cqplot.h"

void RBaseEnt::Notify(int nCode) const
{
    const bool toHost = nCode == CQN_CUSTOMSAPPLIED || nCode == CQN_HSCROLL || nCode == CQN_VSCROLL;
    const HWND target = toHost && m_hWndHost ? m_hWndHost : GetParent();
    if (target) SendMessageW(target, WM_COMMAND, MAKEWPARAM(GetDlgCtrlID(), nCode), LPARAM(GetSafeHwnd()));
}

// A host window that shows the chart repaints it by itself.
void RBaseEnt::RequestRepaint(const RECT* prcLogical) const
{
    if (m_hWndHost) {
        SendMessageW(m_hWndHost, CQM_REPAINT, 0, LPARAM(prcLogical));
    } else if (!prcLogical) {
        Invalidate(false);
    } else {
        RECT client{};
        GetClientRect(client);
        const float sx = float(client.right) / float(m_Picture.nLogicalWidth);
        const float sy = float(client.bottom) / float(m_Picture.nLogicalHeight);
        InvalidateRect({Scale(prcLogical->left, sx), Scale(prcLogical->top, sy), Scale(prcLogical->right, sx), Scale(prcLogical->bottom, sy)}, false);
    }
}
