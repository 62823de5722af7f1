#pragma once

#include "interact/MenuRows.h"

// Rows of the popup menu that several chart types have, in the order of the menu. Between them each type
// has its own.
extern const MenuRow kLookRows[4];       // host items 0, viewing style, border style, font size
extern const MenuRow kLegendRows[2];     // legend style with its four places, or "Show Legend"
extern const MenuRow kPrecisionRows[1];
extern const MenuRow kShadowRows[1];
extern const MenuRow kAnnotationRows[2]; // show table annotations, show annotations
extern const MenuRow kLastRows[9];       // host items 1 to 3, dialogs, help

// Parts of them, for types that leave some items out.
extern const MenuRow kColorStyles[1];    // colour, monochrome
extern const MenuRow kSymbolStyle[1];    // monochrome with symbols
extern const MenuRow kQuickStyles[4];    // with separators
extern const MenuRow kLegendPlaces[2];   // hide; top, bottom, left, right
extern const MenuRow kBorderRows[1];
extern const MenuRow kFontRows[1];

bool IsLegendMenuAbsent(RBaseEnt& chart, int);

// The choice among those places, 0 to 4; -1 when a host has set another one.
int ReadLegendPlace(RBaseEnt& chart);

// Of charts with axes, in interact/GraphMenuRows.cpp.
extern const MenuRow kAxesLegendRows[2]; // also inside and outside the axes
extern const MenuRow kGridRows[1];
extern const MenuRow kMultiAxesRows[1];
extern const MenuRow kComparisonRows[1];
extern const MenuRow kDataLabelRows[1];
extern const MenuRow kMarkRows[1];
extern const MenuRow kUndoZoomRows[1];

// One plotting method, for a type's own list of them.
UINT MethodMenuText(RBaseEnt& chart, int nMethod);
bool IsMethodOffered(RBaseEnt& chart, int nMethod);
bool HasMethodMenu(RBaseEnt& chart, int);
int  ReadMethod(RBaseEnt& chart);
void WriteMethod(RBaseEnt& chart, int nMethod);

consteval MenuRow MethodRow(int nMethod)
{
    if (!kCommands.Method.Has(kCommands.Method + nMethod)) throw "there is no command for this code: it needs a row with a command of its own";
    return {.kind = MenuKind::Choice, .nCommand = kCommands.Method + nMethod, .nValue = nMethod,
            .setting = {.pRead = ReadMethod, .pWrite = WriteMethod}, .pOffered = IsMethodOffered, .pText = MethodMenuText};
}

template <int... nMethods> inline constexpr MenuRow kMethodRows[] = {MethodRow(nMethods)...};
