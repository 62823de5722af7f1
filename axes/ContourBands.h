#pragma once

#include "axes/BaseGrph.h"

// True while axis 0 shows contours whose bands the legend lists in place of subsets.
bool HasContourBands(const BaseGrph& chart);

// Heights that part the bands, from the lower edge of the lowest. The plot and its legend both follow them.
struct ContourLevels {
    double dFirst = 0;
    double dStep = 0;
    int    nBands = 0;

    double At(int n) const { return dFirst + n * dStep; }
};
ContourLevels FindContourLevels(BaseGrph& chart);

// The same as texts
std::vector<LegendBand> MakeContourBands(BaseGrph& chart);
