#pragma once

class RBaseEnt;

void MeasureTableAnnotations(RBaseEnt& chart, bool bOuter, int nPlotWidth, int nReserved);

enum class TablesToDraw { Inner, Outer, One, Movable };
void DrawTableAnnotations(RBaseEnt& chart, TablesToDraw which, bool bSecondPass = false, int nTable = 0);
