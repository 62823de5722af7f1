#pragma once

#include "core/state/Dates.h"

class BaseGrph;

// Time on a date axis that leaves out nights and weekends: days of business since a Monday long ago. The hours of
// business are those that clocks show, in summer too. On every other axis it is the value itself.
class OpenTime {
public:
    OpenTime() = default;
    OpenTime(const BusinessHours& hours, const DateAxisSettings& dates);
    explicit OpenTime(const BaseGrph& chart); // of its bottom X axis

    // Never falls: an evening or a weekend is the moment of the next opening.
    double At(double dDate) const { return m_bOn ? CountDays(dDate) : dDate; }
    double DateAt(double dTime) const; // the way back; a closing is the next opening
    bool   IsOpen(double dDate) const; // opening and closing included
    double DayLength() const { return m_dLength; }
    bool   LeavesOut() const { return m_bOn; } // anything at all

private:
    double CountDays(double dDate) const;
    bool   IsSummer(double dDate) const;
    double ClockAt(double dDate) const;

    bool   m_bOn = false;
    const DateAxisSettings* m_pDates = nullptr;
    double m_dMonday = 0;               // serial day
    double m_dOpens = 0, m_dLength = 1; // parts of a day
    double m_dPrecision = 0;            // of the data, as a part of their values
};
