#pragma once

class BaseGrph;

// Gives a graph with a date axis but no X data one date a point, from the start that the host set.
void MakeAutoDates(BaseGrph& chart);
