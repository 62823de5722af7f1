#pragma once

#include "core/Lists.h"
#include "core/NumberArrays.h"
#include "core/state/Basics.h"

#include <string>

// Where a table stands: up to 7 around the plot, from 8 to 15 in it. Those of an axis add its number, or that of its group.
enum TablePlace {
    kTableInPlot = 8,
    kMovableTable = 16,
    kTableInBand = 100,      // takes room from the band of the axis
    kTableBesideBand = 200,  // likewise, outside its frame
    kTableInDataTable = 300, // in line with the rows of the data table
    kTableOverBand = 400,    // over the data
};

// One table annotation: settings, cells, and what the last layout made of it.
struct TableAnnotation {
    int           bShow = 0;               // shown
    int           nRows = 0;               // rows; 0 not in use
    int           nColumns = 0;            // columns; 0 not in use
    int           nLocation = 0;           // TablePlace
    int           nAxisLocation = 0;       // place beside an axis: row x 100 + position 0..9
    int           nBorder = 0;             // BorderStyle
    COLORREF      crBack = 1;              // fill; 1 by location, 2 none
    COLORREF      crEdge = 1;              // edge, grid lines and text; 1 by location
    int           nTextSize = 100;         // text size in percent of the base text
    std::wstring  strFont = L"Arial";      // font face
    int           nHeaderRows = 0;         // first rows that are headers
    int           bHeaderColumn = 0;       // the first column is a header
    int           nHeaderOrientation = 0;  // a single header row: 0 flat, 1 upward, 2 downward
    int           nGridLines = 0;          // lines between cells: 0 none, 1 vertical, 2 horizontal, 3 both
    int           bTextBox = 0;            // the table is a text box that wraps its text
    int           nX = 1;                  // left of a movable table, client pixels
    int           nY = 1;                  // top of a movable table, client pixels
    int           nWidth = 0;              // width of a text box after dragging; 0 not set
    int           nMovable = 0;            // 0 fixed, 1 movable, 2 its handle comes before cell hot spots
    NCStringArray aCellText;               // cell texts, row by row
    NCUIntArray   aCellType;               // 0 text, else the key symbol drawn in the cell
    NCDWordArray  aCellColor;              // text or symbol colour; 1 by location
    NCStringArray aCellFont;               // font face of a cell; empty the table font
    NCUIntArray   aCellBold;               // bold cells
    NCUIntArray   aCellItalic;             // italic cells
    NCUIntArray   aCellUnderline;          // underlined cells
    NCUIntArray   aCellJustify;            // 0 left, 1 centre, 2 right
    NCUIntArray   aCellHotSpot;            // non-zero: the cell is a hot spot
    NCUIntArray   aColumnChars;            // least width of each column in letters X
    int           nTextHeight = 0;         // row height of the last layout
    int           nTextWidth = 0;          // character width of the last layout
    NCUIntArray   aColumnWidth;            // width of each column
    int           nBoxWidth = 0;           // width of the whole table
    int           nBoxHeight = 0;          // height of the whole table
    int           nHeaderExtent = 0;       // longest turned header text
    int           nShadowX = 0;            // drop shadow to the right
    int           nShadowY = 0;            // drop shadow downward
    RECT          rcBox = {};              // where the last layout put the table, logical units

    bool IsInUse() const { return bShow && nRows > 0 && nColumns > 0 && nRows <= kMostCells / nColumns; }
    int  PlaceAtAxis() const { return nAxisLocation % 100; }
    bool IsOfAxis() const { return nLocation >= kTableInBand; } // or of the data table
    bool IsAxisSized() const { return IsOfAxis() && (PlaceAtAxis() == 8 || PlaceAtAxis() == 9); } // its columns stand at the points
    bool IsBesideBand() const { return nLocation >= kTableBesideBand && nLocation < kTableInDataTable; }
    bool IsOnGraph() const { return nLocation >= kTableInPlot && nLocation < kTableBesideBand; }
    static constexpr int kMostCells = 100000;
};
