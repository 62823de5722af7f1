#pragma once

#include "core/RBaseEnt.h"

// What the picture of a table and a table drawn alone have in common.
COLORREF TableForeground(const RBaseEnt& chart, const TableAnnotation& table);
RECT     NearPicture(const RBaseEnt& chart, const RECT& rc); // farther corners would leave the numbers of a metafile
void     DrawTableCells(RBaseEnt& chart, int nTable, HDC hDC, bool bRowTitles, bool bHotSpots);
