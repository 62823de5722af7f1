#include "charts/pie/PieSlices.h"

#include "core/Arithmetic.h"

#include <cmath>

POINT PieShape::Centre(double dx, double dy) const
{
    return {ToInt(cx + dx), ToInt(cy + dy)};
}

POINT PieShape::At(double dAngle, double dx, double dy) const
{
    return {ToInt(cx + dx + rx * std::cos(dAngle + dTurn)), ToInt(cy + dy + ry * std::sin(dAngle + dTurn))};
}

void PieShape::AddRim(std::vector<POINT>& points, double dFrom, double dTo, double dx, double dy, double dStep) const
{
    const std::size_t first = points.size();
    const auto add = [&](double angle) {
        const POINT pt = At(angle, dx, dy);
        if (points.size() == first || pt.x != points.back().x || pt.y != points.back().y) points.push_back(pt);
    };
    for (int n = 0; dFrom - n * dStep > dTo; ++n) add(dFrom - n * dStep);
    add(dTo);
}
