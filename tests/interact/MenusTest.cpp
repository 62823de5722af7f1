#include "charts/graph/Graph.h"
#include "core/ChartTypes.h"
#include "core/Module.h"
#include "interact/MenuRows.h"
#include "interact/PopupMenu.h"
#include "tests/render/TestChart.h"

#include <gtest/gtest.h>

namespace {

struct Menu {
    explicit Menu(RBaseEnt& chart) : h(BuildPopupMenu(chart)) {}
    ~Menu() { DestroyMenu(h); }

    static std::wstring Text(HMENU menu, int n)
    {
        wchar_t text[80] = L"";
        GetMenuStringW(menu, UINT(n), text, 80, MF_BYPOSITION);
        return text;
    }
    HMENU Submenu(const wchar_t* pszText) const
    {
        for (int n = 0; n < GetMenuItemCount(h); ++n)
            if (Text(h, n) == pszText) return GetSubMenu(h, n);
        return nullptr;
    }
    UINT State(int nCommand) const { return GetMenuState(h, UINT(nCommand), MF_BYCOMMAND); }
    bool Has(int nCommand) const { return State(nCommand) != UINT(-1); }
    bool IsChecked(int nCommand) const { return Has(nCommand) && (State(nCommand) & MF_CHECKED); }
    bool IsGreyed(int nCommand) const { return Has(nCommand) && (State(nCommand) & MF_GRAYED); }

    HMENU h;
};

std::vector<int> CommandsOf(HMENU menu)
{
    std::vector<int> commands;
    for (int n = 0; n < GetMenuItemCount(menu); ++n) commands.push_back(int(GetMenuItemID(menu, n)));
    return commands;
}

struct MenuGraph : Graph {
    MenuGraph() { SetDefaults(); }
};

// Also items that only charts with certain settings offer
void ExpectTexts(RBaseEnt& chart, std::span<const MenuRow> rows)
{
    for (const MenuRow& row : rows) {
        ExpectTexts(chart, row.rows);
        if (row.kind == MenuKind::Separator || row.kind == MenuKind::Rows || row.kind == MenuKind::HostItems) continue;
        const auto holds = [&](const CommandRange& range) { return range.Has(row.nCommand) && range.Has(row.nCommand + row.nItems - 1); };
        EXPECT_TRUE(row.kind == MenuKind::Submenu || std::ranges::any_of(kCommandRanges, holds)) << row.nCommand;
        for (int n = 0; n < row.nItems; ++n) {
            const UINT text = row.pText ? row.pText(chart, row.nValue + n) : row.nText + UINT(n);
            const wchar_t* words = nullptr;
            EXPECT_GT(LoadStringW(nullptr, text, reinterpret_cast<wchar_t*>(&words), 0), 0) << "text " << text << " of command " << row.nCommand + n;
        }
    }
}

} // namespace

TEST(EveryMenu, HasItsWords)
{
    for (const CChartType& type : ChartTypes()) {
        SCOPED_TRACE(type.nCode);
        const std::unique_ptr<RBaseEnt> chart(type.pCreate());
        ExpectTexts(*chart, chart->GetMenuRows());
        chart->LoadCursors();
        for (const HCURSOR cursor : chart->m_MouseCursors.ahLibrary) EXPECT_TRUE(cursor);
    }
}

TEST(EveryMenu, KeepsItsWordsWhereATranslationHasNone)
{
    ASSERT_TRUE(App().ChangeResources(L"gdi32.dll"));
    EXPECT_EQ(App().LoadText(62014), L"Line");
    App().ChangeResources(nullptr);
}

TEST(SharedMenus, OfferWhatTheChartAllows)
{
    TestChart chart;
    chart.m_nMaxNumericPrecision = 3;
    chart.m_Menu.nShowLegend = 0;
    chart.m_Menu.nLegendLocation = 1;
    chart.m_Menu.nBorderStyle = 0;
    chart.m_Menu.nQuickStyle = 0;
    chart.m_Menu.nFixedFontSize = 1;
    const Menu menu(chart);
    EXPECT_EQ(CommandsOf(menu.Submenu(L"&Numeric Precision")), (std::vector<int>{53098, 53099, 53100, 53101}));
    EXPECT_EQ(CommandsOf(menu.Submenu(L"&Legend Style")), (std::vector<int>{53107, 53108, 53109, 53110}));
    EXPECT_EQ(CommandsOf(menu.Submenu(L"&Viewing Style")), (std::vector<int>{52999, 53000, 53001}));
    EXPECT_EQ(CommandsOf(menu.Submenu(L"&Font Size")), (std::vector<int>{53127, 0, 53002, 53003, 53004}));
    EXPECT_FALSE(menu.Submenu(L"&Border Style"));
    EXPECT_EQ(Menu::Text(menu.Submenu(L"&Data Shadows"), 2), L"3D");
}

