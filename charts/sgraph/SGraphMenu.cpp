#include "axes/MethodTable.h"
#include "charts/sgraph/SGraph.h"
#include "interact/SharedMenuRows.h"

namespace {

using M = MenuItemStates;
using enum MenuKind;

constexpr MenuRow kMethods[] = {
    MethodRow(CQPM_POINT),  MethodRow(CQPM_LINE),  MethodRow(CQPM_STEP), MethodRow(CQPM_BAR),  MethodRow(CQPM_AREA),  MethodRow(CQPM_AREASTACKED),  MethodRow(CQPM_BESTFITLINE),  MethodRow(CQPM_BESTFITCURVE),
    MethodRow(CQPM_POINTSLINE), MethodRow(CQPM_POINTSSPLINE), MethodRow(CQPM_SPLINE), MethodRow(CQPM_BUBBLE), MethodRow(CQPM_RIBBON), MethodRow(CQPM_CONTOURLINES), MethodRow(CQPM_CONTOURCOLORS), MethodRow(CQPM_HIGHLOW),
};
constexpr MenuRow kRows[] = {
    {.kind = Rows, .rows = kLookRows},
    {.kind = Rows, .rows = kAxesLegendRows},
    {.kind = Rows, .rows = kPrecisionRows},
    {.kind = Submenu, .nText = 62036, .pState = &M::nPlottingMethod, .pOffered = HasMethodMenu, .rows = kMethods},
    {.kind = Rows, .rows = kShadowRows},
    {.kind = Rows, .rows = kGridRows},
    {.kind = Rows, .rows = kMultiAxesRows},
    {.kind = Rows, .rows = kDataLabelRows},
    {.kind = Rows, .rows = kComparisonRows},
    {.kind = Rows, .rows = kMarkRows},
    {.kind = Rows, .rows = kAnnotationRows},
    {.kind = Rows, .rows = kUndoZoomRows},
    {.kind = Rows, .rows = kLastRows},
};

} // namespace

std::span<const MenuRow> SGraph::GetMenuRows() const
{
    return kRows;
}
