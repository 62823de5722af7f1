#include "axes/DaylightSaving.h"

#include "axes/SerialDate.h"

#include <algorithm>

namespace {

constexpr int kLastWeek = 5;

int DaysBetween(int nFromWeekday, int nToWeekday)
{
    return ((nToWeekday % 7 - nFromWeekday % 7) % 7 + 7) % 7;
}

// The moment in the date's month at which the period starts.
double StartIn(DateTimeFields date, const DateTimeFields& rule, int nMode)
{
    const bool atDaysEnd = rule.nHour == 24;
    DateTimeFields day{.nMonth = date.nMonth, .nDay = 1, .nYear = date.nYear, .nHour = atDaysEnd ? 0 : rule.nHour};
    const int first = 1 + DaysBetween(DayOfWeek(day), rule.nDayOfWeek);
    double start = CreateSerialDate(day, nMode) + (first - 1) + (double(rule.nDay) - 1) * 7;
    if (rule.nDay == kLastWeek && first + 28 > DaysInMonth(date.nMonth, date.nYear)) start -= 7;
    return start + atDaysEnd;
}

// The period ends an hour before the hour of the rule: that is when summer clocks show it.
double EndIn(DateTimeFields date, const DateTimeFields& rule, int nMode)
{
    const int length = DaysInMonth(date.nMonth, date.nYear);
    DateTimeFields day{.nMonth = date.nMonth, .nDay = length, .nYear = date.nYear, .nHour = rule.nHour == 0 ? 23 : std::max(rule.nHour, 0) - 1};
    const int back = DaysBetween(rule.nDayOfWeek, DayOfWeek(day));
    const int weeks = length - back >= 29 ? 5 : 4;
    double end = CreateSerialDate(day, nMode) - back;
    if (rule.nDay < weeks) end -= (double(weeks) - rule.nDay) * 7;
    return end - (rule.nHour == 0);
}

} // namespace

bool IsDaylightSavingTime(DateTimeFields date, const DateAxisSettings& settings)
{
    const DateTimeFields &start = settings.DaylightStart, &end = settings.DaylightEnd;
    const double serial = CreateSerialDate(date, settings.nMode);
    const bool afterStart = date.nMonth >= start.nMonth, beforeEnd = date.nMonth <= end.nMonth;
    if (start.nMonth <= end.nMonth ? !(afterStart && beforeEnd) : !(afterStart || beforeEnd)) return false;
    if (date.nMonth == start.nMonth) return serial >= StartIn(date, start, settings.nMode);
    return date.nMonth != end.nMonth || serial < EndIn(date, end, settings.nMode);
}
