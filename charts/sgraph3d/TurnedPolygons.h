#pragma once

#include "core/state/Surface.h"
#include "core/WorkMemory.h"

#include <array>
#include <span>

class SGraph3D;

// A polygon as it lies in the picture.
struct TurnedPolygon {
    struct Corner {
        short x, y;
        operator POINT() const { return {x, y}; }
    };
    struct Corners {
        std::array<POINT, 5> aPoints; // and the first one again
        std::size_t          nCount;
        operator std::span<const POINT>() const { return {aPoints.data(), nCount}; }
    };

    std::array<Corner, 4> aCorners;
    int  nPolygon; // its number among those of the chart
    BYTE nCorners; // 3 or 4
    BYTE nShade;   // light on it, 1 to 31; 0: it shows its back and is not drawn

    Corners Outline() const
    {
        Corners corners{{aCorners[0], aCorners[1], aCorners[2], aCorners[3], aCorners[0]}, nCorners};
        corners.aPoints[nCorners] = aCorners[0];
        return corners;
    }
};

using TurnedPolygons = WorkVector<TurnedPolygon>;

// Leaves out what is empty or reaches behind the eye. Shaded ones come in the order in which they are painted,
// the farthest first; others as they were built.
TurnedPolygons TurnPolygons(const SGraph3D& chart, bool bShaded);

// The colour of a polygon in the light: 0 to white, 1 to a brighter tone.
COLORREF ShadeColor(COLORREF cr, int nShade, int nStyle);
