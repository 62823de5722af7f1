#pragma once

#include "axes/ValueRange.h"

class BaseGrph;
struct AutoRange;
struct AxisSettings;

// The first axis with subsets on each other, 0 without any.
int FindStackedAxis(const BaseGrph& chart);

// Sums the subsets that stand on each other against a Y scale, or would: people may choose so later. The
// totals of the points go to what was found for the scale; the result covers the sums above and below zero.
ValueRange SumStackedSubsets(BaseGrph& chart, int nAxis, bool bRight);

// Data change between the rangings too. The totals of scales that count shares follow; the scales stay.
void UpdateStackedTotals(BaseGrph& chart);

// All that a Y scale covers: values, sums or percentages.
ValueRange WholeRange(const AxisSettings& settings, const AutoRange& found);

// Percent of its point's total that a value takes, with its sign.
double ShareOfTotal(const BaseGrph& chart, int nAxis, int nSubset, int nPoint);
bool   IsShownAsShare(const BaseGrph& chart, int nAxis, int nSubset);
