#include "props/PropertyTable.h"

#include "charts/pie/PieChart.h"
#include "include/cqplot.h"

namespace {

using Chart = PieChart;

constexpr Property kProperties[] = {
    {CQP_bGENERALPAGE, AT(m_Dialogs.bPieGeneralPage)},
    {CQP_bPLOTPAGE, AT(m_Dialogs.bSlicesPage)},
    {CQP_nGROUPPERCENT, AT(m_nGroupPercent.host)},
    {CQP_nCUSTOMGROUPPERCENT, AT(m_nGroupPercent.user)},
    {CQP_nDATALABELTYPE, AT(m_nDataLabelType.host)},
    {CQP_nCUSTOMDATALABELTYPE, AT(m_nDataLabelType.user)},
    {CQP_nDOUBLECLICKEXPLODE, AT(m_nDoubleClickExplode)},
    {CQP_nSLICELABELCONTENT, AT(m_nSliceLabelContent)},
    {CQP_bSHOWPIELEGEND, AT(m_bShowPieLegend)},
    {CQP_bHATCHINCOLOR, AT(m_bHatchInColor)},
    {CQP_nSTARTANGLE, AT(m_nStartAngle)},
    {CQP_bNO3DPIESHADOW, AT(m_bNo3DPieShadow)},
    {CQP_nPIESIDEMARGIN, AT(m_nPieSideMargin)},
    {CQP_nFIXEDPIESIZE, AT(m_nFixedPieSize)},
};

} // namespace

std::span<const Property> PieProperties()
{
    return kProperties;
}
