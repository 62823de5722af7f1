#pragma once

#include "core/RBaseEnt.h"

// Gives a measured table of the places 0 to 16 its rectangle. Outer ones take their room from m_rcPlot.
void PlaceTable(RBaseEnt& chart, int nTable);

struct PixelScale {
    double x, y;
};
PixelScale LogicalPerClientPixel(const RBaseEnt& chart); // movable tables keep their place in pixels of the window
