#pragma once

#include "axes/BaseGrph.h"

// True while axis 0 shows contours whose bands the legend lists in place of subsets.
bool HasContourBands(const BaseGrph& chart);

// Cuts the Z range into bands.
std::vector<LegendBand> MakeContourBands(BaseGrph& chart);
