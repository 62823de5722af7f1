#include "axes/AxisMap.h"
#include "axes/AxisPens.h"
#include "axes/DateAxisFrame.h"
#include "axes/SerialDate.h"
#include "charts/sgraph/SGraph.h"
#include "core/Arithmetic.h"
#include "core/Notifications.h"
#include "include/cqplot.h"
#include "render/Fonts.h"
#include "render/TextOutput.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int kMostSteps = 100000; // of a walk; values that are no dates could need billions
constexpr std::size_t kMostMarks = 4000;
constexpr double kOneHour = 1 / 24.0f;
constexpr double kMoment = 1e-5; // about a second, less than the shortest night

// Dates below points that stand at their own moments.
class ValueDateAxis : DateAxisFrame {
public:
    ValueDateAxis(SGraph& graph, int nPass, bool bMeasure, bool bTop)
        : DateAxisFrame(graph, nPass, bMeasure, graph.m_nPointLabelOrientation.host != 0, bTop), m_hours(graph.m_BusinessHours), m_scale(graph.m_XScale),
          m_map(graph, AxisPos{0}, {}, false)
    {
        if (m_hours.bOn) UseHalfDays();
    }

    int Draw()
    {
        if (!m_hDC || !(m_scale.dMin >= 0)) return 0;
        ChooseSpacing();
        if (m_bMeasure) return MeasureLabels();

        AddAxisHotSpot();
        SetColors();
        AxisPens pens(m_chart, m_hDC);
        DrawTicks(pens);
        for (const Mark& mark : m_labels) DrawLine(pens, mark);
        if (m_nPass == kBehindData || !HasLabels() || m_labels.empty()) return 1;

        const std::wstring first = DrawLabels();
        if (m_settings.nLabelMode != 1 && !m_axis.IsTop() && m_axis.settings.nStyle != kUntitledAxis) DrawContext(m_labels.front(), first);
        return 1;
    }

private:
    struct Mark {
        double dSerial;
        double dOffset; // from the lower end of the axis, which may leave out hours
        int    x;
        DateTimeFields date;
    };

    // ---- the walk

    // Clocks are put forward while the axis goes on in winter time. The hours of business follow the clocks.
    std::pair<double, DateTimeFields> ToWinterTime(int nStep, double dSerial, const DateTimeFields& date) const
    {
        DateTimeFields shown = date, summer = date;
        if (nStep < (m_hours.bOn ? kHalfHour : kHour) && m_settings.bDaylightSaving && m_chart.ApplyDaylightSavingTime(summer)) {
            dSerial -= kOneHour;
            const int change = m_settings.DaylightStart.nHour;
            const DateTimeFields shifted = DecipherSerialDate(dSerial, m_settings.nMode);
            const bool atMidnight = (change == 0 || change == 24) && nStep <= kDay && shifted.nHour == 23 && shifted.nDay != date.nDay;
            if (!atMidnight) shown = shifted;
        }
        return {dSerial, shown};
    }

    Mark MarkAt(double dSerial, const DateTimeFields& shown) const
    {
        const double offset = m_map.ToOffsets({dSerial, 0}).x;
        return {dSerial, offset, ToInt(m_map.OffsetsToPicture({offset, 0}).x), shown};
    }

    std::vector<Mark> Walk(int nStep) const
    {
        std::vector<Mark> marks;
        const OpenTime& time = m_map.Time();
        DateTimeFields date = DecipherSerialDate(m_scale.dMin, m_settings.nMode);
        AlignDateToStep(nStep, date, m_hours);
        double serial = CreateSerialDate(date, m_settings.nMode);
        const double end = m_scale.dMax + (m_hours.bOn ? kOneHour : 0); // clocks may be so much ahead
        for (int steps = 0; serial <= end; ++steps) {
            if (steps == kMostSteps || marks.size() > kMostMarks) return {};
            const auto [moment, shown] = ToWinterTime(nStep, serial, date);
            const double opening = time.DateAt(time.At(moment));
            const bool closed = opening > moment + kMoment;
            if (closed && nStep > kHour && opening > moment + kOneHour) { // a weekend has many seconds
                date = DecipherSerialDate(opening, m_settings.nMode);
                AlignDateToStep(nStep, date, m_hours);
                serial = CreateSerialDate(date, m_settings.nMode);
                continue;
            }
            if ((closed ? opening : serial) > m_scale.dMin && (!closed || nStep <= kWeek)) { // weeks, months and years begin on their first open day
                const Mark mark = closed ? MarkAt(opening, DecipherSerialDate(opening, m_settings.nMode)) : MarkAt(moment, shown);
                if (mark.dOffset > m_scale.dExtent * (1 + 1e-9)) break;
                if (mark.dOffset > -kMoment) marks.push_back(mark);
            }
            const double next = AdvanceDateByStep(nStep, date, m_hours, m_settings.nMode);
            if (!(next > serial)) break;
            serial = next;
        }
        return marks;
    }

