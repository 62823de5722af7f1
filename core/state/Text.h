#pragma once

#include "core/state/Look.h"

#include <string>
#include <string_view>

// A text and the font to measure it in, in logical units: {height, width, font, text}.
struct TextFontSpec {
    int               nHeight;          // font height
    int               nWidth;           // character width; 0 any
    const FontChoice& Font;             // face and style
    std::wstring_view Text;             // text to measure
    int               nExtraX = 0;      // letters X added to the text
    int               nEscapement = 0;  // direction in tenths of a degree
};

// Asks for the size of a text in a chart of a given size.
struct TextMetricsRequest {
    int               nWidth = 0;         // size of the chart
    int               nHeight = 0;
    bool              bExport = false;    // the size is that of an export
    bool              bFixedSize = false; // by the rules of a fixed font size
    std::wstring_view Text;
    FontChoice        Font;
    int               nFontSize = 0;      // font size setting, 0 largest
    float             fScale = 1.0f;      // factor on the text size
    bool              bVertical = false;
};

// Sizes that one pass derives from the picture and the font size setting.
struct TextSizes {
    int  nTextHeight = 0;       // base text height; every font of the pass derives from it
    int  nTextWidth = 0;        // base text width
    int  nMainTitleHeight = 0;  // main title height
    int  nMainTitleWidth = 0;   // main title character width
    int  nSubTitleHeight = 0;   // subtitle height
    int  nSubTitleWidth = 0;    // subtitle character width
    int  nLabelHeight = 0;      // point-label and axis-label height; charts without axes take nTextHeight
    int  nLabelWidth = 0;       // point-label and axis-label character width
    int  nTableHeight = 0;      // data table row height
    int  nTableWidth = 0;       // data table character width
    int  bLabelsVertical = 0;   // point labels are turned
    int  bLabelsStaggered = 0;  // point labels stand on two rows
    int  bLabelsSlanted = 0;    // point labels are slanted
    int  nThinLine = 0;         // thin line width
    int  nThickLine = 0;        // thick line width
    int  nShadowX = 0;          // drop shadow to the right
    int  nShadowY = 0;          // drop shadow downward
    RECT rcMargin = {};         // picture inside its outer margins
    RECT rcFree = {};           // the same less the titles and the tables beside them
};

// Widest texts of the chart, found once and used by every measuring step.
struct WidestLabels {
    int          nSubset = -1;        // widest subset label; -1 not measured
    int          nPoint = -1;         // widest point label on one line; -1 not measured
    int          nPointOfLines = -1;  // widest point label with several lines; -1 not measured
    std::wstring strPointLine;        // its widest line
    std::wstring strPointDate;        // stands for all point labels where points are named by their dates
    std::wstring strValue;            // longest number of the data table
    int          nValueIndex = 0;     // data index of the widest value
    int          nValueLength = 0;    // characters of the widest value
};
