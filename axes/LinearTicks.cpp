#include "axes/LinearTicks.h"

#include "core/Arithmetic.h"

#include <algorithm>

namespace {

constexpr int kMaxTicks = 4000;

double Fraction(double value)
{
    double whole;
    return std::modf(value, &whole);
}

} // namespace

LinearTicks::LinearTicks(const LabelUnits& units, double dStep, bool bFromLowerEnd)
    : m_units(units), m_dStep(dStep), m_dStart(bFromLowerEnd ? units.dMin : 0.0), m_dTick(0.0), m_fFirstOffset(0.0f)
{
    if (bFromLowerEnd) return;
    // A lower end at a tick keeps it, in single precision too.
    const double step = dStep / 100.0, first = std::ceil(units.dMin / step - 1e-4);
    m_fFirstOffset = float(std::max(first * step - units.dMin, 0.0) * units.dScale);
    m_dTick = first * dStep;
}

bool LinearTicks::IsMajor() const
{
    const double tolerance = m_units.dMinorStep / m_units.dMajorStep * 0.98;
    const double rest = std::fabs(Fraction(m_dTick / m_units.dMajorStep));
    return rest <= tolerance || rest >= 1 - tolerance;
}

// What adding up leaves at zero would be written as -0. A lower end of 1 below thousands is none.
double LinearTicks::Value() const
{
    const double value = m_dStart + m_dTick / 100.0;
    return std::fabs(value) < m_dStep * 1e-5 ? std::max(m_dStart, 0.0) : value;
}

bool LinearTicks::IsWalkable(double dFrom, double dTo, int nPictureSize) const
{
    const auto inside = [nPictureSize](double at) { return at >= Scale(nPictureSize, -0.02f) && at <= Scale(nPictureSize, 1.02f); };
    const double step = PixelStep();
    return inside(dFrom) && inside(dTo) && step >= 0.001 && std::fabs(dTo - dFrom) / step <= kMaxTicks;
}
