#pragma once

#include "core/state/Dates.h"

// Dates as serial day numbers, the time of day in the fraction. Day count 1 starts on 30 December
// 1899 with day 0, day count 2 on 1 January of year 1 with day 1; any other counts as 1.
double   CreateSerialDate(DateTimeFields& date, int nMode); // corrects fields out of range
DateTimeFields DecipherSerialDate(double dSerial, int nMode);   // a valid date whatever the number

int DaysInMonth(int nMonth, int nYear); // nYear: since 1900
int DayOfWeek(const DateTimeFields& date);
