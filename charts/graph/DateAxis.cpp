#include "axes/AutoDates.h"
#include "axes/AxisPens.h"
#include "axes/AxisPlaces.h"
#include "axes/DateAxisFrame.h"
#include "axes/SerialDate.h"
#include "charts/graph/Graph.h"
#include "core/Arithmetic.h"
#include "core/Notifications.h"
#include "include/cqplot.h"
#include "render/Fonts.h"
#include "render/TextOutput.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace {

// Days from label to label, weekends and holidays left out.
constexpr double kSpans[] = {5300, 2650, 1325, 530, 265, 66.25, 22, 5, 1, 0.125, 0.125, 1 / 12.0, 1 / 24.0, 1 / 48.0, 1 / 96.0, 1 / 288.0, 1 / 1440.0};

constexpr int kMinutes = 1440; // of a day

// What one point brings to the axis.
struct DateTick {
    bool bLabel = false;
    bool bLine = false; // a grid line, not only a tick
    int  nMark = -1;    // style of a coarser date that begins here
    bool bNewMonth = false;
};

// Dates below a graph whose points are days, weeks, months or moments of trading days.
class DateAxis : DateAxisFrame {
public:
    DateAxis(Graph& graph, int nPass, bool bMeasure)
        : DateAxisFrame(graph, nPass, bMeasure, graph.m_TextSizes.bLabelsVertical),
          m_start(DecipherSerialDate(graph.m_BusinessHours.dStart + (graph.m_BusinessHours.dStart < 1 ? 35000 : 0), 1)), m_dStep(m_settings.nAutoStep),
          m_nPerDay(m_settings.nAutoPerDay), m_bAnyStart(!m_start.nHour && !m_start.nMinute && !(m_dStep > 0 && m_dStep * m_nPerDay >= kMinutes))
    {
        UseHalfDays();
        if (m_settings.nAutoStep >= 0) ReadDays();
    }

    int Draw()
    {
        const NCUIntArray& points = *m_chart.m_pPointsShown;
        if (!m_hDC || !std::any_of(points.begin(), points.end(), [&](unsigned point) { return HasDate(int(point)); })) return 0;
        const std::optional<int> own = FindOwnLevel();
        m_nLevel = own ? *own : ChooseLevel();
        m_nDayWidth = m_nLevel > kDay ? WidestDay() : 0;
        if (own && !m_nEscapement) FitFont();
        if (m_bMeasure) return MeasureLabels();

        if (m_nPass != kBehindData) {
            m_chart.m_HotSpots.aPointLabels.RemoveAll();
            AddAxisHotSpot();
        }
        SetColors();
        AxisPens pens(m_chart, m_hDC);
        const CSelected<HFONT> font = SelectFont(m_nEscapement);
        struct Label {
            int n, left, right;
            bool bMarked;
            std::wstring text;
        };
        std::vector<Label> labels;
        const int gap = own ? 0 : m_nWidth / 2; // each point's own text fits already
        ForEachTick([&](int n, const DateTick& tick) {
            DrawLine(pens, n, tick);
            if (m_nPass == kBehindData || !tick.bLabel || !HasLabels()) return;
            const std::wstring text = LabelOf(n, tick);
            const int width = WidthOf(text), left = KeepInPicture(m_chart, XOf(n) - width / 2, width);
            const auto meetsLast = [&] { return !m_nEscapement && !labels.empty() && left < labels.back().right + gap; };
            while (tick.nMark >= 0 && meetsLast() && !labels.back().bMarked) labels.pop_back(); // a new day matters more than an hour
            if (!meetsLast()) labels.push_back({n, left, left + width, tick.nMark >= 0, text});
        });
        for (const Label& label : labels) {
            const RECT rc = DrawLabel(XOf(label.n), label.text);
            if (m_chart.m_HotSpots.bPointLabels) m_chart.AddAxisLabelHotSpot(rc, CQHS_XAXISLABEL, 0, m_chart.m_XData.GetAt(PointAt(label.n)));
        }
        if (HasSecondRow() && m_nPass != kBehindData) DrawSecondRow();
        if (m_settings.nLabelMode == 0 && m_nPass != kBehindData && HasLabels()) DrawContext();
        return 1;
    }

private:
    bool IsIntraday() const { return m_dStep > 0; }
    bool IsWeekly() const { return m_settings.nAutoStep == -2; }
    bool IsMonthly() const { return m_settings.nAutoStep == -3; }
    bool HasSecondRow() const { return m_settings.nLabelMode == 2; }
    double PointWidth() const { return m_chart.m_XScale.dScale; }
    int Letter() const { return std::max(m_nText, m_nWidth); }

