#pragma once

class BaseGrph;

// Turns the codes in m_aAutoStatSubsets into ordinary subsets behind the others: sums, averages and
// deviations at each point or over all, and running percentages of sorted subsets. Graphs only.
void BuildStatSubsets(BaseGrph& chart);
