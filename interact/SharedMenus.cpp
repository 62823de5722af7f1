#include "core/Launchers.h"
#include "interact/ChartDialogs.h"
#include "interact/SharedMenuRows.h"

#include <algorithm>

namespace {

using M = MenuItemStates;
using enum MenuKind;

template <int nDecimals> bool AllowsDecimals(RBaseEnt& chart, int)
{
    return chart.m_nMaxNumericPrecision >= nDecimals;
}

bool HasPictureStyles(RBaseEnt& chart, int)
{
    return chart.m_Menu.nQuickStyle && chart.m_Menu.nBitmapGradient;
}

bool IsColored(RBaseEnt& chart)
{
    return !chart.m_Look.host.IsMonochrome();
}

void SwitchPictureStyles(RBaseEnt& chart, int nValue)
{
    chart.m_bBitmapGradientMode = nValue;
    ApplyUserStyle(chart, chart.m_nQuickStyle);
}

int ReadFontSize(RBaseEnt& chart)
{
    return std::min(ShownCopy(chart)(chart.m_Look).nFontSize, 2);
}

void WriteFontSize(RBaseEnt& chart, int nSize)
{
    EditCopy(chart)(chart.m_Look).nFontSize = nSize;
}

void WriteLegendPlace(RBaseEnt& chart, int nPlace)
{
    if (!nPlace) {
        chart.m_Legend.bShow = 0;
        return;
    }
    chart.m_Legend.nStyle = nPlace - 1;
    if (chart.m_Menu.nShowLegend) chart.m_Legend.bShow = 1;
}

bool HasAnnotations(RBaseEnt& chart, int)
{
    return chart.m_GraphAnnotations.bInUse != 0;
}

template <int (*Launchers::*pLauncher)(RBaseEnt&), int DialogSettings::* pAllowed> bool CanLaunch(RBaseEnt& chart, int)
{
    return ChartLaunchers().*pLauncher && chart.m_Dialogs.*pAllowed;
}

bool CanCustomize(RBaseEnt& chart, int)
{
    return ChartLaunchers().pCustomize && chart.m_Dialogs.bAllowCustomization;
}

template <int (*Launchers::*pLauncher)(RBaseEnt&)> int Launch(RBaseEnt& chart)
{
    return ChartLaunchers().*pLauncher ? (ChartLaunchers().*pLauncher)(chart) : 0;
}

int LaunchCustomize(RBaseEnt& chart)
{
    return ChartLaunchers().pCustomize ? ChartLaunchers().pCustomize(chart, 0) : 0;
}

bool HasHelp(RBaseEnt& chart, int)
{
    return !chart.m_Dialogs.bHideHelp;
}

int ShowHelp(RBaseEnt& chart)
{
    OpenHelp(chart, chart.GetSafeHwnd(), HelpContextOf(chart));
    return 1;
}

constexpr MenuSetting kStyleSetting = MENU_SETTING(RBaseEnt, copy(c.m_Look).nViewingStyle);
constexpr MenuSetting kPrecisionSetting = MENU_SETTING(RBaseEnt, copy(c.m_Look).nNumericPrecision);
constexpr MenuSetting kBorderSetting = MENU_SETTING(RBaseEnt, c.m_nBorderStyle);
constexpr MenuSetting kQuickStyleSetting{.pRead = [](RBaseEnt& chart) { return chart.m_nQuickStyle; }, .pWrite = ApplyUserStyle};
constexpr MenuSetting kPictureSetting{.pRead = [](RBaseEnt& chart) { return chart.m_bBitmapGradientMode; }, .pWrite = SwitchPictureStyles};
constexpr MenuSetting kLegendSetting{.pRead = ReadLegendPlace, .pWrite = WriteLegendPlace};

} // namespace

bool IsLegendMenuAbsent(RBaseEnt& chart, int)
{
    return !chart.m_Menu.nLegendLocation;
}

int ReadLegendPlace(RBaseEnt& chart)
{
    const LegendLayout& legend = chart.m_Legend;
    if (!legend.bShow && (chart.m_Menu.nShowLegend || !chart.m_Menu.nLegendLocation)) return 0;
    return unsigned(legend.nStyle) < 4 ? 1 + legend.nStyle : -1;
}

