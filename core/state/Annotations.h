#pragma once

#include "core/Lists.h"
#include "core/NumberArrays.h"
#include "core/state/Basics.h"

#include <string>

// Texts beside an axis, each at a value.
struct AxisAnnotations {
    NCDoubleArray adValue;        // value on the axis
    NCStringArray aText;          // text of each annotation
    NCDWordArray  aColor;         // colour of each text; empty = default colour
    int           bShow = 0;      // drawn even while annotations are switched off
    int           bHotSpots = 0;  // each drawn text becomes a hot spot
};

// Lines across the plot, each at a value of an axis.
struct LineAnnotations {
    int           bShow = 0;      // drawn even when annotations are switched off
    NCDoubleArray aValue;         // value on the axis
    NCStringArray aText;          // text, with an optional position letter
    NCUIntArray   aType;          // line type; horizontal + 1000 on the right Y scale
    NCDWordArray  aColor;         // colour; 1 or an empty list graph foreground
    NCUIntArray   aAxis;          // axis number; empty 0
    NCUIntArray   aPass;          // 0 as the common switch, 1 behind the data, 2 in front, 3 never
    NCUIntArray   aHotSpot;       // wants a hot spot; empty list all
    int           bHotSpots = 0;  // lines become hot spots
};

// Figures and texts placed at points of the plot. The lists run in step: entry i of each belongs to annotation i.
struct GraphAnnotations {
    NCUIntArray   aType;               // figure; + 1000 on the right Y scale
    NCDoubleArray aX;                  // X in data units
    NCDoubleArray aY;                  // Y in data units
    NCStringArray aText;               // text, with an optional placement prefix
    NCUIntArray   aAxis;               // axis number; empty 0
    NCDWordArray  aColor;              // colour; empty list graph foreground
    NCStringArray aFont;               // font face; empty the label font
    NCFloatArray  aFontSize;           // factor on the text size
    NCUIntArray   aBold;               // bold; missing as the label font
    NCUIntArray   aItalic;             // italic; missing as the label font
    NCUIntArray   aUnderline;          // underlined; missing as the label font
    NCUIntArray   aPass;               // 0 as the common switch, 1 behind the data, 2 in front, 3 never
    NCUIntArray   aShadow;             // wants a drop shadow
    NCUIntArray   aHotSpot;            // wants a hot spot; empty list all
    int           bAlwaysShow = 0;     // drawn even when annotations are switched off
    int           bInFront = 1;        // annotations without a pass of their own lie over the data
    int           nTextSize = 75;      // text size in percent of the base text
    double        dSymbolSize = 1.0;   // factor on all figures
    COLORREF      crTextBack = 1;      // text background; 1 transparent
    int           bShadows = 0;        // draw the drop shadows that are wanted
    int           bHotSpots = 0;       // annotations become hot spots
    int           nTextPlacement = 0;  // how texts are placed beside their figure
    int           bTipAtPoint = 0;     // triangles and arrows, of data points too, touch the point with their tip
    int           bClampToBand = 0;    // positions stay inside their axis band, not just the picture; data points too
    int           bMovable = 0;        // the user may drag annotations that can move
    int           bInUse = 0;          // the popup menu may offer "Show Annotations"
    int           bPlaced = 0;         // their room is reserved in this pass
};

// Bands that mark where values leave their limits.
struct LimitBands {
    int          nBands = 0;           // 0 none, 1 upper, 2 lower, 3 both
    double       dUpper = 0.0;         // value above which the upper band lies
    double       dLower = 0.0;         // value below which the lower band lies
    std::wstring strUpper = L"Upper";  // text above the upper limit line
    std::wstring strLower = L"Lower";  // text below the lower limit line
    int          bShowUpper = 0;       // upper limit lies within reach of the range
    int          bShowLower = 0;       // lower limit lies within reach of the range
};
