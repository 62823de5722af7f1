#include "dialogs/CustomizePages.h"

#include "axes/BaseGrph.h"
#include "dialogs/AxisPage.h"
#include "dialogs/ColorPage.h"
#include "dialogs/FontPage.h"
#include "dialogs/GeneralPages.h"
#include "dialogs/MorePage.h"
#include "dialogs/PlotPage.h"
#include "dialogs/PointsPage.h"
#include "dialogs/SlicesPage.h"
#include "dialogs/StylePage.h"
#include "dialogs/SubsetsPage.h"
#include "include/cqplot.h"

namespace {

using D = DialogSettings;

constexpr int kTooManyPoints = 65001, kStackedWedges = 2;

bool IsPie(const RBaseEnt& chart)
{
    return chart.IsType(CQO_PIECHART);
}
bool IsSurface(const RBaseEnt& chart)
{
    return chart.IsType(CQO_SGRAPH3D);
}
bool HasAxes(const RBaseEnt& chart)
{
    return AsGraph(chart);
}
bool IsAny(const RBaseEnt&)
{
    return true;
}
bool HasMethods(const RBaseEnt& chart)
{
    const BaseGrph* const graph = AsGraph(chart);
    return graph && !(graph->IsType(CQO_PGRAPH) && graph->m_nPolarMode == kStackedWedges);
}
bool HasPointList(const RBaseEnt& chart)
{
    return chart.IsType(CQO_GRAPH) && chart.m_nPoints < kTooManyPoints;
}
bool HasOneYAxis(const RBaseEnt& chart)
{
    const BaseGrph* const graph = AsGraph(chart);
    return graph && graph->m_aSubsetsPerAxis.GetSize() < 2;
}
bool HasOwnSlices(const RBaseEnt& chart)
{
    return IsPie(chart) && !chart.m_Dialogs.bEditHostValues; // the host has none to edit
}

template <class Page> std::unique_ptr<CCustomizePage> Make(RBaseEnt& chart)
{
    return std::make_unique<Page>(chart);
}

constexpr struct CustomizePage {
    int nId;
    int D::*pWanted;
    bool (*pSuits)(const RBaseEnt& chart);
    std::unique_ptr<CCustomizePage> (*pMake)(RBaseEnt& chart);

    bool IsIn(const RBaseEnt& chart) const { return chart.m_Dialogs.*pWanted && pSuits(chart); }
} kPages[] = {
    {CQP_bGENERALPAGE, &D::bGeneral3DPage, IsSurface, Make<CGeneral3DPage>},
    {CQP_bPLOTPAGE, &D::bMorePage, IsSurface, Make<CMorePage>},
    {CQP_bGENERALPAGE, &D::bPieGeneralPage, IsPie, Make<CGeneralPiePage>},
    {CQP_bPLOTPAGE, &D::bSlicesPage, HasOwnSlices, Make<CSlicesPage>},
    {CQP_bGENERALPAGE, &D::bGeneralPage, HasAxes, Make<CGeneralPage>},
    {CQP_bPLOTPAGE, &D::bPlotPage, HasMethods, Make<CPlotPage>},
    {CQP_bSUBSETSPAGE, &D::bSubsetsPage, HasAxes, Make<CSubsetsPage>},
    {CQP_bPOINTSPAGE, &D::bPointsPage, HasPointList, Make<CPointsPage>},
    {CQP_bAXISPAGE, &D::bAxisPage, HasOneYAxis, Make<CAxisPage>},
    {CQP_bFONTPAGE, &D::bFontPage, IsAny, Make<CFontPage>},
    {CQP_bCOLORPAGE, &D::bColorPage, IsAny, Make<CColorPage>},
    {CQP_bSTYLEPAGE, &D::bStylePage, IsAny, Make<CStylePage>},
};

} // namespace

std::vector<std::unique_ptr<CCustomizePage>> MakeCustomizePages(RBaseEnt& chart)
{
    std::vector<std::unique_ptr<CCustomizePage>> pages;
    for (const CustomizePage& page : kPages)
        if (page.IsIn(chart)) pages.push_back(page.pMake(chart));
    return pages;
}

int GetCustomizePageIndex(const RBaseEnt& chart, int nPageId)
{
    int index = 0;
    for (const CustomizePage& page : kPages) {
        if (!page.IsIn(chart)) continue;
        if (page.nId == nPageId) return index;
        ++index;
    }
    return 0;
}
