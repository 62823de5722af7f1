#pragma once

class BaseGrph;

// Lists the Y axes that have a subset to show, their subsets, groups and shares of the plot height.
// false: a zoom has left no axis in view.
bool BuildViewLists(BaseGrph& chart);

void LeaveZoom(BaseGrph& chart); // back to what was shown before the first zoom
