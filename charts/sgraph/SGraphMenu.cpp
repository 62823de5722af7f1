#include "axes/MethodTable.h"
#include "charts/sgraph/SGraph.h"
#include "interact/SharedMenuRows.h"

namespace {

using M = MenuItemStates;
using enum MenuKind;

constexpr auto& kMethods = kMethodRows<CQPM_POINT, CQPM_LINE, CQPM_STEP, CQPM_BAR, CQPM_AREA, CQPM_AREASTACKED, CQPM_BESTFITLINE,
    CQPM_BESTFITCURVE, CQPM_POINTSLINE, CQPM_POINTSSPLINE, CQPM_SPLINE, CQPM_BUBBLE, CQPM_RIBBON, CQPM_CONTOURLINES, CQPM_CONTOURCOLORS,
    CQPM_HIGHLOW>;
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
