#include "axes/AutoDates.h"

#include "axes/BaseGrph.h"
#include "axes/SerialDate.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <optional>

namespace {

enum AutoDateStep { Monthly = -3, Weekly = -2, Daily = -1 }; // above 0: minutes

class AutoDates {
public:
    explicit AutoDates(BaseGrph& chart) : m_dates(chart.m_DateAxis), m_dTime(std::modf(chart.m_BusinessHours.dStart, &m_dDay))
    {
        const double perDay = double(m_dates.nAutoStep) * m_dates.nAutoPerDay;
        if (m_dates.nAutoStep < 0) m_dTime = 0;
        m_bPartialDay = m_dates.nAutoStep > 0 && m_dTime > double(1e-6f) && perDay == 1440;
    }

    double Next()
    {
        if (m_dates.nAutoStep == Daily || m_dates.nAutoStep == Monthly) m_dDate = m_dDay + m_dTime;
        if (m_dates.nAutoStep == Weekly) m_dDate = m_dDay + m_dTime + 7.0 * m_nOnDay;
        if (m_dates.nAutoStep > 0) m_dDate = m_dDay + m_dTime + double(m_nOnDay) * m_dates.nAutoStep / 60 / 24;
        ++m_nOnDay;
        Advance();
        return m_dDate;
    }

    double TimeOfDay() const { return m_dTime; }

private:
    void Advance()
    {
        if (m_dates.nAutoStep == Daily) StartNextDay();
        if (m_dates.nAutoStep == Monthly) StartNextMonth();
        if (m_dates.nAutoStep <= 0) return;
        // A first day that starts late ends at midnight; the others are full ones.
        if (m_bPartialDay && std::floor(m_dDay + m_dTime + double(m_nOnDay) * m_dates.nAutoStep / 1440 + 5e-7) > m_dDay) {
            m_bPartialDay = false;
            m_dTime = 0;
            StartNextDay();
        } else if (m_nOnDay >= m_dates.nAutoPerDay) {
            StartNextDay();
        }
    }

    void StartNextDay()
    {
        const int weekday = m_dates.bAutoSkipWeekends ? DecipherSerialDate(m_dDay, m_dates.nMode).nDayOfWeek : 0;
        m_dDay += weekday == 5 ? 3 : weekday == 6 ? 2 : 1;
        m_nOnDay = 0;
    }

    void StartNextMonth()
    {
        DateTimeFields date = DecipherSerialDate(m_dDate, m_dates.nMode);
        if (++date.nMonth > 12) {
            date.nMonth = 1;
            ++date.nYear;
        }
        m_dDay = std::floor(CreateSerialDate(date, m_dates.nMode));
    }

    const DateAxisSettings& m_dates;
    double m_dDay, m_dTime;
    double m_dDate = 0;
    int    m_nOnDay = 0; // dates made on this day
    bool   m_bPartialDay;
};

// Dates that have been made a step apart and kept as floats, which are some minutes off.
class RoughDates {
public:
    explicit RoughDates(const BaseGrph& chart)
        : m_first(chart.m_XData.aFloats.begin()), m_end(chart.m_XData.aFloats.end()), m_dStep(chart.m_DateAxis.nAutoStep * kMinute),
          m_nOpening(ToInt(std::round(chart.m_BusinessHours.dStart / kMinute)) % kMinutes)
    {
    }

    double Find(int nPoint) const
    {
        const float* const point = m_first + nPoint;
        const double day = std::floor(*point);
        const float* const onDay = std::lower_bound(m_first, point, float(day));
        if (const std::optional<int> start = FindStart(onDay, day)) {
            const double date = day + *start * kMinute + double(point - onDay) * m_dStep;
            if (float(date) == *point) return date;
        }
        const double opening = day + m_nOpening * kMinute;
        return opening + std::round((*point - opening) / m_dStep) * m_dStep;
    }

private:
    // The minute from which all dates of a day follow: the opening, or the roundest one.
    std::optional<int> FindStart(const float* onDay, double day) const
    {
        constexpr int farthest = 3;
        const int about = ToInt(std::round((*onDay - day) / kMinute));
        std::optional<int> found;
        int roundest = 0;
        for (int minute = about - farthest; minute <= about + farthest; ++minute) {
            const int roundness = minute == m_nOpening ? kMinutes : std::gcd(minute, 60);
            if (roundness <= roundest || !Fits(onDay, day, minute)) continue;
            roundest = roundness;
            found = minute;
        }
        return found;
    }

    bool Fits(const float* onDay, double day, int nMinute) const
    {
        constexpr int enough = 45; // minutes until the roundings repeat
        for (int n = 0; n < enough && onDay + n < m_end && onDay[n] < day + 1; ++n)
            if (float(day + nMinute * kMinute + n * m_dStep) != onDay[n]) return false;
        return true;
    }

    static constexpr int kMinutes = 1440;
    static constexpr double kMinute = 1.0 / kMinutes;

    const float *const m_first, *const m_end;
    const double m_dStep;
    const int m_nOpening; // minute of the day
};

} // namespace

double DateOfPoint(const BaseGrph& chart, int nPoint)
{
    const DataColumn& dates = chart.m_XData;
    const double date = dates.GetAt(nPoint);
    return !dates.bUseDoubles && chart.m_DateAxis.nAutoStep > 0 && date >= 1 ? RoughDates(chart).Find(nPoint) : date;
}

void MakeAutoDates(BaseGrph& chart)
{
    if (!chart.IsType(CQO_GRAPH) || !chart.m_DateAxis.nMode || chart.m_XData.GetSize()) return;
    AutoDates dates(chart);
    chart.m_XData.SetSize(chart.m_nPoints);
    for (int point = 0; point < chart.m_nPoints; ++point) chart.m_XData.SetAt(point, dates.Next());
    chart.m_BusinessHours.dStart = dates.TimeOfDay();
}
