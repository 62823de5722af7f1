#pragma once

#include "core/state/Legend.h"

#include <vector>

// What contour bands cover. The first one starts at a multiple of the width at or below the lower end, and for a
// negative end one band lower; or at the lower end itself.
struct ContourRange {
    double dLow = 0.0;
    double dHigh = 0.0;
    double dWidth = 1.0; // of a band
    bool   bFromLow = false;
};

constexpr int kMostContourBands = 1025;

// Plot and legend both follow them.
struct ContourBands {
    double dFirst = 0.0; // lower end of the lowest
    double dStep = 0.0;  // width of each
    double dLast = 0.0;  // upper end of the highest: that of the range when they nearly meet
    int    nBands = 0;

    double At(int nLevel) const { return dFirst + nLevel * dStep; }
};

// None when the width is no width or lost in rounding.
ContourBands FindContourBands(const ContourRange& range);

std::vector<LegendBand> NameContourBands(const ContourBands& bands, int nDecimals);
