#pragma once

class SGraph3D;

// Data as points, lines or areas in the box, with their labels.
void DrawDataPoints(SGraph3D& chart);
