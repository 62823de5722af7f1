#include "bench/Measure.h"
#include "include/cqplot.h"

#include <utility>
#include <vector>

namespace {

// Each move of a dragged table takes the settings over, draws the chart and shows it at once.
void Dragging()
{
    const HWND hWnd = CreateWindowW(L"STATIC", L"", WS_POPUP | WS_VISIBLE, 0, 0, 800, 600, nullptr, nullptr, nullptr, nullptr);
    const RECT place{0, 0, 800, 600};
    const int hChart = CQcreate(CQO_GRAPH, WS_VISIBLE, &place, hWnd, 1);
    const HWND hWindow = HWND(INT_PTR(hChart));
    std::vector<float> values;
    for (int n = 0; n < 1000; ++n) values.push_back(float(n % 50));
    CQnset(hChart, CQP_nSUBSETS, 1);
    CQnset(hChart, CQP_nPOINTS, 1000);
    CQnset(hChart, CQP_nPOINTSTOGRAPH, 500);
    CQvsetW(hChart, CQP_faYDATA, values.data(), 1000);
    const std::pair<unsigned, int> table[] = {{CQP_nTAROWS, 1}, {CQP_nTACOLUMNS, 1}, {CQP_bTASHOW, 1}, {CQP_nTALOCATION, 16}, {CQP_nTAMOVABLE, 2}, {CQP_nTAX, 150}, {CQP_nTAY, 150}};
    for (const auto& [id, value] : table) CQnset(hChart, id, value);
    CQvsetW(hChart, CQP_szaTACELLTEXT, L"A table to drag\t", 1);
    CQreinitialize(hChart);
    const auto draw = [&] {
        CQresetimage(hChart, 0, 0);
        InvalidateRect(hWindow, nullptr, FALSE);
        UpdateWindow(hWindow);
    };
    const double plain = Measure("CQresetimage and a repaint", draw);
    draw();
    SendMessageW(hWindow, WM_LBUTTONDOWN, 0, MAKELPARAM(190, 160));
    if (!CQnget(hChart, CQP_bDRAGGING)) std::printf("  the table was missed\n");
    int x = 0;
    const double moved = Measure("one move of a dragged table", [&] { SendMessageW(hWindow, WM_MOUSEMOVE, MK_LBUTTON, MAKELPARAM(190 + ++x % 100, 160)); });
    SendMessageW(hWindow, WM_LBUTTONUP, 0, MAKELPARAM(190, 160));
    std::printf("  %-52s %12.2f\n", "  against the first", moved / plain);
    CQdestroy(hChart);
    DestroyWindow(hWnd);
}

const Bench bench{"Dragging in a window with a scroll bar", Dragging};

} // namespace
