/*
 * Sets one of a chart's two counts so that their product stays within kMostCellsSet where it can,
 * and lengthens the data columns in use once that many cells are reached.
 */
#include "props/DataSize.h"

#include "include/cqplot.h"

namespace {

void Grow(DataColumn& column, int nCells)
{
    if (column.bUseDoubles ? column.aDoubles.GetSize() < nCells : column.aFloats.GetSize() < nCells) {
        column.aDoubles.SetSize(column.bUseDoubles ? nCells : column.aDoubles.GetSize());
        column.aFloats.SetSize(column.bUseDoubles ? column.aFloats.GetSize() : nCells);
    }
}

void GrowDataArrays(RBaseEnt& chart)
{
    const int cells = chart.m_nSubsets * chart.m_nPoints;
    if (cells < kMostCellsSet) return;
    Grow(chart.m_YData, cells);
    if (!chart.IsType(CQO_GRAPH)) Grow(chart.m_XData, cells);
    if (chart.IsType(CQO_SGRAPH3D)) Grow(chart.m_ZData, cells);
}

} // namespace

void SetDataCount(RBaseEnt& chart, int& nCount, int nValue)
{
    nCount = 1;
    // nCount must be one of the chart's own counts: at 1 it leaves the other as the product. With
    // 30 points, 50 subsets become 1000 / 30 = 33.
    const LONGLONG others = std::max(LONGLONG(chart.m_nSubsets) * chart.m_nPoints, 1LL);
    nCount = int(std::clamp<LONGLONG>(nValue, 1, std::max(kMostCellsSet / others, 1LL)));
    GrowDataArrays(chart);
}
