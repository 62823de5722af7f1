#include "core/ChartTypes.h"
#include "core/Export.h"

namespace {

using CChartOwner = CWndOwner<RBaseEnt>;

CChartOwner CreateNew(int nCode)
{
    const CChartType* const type = FindChartType(nCode);
    if (!type) {
        DebugOutput(50015);
        return nullptr;
    }
    CChartOwner chart(type->pCreate());
    if (!chart->SetDefaults()) return nullptr;
    return chart;
}

// A chart that is made again keeps its object and state, and loses its window and handle.
CChartOwner TakeOver(int hChart)
{
    CChartOwner chart(App().m_Charts.Find(hChart));
    if (!chart) return nullptr;
    App().m_Charts.Remove(hChart);
    chart->m_OpenDialogs.CloseAll();
    chart->DestroyWindow();
    return chart;
}

void CopyRegionalSettings(RBaseEnt& chart)
{
    chart.m_Regional = App().m_Regional;
    wcscat(chart.m_Regional.sList, L" ");
    if (App().m_nCharSet) chart.m_nCharSet = App().m_nCharSet;
    const std::wstring letters = App().LoadText(62203);
    std::fill(std::begin(chart.m_szUnitLetters), std::end(chart.m_szUnitLetters), L'\0');
    letters.copy(chart.m_szUnitLetters, 15);
}

void StoreWindowsVersion(RBaseEnt& chart)
{
    OSVERSIONINFOW version{};
    version.dwOSVersionInfoSize = sizeof version;
    if (!GetVersionExW(&version)) return;
    chart.m_nWindowsMajor = int(version.dwMajorVersion);
    chart.m_nWindowsMinor = int(version.dwMinorVersion);
}

int Create(unsigned nTypeOrHandle, DWORD dwStyle, const RECT& rc, HWND hParent, UINT nControlId)
{
    CChartOwner chart = TakeOver(int(nTypeOrHandle));
    if (!chart) chart = CreateNew(int(nTypeOrHandle));
    if (!chart) return 0;

    int handle = 0;
    if (hParent) {
        const CChartType& type = *FindChartType(chart->m_wObjectType);
        if (!chart->Create(type.pszWindowClass, dwStyle | WS_CHILD | WS_VSCROLL | WS_HSCROLL, rc, hParent, nControlId)) return 0;
        handle = int(INT_PTR(chart->GetSafeHwnd()));
        TakeOver(handle); // of a chart whose window went with its parent: Windows uses its number again
    } else {
        const LONGLONG width = LONGLONG(rc.right) - rc.left, height = LONGLONG(rc.bottom) - rc.top;
        if (width >= 1 && width <= 4999 && height >= 1 && height <= 4999) {
            chart->m_Picture.nOutputWidth = int(width);
            chart->m_Picture.nOutputHeight = int(height);
            chart->m_Picture.szOwn = {};
        }
    }
    CopyRegionalSettings(*chart);
    StoreWindowsVersion(*chart);
    if (handle)
        App().m_Charts.Add(handle, chart.get());
    else if (handle = App().m_Charts.AddWithoutWindow(chart.get()); !handle)
        return 0;
    chart.release();
    return handle;
}

} // namespace

int CQCALL CQcreate(unsigned nTypeOrHandle, DWORD dwStyle, const RECT* pRect, HWND hParent, UINT nControlId)
{
    return Guarded(0, [&] {
        if (!pRect || !nControlId) {
            DebugOutput(50014);
            return 0;
        }
        return Create(nTypeOrHandle, dwStyle, *pRect, hParent, nControlId);
    });
}

int CQCALL CQdestroy(int hChart)
{
    return Guarded(0, [&] {
        App().m_HelpIds.Clear();
        const CChartOwner chart = TakeOver(hChart);
        if (!chart) {
            DebugOutput(50009);
            SetLastError(ERROR_INVALID_HANDLE);
            return 0;
        }
        // The host may be calling from inside a pass: that ends soon, and tells the host no more.
        chart->m_Picture.bStopDrawing = 1;
        chart->m_hWndHost = nullptr;
        return 1;
    });
}
