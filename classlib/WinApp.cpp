#include "classlib/WinApp.h"

#include "classlib/Wnd.h"

#include <cassert>

BOOL CWinApp::PreTranslateMessage(MSG& msg)
{
    for (HWND hWnd = msg.hwnd; hWnd; hWnd = GetParent(hWnd)) {
        CWnd* const wnd = CWnd::FromHandlePermanent(hWnd);
        if (!wnd) continue;
        const CWnd::CRunning running(*wnd); // the message may close it
        if (wnd->PreTranslateMessage(msg)) return TRUE;
    }
    return FALSE;
}

HINSTANCE CWinApp::GetModuleWith(LPCWSTR pszType, UINT nId) const
{
    return m_hResources && FindResourceW(m_hResources, MAKEINTRESOURCEW(nId), pszType) ? m_hResources : m_hInstance;
}

std::wstring CWinApp::LoadText(UINT nId) const
{
    const wchar_t* text = nullptr;
    int length = LoadStringW(GetResourceHandle(), nId, reinterpret_cast<wchar_t*>(&text), 0);
    if (length <= 0 && m_hResources) length = LoadStringW(m_hInstance, nId, reinterpret_cast<wchar_t*>(&text), 0);
    assert(length > 0);
    return length > 0 ? std::wstring(text, std::size_t(length)) : std::wstring();
}
