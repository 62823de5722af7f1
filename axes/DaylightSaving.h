#pragma once

#include "core/state/Dates.h"

// Whether a date lies in the daylight-saving period of a chart's rule.
bool IsDaylightSavingTime(DateTimeFields date, const DateAxisSettings& settings);
