#include "bench/Measure.h"
#include "include/cqplot.h"

#include <cmath>
#include <vector>

namespace {

constexpr SIZE Size{800, 600};

int CreateGraph()
{
    const RECT place{0, 0, Size.cx, Size.cy};
    return CQcreate(CQO_GRAPH, 0, &place, nullptr, 1);
}

void SetData(int hChart, const std::vector<float>& values)
{
    CQnset(hChart, CQP_nSUBSETS, 1);
    CQnset(hChart, CQP_nPOINTS, int(values.size()));
    CQvsetW(hChart, CQP_faYDATA, values.data(), int(values.size()));
}

// From the first property to the finished picture and on to a file's bytes, one step a row.
void LineGraph()
{
    std::vector<float> values(1000);
    for (std::size_t i = 0; i < values.size(); ++i) values[i] = float(100 + 40 * std::sin(double(i) / 50) + double(i % 7));

    Measure("CQcreate and CQdestroy", [] { CQdestroy(CreateGraph()); });
    const int hChart = CreateGraph();
    Measure("data of 1,000 points", [&] { SetData(hChart, values); });
    Measure("CQreinitialize", [&] { CQreinitialize(hChart); });
    Measure("CQresetimage", [&] { CQresetimage(hChart, Size.cx, Size.cy); });

    const HDC hScreen = GetDC(nullptr), hMemory = CreateCompatibleDC(hScreen);
    const HBITMAP hBitmap = CreateCompatibleBitmap(hScreen, Size.cx, Size.cy);
    SelectObject(hMemory, hBitmap);
    ReleaseDC(nullptr, hScreen);
    SetMapMode(hMemory, MM_ANISOTROPIC);
    SetViewportExtEx(hMemory, Size.cx, Size.cy, nullptr);
    SetWindowExtEx(hMemory, 5000, 5000, nullptr);
    const HMETAFILE hPicture = CQgetmeta(hChart);
    Measure("playing the picture: CQplaymetafile", [&] { CQplaymetafile(hChart, hMemory, hPicture); });
    Measure("playing the picture: the system's PlayMetaFile", [&] { PlayMetaFile(hMemory, hPicture); });
    DeleteDC(hMemory);
    DeleteObject(hBitmap);

    const auto writePng = [](int hGraph) {
        HGLOBAL hBlock = nullptr;
        CQcopypngtohglobal(hGraph, &Size, &hBlock, nullptr);
        GlobalFree(hBlock);
    };
    Measure("CQcopypngtohglobal: a pass, a bitmap, its PNG", [&] { writePng(hChart); });
    Measure("all of it to an 800 x 600 PNG in memory", [&] {
        const int hNew = CreateGraph();
        SetData(hNew, values);
        CQreinitialize(hNew);
        writePng(hNew);
        CQdestroy(hNew);
    });
    CQdestroy(hChart);
}

// The settings record takes more points than CQP_nPOINTS.
void ManyPoints()
{
    for (const int nPoints : {1'000, 10'000, 100'000}) {
        std::vector<float> values;
        for (int i = 0; i < nPoints; ++i) values.push_back(float(std::sin(i * 20.0 / nPoints) + 0.2 * std::sin(double(i))));
        const int hChart = CreateGraph();
        CQGLOBALSETTINGS settings;
        CQgetglobal(hChart, &settings);
        settings.nSubsets = 1;
        settings.nPoints = nPoints;
        CQsetglobal(hChart, &settings);
        CQvsetW(hChart, CQP_faYDATA, values.data(), nPoints);
        CQreinitialize(hChart);
        char what[40];
        std::snprintf(what, sizeof what, "CQresetimage, %d points", CQnget(hChart, CQP_nPOINTS));
        Measure(what, [&] { CQresetimage(hChart, Size.cx, Size.cy); });
        CQdestroy(hChart);
    }
}

const Bench many{"Line graphs of many points", ManyPoints};
const Bench bench{"A line graph of 1,000 points", LineGraph};

} // namespace