TEST(GraphMenu, FollowsTheChart)
{
    MenuGraph chart;
    chart.m_anHighLowStyle[0] = 4;
    chart.m_DateAxis.nMode = 1;
    chart.m_Zoom.nMode = 3;
    chart.m_Menu.nLegendLocation = 1;
    chart.Reinitialize();
    {
        const Menu menu(chart);
        const HMENU methods = menu.Submenu(L"&Plotting Method");
        ASSERT_TRUE(methods);
        EXPECT_EQ(CommandsOf(methods).front(), 53010);
        EXPECT_EQ(Menu::Text(methods, GetMenuItemCount(methods) - 1), L"Open / High / Low / Close");
        EXPECT_TRUE(menu.IsChecked(53010));
        EXPECT_EQ(CommandsOf(menu.Submenu(L"Point Label &Orientation")).size(), 3u) << "dates are never slanted";
        EXPECT_TRUE(menu.IsGreyed(53053)) << "nothing is zoomed";
        EXPECT_FALSE(menu.Has(53112));
    }
    chart.m_nSubsets = 2;
    chart.m_aSubsetsPerAxis = {1, 1};
    chart.Reinitialize();
    const Menu menu(chart);
    EXPECT_FALSE(menu.Submenu(L"&Plotting Method")) << "each axis has its own";
    EXPECT_TRUE(menu.Has(53112)) << "a legend outside the axes";
}

// The layout bends values in force; a command keeps the settings themselves as they are.
TEST(MenuCommands, ChangeOneSettingInTheCopyThatIsEdited)
{
    for (const bool editHost : {true, false}) {
        SCOPED_TRACE(editHost);
        MenuGraph chart;
        chart.m_Dialogs.bEditHostValues = editHost;
        chart.m_Look.host.nFontSize = 0;
        chart.m_nPointsToGraph.host = 0; // all, however many there will be
        chart.Reinitialize();
        chart.m_Look.inForce.nFontSize = 2; // as the layout of a small chart does
        HandleMenuCommand(chart, 53064);
        const auto& look = editHost ? chart.m_Look.host : chart.m_Look.user;
        EXPECT_TRUE(look.bMarkDataPoints);
        EXPECT_EQ(look.nFontSize, 0);
        EXPECT_EQ((editHost ? chart.m_nPointsToGraph.host : chart.m_nPointsToGraph.user), 0);
        EXPECT_EQ(chart.m_Look.host.bMarkDataPoints, editHost);
        EXPECT_EQ(chart.m_bCustomized, !editHost);
        EXPECT_TRUE(Menu(chart).IsChecked(53064));
        EXPECT_TRUE(Menu(chart).IsChecked(53002)) << "large, though drawn smaller";
    }
}

TEST(HostItems, OpenSubmenusAndStayWithinTheirNumbers)
{
    TestChart chart;
    std::wstring many = L"Many";
    for (int n = 0; n < 60; ++n) many += L"|item";
    chart.m_Menu.aCustomText.SetFromBuffer((L"Plain\tTwo|First||Third\tOne|only\t|\tHidden\t" + many + L"\t").c_str(), 6);
    for (int n = 0; n < 40; ++n) chart.m_Menu.aCustomText.Add(L"Surplus");
    chart.m_Menu.aCustomState.SetSize(150);
    chart.m_Menu.aCustomState.SetAt(4 * 30, 2);
    chart.m_Menu.aCustomState.SetAt(30 + 1, 1);
    chart.m_Menu.aCustomCheck.SetSize(31);
    chart.m_Menu.aCustomCheck.SetAt(0, 1);
    const Menu menu(chart);
    EXPECT_TRUE(menu.IsChecked(53144));
    const HMENU two = menu.Submenu(L"Two");
    EXPECT_EQ(CommandsOf(two), (std::vector<int>{53144 + 31, 0, 53144 + 33}));
    EXPECT_TRUE(menu.IsGreyed(53144 + 31));
    EXPECT_FALSE(menu.Submenu(L"One"));
    EXPECT_FALSE(menu.Has(53144 + 4 * 30));
    EXPECT_EQ(GetMenuItemCount(menu.Submenu(L"Many")), 29);
    EXPECT_TRUE(menu.Has(53144 + 29 * 30));
    EXPECT_FALSE(menu.Has(53144 + 30 * 30));
}
