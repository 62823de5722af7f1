#pragma once

class BaseGrph;

// Gives the window's scroll bars their ranges and positions: pages of subsets and points, or a zoomed
// range that moves over the whole one.
void SetScrollRanges(BaseGrph& chart);
