#include "demo/DialogPictures.h"

#include "demo/Settings.h"

#include <objidl.h>

#include <gdiplus.h>

#include <cstdio>

namespace {

constexpr CLSID kPng{0x557CF406, 0x1A04, 0x11D3, {0x9A, 0x73, 0x00, 0x00, 0xF8, 0x1E, 0xF3, 0x2E}};

void LetWindowsDraw(DWORD nMilliseconds)
{
    const DWORD end = GetTickCount() + nMilliseconds;
    for (MSG msg; GetTickCount() < end; Sleep(10))
        while (PeekMessageW(&msg, nullptr, 0, 0, PM_REMOVE)) {
            TranslateMessage(&msg);
            DispatchMessageW(&msg);
        }
}

HWND FindDialog()
{
    HWND dialog = nullptr;
    EnumThreadWindows(
        GetCurrentThreadId(),
        [](HWND hWnd, LPARAM lParam) CALLBACK -> BOOL {
            wchar_t name[20];
            GetClassNameW(hWnd, name, 20);
            if (wcscmp(name, L"#32770") || !IsWindowVisible(hWnd)) return TRUE;
            *reinterpret_cast<HWND*>(lParam) = hWnd;
            return FALSE;
        },
        LPARAM(&dialog));
    return dialog;
}

bool WriteWindow(HWND hWnd, const std::wstring& strFile)
{
    RECT rc;
    const RECT all{0, 0, GetSystemMetrics(SM_CXSCREEN), GetSystemMetrics(SM_CYSCREEN)};
    GetWindowRect(hWnd, &rc);
    IntersectRect(&rc, &rc, &all);
    const int width = rc.right - rc.left, height = rc.bottom - rc.top;
    const HDC screen = GetDC(nullptr), copy = CreateCompatibleDC(screen);
    const HBITMAP bitmap = CreateCompatibleBitmap(screen, width, height);
    const HGDIOBJ before = SelectObject(copy, bitmap);
    BitBlt(copy, 0, 0, width, height, screen, rc.left, rc.top, SRCCOPY);
    SelectObject(copy, before);
    const bool written = Gdiplus::Bitmap(bitmap, nullptr).Save(strFile.c_str(), &kPng, nullptr) == Gdiplus::Ok;
    DeleteObject(bitmap);
    DeleteDC(copy);
    ReleaseDC(nullptr, screen);
    return written;
}

struct Page {
    const wchar_t* pszName;
    int nId;
};
struct Sheet {
    const wchar_t* pszChart;
    int nType;
    std::vector<Page> pages;
    void (*SetUp)(int hChart);
};

constexpr Page kGeneral{L"general", CQP_bGENERALPAGE}, kPlot{L"plot", CQP_bPLOTPAGE}, kSubsets{L"subsets", CQP_bSUBSETSPAGE}, kPoints{L"points", CQP_bPOINTSPAGE},
    kAxis{L"axis", CQP_bAXISPAGE}, kFont{L"font", CQP_bFONTPAGE}, kColor{L"color", CQP_bCOLORPAGE}, kStyle{L"style", CQP_bSTYLEPAGE}, kSlices{L"slices", CQP_bPLOTPAGE},
    kMore{L"more", CQP_bPLOTPAGE};

// Everything that the pages can offer
void OfferAll(int hChart)
{
    for (const unsigned state : {CQP_nMENUFIXEDFONTSIZE, CQP_nMENUTABLEANNOTATIONS}) Set(hChart, state, 1);
    Set(hChart, CQP_bANNOTATIONSINUSE, 1);
    Set(hChart, CQP_nMAXNUMERICPRECISION, 7);
}

void Graph(int hChart)
{
    OfferAll(hChart);
    for (const unsigned state : {CQP_nMENUTABLEWHAT, CQP_nMENUCOMPARISONSUBSETS}) Set(hChart, state, 1);
    Set(hChart, CQP_nSUBSETS, 4);
    Set(hChart, CQP_nPOINTS, 12);
    Set(hChart, CQP_nALTMETHODSUBSETCOUNT, 1);
    SetTexts(hChart, CQP_szaSUBSETLABELS, {L"North", L"South", L"East", L"West"});
}

void SGraph(int hChart)
{
    OfferAll(hChart);
    Set(hChart, CQP_nSUBSETS, 3);
}

void Pie(int hChart)
{
    OfferAll(hChart);
    Set(hChart, CQP_bEDITINITIALVALUES, 0); // only then there are slices to edit
}

const Sheet kSheets[] = {
    {L"graph", CQO_GRAPH, {kGeneral, kPlot, kSubsets, kPoints, kAxis, kFont, kColor, kStyle}, Graph},
    {L"sgraph", CQO_SGRAPH, {kGeneral, kPlot, kSubsets, kAxis, kFont, kColor, kStyle}, SGraph},
    {L"polar", CQO_PGRAPH, {kGeneral, kPlot, kSubsets, kFont, kColor, kStyle}, SGraph},
    {L"pie", CQO_PIECHART, {kGeneral, kSlices, kFont, kColor, kStyle}, Pie},
    {L"surface", CQO_SGRAPH3D, {kGeneral, kMore, kFont, kColor, kStyle}, OfferAll},
};

struct Dialog {
    const wchar_t* pszName;
    void (*Open)(int hChart);
};
const Dialog kDialogs[] = {
    {L"dialog-export", [](int hChart) { CQlaunchexport(hChart); }},
    {L"dialog-export-pixels",
     [](int hChart) {
         Set(hChart, CQP_nEXPORTFORMAT, 3);
         Set(hChart, CQP_nEXPORTDESTINATION, 1);
         Set(hChart, CQP_bALLOWSVGEXPORT, 1);
         CQlaunchexport(hChart);
     }},
    {L"dialog-export-text", [](int hChart) { CQlaunchtextexportW(hChart, 0, nullptr); }},
    {L"dialog-print",
     [](int hChart) {
         Set(hChart, CQP_nSCROLLINGSUBSETS, 1);
         CQreinitialize(hChart);
         CQresetimage(hChart, 0, 0);
         CQlaunchprintdialog(hChart, 1, nullptr);
     }},
    {L"dialog-maximized", [](int hChart) { CQlaunchmaximize(hChart); }},
};

bool WriteDialog(int nType, void (*SetUp)(int hChart), const std::function<void(int hChart)>& open, const std::wstring& strFile)
{
    const HWND window = CreateWindowW(L"STATIC", L"", WS_POPUP | WS_VISIBLE, 0, 0, 900, 700, nullptr, nullptr, nullptr, nullptr);
    const RECT place{0, 0, 900, 700};
    const int chart = CQcreate(unsigned(nType), WS_VISIBLE, &place, window, 1);
    SetUp(chart);
    CQreinitialize(chart);
    CQresetimage(chart, 0, 0);
    open(chart);
    LetWindowsDraw(300);
    const HWND dialog = FindDialog();
    const bool written = dialog && WriteWindow(dialog, strFile);
    CQdestroy(chart);
    DestroyWindow(window);
    return written;
}

} // namespace

bool WriteDialogPictures(const std::function<bool(const std::wstring& strName)>& wanted)
{
    Gdiplus::GdiplusStartupInput input;
    ULONG_PTR token = 0;
    Gdiplus::GdiplusStartup(&token, &input, nullptr);
    bool complete = true;
    const auto write = [&](const std::wstring& name, int type, void (*setUp)(int), const std::function<void(int)>& open) {
        if (!wanted(name)) return;
        const std::wstring file = L"build/gallery/" + name + L".png";
        const bool written = WriteDialog(type, setUp, open, file);
        std::printf(written ? "%ls\n" : "%ls could not be written\n", file.c_str());
        complete &= written;
    };
    for (const Sheet& sheet : kSheets)
        for (const Page& page : sheet.pages)
            write(std::wstring(L"dialog-") + sheet.pszChart + L"-" + page.pszName, sheet.nType, sheet.SetUp, [&](int chart) { CQlaunchcustomizeEx(chart, page.nId); });
    for (const Dialog& dialog : kDialogs) write(dialog.pszName, CQO_GRAPH, Graph, dialog.Open);
    Gdiplus::GdiplusShutdown(token);
    return complete;
}
