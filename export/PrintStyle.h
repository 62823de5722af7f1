#pragma once

#include "core/RBaseEnt.h"

// The viewing style that the user chose for paper. The chart shows it until it has been printed.
void SetPrintStyle(RBaseEnt& chart, int nStyle); // 0 colour, 1 monochrome, 2 with symbols
void RestoreViewingStyle(RBaseEnt& chart);
