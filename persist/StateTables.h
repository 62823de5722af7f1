#pragma once

#include "persist/StateRow.h"

#include <span>

// The saved state of a chart: the rows that all types share, then those of its type.
//
// To let a type be stored and loaded, write its rows in a file of its own (persist/PolarRows.cpp is an
// example, persist/StateRow.h tells what a row can be), declare them here, and give the type a line in WalkType
// (persist/ChartState.cpp). ChartRows lack much that all types have, such as the place of the legend, tables and
// menus: each type adds it, with rows from persist/SharedRows.h. The rows are a file format: a new one goes to the
// end, with a new kStateVersion.
std::span<const StateRow> ChartRows();
std::span<const StateRow> GraphBaseRows(); // graph, scientific and polar graph; all that the oldest states have
std::span<const StateRow> GraphRows();     // what graph and scientific graph add
std::span<const StateRow> PolarRows();
std::span<const StateRow> PieRows();
std::span<const StateRow> SurfaceRows();