    // What the host doesn't tell of its days is found in its dates, and so are steps of less than a minute.
    void ReadDays()
    {
        const DataColumn& dates = m_chart.m_XData;
        if (m_dStep > 0 && !dates.bUseDoubles) return; // these are some minutes off
        double before = 0, minutes = 0, first = kMinutes, last = 0;
        int days = 0, steps = 0; // from point to point of one day
        for (int n = 0; n < dates.GetSize(); ++n) {
            constexpr double rounding = 1e-8;
            const double date = dates.GetAt(n) + rounding, minute = (date - std::floor(date)) * kMinutes;
            if (!(date >= 1)) continue;
            const bool sameDay = std::floor(date) == std::floor(before);
            ++(sameDay ? steps : days);
            if (sameDay) minutes += (date - before) * kMinutes;
            first = std::min(first, minute);
            last = std::max(last, minute);
            before = date;
        }
        const bool found = steps >= days && minutes > 0 && (m_dStep == 0 || minutes / steps < 0.5);
        if (found) {
            m_dStep = minutes / steps;
            m_dNextMinute = std::max(m_dStep - 0.01, 1.0);
        }
        if (m_bAnyStart && first < kMinutes) m_start = DecipherSerialDate(35000 + first / kMinutes, 1);
        if (IsIntraday() && (found || m_nPerDay <= 0)) m_nPerDay = ToInt((last - m_start.nHour * 60 - m_start.nMinute) / m_dStep) + 1;
    }

    // ---- how fine

    double PointsPerStep(int nLevel) const
    {
        const double span = kSpans[nLevel];
        if (IsWeekly()) return span / 5;
        if (IsMonthly()) return span / 22;
        if (!IsIntraday()) return span;
        const double perDay = std::max(m_nPerDay, 1);
        return span >= 1 ? perDay * span : std::min(span * kMinutes / m_dStep, perDay);
    }

    int LeastDistance(int nLevel) const
    {
        if (m_nEscapement) return 2 * m_nWidth;
        if (HasSecondRow()) return (nLevel >= kDay && nLevel <= kHour ? 3 : 6) * Letter();
        if (m_settings.nMonthNames == 1 && (nLevel == kQuarter || nLevel == kMonth)) return 4 * Letter();
        if (m_settings.nDayNames && (nLevel == kWeek || nLevel == kDay)) return (m_settings.nDayNames == 1 ? 5 : 3) * Letter();
        return (m_settings.nClock > 0 && nLevel > kDay ? 6 : 8) * Letter();
    }

    // The level of the points themselves, where each has room for a label.
    std::optional<int> FindOwnLevel() const
    {
        if ((m_nEscapement ? 2 * m_nWidth : 6 * Letter()) > ToInt(PointWidth())) return std::nullopt;
        return IsIntraday() ? kMinute : IsMonthly() ? kMonth : IsWeekly() ? kWeek : kDay;
    }

    // Some texts are a little wider than that room.
    void FitFont()
    {
        ForEachTick([&](int n, const DateTick& tick) {
            if (tick.bLabel) FitFontToWidth(m_chart, m_nHeight, m_nWidth, ToInt(PointWidth()) - m_nText / 2, TextOf(n, tick), 0, m_chart.Look().LabelFont);
        });
    }

    int ChooseLevel() const
    {
        const auto fits = [&](int nLevel) {
            constexpr DateTimeFields wide{.nMonth = 9, .nDay = 25, .nYear = 124, .nHour = 22, .nMinute = 58};
            const int text = m_nEscapement ? 0 : WidthOf(m_chart.FormatDateLabel(nLevel, wide, m_settings.nLabelMode <= 1)) + m_nWidth / 2;
            return std::max(LeastDistance(nLevel), text) < ToInt(PointsPerStep(nLevel) * PointWidth());
        };
        int level = IsIntraday() ? int(kMinute) : int(kDay);
        while (level > 0 && !fits(level)) --level;
        return HasSecondRow() && level >= kNoon && level <= kThreeHours ? int(kDay) : level;
    }

    // ---- which points

    int PointAt(int n) const { return int(m_chart.m_pPointsShown->GetAt(n)); }
    bool HasDate(int nPoint) const { return m_chart.m_XData.GetAt(nPoint) >= 1; }
    DateTimeFields DateOf(int nPoint) const { return DecipherSerialDate(DateOfPoint(m_chart, nPoint), m_settings.nMode); }
    DateTimeFields FirstDate() const { return DateFrom(0, 1); }
    DateTimeFields LastDate() const { return DateFrom(m_chart.m_pPointsShown->GetSize() - 1, -1); }

