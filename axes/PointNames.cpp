#include "axes/PointNames.h"

#include "axes/AutoDates.h"
#include "axes/DateSteps.h"
#include "axes/PointColumns.h"
#include "axes/SerialDate.h"
#include "core/Notifications.h"
#include "include/cqplot.h"
#include "render/Fonts.h"

#include <algorithm>

namespace {

bool HasDateNames(const BaseGrph& chart)
{
    return chart.IsType(CQO_GRAPH) && chart.m_DateAxis.nMode && !chart.HasDateAxis() && !chart.m_bHistogramMode;
}

DateTimeFields DateOf(const BaseGrph& chart, unsigned nPoint)
{
    return DecipherSerialDate(DateOfPoint(chart, int(nPoint)), chart.m_DateAxis.nMode);
}

// As fine as the points: "Jul 2024", "8 Jul", "8 Jul 10:30", and the time alone within one day.
std::wstring FormatPointDate(BaseGrph& chart, const DateTimeFields& date)
{
    const auto part = [&](int nStyle) { return chart.FormatDateLabel(nStyle, date, false); };
    const int step = chart.m_DateAxis.nAutoStep;
    if (step == -3) return part(kMonth) + L' ' + part(kYear);
    const std::wstring day = part(kDay) + L' ' + part(kMonth);
    if (step < 0) return day;
    const NCUIntArray& points = *chart.m_pPointsShown;
    const auto onSameDay = [](const DateTimeFields& a, const DateTimeFields& b) { return a.nYear == b.nYear && a.nMonth == b.nMonth && a.nDay == b.nDay; };
    const DateTimeFields from = DateOf(chart, points.GetAt(0)), next = DateOf(chart, points.GetAt(std::min(1, int(points.GetSize()) - 1)));
    if (step == 0 && (!onSameDay(from, next) || (from.nHour == next.nHour && from.nMinute == next.nMinute))) return day;
    const bool oneDay = onSameDay(from, DateOf(chart, points.GetAt(points.GetSize() - 1)));
    return oneDay ? part(kMinute) : day + L' ' + part(kMinute);
}

} // namespace

std::wstring PointName(BaseGrph& chart, int nPoint)
{
    if (!HasDateNames(chart) || !(chart.m_XData.GetAt(nPoint) >= 1)) return chart.m_aPointLabels.GetAt(nPoint);
    std::wstring name = FormatPointDate(chart, DateOf(chart, unsigned(nPoint)));
    if (chart.m_XAxis.bLabelRequest) RequestLabel(chart, int(AxisKind::X), 0, DateOfPoint(chart, nPoint), name);
    return name;
}

std::wstring FindWidestPointDate(BaseGrph& chart)
{
    if (!HasDateNames(chart)) return {};
    const TextRuler ruler(chart, chart.m_TextSizes.nLabelHeight, chart.m_TextSizes.nLabelWidth, chart.Look().LabelFont);
    std::wstring widest;
    const auto add = [&](const std::wstring& name) {
        if (ruler.MeasureWidth(name) > ruler.MeasureWidth(widest)) widest = name;
    };
    // The points that are shown may change while the chart scrolls.
    DateTimeFields date = DateOf(chart, chart.m_pPointsShown->GetAt(0));
    date.nDay = 28;
    date.nHour = 22;
    date.nMinute = 58;
    for (date.nMonth = 1; date.nMonth <= 12; ++date.nMonth) add(FormatPointDate(chart, date));
    if (!chart.m_XAxis.bLabelRequest) return widest;
    const PointColumns columns(chart);
    for (int n = 1; n <= columns.Count() && columns.PointAt(n) >= 0; ++n) add(PointName(chart, columns.PointAt(n)));
    return widest;
}
