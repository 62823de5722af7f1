#include "charts/pie/PieChart.h"

#include "include/cqplot.h"

const CRuntimeClass PieChart::classPieChart{"PieChart", sizeof(PieChart), 1, &classRBaseEnt, [] () -> CObject* { return new PieChart; }};

PieChart::PieChart()
{
    m_wObjectType = CQO_PIECHART;
    m_Menu.nShowLegend = 0;
}

BOOL PieChart::SetDefaults()
{
    if (!RBaseEnt::SetDefaults()) return FALSE;
    m_XData.aFloats = m_YData.aFloats; // the sample data are slices
    m_YData.aFloats.RemoveAll();
    return TRUE;
}

void PieChart::WalkCustoms(CustomStep step)
{
    RBaseEnt::WalkCustoms(step);
    for (Customizable<int>* setting : {&m_nGroupPercent, &m_nDataLabelType, &m_nSliceMode}) setting->Take(step);
}
