#include "classlib/Dialog.h"

#include "classlib/WinApp.h"

#include <algorithm>
#include <utility>

namespace {

bool IsOwnedBy(HWND hWnd, HWND hOwner)
{
    while (hWnd && hWnd != hOwner) hWnd = GetWindow(hWnd, GW_OWNER);
    return hWnd != nullptr;
}

INT_PTR CALLBACK OnDialogMessage(HWND hWnd, UINT nMessage, WPARAM wParam, LPARAM lParam)
{
    return nMessage == WM_INITDIALOG ? AttachDialog(*reinterpret_cast<CDialog*>(lParam), hWnd, wParam, lParam) : FALSE;
}

constexpr CMessageRow kDialogWndMessages[] = {
    On<CDialogWnd, &CDialogWnd::OnInit>(WM_INITDIALOG),
    On<CDialogWnd, &CDialogWnd::OnActivate>(WM_ACTIVATE),
};
constexpr CMessageRow kDialogMessages[] = {
    OnControl<CDialog, &CDialog::OnOK>(BN_CLICKED, IDOK),
    OnControl<CDialog, &CDialog::OnCancel>(BN_CLICKED, IDCANCEL),
};

} // namespace

const CMessageMap CDialogWnd::messageMap{&CWnd::messageMap, kDialogWndMessages};
const CMessageMap CDialog::messageMap{&CDialogWnd::messageMap, kDialogMessages};

INT_PTR AttachDialog(CWnd& wnd, HWND hWnd, WPARAM wParam, LPARAM lParam)
{
    if (CWnd::FromHandlePermanent(hWnd)) return FALSE;
    try {
        wnd.Attach(hWnd);
    } catch (...) { // an exception that left a dialog procedure would end the host
        return FALSE;
    }
    return SendMessageW(hWnd, WM_INITDIALOG, wParam, lParam);
}

int CDialogWnd::DoModal(HWND hOwner)
{
    const HWND above = hOwner ? GetAncestor(hOwner, GA_ROOT) : nullptr;
    m_bModal = true;
    m_bEnded = false;
    m_nResult = IDCANCEL;
    if (!Create(hOwner)) return -1;

    const bool disabled = above && IsWindowEnabled(above);
    if (disabled) EnableWindow(above, FALSE);
    ShowWindow(GetSafeHwnd(), SW_SHOW);
    MSG msg;
    while (GetSafeHwnd() && !m_bEnded) {
        const BOOL got = GetMessageW(&msg, nullptr, 0, 0);
        if (got <= 0) {
            if (!got) PostQuitMessage(int(msg.wParam)); // the host's own loop ends too
            break;
        }
        if (CWinApp::PreTranslateMessage(msg)) continue;
        TranslateMessage(&msg);
        DispatchMessageW(&msg);
    }
    // A window that goes while its owner is disabled makes Windows bring another program to the front.
    const bool destroyed = !GetSafeHwnd();
    if (disabled) EnableWindow(above, TRUE);
    if (destroyed && disabled) SetActiveWindow(above);
    DestroyWindow();
    return destroyed ? IDCANCEL : m_nResult;
}

void CDialogWnd::EndDialog(int nResult)
{
    if (!m_bModal) {
        DestroyWindow();
        return;
    }
    m_nResult = nResult;
    m_bEnded = true;
    PostMessageW(GetSafeHwnd(), WM_NULL, 0, 0); // the loop looks again, whoever called
}

BOOL CDialogWnd::OnInit(WPARAM, LPARAM)
{
    CentreWindow(GetSafeHwnd());
    return OnInitDialog();
}

void CDialogWnd::PostNcDestroy()
{
    m_keyHook.Remove();
    const HWND window = std::exchange(m_hFocusAfter, nullptr);
    if (IsWindow(window) && GetFocus() == GetAncestor(window, GA_ROOT)) ::SetFocus(window);
}

BOOL CDialogWnd::PreTranslateMessage(MSG& msg)
{
    return IsDialogMessageW(GetSafeHwnd(), &msg);
}

void CDialogWnd::OnActivate(UINT nState, UINT, HWND hOther)
{
    if (nState == WA_INACTIVE && m_bCloseWhenInactive && !m_bModal && !IsOwnedBy(hOther, GetSafeHwnd())) PostMessageW(GetSafeHwnd(), WM_CLOSE, 0, 0);
    Default();
}

bool CDialog::Create(HWND hOwner)
{
    if (GetSafeHwnd()) return false;
    const HWND created = CreateDialogParamW(m_hResources, MAKEINTRESOURCEW(m_nTemplate), hOwner, OnDialogMessage, LPARAM(this));
    if (!GetSafeHwnd()) return ::DestroyWindow(created), false; // it could not be attached
    m_keyHook.Install();
    return true;
}

void CentreWindow(HWND hWnd)
{
    const HWND owner = GetWindow(hWnd, GW_OWNER);
    MONITORINFO monitor{sizeof monitor, {}, {}, 0};
    GetMonitorInfoW(MonitorFromWindow(owner ? owner : hWnd, MONITOR_DEFAULTTONEAREST), &monitor);
    const RECT& screen = monitor.rcWork;
    RECT rc{}, over = screen;
    GetWindowRect(hWnd, &rc);
    if (owner) GetWindowRect(owner, &over);
    const auto place = [](LONG from, LONG to, LONG size, LONG first, LONG last) { return int(std::max(std::min((from + to - size) / 2, last - size), first)); };
    SetWindowPos(hWnd, nullptr, place(over.left, over.right, rc.right - rc.left, screen.left, screen.right),
                 place(over.top, over.bottom, rc.bottom - rc.top, screen.top, screen.bottom), 0, 0, SWP_NOSIZE | SWP_NOZORDER | SWP_NOACTIVATE);
}
