#include "bench/Measure.h"
#include "include/cqplot.h"

#include <string>
#include <vector>

namespace {

// Labels around a pie are measured, fitted and kept clear of each other.
void Pies()
{
    const RECT place{0, 0, 800, 600};
    double few = 0;
    for (const int count : {100, 1000}) {
        const int hChart = CQcreate(CQO_PIECHART, 0, &place, nullptr, 1);
        std::vector<float> values;
        for (int n = 0; n < count; ++n) values.push_back(float(10 + n % 17));
        CQnset(hChart, CQP_nPOINTS, count);
        CQvsetW(hChart, CQP_faXDATA, values.data(), count);
        CQreinitialize(hChart);
        const std::string what = "CQresetimage, a pie of " + std::to_string(count) + " slices";
        const double time = Measure(what.c_str(), [&] { CQresetimage(hChart, place.right, place.bottom); });
        if (few) std::printf("  %.1f times as long\n", time / few);
        few = time;
        CQdestroy(hChart);
    }
}

const Bench bench{"Pies", Pies};

} // namespace
