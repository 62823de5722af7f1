#include "charts/pie/PieChart.h"
#include "interact/SharedMenuRows.h"

namespace {

using M = MenuItemStates;
using enum MenuKind;

constexpr MenuRow kNumbers[] = {{.kind = Choice, .nCommand = kCommands.SliceNumbers, .nText = 62070, .nItems = 2, .setting = MENU_SETTING(PieChart, copy(c.m_nDataLabelType))}};
constexpr MenuRow kGroups[] = {{.kind = Choice, .nCommand = kCommands.GroupPercent, .nText = 62072, .nItems = 6, .setting = MENU_SETTING(PieChart, copy(c.m_nGroupPercent))}};
constexpr MenuRow kStyles[] = {{.kind = Rows, .rows = kColorStyles}, {.kind = Rows, .rows = kQuickStyles}}; // a pie has no symbols
constexpr MenuRow kRows[] = {
    {.kind = HostItems, .nCommand = 0},
    {.kind = Submenu, .nText = 62011, .pState = &M::nViewingStyle, .rows = kStyles},
    {.kind = Rows, .rows = kBorderRows},
    {.kind = Rows, .rows = kFontRows},
    {.kind = Rows, .rows = kLegendRows},
    {.kind = Rows, .rows = kPrecisionRows},
    {.kind = Rows, .rows = kShadowRows},
    {.kind = Submenu, .nText = 62078, .pState = &M::nDataLabelType, .rows = kNumbers},
    {.kind = Submenu, .nText = 62079, .pState = &M::nGroupPercent, .rows = kGroups},
    {.kind = Rows, .rows = {kAnnotationRows, 1}}, // of tables
    {.kind = Rows, .rows = kLastRows},
};

} // namespace

std::span<const MenuRow> PieChart::GetMenuRows() const
{
    return kRows;
}
