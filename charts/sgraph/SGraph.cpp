#include "charts/sgraph/SGraph.h"

#include "charts/AppendValues.h"
#include "charts/sgraph/SGraphPass.h"
#include "include/cqplot.h"

const CRuntimeClass SGraph::classSGraph{"SGraph", sizeof(SGraph), 1, &classBaseGrph, [] () -> CObject* { return new SGraph; }};

SGraph::SGraph()
{
    m_wObjectType = CQO_SGRAPH;
    m_bPointXAxis = 0;
    m_nWheelMode = 1;
}

int SGraph::AppendData()
{
    return AppendValues(*this, m_bAppendAtEnd, kXAndY);
}

// Every point has an X and a Y value.
BOOL SGraph::Reinitialize()
{
    LimitCounts();
    for (DataColumn* column : {&m_YData, &m_XData}) column->SetSize(m_nSubsets * m_nPoints);
    return BaseGrph::Reinitialize();
}

void SGraph::PreparePass(const RenderPass& pass)
{
    SGraphPass(*this, pass).Prepare();
}

LayoutResult SGraph::LayoutPicture(const RenderPass& pass)
{
    return SGraphPass(*this, pass).Layout();
}

void SGraph::DrawPlot(const RenderPass& pass)
{
    SGraphPass(*this, pass).DrawPlot();
}

void SGraph::DrawFrame(const RenderPass& pass)
{
    SGraphPass(*this, pass).DrawFrame();
}
