#include "axes/ExtraXAxes.h"

#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/BaseMetrics.h"

#include <algorithm>

namespace {

// Upright labels need their length.
int MeasureLabels(BaseGrph& chart, const AxisRef& axis, int nAir)
{
    if (!axis.settings.HasLabels()) return 0;
    const int text = chart.m_TextSizes.nTextHeight, line = SizeAxisLabels(chart).nHeight + nAir;
    return chart.m_nPointLabelOrientation.host ? std::max(chart.MeasureXAxisLabels(axis) + Scale(text, 0.2f), line) : line;
}

void PlaceExtraXAxes(BaseGrph& chart, bool bTop, const EdgeRooms& room, bool bAlone, GivenRoom& given)
{
    const int text = chart.m_TextSizes.nTextHeight, title = Scale(text, chart.m_FontFactors.fAxisTitles), gap = room.nGap ? room.nGap : text;
    const int air = ToInt(text * chart.m_dExtraXAxisGap + text * chart.m_dExtraXAxisGap2);
    int line = 0, end = bAlone ? 0 : given.nAxes;
    for (int n = 0; n < int(chart.m_aExtraXAxis.size()); ++n) {
        const AxisRef axis = chart.ExtraXAxisAt(n, bTop);
        if (axis.settings.nStyle == kHiddenAxis) continue;
        line = std::max(line + (bAlone && given.aExtraAxes.empty() ? 0 : gap) + 2 * text + air, end + text / 2);
        const int titleAt = line + gap / 2 + MeasureLabels(chart, axis, air);
        end = titleAt + (axis.settings.HasTitle() ? title : 0);
        given.aExtraAxes.push_back({n, line, titleAt, end});
    }
    if (!given.aExtraAxes.empty()) given.nAxes = end;
}

} // namespace

void PlaceXAxes(BaseGrph& chart)
{
    const int text = chart.m_TextSizes.nTextHeight;
    for (const bool top : {false, true}) {
        const bool second = top != bool(chart.m_bSwapXAxisSides); // the top X axis stands here
        const EdgeRooms& room = second ? chart.m_Rooms.Top : chart.m_Rooms.Bottom;
        const bool titleElsewhere = !second && chart.HasDataTable(); // at the data table
        GivenRoom& given = top ? chart.m_Rooms.Above : chart.m_Rooms.Below;
        given = {.aExtraAxes = {}, .nAxes = room.nGap / 2 + room.nLabels + (titleElsewhere ? 0 : room.nTitle), .nEnd = 0};
        const bool alone = !room.nGap || (second ? chart.m_TXAxis : chart.m_XAxis).nStyle == kHiddenAxis;
        if (chart.IsType(CQO_SGRAPH)) PlaceExtraXAxes(chart, top, room, alone, given);
        if (top && !room.nTitle && given.aExtraAxes.empty()) given.nAxes = room.nLabels ? given.nAxes - text / 5 - text / 6 : 0; // labels alone reach into the gap
        given.nEnd = given.nAxes;
    }
}
