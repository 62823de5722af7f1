#pragma once

class BaseGrph;

// Has the window repaint what a scroll step or new data change.
void InvalidateGraphArea(BaseGrph& chart, bool bWithXLabels);
void InvalidateTableArea(BaseGrph& chart);
void InvalidateLegend(BaseGrph& chart);
void RepaintPicture(BaseGrph& chart);
