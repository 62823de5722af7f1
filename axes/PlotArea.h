#pragma once

#include "core/state/Basics.h"

class BaseGrph;

// Where the data of an axis show: its band, or the circle of a polar graph.
struct PlotArea {
    RECT rc;
    bool bRound;
};

PlotArea FindPlotArea(const BaseGrph& chart, AxisPos pos);
