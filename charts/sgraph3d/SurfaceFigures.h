#pragma once

class SGraph3D;

// The host's own symbols, shapes and texts at places of the box: those behind the data, or those in front.
void DrawSurfaceFigures(SGraph3D& chart, bool bInFront);
