#include "classlib/KeyHook.h"

#include "classlib/FloatingPoint.h"
#include "classlib/WinApp.h"

namespace {

bool IsDialogKey(UINT nMessage)
{
    return nMessage >= WM_KEYFIRST && nMessage <= WM_SYSDEADCHAR && nMessage != WM_CHAR;
}

// An open menu reads its keys itself.
bool IsMenuOpen()
{
    GUITHREADINFO info{};
    info.cbSize = sizeof info;
    return GetGUIThreadInfo(GetCurrentThreadId(), &info) && info.flags & (GUI_INMENUMODE | GUI_SYSTEMMENUMODE | GUI_POPUPMENUMODE);
}

LRESULT CALLBACK OnMessageRead(int nCode, WPARAM wParam, LPARAM lParam)
{
    MSG& msg = *reinterpret_cast<MSG*>(lParam);
    if (nCode >= 0 && wParam == PM_REMOVE && IsDialogKey(msg.message) && !IsMenuOpen()) {
        const CFullPrecision precision;
        if (CWinApp::PreTranslateMessage(msg)) { // nothing is left of it for the host's loop
            msg.hwnd = nullptr;
            msg.message = WM_NULL;
            msg.wParam = 0;
            msg.lParam = 0;
        }
    }
    return CallNextHookEx(nullptr, nCode, wParam, lParam);
}

} // namespace

void CKeyHook::Install()
{
    if (!m_hHook) m_hHook = SetWindowsHookExW(WH_GETMESSAGE, OnMessageRead, nullptr, GetCurrentThreadId());
}
