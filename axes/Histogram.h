#pragma once

class BaseGrph;

// Counts the Y values in bins. The counts replace the Z data: a row of bins for each subset shown.
void BuildHistogram(BaseGrph& chart);