constexpr MenuRow kColorStyles[] = {{.kind = Choice, .nCommand = kCommands.ViewingStyle, .nText = 61989, .nItems = 2, .setting = kStyleSetting, .bAlwaysActs = true}};
constexpr MenuRow kSymbolStyle[] = {{.kind = Choice, .nCommand = kCommands.ViewingStyle + 2, .nText = 61991, .nValue = 2, .setting = kStyleSetting, .bAlwaysActs = true}};
constexpr MenuRow kQuickStyles[] = {
    {.kind = Separator, .pOffered = IsAllowed<&M::nQuickStyle>},
    {.kind = Switch, .nCommand = kCommands.PictureStyles, .nText = 62243, .setting = kPictureSetting, .pState = &M::nBitmapGradient, .pOffered = HasPictureStyles, .pEnabled = IsColored},
    {.kind = Separator, .pOffered = HasPictureStyles},
    {.kind = Choice, .nCommand = kCommands.QuickStyle, .nText = 62228, .nItems = 12, .nValue = 1, .setting = kQuickStyleSetting, .pState = &M::nQuickStyle, .pEnabled = IsColored, .bAlwaysActs = true},
};

static constexpr MenuRow kViewingStyles[] = {{.kind = Rows, .rows = kColorStyles}, {.kind = Rows, .rows = kSymbolStyle}, {.kind = Rows, .rows = kQuickStyles}};
static constexpr MenuRow kBorders[] = {
    {.kind = Choice, .nCommand = kCommands.BorderStyle + 2, .nText = 62210, .nValue = 2, .setting = kBorderSetting}, // none
    {.kind = Choice, .nCommand = kCommands.BorderStyle + 1, .nText = 62211, .nValue = 1, .setting = kBorderSetting}, // thin line
    {.kind = Choice, .nCommand = kCommands.BorderStyle, .nText = 62212, .nValue = 0, .setting = kBorderSetting}, // shadow
    {.kind = Choice, .nCommand = kCommands.BorderStyle + 3, .nText = 62213, .nValue = 3, .setting = kBorderSetting}, // inset
};
static constexpr MenuRow kFontSizes[] = {
    {.kind = Switch, .nCommand = kCommands.FixedFontSize, .nText = 62218, .setting = MENU_SETTING(RBaseEnt, c.m_bFixedFontSize), .pState = &M::nFixedFontSize},
    {.kind = Separator, .pOffered = IsAllowed<&M::nFixedFontSize>},
    {.kind = Choice, .nCommand = kCommands.FontSize, .nText = 61992, .nItems = 3, .setting = {.pRead = ReadFontSize, .pWrite = WriteFontSize}}, // large, medium, small
};
constexpr MenuRow kBorderRows[] = {{.kind = Submenu, .nText = 62214, .pState = &M::nBorderStyle, .rows = kBorders}};
constexpr MenuRow kFontRows[] = {{.kind = Submenu, .nText = 62012, .pState = &M::nFontSize, .rows = kFontSizes}};
constexpr MenuRow kLookRows[] = {
    {.kind = HostItems, .nCommand = 0},
    {.kind = Submenu, .nText = 62011, .pState = &M::nViewingStyle, .rows = kViewingStyles},
    {.kind = Rows, .rows = kBorderRows},
    {.kind = Rows, .rows = kFontRows},
};

constexpr MenuRow kLegendPlaces[] = {
    {.kind = Choice, .nCommand = kCommands.LegendPlace, .nText = 62204, .setting = kLegendSetting, .pOffered = IsAllowed<&M::nShowLegend>}, // hide
    {.kind = Choice, .nCommand = kCommands.LegendPlace + 1, .nText = 62205, .nItems = 4, .nValue = 1, .setting = kLegendSetting, .bAlwaysActs = true}, // top, bottom, left, right
};
constexpr MenuRow kLegendRows[] = {
    {.kind = Submenu, .nText = 62209, .pState = &M::nLegendLocation, .rows = kLegendPlaces},
    {.kind = Switch, .nCommand = kCommands.ShowLegend, .nText = 62219, .setting = MENU_SETTING(RBaseEnt, c.m_Legend.bShow), .pState = &M::nShowLegend, .pOffered = IsLegendMenuAbsent},
};

