#pragma once

#include "axes/BaseGrph.h"

// Axes of a group share a band and stand side by side, the first of them at the plot. This is the room
// that those between an axis and the plot take: their labels, titles and what keeps them apart.
int GetGroupOffset(BaseGrph& chart, const AxisRef& axis);
