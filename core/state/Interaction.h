#pragma once

#include "core/Lists.h"
#include "core/NumberArrays.h"
#include "core/state/Basics.h"

#include <array>
#include <vector>

// Places of the picture that answer the mouse, their switches and the last hit.
struct HotSpotLists {
    CHotSpotArray           aLegend;                  // legend entries
    CHotSpotArray           aPointLabels;             // point labels below the plot, slice labels
    CHotSpotArray           aData;                    // data points, annotations, tables
    CHotSpotArray           aLabels;                  // titles, axis titles and axis labels
    CHotSpotArray           aAxes;                    // axes and the separators between them
    HotSpot                 LastHit;                  // last hit; type 0 before each test
    std::array<double, 300> adLabelValues = {};       // values of axis labels that are hot spots
    int                     nLabelValues = 0;         // label values in use
    int                     bSubsetLabels = 0;        // subset labels of the legend
    int                     bPointLabels = 0;         // point labels
    int                     bPlotArea = 0;            // the plot area as a whole
    int                     bDataPoints = 0;          // data points
    int                     bDataPointsThisPass = 0;  // data points in this pass: switched on and not too many
    int                     bTableCells = 0;          // value labels of the data table
    int                     bTitles = 0;              // main title and subtitle
    int                     bTitleLines = 0;          // extra title lines
    int                     bKept2926 = 0;            // third title switch, kept for the host
};

// Up to kCursorLineAndRow the cursor stands on the data, then on pixels of the window.
enum CursorMode { kNoCursor, kCursorLine, kCursorCross, kCursorBox, kCursorLineAndRow, kCursorMouseCross, kCursorColumn, kCursorRow };

// The data cursor.
struct CursorState {
    int    nMode = 0;            // CursorMode
    int    nSubset = 0;          // subset number; a window row in modes 4, 5, 7
    int    nSubsetIndex = 0;     // place of the subset among those shown
    int    nPoint = 0;           // point as reported; a window column in modes 5, 6
    int    nCurPoint = 0;        // point as moved
    int    nPageSize = 20;       // points moved by a page command
    int    bFollowsMouse = 0;    // the cursor goes where the mouse clicks or points
    int    nPromptStyle = 2;     // prompt: 0 none, 1 X, 2 Y, 3 both
    double dPromptX = 0.0;       // X shown by the prompt
    double dPromptY = 0.0;       // Y shown by the prompt
    int    bDrawn = 0;           // the marker is on the window
    int    nDrawnMode = 0;       // the mode that it was drawn in
    POINT  ptMark = {};          // window pixel where the two lines cross
    RECT   rcMark = {};          // ends of the lines, or the box
    int    nNotifiedSubset = 0;  // subset reported last
    int    nNotifiedPoint = 0;   // point reported last
    int    bNotifying = 0;       // a cursor notification is out: moves only store the place
};

constexpr int kSystemCursors = 11; // codes of pointer shapes; other numbers are cursor handles

// Pointer shapes.
struct MouseCursors {
    int                    nDefault = 1;       // where nothing else applies
    int                    nZoom = 0;          // a zoom box that is large enough
    int                    nHotSpot = 0;       // over a hot spot
    int                    nZoomTooSmall = 0;  // a zoom box that is too small
    int                    nSeparator = 11;    // over an axis separator
    std::array<HCURSOR, 5> ahLibrary = {};     // library cursors 1580..1584; the last two for moving tables
};

struct InputState {
    POINT               ptMouse = {};            // last mouse point in client pixels
    int                 nMouseFlags = 0;         // key flags of the last mouse button message
    std::array<UINT, 3> anLastKey = {};          // last key: code, repeat count, flags
    int                 nWheelDelta = 0;         // turn of the wheel that has not made a step yet
    int                 bMousePointText = 0;     // show the text of the point under the mouse
    int                 bDblClkPointText = 0;    // a double click shows the text of the point
    int                 bHasFocus = 0;           // the window has the keyboard
    int                 bShowFocusFrame = 0;     // draw a frame while the window has the keyboard
    int                 bWantKeyU = 0;           // claim the U key from the dialog manager
};

