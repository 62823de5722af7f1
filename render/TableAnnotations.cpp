#include "render/TableAnnotations.h"

void MeasureTableAnnotations(RBaseEnt&, bool /*bOuter*/, int /*nPlotWidth*/, int /*nReserved*/) {}
void DrawTableAnnotations(RBaseEnt&, TablesToDraw, bool /*bSecondPass*/, int /*nTable*/) {}
