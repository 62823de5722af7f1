#pragma once

#include "core/RBaseEnt.h"

// A cell as it is drawn. A text box has one for each line.
struct TableCell {
    int          nRow = 0, nColumn = 0;
    int          nKey = 0;        // key symbol; 0 a text
    std::wstring strText;
    int          x = 0, y = 0;    // where the text is written, or the upper left of the key
    UINT         nAlign = TA_LEFT;
    int          nWidth = 0;      // of the column
    FontChoice   font;
    int          nEscapement = 0; // of a turned header
    bool         bOwnBold = false; // bold by itself, not as a header
    RECT         rcHit = {};      // answers the mouse; empty unless wanted
};

// The cells that lie in the picture, where the last layout put them. Of a table whose columns stand at the
// points: its row titles, or the rest.
std::vector<TableCell> FindTableCells(RBaseEnt& chart, int nTable, bool bRowTitles);

// The columns of a table that stand at the points: those whose texts would meet the ones before are left out.
std::vector<RBaseEnt::PointColumn> FindTableColumns(RBaseEnt& chart, const TableAnnotation& table);
std::vector<int>                   FindColumnLines(RBaseEnt& chart, const TableAnnotation& table); // x between them

constexpr unsigned kMostColumnChars = 1000; // of the letters that widen a column

FontChoice OwnFont(const TableAnnotation& table, int nCell); // of a cell that is no header

// Width of the text in a text box, and its lines.
int TextBoxRoom(RBaseEnt& chart, const TableAnnotation& table);
std::vector<std::wstring> TextBoxLines(RBaseEnt& chart, const TableAnnotation& table);
