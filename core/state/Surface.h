#pragma once

#include "core/state/Basics.h"
#include "core/state/Colors.h"

#include <array>
#include <cmath>
#include <ctime>
#include <vector>

struct Polygon3D {
    float    afVertex[4][3] = {};  // vertices x, y, z; box units for polygons built here. The record has 64 bytes
    int      nVertexCount = 0;     // 3 or 4; 0 = an empty record
    COLORREF crColor = 0;          // colour of this polygon
    DWORD    dwShade = 0;          // bits 0-5 shade level, 6-18 subset, 19-31 point; 8001 marks a wall
    float    fDepthKey = 0.0f;     // key of the depth sort

    // Of a host or a file: the count decides how many vertices are read, and light needs their fourth powers.
    void EmptyIfDamaged()
    {
        constexpr float kFarthest = 1e9f;
        bool sound = nVertexCount == 3 || nVertexCount == 4;
        for (int n = 0; sound && n < nVertexCount; ++n)
            for (const float value : afVertex[n]) sound &= std::fabs(value) <= kFarthest;
        if (!sound) nVertexCount = 0;
    }
};

constexpr int kWall = 8001; // stands for a subset or a point: a wall along the border

struct PolygonCell {
    int nSubset = 0;
    int nPoint = 0;
    bool IsWall() const { return nSubset == kWall || nPoint == kWall; }
};

struct CPolygonArray {
    std::vector<Polygon3D>   aRecords;                  // polygons, unturned; stored as a 32-bit count and 64 bytes each
    std::vector<PolygonCell> aCells;                    // of polygons built here: dwShade has room for few subsets. Empty: the host's polygons
    COLORREF                 crColor = Rgb(0, 128, 0);  // base colour of a shaded grid surface; set again by every build
    bool                     bMirrored = false;         // built here, and X or Z falls or runs along the subsets: fronts and backs are exchanged

    PolygonCell CellOf(std::size_t n) const
    {
        if (!aCells.empty()) return aCells[n];
        return {int(aRecords[n].dwShade & 0x7FFC0) / 63, int((aRecords[n].dwShade & 0xFFF80000) / 524224)};
    }
};

struct SurfaceStyle {
    int      nShading = 1;                // light turns colours 0 to white, 1 to a brighter tone
    COLORREF crWireFrame = COLORREF(-1);  // colour of wire frame and pixels; -1 = first subset colour
    COLORREF crFill = COLORREF(-1);       // fill of the surface; -1 = first subset colour
    COLORREF crReserved = COLORREF(-1);   // only stored, saved and read back
    COLORREF crEdge = COLORREF(-1);       // colour of polygon edges; -1 = by plotting method
    int      bShadingEdges = 0;           // "Surface with Shading" has polygon edges
    int      bNoContourEdges = 0;         // "Surface with Contouring" has no polygon edges
    int      bWalls = 0;                  // the grid surface has walls from its border to the floor
    int      bBarsFromZero = 0;           // bars start at Y = 0 when the Y minimum is negative
};

struct Light3D {
    std::array<float, 3> afViewPoint = {0, 0, 0};            // viewer's point for shading and for the nearest box corner
    std::array<float, 3> afDirection = {0.70710677f, 0, -0.70710677f};  // unit vector of the light
    float                fFactor = 1.0f;                     // factor on the light that a polygon receives
    float                fAmbient = 1.0f;                    // light added to every polygon
};

struct ContourSettings {
    int    nPlane = 0;          // contours on a box plane: 0 off, 1-2 lines top / bottom, 3-4 colours likewise
    int    bLegend = 1;         // legend of the contour bands is laid out and drawn
    double dInterval = 0.0;     // band width in Y units; 0 = automatic
    int    nRangeControl = 0;   // which manual bounds count: 1 lower, 2 upper, 3 both
    double dManualMin = 1.0;    // manual lower bound
    double dManualMax = 100.0;  // manual upper bound
    int    bFirstAtMin = 0;     // first level is the lower bound itself, not a multiple of the width
};

struct View3D {
    int    nDegreeOfRotation = 0;   // rotation asked for; the next render turns the graph to it
    int    nCurRotation = 0;        // rotation of the polygons now, 0..359 degrees
    double dRotationDegrees = 0.0;  // the same for the angle text
    double dViewAngle = 0.0;        // the same in radians
    int    bShowAngleText = 1;      // the angle stands in the plot's corner
    int    nElevation = 0;          // tilt: 0 level, 50 from above
    int    bHorzScrollBar = 1;      // the horizontal scroll bar turns the graph
    int    bVertScrollBar = 1;      // the vertical scroll bar tilts it
    int    nRotationDetail = 0;     // while moving: 0 wire frame, 1 plotting style, 2 full detail
    int    nShowBoundingBox = 0;    // box edges: 0 while moving, 1 always, 2 never
    bool   bRotating = false;       // scroll bar or wheel is moving the view
    int    bAnimationRunning = 0;   // the animation timer runs
    int    nWheelTimerId = 0;       // timer that waits for the wheel to rest; 0 none
    time_t tLastWheelStep = 0;      // time of the last wheel step, whole seconds
};

// A point in the box, which reaches from -10 to 10 on each axis. y grows upward; of a turned point x grows to
// the left and z towards the reader.
struct Point3D {
    float x = 0, y = 0, z = 0;
};

struct PicturePoint {
    float x = 0, y = 0;
    operator POINT() const { return {int(x), int(y)}; }
};

struct Projection {
    float fScaleX = 2500.0f;              // horizontal scale: half the picture's width
    float fScaleY = 2500.0f;              // vertical scale; shrinks as the elevation grows
    float fOffsetX = 2500.0f;             // picture x of the vertical axis
    float fOffsetY = 2500.0f;             // picture y of the eye's level
    float fDepthSetting = -25.0f;         // depth with which the fit of the box starts
    float fDepth = 0.0f;                  // depth in force, added to a point's depth before the division
    float fEyeHeight = 0.0f;              // height of the eye in force, box units
    float fSin = 0.0f, fCos = 1.0f;       // of the rotation in force

    Point3D Turn(const Point3D& pt) const { return {fSin * pt.z + fCos * pt.x, pt.y, fCos * pt.z - fSin * pt.x}; }

    // Where a turned point lies in the picture, held within the 16 bits of a metafile. False: at the eye or behind it.
    bool ToPicture(const Point3D& turned, PicturePoint& pt) const
    {
        constexpr float kNearest = -0.1f, kFarthest = 32000.0f;
        const float depth = fDepth + turned.z;
        if (!(depth < kNearest)) return false;
        pt.x = std::fmin(std::fmax(turned.x * fScaleX / depth + fOffsetX, -kFarthest), kFarthest);
        pt.y = std::fmin(std::fmax((turned.y - fEyeHeight) * fScaleY / depth + fOffsetY, -kFarthest), kFarthest);
        return true;
    }
};

struct RotationAnimation {
    int bOn = 0;           // the graph turns by itself
    int nIncrement = 2;    // index into 15, 10, 5, 2, 1, -1, -2, -5, -10, -15 degrees a step
    int nPeriod = 200;     // milliseconds between steps
    int bDoubleClick = 1;  // a double-click switches the animation, in interaction modes 1 and 2
    int bResetGdi = 0;     // pens and brushes are made anew for every step
};
