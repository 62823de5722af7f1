#pragma once

#include "axes/BaseGrph.h"

// Places the axes above and below the plot, the extra ones of a scientific graph one beyond the other. What was
// given away there is free again.
void PlaceXAxes(BaseGrph& chart);
