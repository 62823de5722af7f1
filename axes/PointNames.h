#pragma once

#include "axes/BaseGrph.h"

// What a point is called where points are named one by one: its label, or in a chart with dates its date.
std::wstring PointName(BaseGrph& chart, int nPoint);

// A date as wide as the widest name; nothing when points have labels, or a date axis has texts of its own.
std::wstring FindWidestPointDate(BaseGrph& chart);
