#pragma once

#include <windows.h>

class BaseGrph;

// The circle of a polar graph with all that stands behind its data: rays at degrees and rings at radii, or circles of
// resistance and arcs of reactance. The labels along their axis are apart, as areas would cover them; those around the
// circle come with either of them.
void DrawPolarGrid(BaseGrph& chart, HDC hDC, bool bDegrees);
void WriteRadii(BaseGrph& chart, HDC hDC, bool bDegrees);
void DrawSmithGrid(BaseGrph& chart, HDC hDC);
void WriteResistances(BaseGrph& chart, HDC hDC);
