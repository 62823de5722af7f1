#pragma once

#include "core/state/Basics.h"

#include <vector>

struct EdgeRooms {
    int nTitle = 0;   // room of the axis title at this edge
    int nLabels = 0;  // room of the tick labels
    int nGap = 0;     // gap between plot and labels
};

// An extra X axis that is shown, by its distances from the plot.
struct ExtraXAxisPlace {
    int nAxis = 0;
    int nLine = 0;
    int nTitle = 0;  // near edge of the title
    int nEnd = 0;
};

// What is given away above or below the plot, in distances from it. Whatever comes later begins at nEnd.
struct GivenRoom {
    std::vector<ExtraXAxisPlace> aExtraAxes;  // one beyond the other, after the main axis
    int nAxes = 0;  // end of the axes and their texts
    int nEnd = 0;   // end of what stands beyond them too: tables, and the legend of the first axis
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
    EdgeRooms            Top;                    // rooms above the plot; with swapped sides these two trade places
    GivenRoom            Above, Below;           // all that stands there
    RECT                 rcAxes = {};            // the plot with its axes: titles, outer tables and the legend stand around it
    int                  nTableArea = 0;         // height of the data table's rows and of tables among them
    int                  nTableTopRows = 0;      // height of the tables placed above those rows
    int                  nDateEnd = 0;           // right end of the date that a date axis writes beside its title
    int                  bLongXTitle = 0;        // X title has no room beside the data table and gets a line of its own
    std::vector<AxisGap> aGaps;                  // gaps between stacked axes; vertical grid lines leave them out
    PerAxis<int>         anLegendBottom = {};    // lower edge of each axis's own legend
};
