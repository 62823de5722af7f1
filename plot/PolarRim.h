#pragma once

#include "axes/AxisMap.h"
#include "render/LineCutter.h"

#include <optional>

// The outermost circle of a polar graph, at which its data end if the host wants that.
class PolarRim {
public:
    explicit PolarRim(const RECT& rcSquare);

    bool    Holds(Pair place) const { return std::hypot(FromPole(place).x, FromPole(place).y) <= 1; }
    Stretch PartWithin(Pair from, Pair to) const; // of a segment
    bool    RunsAlong(POINT from, POINT to) const; // such a segment
    Pair    Nearest(Pair place) const { return At(AngleOf(place)); }
    // Visits places along the circle from behind one that lies beyond it to the one nearest to another.
    template <class Visit> void Follow(Pair from, Pair to, Visit visit) const
    {
        const double start = AngleOf(from), turn = std::remainder(AngleOf(to) - start, 4 * std::acos(0.0));
        const int steps = 1 + int(std::abs(turn) * 30);
        for (int n = 1; n <= steps; ++n) visit(At(start + turn * n / steps));
    }

private:
    Pair   FromPole(Pair place) const { return {(place.x - m_pole.x) / m_radius.x, (place.y - m_pole.y) / m_radius.y}; }
    double AngleOf(Pair place) const { return std::atan2(FromPole(place).y, FromPole(place).x); }
    Pair   At(double angle) const { return {m_pole.x + std::cos(angle) * m_radius.x, m_pole.y + std::sin(angle) * m_radius.y}; }

    Pair m_pole, m_radius; // units are not square
};

// None where data go on to the edges of the plot, as they always do while it is zoomed. A Smith chart holds all values.
std::optional<PolarRim> FindRim(const BaseGrph& chart);
