#pragma once

#include <windows.h>

class RBaseEnt;

// Half of the sides of a symbol that looks square on the output. The setting, 0 to 2, grows it by an eighth, and by
// half a pixel where it is tiny.
SIZE FindSymbolSize(const RBaseEnt& chart, int nSetting, float fFactor);
SIZE SplitSquare(const RBaseEnt& chart, int nSize);
