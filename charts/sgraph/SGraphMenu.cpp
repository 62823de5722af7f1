#include "axes/MethodTable.h"
#include "charts/sgraph/SGraph.h"
#include "interact/SharedMenuRows.h"

namespace {

using M = MenuItemStates;
using enum MenuKind;

constexpr MenuRow kMethods[] = {
    MethodRow(2),  MethodRow(0),  MethodRow(21), MethodRow(1),  MethodRow(3),  MethodRow(4),  MethodRow(8),  MethodRow(13),
    MethodRow(17), MethodRow(15), MethodRow(16), MethodRow(12), MethodRow(22), MethodRow(23), MethodRow(24), MethodRow(kHighLowMethod),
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
