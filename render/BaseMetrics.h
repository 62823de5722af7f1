#pragma once

#include "render/TextSize.h"

class RBaseEnt;

// First steps of a layout: every size of a picture derives from its base text size.
void ComputeBaseMetrics(RBaseEnt& chart, int nWidth, int nHeight);
void ReserveTitleSpace(RBaseEnt& chart);
FixedTextRule GetFixedTextRule(const RBaseEnt& chart, double dShape);