    // Ends also where a host has taken the dates away when it was asked for a label.
    DateTimeFields DateFrom(int n, int nStep) const
    {
        const int count = m_chart.m_pPointsShown->GetSize();
        while (n + nStep >= 0 && n + nStep < count && !HasDate(PointAt(n))) n += nStep;
        return DateOf(PointAt(n));
    }

    static bool OnSameDay(const DateTimeFields& a, const DateTimeFields& b) { return a.nDay == b.nDay && a.nMonth == b.nMonth && a.nYear == b.nYear; }

    bool StartsDay(const DateTimeFields& date, const std::optional<DateTimeFields>& before) const
    {
        if (IsWeekly() || IsMonthly()) return true;
        return m_bAnyStart ? !before || !OnSameDay(date, *before) : date.nHour == m_start.nHour && date.nMinute == m_start.nMinute;
    }

    template <class Visit> void ForEachTick(Visit visit) const
    {
        const NCUIntArray& points = *m_chart.m_pPointsShown;
        std::optional<DateTimeFields> before;
        int januaries = 0, weekMonth = 0;
        if (const int first = int(points.GetAt(0)); first > 0 && HasDate(first - 1)) before = DateOf(first - 1);
        for (int n = 0; n < points.GetSize(); ++n) {
            if (!HasDate(PointAt(n))) continue;
            const DateTimeFields date = DateOf(PointAt(n));
            if (before && OnSameDay(date, *before) && date.nHour == before->nHour && date.nMinute == before->nMinute) continue; // texts tell minutes at best
            const DateTick tick = m_nLevel == kWeek ? JudgeWeek(date, before, weekMonth) : JudgePoint(date, before, januaries);
            if (tick.bLabel || tick.bLine) visit(n, tick);
            before = date;
        }
    }

    DateTick JudgePoint(const DateTimeFields& date, const std::optional<DateTimeFields>& before, int& nJanuaries) const
    {
        const bool newMonth = before ? date.nMonth != before->nMonth : date.nDay <= 7;
        const bool dayStart = StartsDay(date, before);
        if (m_nLevel <= kYear) {
            constexpr int kYears[] = {20, 10, 5, 2, 1};
            if (!newMonth || date.nMonth != 1 || !dayStart) return {};
            const bool due = nJanuaries == 0;
            nJanuaries = (nJanuaries + 1) % kYears[m_nLevel];
            return {due, due, -1, true};
        }
        if (m_nLevel <= kMonth) {
            const bool due = newMonth && dayStart && (m_nLevel == kMonth || date.nMonth % 3 == 1) && (!IsWeekly() || date.nDay <= 7);
            return {due, due, due && date.nMonth == 1 ? int(kYear) : -1, due};
        }
        if (dayStart) return {true, true, m_nLevel > kDay ? int(kDay) : newMonth && before ? int(kMonth) : -1, newMonth};
        return m_nLevel > kDay ? JudgeTime(date, before) : DateTick{};
    }

    // A week begins with a tick. The first one of a month has a line and names the month, unless there
    // is a row for months, where the month begins on its own day.
    DateTick JudgeWeek(const DateTimeFields& date, const std::optional<DateTimeFields>& before, int& nWeekMonth) const
    {
        if (IsWeekly() || IsMonthly()) return {true, date.nDay <= 7, date.nDay <= 7 ? int(kMonth) : -1, date.nDay <= 7};
        const int weekday = DayOfWeek(date);
        const bool newWeek = (before ? weekday < DayOfWeek(*before) : weekday == 1) && StartsDay(date, before);
        const int weekMonth = newWeek ? std::exchange(nWeekMonth, date.nMonth) : date.nMonth;
        const bool newMonth = HasSecondRow() ? before && date.nMonth != before->nMonth : weekMonth ? date.nMonth != weekMonth : date.nDay <= 7;
        if (!newWeek && !newMonth) return {};
        return {newWeek, newMonth, newMonth ? int(kMonth) : -1, newMonth};
    }

    // What stands where a day begins
    int WidestDay() const
    {
        int widest = 0;
        DateTimeFields date = m_start;
        for (date.nDay = 22; date.nDay < 29; ++date.nDay)
            widest = std::max(widest, WidthOf(m_chart.FormatDateLabel(HasSecondRow() ? m_nLevel : int(kDay), date, m_settings.nLabelMode <= 1)));
        return widest;
    }

