#include "bench/Measure.h"
#include "include/cqplot.h"

#include <cmath>
#include <string>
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

void WritePng(int hChart)
{
    HGLOBAL hBlock = nullptr;
    CQcopypngtohglobal(hChart, &Size, &hBlock, nullptr);
    GlobalFree(hBlock);
}

// One to play a picture into, white as a window is.
class CBitmap {
public:
    CBitmap() : m_hDC(CreateCompatibleDC(nullptr))
    {
        const HDC hScreen = GetDC(nullptr);
        m_hBitmap = CreateCompatibleBitmap(hScreen, Size.cx, Size.cy);
        ReleaseDC(nullptr, hScreen);
        SelectObject(m_hDC, m_hBitmap);
        PatBlt(m_hDC, 0, 0, Size.cx, Size.cy, WHITENESS);
    }
    ~CBitmap()
    {
        DeleteDC(m_hDC);
        DeleteObject(m_hBitmap);
    }
    CBitmap(const CBitmap&) = delete;
    CBitmap& operator=(const CBitmap&) = delete;
    operator HDC() const { return m_hDC; }
    void Play(int hChart, HMETAFILE hPicture) const { CQplaymetafile(hChart, m_hDC, hPicture); }

private:
    HDC m_hDC;
    HBITMAP m_hBitmap;
};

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

    const HMETAFILE hPicture = CQgetmeta(hChart);
    const double played = Measure("a fresh bitmap, and CQplaymetafile into it", [&] { CBitmap().Play(hChart, hPicture); });
    Measure("the same with the system's PlayMetaFile", [&] { PlayMetaFile(CBitmap(), hPicture); });

    const double existing = Measure("CQcopypngtohglobal: a pass, a bitmap, its PNG", [&] { WritePng(hChart); });
    const auto write = [&](int (*export_)(int, HGLOBAL*)) {
        HGLOBAL hBlock = nullptr;
        export_(hChart, &hBlock);
        GlobalFree(hBlock);
    };
    const double svg = Measure("CQcopysvgtohglobal", [&] { write([](int chart, HGLOBAL* block) { return CQcopysvgtohglobal(chart, &Size, block, FALSE); }); });
    const double emf = Measure("CQcopyemftohglobal", [&] {
        write([](int chart, HGLOBAL* block) {
            const SIZE size{Size.cx * 2540 / 300, Size.cy * 2540 / 300}; // 0.01 mm at the usual resolution
            return CQcopyemftohglobal(chart, &size, 0, 0, TRUE, 0, block);
        });
    });
    PrintRatio("an SVG / a PNG", svg, existing);
    PrintRatio("an enhanced metafile / a PNG", emf, existing);
    const double all = Measure("all of it to an 800 x 600 PNG in memory", [&] {
        const int hNew = CreateGraph();
        SetData(hNew, values);
        CQreinitialize(hNew);
        WritePng(hNew);
        CQdestroy(hNew);
    });
    CQdestroy(hChart);
    PrintRatio("a new chart to its PNG / a fresh bitmap and playing the picture", all, played);
    PrintRatio("a new chart to its PNG / an existing one", all, existing);
}

// The settings record takes more points than CQP_nPOINTS.
int CreateLargeGraph(int nPoints)
{
    std::vector<float> values;
    for (int i = 0; i < nPoints; ++i) values.push_back(float(std::sin(i * 20.0 / nPoints) + 0.2 * std::sin(double(i))));
    const int hChart = CreateGraph();
    CQGLOBALSETTINGS settings;
    CQgetglobal(hChart, &settings);
    settings.nSubsets = 1;
    settings.nPoints = nPoints;
    CQsetglobal(hChart, &settings);
    CQvsetW(hChart, CQP_faYDATA, values.data(), nPoints);
    return hChart;
}

void ManyPoints()
{
    double played[3]{}, *next = played;
    for (const int nPoints : {1'000, 10'000, 100'000}) {
        const int hChart = CreateLargeGraph(nPoints);
        CQreinitialize(hChart);
        const std::string points = std::to_string(nPoints) + " points";
        Measure(("CQresetimage, " + points).c_str(), [&] { CQresetimage(hChart, Size.cx, Size.cy); });
        const HMETAFILE hPicture = CQgetmeta(hChart);
        const CBitmap bitmap;
        *next++ = Measure(("CQplaymetafile, " + points).c_str(), [&] { bitmap.Play(hChart, hPicture); });
        if (nPoints == 1'000) {
            CQnset(hChart, CQP_nRENDERMODE, 2);
            CQresetimage(hChart, Size.cx, Size.cy);
            const HMETAFILE hOther = CQgetmeta(hChart);
            PrintRatio("playing 1,000 points in mode 2 / in mode 1", Measure("in mode 2", [&] { bitmap.Play(hChart, hOther); }), played[0]);
        }
        CQdestroy(hChart);
    }
    PrintRatio("playing a line of 100,000 points / of 1,000", played[2], played[0]);

    double symbols[2]{};
    for (const int n : {0, 1}) {
        const int hChart = CreateLargeGraph(n ? 1'000'000 : 100'000);
        CQnset(hChart, CQP_nPLOTTINGMETHOD, 2);
        CQreinitialize(hChart);
        symbols[n] = Measure(n ? "PNG of 1,000,000 symbols" : "PNG of 100,000 symbols", [&] { WritePng(hChart); });
        CQdestroy(hChart);
    }
    PrintRatio("PNG of 1,000,000 symbols / of 100,000", symbols[1], symbols[0]);
}

const Bench many{"Line graphs of many points", ManyPoints};
const Bench bench{"A line graph of 1,000 points", LineGraph};

} // namespace
