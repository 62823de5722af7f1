#pragma once

#include "core/state/Text.h"

class RBaseEnt;

SIZE CalcTextMetrics(RBaseEnt& chart, const TextMetricsRequest& request);
