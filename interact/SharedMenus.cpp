#include "interact/SharedMenus.h"

#include "core/Module.h"
#include "core/RBaseEnt.h"
#include "interact/MenuRows.h"

namespace {

constexpr std::size_t kLongestText = 79;

template <auto Item> bool Has(const RBaseEnt& chart)
{
    return chart.m_Menu.*Item != 0;
}

bool HasPictureStyles(const RBaseEnt& chart)
{
    return chart.m_Menu.nQuickStyle && chart.m_Menu.nBitmapGradient;
}

template <int nDecimals> bool Allows(const RBaseEnt& chart)
{
    return chart.m_nMaxNumericPrecision >= nDecimals;
}

using M = MenuItemStates;
constexpr auto quickStyles = Has<&M::nQuickStyle>;

// clang-format off
constexpr CMenuRow kViewingStyle[] = {
    {52999, 61989, 3}, // colour, monochrome, monochrome with symbols
    {0, 0, 1, quickStyles},
    {53141, 62243, 1, HasPictureStyles}, // bitmaps and gradients
    {0, 0, 1, HasPictureStyles},
    {53129, 62228, 12, quickStyles},
};
constexpr CMenuRow kFontSize[] = {
    {53127, 62218, 1, Has<&M::nFixedFontSize>},
    {0, 0, 1, Has<&M::nFixedFontSize>},
    {53002, 61992, 3}, // large, medium, small
};
constexpr CMenuRow kPrecision[] = {
    {53098, 62161, 3}, // none to 2 decimals
    {53101, 62164, 1, Allows<3>},
    {53102, 62165, 1, Allows<4>},
    {53103, 62166, 1, Allows<5>},
    {53104, 62167, 1, Allows<6>},
    {53105, 62168, 1, Allows<7>},
};
constexpr CMenuRow kDataShadows[] = {{53095, 62198, 3}}; // off, shadow, 3-D
constexpr CMenuRow kLegend[] = {
    {53106, 62204, 1, Has<&M::nShowLegend>}, // hide
    {53107, 62205, 4}, // top, bottom, left, right
};
constexpr CMenuRow kBorderStyle[] = {{53121, 62210}, {53120, 62211}, {53119, 62212}, {53122, 62213}}; // none, thin, shadow, inset
// clang-format on

constexpr struct {
    HMENU MenuHandles::*menu;
    int M::*offered;
    std::span<const CMenuRow> rows;
} kMenus[] = {
    {&MenuHandles::hViewingStyle, &M::nViewingStyle, kViewingStyle}, {&MenuHandles::hFontSize, &M::nFontSize, kFontSize},
    {&MenuHandles::hPrecision, &M::nNumericPrecision, kPrecision},   {&MenuHandles::hDataShadows, &M::nDataShadows, kDataShadows},
    {&MenuHandles::hLegend, &M::nLegendLocation, kLegend},           {&MenuHandles::hBorderStyle, &M::nBorderStyle, kBorderStyle},
};

} // namespace

void AppendRows(HMENU hMenu, const RBaseEnt& chart, std::span<const CMenuRow> rows)
{
    for (const CMenuRow& row : rows) {
        if (row.pOffered && !row.pOffered(chart)) continue;
        if (!row.nCommand) {
            AppendMenuW(hMenu, MF_SEPARATOR, 0, nullptr);
            continue;
        }
        for (int n = 0; n < row.nItems; ++n)
            AppendMenuW(hMenu, MF_STRING, UINT_PTR(row.nCommand + n), App().LoadText(row.nText + UINT(n)).substr(0, kLongestText).c_str());
    }
}

void BuildSharedMenus(RBaseEnt& chart)
{
    for (const auto& menu : kMenus) {
        if (!(chart.m_Menu.*menu.offered)) continue;
        chart.m_Menus.*menu.menu = CreatePopupMenu();
        AppendRows(chart.m_Menus.*menu.menu, chart, menu.rows);
    }
}
