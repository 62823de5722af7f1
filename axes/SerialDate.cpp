#include "axes/SerialDate.h"

#include "core/Arithmetic.h"
#include "core/Export.h"

#include <bit>
#include <cstdint>

namespace {

constexpr int kDayZero = 693594;         // 30 December 1899 in day count 2
constexpr double kRounding = 7.87e-9;    // 0.7 ms: a time that was just short of its millisecond reaches it
constexpr int kDays4 = 4 * 365 + 1, kDays100 = 25 * kDays4 - 1, kDays400 = 4 * kDays100 + 1;

bool IsLeapYear(std::int64_t year)
{
    return year % 4 == 0 && (year % 100 != 0 || year % 400 == 0);
}

// Day 1 is 1 January of year 1.
std::int64_t DayNumber(const DateTimeFields& date)
{
    const std::int64_t before = std::int64_t(date.nYear) + 1899;
    std::int64_t days = before * 365 + before / 4 - before / 100 + before / 400 + date.nDay;
    for (int month = 1; month < date.nMonth; ++month) days += DaysInMonth(month, date.nYear);
    return days;
}

void SetDate(DateTimeFields& date, int nDayNumber)
{
    int rest = nDayNumber - 1;
    int year = 1 + rest / kDays400 * 400;
    rest %= kDays400;
    const int centuries = std::min(rest / kDays100, 3);
    rest -= centuries * kDays100;
    const int leaps = rest / kDays4;
    rest -= leaps * kDays4;
    const int years = std::min(rest / 365, 3);
    rest -= years * 365;
    year += centuries * 100 + leaps * 4 + years;

    date.nYear = year - 1900;
    date.nDayOfYear = rest + 1;
    date.nDayOfWeek = nDayNumber % 7;
    for (date.nMonth = 1; rest >= DaysInMonth(date.nMonth, date.nYear); ++date.nMonth) rest -= DaysInMonth(date.nMonth, date.nYear);
    date.nDay = rest + 1;
}

void SetTime(DateTimeFields& date, double dFraction)
{
    const auto take = [&dFraction](int nParts) {
        const int part = ToInt(dFraction * nParts);
        dFraction = dFraction * nParts - part;
        return part;
    };
    date.nHour = take(24);
    date.nMinute = take(60);
    date.nSecond = take(60);
    date.nMilliseconds = take(1000);
}

// Days before the first have no date: those fields stay as they are.
void Decipher(double dSerial, DateTimeFields& date, int nMode)
{
    double whole;
    const double fraction = std::modf(dSerial + kRounding, &whole);
    if (whole > 0) SetDate(date, ToInt(whole) + (nMode == 2 ? 0 : kDayZero));
    SetTime(date, fraction);
}

} // namespace

int DaysInMonth(int nMonth, int nYear)
{
    static constexpr int days[] = {31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
    return days[nMonth - 1] + (nMonth == 2 && IsLeapYear(std::int64_t(nYear) + 1900));
}

int DayOfWeek(const DateTimeFields& date)
{
    return int((DayNumber(date) % 7 + 7) % 7);
}

double CreateSerialDate(DateTimeFields& date, int nMode)
{
    // A leap second, and the 24th hour as the end of a day, are good times.
    const struct {
        int& field;
        int least, most;
    } limits[] = {{date.nMonth, 1, 12},  {date.nDay, 1, 31},    {date.nHour, 0, 25},
                  {date.nMinute, 0, 61}, {date.nSecond, 0, 61}, {date.nMilliseconds, 0, 1001}};
    for (const auto& limit : limits)
        if (limit.field < limit.least || limit.field > limit.most) limit.field = limit.least;

    double serial = double(DayNumber(date) - (nMode == 2 ? 0 : kDayZero));
    serial += date.nHour / 24.0;
    serial += date.nMinute / 1440.0;
    serial += date.nSecond / 86400.0;
    return serial + date.nMilliseconds / 86400000.0;
}

DateTimeFields DecipherSerialDate(double dSerial, int nMode)
{
    DateTimeFields date{.nMonth = 1, .nDay = 1, .nDayOfWeek = 1, .nDayOfYear = 1}; // 1 January 1900
    Decipher(dSerial, date, nMode);
    return date;
}

void CQCALL CQcreateserialdate(double* pdSerial, CQDATETIME* pDate, int nMode)
{
    Guarded(0, [&] {
        if (!pdSerial || !pDate) return 0;
        DateTimeFields date = std::bit_cast<DateTimeFields>(*pDate);
        *pdSerial = CreateSerialDate(date, nMode);
        *pDate = std::bit_cast<CQDATETIME>(date);
        return 0;
    });
}

void CQCALL CQdecipherserialdate(const double* pdSerial, CQDATETIME* pDate, int nMode)
{
    Guarded(0, [&] {
        if (!pdSerial || !pDate || *pdSerial == 0) return 0;
        DateTimeFields date = std::bit_cast<DateTimeFields>(*pDate);
        Decipher(*pdSerial, date, nMode);
        *pDate = std::bit_cast<CQDATETIME>(date);
        return 0;
    });
}
