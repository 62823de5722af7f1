#include "dialogs/MorePage.h"

#include "charts/sgraph3d/SGraph3D.h"
#include "core/Module.h"
#include "dialogs/MethodLists.h"

namespace {

using M = MenuItemStates;

constexpr int kIncrement = 1620, kIncrementLabel = 1698, kIncrements = 10;
constexpr UINT kFirstIncrement = 62174;
constexpr int kDetail = 1621, kShading = 1625, kShadingFrame = 1637;
constexpr int kMethods = 1632, kMethodsLabel = 1636, kComparisonMethods = 1633, kComparisonLabel = 1634;

int ContourState(const RBaseEnt& chart)
{
    return chart.m_Menu.bAllowContour && AsSurface(chart)->m_nPolyMode < 2 ? chart.m_Menu.nShowContour : 0;
}
int ShadingState(const RBaseEnt& chart)
{
    return AsSurface(chart)->HasPoints() ? 0 : chart.m_Menu.nPlottingMethod;
}
int& Detail(RBaseEnt& chart, SettingCopy)
{
    return AsSurface(chart)->m_View.nRotationDetail;
}
int& Shading(RBaseEnt& chart, SettingCopy)
{
    return AsSurface(chart)->m_Surface.nShading;
}
int& Contour(RBaseEnt& chart, SettingCopy)
{
    return AsSurface(chart)->m_Contour.nPlane;
}

constexpr PageRow kRows[] = {
    {kDetail, 3, 1697, Detail, MenuState<&M::nRotationAnimation>, 475},
    {kShading, 2, kShadingFrame, Shading, ShadingState, 490},
    {1627, 5, 1635, Contour, ContourState, 500},
};

constexpr struct {
    UINT nText;
    int nMethod;
    int M::*pAllowed;
    bool bGridOnly; // data mode 1
} kSurfaceMethods[] = {
    {62153, 0, &M::bAllowWireFrame, false},
    {62154, 1, &M::bAllowSurface, false},
    {62155, 2, &M::bAllowSurfaceShading, false},
    {62157, 3, &M::bAllowPixels, true},
    {62156, 4, &M::bAllowSurfaceContour, true},
}, kPointMethods[] = {
    {61758, 0, &M::bAllowPoint, false},
    {61756, 1, &M::bAllowLine, false},
    {61777, 2, &M::bAllowPointsLine, false},
    {61759, 3, &M::bAllowArea, false},
};
constexpr int kArea = 3; // not for comparison subsets

} // namespace

CMorePage::CMorePage(RBaseEnt& chart) : CCustomizePage(chart, 147, kRows), m_surface(*AsSurface(chart)) {}

bool CMorePage::HasComparison() const
{
    return m_surface.HasPoints() && m_surface.m_nComparisonSubsets;
}

void CMorePage::Open()
{
    const M& menu = m_chart.m_Menu;
    ApplyState(menu.nRotationAnimation, kIncrement, 1, kIncrementLabel);
    const int methods = menu.bAllowPlottingMethod ? menu.nPlottingMethod : 0;
    ApplyState(methods, kMethods, 1, kMethodsLabel);
    ApplyState(HasComparison() ? methods : 0, kComparisonMethods, 1, kComparisonLabel);
    if (m_surface.HasPoints()) Hide(kDetail);

    for (int n = 0; n < kIncrements; ++n) Send(kIncrement, CB_ADDSTRING, 0, LPARAM(App().LoadText(kFirstIncrement + UINT(n)).c_str()));
    if (m_surface.HasPoints()) {
        for (const auto& method : kPointMethods) {
            if (!(menu.*method.pAllowed)) continue;
            AddMethod(Item(kMethods), method.nText, method.nMethod);
            if (method.nMethod != kArea) AddMethod(Item(kComparisonMethods), method.nText, method.nMethod);
        }
    } else {
        for (const auto& method : kSurfaceMethods)
            if (menu.*method.pAllowed && (!method.bGridOnly || m_surface.m_nPolyMode == 1)) AddMethod(Item(kMethods), method.nText, method.nMethod);
    }

    m_HelpIds.Add(GetSafeHwnd(), 400);
    m_HelpIds.Add(Item(kIncrement), 480);
    for (const int id : {kMethods, kComparisonMethods}) m_HelpIds.Add(Item(id), 510);
}

void CMorePage::Show()
{
    const SettingCopy shown = ShownCopy(m_chart);
    Send(kIncrement, CB_SETCURSEL, WPARAM(m_surface.m_Animation.nIncrement));
    SelectCode(Item(kMethods), shown(m_surface.m_nPlottingMethod));
    SelectCode(Item(kComparisonMethods), shown(m_surface.m_nComparisonPlottingMethod));
}

void CMorePage::Store(SettingCopy copy)
{
    if (const int increment = int(Send(kIncrement, CB_GETCURSEL)); increment >= 0) m_surface.m_Animation.nIncrement = increment;
    if (const int method = SelectedCode(Item(kMethods)); method >= 0) copy(m_surface.m_nPlottingMethod) = method;
    if (const int method = SelectedCode(Item(kComparisonMethods)); method >= 0 && HasComparison()) copy(m_surface.m_nComparisonPlottingMethod) = method;
}
