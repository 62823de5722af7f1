#pragma once

#include "charts/sgraph3d/SGraph3D.h"

#include "render/LineTypes.h"

#include <algorithm>
#include <array>

constexpr float kFloorHeight = -10.0f;
constexpr float kTickEnd = 0.25f; // of labelled ticks, outside the box

// From a value to its place in the box, or so far outside that it makes no difference.
inline float ToBox(const AxisScale& scale, double value)
{
    return float(std::clamp((value - scale.dMin) * scale.dScale - 10.0, -1e6, 1e6));
}

LinePen GridPen(const SGraph3D& chart);
void    SelectLine(SGraph3D& chart, HDC hDC, int nLineType, COLORREF cr); // types 7 and 8 follow the grid, those above 13 are not seen

// The two vertical walls behind the data meet in this edge.
struct BackEdge {
    explicit BackEdge(const SGraph3D& chart)
        : x(chart.m_View.nCurRotation < 180 ? 10.0f : -10.0f), z(chart.m_View.nCurRotation >= 90 && chart.m_View.nCurRotation < 270 ? 10.0f : -10.0f)
    {
    }
    const float x, z;

    // Where lines around the walls at a height end; texts stand at the outermost.
    std::array<Point3D, 4> LineEnds(float y) const { return {{{x, y, -10}, {x, y, 10}, {10, y, z}, {-10, y, z}}}; }
};

// One of the axes on the floor. Its ticks stand along it, their lines run across.
struct FloorAxis {
    const bool bZ;
    Point3D At(float along, float across) const { return bZ ? Point3D{across, kFloorHeight, along} : Point3D{along, kFloorHeight, across}; }
};

// What is drawn at places of the box.
class BoxFrame {
public:
    BoxFrame(const SGraph3D& chart, HDC hDC) : m_projection(chart.m_Projection), m_hDC(hDC) {}

    void Line(const Point3D& from, const Point3D& to) const; // with the pen in force
    void FloorTick(const FloorAxis& axis, float fAt, bool bGrid) const; // across the floor, or marks at its edges
    void FloorLabelTick(const FloorAxis& axis, float fAt, bool bGrid, bool bEndsAtBox) const;
    void WallTick(const BackEdge& back, float y, bool bGrid) const;
    void Face(const std::array<Point3D, 4>& corners) const;  // filled, with an edge
    PicturePoint At(const Point3D& pt) const;                // for texts; what is not visible lies far away

private:
    const Projection& m_projection;
    const HDC         m_hDC;
};

PicturePoint FindOutermost(const SGraph3D& chart, const BoxFrame& frame, const std::array<Point3D, 4>& places);
void         DrawBoundingBox(const SGraph3D& chart, HDC hDC, bool bFront); // all edges, or those before the data
