#pragma once

#include "axes/BaseGrph.h"
#include "axes/ContourRange.h"

// True while axis 0 shows contours whose bands the legend lists in place of subsets.
bool HasContourBands(const BaseGrph& chart);

// True where the lowest level is the lower end itself.
bool HasContoursFromLow(const BaseGrph& chart);

ContourBands FindContourBands(BaseGrph& chart);
