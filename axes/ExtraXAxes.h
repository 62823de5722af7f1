#pragma once

#include "axes/BaseGrph.h"

// An extra X axis that is shown, by its distances from the edge of the plot.
struct ExtraXAxisPlace {
    int nAxis;
    int nLine;
    int nTitle; // near edge of the title
    int nEnd;
};

// One beyond the other, below or above the plot and the main axis that stands there.
std::vector<ExtraXAxisPlace> PlaceExtraXAxes(BaseGrph& chart, bool bTop);
int MeasureExtraXAxes(BaseGrph& chart, bool bTop); // room they take beyond the main axis