static constexpr MenuRow kDecimals[] = {
    {.kind = Choice, .nCommand = kCommands.Precision, .nText = 62161, .nItems = 3, .setting = kPrecisionSetting}, // none to 2
    {.kind = Choice, .nCommand = kCommands.Precision + 3, .nText = 62164, .nValue = 3, .setting = kPrecisionSetting, .pOffered = AllowsDecimals<3>},
    {.kind = Choice, .nCommand = kCommands.Precision + 4, .nText = 62165, .nValue = 4, .setting = kPrecisionSetting, .pOffered = AllowsDecimals<4>},
    {.kind = Choice, .nCommand = kCommands.Precision + 5, .nText = 62166, .nValue = 5, .setting = kPrecisionSetting, .pOffered = AllowsDecimals<5>},
    {.kind = Choice, .nCommand = kCommands.Precision + 6, .nText = 62167, .nValue = 6, .setting = kPrecisionSetting, .pOffered = AllowsDecimals<6>},
    {.kind = Choice, .nCommand = kCommands.Precision + 7, .nText = 62168, .nValue = 7, .setting = kPrecisionSetting, .pOffered = AllowsDecimals<7>},
};
constexpr MenuRow kPrecisionRows[] = {{.kind = Submenu, .nText = 62013, .pState = &M::nNumericPrecision, .rows = kDecimals}};

static constexpr MenuRow kShadows[] = {
    {.kind = Choice, .nCommand = kCommands.DataShadows, .nText = 62198, .nItems = 3, .setting = MENU_SETTING(RBaseEnt, copy(c.m_Look).nDataShadows), .bAlwaysActs = true}, // off, shadow, 3-D
};
constexpr MenuRow kShadowRows[] = {{.kind = Submenu, .nText = 62037, .pState = &M::nDataShadows, .rows = kShadows}};

constexpr MenuRow kAnnotationRows[] = {
    {.kind = Switch, .nCommand = kCommands.TableAnnotations, .nText = 62220, .setting = MENU_SETTING(RBaseEnt, c.m_bShowTableAnnotations), .pState = &M::nTableAnnotations},
    {.kind = Switch, .nCommand = kCommands.Annotations, .nText = 62045, .setting = MENU_SETTING(RBaseEnt, copy(c.m_Look).bShowAnnotations), .pState = &M::nShowAnnotations, .pOffered = HasAnnotations},
};

constexpr MenuRow kLastRows[] = {
    {.kind = HostItems, .nCommand = 1},
    {.kind = Separator, .pState = &M::nSeparator},
    {.kind = HostItems, .nCommand = 2},
    {.kind = Command, .nCommand = kCommands.Maximize, .nText = 62047, .pState = &M::nMaximize, .pOffered = CanLaunch<&Launchers::pMaximize, &DialogSettings::bAllowMaximization>, .pRun = Launch<&Launchers::pMaximize>},
    {.kind = Command, .nCommand = kCommands.Customize, .nText = 62048, .pState = &M::nCustomize, .pOffered = CanCustomize, .pRun = LaunchCustomize},
    {.kind = Command, .nCommand = kCommands.Export, .nText = 62049, .pState = &M::nExport, .pOffered = CanLaunch<&Launchers::pExport, &DialogSettings::bAllowExporting>, .pRun = Launch<&Launchers::pExport>},
    {.kind = Separator, .pState = &M::nHelp, .pOffered = HasHelp},
    {.kind = Command, .nCommand = kCommands.Help, .nText = 62050, .pState = &M::nHelp, .pOffered = HasHelp, .pRun = ShowHelp},
    {.kind = HostItems, .nCommand = 3},
};

// Of a type without rows of its own.
std::span<const MenuRow> RBaseEnt::GetMenuRows() const
{
    static constexpr MenuRow rows[] = {{.kind = Rows, .rows = kLookRows},   {.kind = Rows, .rows = kLegendRows},     {.kind = Rows, .rows = kPrecisionRows},
                                       {.kind = Rows, .rows = kShadowRows}, {.kind = Rows, .rows = kAnnotationRows}, {.kind = Rows, .rows = kLastRows}};
    return rows;
}
