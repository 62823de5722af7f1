#pragma once

#include "render/EscapeRecords.h"
#include "render/GdiPlus.h"

#include <vector>

// Shaded slices and bars, which go from their outer colour to white, for readers that know no such brushes: figures
// one in the other, the largest first.
struct LightBand {
    double dSize;  // of the whole figure
    double dLight; // share of white
};
using LightBands = std::vector<LightBand>;

const LightBands& GetSliceBands(); // what GDI+ makes of the brush below
LightBands GetBarBands(int nWidth);

double   GetLight(const LightBands& bands, double dSize);
COLORREF Lighten(COLORREF cr, double dLight); // towards opaque white

GdipBrush MakeSliceBrush(const EllipseShadeEscapeRecord& shade, POINT centre);
