#pragma once

class BaseGrph;
class RBaseEnt;

// Gives the window's scroll bars their ranges and positions: pages of subsets and points, or a zoomed
// range that moves over the whole one.
void SetScrollRanges(BaseGrph& chart);

// And the way back, from a position to what shows there. Bars are named as in an upright chart: SB_VERT
// works subsets and Y ranges, SB_HORZ points and X ranges.
int  BarOnWindow(const RBaseEnt& chart, int nBar); // a rotated chart has them exchanged
bool MovesZoom(const BaseGrph& chart, int nBar);   // else it turns pages
void MoveZoom(BaseGrph& chart, int nBar, int nPos);
int  PositionOfX(BaseGrph& chart, bool bTop, double dX); // that shows a place of an X scale with some room beside it; -1 it is in view
int  FirstPointAt(const BaseGrph& chart, int nPos); // from 1
int  PositionOfPoint(const BaseGrph& chart, int nFirst);