    // Times of a day keep clear of the labels of both its ends.
    DateTick JudgeTime(const DateTimeFields& date, const std::optional<DateTimeFields>& before) const
    {
        constexpr struct {
            int nPeriod, nFirst; // minutes
        } kTimes[] = {{1440, 720}, {360, 0}, {180, 120}, {60, 0}, {30, 0}, {15, 0}, {5, 0}, {1, 0}};
        const auto [period, first] = kTimes[m_nLevel - kNoon];
        const int minute = date.nHour * 60 + date.nMinute;
        const auto periodOf = [&](int nMinute) { return (nMinute + period - first) / period; };
        const bool counted = before && OnSameDay(date, *before) && periodOf(before->nHour * 60 + before->nMinute) == periodOf(minute); // by the point before
        const bool due = !counted && (minute + period - first) % period < m_dNextMinute && (m_nLevel != kSixHours || date.nHour > 0);
        if (!due || !IsIntraday()) return {};
        const int room = m_nEscapement ? 2 * m_nWidth : (m_nDayWidth + WidthOf(m_chart.FormatDateLabel(StyleOfTime(date), date, false)) + m_nWidth) / 2;
        const double points = double(minute - m_start.nHour * 60 - m_start.nMinute) / m_dStep;
        const bool clear = ToInt(points * PointWidth()) > room && ToInt((m_nPerDay - points) * PointWidth()) > room;
        return {clear, clear, -1, false};
    }

    // ---- labels

    int StyleOfTime(const DateTimeFields& date) const { return m_nLevel > kDay && date.nMinute ? std::max(m_nLevel, int(kMinute)) : m_nLevel; }

    std::wstring TextOf(int n, const DateTick& tick) const
    {
        const DateTimeFields date = DateOf(PointAt(n));
        const int style = tick.nMark < 0 ? StyleOfTime(date) : HasSecondRow() ? m_nLevel : tick.nMark;
        return m_chart.FormatDateLabel(style, date, m_settings.nLabelMode <= 1);
    }

    std::wstring LabelOf(int n, const DateTick& tick) const
    {
        const int point = PointAt(n);
        std::wstring text = TextOf(n, tick);
        if (m_chart.m_XAxis.bLabelRequest) RequestLabel(m_chart, int(AxisKind::X), 0, DateOfPoint(m_chart, point), text);
        return text;
    }

    int MeasureLabels() const
    {
        int widest = 0;
        ForEachTick([&](int n, const DateTick& tick) {
            if (tick.bLabel) widest = std::max(widest, WidthOf(LabelOf(n, tick)));
        });
        return Scale(widest, m_chart.m_Picture.fPixelAspect);
    }

    int XOf(int n) const { return ToInt(m_chart.m_rcPlot.left + (n + 1 - m_chart.m_XScale.dMin) * PointWidth()); }

    // ---- lines

    void DrawLine(AxisPens& pens, int n, const DateTick& tick)
    {
        const RECT& plot = m_chart.m_rcPlot;
        const int text = m_chart.m_TextSizes.nTextHeight, x = XOf(n);
        const bool marked = HasSecondRow() && tick.nMark >= 0;
        const bool grid = tick.bLine && (marked || m_chart.HasXGrid());
        int top = plot.bottom, bottom = plot.bottom;
        if (m_nPass != kOverData && grid)
            top = m_chart.m_aYScale[AxisPos{0}].rcBand.top + (marked && !m_nEscapement ? m_nHeight : 0);
        else if (m_nPass != kOverData && m_chart.m_XAxis.nTickMarks != kTicksOutside)
            top -= text / 2;
        if (m_nPass != kBehindData && HasLabels()) bottom += text / 2;
        if (top == bottom) return;
        pens.Select(grid && m_nPass != kOverData ? AxisPens::Grid : AxisPens::Tick);
        m_chart.DrawGridLineWithGaps(m_hDC, x, top, bottom);
    }

    // ---- coarser dates, in the plot or beside the axis

    std::wstring Part(int nStyle, const DateTimeFields& date) const { return m_chart.FormatDateLabel(nStyle, date, false); }

    static void Extend(std::wstring& text, const std::wstring& part)
    {
        if (!part.empty() && text.find(part) == text.npos) text += (text.empty() ? L"" : L" ") + part;
    }

