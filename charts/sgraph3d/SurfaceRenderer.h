#pragma once

#include <windows.h>

class SGraph3D;

// The polygons of a chart, by its plotting method: wire frame, plain, shaded, pixels or bands of heights.
void DrawSurface(SGraph3D& chart, HDC hDC);
