#include "axes/LogTicks.h"

#include "axes/NumberText.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int kMaxDecimals = 8;
constexpr double kFinest = double(0.2f), kFinestAcross = double(0.142f), kEveryDigit = double(0.6f); // widths of a scale in decades
constexpr int kLowestDecade = -308, kHighestDecade = 307;           // what a double can hold

double Power(int exponent)
{
    return std::pow(10.0, exponent);
}

// How closely a scale is ticked and labelled.
struct Density {
    enum { Decades, EvenDigits, Digits, Decimals } labels = Decades;
    int nDecimals = 0;
    int nStep = 1; // in the first decade
    int nNextStep = 1; // in those after it
    int nFirst = 2; // digits that later decades start with
    int nLast = 10;
};

double Fraction(double value)
{
    return value - std::floor(value);
}

// Where a scale has whole digits, and how much room they take: they stand the closer the higher they are.
struct Crowding {
    double dPlace;            // within a decade
    bool   bDecimals = true;  // allowed
    bool   bForced = false;   // too few whole digits stand on the scale
    bool   bEvenNext = false; // only the even digits of the next decade
};

Crowding JudgeAcross(double lo, double hi)
{
    const double width = hi - lo, from = Fraction(lo), to = Fraction(hi);
    bool upper = to > from;
    Crowding crowding{upper ? to : from};
    if (!upper) {
        const double share = (1 - from) / to; // of the scale that lies in the first decade
        crowding.dPlace = share < double(0.025f) ? to : share > 40 ? 1 : from;
    }
    upper = upper && width <= 1;
    const auto isForced = [&](float widest, bool bAtPlace) { return width <= double(widest) && bAtPlace; };
    crowding.bForced = isForced(0.39f, upper && to < 0.5) || isForced(0.29f, !upper && from > double(0.95f)) ||
                       isForced(0.25f, upper && to < double(0.6f)) || isForced(0.18f, !upper && from > double(0.92f));
    crowding.bDecimals = width < 1;
    crowding.bEvenNext = !upper && to < double(0.4f) && from > double(0.94f);
    return crowding;
}

Density FindDensity(double lo, double hi, bool bAcross)
{
    Density density;
    if (std::floor(hi) - std::floor(lo) >= 2) return density;
    density.labels = hi - lo <= kEveryDigit ? Density::Digits : Density::EvenDigits;

    Crowding crowding = bAcross ? JudgeAcross(lo, hi) : Crowding{std::max(Fraction(lo), Fraction(hi))};
    const double width = (hi - lo) / (crowding.dPlace == 0 ? 1.0 : std::min(1.0 / crowding.dPlace, 10.0));
    const double finest = bAcross ? kFinestAcross : kFinest;
    double limit = finest;
    for (; crowding.bDecimals && (width <= limit || crowding.bForced) && density.nDecimals < kMaxDecimals; limit = Power(-density.nDecimals) * finest) {
        crowding.bForced = false;
        density.labels = Density::Decimals;
        ++density.nDecimals;
        density.nStep = width <= limit / 4 ? 1 : width <= limit / 2 ? 2 : 5;
    }
    if (density.labels == Density::Decimals) {
        density.nNextStep = crowding.bEvenNext ? 2 : 1;
        density.nFirst = crowding.bEvenNext ? 2 : density.nStep;
        density.nLast = int(Power(density.nDecimals + 1)) - density.nStep;
    }
    return density;
}

} // namespace

double LogTick::Mantissa() const
{
    return nDigits * Power(-nDecimals);
}

double LogTick::Value() const
{
    return Mantissa() * Power(nDecade);
}

std::vector<LogTick> LogTicks(const LogRange& range)
{
    const bool limited = range.dInnerMin != 0 || range.dInnerMax != 0;
    const double lo = limited ? range.dInnerMin : range.dMin, hi = limited ? range.dInnerMax : range.dMax;
    if (!(lo < hi) || !(range.dMin < range.dMax)) return {};

    const Density density = FindDensity(lo, hi, range.bAcross);
    const double firstDecade = std::floor(range.dMin);
    // A limit at a whole decade is the last tick of the decade below.
    const int begin = int(std::clamp(std::max(firstDecade, std::ceil(lo) - 1), double(kLowestDecade), double(kHighestDecade) + 1));
    const int end = int(std::clamp(std::ceil(std::min(range.dMax, hi)), double(kLowestDecade), double(kHighestDecade) + 1));

    std::vector<LogTick> ticks;
    for (int decade = begin; decade < end; ++decade) {
        const bool first = decade == firstDecade;
        const bool decimals = density.labels == Density::Decimals;
        const double lower = first ? range.dMin : decade;
        const int step = first ? density.nStep : density.nNextStep;
        int digits = first && !decimals ? 1 : density.nFirst;
        if (decimals) { // most lie below the scale
            const double below = std::pow(10.0, std::max(lower, lo) - decade + density.nDecimals) - 1;
            if (below > digits) digits = int(std::min(below, double(density.nLast))) / step * step;
        }
        for (; digits <= density.nLast; digits += step) {
            LogTick tick{digits, density.nDecimals, decade};
            tick.dLog = std::log10(tick.Value());
            if (tick.dLog > range.dMax) break;
            if (tick.dLog < lower || tick.dLog < lo || tick.dLog > hi) continue;
            const bool whole = digits == 1 || digits == 10;
            tick.bLabelled = whole || density.labels >= Density::Digits || (density.labels == Density::EvenDigits && digits % 2 == 0);
            tick.bMajor = whole && density.labels < Density::Digits;
            ticks.push_back(tick);
        }
    }
    return ticks;
}

std::wstring PlainLogText(const LogTick& tick, int nShift)
{
    const bool ten = !tick.nDecimals && tick.nDigits == 10;
    const std::wstring digits = std::to_wstring(ten ? 1 : tick.nDigits);
    const int exponent = tick.nDecade + ten + nShift;
    if (exponent < 0) return L'.' + std::wstring(std::size_t(-exponent - 1), L'0') + digits;
    if (exponent < tick.nDecimals) return FixedText(tick.Mantissa() * Power(exponent), tick.nDecimals - exponent);
    return digits + std::wstring(std::size_t(exponent - tick.nDecimals), L'0');
}

LogLabel PowerLogText(const LogTick& tick, int nShift)
{
    const bool ten = !tick.nDecimals && tick.nDigits == 10;
    LogLabel label;
    if (!ten && tick.nDigits != 1) label.strText = FixedText(tick.Mantissa(), tick.nDecimals) + L'*';
    label.strText += L"10";
    label.strExponent = std::to_wstring(tick.nDecade + ten + nShift);
    return label;
}
