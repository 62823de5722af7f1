#include "axes/BaseGrph.h"
#include "axes/MethodTable.h"
#include "axes/ViewLists.h"
#include "core/Notifications.h"
#include "include/cqplot.h"
#include "interact/SharedMenuRows.h"

namespace {

using M = MenuItemStates;
using enum MenuKind;

// ---- the legend also has places inside the axes and outside them, band by band

enum LegendPlace { kHidden, kTop, kInside = 5, kOutside };

int ReadAxesLegendPlace(RBaseEnt& chart)
{
    const int place = ReadLegendPlace(chart), arrangement = chart.m_Legend.nArrangement;
    if (place == kHidden) return kHidden;
    return arrangement == kLegendInBand || arrangement == kLegendOverBand ? int(kInside) : arrangement == kLegendAboveBand ? int(kOutside) : place;
}

void WriteLegendPlace(RBaseEnt& chart, int nPlace)
{
    LegendLayout& legend = chart.m_Legend;
    if (legend.nRowArrangement == -1) legend.nRowArrangement = legend.nArrangement < kLegendInBand ? legend.nArrangement : kCompactLegend;
    if (legend.nInsideArrangement == -1) legend.nInsideArrangement = legend.nArrangement == kLegendOverBand ? kLegendOverBand : kLegendGrid;
    if (nPlace == kHidden) {
        legend.bShow = 0;
        return;
    }
    if (chart.m_Menu.nShowLegend) legend.bShow = 1;
    if (nPlace == kInside) {
        legend.nArrangement = legend.nInsideArrangement == kLegendOverBand ? kLegendOverBand : kLegendInBand;
    } else if (nPlace == kOutside) {
        legend.nArrangement = kLegendAboveBand;
        AsGraph(chart)->m_nMultiAxesStyle = 1; // bands that touch have no room
    } else {
        legend.nStyle = nPlace - kTop;
        legend.nArrangement = legend.nRowArrangement;
    }
}

bool HasInsidePlace(RBaseEnt& chart, int)
{
    return !chart.m_Menu.bAllowContourLines && !chart.m_Menu.bAllowContourColors && !IsContourMethod(AsGraph(chart)->m_anPlottingMethod[0].host);
}

bool HasOutsidePlace(RBaseEnt& chart, int nPlace)
{
    return HasInsidePlace(chart, nPlace) && AsGraph(chart)->CountBands() > 1;
}

// ---- others

void ExtendYTicks(RBaseEnt& chart, int nValue)
{
    for (int axis = 0; axis < 6; ++axis) AsGraph(chart)->m_aYAxis[std::size_t(axis)].bExtendTicks = nValue;
}

bool HasComparisonSubsets(RBaseEnt& chart, int)
{
    return !AsGraph(chart)->m_aAltMethodSubsets[0].empty();
}

bool HasDataLabels(RBaseEnt& chart, int)
{
    return AsGraph(chart)->m_nDataLabelMode != 0;
}

bool CanZoom(RBaseEnt& chart, int)
{
    return AsGraph(chart)->m_Zoom.nMode != 0;
}

bool IsZoomed(RBaseEnt& chart)
{
    return AsGraph(chart)->m_Zoom.bZoomed != 0;
}

int UndoZoom(RBaseEnt& chart)
{
    BaseGrph& graph = *AsGraph(chart);
    if (!graph.m_Zoom.nMode) return 1;
    LeaveZoom(graph);
    if (ShowUserChange(chart)) Notify(chart, CQN_UNZOOMED);
    return 1;
}

constexpr MenuSetting kLegendSetting{.pRead = ReadAxesLegendPlace, .pWrite = WriteLegendPlace};

constexpr MenuRow kPlaces[] = {
    {.kind = Choice, .nCommand = kCommands.LegendPlace, .nText = 62204, .setting = kLegendSetting, .pOffered = IsAllowed<&M::nShowLegend>}, // hide
    {.kind = Choice, .nCommand = kCommands.LegendPlace + 1, .nText = 62205, .nItems = 4, .nValue = kTop, .setting = kLegendSetting, .bAlwaysActs = true}, // top, bottom, left, right
    {.kind = Choice, .nCommand = kCommands.LegendPlace + 5, .nText = 62221, .nValue = kInside, .setting = kLegendSetting, .pOffered = HasInsidePlace, .bAlwaysActs = true},
    {.kind = Choice, .nCommand = kCommands.LegendPlace + 6, .nText = 62222, .nValue = kOutside, .setting = kLegendSetting, .pOffered = HasOutsidePlace, .bAlwaysActs = true},
};
constexpr MenuRow kGridOptions[] = {
    {.kind = Switch, .nCommand = kCommands.GridInFront, .nText = 62039, .setting = MENU_SETTING(BaseGrph, copy(c.m_bGridInFront)), .pState = &M::nGridInFront},
    {.kind = Switch, .nCommand = kCommands.ExtendYTicks, .nText = 62241, .setting = {.pRead = [](RBaseEnt& c) { return AsGraph(c)->m_aYAxis[0].bExtendTicks; }, .pWrite = ExtendYTicks}, .pState = &M::nExtendYTicks},
    {.kind = Switch, .nCommand = kCommands.ExtendXTicks, .nText = 62244, .setting = MENU_SETTING(BaseGrph, c.m_XAxis.bExtendTicks), .pState = &M::nExtendXTicks,
     .pOffered = [](RBaseEnt& c, int) { return c.IsType(CQO_SGRAPH); }},
    {.kind = Separator},
    {.kind = Choice, .nCommand = kCommands.GridLines, .nText = 61999, .nItems = 4, .setting = MENU_SETTING(BaseGrph, copy(c.m_nGridLineControl))}, // both, Y, X, none
    {.kind = Separator},
    {.kind = Choice, .nCommand = kCommands.GridStyle, .nText = 62223, .nItems = 5, .setting = MENU_SETTING(BaseGrph, c.m_nGridStyle)}, // thin, thick, dotted, dashed, one pixel
};
constexpr MenuRow kMultiAxes[] = {{.kind = Choice, .nCommand = kCommands.MultiAxesStyle, .nText = 62215, .nItems = 2, .setting = MENU_SETTING(BaseGrph, c.m_nMultiAxesStyle)}};

} // namespace

