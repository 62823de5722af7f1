#include "core/ChartTypes.h"

#include "charts/graph/Graph.h"
#include "charts/pgraph/PGraph.h"
#include "charts/pie/PieChart.h"
#include "charts/sgraph/SGraph.h"
#include "charts/sgraph3d/SGraph3D.h"
#include "include/cqplot.h"

namespace {

template <class T> RBaseEnt* Create()
{
    return new T;
}

constexpr CChartType kTypes[] = {
    {CQO_GRAPH, L"CQGraphClass", Create<Graph>},     {CQO_SGRAPH, L"CQSGraphClass", Create<SGraph>},
    {CQO_PIECHART, L"CQPieClass", Create<PieChart>}, {CQO_PGRAPH, L"CQPGraphClass", Create<PGraph>},
    {CQO_SGRAPH3D, L"CQPGraphClass", Create<SGraph3D>},
};

} // namespace

std::span<const CChartType> ChartTypes()
{
    return kTypes;
}
