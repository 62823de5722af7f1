#pragma once

#include "core/state/Dates.h"

// Steps of a date axis, from coarse to fine. Their numbers are also styles of BaseGrph::FormatDateLabel.
enum DateStep {
    kTwentyYears, kTenYears, kFiveYears, kTwoYears, kYear, kQuarter, kMonth, kWeek, kDay, kNoon, kSixHours, kThreeHours, kHour,
    kHalfHour, kQuarterHour, kFiveMinutes, kMinute, kHalfMinute, kQuarterMinute, kFiveSeconds, kSecond,
    k500Milliseconds, k250Milliseconds, k100Milliseconds, k50Milliseconds, k25Milliseconds, k10Milliseconds, k5Milliseconds, k2Milliseconds, kMillisecond,
};

// How an axis is divided.
struct DateSpacing {
    int    nTick;       // DateStep of the ticks
    int    nLabel;      // and of the labels
    double dLabelDays;  // from label to label, as they stand on the axis
    int    nCharacters; // of a label
    int    nDecimals;   // of its seconds
};

// dSpan: days from end to end; with business hours those of weekends are none.
DateSpacing FindDateSpacing(double dSpan, const DateAxisSettings& settings, const BusinessHours& hours);

// The walk along an axis: from the step's date at or about a date to the next one. With business hours all days start with them.
void   AlignDateToStep(int nStep, DateTimeFields& date, const BusinessHours& hours);
double AdvanceDateByStep(int nStep, DateTimeFields& date, const BusinessHours& hours, int nMode); // the serial date
void   AddTimeSpan(int nHours, int nMinutes, int nSeconds, int nMilliseconds, DateTimeFields& date, bool bKeepHours = false); // of steps that divide the day
