#pragma once

#include "axes/BaseGrph.h"

bool HasDates(const BaseGrph& chart, const AxisRef& xAxis); // of a scientific graph

// Percentages and counts have no power of ten, and steps that suit the values may not suit them.
bool CountsOrPercents(const BaseGrph& chart, const AxisRef& axis);

// A Y axis whose labels stand inside has a title too, and one that is labelled only has room for it at the top.
bool HasYTitle(const BaseGrph& chart, int nStyle);

// Whether the labels of an axis take room beside the plot. Those that stand inside do so where another
// axis of their group is nearer to the plot.
bool TakesLabelRoom(const BaseGrph& chart, const AxisRef& axis);

// Upright Y labels take the height of their letters, and a gap to the ticks.
int UprightLabelRoom(const BaseGrph& chart);

// Room at the left edge of a band for labels that stand inside.
int MeasureInsideLabels(BaseGrph& chart, AxisPos pos);

// Places the lines and titles of the left or right Y axes. Those of a group stand side by side, the first at
// the plot. Returns the room that the widest group takes.
int PlaceYAxes(BaseGrph& chart, bool bRight);
