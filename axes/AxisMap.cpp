#include "axes/AxisMap.h"

#include "axes/BaseGrph.h"
#include "axes/MethodTable.h"
#include "axes/SortedLists.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace {

// In single precision, which decides on which side of a pixel the points of the axes fall.
constexpr double kDegreesPerRadian = 57.29578f;
constexpr double kQuarterTurn = 1.5707962f;
constexpr double kHalfTurn = 3.1415925f;

// Nothing lies below the lower end of a logarithmic scale, not even a negative value.
double OnScale(double value, const AxisScale& scale)
{
    if (!scale.bLog) return value;
    return value > 0 ? std::log10(value) : -std::numeric_limits<double>::infinity();
}

double ToValue(double place, const AxisScale& scale)
{
    return scale.bLog ? std::pow(10.0, place) : place;
}

// Where all subsets have the top X scale, notes and lines have it too.
bool IsOnTop(const BaseGrph& chart, ScaleSides sides)
{
    return sides.bTopX || (chart.IsType(CQO_SGRAPH) && chart.m_TXScale.bInUse && !chart.m_XScale.bInUse);
}

} // namespace

int AxisOfSubset(const BaseGrph& chart, int nSubset)
{
    const auto axis = std::find_if(chart.m_aAxisSubsets.begin(), chart.m_aAxisSubsets.end(), [&](const auto& subsets) { return Contains(subsets, nSubset); });
    return axis == chart.m_aAxisSubsets.end() ? 0 : int(axis - chart.m_aAxisSubsets.begin());
}

ScaleSides FindScaleSides(const BaseGrph& chart, int nAxis, int nSubset)
{
    const SubsetMethod own = SplitMethod(chart.m_aSubsetPlottingMethods.GetAt(nSubset));
    return {Contains(chart.m_aRYSubsets[nAxis], nSubset) || own.bRightY, Contains(chart.m_aTXSubsets, nSubset) || own.bTopX};
}

bool HasPlaceOnX(const BaseGrph& chart, int nSubset, double x)
{
    if (chart.m_XData.IsMissing(x)) return false;
    return !chart.m_BusinessHours.bOn || OpenTime(chart).IsOpen(x) || FindScaleSides(chart, AxisOfSubset(chart, nSubset), nSubset).bTopX;
}

bool IsXNegated(const BaseGrph& chart, bool bTop)
{
    return (bTop ? chart.m_TXAxis : chart.m_XAxis).bInvert && !chart.IsType(CQO_PGRAPH);
}

AxisMap::AxisMap(const BaseGrph& chart, AxisPos pos, ScaleSides sides, bool bRotated)
    : m_chart(chart), m_X(IsOnTop(chart, sides) || (chart.IsType(CQO_PGRAPH) && sides.bRightY) ? chart.m_TXScale : chart.m_XScale),
      m_Y(sides.bRightY ? chart.m_aRYScale[pos] : chart.m_aYScale[pos]), m_time(IsOnTop(chart, sides) ? OpenTime() : OpenTime(chart)),
      m_kind(!bRotated ? Kind::Plain : MethodOfAxis(chart, 0).IsBackToBack() ? Kind::BackToBack : Kind::Rotated),
      m_rcPlot{chart.m_rcPlot.left, chart.m_aYScale[pos].rcBand.top, chart.m_rcPlot.right, chart.m_aYScale[pos].rcBand.bottom}
{
    if (!chart.IsType(CQO_PGRAPH)) return;
    m_rcPlot = chart.m_Polar.rcSquare;
    m_kind = chart.m_nPolarMode == 1 ? Kind::Smith : chart.m_nPolarMode == 3 ? Kind::SmithMirrored : Kind::Polar;
}

Pair AxisMap::ToOffsets(Pair values) const
{
    // X is an angle or a resistance in a polar chart.
    const Pair offsets = FromScales({OnScale(values.x, m_X), OnScale(values.y, m_Y)});
    return {IsPolar() ? values.x : offsets.x, offsets.y};
}

Pair AxisMap::Extents() const
{
    return FromScales({m_X.dMax, m_Y.dMax});
}

Pair AxisMap::OffsetsToPicture(Pair offsets) const
{
    const double x = offsets.x * m_X.dScale, y = offsets.y * m_Y.dScale;
    if (m_kind == Kind::Rotated) return {m_rcPlot.left + y, m_rcPlot.top + x};
    if (m_kind == Kind::BackToBack) return {Middle() + y / 2, m_rcPlot.top + x};
    return {m_rcPlot.left + x, m_rcPlot.bottom - y};
}

Pair AxisMap::ToPicture(Pair values) const
{
    if (IsSmith()) return SmithToPicture(ToOffsets(values));
    return IsPolar() ? AroundPole(values) : OffsetsToPicture(ToOffsets(values));
}

Pair AxisMap::AroundPole(Pair values) const
{
    const double start = m_chart.StartAngle();
    const double angle = (m_chart.IsClockwise() ? start - values.x : values.x + start) / kDegreesPerRadian;
    double radius = ToOffsets(values).y;
    if (m_chart.m_bClampPolarRadius) radius = std::max(radius, 0.0);
    return {(m_rcPlot.left + m_rcPlot.right) / 2 + std::cos(angle) * radius * m_Y.dScale,
            (m_rcPlot.top + m_rcPlot.bottom) / 2 - std::sin(angle) * radius * m_X.dScale};
}

