#include "charts/pgraph/PGraph.h"

#include "charts/AppendValues.h"
#include "charts/pgraph/PolarPass.h"
#include "include/cqplot.h"

const CRuntimeClass PGraph::classPGraph{"PGraph", sizeof(PGraph), 1, &classBaseGrph, [] () -> CObject* { return new PGraph; }};

PGraph::PGraph()
{
    m_wObjectType = CQO_PGRAPH;
    m_bPointXAxis = 0;
    m_Render.bNoPlotClip = 1;
    m_Zoom.nMinWidth = m_Zoom.nMinHeight = 650;
    m_bGridInFront = 1;
    m_Look.host.nDataShadows = m_Look.user.nDataShadows = 0;
    m_Dialogs.bAxisPage = 0;
    for (int MenuItemStates::*offer :
         {&MenuItemStates::bAllowArea, &MenuItemStates::bAllowStick, &MenuItemStates::bAllowBar, &MenuItemStates::bAllowSpline,
          &MenuItemStates::bAllowPointsSpline, &MenuItemStates::bAllowBestFitLine, &MenuItemStates::bAllowBestFitLineII,
          &MenuItemStates::bAllowBestFitCurve, &MenuItemStates::bAllowBestFitCurveII})
        m_Menu.*offer = 0;
}

int PGraph::AppendData()
{
    return AppendValues(*this, m_bAppendAtEnd, kXAndY);
}

// Every point has an angle and a radius, or a resistance and a reactance; there is one axis for all subsets.
BOOL PGraph::Reinitialize()
{
    LimitCounts();
    for (DataColumn* column : {&m_YData, &m_XData}) column->SetSize(m_nSubsets * m_nPoints);
    m_aSubsetsPerAxis.RemoveAll();
    for (AxisSettings* axis : {&m_XAxis, &m_aYAxis[0]})
        if (!axis->nLogMode) axis->nLogMode = 1; // never by itself
    return BaseGrph::Reinitialize();
}

void PGraph::PreparePass(const RenderPass& pass)
{
    PolarPass(*this, pass).Prepare();
}

LayoutResult PGraph::LayoutPicture(const RenderPass& pass)
{
    return PolarPass(*this, pass).Layout();
}

void PGraph::ReuseLayout(const RenderPass& pass)
{
    PolarPass(*this, pass).ReuseLayout();
}

void PGraph::DrawPlot(const RenderPass& pass)
{
    PolarPass(*this, pass).DrawPlot();
}

void PGraph::DrawFrame(const RenderPass& pass)
{
    PolarPass(*this, pass).DrawFrame();
}
