#pragma once

#include "axes/OpenTime.h"
#include "core/state/Axis.h"
#include "core/state/Basics.h"

#include <optional>

class BaseGrph;
struct AxisScale;

// The scales that a subset is plotted against.
struct ScaleSides {
    bool bRightY = false;
    bool bTopX = false;
    bool operator==(const ScaleSides&) const = default;
};

int        AxisOfSubset(const BaseGrph& chart, int nSubset);
ScaleSides FindScaleSides(const BaseGrph& chart, int nAxis, int nSubset);

// The X value of a data point is known, and no time that the axis leaves out.
bool HasPlaceOnX(const BaseGrph& chart, int nSubset, double x);

// The axis shows X with the other sign. On a polar graph the setting turns the angles instead.
bool IsXNegated(const BaseGrph& chart, bool bTop);

// A pair of values, or a place in logical units.
struct Pair {
    double x, y;
};
constexpr Pair Between(Pair from, Pair to, double dPart) { return {from.x + dPart * (to.x - from.x), from.y + dPart * (to.y - from.y)}; }

int FirstPointShown(const BaseGrph& chart); // its number, from 0

// The X axis of a graph counts the points shown: from the number of a point to its place there, and back, both from 1.
// A point that isn't shown lies between its neighbours. X values of other charts stay as they are.
double PlaceOfPoint(const BaseGrph& chart, double dNumber);
double PointAtPlace(const BaseGrph& chart, double dPlace);

std::optional<AxisPos> FindAxisDrawing(const BaseGrph& chart, int nSubset); // nothing for one that is not shown

// The first axis whose band holds a height of the picture; nothing between bands.
std::optional<AxisPos> FindAxisAt(const BaseGrph& chart, int y);
AxisPos FindNearestAxis(const BaseGrph& chart, int y);

// Where values stand in the picture, and back, for one Y axis and one choice of scales.
class AxisMap {
public:
    // Rotated, X runs down and Y across.
    AxisMap(const BaseGrph& chart, AxisPos pos, ScaleSides sides, bool bRotated);

    Pair ToPicture(Pair values) const; // may be infinite
    Pair ToValues(Pair place) const;
    Pair AroundPole(Pair values) const; // an angle and a radius, in a Smith chart too

    // Bars back to back have their values on both sides of the middle. Places are those on the right one; what lies
    // below the lower end stands on the left one.
    bool IsBackToBack() const { return m_kind == Kind::BackToBack; }
    int  Middle() const { return int(m_rcPlot.left + m_rcPlot.right) / 2; }
    Pair Opposite(Pair place) const { return {2 * Middle() - place.x, place.y}; }

    // Distances from the lower ends in scale units, decades on a logarithmic scale.
    Pair ToOffsets(Pair values) const;
    Pair OffsetsToPicture(Pair offsets) const; // not for polar and Smith charts
    Pair Extents() const;                      // those of the upper ends
    // From places on the scales: exponents where one is logarithmic, else values.
    Pair FromScales(Pair places) const { return {m_time.At(places.x) - m_time.At(m_X.dMin), places.y - m_Y.dMin}; }

    const AxisScale& X() const { return m_X; }
    const AxisScale& Y() const { return m_Y; }
    const OpenTime&  Time() const { return m_time; } // of X

private:
    bool IsPolar() const { return m_kind == Kind::Polar || IsSmith(); }
    bool IsSmith() const { return m_kind == Kind::Smith || m_kind == Kind::SmithMirrored; }
    Pair SmithToPicture(Pair values) const;

    enum class Kind { Plain, Rotated, BackToBack, Polar, Smith, SmithMirrored };

    const BaseGrph& m_chart;
    const AxisScale& m_X;
    const AxisScale& m_Y;
    const OpenTime m_time;
    Kind m_kind;
    RECT m_rcPlot; // plot across, band of the axis down; the square of a polar chart
};
