#include "bench/Measure.h"
#include "include/cqplot.h"

#include <cmath>
#include <string>
#include <vector>

namespace {

// Each text looks for a place beside its point that is still free.
void LabelledPoints()
{
    const RECT place{0, 0, 1600, 1000};
    double few = 0;
    for (const int count : {500, 3000}) {
        const int hChart = CQcreate(CQO_GRAPH, 0, &place, nullptr, 1);
        const std::vector<float> values(50, 50.0f);
        CQnset(hChart, CQP_nSUBSETS, 1);
        CQnset(hChart, CQP_nPOINTS, 50);
        CQvsetW(hChart, CQP_faYDATA, values.data(), 50);
        std::vector<double> x, y;
        std::wstring texts;
        for (int n = 0; n < count; ++n) {
            x.push_back(25.5 + 24 * std::sin(n * 1.7) * std::cos(n * 0.31));
            y.push_back(50 + 2 * std::sin(n * 0.77));
            texts += L"Point " + std::to_wstring(n) + L'\t';
        }
        const std::vector<unsigned> types(std::size_t(count), 16);
        CQvsetW(hChart, CQP_daGRAPHANNOTATIONX, x.data(), count);
        CQvsetW(hChart, CQP_daGRAPHANNOTATIONY, y.data(), count);
        CQvsetW(hChart, CQP_naGRAPHANNOTATIONTYPE, types.data(), count);
        CQvsetW(hChart, CQP_szaGRAPHANNOTATIONTEXT, texts.c_str(), count);
        CQnset(hChart, CQP_bSHOWGRAPHANNOTATIONS, 1);
        CQreinitialize(hChart);
        const std::string what = "CQresetimage, " + std::to_string(count) + " labelled points";
        const double time = Measure(what.c_str(), [&] { CQresetimage(hChart, place.right, place.bottom); });
        if (few) std::printf("  %.1f times as long\n", time / few);
        few = time;
        CQdestroy(hChart);
    }
}

const Bench bench{"Annotations", LabelledPoints};

} // namespace
