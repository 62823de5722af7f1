#include "axes/PointColumns.h"

#include "core/Arithmetic.h"

#include <algorithm>

PointColumns::PointColumns(const BaseGrph& chart)
    : m_chart(chart), m_dStep(std::max(chart.m_XScale.dMajorStep / 100, 1.0)), m_dDistance(m_dStep * chart.m_XScale.dScale), m_nFirst(ToInt(m_dStep)),
      m_nCount(chart.m_nXLabelCount ? chart.m_nXLabelCount : chart.m_pPointsShown->GetSize())
{
    if (chart.m_nGraphPlusTable.inForce != 0 || chart.m_nFirstLabelPoint <= 0 || !chart.m_nXLabelCount) return;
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
    std::vector<PointColumn> all;
    const PointColumns columns(*this);
    for (int n = 1; n <= columns.Count() && columns.PointAt(n) >= 0; ++n) all.push_back({columns.PointAt(n), columns.XOf(n)});
    return all;
}

std::vector<int> BaseGrph::GetPointColumnEdges() const
{
    std::vector<int> edges;
    const PointColumns columns(*this);
    for (int n = 1; n < columns.Count(); ++n) edges.push_back(columns.XOf(n + 0.5));
    return edges;
}
