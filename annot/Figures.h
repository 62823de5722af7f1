#pragma once

class BaseGrph;

// Symbols, shapes and texts at points of the plot.
void DrawGraphAnnotations(BaseGrph& chart, bool bInFront);
