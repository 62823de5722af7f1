#pragma once

#include "core/state/Basics.h"

class BaseGrph;

// What one call of a renderer draws: the subsets of one axis, or one of them.
struct PlotCall {
    AxisPos pos{};
    int nMode = 0;            // form of the renderer
    int nMethod = 0;          // plotting method, without scale offset
    int nListPos = -1;        // place in the axis's draw list of the one subset to draw; -1 all of them
    bool bComparison = false; // the comparison subsets are drawn, else the others
};

// Draws and returns how many places of the draw list it has taken.
using Renderer = int (*)(BaseGrph& chart, const PlotCall& call);

int PlotLines(BaseGrph& chart, const PlotCall& call);
int PlotBars(BaseGrph& chart, const PlotCall& call);
int PlotPoints(BaseGrph& chart, const PlotCall& call);
int PlotAreas(BaseGrph& chart, const PlotCall& call);
int PlotHistogram(BaseGrph& chart, const PlotCall& call);
int PlotHighLow(BaseGrph& chart, const PlotCall& call);
int PlotHighLowArea(BaseGrph& chart, const PlotCall& call);
int PlotStackedAreas(BaseGrph& chart, const PlotCall& call);

enum LineMode { kLines, kSteps, kSticks };
enum BarMode { kBars, kStackedBars, kPercentBars, kHorzBars, kHorzStackedBars, kHorzPercentBars };
enum PointMode { kPoints, kFitLine, kFitLineShown, kFitCurve, kFitCurveShown, kPointsSpline, kSpline, kPointsLine };
enum AreaMode { kAreas, kRibbons };
enum HighLowMode { kStyleOfAxis, kHighLowBox, kHighLowLine, kHighLowClose, kOpenHighLowClose, kCandle };
enum StackMode { kStacked, kPercent, kStackedLines, kPercentLines };
