#include "axes/AxisMap.h"
#include "axes/DaylightSaving.h"
#include "axes/SerialDate.h"
#include "tests/axes/Sample.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {

double Serial(int nYear, int nMonth, int nDay, int nHour, int nMinute, int nMode)
{
    DateTimeFields date{nMonth, nDay, nYear - 1900, nHour, nMinute};
    return CreateSerialDate(date, nMode);
}

} // namespace

// Every minute of a year, in both day counts.
TEST(OpenTime, LeadsBackToEachOpenMinute)
{
    const BusinessHours hours{.bOn = 1, .dOpens = 9.5 / 24, .dCloses = 16 / 24.0};
    for (const int mode : {1, 2}) {
        const DateAxisSettings dates{.nMode = mode, .bDaylightSaving = mode == 2};
        const OpenTime time(hours, dates);
        const double first = Serial(2024, 1, 1, 0, 0, mode), days = 366;
        double before = -1e9, opening = 0;
        int open = 0, wrong = 0;
        for (int minute = int(days) * 1440 - 1; minute >= 0; --minute) { // from the end, to know the next opening
            const double date = first + minute / 1440.0;
            const bool summer = dates.bDaylightSaving && IsDaylightSavingTime(DecipherSerialDate(date, mode), dates);
            const int clock = minute + (summer ? 60 : 0), weekday = (clock / 1440 + 1) % 7, ofDay = clock % 1440; // it began on a Monday
            const bool isOpen = weekday != 0 && weekday != 6 && ofDay >= 570 && ofDay < 960;
            open += isOpen;
            if (isOpen) opening = date;
            wrong += opening && !(std::abs(time.DateAt(time.At(date)) - opening) < 1e-8);
            wrong += before != -1e9 && time.At(date) > before;
            before = time.At(date);
        }
        EXPECT_EQ(open, 262 * 390);
        EXPECT_EQ(wrong, 0);
        EXPECT_NEAR(time.At(first + days) - time.At(first), 262 * 6.5 / 24, 1e-8);
    }
}

// As floats, 9:30 is 9:28 and 16:00 is 16:02.
TEST(OpenTime, KeepsOpeningAndClosingInSinglePrecision)
{
    Sample<SGraph> chart({1, 2, 3});
    chart.m_XData.aFloats = {45474 + 9.5f / 24, 45474 + 16 / 24.0f, 45474.75f};
    chart.m_DateAxis.nMode = 1;
    chart.m_BusinessHours = {.bOn = 1, .dStart = 9.5 / 24, .dEnd = 16 / 24.0};
    ASSERT_TRUE(chart.Reinitialize());
    for (int n = 0; n < 3; ++n) EXPECT_EQ(HasPlaceOnX(chart, 0, chart.m_XData.GetAt(n)), n < 2) << n;
}

TEST(OpenTime, TakesAnyNumber)
{
    const DateAxisSettings dates;
    const OpenTime time({.bOn = 1, .dOpens = 0.4, .dCloses = 0.5}, dates);
    for (const double date : {-1e300, -40000.25, -1.0, 0.0, 1e7, 1e15, 1e300}) EXPECT_TRUE(std::isfinite(time.DateAt(time.At(date)))) << date;
    EXPECT_TRUE(std::isnan(time.At(NAN)));
    EXPECT_TRUE(std::isinf(time.DateAt(HUGE_VAL)));
}