constexpr MenuRow kAxesLegendRows[] = {
    {.kind = Submenu, .nText = 62209, .pState = &M::nLegendLocation, .rows = kPlaces},
    {.kind = Switch, .nCommand = kCommands.ShowLegend, .nText = 62219, .setting = MENU_SETTING(RBaseEnt, c.m_Legend.bShow), .pState = &M::nShowLegend, .pOffered = IsLegendMenuAbsent},
};
constexpr MenuRow kGridRows[] = {{.kind = Submenu, .nText = 62038, .pState = &M::nGridOptions, .rows = kGridOptions}};
constexpr MenuRow kMultiAxesRows[] = {{.kind = Submenu, .nText = 62217, .pState = &M::nMultiAxesStyle, .rows = kMultiAxes}};
constexpr MenuRow kComparisonRows[] = {
    {.kind = Switch, .nCommand = kCommands.ComparisonAsNormal, .nText = 62043, .setting = MENU_SETTING(BaseGrph, copy(c.m_bComparisonAsNormal)), .pState = &M::nComparisonSubsets, .pOffered = HasComparisonSubsets}};
constexpr MenuRow kDataLabelRows[] = {
    {.kind = Switch, .nCommand = kCommands.DataLabels, .nText = 62055, .setting = MENU_SETTING(BaseGrph, copy(c.m_bIncludeDataLabels)), .pState = &M::nIncludeDataLabels, .pOffered = HasDataLabels}};
constexpr MenuRow kMarkRows[] = {
    {.kind = Switch, .nCommand = kCommands.MarkDataPoints, .nText = 62044, .setting = MENU_SETTING(RBaseEnt, copy(c.m_Look).bMarkDataPoints), .pState = &M::nMarkDataPoints}};
constexpr MenuRow kUndoZoomRows[] = {
    {.kind = Command, .nCommand = kCommands.UndoZoom, .nText = 62046, .pState = &M::nUndoZoom, .pOffered = CanZoom, .pEnabled = IsZoomed, .pRun = UndoZoom}};

// ---- plotting methods, of the first axis

int ReadMethod(RBaseEnt& chart)
{
    return ShownCopy(chart)(AsGraph(chart)->m_anPlottingMethod[0]);
}

void WriteMethod(RBaseEnt& chart, int nMethod)
{
    EditCopy(chart)(AsGraph(chart)->m_anPlottingMethod[0]) = nMethod;
}

// A chart with several axes has several methods.
bool HasMethodMenu(RBaseEnt& chart, int)
{
    return chart.m_Menu.bAllowPlottingMethod && AsGraph(chart)->m_aSubsetsPerAxis.GetSize() == 1;
}

UINT MethodMenuText(RBaseEnt& chart, int nMethod)
{
    if (nMethod == CQPM_HIGHLOW) return HighLowMenuText(AsGraph(chart)->m_anHighLowStyle[0]);
    return FindMethod(nMethod, chart.m_wObjectType).nMenuText;
}

bool IsMethodOffered(RBaseEnt& chart, int nMethod)
{
    const BaseGrph& graph = *AsGraph(chart);
    if (nMethod == CQPM_HIGHLOW) return graph.m_anHighLowStyle[0] != 0;
    const PlottingMethod& method = FindMethod(nMethod, chart.m_wObjectType);
    if (method.pAllowed && !(chart.m_Menu.*method.pAllowed)) return false;
    if (!method.IsStacked()) return method.nMenuText != 0;
    if (!method.pAllowed && graph.m_bNoStackedMethods) return false; // horizontal ones have a switch of their own
    const bool area = method.nCode == 4;
    return !((method.IsPercent() || area) && graph.m_aYFound[0].bNegativeTotals) && !(area && graph.m_bStackedZBase);
}
