#pragma once

#include <optional>

// What a scroll bar moves in a chart, and how far. A chart type fills this in for the bars it uses and
// shows a position in ScrollTo; messages, wheel, keys and the host's part in them are the same for all
// types, see interact/ScrollStep.h.
//
// Bars are named as in an upright chart, SB_VERT or SB_HORZ. A rotated one has them exchanged.
struct ScrollUse {
    int  nMin = 1, nMax = 1;
    int  nLine = 1, nPage = 1, nWheel = 1; // steps in positions
    bool bWheelWraps = false;              // the wheel goes on at the other end
    bool bTopIsMax = false;                // SB_TOP leads to nMax
    bool bBetween = false;                 // the view stands between two positions, also at an end of the bar
    std::optional<int> nPos = {};          // the position now, where the window need not have the bar
};
