#pragma once

#include "core/RBaseEnt.h"

enum ValueColumns { kYOnly = 1, kXAndY, kXYAndZ };

// Moves the values that wait in m_AppendData into the chart: they push the oldest ones out. 0: some column
// has not its share, or there are more than the chart holds, and nothing has changed.
int AppendValues(RBaseEnt& chart, bool bAtEnd, ValueColumns columns);
