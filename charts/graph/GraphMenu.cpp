#include "axes/MethodTable.h"
#include "charts/graph/Graph.h"
#include "interact/SharedMenuRows.h"

namespace {

using M = MenuItemStates;
using enum MenuKind;

bool OffersTable(RBaseEnt& chart, int)
{
    return chart.m_Menu.bAllowTableChoices != 0;
}

// Dates are never slanted.
bool CountsPoints(RBaseEnt& chart, int)
{
    return !static_cast<Graph&>(chart).m_DateAxis.nMode;
}

constexpr MenuSetting kOrientation = MENU_SETTING(Graph, copy(c.m_nPointLabelOrientation));

constexpr auto& kMethods = kMethodRows<CQPM_LINE, CQPM_STEP, CQPM_BAR, CQPM_HORZBAR, CQPM_HORZBARSTACKED, CQPM_HORZBARPERCENT, CQPM_POINT,
    CQPM_AREA, CQPM_BARSTACKED, CQPM_BARPERCENT, CQPM_AREASTACKED, CQPM_AREAPERCENT, CQPM_BESTFITLINE, CQPM_BESTFITLINE2, CQPM_BESTFITCURVE,
    CQPM_BESTFITCURVE2, CQPM_POINTSLINE, CQPM_POINTSSPLINE, CQPM_SPLINE, CQPM_HISTOGRAM, CQPM_RIBBON, CQPM_HIGHLOW>;
constexpr MenuRow kGraphPlusTable[] = {{.kind = Choice, .nCommand = kCommands.GraphPlusTable, .nText = 62003, .nItems = 3, .setting = MENU_SETTING(Graph, copy(c.m_nGraphPlusTable))}};
constexpr MenuRow kTableWhat[] = {{.kind = Choice, .nCommand = kCommands.TableWhat, .nText = 62009, .nItems = 2, .setting = MENU_SETTING(Graph, copy(c.m_nTableWhat))}};
constexpr MenuRow kPointLabels[] = {
    {.kind = Choice, .nCommand = kCommands.PointLabels, .nText = 62006, .nItems = 3, .setting = kOrientation}, // automatic, vertical, horizontal
    {.kind = Choice, .nCommand = kCommands.PointLabels + 3, .nText = 62240, .nValue = 3, .setting = kOrientation, .pOffered = CountsPoints}, // slanted
};
constexpr MenuRow kRows[] = {
    {.kind = Rows, .rows = kLookRows},
    {.kind = Rows, .rows = kAxesLegendRows},
    {.kind = Rows, .rows = kPrecisionRows},
    {.kind = Submenu, .nText = 62036, .pState = &M::nPlottingMethod, .pOffered = HasMethodMenu, .rows = kMethods},
    {.kind = Rows, .rows = kShadowRows},
    {.kind = Rows, .rows = kGridRows},
    {.kind = Rows, .rows = kMultiAxesRows},
    {.kind = Submenu, .nText = 62040, .pState = &M::nGraphPlusTable, .pOffered = OffersTable, .rows = kGraphPlusTable},
    {.kind = Submenu, .nText = 62041, .pState = &M::nTableWhat, .pOffered = OffersTable, .rows = kTableWhat},
    {.kind = Submenu, .nText = 62042, .pState = &M::nPointLabelOrientation, .rows = kPointLabels},
    {.kind = Rows, .rows = kComparisonRows},
    {.kind = Rows, .rows = kMarkRows},
    {.kind = Rows, .rows = kAnnotationRows},
    {.kind = Rows, .rows = kUndoZoomRows},
    {.kind = Rows, .rows = kLastRows},
};

} // namespace

std::span<const MenuRow> Graph::GetMenuRows() const
{
    return kRows;
}
