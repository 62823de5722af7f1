#include "axes/SerialDate.h"
#include "include/cqplot.h"

#include <gtest/gtest.h>

#include <limits>

namespace {

DateTimeFields Date(int year, int month, int day, int hour = 0, int minute = 0)
{
    return {.nMonth = month, .nDay = day, .nYear = year - 1900, .nHour = hour, .nMinute = minute};
}

double Serial(DateTimeFields date, int nMode)
{
    return CreateSerialDate(date, nMode);
}

TEST(SerialDate, CountsDaysInBothWays)
{
    const struct {
        DateTimeFields date;
        int mode;
        double serial;
    } cases[] = {
        {Date(1899, 12, 30), 1, 0.0},  {Date(1900, 1, 1), 1, 2.0},      {Date(2000, 1, 1, 12), 1, 36526.5}, {Date(1, 1, 1), 2, 1.0},
        {Date(1900, 1, 1), 2, 693596}, {Date(2000, 1, 1), 2, 730120},   {Date(2000, 2, 31), 1, 36587},      {Date(2001, 2, 29), 1, 36951},
        {Date(2001, 3, 1), 1, 36951},  {Date(2000, 1, 1), 7, 36526},    {Date(3396, 12, 30), 1, 546769},
    };
    for (const auto& c : cases) EXPECT_EQ(Serial(c.date, c.mode), c.serial) << c.date.nYear << ' ' << c.date.nMonth;
}

TEST(SerialDate, EveryDayComesBack)
{
    for (const int mode : {1, 2}) {
        for (int serial = mode == 1 ? 1 : 400000; serial < 1100109; serial += 13) {
            DateTimeFields date = DecipherSerialDate(serial, mode);
            ASSERT_EQ(CreateSerialDate(date, mode), serial);
            ASSERT_EQ(date.nDayOfWeek, DayOfWeek(date));
            ASSERT_EQ(date.nDayOfYear, serial - Serial(Date(date.nYear + 1900, 1, 1), mode) + 1);
        }
    }
    const DateTimeFields date = DecipherSerialDate(36526.75, 1);
    EXPECT_EQ(date.nDayOfWeek, 6);
    EXPECT_EQ(date.nHour, 18);
}

TEST(SerialDate, EveryMillisecondComesBack)
{
    for (int ms = 0; ms < 86400000; ms += 997) {
        DateTimeFields date = Date(2009, 7, 27, ms / 3600000, ms / 60000 % 60);
        date.nSecond = ms / 1000 % 60;
        date.nMilliseconds = ms % 1000;
        const DateTimeFields back = DecipherSerialDate(CreateSerialDate(date, 1), 1);
        ASSERT_EQ(((back.nHour * 60 + back.nMinute) * 60 + back.nSecond) * 1000 + back.nMilliseconds, ms);
    }
}

TEST(SerialDate, AnyNumberIsAValidDate)
{
    for (const double serial : {0.0, -5.5, 1e300, -1e300, std::numeric_limits<double>::infinity(), std::nan("")}) {
        const DateTimeFields date = DecipherSerialDate(serial, 2);
        EXPECT_TRUE(date.nMonth >= 1 && date.nMonth <= 12 && date.nDay >= 1 && date.nDayOfWeek >= 0 && date.nDayOfWeek < 7);
    }
}

TEST(SerialDate, ExportsLeaveDatesBeforeTheFirstDay)
{
    CQDATETIME date{};
    date.nDay = 9;
    date.nYear = 100;
    date.nHour = 30;
    double serial = 0;
    CQcreateserialdate(&serial, &date, 1);
    EXPECT_EQ(serial, 36534);
    EXPECT_EQ(date.nMonth, 1);
    EXPECT_EQ(date.nHour, 0);

    serial = 0;
    date.nHour = 5;
    CQdecipherserialdate(&serial, &date, 1);
    EXPECT_EQ(date.nHour, 5);
    serial = 0.5;
    CQdecipherserialdate(&serial, &date, 1);
    EXPECT_EQ(date.nHour, 12);
    EXPECT_EQ(date.nDay, 9);
}

} // namespace
