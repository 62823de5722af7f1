#pragma once

#include "core/state/Basics.h"
#include "core/state/Colors.h"

#include <array>
#include <ctime>
#include <string>
#include <vector>

struct Polygon3D {
    float    afVertex[4][3] = {};  // vertices x, y, z; box units for polygons built here. The record has 64 bytes
    int      nVertexCount = 0;     // 3 or 4; 0 = an empty record
    COLORREF crColor = 0;          // colour of this polygon
    DWORD    dwShade = 0;          // bits 0-5 shade level, 6-18 subset, 19-31 point; 8001 marks a wall
    float    fDepthKey = 0.0f;     // key of the depth sort
};

struct CPolygonArray {
    std::vector<Polygon3D> aRecords;                  // polygons; stored as a 32-bit count and 64 bytes each
    COLORREF               crColor = Rgb(0, 128, 0);  // base colour of a shaded grid surface; set again by every build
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

struct ContourBands {
    double       dStep = 1.0;   // band width in hundredths of a Y unit; ranging and legend layout each set it
    double       dFirst = 0.0;  // first level, found once for colouring and legend
    double       dLast = 0.0;   // no level starts above it
    std::wstring strFormat;     // number format of the band texts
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

struct Projection {
    float fScaleX = 2500.0f;              // horizontal scale: half the picture's width
    float fScaleY = 2500.0f;              // vertical scale; shrinks as the elevation grows
    float fOffsetX = 2500.0f;             // picture x of the vertical axis
    float fOffsetY = 2500.0f;             // picture y of the eye's level
    float fDepthSetting = -25.0f;         // depth with which the fit of the box starts
    float fDepth = 0.0f;                  // depth in force, added to a point's depth before the division
    float fEyeHeight = 0.0f;              // height of the eye in force, box units
    float fMaxEyeHeight = 55.0f;          // height of the eye at full elevation
    float fViewDistance = 4000.0f;        // how far the elevation shifts the picture; larger near level view
    float fElevationScaleStep = -700.0f;  // change of fScaleY at full elevation
};

struct RotationAnimation {
    int bOn = 0;           // the graph turns by itself
    int nIncrement = 2;    // index into 15, 10, 5, 2, 1, -1, -2, -5, -10, -15 degrees a step
    int nPeriod = 200;     // milliseconds between steps
    int bDoubleClick = 1;  // a double-click switches the animation, in interaction modes 1 and 2
    int bResetGdi = 0;     // pens and brushes are made anew for every step
};

struct DataPoint3D {
    double dX = 0.0;       // X value of a point to project; an argument, never kept in the chart
    double dZ = 0.0;       // Z value; second of the three
    double dY = 0.0;       // Y value; not read for a point on the contour plane
    POINT  ptScreen = {};  // where the point lies in the picture; the result
};
