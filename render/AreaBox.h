#pragma once

#include <windows.h>

class RBaseEnt;

// What DrawAreaBox paints. The frames come after the data: they fill nothing.
enum class AreaBox {
    Graph = 0,              // graph area: drop shadow, fill and border
    Table = 1,              // table area, or a table annotation
    Shadow = 3,             // drop shadow only
    GraphFrame = 4,         // border of the graph area
    TableFrame = 5,         // border and grid lines of the table area
    GraphFrameNoShadow = 6, // border of the graph area once more, over data and axes
};

struct AreaBoxOptions {
    int  nAxis = -1;              // axis whose own colours and border count; -1 none
    int  nTable = -1;             // table annotation whose box this is; -1 none
    bool bFrameUnfilled = true;   // an area that is not filled gets its border all the same
    bool bBorder = true;          // draw the border
};

void DrawAreaBox(RBaseEnt& chart, HDC hDC, AreaBox box, RECT rcBox, const AreaBoxOptions& options = {});
void DrawAreaBoxOnDC(RBaseEnt& chart, HDC hDC, AreaBox box, RECT rcBox, const AreaBoxOptions& options = {}); // into a window

// The graph area of a chart that has only one, before and after its data.
void DrawGraphArea(RBaseEnt& chart);
void DrawGraphFrame(RBaseEnt& chart);
// Its frame stays in the picture, with the shadow.
void TakeFrameRoom(const RBaseEnt& chart, RECT& rcPlot);
void KeepFrameInPicture(const RBaseEnt& chart, RECT& rcPlot); // alone

void PaintDeskAroundRect(RBaseEnt& chart, const RECT& rcArea, const RECT* prcSecond = nullptr);
