#pragma once

#include "classlib/WinApp.h"
#include "core/Registry.h"
#include "core/state/Regional.h"

#include <mutex>
#include <unordered_map>

// Help contexts of the controls of open dialogs.
class CHelpIdMap {
public:
    void Set(HWND hWnd, WORD nContext)
    {
        const std::scoped_lock lock(m_mutex);
        m_ids[hWnd] = nContext;
    }
    int Find(HWND hWnd) const // 0 none
    {
        const std::scoped_lock lock(m_mutex);
        const auto at = m_ids.find(hWnd);
        return at == m_ids.end() ? 0 : at->second;
    }
    void Remove(HWND hWnd)
    {
        const std::scoped_lock lock(m_mutex);
        m_ids.erase(hWnd);
    }
    void Clear()
    {
        const std::scoped_lock lock(m_mutex);
        m_ids.clear();
    }
    std::size_t GetCount() const
    {
        const std::scoped_lock lock(m_mutex);
        return m_ids.size();
    }

private:
    mutable std::mutex m_mutex;
    std::unordered_map<HWND, WORD> m_ids;
};

// The library as a module: what all charts share. Each chart is used by one thread at a time, without a lock;
// several threads may have charts of their own.
class CChartApp : public CWinApp {
public:
    BOOL InitInstance() override;
    int ExitInstance() override;

    CRegistry m_Charts;
    CHelpIdMap m_HelpIds;
    bool m_bDebugOutput = false;              // diagnostics are written
    int m_nCharSet = 0;                       // that the resource library found at start-up implies
    RegionalSettings m_Regional;              // every new chart copies them
    HMODULE m_hResourceLibrary = nullptr;

    // Takes strings and dialogs from another library; null takes the built-in ones.
    bool ChangeResources(const wchar_t* pszFile);
    bool m_bProcessEnds = false; // other libraries may be gone: nothing is torn down any more
    bool m_bUnloads = false;     // while a library is unloaded GDI+ can't be shut down

private:
    void FindResourceLibrary();
    bool RegisterWindowClasses();
    void ReadRegionalSettings();
};

CChartApp& App();

// Writes the text of a diagnostic to the debugger, while diagnostics are on.
void DebugOutput(UINT nId);
