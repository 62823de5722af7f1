#pragma once

class SGraph3D;

// Makes the polygons of a surface or of bars from the data. A chart of points has none, and those of the host stay.
void BuildPolygons(SGraph3D& chart);
