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

double FindFirstLevel(const ContourRange& range);

// The lower ends of the bands. None when a width is no width or lost in rounding.
std::vector<double> FindContourLevels(const ContourRange& range);

// The bands with their ends as texts. The last one ends with the range when it nearly does.
std::vector<LegendBand> NameContourBands(const ContourRange& range, const std::vector<double>& levels, int nDecimals);
