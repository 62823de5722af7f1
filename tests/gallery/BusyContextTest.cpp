#include "demo/Gallery.h"
#include "include/cqplot.h"
#include "render/GdiPlus.h"

#include <gtest/gtest.h>

#include <map>
#include <set>

// While GDI+ holds a context GDI must leave it alone. Wine forgives such calls, Windows doesn't: this program
// watches its own imports.
namespace {

std::map<void*, HDC> g_held; // by surface
std::set<std::string> g_offences;
int g_nSurfaces = 0;

void Check(const char* pszFunction, HDC hDC)
{
    for (const auto& [surface, hHeld] : g_held)
        if (hHeld == hDC) g_offences.insert(pszFunction);
}

void Import(const char* pszModule, const char* pszFunction, void* pReplacement)
{
    BYTE* const base = reinterpret_cast<BYTE*>(GetModuleHandleW(nullptr));
    const auto* nt = reinterpret_cast<IMAGE_NT_HEADERS*>(base + reinterpret_cast<IMAGE_DOS_HEADER*>(base)->e_lfanew);
    auto* import = reinterpret_cast<IMAGE_IMPORT_DESCRIPTOR*>(base + nt->OptionalHeader.DataDirectory[IMAGE_DIRECTORY_ENTRY_IMPORT].VirtualAddress);
    for (; import->Name; ++import) {
        if (_stricmp(reinterpret_cast<char*>(base + import->Name), pszModule)) continue;
        auto* name = reinterpret_cast<IMAGE_THUNK_DATA*>(base + import->OriginalFirstThunk);
        auto* address = reinterpret_cast<IMAGE_THUNK_DATA*>(base + import->FirstThunk);
        for (; name->u1.AddressOfData; ++name, ++address) {
            const auto* entry = reinterpret_cast<IMAGE_IMPORT_BY_NAME*>(base + name->u1.AddressOfData);
            if (std::strcmp(reinterpret_cast<const char*>(entry->Name), pszFunction)) continue;
            DWORD before;
            VirtualProtect(address, sizeof *address, PAGE_READWRITE, &before);
            address->u1.Function = reinterpret_cast<ULONG_PTR>(pReplacement);
            VirtualProtect(address, sizeof *address, before, &before);
        }
    }
}

template <int N, class Result, class... Arguments> struct Watched {
    static inline const char* pszName;
    static inline Result(WINAPI* pFunction)(HDC, Arguments...);
    static Result WINAPI Call(HDC hDC, Arguments... arguments)
    {
        Check(pszName, hDC);
        return pFunction(hDC, arguments...);
    }
};

template <int N, class Result, class... Arguments> void Watch(const char* pszName, Result(WINAPI*)(HDC, Arguments...))
{
    using W = Watched<N, Result, Arguments...>;
    W::pszName = pszName;
    W::pFunction = reinterpret_cast<decltype(W::pFunction)>(reinterpret_cast<void*>(GetProcAddress(GetModuleHandleW(L"gdi32.dll"), pszName)));
    Import("gdi32.dll", pszName, reinterpret_cast<void*>(W::Call));
}
#define WATCH(function) Watch<__COUNTER__>(#function, function)

using namespace Gdiplus;

template <class Function> Function Real(Function, const char* pszName)
{
    return reinterpret_cast<Function>(reinterpret_cast<void*>(GetProcAddress(GetModuleHandleW(L"gdiplus.dll"), pszName)));
}
#define REAL(function) Real(&DllExports::function, #function)

GpStatus WINGDIPAPI CreateSurface(HDC hDC, GpGraphics** ppSurface)
{
    static const auto real = REAL(GdipCreateFromHDC);
    const GpStatus status = real(hDC, ppSurface);
    g_held[*ppSurface] = hDC;
    ++g_nSurfaces;
    return status;
}

GpStatus WINGDIPAPI DeleteSurface(GpGraphics* surface)
{
    static const auto real = REAL(GdipDeleteGraphics);
    g_held.erase(surface);
    return real(surface);
}

std::map<void*, HDC> g_lent;

GpStatus WINGDIPAPI Lend(GpGraphics* surface, HDC* phDC)
{
    static const auto real = REAL(GdipGetDC);
    g_lent[surface] = std::exchange(g_held[surface], nullptr);
    return real(surface, phDC);
}

GpStatus WINGDIPAPI TakeBack(GpGraphics* surface, HDC hDC)
{
    static const auto real = REAL(GdipReleaseDC);
    g_held[surface] = g_lent[surface];
    return real(surface, hDC);
}

void WatchAll()
{
    WATCH(GetClipBox), WATCH(LPtoDP), WATCH(DPtoLP), WATCH(SetMapMode), WATCH(SetWindowExtEx), WATCH(SetWindowOrgEx), WATCH(SetViewportExtEx);
    WATCH(SetViewportOrgEx), WATCH(SelectObject), WATCH(SetTextColor), WATCH(SetBkColor), WATCH(SetBkMode), WATCH(GetTextColor), WATCH(GetBkColor);
    WATCH(GetBkMode), WATCH(SetTextAlign), WATCH(SetPixel), WATCH(Polyline), WATCH(Polygon), WATCH(Rectangle), WATCH(Ellipse), WATCH(Arc), WATCH(Pie);
    WATCH(RoundRect), WATCH(PatBlt), WATCH(TextOutW), WATCH(SaveDC), WATCH(RestoreDC), WATCH(IntersectClipRect), WATCH(MoveToEx), WATCH(LineTo);
    WATCH(GetTextExtentPoint32W), WATCH(GetMapMode);
    Import("gdiplus.dll", "GdipCreateFromHDC", reinterpret_cast<void*>(CreateSurface));
    Import("gdiplus.dll", "GdipDeleteGraphics", reinterpret_cast<void*>(DeleteSurface));
    Import("gdiplus.dll", "GdipGetDC", reinterpret_cast<void*>(Lend));
    Import("gdiplus.dll", "GdipReleaseDC", reinterpret_cast<void*>(TakeBack));
}

} // namespace

TEST(Gallery, LeavesContextsAloneThatGdiplusHolds)
{
    WatchAll();
    int mode = 0;
    for (const GalleryChart& chart : Gallery()) {
        const RECT place{0, 0, 400, 300};
        const int hChart = CQcreate(chart.nType, 0, &place, nullptr, 1);
        chart.SetUp(hChart);
        CQnset(hChart, CQP_nRENDERMODE, 1 + ++mode % 2);
        CQnset(hChart, CQP_bRENDERMODEOPTION, 1);
        CQreinitialize(hChart);
        const SIZE size{400, 300};
        HGLOBAL hPicture = nullptr;
        CQcopypngtohglobal(hChart, &size, &hPicture, nullptr);
        GlobalFree(hPicture);
        CQdestroy(hChart);
        for (const std::string& function : g_offences) ADD_FAILURE() << chart.pszName << ": " << function;
        g_offences.clear();
    }
    EXPECT_GT(g_nSurfaces, 100) << "nothing was watched";
}