// A point of the chart is where the circle of its resistance meets the one of its reactance.
Pair AxisMap::SmithToPicture(Pair values) const
{
    const double radius = 1 / (values.x + 1);
    double angle = 2 * std::atan2(values.y == 0 ? 1e9 : 1 / values.y, radius);
    const bool beyond = angle > kQuarterTurn;
    if (beyond) angle = kHalfTurn - angle;
    const double across = (radius + (beyond ? 1 : -1) * std::cos(angle) * radius) * m_Y.dScale;
    const double up = std::sin(angle) * radius * m_X.dScale;
    const int middle = (m_rcPlot.top + m_rcPlot.bottom) / 2;
    if (m_kind == Kind::SmithMirrored) return {m_rcPlot.left + across, middle + up};
    return {m_rcPlot.right - across, middle - up};
}

Pair AxisMap::ToValues(Pair place) const
{
    if (!IsPolar()) {
        const double along = m_kind == Kind::Plain ? place.x - m_rcPlot.left : place.y - m_rcPlot.top;
        const double up = m_kind == Kind::Plain     ? m_rcPlot.bottom - place.y
                          : m_kind == Kind::Rotated ? place.x - m_rcPlot.left
                                                    : 2 * std::abs(place.x - Middle());
        return {ToValue(m_time.DateAt(along / m_X.dScale + m_time.At(m_X.dMin)), m_X), ToValue(up / m_Y.dScale + m_Y.dMin, m_Y)};
    }

    const double dx = place.x - (m_rcPlot.left + m_rcPlot.right) / 2, dy = (m_rcPlot.top + m_rcPlot.bottom) / 2 - place.y;
    const double u = dx / m_Y.dScale, v = dy / m_X.dScale;
    if (IsSmith()) {
        const double sign = m_kind == Kind::SmithMirrored ? -1 : 1;
        const double distance = v * v + (1 - sign * u) * (1 - sign * u);
        return {(1 - u * u - v * v) / distance, 2 * sign * v / distance};
    }
    const int rx = (m_rcPlot.right - m_rcPlot.left) / 2, ry = (m_rcPlot.bottom - m_rcPlot.top) / 2;
    const bool clockwise = m_chart.IsClockwise();
    double angle = std::atan2((clockwise ? -dy : dy) * rx, dx * ry) * kDegreesPerRadian;
    if (angle < 0) angle += 360;
    angle += clockwise ? m_chart.StartAngle() : -m_chart.StartAngle();
    if (angle < 0) angle += 360;
    if (angle >= 360) angle -= 360;
    return {angle, std::hypot(u, v) + m_Y.dMin};
}

int FirstPointShown(const BaseGrph& chart)
{
    return chart.IsType(CQO_GRAPH) && chart.m_pPointsShown ? int(chart.m_pPointsShown->GetAt(0)) : 0;
}

// Points that were picked one by one. Others follow each other.
static const NCUIntArray* PickedPoints(const BaseGrph& chart)
{
    const bool picked = chart.IsType(CQO_GRAPH) && chart.m_bRandomPointsToGraph.inForce && chart.m_pPointsShown && chart.m_pPointsShown->GetSize() > 1;
    return picked ? chart.m_pPointsShown : nullptr;
}

double PlaceOfPoint(const BaseGrph& chart, double dNumber)
{
    const NCUIntArray* const picked = PickedPoints(chart);
    if (!picked) return dNumber - FirstPointShown(chart);
    Pair below{-HUGE_VAL, 0}, above{HUGE_VAL, 0}; // numbers and places of the nearest ones
    for (int n = 0; n < picked->GetSize(); ++n) {
        const Pair point{picked->GetAt(n) + 1.0, n + 1.0};
        if (point.x <= dNumber && point.x > below.x) below = point;
        if (point.x >= dNumber && point.x < above.x) above = point;
    }
    if (std::isinf(below.x)) return above.y + dNumber - above.x;
    if (std::isinf(above.x) || above.x == below.x) return below.y + dNumber - below.x;
    return Between(below, above, (dNumber - below.x) / (above.x - below.x)).y;
}

double PointAtPlace(const BaseGrph& chart, double dPlace)
{
    const NCUIntArray* const picked = PickedPoints(chart);
    if (!picked) return dPlace + FirstPointShown(chart);
    const double held = std::clamp(dPlace, 1.0, double(picked->GetSize())); // beyond the ends each step is one point
    const int next = std::min(ToInt(held), picked->GetSize() - 1);
    const double from = picked->GetAt(next - 1) + 1.0, to = picked->GetAt(next) + 1.0;
    return from + (held - next) * (to - from) + dPlace - held;
}

AxisPos FindNearestAxis(const BaseGrph& chart, int y)
{
    AxisPos nearest{};
    int least = kFarAway;
    for (int n = 0; n < chart.PositionsInUse(); ++n) {
        const RECT& band = chart.m_aYScale[AxisPos{n}].rcBand;
        const int distance = std::max({int(band.top) - y, y - int(band.bottom), 0});
        if (distance >= least) continue;
        least = distance;
        nearest = AxisPos{n};
    }
    return nearest;
}

std::optional<AxisPos> FindAxisDrawing(const BaseGrph& chart, int nSubset)
{
    for (int n = 0; n < chart.PositionsInUse(); ++n) {
        const std::vector<int>& subsets = chart.m_aAxisDrawList[AxisPos{n}];
        if (std::find(subsets.begin(), subsets.end(), nSubset) != subsets.end()) return AxisPos{n};
    }
    return std::nullopt;
}

std::optional<AxisPos> FindAxisAt(const BaseGrph& chart, int y)
{
    const AxisPos nearest = FindNearestAxis(chart, y);
    const RECT& band = chart.m_aYScale[nearest].rcBand;
    return chart.PositionsInUse() && band.top <= y && y <= band.bottom ? std::optional(nearest) : std::nullopt;
}
