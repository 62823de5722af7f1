#pragma once

#include "axes/ValueRange.h"

#include <vector>

class BaseGrph;

// The subsets that stand on each other. Their axis becomes the chart's m_nCurrentAxis.
std::vector<int> FindStackedSubsets(BaseGrph& chart);

// Sums their values at every point into m_adStackedTotals; the range of the sums above and below zero.
ValueRange SumStackedSubsets(BaseGrph& chart, const std::vector<int>& aSubsets);
