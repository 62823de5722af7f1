#pragma once

#include "axes/BaseGrph.h"

// Place of an axis among the groups in use, or among the axes where there are none. Legends and bands
// of stacked axes go by it.
int FindBand(const BaseGrph& chart, AxisPos pos);
int FindBandOfAxis(const BaseGrph& chart, int nAxis);

// Cuts the plot into the bands of the stacked axes. Legends and tables of an axis take their room from
// its band, and the tables are placed.
void PlaceAxisBands(BaseGrph& chart);

// Places the data table and the tables in line with it, under a plot whose columns lie in rcColumns.
void PlaceDataTable(BaseGrph& chart, const RECT& rcColumns);
