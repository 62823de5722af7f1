#include "charts/sgraph3d/SGraph3D.h"

#include "include/cqplot.h"

#include <cmath>

const CRuntimeClass SGraph3D::classSGraph3D{"SGraph3D", sizeof(SGraph3D), 1, &classRBaseEnt, [] () -> CObject* { return new SGraph3D; }};

SGraph3D::SGraph3D()
{
    m_wObjectType = CQO_SGRAPH3D;
    m_nWheelMode = 1;
    m_FontFactors.fLegend = 0.8f;
    m_Menu.bAllowArea = 0;
    for (AxisSettings* axis : {&m_XAxis, &m_YAxis, &m_ZAxis}) axis->dManualMax = 10.0;
    for (AutoRange* found : {&m_XFound, &m_YFound, &m_ZFound}) {
        found->dMin = 0.0;
        found->dMax = found->dDataMax = 10.0;
    }
    for (AxisScale* scale : {&m_XScale, &m_YScale, &m_ZScale}) {
        scale->dMin = 0.0;
        scale->dMax = 10.0;
        scale->fFirstTickOffset = 0.0f;
    }
}

BOOL SGraph3D::SetDefaults()
{
    if (!RBaseEnt::SetDefaults()) return FALSE;
    m_nSubsets = m_nPoints = 10;
    for (DataColumn* column : {&m_XData, &m_YData, &m_ZData}) column->aFloats.RemoveAll();
    for (int s = 0; s < m_nSubsets; ++s)
        for (int p = 0; p < m_nPoints; ++p) {
            m_XData.aFloats.Add(float(p) * 100.0f + 500.0f);
            m_YData.aFloats.Add(500.0f * std::sin(float(s) * 0.8f) + 500.0f * std::cos(float(p) * 0.94f));
            m_ZData.aFloats.Add(float(s) * 5.0f + 500.0f);
        }
    m_XAxis.strTitle = L"X Axis";
    m_YAxis.strTitle = L"Y Axis";
    m_ZAxis.strTitle = L"Z Axis";
    return TRUE;
}

void SGraph3D::WalkCustoms(CustomStep step)
{
    RBaseEnt::WalkCustoms(step);
    for (Customizable<int>* setting : {&m_nPlottingMethod, &m_nComparisonPlottingMethod, &m_bIncludeDataLabels, &m_nGridLineControl})
        setting->Take(step);
}
