#pragma once

class BaseGrph;

// Gives a graph with a date axis but no X data one date a point, from the start that the host set.
void MakeAutoDates(BaseGrph& chart);

// The date of a point. Floats are good to some five minutes: within a day it is the step of the data that counts.
double DateOfPoint(const BaseGrph& chart, int nPoint);
