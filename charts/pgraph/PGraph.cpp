#include "charts/pgraph/PGraph.h"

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
