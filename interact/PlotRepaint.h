#pragma once

class BaseGrph;

// Has the window repaint what a scroll step or new data change.
void InvalidateGraphArea(BaseGrph& chart, bool bWithXLabels);
void InvalidateTableArea(BaseGrph& chart);
void ShowAppended(BaseGrph& chart); // a graph that follows a data feed draws each new point at once
void InvalidateLegend(BaseGrph& chart);
void RepaintPicture(BaseGrph& chart);
