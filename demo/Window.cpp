/*
 * Runs a window with the list of chart names at the left and the selected chart beside it. A
 * selection in the list arrives as WM_COMMAND, and the handler replaces the chart held in g_hChart
 * with a newly built one. Notifications from the chart come the same way and end up in the window
 * title. The message loop offers each message to the chart library before Windows dispatches it.
 */
#include "demo/Window.h"

#include "demo/Gallery.h"
#include "include/cqplot.h"

namespace {

constexpr int ListId = 1, ChartId = 2, ListWidth = 220;

HWND g_hList;
int g_hChart;

RECT ChartPlace(HWND hWnd)
{
    RECT place;
    GetClientRect(hWnd, &place);
    // Only the left edge moves: right stays the client width, so WM_SIZE has to subtract left to
    // get the chart's width.
    place.left = ListWidth;
    return place;
}

// What a user may do beside the popup menu, which every chart has
void OpenToUser(int hChart)
{
    // A zoom mode that SetUp chose is kept, which is why this runs after SetUp.
    if (!CQnget(hChart, CQP_nZOOMMODE)) CQnset(hChart, CQP_nZOOMMODE, 3);
    for (const unsigned allowed : {CQP_bMOUSEPOINTTEXT, CQP_bDBLCLKPOINTTEXT, CQP_bALLOWAXISSIZING, CQP_bALLOWANNOTATIONDRAG, CQP_bCURSORFOLLOWSMOUSE, CQP_bDATAPOINTHOTSPOTS})
        CQnset(hChart, allowed, 1);
    CQnset(hChart, CQP_nCURSORPROMPTSTYLE, 3);
}

// The last thing that the chart has told its host
void ShowNotification(HWND hWnd, int nCode)
{
    wchar_t text[40];
    // The longest result, 18 characters and 8 hex digits, fits with its final zero.
    wsprintfW(text, L"CQPLOT gallery: 0x%X", nCode);
    SetWindowTextW(hWnd, text);
}

void ShowChart(HWND hWnd, const GalleryChart& chart)
{
    if (g_hChart) CQdestroy(g_hChart);
    const RECT place = ChartPlace(hWnd);
    g_hChart = CQcreate(chart.nType, WS_VISIBLE, &place, hWnd, ChartId);
    chart.SetUp(g_hChart);
    OpenToUser(g_hChart);
    CQreinitialize(g_hChart);
    CQresetimage(g_hChart, 0, 0);
}

LRESULT CALLBACK OnMessage(HWND hWnd, UINT nMessage, WPARAM wParam, LPARAM lParam)
{
    switch (nMessage) {
    case WM_COMMAND: // also the charts' own notifications: clicks, zooms, changes
        if (LOWORD(wParam) == ListId && HIWORD(wParam) == LBN_SELCHANGE)
            ShowChart(hWnd, Gallery()[SendMessageW(g_hList, LB_GETCURSEL, 0, 0)]);
        // Mouse moves are left out, since they would replace every other code in the title at
        // once.
        if (LOWORD(wParam) == ChartId && HIWORD(wParam) != CQN_MOUSEMOVE && HIWORD(wParam) != CQN_CUSTOMLABEL) ShowNotification(hWnd, HIWORD(wParam));
        return 0;
    case WM_SIZE: {
        MoveWindow(g_hList, 0, 0, ListWidth, HIWORD(lParam), TRUE);
        const RECT place = ChartPlace(hWnd);
        // A chart with a window has that window's handle.
        MoveWindow(HWND(INT_PTR(g_hChart)), place.left, place.top, place.right - place.left, place.bottom, TRUE);
        return 0;
    }
    case WM_DESTROY: PostQuitMessage(0); return 0;
    }
    return DefWindowProcW(hWnd, nMessage, wParam, lParam);
}

} // namespace

int ShowGallery()
{
    WNDCLASSW cls{};
    cls.lpfnWndProc = OnMessage;
    cls.hCursor = LoadCursor(nullptr, IDC_ARROW);
    cls.hbrBackground = HBRUSH(COLOR_WINDOW + 1);
    cls.lpszClassName = L"GalleryWindow";
    RegisterClassW(&cls);
    const HWND hWnd = CreateWindowW(cls.lpszClassName, L"CQPLOT gallery", WS_OVERLAPPEDWINDOW | WS_CLIPCHILDREN,
                                    CW_USEDEFAULT, CW_USEDEFAULT, 1100, 650, nullptr, nullptr, nullptr, nullptr);
    if (!hWnd) return 1;
    // Without LBS_SORT the list keeps the order of Gallery(), so a selected index is also the
    // index of the chart. The zero size lasts until the first WM_SIZE.
    g_hList = CreateWindowW(L"LISTBOX", nullptr, WS_CHILD | WS_VISIBLE | WS_VSCROLL | LBS_NOTIFY | LBS_NOINTEGRALHEIGHT,
                            0, 0, 0, 0, hWnd, HMENU(ListId), nullptr, nullptr);
    for (const GalleryChart& chart : Gallery()) SendMessageW(g_hList, LB_ADDSTRING, 0, LPARAM(chart.pszName));
    // LB_SETCURSEL sends no LBN_SELCHANGE, so the first chart is shown by a call of its own below.
    SendMessageW(g_hList, LB_SETCURSEL, 0, 0);
    ShowWindow(hWnd, SW_SHOWNORMAL);
    ShowChart(hWnd, Gallery().front());

    MSG message;
    while (GetMessageW(&message, nullptr, 0, 0) > 0) {
        if (CQfilterdllmsg(&message)) continue;
        TranslateMessage(&message);
        DispatchMessageW(&message);
        // Idle work waits until the queue is empty.
        if (!PeekMessageW(&message, nullptr, 0, 0, PM_NOREMOVE)) CQprocessdllidle();
    }
    return 0;
}
