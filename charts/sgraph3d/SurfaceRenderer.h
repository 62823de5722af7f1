#pragma once

#include "charts/sgraph3d/HiddenArea.h"
#include "charts/sgraph3d/TurnedPolygons.h"

// The polygons of a chart, by its plotting method: wire frame, plain, shaded, pixels or bands of heights.
class SurfacePicture {
public:
    explicit SurfacePicture(SGraph3D& chart);
    void Draw(HDC hDC) const;
    HiddenArea FindHiddenArea() const; // behind what it fills

private:
    SGraph3D&                  c;
    TurnedPolygons             m_polygons;
};
