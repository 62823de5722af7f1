#include "charts/graph/Graph.h"

#include "include/cqplot.h"

const CRuntimeClass Graph::classGraph{"Graph", sizeof(Graph), 1, &classBaseGrph, [] () -> CObject* { return new Graph; }};

Graph::Graph()
{
    m_wObjectType = CQO_GRAPH;
    m_nWheelMode = 1;
}
