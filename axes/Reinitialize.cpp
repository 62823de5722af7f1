#include "axes/BaseGrph.h"
#include "axes/StatSubsets.h"

#include <numeric>

namespace {

constexpr int kPercentLimits[] = {20, 500};

std::vector<int> Sequence(int first, int count)
{
    std::vector<int> list(std::size_t(std::max(count, 0)));
    std::iota(list.begin(), list.end(), first);
    return list;
}

void LimitSettings(BaseGrph& chart)
{
    LegendLayout& legend = chart.m_Legend;
    if (legend.nInsideArrangement == -1) legend.nInsideArrangement = legend.nArrangement;
    if (legend.nArrangement == kLegendAboveBand && !chart.m_nMultiAxesStyle) legend.nArrangement = kLegendInBand; // bands that touch have no room outside
    if (chart.m_nAxisGapPercent < 0 || chart.m_nAxisGapPercent > 300) chart.m_nAxisGapPercent = 100;
    if (chart.m_nLogMinorTickDecades <= 0) chart.m_nLogMinorTickDecades = 7;
    if (chart.m_nPlotDetailPointLimit == 0) chart.m_nPlotDetailPointLimit = 100;
    for (int* size : {&chart.m_nAxisAnnotationTextSize, &chart.m_nLineAnnotationTextSize})
        *size = std::clamp(*size, kPercentLimits[0], kPercentLimits[1]);
    for (LookSettings* look : {&chart.m_Look.host, &chart.m_Look.user})
        if (look->nScrollingSubsets >= chart.m_nSubsets) look->nScrollingSubsets = 0;
}

// The subsets of the stacked axes must add up, else there is one axis for all.
void CheckSubsetsPerAxis(BaseGrph& chart)
{
    NCUIntArray& counts = chart.m_aSubsetsPerAxis;
    if (counts.GetSize() > kAxes) counts.SetSize(kAxes);
    const std::uint64_t sum = std::accumulate(counts.begin(), counts.end(), std::uint64_t(0));
    if (sum == std::uint64_t(chart.m_nSubsets) && !counts.Contains(0)) return;
    counts = {unsigned(chart.m_nSubsets)};
    chart.m_afAxisProportions.RemoveAll();
}

// An axis's last subsets use its right scale, and those before them are its comparison subsets.
void ListAxisSubsets(BaseGrph& chart)
{
    const int axes = chart.m_aSubsetsPerAxis.GetSize();
    int end = 0;
    for (int axis = 0; axis < kAxes; ++axis) {
        if (axis < axes) chart.LimitSubsetCounts(axis);
        const int count = int(chart.m_aSubsetsPerAxis.GetAt(axis));
        const int comparison = axis < axes ? chart.m_anAltMethodSubsetCount[axis] : 0, right = axis < axes ? chart.m_anRYSubsetCount[axis] : 0;
        chart.m_aAxisSubsets[axis] = Sequence(end, count);
        end += count;
        chart.m_aRYSubsets[axis] = Sequence(end - right, right);
        chart.m_aAltMethodSubsets[axis] = Sequence(end - right - comparison, right + comparison);
    }
    if (!chart.m_aSubsetPlottingMethods.IsEmpty()) chart.m_aAltMethodSubsets = {}; // no subset waits for a second method
    if (chart.m_nTXSubsetCount >= chart.m_nSubsets) chart.m_nTXSubsetCount = 0;
    const int top = std::max(chart.m_nTXSubsetCount, 0);
    chart.m_aTXSubsets = Sequence(chart.m_nSubsets - top, top);
}

// Groups hold consecutive axes that exist. Axes left over stand alone.
void ListGroupAxes(BaseGrph& chart)
{
    const NCUIntArray& sizes = chart.m_aAxisGroupSizes;
    const int axes = chart.m_aSubsetsPerAxis.GetSize();
    for (std::vector<int>& list : chart.m_aGroupAxes) list.clear();
    if (axes < 2 || sizes.IsEmpty() || (sizes.GetSize() == 1 && sizes.GetAt(0) < 2)) return;

    for (int n = 0, first = 0, group = 0; first < axes; ++n) {
        const int size = n < sizes.GetSize() ? int(std::min(sizes.GetAt(n), unsigned(axes - first))) : 1;
        if (!size) continue;
        chart.m_aGroupAxes[std::size_t(group++)] = Sequence(first, size);
        first += size;
    }
}

bool IsConstant(const BaseGrph& chart, int nSubset)
{
    const double first = chart.m_YData.GetAt(chart.DataCell(nSubset, 0));
    for (int point = 0; point < chart.m_nPoints; ++point) {
        const double value = chart.m_YData.GetAt(chart.DataCell(nSubset, point));
        if (value != first && !chart.m_YData.IsMissing(value)) return false;
    }
    return true;
}

// A comparison subset of equal values is drawn as one line across the plot.
void ListConstantSubsets(BaseGrph& chart)
{
    chart.m_aConstantSubsets.clear();
    if (chart.m_bNoConstantSubsetCheck) return;
    for (const std::vector<int>& subsets : chart.m_aAltMethodSubsets)
        std::copy_if(subsets.begin(), subsets.end(), std::back_inserter(chart.m_aConstantSubsets), [&](int subset) { return IsConstant(chart, subset); });
}

} // namespace

void BaseGrph::LimitSubsetCounts(int nAxis)
{
    int &comparison = m_anAltMethodSubsetCount[nAxis], &right = m_anRYSubsetCount[nAxis];
    comparison = std::max(comparison, 0);
    right = std::max(right, 0);
    if (std::int64_t(comparison) + right > m_aSubsetsPerAxis.GetAt(nAxis)) comparison = right = 0;
}

void BaseGrph::DropSingleAxisFeatures()
{
    if (!m_bSubsetMajor) m_aAutoStatSubsets.RemoveAll(); // new subsets go behind the others
    if (m_aSubsetsPerAxis.GetSize() < 2) return;
    m_Menu.bAllowHistogram = m_Menu.bAllowHorzBar = m_Menu.bAllowBubble = 0;
    m_aAutoStatSubsets.RemoveAll();
    m_YLimits.nBands = 0;
    m_Look.host.nScrollingSubsets = m_Look.user.nScrollingSubsets = 0;
    m_bNoSubsetScrolling = 1;
}

BOOL BaseGrph::Reinitialize()
{
    try {
        LimitCounts();
        LimitSettings(*this);
        CheckSubsetsPerAxis(*this);
        DropSingleAxisFeatures();
        BuildStatSubsets(*this);
        ListGroupAxes(*this);
        if (CountBands() > 1) m_Scroll.bYZoomBar = 0;
        ListAxisSubsets(*this);
        RBaseEnt::Reinitialize();
        if (m_XData.aFloats.IsEmpty() && m_XData.aDoubles.IsEmpty()) m_bPointXAxis = 1;
        if (m_bPointXAxis) ListConstantSubsets(*this);
        if (m_bScaleInPaint || AutoScaleAxes()) return ReinitializeCustoms();
    } catch (const std::bad_alloc&) {
    }
    m_bReadyToRender = 0;
    return FALSE;
}
