#pragma once

#include "classlib/Object.h"

#include <windows.h>

#include <string>

// The module. One static object; the system's attach and detach calls reach it through DllMain.
class CWinApp : public CObject {
public:
    virtual BOOL InitInstance() { return TRUE; }
    virtual int ExitInstance() { return 0; } // also after a start that failed

    // Gives a message to the library's windows above the one it is for; TRUE when one took it.
    static BOOL PreTranslateMessage(MSG& msg);
    virtual BOOL OnIdle(long /*nCount*/) { return FALSE; }

    HINSTANCE m_hInstance = nullptr;

    // The module that strings, dialogs and bitmaps come from. A translation need not have them all.
    HINSTANCE GetResourceHandle() const { return m_hResources ? m_hResources : m_hInstance; }
    HINSTANCE GetModuleWith(LPCWSTR pszType, UINT nId) const;
    void SetResourceHandle(HINSTANCE hModule) { m_hResources = hModule; }
    std::wstring LoadText(UINT nId) const;

private:
    HINSTANCE m_hResources = nullptr;
};
