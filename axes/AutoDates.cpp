#include "axes/AutoDates.h"

#include "axes/BaseGrph.h"
#include "axes/SerialDate.h"
#include "include/cqplot.h"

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

} // namespace

void MakeAutoDates(BaseGrph& chart)
{
    if (!chart.IsType(CQO_GRAPH) || !chart.m_DateAxis.nMode || chart.m_XData.GetSize()) return;
    AutoDates dates(chart);
    chart.m_XData.SetSize(chart.m_nPoints);
    for (int point = 0; point < chart.m_nPoints; ++point) chart.m_XData.SetAt(point, dates.Next());
    chart.m_BusinessHours.dStart = dates.TimeOfDay();
}
