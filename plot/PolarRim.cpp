#include "plot/PolarRim.h"

#include "axes/BaseGrph.h"
#include "include/cqplot.h"

#include <algorithm>

// Data on the circle are within it however they are rounded.
PolarRim::PolarRim(const RECT& rc)
    : m_pole{double((rc.left + rc.right) / 2), double((rc.top + rc.bottom) / 2)}, m_radius{(rc.right - rc.left) / 2.0 + 1, (rc.bottom - rc.top) / 2.0 + 1}
{
}

bool PolarRim::RunsAlong(POINT from, POINT to) const
{
    constexpr int kRounding = 3;
    const Pair middle = FromPole({(from.x + to.x) / 2.0, (from.y + to.y) / 2.0});
    return std::hypot(middle.x, middle.y) > 1 - kRounding / std::min(m_radius.x, m_radius.y);
}

Stretch PolarRim::PartWithin(Pair from, Pair to) const
{
    const Pair a = FromPole(from), b = FromPole(to), step{b.x - a.x, b.y - a.y};
    const double length = std::hypot(step.x, step.y), distance = (a.x * step.y - a.y * step.x) / length;
    if (!(std::abs(distance) <= 1)) return {1, 0};
    const double middle = -(a.x * step.x + a.y * step.y) / length, half = std::sqrt(1 - distance * distance);
    return {Holds(from) ? 0 : std::max((middle - half) / length, 0.0), Holds(to) ? 1 : std::min((middle + half) / length, 1.0)};
}

std::optional<PolarRim> FindRim(const BaseGrph& chart)
{
    if (!chart.IsType(CQO_PGRAPH) || chart.IsSmith() || chart.m_Render.bNoPlotClip || chart.m_Zoom.bZoomed) return {};
    return PolarRim(chart.m_Polar.rcSquare);
}
