#pragma once

#include "axes/BaseGrph.h"

// True while axis 0 shows contours whose bands the legend lists in place of subsets.
bool HasContourBands(const BaseGrph& chart);

// Cuts the Z range into bands. Their texts become the subset labels, and the legend lists them.
void MakeContourBands(BaseGrph& chart);
