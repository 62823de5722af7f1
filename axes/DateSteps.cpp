#include "axes/DateSteps.h"

#include "axes/SerialDate.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace {

enum class Length { Year, Month, Day, Time }; // what the length of a label depends on

struct Spacing {
    double dAbove; // days; the limits of the finer ones have single precision
    int    nTick, nLabel;
    Length length;
    int    nCharacters, nFewer; // the fewer with names or times cut short
    int    nDecimals;
};

constexpr Spacing kSpacings[] = {
    {36500, kFiveYears, kTwentyYears, Length::Year, 4, 4, 0},
    {9125, kFiveYears, kTenYears, Length::Year, 4, 4, 0},
    {3650, kYear, kFiveYears, Length::Year, 4, 4, 0},
    {1095, kQuarter, kYear, Length::Year, 4, 4, 0},
    {365, kMonth, kQuarter, Length::Month, 4, 2, 0},
    {96, kWeek, kMonth, Length::Month, 4, 2, 0},
    {14, kDay, kWeek, Length::Day, 7, 4, 0},
    {3, kNoon, kDay, Length::Day, 7, 4, 0},
    {2.25, kThreeHours, kNoon, Length::Time, 6, 3, 0},
    {0.25, kHour, kThreeHours, Length::Time, 6, 3, 0},
    {0.125, kHalfHour, kHour, Length::Time, 6, 3, 0},
    {0.0416666679084301, kQuarterHour, kHalfHour, Length::Time, 8, 5, 0},
    {0.010416660457849503, kMinute, kFiveMinutes, Length::Time, 8, 5, 0},
    {0.0027777799405157566, kQuarterMinute, kMinute, Length::Time, 8, 5, 0},
    {0.0010416669538244605, kFiveSeconds, kHalfMinute, Length::Time, 10, 7, 0},
    {0.0005208330112509429, kFiveSeconds, kQuarterMinute, Length::Time, 10, 7, 0},
    {0.0001736111007630825, kSecond, kFiveSeconds, Length::Time, 10, 7, 0},
    {4.6296296204673126e-5, k250Milliseconds, kSecond, Length::Time, 10, 7, 0},
    {2.3148148102336563e-5, k100Milliseconds, k500Milliseconds, Length::Time, 10, 7, 1},
    {9.259259059035685e-6, k50Milliseconds, k250Milliseconds, Length::Time, 10, 7, 2},
    {4.6296295295178425e-6, k25Milliseconds, k100Milliseconds, Length::Time, 10, 7, 1},
    {2.3148147647589212e-6, k10Milliseconds, k50Milliseconds, Length::Time, 11, 8, 2},
    {9.259259172722523e-7, k5Milliseconds, k25Milliseconds, Length::Time, 12, 9, 3},
    {4.6296295863612613e-7, k2Milliseconds, k10Milliseconds, Length::Time, 11, 8, 2},
    {2.3148147931806307e-7, kMillisecond, k5Milliseconds, Length::Time, 12, 9, 3},
    {9.25925931483107e-8, kMillisecond, k2Milliseconds, Length::Time, 12, 9, 3},
    {-HUGE_VAL, kMillisecond, kMillisecond, Length::Time, 12, 9, 3},
};

constexpr double kTenYearsOfDays = 3650;

constexpr struct Step {
    int nMonths;
    int nHours, nMinutes, nSeconds, nMilliseconds;
    double dDays; // what its label needs
} kSteps[] = {
    {240, 0, 0, 0, 0, 7300},     {120, 0, 0, 0, 0, 3650},   {60, 0, 0, 0, 0, 1825},       {24, 0, 0, 0, 0, 730},         {12, 0, 0, 0, 0, 365},
    {3, 0, 0, 0, 0, 96},         {1, 0, 0, 0, 0, 32},       {0, 24, 0, 0, 0, 8},          {0, 24, 0, 0, 0, 1},           {0, 24, 0, 0, 0, 0.5},
    {0, 6, 0, 0, 0, 0.25},       {0, 3, 0, 0, 0, 0.125},    {0, 1, 0, 0, 0, 1 / 24.0},    {0, 0, 30, 0, 0, 1 / 48.0},    {0, 0, 15, 0, 0, 1 / 96.0},
    {0, 0, 5, 0, 0, 1 / 288.0},  {0, 0, 1, 0, 0, 1 / 1440.0}, {0, 0, 0, 30, 0, 1 / 2880.0}, {0, 0, 0, 15, 0, 1 / 5760.0},  {0, 0, 0, 5, 0, 1 / 17280.0},
    {0, 0, 0, 1, 0, 1 / 86400.0}, {0, 0, 0, 0, 500, 5e2 / 864e5}, {0, 0, 0, 0, 250, 2.5e2 / 864e5}, {0, 0, 0, 0, 100, 1e2 / 864e5}, {0, 0, 0, 0, 50, 50 / 864e5},
    {0, 0, 0, 0, 25, 25 / 864e5}, {0, 0, 0, 0, 10, 10 / 864e5}, {0, 0, 0, 0, 5, 5 / 864e5}, {0, 0, 0, 0, 2, 2 / 864e5}, {0, 0, 0, 0, 1, 1 / 864e5},
};

bool IsStep(int nStep)
{
    return nStep >= 0 && nStep < int(std::size(kSteps));
}

