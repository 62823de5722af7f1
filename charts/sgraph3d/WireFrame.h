#pragma once

#include "charts/sgraph3d/TurnedPolygons.h"

// The edges of polygons. Those of a grid are drawn as one line for each subset and each point.
void DrawWireFrame(SGraph3D& chart, HDC hDC, const TurnedPolygons& polygons);
