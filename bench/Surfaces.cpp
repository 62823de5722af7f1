#include "bench/Measure.h"
#include "include/cqplot.h"

#include <cmath>
#include <vector>

namespace {

constexpr SIZE Size{800, 600};

// A shaded hilly surface
int CreateSurface(int nSide, DWORD dwStyle, HWND hParent)
{
    const RECT place{0, 0, Size.cx, Size.cy};
    const int hChart = CQcreate(CQO_SGRAPH3D, dwStyle, &place, hParent, 1);
    CQGLOBALSETTINGS settings;
    CQgetglobal(hChart, &settings);
    settings.nSubsets = settings.nPoints = nSide;
    CQsetglobal(hChart, &settings);
    std::vector<float> x, y, z;
    for (int s = 0; s < nSide; ++s)
        for (int p = 0; p < nSide; ++p) {
            x.push_back(float(p));
            y.push_back(float(std::sin(p * 9.0 / nSide) * std::cos(s * 7.0 / nSide)));
            z.push_back(float(s));
        }
    CQvsetW(hChart, CQP_faXDATA, x.data(), int(x.size()));
    CQvsetW(hChart, CQP_faYDATA, y.data(), int(y.size()));
    CQvsetW(hChart, CQP_faZDATA, z.data(), int(z.size()));
    CQnset(hChart, CQP_nPLOTTINGMETHOD, 2);
    CQnset(hChart, CQP_nDEGREEOFROTATION, 40);
    CQnset(hChart, CQP_nVIEWELEVATION, 20);
    CQreinitialize(hChart);
    CQreconstruct3dpolygons(hChart);
    return hChart;
}

// From the data to the picture, and the system's part: showing it
void Pictures()
{
    double first = 0;
    for (const int side : {100, 400}) {
        const int hChart = CreateSurface(side, 0, nullptr);
        char what[60];
        std::snprintf(what, sizeof what, "%d x %d points: CQresetimage", side, side);
        const double drawn = Measure(what, [&] { CQresetimage(hChart, Size.cx, Size.cy); });
        const HDC hScreen = GetDC(nullptr), hMemory = CreateCompatibleDC(hScreen);
        const HBITMAP hBitmap = CreateCompatibleBitmap(hScreen, Size.cx, Size.cy);
        SelectObject(hMemory, hBitmap);
        ReleaseDC(nullptr, hScreen);
        const HMETAFILE hPicture = CQgetmeta(hChart);
        const double played = Measure("  the system's PlayMetaFile", [&] { PlayMetaFile(hMemory, hPicture); });
        std::printf("  %-52s %12.2f\n", "  the first against the second", drawn / played);
        if (first) std::printf("  %-52s %12.2f\n", "  against the small surface", drawn / first);
        first = drawn;
        DeleteDC(hMemory);
        DeleteObject(hBitmap);
        CQdestroy(hChart);
    }
}

// A thumb that is dragged turns a wire frame.
void Turning()
{
    const HWND hWnd = CreateWindowW(L"STATIC", L"", WS_POPUP | WS_VISIBLE, 0, 0, Size.cx, Size.cy, nullptr, nullptr, nullptr, nullptr);
    const int hChart = CreateSurface(400, WS_VISIBLE, hWnd);
    const HWND hWindow = HWND(INT_PTR(hChart));
    const double still = Measure("a still picture and its painting", [&] {
        CQresetimage(hChart, 0, 0);
        InvalidateRect(hWindow, nullptr, FALSE);
        UpdateWindow(hWindow);
    });
    int degrees = 0;
    const double step = Measure("a step of a turning surface", [&] { SendMessageW(hWindow, WM_HSCROLL, MAKEWPARAM(SB_THUMBTRACK, degrees = (degrees + 3) % 360), 0); });
    std::printf("  %-52s %12.2f\n", "  against the first", step / still);
    CQdestroy(hChart);
    DestroyWindow(hWnd);
}

const Bench pictures{"Shaded surfaces", Pictures};
const Bench turning{"Turning a surface of 400 x 400 points", Turning};

} // namespace
