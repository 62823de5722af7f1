#include "bench/Measure.h"
#include "include/cqplot.h"

#include <cstring>
#include <unordered_map>
#include <vector>

namespace {

void Properties()
{
    const RECT place{0, 0, 800, 600};
    const int hChart = CQcreate(CQO_GRAPH, 0, &place, nullptr, 1);
    std::unordered_map<int, int> bare;
    for (int i = 0; i < 1000; ++i) bare[i * 7] = i;
    std::vector<float> values(1000, 1.5f), copy(1000);
    volatile int nFound = 0;

    Measure("a bare hash lookup", [&] { nFound = bare.find(nFound % 1000 * 7)->second; });
    Measure("CQnset", [&] { CQnset(hChart, CQP_nGRIDLINECONTROL, 1); });
    Measure("CQnget", [&] { nFound = CQnget(hChart, CQP_nGRIDLINECONTROL) % 1000; });
    Measure("memcpy of 1,000 floats", [&] {
        std::memcpy(copy.data(), values.data(), 4000);
        nFound = int(copy[std::size_t(nFound) % 1000]);
    });
    Measure("CQvsetW of 1,000 floats", [&] { CQvsetW(hChart, CQP_faYDATA, values.data(), 1000); });
    CQdestroy(hChart);
}

const Bench bench{"Properties", Properties};

} // namespace