    // The first label names all that the points have in common.
    void DrawSecondRow()
    {
        const NCUIntArray& points = *m_chart.m_pPointsShown;
        const DateTimeFields from = FirstDate(), to = LastDate();
        const bool oneYear = from.nYear == to.nYear, oneMonth = oneYear && from.nMonth == to.nMonth, oneDay = oneMonth && from.nDay == to.nDay;
        const auto complete = [&](std::wstring text, const DateTimeFields& date, bool newMonth) {
            if ((oneMonth || newMonth) && m_settings.nMonthNames != 2) Extend(text, Part(kMonth, date));
            if ((oneDay && m_settings.nDayNames != 3) || (oneYear && m_settings.nYears != 2)) Extend(text, Part(kYear, date));
            return text;
        };
        bool first = true;
        ForEachTick([&](int n, const DateTick& tick) {
            if (tick.nMark < 0 || !HasLabels()) return;
            const DateTimeFields date = DateOf(int(points.GetAt(n)));
            std::wstring text = Part(tick.nMark, date);
            if (std::exchange(first, false) || (tick.bNewMonth && tick.nMark == kDay)) text = complete(text, date, tick.bNewMonth);
            DrawInPlot(XOf(n), text);
        });
        if (first && HasLabels()) DrawInPlot(m_chart.m_rcPlot.left, complete(m_nLevel > kDay ? Part(kDay, from) : std::wstring(), from, true));
    }

    void DrawInPlot(int x, const std::wstring& text)
    {
        const CSelected<HFONT> font = SelectFont(0);
        const RECT& plot = m_chart.m_rcPlot;
        const int half = WidthOf(text) / 2, margin = m_nText / 4, labels = MeasureInsideLabels(m_chart, AxisPos{0});
        const int y = m_chart.m_aYScale[AxisPos{0}].rcBand.top + m_chart.m_TextSizes.nTextHeight / 4;
        SetTextAlign(m_hDC, TA_CENTER | TA_TOP);
        Write(std::clamp(x, std::min(int(plot.left) + labels + margin + half, int(plot.right)), std::max(int(plot.right) - margin - half, int(plot.left) + labels + margin + half)), y, text);
    }

    // Left of the axis: day, month and year of the first label, as far as it doesn't tell them.
    // Where the axis begins in another month or year, that stands there.
    void DrawContext()
    {
        if (m_nLevel <= kYear) return;
        std::optional<DateTimeFields> first;
        int shown = -1;
        ForEachTick([&](int n, const DateTick& tick) {
            if (first || !tick.bLabel) return;
            first = DateOf(int(m_chart.m_pPointsShown->GetAt(n)));
            shown = tick.nMark;
        });
        if (!first || shown == kYear) return;
        std::vector<std::wstring> lines;
        if (m_nLevel >= kSixHours && shown != kDay) lines.push_back(m_chart.FormatDateLabel(kDay, *first, true));
        const DateTimeFields begin = FirstDate();
        const bool named = (m_nLevel <= kMonth || shown == kMonth) && begin.nYear == first->nYear;
        lines.push_back((named ? std::wstring() : Part(kMonth, begin) + L' ') + Part(kYear, begin));

        const CSelected<HFONT> font = SelectFont(0);
        SetTextAlign(m_hDC, TA_RIGHT | TA_TOP);
        const EdgeRooms& room = m_chart.m_Rooms.Bottom;
        const int below = int(m_chart.m_rcPlot.bottom) + room.nGap / 2 + (m_nEscapement ? room.nLabels : m_nHeight);
        if (lines.size() > 1 && below + 2 * m_nHeight > m_chart.m_Picture.nLogicalHeight) lines = {lines[0] + L' ' + lines[1]}; // off the labels
        int y = std::min(below, m_chart.m_Picture.nLogicalHeight - int(lines.size()) * m_nHeight);
        for (const std::wstring& line : lines) {
            const int end = std::max(int(m_chart.m_rcPlot.left) - 2 * m_nText, WidthOf(line) + m_nText / 2);
            Write(end, y, line);
            m_chart.m_Rooms.nDateEnd = std::max(m_chart.m_Rooms.nDateEnd, end);
            y += m_nHeight;
        }
    }

    DateTimeFields m_start; // of a trading day
    double m_dStep;         // minutes from point to point, if that is less than a day
    int m_nPerDay;          // points
    double m_dNextMinute = 1; // up to here after a full hour the next point stands for it
    const bool m_bAnyStart; // days begin with their first points
    int m_nLevel = 0, m_nDayWidth = 0;
};

} // namespace

int Graph::DrawDateAxis(int nPass, bool bMeasure, bool /*bTop*/)
{
    return DateAxis(*this, nPass, bMeasure).Draw();
}
