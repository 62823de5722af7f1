#include "axes/BaseGrph.h"
#include "axes/DaylightSaving.h"
#include "axes/NumberText.h"
#include "axes/SerialDate.h"
#include "core/Module.h"
#include "include/cqplot.h"

namespace {

constexpr double kHour = 0.0416666679084301; // a little more than an hour, never a little less
constexpr UINT kMonthNames = 62057, kDayNames = 62058; // three letters each

std::wstring TwoDigits(int n)
{
    return (n < 10 ? L"0" : L"") + std::to_wstring(n);
}

std::wstring Name(UINT nTable, int nIndex, int nLetters)
{
    const std::wstring names = App().LoadText(nTable);
    const std::size_t at = std::size_t(nIndex) * 3;
    return at < names.size() ? names.substr(at, std::size_t(nLetters)) : std::wstring();
}

std::wstring Joined(const std::wstring& first, const std::wstring& second)
{
    return first.empty() || second.empty() ? first + second : first + L' ' + second;
}

// The texts of a date axis. The finer its steps, the finer the part of the date that a label shows;
// at midnight it shows the day.
class DateLabel {
public:
    DateLabel(const BaseGrph& chart, const DateTimeFields& date) : m_chart(chart), m_settings(chart.m_DateAxis), m_regional(chart.m_Regional), m_date(date) {}

    std::wstring Year() const
    {
        const std::wstring year = std::to_wstring(m_date.nYear + 1900);
        return m_settings.nYears == 1 && year.size() >= 4 ? year.substr(2, 2) : year;
    }

    std::wstring Month(bool bFull) const
    {
        const std::wstring name = Name(kMonthNames, m_date.nMonth - 1, m_settings.nMonthNames == 1 ? 1 : 3);
        return bFull && m_date.nMonth == 1 && m_settings.nYears != 2 ? name + L' ' + Year() : name;
    }

    std::wstring Day(bool bFull) const
    {
        if (!bFull) return std::to_wstring(m_date.nDay);
        const int names = m_settings.nDayNames;
        const std::wstring name = DayName(names == 1 || names == 3);
        if (m_regional.iTime != 1 && names == 3) return L' ' + name; // the letter alone
        return DayWithName(name);
    }

    std::wstring Hour() const
    {
        const bool startsDay = m_date.nHour == 0 || (m_chart.m_BusinessHours.bOn && m_date.nHour == m_chart.m_BusinessHours.nStartHour &&
                                                     m_date.nMinute == m_chart.m_BusinessHours.nStartMinute);
        if (startsDay && m_settings.nLabelMode != 2) return Day(true);
        if (m_regional.iTime || m_settings.nClock == 2) return std::to_wstring(m_date.nHour) + m_regional.sTime + TwoDigits(m_date.nMinute);
        const std::wstring hour = std::to_wstring(m_date.nHour > 12 ? m_date.nHour - 12 : m_date.nHour);
        if (m_settings.nLabelMode == 2 || m_settings.nClock == 1) return hour;
        return hour + (m_date.nHour >= 12 ? m_regional.s2359 : m_regional.s1159);
    }

    std::wstring Time(bool bSeconds, bool bFraction) const
    {
        const bool midnight = !m_date.nHour && !m_date.nMinute && !(bSeconds && m_date.nSecond);
        if (midnight && m_settings.nLabelMode != 2) return DayWithName(DayName(m_settings.nDayNames == 1));
        std::wstring text = std::to_wstring(m_date.nHour > 12 && HasHalfDayClock() ? m_date.nHour - 12 : m_date.nHour);
        text += m_regional.sTime + TwoDigits(m_date.nMinute);
        if (bSeconds) text += m_regional.sTime + TwoDigits(m_date.nSecond);
        if (bFraction) text += m_regional.sDecimal + FixedText(m_date.nMilliseconds / 1000.0, std::max(m_chart.m_nLabelDecimals, 1)).substr(2);
        return text;
    }

private:
    std::wstring DayName(bool bOneLetter) const
    {
        return m_settings.nDayNames == 2 ? std::wstring() : Name(kDayNames, DayOfWeek(m_date), bOneLetter ? 1 : 3);
    }

    std::wstring DayWithName(const std::wstring& name) const
    {
        const std::wstring day = std::to_wstring(m_date.nDay);
        return m_regional.iTime == 1 ? Joined(name, day) : Joined(day, name);
    }

    bool HasHalfDayClock() const
    {
        if (m_settings.nClock) return m_settings.nClock == 1;
        const bool dates = m_chart.IsType(CQO_GRAPH) ? m_settings.nMode != 0 : m_chart.IsType(CQO_SGRAPH) && m_chart.m_BusinessHours.bOn;
        return (dates || m_settings.nLabelMode == 2) && m_regional.iTime != 1;
    }

    const BaseGrph& m_chart;
    const DateAxisSettings& m_settings;
    const RegionalSettings& m_regional;
    const DateTimeFields& m_date;
};

} // namespace

bool BaseGrph::ApplyDaylightSavingTime(DateTimeFields& date) const
{
    if (!m_DateAxis.bDaylightSaving || !IsDaylightSavingTime(date, m_DateAxis)) return false;
    date = DecipherSerialDate(CreateSerialDate(date, m_DateAxis.nMode) + kHour, m_DateAxis.nMode);
    return true;
}

std::wstring BaseGrph::FormatDateTime(const DateTimeFields& date) const
{
    DateTimeFields shown = date;
    ApplyDaylightSavingTime(shown);

    const std::wstring month = std::to_wstring(shown.nMonth), day = std::to_wstring(shown.nDay), year = std::to_wstring(shown.nYear + 1900);
    const std::wstring separator = m_Regional.sDate;
    std::wstring text;
    if (m_Regional.iDate == 0) text = month + separator + day + separator + year;
    if (m_Regional.iDate == 1) text = day + separator + month + separator + year;
    if (m_Regional.iDate == 2) text = year + separator + month + separator + day;

    text += L' ' + (m_Regional.iTLZero ? TwoDigits(shown.nHour) : std::to_wstring(shown.nHour)) + m_Regional.sTime + TwoDigits(shown.nMinute);
    if (m_DateAxis.bSeconds) text += L':' + TwoDigits(shown.nSecond);
    if (m_DateAxis.bMilliseconds) text += m_Regional.sDecimal + std::to_wstring(1000 + shown.nMilliseconds).substr(1);
    return text;
}

std::wstring BaseGrph::FormatDateLabel(int nStyle, const DateTimeFields& date, bool bFull)
{
    DateTimeFields shown = date;
    ApplyDaylightSavingTime(shown);
    const DateLabel label(*this, shown);
    return nStyle <= 4  ? label.Year()
         : nStyle <= 6  ? label.Month(bFull)
         : nStyle <= 8  ? label.Day(bFull)
         : nStyle <= 12 ? label.Hour()
         : nStyle <= 16 ? label.Time(false, false)
         : nStyle <= 20 ? label.Time(true, false)
                        : label.Time(true, true);
}
