#include "axes/LinearTicks.h"

#include "core/Arithmetic.h"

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
    const double step = dStep / 100.0, beyond = Fraction(units.dMin / step);
    double first = units.dMin - step * beyond;
    if (beyond != 0 && units.dMin > 0) first += step;
    m_fFirstOffset = float((first - units.dMin) * units.dScale);
    m_dTick = first * 100.0;
    Settle();
}

bool LinearTicks::IsMajor() const
{
    const double tolerance = m_units.dMinorStep / m_units.dMajorStep * 0.98;
    const double rest = std::fabs(Fraction(m_dTick / m_units.dMajorStep));
    return rest <= tolerance || rest >= 1 - tolerance;
}

void LinearTicks::Next()
{
    m_dTick += m_dStep;
    Settle();
}

// What adding up leaves at zero would be written as -0.
void LinearTicks::Settle()
{
    if (std::fabs(m_dTick) < 1e-10) m_dTick = 0;
}

bool LinearTicks::IsWalkable(double dFrom, double dTo, int nPictureSize) const
{
    const auto inside = [nPictureSize](double at) { return at >= Scale(nPictureSize, -0.02f) && at <= Scale(nPictureSize, 1.02f); };
    const double step = PixelStep();
    return inside(dFrom) && inside(dTo) && step >= 0.001 && std::fabs(dTo - dFrom) / step <= kMaxTicks;
}
