#include "axes/StackedTotals.h"

#include "axes/BaseGrph.h"
#include "axes/MethodTable.h"
#include "include/cqplot.h"

#include <algorithm>
#include <numeric>

namespace {

bool IsStackedAxisMethod(int nMethod)
{
    return nMethod >= 4 && nMethod <= 7;
}

int AxisOfSubset(const BaseGrph& chart, int nSubset)
{
    int axis = 0;
    for (int end = int(chart.m_aSubsetsPerAxis.GetAt(0)); end <= nSubset && axis + 1 < chart.m_aSubsetsPerAxis.GetSize();)
        end += int(chart.m_aSubsetsPerAxis.GetAt(++axis));
    return axis;
}

std::vector<int> SubsetsWithStackedMethod(BaseGrph& chart)
{
    std::vector<int> subsets;
    for (int subset = 0; subset < chart.m_nSubsets; ++subset)
        if (FindMethod(SplitMethod(chart.m_aSubsetPlottingMethods.GetAt(subset)).nMethod, CQO_GRAPH).IsStacked()) subsets.push_back(subset);
    if (!subsets.empty()) chart.m_nCurrentAxis = AxisOfSubset(chart, subsets.front());
    return subsets;
}

} // namespace

std::vector<int> FindStackedSubsets(BaseGrph& chart)
{
    if (!chart.m_aSubsetPlottingMethods.IsEmpty()) return SubsetsWithStackedMethod(chart);

    const int axes = chart.m_aSubsetsPerAxis.GetSize();
    int first = 0, count = chart.m_nSubsets;
    if (axes > 1) {
        int axis = 0;
        while (axis < axes && !IsStackedAxisMethod(chart.m_anPlottingMethod[axis].host)) first += int(chart.m_aSubsetsPerAxis.GetAt(axis++));
        if (axis < axes) {
            chart.m_nCurrentAxis = axis;
            count = int(chart.m_aSubsetsPerAxis.GetAt(axis)) - chart.m_anAltMethodSubsetCount[axis] - chart.m_anRYSubsetCount[axis];
        } else {
            first = 0;
            count = 1;
        }
    }
    std::vector<int> subsets(std::size_t(std::max(count, 0)));
    std::iota(subsets.begin(), subsets.end(), first);
    return subsets;
}

ValueRange SumStackedSubsets(BaseGrph& chart, const std::vector<int>& aSubsets)
{
    std::vector<double> above(std::size_t(chart.m_nPoints)), below(above.size());
    const std::vector<int>& others = chart.m_aAltMethodSubsets[chart.m_nCurrentAxis];
    for (const int subset : aSubsets) {
        if (std::binary_search(others.begin(), others.end(), subset)) continue;
        for (int point = 0; point < chart.m_nPoints; ++point) {
            const double value = chart.m_YData.GetAt(chart.DataCell(subset, point));
            if (!chart.m_YData.IsMissing(value)) (value >= 0 ? above : below)[std::size_t(point)] += value;
        }
    }

    ValueRange range{0, 0};
    chart.m_adStackedTotals.resize(above.size());
    for (std::size_t point = 0; point < above.size(); ++point) {
        chart.m_adStackedTotals[point] = above[point] - below[point];
        range.Add(above[point]);
        range.Add(below[point]);
    }
    chart.m_bNegativeStackedTotals = range.lo < 0;
    return range;
}
