#include "axes/OpenTime.h"

#include "axes/BaseGrph.h"
#include "axes/DaylightSaving.h"
#include "axes/SerialDate.h"
#include "include/cqplot.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace {

constexpr double kWeek = 7, kWorkingDays = 5;
constexpr double kHour = 1 / 24.0;
constexpr double kMoment = 1e-6; // a host's fraction of a day may be as far from the time it means

double DaysSince(double dMonday, double dDay) // 0 Monday .. 6 Sunday
{
    const double days = std::fmod(dDay - dMonday, kWeek);
    return days < 0 ? days + kWeek : days;
}

} // namespace

OpenTime::OpenTime(const BusinessHours& hours, const DateAxisSettings& dates)
    : m_bOn(hours.bOn != 0), m_pDates(&dates), m_dMonday(dates.nMode == 2 ? -6 : -5), m_dOpens(hours.dOpens), m_dLength(hours.dCloses - hours.dOpens)
{
}

OpenTime::OpenTime(const BaseGrph& chart)
{
    if (chart.IsType(CQO_SGRAPH) && chart.m_DateAxis.nMode && !chart.m_bPointXAxis && !chart.m_bHistogramMode)
        *this = OpenTime(chart.m_BusinessHours, chart.m_DateAxis);
    if (!chart.m_XData.bUseDoubles) m_dPrecision = std::numeric_limits<float>::epsilon() / 2; // minutes of a date
}

bool OpenTime::IsSummer(double dDate) const
{
    return m_pDates->bDaylightSaving && IsDaylightSavingTime(DecipherSerialDate(dDate, m_pDates->nMode), *m_pDates);
}

double OpenTime::ClockAt(double dDate) const
{
    return IsSummer(dDate) ? dDate + kHour : dDate;
}

double OpenTime::CountDays(double dDate) const
{
    if (!std::isfinite(dDate)) return dDate;
    const double clock = ClockAt(dDate), day = std::floor(clock), weekday = DaysSince(m_dMonday, day);
    const double days = (day - m_dMonday - weekday) / kWeek * kWorkingDays + std::min(weekday, kWorkingDays);
    const double time = weekday < kWorkingDays ? std::max(clock - day - m_dOpens, 0.0) : 0;
    return std::min(days * m_dLength + time, (days + 1) * m_dLength); // exactly the next opening
}

double OpenTime::DateAt(double dTime) const
{
    if (!m_bOn || !std::isfinite(dTime)) return dTime;
    const double days = std::floor((dTime + kMoment) / m_dLength), weeks = std::floor(days / kWorkingDays);
    const double clock = m_dMonday + weeks * kWeek + (days - weeks * kWorkingDays) + m_dOpens + std::max(dTime - days * m_dLength, 0.0);
    return IsSummer(clock - kHour) ? clock - kHour : clock;
}

bool OpenTime::IsOpen(double dDate) const
{
    if (!m_bOn) return true;
    const double clock = ClockAt(dDate), day = std::floor(clock), time = clock - day - m_dOpens, tolerance = std::max(kMoment, std::abs(dDate) * m_dPrecision);
    return DaysSince(m_dMonday, day) < kWorkingDays && time >= -tolerance && time <= m_dLength + tolerance;
}
