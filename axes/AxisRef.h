#pragma once

#include "core/state/Axis.h"

// The scales of a 2-D chart. Label requests name them by the same numbers.
enum class AxisKind { LeftY, RightY, X, TopX, ExtraX, ExtraTopX, Contour };

// One scale and all that is known of it. The chart hands these out by position, so that tables by
// axis number and tables by position never meet the wrong index.
struct AxisRef {
    AxisKind      kind;
    int           nAxis; // axis number of a Y scale, number of an extra X axis, else 0
    AxisPos       pos;   // place of a Y scale among the axes in use
    AxisSettings& settings;
    AutoRange&    found;
    AxisScale&    scale;
    ParsedMask&   mask;

    bool IsY() const { return kind <= AxisKind::RightY; }
    bool IsRight() const { return kind == AxisKind::RightY; }
    bool IsTop() const { return kind == AxisKind::TopX || kind == AxisKind::ExtraTopX; }
    bool IsExtra() const { return kind == AxisKind::ExtraX || kind == AxisKind::ExtraTopX; }
};

// A linear scale in the units of its labels: their power of ten has been taken out.
struct LabelUnits {
    double dMin = 0.0;
    double dMax = 0.0;
    double dMajorStep = 0.0; // steps in hundredths of a unit
    double dMinorStep = 0.0;
    double dScale = 0.0;     // logical units per unit
    double dInnerMin = 0.0;  // ticks outside these are left out; both 0 no limit
    double dInnerMax = 0.0;
    double dFactor = 1.0;    // scale value x factor = label value
    int    nExponent = 0;    // named behind each label

    bool HasTick(double dValue) const
    {
        const double rounding = dMajorStep * 1e-6;
        return (dInnerMin == 0 && dInnerMax == 0) || (dValue >= dInnerMin - rounding && dValue <= dInnerMax + rounding);
    }
};
