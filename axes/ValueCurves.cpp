#include "axes/ValueCurves.h"

#include "axes/BaseGrph.h"

#include <cmath>

namespace {

constexpr ClampBox kReach{-10000, -10000, 30000, 30000, 0}; // of a metafile, and far beyond every picture

} // namespace

ValueCurves::ValueCurves(const BaseGrph& chart, HDC hDC, bool bRight)
    : m_chart(chart), m_hDC(hDC), m_bRight(bRight), m_map(chart, AxisPos{}, {bRight, false}, false), m_clamp(kReach)
{
}

void ValueCurves::Draw(const std::vector<POINT>& curve) const
{
    Polyline(m_hDC, curve.data(), int(curve.size()));
}

std::vector<POINT> ValueCurves::Ring(double dRadius) const
{
    std::vector<POINT> ring;
    for (int n = 0; n <= kCirclePieces; ++n) ring.push_back(AroundPole({360 * (double(n) / kCirclePieces), dRadius}));
    return ring;
}

double ValueCurves::ValueAt(double dPart) const
{
    const AxisScale& scale = m_map.Y();
    const double place = scale.dMin + dPart * scale.dExtent;
    return scale.bLog ? std::pow(10.0, place) : place;
}

POINT ValueCurves::ReadingPlace(double dRadius) const
{
    const double direction = m_bRight ? 270 : 0, start = m_chart.StartAngle();
    return AroundPole({m_chart.IsClockwise() ? start - direction : direction - start, dRadius});
}
