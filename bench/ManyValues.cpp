#include "bench/Measure.h"
#include "include/cqplot.h"

#include <cmath>
#include <vector>

namespace {

// What ranging costs, without a picture.
void ManyValues()
{
    constexpr int subsets = 10, points = 100000;
    std::vector<float> x(subsets * points), y(x.size());
    for (std::size_t i = 0; i < y.size(); ++i) {
        x[i] = float(i % points + 1);
        y[i] = float(100 + 40 * std::sin(double(i) / 50));
    }
    for (const unsigned type : {CQO_GRAPH, CQO_SGRAPH}) {
        const RECT place{0, 0, 800, 600};
        const int hChart = CQcreate(type, 0, &place, nullptr, 1);
        CQGLOBALSETTINGS settings{}; // the properties take 1,000 values only
        CQgetglobal(hChart, &settings);
        settings.nSubsets = subsets;
        settings.nPoints = points;
        CQsetglobal(hChart, &settings);
        CQvsetW(hChart, CQP_faXDATA, x.data(), int(x.size()));
        CQvsetW(hChart, CQP_faYDATA, y.data(), int(y.size()));
        Measure(type == CQO_GRAPH ? "CQreinitialize of a graph" : "CQreinitialize of a scientific graph", [&] { CQreinitialize(hChart); });
        CQdestroy(hChart);
    }
}

const Bench bench{"A million values", ManyValues};

} // namespace
