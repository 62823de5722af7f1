#include "axes/ValueRange.h"

#include "core/state/Axis.h"

#include <cmath>
#include <utility>

namespace {

constexpr double kTenth = 0.1f;
constexpr double kLargest = 99000, kSmallest = 0.01f; // beyond these a label names its power of ten

bool HasManualMin(const AxisSettings& settings)
{
    return settings.IsManualMin() && std::isfinite(settings.dManualMin);
}

bool HasManualMax(const AxisSettings& settings)
{
    return settings.IsManualMax() && std::isfinite(settings.dManualMax);
}

} // namespace

void ValueRange::ApplyManualEnds(const AxisSettings& settings)
{
    if (HasManualMin(settings)) lo = settings.dManualMin;
    if (HasManualMax(settings)) hi = settings.dManualMax;
}

void ValueRange::Order()
{
    if (lo > hi) std::swap(lo, hi);
}

void ValueRange::WidenIfFlat()
{
    if (lo != hi) return;
    const double by = hi == 0 ? 1.0 : std::fabs(kTenth * hi);
    lo -= by;
    hi += by;
}

bool ValueRange::SuitsLogarithm(int nLogMode) const
{
    if (!(lo > 0 && hi > 0)) return false;
    return nLogMode == 2 || (nLogMode == 0 && std::ceil(std::log10(hi)) - std::floor(std::log10(lo)) > 3);
}

void ValueRange::TakeLogarithm()
{
    lo = std::log10(lo);
    hi = std::log10(hi);
}

void ValueRange::AddMargin(const AxisSettings& settings, double dExtent, double dLowest)
{
    double pad = settings.nMarginPercent / 100.0 * dExtent;
    if (pad == 0 && settings.nMarginPercent) pad = 1;
    if (settings.nScaleControl != 2) hi = settings.bMarginCrossesZero || hi > 0 || hi + pad <= 0 ? hi + pad : 0;
    if (settings.nScaleControl != 1) lo = settings.bMarginCrossesZero || lo < 0 || lo - pad >= 0 ? lo - pad : dLowest;
}

void RepairManualEnds(AxisSettings& settings)
{
    if (settings.nScaleControl != 3 || !(settings.dManualMin >= settings.dManualMax)) return;
    const double apart = settings.dManualMin - settings.dManualMax;
    std::swap(settings.dManualMin, settings.dManualMax);
    const double by = apart > 0 ? -kTenth * apart : kTenth;
    settings.dManualMin -= by;
    settings.dManualMax += by;
}

ValueRange ManualRange(const AxisSettings& settings)
{
    const bool usable = std::isfinite(settings.dManualMin) && std::isfinite(settings.dManualMax);
    return usable ? ValueRange{settings.dManualMin, settings.dManualMax} : ValueRange{0, 100};
}

int FindExponent(const ValueRange& range, int nExponentMode)
{
    const bool thirds = nExponentMode == 0 || nExponentMode == 2;
    const double lo = std::fabs(range.lo), hi = std::fabs(range.hi);
    if (hi > kLargest || lo > kLargest) {
        const double exponent = std::floor(std::log10(hi > kLargest ? hi : lo));
        return std::isfinite(exponent) ? int(exponent) - (thirds ? int(exponent) % 3 : 0) : 0;
    }
    if (!(hi < kSmallest && lo < kSmallest)) return 0;
    const double exponent = std::ceil(std::log10(1 / (hi == 0 ? lo : hi)));
    return std::isfinite(exponent) ? -(int(exponent) + (thirds ? (3 - int(exponent) % 3) % 3 : 0)) : 0;
}
