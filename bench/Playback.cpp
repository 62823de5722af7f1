#include "bench/Measure.h"
#include "include/cqplot.h"

#include <array>

namespace {

constexpr int Width = 800, Height = 600;

// 1,000 records in the mix of a busy chart: 50 groups of 20.
HMETAFILE RecordPicture()
{
    const HDC hDC = CreateMetaFileW(nullptr);
    const HFONT hFont = CreateFontW(16, 0, 0, 0, 400, 0, 0, 0, 0, 0, 0, 0, 0, L"Arial");
    const HGDIOBJ hOldFont = SelectObject(hDC, hFont);
    SetBkMode(hDC, TRANSPARENT);
    const HGDIOBJ hOldPen = SelectObject(hDC, GetStockObject(BLACK_PEN));
    const HGDIOBJ hOldBrush = SelectObject(hDC, GetStockObject(WHITE_BRUSH));
    for (int i = 0; i < 50; ++i) {
        const int x = i * 15 + 10;
        const HPEN hPen = CreatePen(i % 3, 1, RGB(5 * i, 0, 0));
        const HBRUSH hBrush = CreateSolidBrush(RGB(0, 5 * i, 90));
        SelectObject(hDC, hPen);
        SelectObject(hDC, hBrush);
        std::array<POINT, 20> curve;
        for (int n = 0; n < 20; ++n) curve[unsigned(n)] = {n * 40, (n * n * 7 + i * 11) % Height};
        Polyline(hDC, curve.data(), int(curve.size()));
        for (int n = 0; n < 4; ++n) {
            MoveToEx(hDC, x, n * 100, nullptr);
            LineTo(hDC, Width - x, n * 100 + i);
        }
        Rectangle(hDC, x, 500 - 8 * i, x + 10, 500);
        Ellipse(hDC, x, 300, x + 9, 309);
        TextOutW(hDC, x, 520, L"Label", 5);
        SelectObject(hDC, hOldPen);
        SelectObject(hDC, hOldBrush);
        DeleteObject(hPen);
        DeleteObject(hBrush);
    }
    SelectObject(hDC, hOldFont);
    DeleteObject(hFont);
    return CloseMetaFile(hDC);
}

void Playback()
{
    const HDC hScreen = GetDC(nullptr), hDC = CreateCompatibleDC(hScreen);
    const HBITMAP hBitmap = CreateCompatibleBitmap(hScreen, Width, Height);
    const HGDIOBJ hOld = SelectObject(hDC, hBitmap);
    ReleaseDC(nullptr, hScreen);
    const HMETAFILE hPicture = RecordPicture();
    const RECT place{0, 0, Width, Height};
    const int hChart = CQcreate(CQO_GRAPH, 0, &place, nullptr, 1);

    const double system = Measure("the system's PlayMetaFile", [&] { PlayMetaFile(hDC, hPicture); });
    for (const int mode : {1, 2}) {
        CQnset(hChart, CQP_nRENDERMODE, mode);
        const double own = Measure(mode == 1 ? "record by record (mode 1)" : "GDI+ (mode 2)", [&] { CQplaymetafile(hChart, hDC, hPicture); });
        PrintRatio("  against the system's", own, system);
    }
    CQdestroy(hChart);
    DeleteMetaFile(hPicture);
    SelectObject(hDC, hOld);
    DeleteObject(hBitmap);
    DeleteDC(hDC);
}

const Bench bench{"Playing a picture of 1,000 records", Playback};

} // namespace
