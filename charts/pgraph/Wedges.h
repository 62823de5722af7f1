#pragma once

#include <windows.h>

class BaseGrph;

// Stacked wedges: at each angle the subsets stand one behind the other, outward from a hub.
void FindWedgeRadii(BaseGrph& chart); // the radius scale starts below zero, for the hub
void DrawWedges(BaseGrph& chart, HDC hDC); // with their legend
