#pragma once

#include "core/state/Legend.h"

class RBaseEnt;

void DrawLegendSymbol(RBaseEnt& chart, HDC hDC, int x, int y, const LegendEntry& key, const KeyOptions& options = {});
