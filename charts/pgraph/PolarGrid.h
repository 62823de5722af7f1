#pragma once

#include <windows.h>

class BaseGrph;

// The circle of a polar graph with all that stands behind its data: rays at degrees and rings at radii, or circles of
// resistance and arcs of reactance. The labels along their axis are apart, as areas would cover them.
void DrawPolarGrid(BaseGrph& chart, HDC hDC);
void WriteRadii(BaseGrph& chart, HDC hDC);
void DrawSmithGrid(BaseGrph& chart, HDC hDC);
void WriteResistances(BaseGrph& chart, HDC hDC);
