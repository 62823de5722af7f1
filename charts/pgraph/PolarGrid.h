#pragma once

#include <windows.h>

class BaseGrph;

// The circle of a polar graph with all that stands behind its data.
void DrawPolarGrid(BaseGrph& chart, HDC hDC); // rays at degrees, rings at radii
void DrawSmithGrid(BaseGrph& chart, HDC hDC); // circles of resistance, arcs of reactance
