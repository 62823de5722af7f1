#include "axes/PointColumns.h"

#include "axes/AxisMap.h"
#include "core/Arithmetic.h"

#include <algorithm>

namespace {

// Where points have X values of their own, those of the first subset have the columns.
std::vector<RBaseEnt::PointColumn> FindColumnsAtValues(const BaseGrph& chart)
{
    const int subset = int(chart.m_pSubsetsShown->GetAt(0)), axis = AxisOfSubset(chart, subset);
    const AxisMap map(chart, AxisPos{std::max(chart.m_aAxesInUse.Find(unsigned(axis)), 0)}, FindScaleSides(chart, axis, subset), false);
    std::vector<RBaseEnt::PointColumn> columns;
    for (const unsigned point : *chart.m_pPointsShown) {
        const double value = chart.m_XData.GetAt(chart.DataCell(subset, int(point))), x = map.ToPicture({value, 0}).x;
        if (!chart.m_XData.IsMissing(value) && x >= chart.m_rcPlot.left && x <= chart.m_rcPlot.right) columns.push_back({int(point), ToInt(x)});
    }
    std::stable_sort(columns.begin(), columns.end(), [](const auto& a, const auto& b) { return a.x < b.x; });
    return columns;
}

} // namespace

PointColumns::PointColumns(const BaseGrph& chart)
    : m_chart(chart), m_dStep(std::max(chart.m_XScale.dMajorStep / 100, 1.0)), m_dDistance(m_dStep * chart.m_XScale.dScale), m_nFirst(ToInt(m_dStep)),
      m_nCount(chart.m_nXLabelCount ? chart.m_nXLabelCount : chart.m_pPointsShown->GetSize())
{
    if (chart.HasDataTable() || chart.m_nFirstLabelPoint <= 0 || !chart.m_nXLabelCount) return;
    m_nShift = ToInt((m_dStep - chart.m_nFirstLabelPoint) * chart.m_XScale.dScale);
    m_nFirst = chart.m_nFirstLabelPoint;
}

int PointColumns::PointAt(int nColumn) const
{
    const double place = double(m_nFirst) + (nColumn - 1.0) * ToInt(m_dStep);
    return place >= 1 && place <= m_chart.m_pPointsShown->GetSize() ? int(m_chart.m_pPointsShown->GetAt(int(place) - 1)) : -1;
}

int PointColumns::XOf(double nColumn) const
{
    return ToInt(m_chart.m_rcPlot.left + OffsetOf(nColumn));
}

std::vector<RBaseEnt::PointColumn> BaseGrph::GetPointColumns() const
{
    if (!m_bPointXAxis) return FindColumnsAtValues(*this);
    std::vector<PointColumn> all;
    const PointColumns columns(*this);
    for (int n = 1; n <= columns.Count() && columns.PointAt(n) >= 0; ++n) all.push_back({columns.PointAt(n), columns.XOf(n)});
    return all;
}

std::vector<int> BaseGrph::GetPointColumnEdges() const
{
    std::vector<int> edges;
    if (!m_bPointXAxis) {
        const std::vector<PointColumn> all = FindColumnsAtValues(*this);
        for (std::size_t n = 1; n < all.size(); ++n) edges.push_back((all[n - 1].x + all[n].x) / 2);
        return edges;
    }
    const PointColumns columns(*this);
    for (int n = 1; n < columns.Count(); ++n) edges.push_back(columns.XOf(n + 0.5));
    return edges;
}
