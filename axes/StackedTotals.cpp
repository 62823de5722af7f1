#include "axes/StackedTotals.h"

#include "axes/AxisMap.h"
#include "axes/BaseGrph.h"
#include "axes/MethodTable.h"
#include "axes/SortedLists.h"
#include "include/cqplot.h"

namespace {

constexpr double kPercentTop = 102;

bool MayStack(const BaseGrph& chart, int nAxis, int nSubset)
{
    if (Contains(chart.m_aAltMethodSubsets[nAxis], nSubset)) return false;
    return chart.m_aSubsetPlottingMethods.IsEmpty() || MethodOfSubset(chart, nSubset).IsStacked();
}

} // namespace

int FindStackedAxis(const BaseGrph& chart)
{
    for (int axis = 0; axis < chart.CountAxes(); ++axis) {
        const std::vector<int>& subsets = chart.m_aAxisSubsets[axis];
        const bool own = !chart.m_aSubsetPlottingMethods.IsEmpty();
        const auto isStacked = [&](int subset) { return MethodOfSubset(chart, subset).IsStacked(); };
        if (own ? std::any_of(subsets.begin(), subsets.end(), isStacked) : FindMethod(chart.m_anPlottingMethod[axis].host, CQO_GRAPH).IsStacked()) return axis;
    }
    return 0;
}

ValueRange SumStackedSubsets(BaseGrph& chart, int nAxis, bool bRight)
{
    std::vector<double> above(std::size_t(chart.m_nPoints)), below(above.size());
    for (const int subset : chart.m_aAxisSubsets[nAxis]) {
        if (FindScaleSides(chart, nAxis, subset).bRightY != bRight || !MayStack(chart, nAxis, subset)) continue;
        for (int point = 0; point < chart.m_nPoints; ++point) {
            const double value = chart.m_YData.GetAt(chart.DataCell(subset, point));
            if (!chart.m_YData.IsMissing(value)) (value >= 0 ? above : below)[std::size_t(point)] += value;
        }
    }

    ValueRange range{0, 0};
    AutoRange& found = (bRight ? chart.m_aRYFound : chart.m_aYFound)[nAxis];
    found.adTotals.resize(above.size());
    for (std::size_t point = 0; point < above.size(); ++point) {
        found.adTotals[point] = above[point] - below[point];
        range.Add(above[point]);
        range.Add(below[point]);
    }
    return range;
}

void UpdateStackedTotals(BaseGrph& chart)
{
    for (int axis = 0; axis < kAxes; ++axis) {
        if (chart.m_aYFound[axis].stacking == Stacking::Percent) SumStackedSubsets(chart, axis, false);
        if (chart.m_aRYFound[axis].stacking == Stacking::Percent) SumStackedSubsets(chart, axis, true);
    }
}

ValueRange WholeRange(const AxisSettings& settings, const AutoRange& found)
{
    if (found.stacking == Stacking::None) return {found.dMin, found.dMax};
    if (found.stacking == Stacking::Percent) return {0, kPercentTop};
    if (found.bLog) return {found.dStackedMin, found.dStackedMax};
    // Other subsets may reach further than the sums.
    const double lo = settings.IsManualMin() ? found.dStackedMin : std::min(found.dStackedMin, found.dMin);
    return {lo, settings.IsManualMax() ? found.dStackedMax : std::max(found.dStackedMax, found.dMax)};
}

double ShareOfTotal(const BaseGrph& chart, int nAxis, int nSubset, int nPoint)
{
    const bool right = FindScaleSides(chart, nAxis, nSubset).bRightY;
    const std::vector<double>& totals = (right ? chart.m_aRYFound : chart.m_aYFound)[nAxis].adTotals;
    const double total = std::size_t(nPoint) < totals.size() ? totals[std::size_t(nPoint)] : 0;
    return total != 0 ? chart.m_YData.GetAt(chart.DataCell(nSubset, nPoint)) / total * 100 : 0;
}

bool IsShownAsShare(const BaseGrph& chart, int nAxis, int nSubset)
{
    return chart.IsType(CQO_GRAPH) && MethodOfSubset(chart, nSubset).IsPercent() && !Contains(chart.m_aAltMethodSubsets[nAxis], nSubset);
}
