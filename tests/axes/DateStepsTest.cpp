#include "axes/DateSteps.h"
#include "axes/SerialDate.h"

#include <gtest/gtest.h>

#include <sstream>
#include <vector>

namespace {

DateTimeFields Date(int nYear, int nMonth, int nDay, int nHour = 0, int nMinute = 0, int nSecond = 0, int nMilliseconds = 0)
{
    return {nMonth, nDay, nYear - 1900, nHour, nMinute, nSecond, nMilliseconds, 0, 0};
}

std::string Text(const DateTimeFields& date)
{
    std::ostringstream text;
    text << date.nYear + 1900 << '-' << date.nMonth << '-' << date.nDay << ' ' << date.nHour << ':' << date.nMinute;
    if (date.nSecond || date.nMilliseconds) text << ':' << date.nSecond << '.' << date.nMilliseconds;
    return text.str();
}

BusinessHours Trading()
{
    return {.bOn = 1, .dOpens = 9.5 / 24, .dCloses = 16 / 24.0, .nStartHour = 9, .nStartMinute = 30, .nEndHour = 16};
}

// The dates of a walk, from its aligned start.
std::string Walk(int nStep, DateTimeFields date, int nSteps, const BusinessHours& hours = {})
{
    AlignDateToStep(nStep, date, hours);
    std::string text = Text(date);
    while (nSteps--) {
        const double serial = AdvanceDateByStep(nStep, date, hours, 1);
        EXPECT_EQ(Text(DecipherSerialDate(serial, 1)), Text(date));
        text += ", " + Text(date);
    }
    return text;
}

} // namespace

TEST(DateSteps, FollowTheSpan)
{
    const struct {
        double span;
        DateAxisSettings settings;
        int tick, label, characters;
    } cases[] = {
        {36500, {}, kFiveYears, kTenYears, 4},   {36500.001, {}, kFiveYears, kTwentyYears, 4},
        {364, {}, kWeek, kMonth, 4},             {364, {.nMonthNames = 1}, kWeek, kMonth, 2},
        {14, {.nDayNames = 2}, kNoon, kDay, 3},  {1, {}, kHour, kThreeHours, 6},
        {1 / 86400.0, {}, k50Milliseconds, k250Milliseconds, 10}, {0, {}, kMillisecond, kMillisecond, 12},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.span);
        const DateSpacing spacing = FindDateSpacing(c.span, c.settings, {});
        EXPECT_EQ(spacing.nLabel, c.label);
        EXPECT_EQ(spacing.nTick, c.tick);
        EXPECT_EQ(spacing.nCharacters, c.characters);
    }
}

// Business hours leave room for finer steps, and the room of a label is that of the step that is walked.
TEST(DateSteps, AreFinerInBusinessHours)
{
    const BusinessHours hours = Trading();
    const DateSpacing month = FindDateSpacing(28, {}, hours);
    EXPECT_EQ(month.nLabel, kNoon);
    EXPECT_NEAR(month.dLabelDays, 6.5 / 24, 1e-9);
    std::vector<int> coarser;
    for (double span = 100; span < 40000; span *= 1.1)
        if (const int label = FindDateSpacing(span, {}, hours).nLabel; coarser.empty() || label != coarser.back()) coarser.push_back(label);
    EXPECT_EQ(coarser, (std::vector<int>{kDay, kWeek, kMonth, kQuarter, kYear, kFiveYears}));
}

TEST(DateSteps, WalkTheCalendar)
{
    const DateTimeFields date = Date(1987, 2, 19, 14, 35, 20, 7);
    EXPECT_EQ(Walk(kTwentyYears, date, 1), "2000-1-1 0:0, 2020-1-1 0:0");
    EXPECT_EQ(Walk(kTwentyYears, Date(1899, 12, 31), 1), "1900-1-1 0:0, 1920-1-1 0:0");
    EXPECT_EQ(Walk(kQuarter, date, 4), "1987-1-1 0:0, 1987-4-1 0:0, 1987-7-1 0:0, 1987-10-1 0:0, 1988-1-1 0:0");
    EXPECT_EQ(Walk(kMonth, Date(1987, 12, 3), 1), "1987-12-1 0:0, 1988-1-1 0:0");
    EXPECT_EQ(Walk(kWeek, date, 2), "1987-2-15 0:0, 1987-2-22 0:0, 1987-3-1 0:0");
    EXPECT_EQ(Walk(kDay, Date(2000, 2, 28, 5), 2), "2000-2-28 0:0, 2000-2-29 0:0, 2000-3-1 0:0");
    EXPECT_EQ(Walk(kSixHours, Date(1987, 12, 31, 18), 4), "1987-12-31 0:0, 1987-12-31 6:0, 1987-12-31 12:0, 1987-12-31 18:0, 1988-1-1 0:0");
    EXPECT_EQ(Walk(kQuarterHour, date, 1), "1987-2-19 14:0, 1987-2-19 14:15");
    EXPECT_EQ(Walk(k250Milliseconds, date, 4), "1987-2-19 14:35, 1987-2-19 14:35:0.250, 1987-2-19 14:35:0.500, 1987-2-19 14:35:0.750, 1987-2-19 14:35:1.0");
}

TEST(DateSteps, WalkBusinessHours)
{
    const BusinessHours hours = Trading();
    const DateTimeFields monday = Date(2024, 7, 1, 11);
    EXPECT_EQ(Walk(kDay, monday, 1, hours), "2024-7-1 9:30, 2024-7-2 9:30");
    EXPECT_EQ(Walk(kSixHours, monday, 1, hours), "2024-7-1 9:30, 2024-7-2 9:30");
    EXPECT_EQ(Walk(kThreeHours, monday, 2, hours), "2024-7-1 9:30, 2024-7-1 12:0, 2024-7-2 9:30");
    EXPECT_EQ(Walk(kHour, monday, 6, hours), "2024-7-1 9:30, 2024-7-1 11:0, 2024-7-1 12:0, 2024-7-1 13:0, 2024-7-1 14:0, 2024-7-1 15:0, 2024-7-2 9:30");
    EXPECT_EQ(Walk(kMonth, monday, 1, hours), "2024-7-1 9:30, 2024-8-1 9:30");
    BusinessHours early = hours;
    early.nStartHour = 8;
    early.nStartMinute = 15;
    EXPECT_EQ(Walk(kHour, monday, 2, early), "2024-7-1 8:15, 2024-7-1 10:0, 2024-7-1 11:0");
}
