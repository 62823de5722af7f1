#include "charts/AppendValues.h"

#include <algorithm>
#include <span>

int AppendValues(RBaseEnt& chart, bool bAtEnd, ValueColumns columns)
{
    const CAppendDataSet& data = chart.m_AppendData;
    const CAppendShape shape{chart.m_nSubsets, chart.m_nPoints, data.m_nAppendCount, bAtEnd, chart.m_bSubsetMajor != 0};
    if (!shape.nNew) return 1;
    struct {
        DataColumn& column;
        const NCFloatArray& floats;
        const NCDoubleArray& doubles;
        int Size() const { return column.bUseDoubles ? doubles.GetSize() : floats.GetSize(); }
    } const all[] = {{chart.m_YData, data.m_aNewYData, data.m_aNewDoubleYData},
                     {chart.m_XData, data.m_aNewXData, data.m_aNewDoubleXData},
                     {chart.m_ZData, data.m_aNewZData, data.m_aNewDoubleZData}};
    const std::span used(all, std::size_t(columns));
    const std::int64_t values = std::int64_t(shape.nNew) * shape.nSubsets;
    if (!shape.IsValid() || !std::all_of(used.begin(), used.end(), [&](const auto& c) { return c.Size() == values; })) return 0;
    for (const auto& c : used) {
        if (c.column.bUseDoubles)
            c.column.aDoubles.AppendPoints(c.doubles, shape);
        else
            c.column.aFloats.AppendPoints(c.floats, shape);
    }
    return 1;
}
