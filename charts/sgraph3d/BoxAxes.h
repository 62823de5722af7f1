#pragma once

#include <windows.h>

class SGraph3D;

// Floor and walls of the box with ticks, grid lines, labels and titles, and the lines at values that the host asks for.
void DrawBoxAxes(SGraph3D& chart, HDC hDC);

// Room that the texts beside the box need at the sides of the picture and below it, whatever the rotation.
SIZE MeasureBoxTexts(SGraph3D& chart);
