#include "charts/sgraph3d/SGraph3D.h"
#include "interact/SharedMenuRows.h"

#include <vector>

namespace {

using M = MenuItemStates;
using enum MenuKind;

bool HasPoints(RBaseEnt& chart, int)
{
    return AsSurface(chart)->HasPoints();
}

bool HasPolygons(RBaseEnt& chart, int)
{
    return !AsSurface(chart)->HasPoints();
}

bool HasGrid(RBaseEnt& chart, int)
{
    return AsSurface(chart)->m_nPolyMode < 2;
}

bool HasDataLabels(RBaseEnt& chart, int)
{
    return AsSurface(chart)->HasPoints() && AsSurface(chart)->m_nDataLabelMode;
}

template <auto Item> bool IsAllowedForPoints(RBaseEnt& chart, int)
{
    return AsSurface(chart)->HasPoints() && chart.m_Menu.*Item;
}

template <auto Item> bool IsAllowedForPolygons(RBaseEnt& chart, int)
{
    return !AsSurface(chart)->HasPoints() && chart.m_Menu.*Item;
}

constexpr MenuSetting kMethod = MENU_SETTING(SGraph3D, copy(c.m_nPlottingMethod));

constexpr MenuRow kViewingStyles[] = {
    {.kind = Rows, .rows = kColorStyles},
    {.kind = Rows, .pOffered = HasPoints, .rows = kSymbolStyle},
    {.kind = Rows, .rows = kQuickStyles},
};
constexpr MenuRow kGridLines[] = {{.kind = Choice, .nCommand = kCommands.GridLines, .nText = 61999, .nItems = 4, .setting = MENU_SETTING(SGraph3D, copy(c.m_nGridLineControl))}}; // X and Y, Y, X, none
constexpr MenuRow kBoundingBox[] = {{.kind = Choice, .nCommand = kCommands.BoundingBox, .nText = 62169, .nItems = 3, .setting = MENU_SETTING(SGraph3D, c.m_View.nShowBoundingBox)}}; // while rotating, always, never
constexpr MenuRow kIncrements[] = {{.kind = Choice, .nCommand = kCommands.RotationIncrement, .nText = 62174, .nItems = 10, .setting = MENU_SETTING(SGraph3D, c.m_Animation.nIncrement)}};
constexpr MenuRow kDetails[] = {
    {.kind = Choice, .nCommand = kCommands.RotationDetail, .nText = 62185, .setting = MENU_SETTING(SGraph3D, c.m_View.nRotationDetail), .pOffered = HasPolygons}, // wire frame
    {.kind = Choice, .nCommand = kCommands.RotationDetail + 1, .nText = 62186, .nItems = 2, .nValue = 1, .setting = MENU_SETTING(SGraph3D, c.m_View.nRotationDetail)}, // plotting style, full
};
constexpr MenuRow kMethods[] = {
    {.kind = Choice, .nCommand = kCommands.Method, .nText = 62148, .setting = kMethod, .pOffered = IsAllowedForPolygons<&M::bAllowWireFrame>},
    {.kind = Choice, .nCommand = kCommands.Method + 1, .nText = 62149, .nValue = 1, .setting = kMethod, .pOffered = IsAllowedForPolygons<&M::bAllowSurface>},
    {.kind = Choice, .nCommand = kCommands.Method + 2, .nText = 62150, .nValue = 2, .setting = kMethod, .pOffered = IsAllowedForPolygons<&M::bAllowSurfaceShading>},
    {.kind = Choice, .nCommand = kCommands.Method + 4, .nText = 62151, .nValue = 4, .setting = kMethod,
     .pOffered = [](RBaseEnt& chart, int) { return AsSurface(chart)->m_nPolyMode < 2 && chart.m_Menu.bAllowSurfaceContour; }},
    {.kind = Choice, .nCommand = kCommands.Method + 3, .nText = 62152, .nValue = 3, .setting = kMethod,
     .pOffered = [](RBaseEnt& chart, int) { return !AsSurface(chart)->HasBars() && !AsSurface(chart)->HasPoints() && chart.m_Menu.bAllowPixels; }},
    {.kind = Choice, .nCommand = kCommands.Method, .nText = 62017, .setting = kMethod, .pOffered = IsAllowedForPoints<&M::bAllowPoint>},
    {.kind = Choice, .nCommand = kCommands.Method + 1, .nText = 62014, .nValue = 1, .setting = kMethod, .pOffered = IsAllowedForPoints<&M::bAllowLine>},
    {.kind = Choice, .nCommand = kCommands.Method + 2, .nText = 62027, .nValue = 2, .setting = kMethod, .pOffered = IsAllowedForPoints<&M::bAllowPointsLine>},
    {.kind = Choice, .nCommand = kCommands.Method + 3, .nText = 62018, .nValue = 3, .setting = kMethod, .pOffered = IsAllowedForPoints<&M::bAllowArea>},
};
constexpr MenuRow kShading[] = {{.kind = Choice, .nCommand = kCommands.Shading, .nText = 62189, .nItems = 2, .setting = MENU_SETTING(SGraph3D, c.m_Surface.nShading)}}; // white, color
constexpr MenuRow kContours[] = {{.kind = Choice, .nCommand = kCommands.Contour, .nText = 62192, .nItems = 5, .setting = MENU_SETTING(SGraph3D, c.m_Contour.nPlane)}}; // off, lines on top and bottom, colors likewise

constexpr MenuRow kRows[] = {
    {.kind = HostItems, .nCommand = 0},
    {.kind = Submenu, .nText = 62011, .pState = &M::nViewingStyle, .rows = kViewingStyles},
    {.kind = Rows, .rows = kBorderRows},
    {.kind = Rows, .rows = kFontRows},
    {.kind = Rows, .rows = kLegendRows},
    {.kind = Rows, .rows = kPrecisionRows},
    {.kind = Switch, .nCommand = kCommands.DataLabels, .nText = 62055, .setting = MENU_SETTING(SGraph3D, copy(c.m_bIncludeDataLabels)), .pState = &M::nIncludeDataLabels, .pOffered = HasDataLabels},
    {.kind = Submenu, .nText = 62038, .pState = &M::nGridOptions, .rows = kGridLines},
    {.kind = Submenu, .nText = 62172, .pState = &M::nShowBoundingBox, .rows = kBoundingBox},
    {.kind = Rows, .rows = kAnnotationRows},
    {.kind = Switch, .nCommand = kCommands.Rotation, .nText = 62173, .setting = MENU_SETTING(SGraph3D, c.m_Animation.bOn), .pState = &M::nRotationAnimation},
    {.kind = Submenu, .nText = 62184, .pState = &M::nRotationAnimation, .rows = kIncrements},
    {.kind = Submenu, .nText = 62188, .pState = &M::nRotationAnimation, .rows = kDetails},
    {.kind = Submenu, .nText = 62036, .pState = &M::nPlottingMethod, .pOffered = IsAllowed<&M::bAllowPlottingMethod>, .rows = kMethods},
    {.kind = Submenu, .nText = 62191, .pState = &M::nPlottingMethod, .pOffered = IsAllowedForPolygons<&M::bAllowPlottingMethod>, .rows = kShading},
    {.kind = Submenu, .nText = 62197, .pState = &M::nShowContour,
     .pOffered = [](RBaseEnt& chart, int) { return HasGrid(chart, 0) && chart.m_Menu.bAllowContour; }, .rows = kContours},
};

bool RestsOrGoesOn(RBaseEnt& chart)
{
    return !chart.m_Dialogs.bModal || !AsSurface(chart)->m_View.bAnimationRunning;
}

// A turning graph would go on turning behind a modal dialog: its customization waits until it stands.
std::vector<MenuRow> AllRows()
{
    static std::vector<MenuRow> last(std::begin(kLastRows), std::end(kLastRows));
    for (MenuRow& row : last)
        if (row.nCommand == kCommands.Customize) row.pEnabled = RestsOrGoesOn;
    std::vector<MenuRow> rows(std::begin(kRows), std::end(kRows));
    rows.push_back({.kind = Rows, .rows = last});
    return rows;
}

} // namespace

std::span<const MenuRow> SGraph3D::GetMenuRows() const
{
    static const std::vector<MenuRow> rows = AllRows();
    return rows;
}
