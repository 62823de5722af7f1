#pragma once

#include "core/state/Surface.h"

#include <array>
#include <span>
#include <vector>

class SGraph3D;

// A polygon as it lies in the picture.
struct TurnedPolygon {
    std::array<POINT, 5> aCorners; // and the first one again
    int                  nCorners; // 3 or 4
    int                  nPolygon; // its number among those of the chart
    BYTE                 nShade;   // light on it, 1 to 31; 0: it shows its back and is not drawn

    std::span<const POINT> Outline() const { return {aCorners.data(), std::size_t(nCorners)}; }
};

// Leaves out what is empty or reaches behind the eye. Shaded ones come in the order in which they are painted,
// the farthest first; others as they were built.
std::vector<TurnedPolygon> TurnPolygons(const SGraph3D& chart, bool bShaded);

// The colour of a polygon in the light: 0 to white, 1 to a brighter tone.
COLORREF ShadeColor(COLORREF cr, int nShade, int nStyle);
