#pragma once

#include "core/state/Basics.h"

#include <vector>

struct EdgeRooms {
    int nTitle = 0;   // room of the axis title at this edge
    int nLabels = 0;  // room of the tick labels
    int nGap = 0;     // gap between plot and labels
};

struct AxisGap {
    int nTop = 0;     // bottom of the band above
    int nBottom = 0;  // top of the band below
};

// Room around the plot that layout has given to titles and labels.
struct LayoutRooms {
    EdgeRooms            Left;                   // rooms left of the plot
    EdgeRooms            Right;                  // rooms right of the plot
    EdgeRooms            Bottom;                 // rooms below the plot
    EdgeRooms            Top;                    // rooms above the plot
    int                  nTableArea = 0;         // height of the data table's rows and of tables among them
    int                  nTableTopRows = 0;      // height of the tables placed above those rows
    int                  bLongXTitle = 0;        // X title has no room beside the data table and gets a line of its own
    std::vector<AxisGap> aGaps;                  // gaps between stacked axes; vertical grid lines leave them out
    PerAxis<int>         anLegendBottom = {};    // lower edge of each axis's own legend
};
