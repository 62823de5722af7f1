#pragma once

#include "core/state/Basics.h"

#include <string>

// A text and the font to measure it in.
struct TextFontSpec {
    int            nHeight = 0;        // font height in logical units
    int            nWidth = 0;         // character width; 0 any
    int            bBold = 0;          // weight 800, else 400
    int            bItalic = 0;        // italic
    int            bUnderline = 0;     // underlined
    const wchar_t* pszFace = nullptr;  // face name
    const wchar_t* pszText = nullptr;  // text to measure
    int            nExtraX = 0;        // letters X added to the text
    int            nEscapement = 0;    // direction in tenths of a degree
};

// Sizes that one pass derives from the picture and the font size setting.
struct TextSizes {
    int  nTextHeight = 0;       // base text height; every font of the pass derives from it
    int  nTextWidth = 0;        // base text width
    int  nMainTitleHeight = 0;  // main title height
    int  nMainTitleWidth = 0;   // main title character width
    int  nSubTitleHeight = 0;   // subtitle height
    int  nSubTitleWidth = 0;    // subtitle character width
    int  nLabelHeight = 0;      // point-label and axis-label height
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
};

// Widest texts of the chart, found once and used by every measuring step.
struct WidestLabels {
    int          nSubset = -1;        // widest subset label; -1 not measured
    int          nPoint = -1;         // widest point label on one line; -1 not measured
    int          nPointOfLines = -1;  // widest point label with several lines; -1 not measured
    std::wstring strPointLine;        // its widest line
    double       dValue = 100.0;      // range end with the widest text
    int          nValueIndex = 0;     // data index of the widest value
    int          nValueLength = 0;    // characters of the widest value
};
