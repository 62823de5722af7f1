#include "bench/Measure.h"
#include "include/cqplot.h"

#include <cstring>
#include <vector>

namespace {

constexpr RECT kPlace{0, 0, 800, 600};

struct Times {
    double store, load, copy;
};

Times StoreAndLoad(int hChart)
{
    HGLOBAL hBlock = nullptr;
    DWORD size = 0;
    Times times{};
    times.store = Measure("CQstore", [&] {
        GlobalFree(hBlock);
        size = 0;
        CQstore(hChart, &hBlock, &size);
    });
    times.load = Measure("CQload", [&] { CQload(hChart, &hBlock); });
    times.copy = Measure("copying the block into new memory", [&] {
        const HGLOBAL hCopy = GlobalAlloc(GMEM_MOVEABLE, size);
        std::memcpy(GlobalLock(hCopy), GlobalLock(hBlock), size);
        GlobalUnlock(hCopy);
        GlobalUnlock(hBlock);
        GlobalFree(hCopy);
    });
    GlobalFree(hBlock);
    return times;
}

void SampleGraph()
{
    const int hChart = CQcreate(CQO_GRAPH, 0, &kPlace, nullptr, 1);
    CQreinitialize(hChart);
    const double drawing = Measure("CQresetimage", [&] { CQresetimage(hChart, 0, 0); });
    const Times times = StoreAndLoad(hChart);
    PrintRatio("storing / drawing", times.store, drawing);
    PrintRatio("loading / drawing", times.load, drawing);
    CQdestroy(hChart);
}

void ManyValues()
{
    const int hChart = CQcreate(CQO_GRAPH, 0, &kPlace, nullptr, 1);
    const std::vector<float> values(1'000'000, 1.5f);
    CQvsetW(hChart, CQP_faYDATA, values.data(), int(values.size()));
    const Times times = StoreAndLoad(hChart);
    PrintRatio("storing / copying the block", times.store, times.copy);
    PrintRatio("loading / copying the block", times.load, times.copy);
    CQdestroy(hChart);
}

const Bench sample{"State of the sample graph", SampleGraph};
const Bench many{"State of 1,000,000 values", ManyValues};

} // namespace
