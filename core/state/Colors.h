#pragma once

#include "core/state/Basics.h"

#include <array>

constexpr COLORREF Rgb(int r, int g, int b, int alpha = 255)
{
    return COLORREF(BYTE(r)) | COLORREF(BYTE(g)) << 8 | COLORREF(BYTE(b)) << 16 | COLORREF(BYTE(alpha)) << 24;
}

constexpr std::array<COLORREF, 16> StandardColors()
{
    return {Rgb(0, 0, 0),       Rgb(0, 0, 128),   Rgb(0, 128, 0),   Rgb(0, 128, 128), Rgb(128, 0, 0), Rgb(128, 0, 128),
            Rgb(128, 128, 0),   Rgb(128, 128, 128), Rgb(255, 255, 255), Rgb(0, 0, 255), Rgb(0, 255, 0), Rgb(0, 255, 255),
            Rgb(255, 0, 0),     Rgb(255, 0, 255), Rgb(255, 255, 0), Rgb(192, 192, 192)};
}

constexpr COLORREF kNoFill = 1; // as a background: the area's bitmap or gradient shows
constexpr COLORREF kUsualColor = 1; // of a part that has no colour of its own
constexpr COLORREF ColorOr(COLORREF crOwn, COLORREF crUsual) { return crOwn == kUsualColor ? crUsual : crOwn; }

// The seven colours of one set.
struct AreaColors {
    COLORREF crDeskBack = Rgb(255, 255, 255);   // desk background, or kNoFill
    COLORREF crDeskFore = Rgb(0, 0, 0);         // desk foreground: titles and axis texts
    COLORREF crShadow = Rgb(128, 128, 128);     // drop shadows
    COLORREF crGraphFore = Rgb(0, 0, 0);        // graph foreground
    COLORREF crGraphBack = Rgb(255, 255, 255);  // graph background, or kNoFill
    COLORREF crTableFore = Rgb(0, 0, 0);        // table foreground
    COLORREF crTableBack = Rgb(255, 255, 255);  // table background, or kNoFill
};
