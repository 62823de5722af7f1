#pragma once

#include "axes/MethodTable.h"

int PlotLines(BaseGrph& chart, const PlotCall& call);
int PlotBars(BaseGrph& chart, const PlotCall& call);
int PlotPoints(BaseGrph& chart, const PlotCall& call);
int PlotAreas(BaseGrph& chart, const PlotCall& call);
int PlotHistogram(BaseGrph& chart, const PlotCall& call);
int PlotHighLow(BaseGrph& chart, const PlotCall& call);
int PlotHighLowArea(BaseGrph& chart, const PlotCall& call);
int PlotStackedAreas(BaseGrph& chart, const PlotCall& call);
int PlotContours(BaseGrph& chart, const PlotCall& call);

enum LineMode { kLines, kSteps, kSticks };
enum BarMode { kBars, kStackedBars, kPercentBars, kHorzBars, kHorzStackedBars, kHorzPercentBars };
enum PointMode { kPoints, kFitLine, kFitLineShown, kFitCurve, kFitCurveShown, kPointsSpline, kSpline, kPointsLine };
enum AreaMode { kAreas, kRibbons };
enum HighLowMode { kStyleOfAxis, kHighLowBox, kHighLowLine, kHighLowClose, kOpenHighLowClose, kCandle };
enum ContourMode { kContourLines, kContourColors };
enum StackMode { kStacked, kPercent, kStackedLines, kPercentLines };
