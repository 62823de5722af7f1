#pragma once

#include <windows.h>

#include <map>
#include <tuple>

// Pens and brushes made for the current pass.
struct GdiCache {
    std::map<std::tuple<int, int, COLORREF>, HPEN> Pens;       // by style, width and colour
    std::map<COLORREF, HBRUSH>                     SolidBrushes;
    std::map<std::pair<COLORREF, int>, HBRUSH>     HatchBrushes; // by colour and hatch style
    HBRUSH hHollow = nullptr;                                  // null while the cache is closed
    int    bWholePass = 0;                                     // the pass owns the cache; drawing routines leave it open
};
