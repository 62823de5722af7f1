#pragma once

#include "core/Lists.h"
#include "core/NumberArrays.h"
#include "core/state/Basics.h"

// Which popup menu items are offered: 0 absent, 1 shown, 2 greyed; the b fields are plain switches.
struct MenuItemStates {
    int           nViewingStyle = 1;           // "Viewing Style"
    int           nQuickStyle = 1;             // quick styles in that submenu
    int           nBitmapGradient = 1;         // "Bitmap / Gradient Styles" in that submenu
    int           nBorderStyle = 1;            // "Border Style"
    int           nFontSize = 1;               // "Font Size"
    int           nFixedFontSize = 0;          // "Fixed Font Size" in that submenu
    int           nNumericPrecision = 1;       // "Numeric Precision"
    int           nDataShadows = 1;            // "Data Shadows"
    int           nShowLegend = 1;             // "Show Legend"
    int           nLegendLocation = 0;         // "Legend Style"
    int           nPlottingMethod = 1;         // "Plotting Method"; 3-D also "Shading Style"
    int           nGridOptions = 1;            // "Grid Options"
    int           nGridInFront = 1;            // "Grid in Front"; polar "Radius Line Labels"
    int           nExtendYTicks = 1;           // "Extend Y Axis Tick Marks"; polar radius
    int           nExtendXTicks = 0;           // "Extend X Axis Tick Marks"; polar degrees
    int           nMultiAxesStyle = 0;         // "Multiple Axis Style"
    int           nIncludeDataLabels = 1;      // "Include Data Labels"
    int           nMarkDataPoints = 1;         // "Mark Data Points"
    int           nComparisonSubsets = 0;      // "Comparison Subsets as Normal"
    int           nShowAnnotations = 1;        // "Show Annotations"
    int           nTableAnnotations = 0;       // "Show Table Annotations"
    int           nUndoZoom = 1;               // "Undo Zoom"
    int           nGraphPlusTable = 1;         // "Graph and/or Table"
    int           nTableWhat = 0;              // "What to Table"
    int           nPointLabelOrientation = 1;  // "Point Label Orientation"
    int           nDataLabelType = 1;          // pie: "Data Labels as"
    int           nGroupPercent = 1;           // pie: "Group Percentages"
    int           nShowBoundingBox = 1;        // 3-D: "Show Bounding Box"
    int           nRotationAnimation = 1;      // 3-D: "Rotation Animation"
    int           nShowContour = 1;            // 3-D: "2D Contour"
    int           nSeparator = 1;              // separator before the dialog items
    int           nMaximize = 1;               // "Maximize..."
    int           nCustomize = 1;              // "Customization Dialog..."
    int           nExport = 1;                 // "Export Dialog..."
    int           nHelp = 1;                   // "Help"
    int           bAllowTableChoices = 1;      // the graph-and-table choices are offered in menu and dialog
    NCStringArray aCustomText;                 // host-defined items; the separator character opens a submenu
    NCUIntArray   aCustomLocation;             // where each host item stands: group 0..3
    NCUIntArray   aCustomState;                // by item x 30 + sub-item: 1 greyed, 2 hidden
    NCUIntArray   aCustomCheck;                // by item x 30 + sub-item: 1 checked
    int           nCustomItem = 0;             // host item chosen last
    int           nCustomSubitem = 0;          // its sub-item
    int           bAllowStep = 0;              // "Step" is offered
    int           bAllowBar = 1;               // "Bar" is offered
    int           bAllowHorzBar = 0;           // "Horizontal Bar" is offered
    int           bAllowHorzBarStacked = 0;    // "Horz Bar Stacked" and its percent form are offered
    int           bAllowBestFitLine = 1;       // "Points + Best Fit Line" is offered
    int           bAllowBestFitLineII = 1;     // "Points + Best Fit Line II" is offered
    int           bAllowBestFitCurve = 1;      // "Points + Best Fit Curve" is offered
    int           bAllowBestFitCurveII = 1;    // "Points + Best Fit Curve II" is offered
    int           bAllowPointsSpline = 1;      // "Points + Spline" is offered
    int           bAllowSpline = 1;            // "Spline" is offered
    int           bAllowHistogram = 0;         // "Histogram" is offered
    int           bAllowRibbon = 0;            // "Ribbon" is offered
    int           bAllowStick = 1;             // "Stick" is offered
    int           bAllowBubble = 0;            // "Bubble" is offered; ranging then finds Z
    int           bAllowContourLines = 0;      // "Contour Lines" is offered; ranging then finds Z
    int           bAllowContourColors = 0;     // "Contour Colors" is offered; ranging then finds Z
    int           bAllowPlottingMethod = 1;    // the menu may have "&Plotting Method"
    int           bAllowPoint = 1;             // "Point" is offered; 3-D: in data mode 4
    int           bAllowLine = 1;              // "Line" is offered; 3-D: in data mode 4
    int           bAllowPointsLine = 1;        // "Points + Line" is offered; 3-D: in data mode 4
    int           bAllowArea = 1;              // "Area" is offered; 3-D: in data mode 4
    int           bAllowWireFrame = 1;         // "Wire Frame" is offered
    int           bAllowSurface = 1;           // "Surface" is offered
    int           bAllowSurfaceShading = 1;    // "Surface with Shading" is offered
    int           bAllowSurfaceContour = 1;    // "Surface with Contouring" is offered
    int           bAllowPixels = 1;            // "Pixels" is offered
    int           bAllowContour = 1;           // "&2D Contour" is offered
};
