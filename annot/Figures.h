#pragma once

#include "annot/FigureWalk.h"

// Symbols, shapes and texts at points of the plot.
void DrawGraphAnnotations(BaseGrph& chart, bool bInFront);
void DrawFigures(RBaseEnt& chart, const FigureLists& lists, int nSymbolSize, bool bInFront); // wherever a chart type has them
