#include "classlib/FloatingPoint.h"
#include "core/Module.h"

BOOL WINAPI DllMain(HINSTANCE hInstance, DWORD nReason, void* pProcessEnds)
{
    const CFullPrecision precision;
    CChartApp& app = App();
    try {
        if (nReason == DLL_PROCESS_ATTACH) {
            app.m_hInstance = hInstance;
            if (app.InitInstance()) return TRUE;
            app.ExitInstance();
            return FALSE;
        }
        if (nReason == DLL_PROCESS_DETACH) {
            app.m_bProcessEnds = pProcessEnds != nullptr;
            if (!app.m_bProcessEnds) app.ExitInstance();
        }
    } catch (...) {
        return FALSE;
    }
    return TRUE;
}
