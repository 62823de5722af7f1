#pragma once

#include "classlib/WinApp.h"
#include "core/Registry.h"
#include "core/state/Regional.h"

#include <unordered_map>

// The library as a module: what all charts share. Charts are used from one thread, without locks.
class CChartApp : public CWinApp {
public:
    BOOL InitInstance() override;
    int ExitInstance() override;

    CRegistry m_Charts;
    std::unordered_map<HWND, WORD> m_HelpIds; // help contexts of the controls of open dialogs
    bool m_bDebugOutput = false;              // diagnostics are written
    int m_nCharSet = 0;                       // that the resource library found at start-up implies
    RegionalSettings m_Regional;              // every new chart copies them
    HMODULE m_hResourceLibrary = nullptr;

    // Takes strings and dialogs from another library; null takes the built-in ones.
    bool ChangeResources(const wchar_t* pszFile);
    bool m_bProcessEnds = false; // other libraries may be gone: nothing is torn down any more

private:
    void FindResourceLibrary();
    bool RegisterWindowClasses();
    void ReadRegionalSettings();
};

CChartApp& App();

// Writes the text of a diagnostic to the debugger, while diagnostics are on.
void DebugOutput(UINT nId);
