#pragma once

#include "axes/BaseGrph.h"

// The circle of a polar graph: where it stands, and what is around it.

// Places it in the plot, with room for its labels, and fits the radius scales. False: little is left of the plot.
bool PlacePolarSquare(BaseGrph& chart);

// Half the width of the widest of the stacked wedges, across and down.
struct WedgeSize {
    double w, h;
};
WedgeSize FindWedgeSize(const BaseGrph& chart);

// Steps in degrees: of all marks at the rim, and of those with a label.
struct DegreeSteps {
    double dMinor, dMajor;
};
DegreeSteps FindDegreeSteps(const BaseGrph& chart);

// The angles that a step leads to, in the order in which labels are given out.
std::vector<double> FindDegrees(const BaseGrph& chart, double dStep);

std::wstring DegreeText(const BaseGrph& chart, int nLabel, double dDegrees); // point labels take the place of numbers
