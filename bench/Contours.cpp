#include "bench/Measure.h"
#include "include/cqplot.h"

#include <cmath>
#include <vector>

namespace {

// A map of 200 x 200 heights against the same values as lines
void Contours()
{
    constexpr int nSize = 200;
    const RECT place{0, 0, 800, 600};
    const int hChart = CQcreate(CQO_SGRAPH, 0, &place, nullptr, 1);
    std::vector<float> x, y, z;
    for (int row = 0; row < nSize; ++row)
        for (int column = 0; column < nSize; ++column) {
            x.push_back(float(column));
            y.push_back(float(row));
            z.push_back(float(100 * std::sin(column / 25.0) * std::cos(row / 30.0)));
        }
    CQnset(hChart, CQP_nSUBSETS, nSize);
    CQnset(hChart, CQP_nPOINTS, nSize);
    CQvsetW(hChart, CQP_faXDATA, x.data(), int(x.size()));
    CQvsetW(hChart, CQP_faYDATA, y.data(), int(y.size()));
    CQvsetW(hChart, CQP_faZDATA, z.data(), int(z.size()));
    CQnset(hChart, CQP_bALLOWCONTOURLINES, 1);
    CQnset(hChart, CQP_bALLOWCONTOURCOLORS, 1);
    CQnset(hChart, CQP_bSHOWLEGEND, 0);
    const struct {
        const char* pszName;
        int nMethod;
    } methods[] = {{"lines", 0}, {"contour lines", 23}, {"contour colours", 24}};
    for (const auto& method : methods) {
        CQnset(hChart, CQP_nPLOTTINGMETHOD, method.nMethod);
        CQreinitialize(hChart);
        Measure(method.pszName, [&] { CQresetimage(hChart, place.right, place.bottom); });
    }
    CQdestroy(hChart);
}

const Bench bench{"200 x 200 heights", Contours};

} // namespace
