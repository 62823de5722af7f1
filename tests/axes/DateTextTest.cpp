#include "axes/DaylightSaving.h"
#include "charts/graph/Graph.h"

#include <gtest/gtest.h>

namespace {

DateTimeFields Date(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, int ms = 0)
{
    return {.nMonth = month, .nDay = day, .nYear = year - 1900, .nHour = hour, .nMinute = minute, .nSecond = second, .nMilliseconds = ms};
}

TEST(DaylightSaving, FollowsTheRule)
{
    DateAxisSettings usual, south, fourth, dayEnd, yearRound;
    south.DaylightStart.nMonth = 10;
    south.DaylightEnd.nMonth = 3;
    fourth.DaylightEnd.nMonth = 2; // 2010: its last Sunday is the 28th
    fourth.DaylightStart.nMonth = 1;
    fourth.DaylightEnd.nDay = 4;
    dayEnd.DaylightStart.nHour = 24;
    const struct {
        const DateAxisSettings& rule;
        DateTimeFields date;
        bool in;
    } cases[] = {
        {usual, Date(2006, 4, 2, 1, 59), false}, {usual, Date(2006, 4, 2, 2), true},       {usual, Date(2006, 10, 29, 0, 59), true},
        {usual, Date(2006, 10, 29, 1), false},   {usual, Date(2006, 7, 1), true},          {usual, Date(2006, 12, 1), false},
        {south, Date(2006, 1, 15), true},        {south, Date(2006, 6, 15), false},        {fourth, Date(2010, 2, 28, 0, 59), true},
        {fourth, Date(2010, 2, 28, 1), false},   {dayEnd, Date(2006, 4, 2, 23, 59), false}, {dayEnd, Date(2006, 4, 3), true},
    };
    for (const auto& c : cases) EXPECT_EQ(IsDaylightSavingTime(c.date, c.rule), c.in) << c.date.nMonth << '/' << c.date.nDay << ' ' << c.date.nHour;

    DateAxisSettings odd;
    odd.DaylightStart = {.nMonth = 6, .nDay = INT_MIN, .nHour = INT_MAX, .nDayOfWeek = INT_MAX};
    odd.DaylightEnd = {.nMonth = 7, .nDay = INT_MAX, .nHour = INT_MIN, .nDayOfWeek = INT_MIN};
    IsDaylightSavingTime(Date(2006, 6, 2), odd);
    IsDaylightSavingTime(Date(2006, 7, 2), odd);
}

TEST(DateText, FollowsTheUsersSettings)
{
    Graph chart;
    EXPECT_EQ(chart.FormatDateTime(Date(2009, 7, 27, 9, 5)), L"7/27/2009 9:05");
    chart.m_DateAxis.bSeconds = chart.m_DateAxis.bMilliseconds = 1;
    EXPECT_EQ(chart.FormatDateTime(Date(2009, 7, 27, 14, 5, 9, 5)), L"7/27/2009 14:05:09.005");
    chart.m_DateAxis.bSeconds = chart.m_DateAxis.bMilliseconds = 0;
    chart.m_Regional.iDate = chart.m_Regional.iTLZero = 1;
    wcscpy(chart.m_Regional.sDate, L".");
    EXPECT_EQ(chart.FormatDateTime(Date(2009, 7, 27, 9, 5)), L"27.7.2009 09:05");
    chart.m_DateAxis.nMode = chart.m_DateAxis.bDaylightSaving = 1;
    EXPECT_EQ(chart.FormatDateTime(Date(2009, 7, 31, 23, 5)), L"1.8.2009 00:05");
}

TEST(DateText, AxisLabels)
{
    const DateTimeFields january = Date(2009, 1, 5), monday = Date(2009, 7, 27), afternoon = Date(2009, 7, 27, 15, 30);
    const struct {
        int style;
        DateTimeFields date;
        bool full;
        void (*set)(Graph&);
        const wchar_t* text;
    } cases[] = {
        {0, january, true, [](Graph&) {}, L"2009"},
        {0, january, true, [](Graph& g) { g.m_DateAxis.nYears = 1; }, L"09"},
        {5, january, true, [](Graph&) {}, L"Jan 2009"},
        {5, january, true, [](Graph& g) { g.m_DateAxis.nYears = 1; }, L"Jan 09"},
        {5, january, true, [](Graph& g) { g.m_DateAxis.nYears = 2; }, L"Jan"},
        {6, january, false, [](Graph& g) { g.m_DateAxis.nMonthNames = 1; }, L"J"},
        {7, monday, true, [](Graph&) {}, L"27 Mon"},
        {7, monday, true, [](Graph& g) { g.m_Regional.iTime = 1; }, L"Mon 27"},
        {7, monday, true, [](Graph& g) { g.m_DateAxis.nDayNames = 1; }, L"27 M"},
        {7, monday, true, [](Graph& g) { g.m_DateAxis.nDayNames = 2; }, L"27"},
        {7, monday, true, [](Graph& g) { g.m_DateAxis.nDayNames = 3; }, L" M"},
        {7, monday, false, [](Graph&) {}, L"27"},
        {9, afternoon, true, [](Graph&) {}, L"3pm"},
        {9, Date(2009, 7, 27, 12), true, [](Graph&) {}, L"12pm"},
        {9, monday, true, [](Graph&) {}, L"27 Mon"},
        {9, afternoon, true, [](Graph& g) { g.m_DateAxis.nClock = 2; }, L"15:30"},
        {13, afternoon, true, [](Graph& g) { g.m_DateAxis.nMode = 1; }, L"3:30"},
        {13, afternoon, true, [](Graph&) {}, L"15:30"},
        {13, afternoon, true, [](Graph& g) { g.m_DateAxis.nLabelMode = 2; g.m_Regional.iTime = 1; }, L"15:30"},
        {17, Date(2009, 7, 27, 0, 0, 7), true, [](Graph&) {}, L"0:00:07"},
        {21, Date(2009, 7, 27, 0, 0, 0, 500), true, [](Graph&) {}, L"27 Mon"},
        {21, Date(2009, 7, 27, 9, 0, 0, 250), true, [](Graph& g) { g.m_nLabelDecimals = 2; }, L"9:00:00.25"},
    };
    for (const auto& c : cases) {
        Graph chart;
        c.set(chart);
        EXPECT_EQ(chart.FormatDateLabel(c.style, c.date, c.full), c.text);
    }
}

} // namespace
