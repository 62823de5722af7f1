#pragma once

#include <cmath>

// Doubles become integers here: truncated toward zero, NaN as 0, and kept so near that positions may
// still be added and multiplied.
constexpr int kFarAway = 1 << 24;

inline int ToInt(double value)
{
    if (!(value > -kFarAway)) return std::isnan(value) ? 0 : -kFarAway;
    return value < kFarAway ? int(value) : kFarAway;
}

// An integer times a single-precision constant. Multiplied in double: the single-precision product
// rounds up to the next integer in some 2 % of cases, one pixel too far.
inline int Scale(double value, float factor)
{
    return ToInt(value * double(factor));
}

// Like std::clamp, also for a room that has shrunk to nothing: then the lower end.
template <class T> T HoldWithin(T value, T least, T most)
{
    return value < least || most < least ? least : value > most ? most : value;
}

inline bool IsRatioNearOne(double a, double b)
{
    const double ratio = a / b;
    return (ratio > 1.0 ? ratio - 1.0 : 1.0 - ratio) < double(1e-10f);
}
