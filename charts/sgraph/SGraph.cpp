#include "charts/sgraph/SGraph.h"

#include "include/cqplot.h"

const CRuntimeClass SGraph::classSGraph{"SGraph", sizeof(SGraph), 1, &classBaseGrph, [] () -> CObject* { return new SGraph; }};

SGraph::SGraph()
{
    m_wObjectType = CQO_SGRAPH;
    m_bPointXAxis = 0;
    m_nWheelMode = 1;
}
