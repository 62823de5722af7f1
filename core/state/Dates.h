#pragma once

#include "core/state/Basics.h"

struct DateTimeFields {
    int nMonth = 0;         // 1..12
    int nDay = 0;           // 1..31; in a daylight rule the week of the month
    int nYear = 0;          // years since 1900
    int nHour = 0;          // 0..23
    int nMinute = 0;        // 0..59
    int nSecond = 0;        // 0..59
    int nMilliseconds = 0;  // 0..999
    int nDayOfWeek = 0;     // 0 Sunday .. 6 Saturday
    int nDayOfYear = 0;     // 1 = 1 January
};

// How dates on the X axis are made and written.
struct DateAxisSettings {
    int            nMode = 0;                          // X values are dates: 0 no, 1 or 2 the day count
    int            nLabelMode = 0;                     // layout of date labels: 1 no context line, 2 always the time
    int            nClock = 0;                         // 0 the user's clock, 1 12 hours, 2 24 hours
    int            nDayNames = 0;                      // weekdays: 0 three letters, 1 one, 2 none
    int            nMonthNames = 0;                    // months: 1 one letter, else three
    int            nYears = 0;                         // years: 0 four digits, 1 two, 2 none after January
    int            bSeconds = 0;                       // date-time texts show seconds
    int            bMilliseconds = 0;                  // date-time texts show milliseconds
    int            bDaylightSaving = 0;                // daylight-saving rule applies to date texts
    DateTimeFields DaylightStart = {.nMonth = 4, .nDay = 1, .nHour = 2};  // start of the daylight period; nDay is the week of the month
    DateTimeFields DaylightEnd = {.nMonth = 10, .nDay = 5, .nHour = 2};  // end of the daylight period; week 5 is the last
    int            nAutoStep = 0;                      // dates made here: -1 daily, -2 weekly, -3 monthly, else minutes apart
    int            nAutoPerDay = 0;                    // points in one day of those
    int            bAutoSkipWeekends = 0;              // those dates leave out weekends
};

// A date axis that leaves out nights and weekends.
struct BusinessHours {
    int    bOn = 0;            // date axis keeps only the business hours of weekdays
    double dStart = 0.0;       // start of business, fraction of a day
    double dEnd = 0.0;         // end of business, fraction of a day
    double dOpens = 0.0;       // start in force, fraction of a day
    double dCloses = 1.0;      // end in force
    int    nStartHour = 0;     // hour of dOpens
    int    nStartMinute = 0;   // minute of dOpens
    int    nEndHour = 0;       // hour of dCloses; 0 is midnight
};
