#include "interact/SharedMenus.h"
#include "tests/render/TestChart.h"

#include <gtest/gtest.h>

namespace {

std::vector<int> CommandsOf(HMENU menu)
{
    std::vector<int> commands;
    for (int n = 0; n < GetMenuItemCount(menu); ++n) commands.push_back(int(GetMenuItemID(menu, n)));
    return commands;
}

} // namespace

TEST(SharedMenus, OfferWhatTheChartAllows)
{
    TestChart chart;
    chart.m_nMaxNumericPrecision = 3;
    chart.m_Menu.nShowLegend = 0;
    chart.m_Menu.nLegendLocation = 1;
    chart.m_Menu.nBorderStyle = 0;
    chart.m_Menu.nQuickStyle = 0;
    chart.m_Menu.nFixedFontSize = 1;
    BuildSharedMenus(chart);
    const MenuHandles& menus = chart.m_Menus;
    EXPECT_EQ(CommandsOf(menus.hPrecision), (std::vector<int>{53098, 53099, 53100, 53101}));
    EXPECT_EQ(CommandsOf(menus.hLegend), (std::vector<int>{53107, 53108, 53109, 53110}));
    EXPECT_EQ(CommandsOf(menus.hViewingStyle), (std::vector<int>{52999, 53000, 53001}));
    EXPECT_EQ(CommandsOf(menus.hFontSize), (std::vector<int>{53127, 0, 53002, 53003, 53004}));
    EXPECT_FALSE(menus.hBorderStyle);
    wchar_t text[80];
    GetMenuStringW(menus.hDataShadows, 2, text, 80, MF_BYPOSITION);
    EXPECT_STREQ(text, L"3D");
}
