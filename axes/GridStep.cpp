#include "axes/GridStep.h"

#include "core/Arithmetic.h"

#include <algorithm>
#include <cfloat>
#include <cmath>

namespace {

constexpr int kMaxIntervals = 14, kMaxTicksPerLabel = 60, kMaxDecimals = 9, kMaxAdjustments = 50;

double PowerBelow(double value)
{
    return std::pow(10.0, std::floor(std::log10(value)));
}

// That tell the value as well as single precision does, in which a host may have given it.
int DecimalsOf(double value)
{
    const auto rounded = [value](int decimals) {
        const double power = std::pow(10.0, decimals);
        return std::round(value * power) / power;
    };
    int decimals = kMaxDecimals;
    while (decimals && !(std::abs(rounded(decimals - 1) - rounded(kMaxDecimals)) > double(FLT_EPSILON) * std::abs(value))) --decimals;
    return decimals;
}

class GridStepFinder {
public:
    explicit GridStepFinder(const GridStepRequest& request) : m(request) {}

    GridSteps Find()
    {
        if (m.bManual) {
            m_major = m.dManualMajor * 100.0;
            m_minor = m.dManualMinor * 100.0;
            // A host may have set one of them alone.
            const double extent = m.dExtent * 100.0, ticks = m_major / m_minor, whole = std::round(ticks);
            if (ticks < 1 && m_minor <= extent && extent / m_major > 2 * kMaxIntervals)
                m_major = m_minor;
            else
                m_minor = m_major / (whole >= 1 && whole <= kMaxTicksPerLabel && std::abs(ticks - whole) < 0.05 ? whole : 5);
        } else {
            Guess(m.dExtent * 10.0); // ten intervals
        }
        if (m.bFractions) MakeFraction();
        if (!m.bManual) {
            if (m.fit != StepFit::None) Fit();
            if (m.nLength > 0) Limit();
            if (!std::isfinite(m_major)) Guess(m.dExtent * 10.0);
        }

        GridSteps steps{m_major, m_minor};
        const int decimals = Decimals();
        steps.nDecimalChars = decimals ? decimals + 1 : 0;
        steps.nDecimals = std::min(std::max(decimals, m.nMinDecimals), kMaxDecimals);
        return steps;
    }

private:
    // The nearest of 1, 5 and 10 times a power of ten.
    void Guess(double step)
    {
        int exponent = 0;
        for (int n = 0; n < 307 && !(step >= 100 && step <= 1000); ++n) {
            exponent += step >= 100 ? 1 : -1;
            step = step >= 100 ? step / 10 : step * 10;
        }
        m_major = (step <= 250 ? 100 : step < 750 ? 500 : 1000) * std::pow(10.0, exponent);
        m_minor = m_major / 5;
    }

    bool Is(double multiple, double power) const { return IsRatioNearOne(m_major, multiple * power); }

    void Multiply(double factor, double minorTicks)
    {
        m_major *= factor;
        m_minor = m_major / minorTicks;
    }

    // Decimal steps below one unit become halves, quarters, eighths ...
    void MakeFraction()
    {
        const double power = PowerBelow(m_major);
        if (IsRatioNearOne(power, 10))
            Multiply(Is(2, power) || Is(1, power) ? 1.25 : 1, 4);
        else if (IsRatioNearOne(power, 1))
            Multiply(Is(5, power) ? 1.25 : Is(1, power) ? 3.125 : Is(2, power) ? 1.5625 : 1, 2);
        else if (power <= double(0.1f))
            Multiply(Is(5, power) ? 3.125 : Is(1, power) ? 15.625 : Is(2, power) ? 7.8125 : 1, 2);
    }

    void Enlarge()
    {
        const double power = PowerBelow(m_major);
        if (m.bFractions && power < 99)
            Multiply(!Is(5, power) && (Is(2, power) || Is(1, power)) ? 1.25 : 2, 4);
        else if (Is(1, power))
            Multiply(2, 4);
        else if (Is(5, power))
            Multiply(2, 2);
        else
            Multiply(Is(2.5, power) ? 2 : 2.5, 5);
    }

    void Reduce()
    {
        const double power = PowerBelow(m_major);
        if (m.bFractions && power < 99)
            Multiply(Is(2, power) ? 0.625 : 0.5, 2);
        else if (Is(2.5, power))
            Multiply(0.8, 4);
        else
            Multiply(0.5, Is(5, power) || Is(1, power) ? 5 : 2);
    }

    bool LabelsFit() const
    {
        switch (m.fit) {
        case StepFit::PictureWidth: return m.dScale * m_minor / 150 >= m.dTextSize * double(0.0083333f);
        case StepFit::LabelWidth: return m.dScale * m_major / 100 >= m.dTextSize * (Decimals() + 7);
        default: return m.dScale * m_major / (m.bStacked ? 120 : 160) >= m.dTextSize;
        }
    }

    // Grows the step until the labels fit, and shrinks it while one interval takes half the axis.
    void Fit()
    {
        bool grow = true, shrink = true;
        int direction = 0;
        for (int n = 1; (grow || shrink) && !(!grow && direction > 0) && !(!shrink && direction < 0); ++n) {
            if (n > kMaxAdjustments) return Guess(m.dExtent * 50.0); // two intervals
            grow = !LabelsFit();
            if (grow) {
                if (!direction && m.fit == StepFit::LabelHeight) direction = 1;
                Enlarge();
                continue;
            }
            shrink = m.nLength > 0 && m.dScale * m_major / 50 > m.nLength + 2;
            if (shrink) {
                if (!direction) direction = -1;
                Reduce();
            }
        }
    }

    void Limit()
    {
        const int most = m.nMaxIntervals > 0 ? m.nMaxIntervals : kMaxIntervals;
        while (std::isfinite(m_major) && m.nLength / (m_major / 100 * m.dScale) > most) Enlarge();
        while (m.bWhole && m_major < 100) Enlarge();
    }

    int Decimals() const
    {
        const double labelStep = m.dFactor * m_major, first = m.dFactor * m.dFirst;
        const int step = DecimalsOf(labelStep / 100);
        const double cut = std::abs(first) * std::pow(10.0, step + 2), rest = cut - std::floor(cut);
        const int more = std::abs(rest - 0.5) < 1e-3 ? 3 : 2; // halves would be rounded up here and down there
        const int decimals = std::max(step, std::min(DecimalsOf(first), step + more));
        return m.bFractions && labelStep < 100 && decimals > 0 && decimals < 4 ? 3 : decimals;
    }

    const GridStepRequest& m;
    double m_major = 100.0, m_minor = 20.0;
};

} // namespace

GridSteps FindGridSteps(const GridStepRequest& request)
{
    if (!request.bManual && !(request.dExtent > 0 && request.dExtent < 1e306)) return {};
    return GridStepFinder(request).Find();
}