    // The finest spacing whose labels have room; where even the coarsest have none, some are left out.
    void ChooseSpacing()
    {
        const double day = m_map.Time().DayLength(), nights = std::max(m_scale.dExtent / day - 1, 0.0);
        double span = m_scale.dExtent + nights * (1 - day);
        int tried = -1;
        for (int n = 0; n < 200; ++n, span *= double(1.1f)) {
            m_spacing = FindDateSpacing(span, m_settings, m_hours);
            const int characters = m_nEscapement ? 2 : m_spacing.nCharacters;
            if (characters * m_nWidth > ToInt(m_spacing.dLabelDays * m_scale.dScale) || m_spacing.nLabel == tried) continue;
            tried = m_spacing.nLabel;
            m_chart.m_nLabelDecimals = m_spacing.nDecimals;
            m_labels = Walk(m_spacing.nLabel);
            if (!DoLabelsMeet()) return;
        }
        m_labels = Walk(m_spacing.nLabel);
        if (m_labels.empty()) return;
        const int room = m_nEscapement ? 2 * m_nWidth : (m_spacing.nCharacters + 1) * m_nWidth;
        const double distance = double(m_labels.back().x - m_labels.front().x) / double(std::max<std::size_t>(m_labels.size() - 1, 1));
        const std::size_t step = std::size_t(ToInt(std::ceil(room / std::max(distance, 0.001))));
        std::vector<Mark> kept;
        for (std::size_t at = 0; at < m_labels.size(); at += std::max<std::size_t>(step, 1)) kept.push_back(m_labels[at]);
        m_labels = std::move(kept);
    }

    bool DoLabelsMeet() const
    {
        int end = -kFarAway;
        for (const Mark& mark : m_labels) {
            const int width = m_nEscapement ? ToInt(m_nHeight / double(m_chart.m_Picture.fPixelAspect)) : WidthOf(TextOf(mark));
            const int left = m_nEscapement ? mark.x : KeepInPicture(m_chart, mark.x - width / 2, width);
            if (left < end) return true;
            end = left + width + (m_nEscapement ? 0 : m_nWidth / 2);
        }
        return false;
    }

    // ---- lines

    void DrawTicks(AxisPens& pens)
    {
        const int marks = m_axis.settings.nTickMarks, length = m_chart.m_TextSizes.nTextHeight / 3;
        if (marks == kLabelledTicksOnly || (m_nPass == kOverData && marks != kTicksOutside)) return;
        pens.Select(AxisPens::Tick);
        for (const Mark& mark : Walk(m_spacing.nTick)) {
            MoveToEx(m_hDC, mark.x, Down(marks ? length : -length), nullptr);
            LineTo(m_hDC, mark.x, m_nLine);
        }
    }

    void DrawLine(AxisPens& pens, const Mark& mark)
    {
        const int length = m_chart.m_TextSizes.nTextHeight / 2, own = m_axis.settings.nGridLines;
        const bool grid = own == kGridAlways || (own != kGridNever && !m_axis.IsTop() && m_chart.HasXGrid());
        if (m_nPass != kBehindData && HasLabels()) {
            pens.Select(AxisPens::Tick);
            MoveToEx(m_hDC, mark.x, m_nLine, nullptr);
            LineTo(m_hDC, mark.x, Down(length));
        }
        if (m_nPass == kOverData || (!grid && m_axis.settings.nTickMarks)) return;
        pens.Select(AxisPens::Grid);
        const int end = !grid ? Down(-length) : m_bAtTop ? int(m_chart.m_rcPlot.bottom) : int(m_chart.m_aYScale[AxisPos{0}].rcBand.top);
        m_chart.DrawGridLineWithGaps(m_hDC, mark.x, end, m_nLine);
    }

