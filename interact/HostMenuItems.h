#pragma once

#include <windows.h>

class RBaseEnt;

// Menu items that the host has defined: at most 30, each with up to 29 sub-items.
void AppendHostItems(const RBaseEnt& chart, HMENU hMenu, int nGroup);
bool ReportHostItem(RBaseEnt& chart, int nCommand); // false: the command is another item's
