#pragma once

#include "core/state/Basics.h"

// The user's number, date and time formats.
struct RegionalSettings {
    wchar_t sThousand[4] = L",";                // thousands separator
    wchar_t sList[8] = L",";                    // list separator
    wchar_t sTime[4] = L":";                    // time separator
    wchar_t sDate[4] = L"/";                    // date separator
    wchar_t sDecimal[4] = L".";                 // decimal separator
    wchar_t s1159[10] = L"am";                  // morning
    wchar_t s2359[10] = L"pm";                  // afternoon
    wchar_t sShortDate[20] = L"M/d/yy";         // short date pattern
    wchar_t sLongDate[40] = L"dddd, MMMM dd, yyyy";  // long date pattern
    int     iTLZero = 0;                        // hours have a leading zero
    int     iTime = 0;                          // 1 24-hour clock
    int     iDate = 0;                          // 0 month first, 1 day first, 2 year first
};
