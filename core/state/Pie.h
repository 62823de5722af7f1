#pragma once

#include "core/state/Basics.h"

#include <vector>

struct PieShadow {
    int nOffsetX = 50;    // horizontal offset, units of a picture 5000 wide
    int nOffsetY = 50;    // vertical offset, units of a picture 5000 wide
    int nSteps = 1;       // number of layers; 1 = one solid black layer
    int nPenWidth = 200;  // outline width of the first layer; each later layer is thinner
};

struct SliceGroups {
    double           dTotal = 0.0;      // sum of the slices of the current pie
    std::vector<int> aGrouped;          // positions from 1 of the slices in "* Other"
    std::vector<int> aZero;             // positions from 1 of the slices without an angle
    bool             bHasArea = false;  // some grouped slice has an angle above 0
    int              nLastNonZero = 0;  // position of the last slice with an angle
};

struct PieSlice {
    int      nPosition = 0;      // place in the list of slices in force, from 1
    int      nPoint = 0;         // point number from 0; 999 for "* Other"
    bool     bOther = false;     // stands for all grouped slices
    double   dValue = 0.0;       // value in the current subset
    COLORREF crFill = 0;         // colour of slice and legend key
    int      nHatch = 0;         // hatch style 0..5; any other value is solid
    double   dStart = 0.0;       // start angle in radians without the start offset; angles fall counterclockwise
    double   dEnd = 0.0;         // end angle; at least 0.009 below the start
    double   dLabelSweep = 0.0;  // true share of the circle in radians, read by the label's percentage
    double   dExplodeX = 0.0;    // shift of an exploded slice, logical units
    double   dExplodeY = 0.0;    // the same, vertical
};
