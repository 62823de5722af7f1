#include "bench/Measure.h"
#include "include/cqplot.h"

#include <cstring>
#include <vector>

namespace {

constexpr RECT kPlace{0, 0, 800, 600};

// Storing and loading beside what they are measured by.
void StoreAndLoad(int hChart, const char* pszBlock)
{
    HGLOBAL hBlock = nullptr;
    DWORD size = 0;
    Measure("CQstore", [&] {
        GlobalFree(hBlock);
        size = 0;
        CQstore(hChart, &hBlock, &size);
    });
    Measure("CQload", [&] { CQload(hChart, &hBlock); });
    Measure(pszBlock, [&] {
        const HGLOBAL hCopy = GlobalAlloc(GMEM_MOVEABLE, size);
        std::memcpy(GlobalLock(hCopy), GlobalLock(hBlock), size);
        GlobalUnlock(hCopy);
        GlobalUnlock(hBlock);
        GlobalFree(hCopy);
    });
    GlobalFree(hBlock);
}

void SampleGraph()
{
    const int hChart = CQcreate(CQO_GRAPH, 0, &kPlace, nullptr, 1);
    CQreinitialize(hChart);
    Measure("CQresetimage", [&] { CQresetimage(hChart, 0, 0); });
    StoreAndLoad(hChart, "copying the block");
    CQdestroy(hChart);
}

void ManyValues()
{
    const int hChart = CQcreate(CQO_GRAPH, 0, &kPlace, nullptr, 1);
    const std::vector<float> values(1'000'000, 1.5f);
    CQvsetW(hChart, CQP_faYDATA, values.data(), int(values.size()));
    StoreAndLoad(hChart, "copying the block into new memory");
    CQdestroy(hChart);
}

const Bench sample{"State of the sample graph", SampleGraph};
const Bench many{"State of 1,000,000 values", ManyValues};

} // namespace
