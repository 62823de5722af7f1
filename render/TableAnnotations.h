#pragma once

#include "core/RBaseEnt.h"

// The tables and text boxes that a host sets around the plot, into it, or beside an axis.
bool IsTableShown(const RBaseEnt& chart, const TableAnnotation& table);

// Sizes of the tables, and places of those that belong to no axis. Outer ones take their room from m_rcPlot;
// the others follow when it is known, those of axes each time. nAxisLength: room of the latter across.
void MeasureTableAnnotations(RBaseEnt& chart, bool bOuter, int nAxisLength = 0);

enum class TablesToDraw { Inner, Outer, Movable };
void DrawTableAnnotations(RBaseEnt& chart, TablesToDraw which);

// The tables of an axis, or with kTableInDataTable those in line with the data table. Where columns stand at the points,
// the row titles beside the plot come in a round of their own.
void DrawTablesAt(RBaseEnt& chart, int nLocation, bool bRowTitles = false);

// One table as last laid out, outside a pass: into a context that is given, or over the picture of the window.
void DrawTableAlone(RBaseEnt& chart, int nTable, HDC hDC);