int CountCharacters(const Spacing& spacing, const DateAxisSettings& settings)
{
    switch (spacing.length) {
    case Length::Year: break;
    case Length::Month: return settings.nMonthNames ? spacing.nFewer : spacing.nCharacters;
    case Length::Day: return settings.nDayNames == 1 ? 5 : settings.nDayNames == 2 ? 3 : settings.nDayNames ? spacing.nFewer : spacing.nCharacters;
    case Length::Time: return settings.nClock ? spacing.nFewer : spacing.nCharacters;
    }
    return spacing.nCharacters;
}

void StartNextDay(DateTimeFields& date, const BusinessHours& hours)
{
    date.nHour = 0;
    AddTimeSpan(24, 0, 0, 0, date);
    date.nHour = hours.nStartHour;
    date.nMinute = hours.nStartMinute;
    date.nSecond = 0;
}

// The first step of a day brings the walk to a full hour. The last ones would crowd the next day.
void AdvanceInBusinessHours(int nStep, DateTimeFields& date, const BusinessHours& hours)
{
    const int step = kSteps[nStep].nHours, end = hours.nEndHour ? hours.nEndHour : 24;
    const bool atStart = date.nHour == hours.nStartHour && date.nMinute == hours.nStartMinute, between = atStart && hours.nStartMinute;
    const double to = date.nHour + (between ? step - 0.5 : step);
    if ((!atStart || nStep == kSixHours) && to > end - step) return StartNextDay(date, hours);
    if (between) date.nMinute = 0;
    AddTimeSpan(between && nStep == kHour ? 2 : step, 0, 0, 0, date, true);
}

} // namespace

DateSpacing FindDateSpacing(double dSpan, const DateAxisSettings& settings, const BusinessHours& hours)
{
    // Short days leave room for finer steps. Where the months have none, quarters follow.
    const bool shortDays = hours.bOn && dSpan > 1, quarters = shortDays && dSpan > kTenYearsOfDays;
    if (quarters) dSpan /= 10;
    const Spacing& spacing = *std::find_if(std::begin(kSpacings), std::end(kSpacings) - 1, [dSpan](const Spacing& s) { return dSpan > s.dAbove; });
    const int finer = shortDays && !quarters ? 2 : 0;
    DateSpacing found{spacing.nTick + finer, spacing.nLabel + finer, 0, CountCharacters(spacing, settings), spacing.nDecimals};
    const double day = hours.dCloses - hours.dOpens;
    if (hours.bOn && found.nLabel == kSixHours && day < 0.5) found.nLabel = kDay; // only the openings are so far apart
    found.dLabelDays = kSteps[found.nLabel].dDays;
    if (!hours.bOn) return found;
    if (found.nLabel < kDay) found.dLabelDays *= 5.0 / 7;
    found.dLabelDays = found.nLabel == kNoon ? day : found.nLabel > kNoon ? std::min(found.dLabelDays, day) : found.dLabelDays * day;
    return found;
}

void AlignDateToStep(int nStep, DateTimeFields& date, const BusinessHours& hours)
{
    date.nMilliseconds = 0;
    if (!IsStep(nStep)) return;
    date.nSecond = 0;
    if (nStep >= kHalfMinute) return;
    date.nMinute = 0;
    if (nStep >= kHalfHour) return;

    date.nHour = hours.bOn ? hours.nStartHour : 0;
    date.nMinute = hours.bOn ? hours.nStartMinute : 0;
    if (nStep >= kDay) return;
    date.nDay = nStep == kWeek ? std::min((date.nDay - 1) / 7, 3) * 7 + 1 : 1;
    if (nStep <= kYear) date.nMonth = 1;
    if (nStep == kQuarter) date.nMonth = (date.nMonth - 1) / 3 * 3 + 1;
    const int years = kSteps[nStep].nMonths / 12;
    if (nStep <= kFiveYears) date.nYear = (date.nYear > 0 ? date.nYear + years - 1 : date.nYear) / years * years;
}

double AdvanceDateByStep(int nStep, DateTimeFields& date, const BusinessHours& hours, int nMode)
{
    if (IsStep(nStep)) {
        const Step& step = kSteps[nStep];
        date.nYear += step.nMonths / 12;
        date.nMonth += step.nMonths % 12;
        if (date.nMonth > 12) {
            date.nMonth = 1;
            ++date.nYear;
        }
        if (hours.bOn && nStep >= kSixHours && nStep <= kHour) {
            AdvanceInBusinessHours(nStep, date, hours);
        } else if (!step.nMonths) {
            do
                AddTimeSpan(step.nHours, step.nMinutes, step.nSeconds, step.nMilliseconds, date, hours.bOn);
            while (nStep == kWeek && (date.nDay % 7 != 1 || date.nDay > 22));
        }
    }
    return CreateSerialDate(date, nMode);
}

void AddTimeSpan(int nHours, int nMinutes, int nSeconds, int nMilliseconds, DateTimeFields& date, bool bKeepHours)
{
    date.nHour += nHours;
    date.nMinute += nMinutes;
    date.nSecond += nSeconds;
    date.nMilliseconds += nMilliseconds;
    const auto carry = [](int& part, int nMost, int& next) {
        if (part <= nMost) return;
        part = 0;
        ++next;
    };
    carry(date.nMilliseconds, 999, date.nSecond);
    carry(date.nSecond, 59, date.nMinute);
    carry(date.nMinute, 59, date.nHour);
    if (date.nHour < 24) return;
    date.nHour = bKeepHours ? date.nHour - 24 : 0;
    if (++date.nDay <= DaysInMonth(date.nMonth, date.nYear)) return;
    date.nDay = 1;
    if (++date.nMonth <= 12) return;
    date.nMonth = 1;
    ++date.nYear;
}
