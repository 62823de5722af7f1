#pragma once

#include "core/state/Menu.h"
#include "interact/UserChange.h"

#include <algorithm>
#include <array>
#include <bit>
#include <span>

struct CommandRange {
    int nFirst, nLast = nFirst;
    constexpr operator int() const { return nFirst; }
    constexpr bool Has(int nCommand) const { return nCommand >= nFirst && nCommand <= nLast; }
};

// The commands of the popup menu, by what they set. Hosts send them too: none takes another meaning.
constexpr struct MenuCommands {
    CommandRange Maximize{52994}, Export{52995}, FontPage{52996}, ColorPage{52997}, Customize{52998};
    CommandRange ViewingStyle{52999, 53001}, FontSize{53002, 53004};
    CommandRange Method{53010, 53040}; // by code
    CommandRange ComparisonAsNormal{53041}, GridLines{53042, 53045}, GridInFront{53046};
    CommandRange GraphPlusTable{53047, 53049}, TableWhat{53050, 53051};
    CommandRange UndoZoom{53053}, SliceNumbers{53054, 53055}, Help{53056}, GroupPercent{53057, 53062};
    CommandRange DataLabels{53063}, MarkDataPoints{53064}, Annotations{53065}, PointLabels{53066, 53069};
    CommandRange RotationIncrement{53071, 53080}, Rotation{53081}, BoundingBox{53082, 53084}, RotationDetail{53085, 53087};
    CommandRange Contour{53088, 53092}, Shading{53093, 53094};
    CommandRange DataShadows{53095, 53097}, Precision{53098, 53105};
    CommandRange LegendPlace{53106, 53112}; // hidden, top, bottom, left, right, inside, outside
    CommandRange GridStyle{53114, 53118}, BorderStyle{53119, 53122}, MultiAxesStyle{53124, 53125};
    CommandRange FixedFontSize{53127}, ShowLegend{53128}, QuickStyle{53129, 53140}, PictureStyles{53141};
    CommandRange ExtendYTicks{53143}; // of polar graphs along the degrees, and the other along the radius
    CommandRange HostItems{53144, 54045}; // item x 30 + sub-item
    CommandRange TableAnnotations{54144}, ExtendXTicks{54145};
} kCommands{};

constexpr auto kCommandRanges = std::bit_cast<std::array<CommandRange, sizeof(MenuCommands) / sizeof(CommandRange)>>(kCommands);
constexpr CommandRange kAllCommands{kCommandRanges.front().nFirst, kCommandRanges.back().nLast};
static_assert(std::ranges::adjacent_find(kCommandRanges, [](const CommandRange& a, const CommandRange& b) { return a.nLast >= b.nFirst; }) == kCommandRanges.end(),
              "ranges that meet or stand out of order");

// The popup menu of a chart as rows. Building the menu, marking its items and carrying out a command all
// walk these rows, so a new item is one row. A chart type returns its rows in GetMenuRows and takes those
// that others have too from interact/SharedMenuRows.h:
//
//     {.kind = MenuKind::Choice, .nCommand = kCommands.SliceNumbers, .nText = 62070, .nItems = 2,
//      .setting = MENU_SETTING(PieChart, copy(c.m_nDataLabelType))},
//
// Texts come from the string table.
enum class MenuKind {
    Separator, // left out at the start of a menu
    Choice,    // each of the items gives the setting a value
    Switch,    // sets 1 or 0
    Command,   // runs pRun and leaves it at that
    Submenu,   // nText and rows; left out when it would be empty
    Rows,      // rows of another table
    HostItems, // those that the host has placed in group nCommand, 0 to 3
};

// What the items of a row change: a field, or two functions where there is more to it.
struct MenuSetting {
    int& (*pField)(RBaseEnt& chart, SettingCopy copy) = nullptr;
    int  (*pRead)(RBaseEnt& chart) = nullptr; // value of the marked item
    void (*pWrite)(RBaseEnt& chart, int nValue) = nullptr;

    int Read(RBaseEnt& chart) const { return pRead ? pRead(chart) : pField(chart, ShownCopy(chart)); }
    void Write(RBaseEnt& chart, int nValue) const
    {
        if (pWrite)
            pWrite(chart, nValue);
        else
            pField(chart, EditCopy(chart)) = nValue;
    }
};

// A field of the chart c, which is a Type. copy() picks the copy of a setting that users may change.
#define MENU_SETTING(Type, field)                                                    \
    {                                                                                \
        .pField = [](RBaseEnt& chart, [[maybe_unused]] SettingCopy copy) -> int& {   \
            auto& c = static_cast<Type&>(chart);                                     \
            return field;                                                            \
        }                                                                            \
    }

struct MenuRow {
    MenuKind kind;
    int  nCommand = 0; // of the first item; the others follow
    UINT nText = 0;    // string of the first item
    int  nItems = 1;
    int  nValue = 0;   // of the first item
    MenuSetting setting = {};
    int  MenuItemStates::* pState = nullptr; // the host's choice: 0 absent, 1 shown, 2 greyed
    bool (*pOffered)(RBaseEnt& chart, int nValue) = nullptr;
    bool (*pEnabled)(RBaseEnt& chart) = nullptr;
    std::span<const MenuRow> rows = {};
    int  (*pRun)(RBaseEnt& chart) = nullptr;
    UINT (*pText)(RBaseEnt& chart, int nValue) = nullptr; // in place of nText
    bool bAlwaysActs = false; // also when the item is marked already
};

// A switch of the host for the whole menu of a chart, as pOffered.
template <auto Item> bool IsAllowed(RBaseEnt& chart, int)
{
    return chart.m_Menu.*Item != 0;
}
