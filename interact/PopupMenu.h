#pragma once

#include <windows.h>

class RBaseEnt;

// The popup menu, made of the chart's rows as it opens; the caller destroys it.
HMENU BuildPopupMenu(RBaseEnt& chart);

// Opens it at a point of the window and returns when it has closed. The chosen command comes as a
// WM_COMMAND. False: the chart has no menu.
BOOL LaunchPopupMenu(RBaseEnt& chart, POINT ptClient);

// What a command of the menu does, in the chart's rows.
BOOL HandleMenuCommand(RBaseEnt& chart, int nCommand);
