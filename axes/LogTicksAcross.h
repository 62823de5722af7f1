#pragma once

#include "axes/LogTicks.h"

// The ticks of an X axis, whose labels stand side by side: it gets decimals later than a Y axis.
std::vector<LogTick> LogTicksAcross(const LogRange& range);
