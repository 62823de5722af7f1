#include "axes/BaseGrph.h"

#include "include/cqplot.h"

const CRuntimeClass BaseGrph::classBaseGrph{"BaseGrph", sizeof(BaseGrph), 1, &classRBaseEnt, [] () -> CObject* { return new BaseGrph; }};

BaseGrph::BaseGrph()
{
    for (ExtraXAxis& axis : m_aExtraTXAxis) wcscpy(axis.szTitle, L"Extra Top X Axis");
    m_ZAxis.dManualMajor = 0.0;
    m_XScale.bInUse = 1;
    m_TXScale.dZoomMin = 1.0;
    for (int n = 0; n < kExtraXAxes; ++n) m_aExtraXScale[n].dZoomMin = m_aExtraTXScale[n].dZoomMin = 1.0;
    m_XLimits.strUpper = L"Left";
    m_XLimits.strLower = L"Right";
}

BOOL BaseGrph::SetDefaults()
{
    if (!RBaseEnt::SetDefaults()) return FALSE;
    m_XAxis.strTitle = L"X Axis";
    m_TXAxis.strTitle = L"Top X Axis";
    for (int n = 0; n < kAxes; ++n) {
        m_aYAxis[n].strTitle = L"Y Axis #" + std::to_wstring(n + 1);
        m_aRYAxis[n].strTitle = L"Right Y Axis #" + std::to_wstring(n + 1);
    }
    if (IsType(CQO_SGRAPH)) m_XData.aFloats = {10, 25, 75, 125};
    if (IsType(CQO_PGRAPH)) {
        m_XData.aFloats = m_YData.aFloats = {0, 0.1f, 1, 10};
        m_ZData.aFloats = {0.2f, 0.4f, 0.6f, 0.8f, 1, 1.5f, 2, 3, 4, 5, 10, 20, 50, 0}; // grid of a Smith chart
    }
    m_aSubsetPointTypes = {3, 9, 5, 11, 1, 0, 2, 4, 8, 10, 7, 6, 3, 9};
    m_aSubsetLineTypes = {0, 1, 2, 3, 4, 5, 6, 0, 1, 2, 3, 4, 5, 6};
    return TRUE;
}

void BaseGrph::ReuseLayout(const RenderPass&)
{
    BuildLegendEntries();
}

void BaseGrph::FinishPass(const RenderPass&)
{
    m_pWaitCursor.reset();
    m_Render.bNoPlotClipThisPass = 0;
}

const BaseGrph* AsGraph(const RBaseEnt& chart)
{
    return chart.IsKindOf(BaseGrph::classBaseGrph) ? static_cast<const BaseGrph*>(&chart) : nullptr;
}
