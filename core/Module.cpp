#include "core/Module.h"

#include "core/ChartTypes.h"
#include "core/Export.h"
#include "core/RgbBitmap.h"
#include "core/WorkMemory.h"

namespace {

template <std::size_t N> void ReadText(const wchar_t* pszKey, wchar_t (&text)[N], const wchar_t* pszDefault)
{
    GetProfileStringW(L"intl", pszKey, pszDefault, text, N);
}

HMODULE LoadResources(const wchar_t* pszFile)
{
    // as data only: no code of a stray file runs
    return LoadLibraryExW(pszFile, nullptr, LOAD_LIBRARY_AS_DATAFILE | LOAD_LIBRARY_AS_IMAGE_RESOURCE);
}

} // namespace

CChartApp& App()
{
    static CChartApp app;
    return app;
}

void DebugOutput(UINT nId)
{
    wchar_t text[255] = L""; // a host may ask for any number
    if (App().m_bDebugOutput && LoadStringW(App().GetResourceHandle(), nId, text, 255)) OutputDebugStringW(text);
}

void CChartApp::FindResourceLibrary()
{
    static constexpr struct {
        const wchar_t* file;
        int charSet;
    } libraries[] = {{L"cqres932.dll", SHIFTJIS_CHARSET}, {L"cqres936.dll", GB2312_CHARSET}, {L"cqres32.dll", 0}};
    for (const auto& library : libraries)
        if (ChangeResources(library.file)) {
            m_nCharSet = library.charSet;
            return;
        }
}

bool CChartApp::ChangeResources(const wchar_t* pszFile)
{
    SetResourceHandle(nullptr);
    if (m_hResourceLibrary) FreeLibrary(std::exchange(m_hResourceLibrary, nullptr));
    if (!pszFile) return true;
    const UINT mode = SetErrorMode(SEM_NOOPENFILEERRORBOX);
    m_hResourceLibrary = LoadResources(pszFile);
    SetErrorMode(mode);
    SetResourceHandle(m_hResourceLibrary);
    return m_hResourceLibrary != nullptr;
}

bool CChartApp::RegisterWindowClasses()
{
    const wchar_t* last = nullptr;
    for (const CChartType& type : ChartTypes()) {
        if (last == type.pszWindowClass) continue; // two types share one
        last = type.pszWindowClass;
        WNDCLASSW wc{};
        wc.style = CS_DBLCLKS | CS_BYTEALIGNWINDOW;
        wc.lpfnWndProc = CWnd::WindowProcedure;
        wc.hInstance = m_hInstance;
        wc.lpszClassName = type.pszWindowClass;
        // an unload may have left a window behind, and with it the class
        WNDCLASSW left{};
        const bool usable = RegisterClassW(&wc) || (GetClassInfoW(m_hInstance, type.pszWindowClass, &left) && left.lpfnWndProc == wc.lpfnWndProc);
        if (!usable) return false;
    }
    return true;
}

void CChartApp::ReadRegionalSettings()
{
    RegionalSettings& r = m_Regional;
    ReadText(L"sThousand", r.sThousand, L",");
    if (r.sThousand[0] == L'\x202F') r.sThousand[0] = L'\xA0'; // many fonts lack the narrow blank, and so do texts in 8 bits
    wchar_t list[4];
    ReadText(L"sList", list, L",");
    wcscpy(r.sList, list);
    ReadText(L"sTime", r.sTime, L":");
    ReadText(L"sDate", r.sDate, L"/");
    ReadText(L"sDecimal", r.sDecimal, L".");
    ReadText(L"s1159", r.s1159, L"am");
    ReadText(L"s2359", r.s2359, L"pm");
    ReadText(L"sShortDate", r.sShortDate, L"M/d/yy");
    ReadText(L"sLongDate", r.sLongDate, L"dddd, MMMM dd, yyyy");
    r.iTLZero = int(GetProfileIntW(L"intl", L"iTLZero", 0));
    r.iTime = int(GetProfileIntW(L"intl", L"iTime", 0));
    r.iDate = int(GetProfileIntW(L"intl", L"iDate", 0));
}

BOOL CChartApp::InitInstance()
{
    FindResourceLibrary();
    const CWindowDC screen;
    if (screen && !(GetDeviceCaps(screen, TECHNOLOGY) & DT_RASDISPLAY)) {
        DebugOutput(50007);
        return FALSE;
    }
    if (!RegisterWindowClasses()) return FALSE;
    ReadRegionalSettings();
    return TRUE;
}

int CChartApp::ExitInstance()
{
    if (!m_Charts.IsEmpty() && !m_bProcessEnds) {
        DebugOutput(50008);
        m_bUnloads = true;
        for (int handle : m_Charts.GetHandles()) CQdestroy(handle);
    }
    for (const CChartType& type : ChartTypes()) UnregisterClassW(type.pszWindowClass, m_hInstance);
    ChangeResources(nullptr);
    if (!m_bProcessEnds) {
        FreeWorkMemory();
        CRgbBitmap::FreeKept();
    }
    return CWinApp::ExitInstance();
}

BOOL CQCALL CQchangeresourcesW(const wchar_t* pszFile, int nCharSet, BOOL bSetCharSet, BOOL bRefresh)
{
    return Guarded(FALSE, [&]() -> BOOL {
        const bool loaded = App().ChangeResources(pszFile);
        for (int handle : App().m_Charts.GetHandles()) {
            RBaseEnt* const chart = App().m_Charts.Find(handle);
            if (!chart) continue;
            const CWnd::CRunning running(*chart);
            if (chart->GetSafeHwnd()) chart->LoadCursors();
            if (bSetCharSet) {
                chart->m_nCharSet = nCharSet;
                chart->m_bNeedReinitialize = 1;
            }
            if (bRefresh) {
                if (!chart->IsRendering()) chart->Reinitialize();
                chart->ResetImage(0, 0, 0);
                chart->Invalidate(false);
            }
        }
        return loaded;
    });
}

BOOL CQCALL CQchangeresourcesA(const char* pszFile, int nCharSet, BOOL bSetCharSet, BOOL bRefresh)
{
    return Guarded(FALSE, [&] { return pszFile ? CQchangeresourcesW(CWideText(pszFile), nCharSet, bSetCharSet, bRefresh) : FALSE; });
}