// A drag of a table, an annotation or an axis separator; at most one runs.
struct DragState {
    int   nMovingTable = 0;           // table being moved, + 1; 0 none
    int   nSizingTableLeft = 0;       // table sized at its left edge, + 1; 0 none
    int   nSizingTableRight = 0;      // table sized at its right edge, + 1; 0 none
    POINT ptTableStart = {};          // table position when the drag began
    POINT ptTableOffset = {};         // mouse point less table position when the drag began
    int   bAnnotation = 0;            // a graph annotation is dragged
    int   nAnnotation = 0;            // its place in the lists
    int   nAnnotationAxis = 0;        // its axis number
    int   bAnnotationPrefix = 0;      // its text began with a value prefix, which the drag renews
    int   bAnnotationRightScale = 0;  // it belongs to the right Y scale
    int   bSeparator = 0;             // a separator between stacked axes is dragged
    int   bAllowSeparators = 0;       // separators are hot spots that the user may drag
    int   nUpperBand = 0;             // position of the axis above the separator
    int   nLowerBand = 0;             // position of the axis below it
    int   nProportion = 0;            // place of the upper axis in the height shares
    int   nUpperTop = 0;              // top of the upper band
    int   nLowerBottom = 0;           // bottom of the lower band
    int   nMinY = 0;                  // highest place allowed
    int   nMaxY = 0;                  // lowest place allowed
    RECT  rcDrag = {0, 0, 0, 0};      // line or box on the window, from start corner to moving corner

    RECT Box() const // wherever it began
    {
        return {std::min(rcDrag.left, rcDrag.right), std::min(rcDrag.top, rcDrag.bottom), std::max(rcDrag.left, rcDrag.right), std::max(rcDrag.top, rcDrag.bottom)};
    }
};

struct ScrollState {
    int              bSubsets = 0;          // subset bar is in use; pie: one pie for each subset
    int              nSubsetPositions = 0;  // positions of the subset bar
    int              nFixedSubsets = 0;     // listed subsets, which every page shows
    int              bPoints = 0;           // point bar is in use; zoomed SGraph: X zoom bar
    int              nFirstPoint = 1;       // first point shown, from 1; zoomed SGraph: bar position
    int              bStartAtLastPage = 0;  // with the first point at 1 the last page shows
    int              nPointsPerStep = 1;    // points moved by one step of the point bar
    int              nPointPositions = 0;   // positions of the point bar
    int              nPointPos = 0;         // bar position while a step holds several points
    NCUIntArray      aPointPage;            // points of the page shown
    std::vector<int> aSubsetStarts;         // first subset of each position of the subset bar
    NCUIntArray      aSubsetPage;           // scrolling subsets of the page, then the fixed ones
    int              bXZoomBar = 0;         // a zoomed X range gets a scroll bar of 30000 steps
    int              bYZoomBar = 0;         // a zoomed Y range gets a scroll bar of 30000 steps
    int              bYZoomScrolling = 0;   // the Y bar scrolls the zoomed range
    int              bQuickPoints = 0;      // scrolling points keeps the layout
    int              bBusy = 0;             // a picture after a scroll step is being drawn
};

struct ZoomState {
    int                   nMode = 0;                          // 0 off, 1 X, 2 Y, 3 both; 4-6 with the middle button
    int                   nStyle = 0;                         // 0 the chart zooms, 1 the host is told the box, 2 a line
    int                   nBoxShape = 0;                      // 0 free, 1 in band, 2 full height, 3 full width, 4 ratio, 5 square
    int                   bInvert = 0;                        // box shows as an inverted area
    int                   bZoomed = 0;                        // zoomed ranges are shown
    int                   bDragging = 0;                      // a zoom box is being dragged
    NCUIntArray           aAxes;                              // axes shown while zoomed
    NCFloatArray          afProportions;                      // their shares of the plot height
    int                   nFirstAxis = 0;                     // uppermost axis under the last box
    int                   nLastAxis = 0;                      // lowest axis under the last box
    int                   nMinWidth = 20;                     // narrowest box that zooms
    int                   nMinHeight = 20;                    // lowest box that zooms
    int                   bLine = 0;                          // a line is being drawn, not a box
    int                   nBand = 0;                          // position of the axis in which the drag started
    RECT                  rcLimit = {};                       // its band, or the polar square, in client pixels
    std::array<double, 4> aBoxMin = {};                       // lower ends of the reported box: X, Y, right Y, top X
    std::array<double, 4> aBoxMax = Filled<double, 4>(100.0);  // upper ends of the reported box
    int                   nSavedFirstPoint = 0;               // first point before the zoom
    int                   nSavedPoints = 0;                   // host's points on a page before the zoom
    int                   nSavedCustomPoints = 0;             // user's points on a page before the zoom

    bool ZoomsX() const { return nMode % 3 != 2; }
    bool ZoomsY() const { return nMode % 3 != 1; }
    bool DrawsLine() const { return nStyle == 2; }
    bool HasReportedBox() const { return nStyle && (aBoxMin != ZoomState().aBoxMin || aBoxMax != ZoomState().aBoxMax); }
};