    // ---- texts

    std::wstring TextOf(const Mark& mark) const { return m_chart.FormatDateLabel(m_spacing.nLabel, mark.date, true); }

    std::wstring AskedTextOf(const Mark& mark)
    {
        std::wstring text = TextOf(mark);
        if (m_axis.settings.bLabelRequest) RequestLabel(m_chart, int(m_axis.kind), 0, mark.dSerial, text);
        return text;
    }

    int MeasureLabels()
    {
        int widest = 0;
        if (HasLabels())
            for (const Mark& mark : m_labels) widest = std::max(widest, WidthOf(AskedTextOf(mark) + L'X'));
        return Scale(widest, m_chart.m_Picture.fPixelAspect);
    }

    std::wstring DrawLabels()
    {
        const CSelected<HFONT> font = SelectFont(m_nEscapement);
        std::wstring first;
        for (const Mark& mark : m_labels) {
            const std::wstring text = AskedTextOf(mark);
            if (first.empty()) first = text;
            const RECT rc = DrawLabel(mark.x, text);
            if (m_chart.m_XAxis.bLabelHotSpots) m_chart.AddAxisLabelHotSpot(rc, CQHS_XAXISLABEL + m_bAtTop, 0, mark.dSerial);
        }
        return first;
    }

    // Beyond the labels, at the left: the day, month and year of the first one, as far as it doesn't tell them.
    // If that label stands further on and the axis begins in another month, the axis' own beginning is written there.
    void DrawContext(const Mark& mark, const std::wstring& label)
    {
        const auto tells = [&](const std::wstring& text) { return text.compare(0, label.size(), label) == 0; };
        const auto part = [&](int style, const DateTimeFields& date) { return m_chart.FormatDateLabel(style, date, style == kDay) + (style == kYear ? L"" : L" "); };
        bool day = m_spacing.nLabel > kNoon && !tells(part(kDay, mark.date)), month = !tells(part(kMonth, mark.date));
        const auto monthAndYear = [&](const DateTimeFields& date) { return (month ? part(kMonth, date) : std::wstring()) + part(kYear, date); };
        const bool year = m_spacing.nLabel > kYear && !tells(monthAndYear(mark.date));
        if (!day && !year) return;
        const auto textOf = [&](const DateTimeFields& date) { return (day ? part(kDay, date) : std::wstring()) + (year ? monthAndYear(date) : std::wstring()); };
        const auto start = [&] { return std::max(day ? 2 * m_nWidth : int(m_chart.m_rcPlot.left) - 2 * m_nText, 0); };

        std::wstring text = textOf(mark.date);
        const DateTimeFields begin = DecipherSerialDate(m_scale.dMin, m_settings.nMode);
        if (textOf(begin) != text && mark.x - WidthOf(label) / 2 > start() + WidthOf(text)) {
            day = m_spacing.nLabel > kMonth;
            month = true;
            text = textOf(begin);
        }
        const CSelected<HFONT> font = SelectFont(0);
        SetTextAlign(m_hDC, TA_LEFT | TA_TOP);
        Write(start(), Down(m_room.nGap / 2 + m_room.nLabels + (m_bAtTop ? m_nHeight : 0)), text);
        m_chart.m_Rooms.nDateEnd = start() + WidthOf(text);
    }

    const BusinessHours& m_hours;
    const AxisScale& m_scale;
    const AxisMap m_map;
    DateSpacing m_spacing{};
    std::vector<Mark> m_labels;
};

} // namespace

int SGraph::DrawDateAxis(int nPass, bool bMeasure, bool bTop)
{
    return ValueDateAxis(*this, nPass, bMeasure, bTop).Draw();
}
