#pragma once

#include "axes/BaseGrph.h"
#include "interact/Drag.h"

// What the user may drag in charts with axes, beside tables and zoom boxes.
bool StartAnnotationDrag(BaseGrph& chart);          // of the text under the mouse
bool StartSeparatorDrag(BaseGrph& chart, POINT pt); // between two stacked axes
