#include "props/Appends.h"

#include "axes/BaseGrph.h"
#include "charts/sgraph3d/SGraph3D.h"
#include "include/cqplot.h"
#include "interact/PlotRepaint.h"

namespace {

constexpr struct {
    unsigned id;
    DataColumn RBaseEnt::*column;
    bool doubles;
} kAppends[] = {
    {CQP_faAPPENDXDATA, &RBaseEnt::m_XData, false}, {CQP_daAPPENDXDATA, &RBaseEnt::m_XData, true},
    {CQP_faAPPENDYDATA, &RBaseEnt::m_YData, false}, {CQP_daAPPENDYDATA, &RBaseEnt::m_YData, true},
    {CQP_faAPPENDZDATA, &RBaseEnt::m_ZData, false}, {CQP_daAPPENDZDATA, &RBaseEnt::m_ZData, true},
};

bool AppendsAtEnd(const RBaseEnt& chart)
{
    return AsSurface(chart) ? AsSurface(chart)->m_bAppendAtEnd : AsGraph(chart)->m_bAppendAtEnd;
}

} // namespace

bool IsAppend(unsigned nId)
{
    return nId == CQP_szaAPPENDPOINTLABELS || nId == CQP_dwaAPPENDPOINTCOLORS ||
           std::any_of(std::begin(kAppends), std::end(kAppends), [&](const auto& row) { return row.id == nId; });
}

void Append(RBaseEnt& chart, unsigned nId, const void* pData, int nCount)
{
    const bool atEnd = AppendsAtEnd(chart);
    if (nId == CQP_szaAPPENDPOINTLABELS) return chart.m_aPointLabels.AppendPoints(static_cast<const wchar_t*>(pData), nCount, atEnd);
    CAppendShape shape{chart.m_nSubsets, chart.m_nPoints, nCount, atEnd, chart.m_bSubsetMajor != 0};
    if (nId == CQP_dwaAPPENDPOINTCOLORS) return chart.m_aPointColors.AppendPoints(static_cast<const unsigned*>(pData), shape, 0);

    for (const auto& row : kAppends) {
        if (row.id != nId) continue;
        DataColumn& column = chart.*row.column;
        if (row.column == &RBaseEnt::m_XData && chart.IsType(CQO_GRAPH)) shape.nSubsets = 1; // one row of X values for all
        if (row.doubles)
            column.aDoubles.AppendPoints(static_cast<const double*>(pData), shape);
        else
            column.aFloats.AppendPoints(static_cast<const float*>(pData), shape);
        if (row.column == &RBaseEnt::m_YData && chart.IsType(CQO_GRAPH)) ShowAppended(*AsGraph(chart));
        return;
    }
}
