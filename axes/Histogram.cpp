#include "axes/Histogram.h"

#include "axes/BaseGrph.h"
#include "axes/SortedLists.h"
#include "core/Arithmetic.h"

#include <limits>

namespace {

int BinsFor(int points)
{
    return points >= 250 ? 15 : points >= 150 ? 13 : points >= 70 ? 11 : points >= 30 ? 9 : 7;
}

} // namespace

void BuildHistogram(BaseGrph& chart)
{
    const NCUIntArray& subsets = chart.m_pSubsetsShown ? *chart.m_pSubsetsShown : chart.m_aShownSubsets;
    const NCUIntArray& points = chart.m_pPointsShown ? *chart.m_pPointsShown : chart.m_aShownPoints;
    const AutoRange& range = chart.m_aYFound[0];
    const int bins = BinsFor(points.GetSize());
    const double width = (range.dDataMax - range.dDataMin) / bins;
    // 1.2 lies on the end of a class also when its stored form is a little more. Large values may differ by less.
    const double precision = chart.m_YData.bUseDoubles ? 8 * std::numeric_limits<double>::epsilon() : double(std::numeric_limits<float>::epsilon());
    const double rounding = std::min(precision * std::max(std::abs(range.dDataMin), std::abs(range.dDataMax)), width / 100);

    NCFloatArray& counts = chart.m_ZData.aFloats;
    counts.RemoveAll();
    counts.SetSize(subsets.GetSize() * bins);
    float most = 0;
    for (int row = 0; row < subsets.GetSize(); ++row) {
        const int subset = int(subsets.GetAt(row));
        if (Contains(chart.m_aConstantSubsets, subset) || Contains(chart.m_aRYSubsets[0], subset)) continue;
        for (const unsigned point : points) {
            double value = chart.m_YData.GetAt(chart.DataCell(subset, int(point)));
            if (chart.m_YData.IsMissing(value)) continue;
            if (range.bLog) value = std::log10(value);
            const int bin = std::clamp(ToInt(std::ceil((value - range.dDataMin - rounding) / width)), 1, bins);
            const int cell = row * bins + bin - 1;
            counts.SetAt(cell, counts.GetAt(cell) + 1);
            most = std::max(most, counts.GetAt(cell));
        }
    }
    chart.m_nHistogramBins = bins;
    chart.m_dHistogramBinWidth = width;
    chart.m_nHistogramMaxCount = int(most) + 1;
}
