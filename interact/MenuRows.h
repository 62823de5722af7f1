#pragma once

#include "core/state/Menu.h"
#include "interact/UserChange.h"

#include <span>
#include <string>

// The popup menu of a chart as rows. Building the menu, marking its items and carrying out a command all
// walk these rows, so a new item is one row. A chart type returns its rows in GetMenuRows and takes those
// that others have too from interact/SharedMenuRows.h:
//
//     {.kind = MenuKind::Choice, .nCommand = 53054, .nText = 62070, .nItems = 2,
//      .setting = MENU_SETTING(PieChart, copy(c.m_nDataLabelType))},
//
// Texts come from the string table. Commands run from 52994 to 54145.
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
    const wchar_t* (*pText)(RBaseEnt& chart, int nValue) = nullptr; // in place of nText
    bool bAlwaysActs = false; // also when the item is marked already
};

// A switch of the host for the whole menu of a chart, as pOffered.
template <auto Item> bool IsAllowed(RBaseEnt& chart, int)
{
    return chart.m_Menu.*Item != 0;
}
