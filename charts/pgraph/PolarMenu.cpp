#include "axes/MethodTable.h"
#include "charts/pgraph/PGraph.h"
#include "interact/SharedMenuRows.h"

// The menu speaks of degrees and radius, that of a Smith chart of its two families of rings. Stacked wedges
// have no plotting methods, and no symbols to tell subsets by.

namespace {

using M = MenuItemStates;
using enum MenuKind;

bool IsPolar(RBaseEnt& chart, int)
{
    return !AsGraph(chart)->IsSmith();
}

bool IsSmith(RBaseEnt& chart, int)
{
    return AsGraph(chart)->IsSmith();
}

bool HasNoWedges(RBaseEnt& chart, int)
{
    return !AsGraph(chart)->HasWedges();
}

constexpr MenuSetting kGridSetting = MENU_SETTING(PGraph, copy(c.m_nGridLineControl));
constexpr MenuSetting kLabelSetting = MENU_SETTING(PGraph, copy(c.m_bGridInFront));

constexpr MenuRow kGridOptions[] = {
    {.kind = Switch, .nCommand = kCommands.GridInFront, .nText = 62066, .setting = kLabelSetting, .pState = &M::nGridInFront, .pOffered = IsPolar}, // labels of the rings
    {.kind = Switch, .nCommand = kCommands.GridInFront, .nText = 62067, .setting = kLabelSetting, .pState = &M::nGridInFront, .pOffered = IsSmith},
    {.kind = Switch, .nCommand = kCommands.ExtendXTicks, .nText = 62246, .setting = MENU_SETTING(PGraph, c.m_aYAxis[0].bExtendTicks), .pState = &M::nExtendYTicks},
    {.kind = Switch, .nCommand = kCommands.ExtendYTicks, .nText = 62245, .setting = MENU_SETTING(PGraph, c.m_XAxis.bExtendTicks), .pState = &M::nExtendXTicks},
    {.kind = Separator},
    {.kind = Choice, .nCommand = kCommands.GridLines, .nText = 62060, .nItems = 3, .setting = kGridSetting, .pOffered = IsPolar}, // both, degrees, radius
    {.kind = Choice, .nCommand = kCommands.GridLines, .nText = 62063, .nItems = 3, .setting = kGridSetting, .pOffered = IsSmith}, // both, R rings, X rings
    {.kind = Choice, .nCommand = kCommands.GridLines + 3, .nText = 62002, .nValue = 3, .setting = kGridSetting},                      // none
    {.kind = Separator},
    {.kind = Choice, .nCommand = kCommands.GridStyle, .nText = 62223, .nItems = 5, .setting = MENU_SETTING(PGraph, c.m_nGridStyle)}, // thin, thick, dotted, dashed, one pixel
};
constexpr auto& kMethods = kMethodRows<CQPM_POINT, CQPM_LINE, CQPM_AREA, CQPM_BAR, CQPM_POINTSLINE>;
constexpr MenuRow kStyles[] = {{.kind = Rows, .rows = kColorStyles}, {.kind = Rows, .pOffered = HasNoWedges, .rows = kSymbolStyle}, {.kind = Rows, .rows = kQuickStyles}};
constexpr MenuRow kDataRows[] = {
    {.kind = Submenu, .nText = 62036, .pState = &M::nPlottingMethod, .pOffered = HasMethodMenu, .rows = kMethods},
    {.kind = Rows, .rows = kShadowRows},
    {.kind = Rows, .rows = kDataLabelRows},
    {.kind = Rows, .rows = kMarkRows},
};
constexpr MenuRow kRows[] = {
    {.kind = HostItems, .nCommand = 0},
    {.kind = Submenu, .nText = 62011, .pState = &M::nViewingStyle, .rows = kStyles},
    {.kind = Rows, .rows = kBorderRows},
    {.kind = Rows, .rows = kFontRows},
    {.kind = Rows, .rows = kLegendRows},
    {.kind = Rows, .rows = kPrecisionRows},
    {.kind = Rows, .pOffered = HasNoWedges, .rows = kDataRows},
    {.kind = Submenu, .nText = 62038, .pState = &M::nGridOptions, .rows = kGridOptions},
    {.kind = Rows, .rows = kComparisonRows},
    {.kind = Rows, .rows = kAnnotationRows},
    {.kind = Rows, .rows = kUndoZoomRows},
    {.kind = Rows, .rows = kLastRows},
};

} // namespace

std::span<const MenuRow> PGraph::GetMenuRows() const
{
    return kRows;
}
