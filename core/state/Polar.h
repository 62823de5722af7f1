#pragma once

#include "core/state/Basics.h"

struct PolarLayout {
    RECT   rcSquare = {};          // square of the polar or Smith chart; its centre is the pole
    int    nDegreeLabelWidth = 1;  // room for degree labels left and right of the square
    int    nLegendTextWidth = 0;   // widest subset label in the legend of stacked wedges
    int    nZoomX = 1;             // left edge of the last zoom box within the square
    int    nZoomY = 1;             // its top edge
    float  fZoomFracX = 1.0f;      // the left edge as fraction of the square
    float  fZoomFracY = 1.0f;      // the top edge as fraction of the square
    float  fZoomFactor = 1.0f;     // how much the square is enlarged
};
