#pragma once

#include "core/Lists.h"
#include "core/NumberArrays.h"
#include "core/state/Basics.h"

#include <string>
#include <vector>

enum LegendSide { kLegendTop, kLegendBottom, kLegendLeft, kLegendRight }; // of the plot

// The first two are of the whole chart, the others of each axis or group of axes.
enum LegendArrangement { kLegendGrid, kCompactLegend, kLegendInBand, kLegendAboveBand, kLegendOverBand, kLegendBesideBand };

constexpr int kNoKey = 900; // symbol of an entry that is left out
constexpr int kFirstExtraEntry = 10000; // labels of legend entries from here on are extra entries

struct LegendEntry {
    int      nLabel = 0;        // subset or band; from 10000 an extra entry
    int      nSymbol = 0;       // key symbol, or kNoKey
    COLORREF crSymbol = 0;      // key colour
    int      bPointSymbol = 0;  // draw the point symbol with the key
    int      nPointType = 0;    // point symbol
    int      nMethod = 0;       // plotting method
    int      bHatch = 0;        // hatched key
    int      nHatch = 0;        // hatch style
    COLORREF crSecond = 0;      // second colour, the outline
    int      nReserved = 0;     // 0
    int      nSymbolWidth = 0;  // width of the key
    int      nTextWidth = 0;    // width of the label
    int      nAxis = 0;         // axis number
};

// What the key of an entry depends on beside the entry itself.
struct KeyOptions {
    int  nTable = -1;       // key in a cell of this table annotation; -1 the legend
    int  nCellWidth = 0;    // the key stands in the middle of that cell
    bool bGradient = false; // a bar key is shaded like its bars
    bool bShadow = false;   // all in black: the drop shadow of the key
};

// A contour band, as the legend lists it in place of a subset.
struct LegendBand {
    std::wstring strFrom, strTo;
    std::wstring Text() const;
};

// The legend: settings of the host, then entries and sizes of the current layout.
struct LegendLayout {
    int                      bShow = 1;                 // legend shown
    int                      nStyle = 0;                // LegendSide
    int                      nArrangement = 0;          // LegendArrangement
    int                      nRowArrangement = -1;      // arrangement to return to for top, bottom, left and right
    int                      nInsideArrangement = -1;   // arrangement to return to for "Inside Axis"
    int                      bEntryPerRow = 0;          // every entry starts a row
    int                      bRealLines = 0;            // line keys are real lines of the subset line type
    int                      bSmallSymbols = 0;         // point keys without a box
    NCUIntArray              aSubsets;                  // subsets or contour bands listed; empty all
    NCUIntArray              aExtraType;                // extra entries: symbol or line type; + 1000 on the right scale
    NCStringArray            aExtraText;                // extra entries: text
    NCDWordArray             aExtraColor;               // extra entries: colour
    int                      bContourBar = 0;           // contour bands as a colour bar
    NCStringArray            aContourTexts;             // host texts at the edges of the colour bar
    int                      bContourLinesAsBands = 0;  // contour lines take the band colours and their legend
    int                      nMaxContourDecimals = 0;   // when not 0, contour texts get at most this less 1 decimals
    std::vector<LegendBand> aBands;                     // contour bands of the current layout; while there are any, labels count them
    std::vector<LegendEntry> aEntries;                  // entries of the current layout
    int                      nTextHeight = 0;           // legend font height
    int                      nTextWidth = 0;            // legend font width
    PerAxis<std::vector<int>> aRowItems;                // entries in each row: 0 the chart legend, k that of band k
    PerAxis<int>             anHeight = {};             // room in height: 0 the chart legend, k that of band k
    std::vector<int>         aColumnItems;              // entries in each column of a left or right legend
    int                      nColumnWidth = 0;          // width of one column
    int                      nWidth = 0;                // room in width of a left or right legend
    int                      nEntryWidth = 0;           // widest entry
    int                      nSymbolWidth = 0;          // widest key

    bool IsBar() const { return bContourBar && !aBands.empty(); }
    int  Arrangement() const { return IsBar() ? kLegendGrid : nArrangement; } // a colour bar always stands beside the plot
    bool IsOfAxes() const { return Arrangement() >= kLegendInBand; }
    bool IsBeside() const { return nStyle == kLegendLeft || nStyle == kLegendRight; }
    bool HasCompactRows() const { return nArrangement == kCompactLegend && !IsBeside(); }
};
