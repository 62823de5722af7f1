#include "axes/ExtraXAxes.h"

#include "core/Arithmetic.h"

#include <algorithm>

namespace {

int DepthOf(const EdgeRooms& room)
{
    return room.nGap / 2 + room.nLabels + room.nTitle;
}

} // namespace

std::vector<ExtraXAxisPlace> PlaceExtraXAxes(BaseGrph& chart, bool bTop)
{
    const bool second = bTop != bool(chart.m_bSwapXAxisSides); // the top X axis stands here
    const EdgeRooms& room = second ? chart.m_Rooms.Top : chart.m_Rooms.Bottom;
    const int text = chart.m_TextSizes.nTextHeight, title = Scale(text, chart.m_FontFactors.fAxisTitles), gap = room.nGap ? room.nGap : text;
    const int air = ToInt(text * chart.m_dExtraXAxisGap + text * chart.m_dExtraXAxisGap2);
    const bool alone = !room.nGap || (second ? chart.m_TXAxis : chart.m_XAxis).nStyle == 5;

    std::vector<ExtraXAxisPlace> places;
    int line = 0, end = alone ? 0 : DepthOf(room);
    for (int n = 0; n < int(chart.m_aExtraXAxis.size()); ++n) {
        const AxisRef axis = chart.ExtraXAxisAt(n, bTop);
        if (axis.settings.nStyle == 5) continue;
        // Upright labels need more than the usual distance.
        line = std::max(line + (alone && places.empty() ? 0 : gap) + 2 * text + air, end + text / 2);
        const int labels = axis.settings.HasLabels() ? std::max(axis.scale.nLabelWidth, Scale(text, chart.m_FontFactors.fAxisLabels) + air) : 0;
        const int titleAt = line + gap / 2 + labels;
        end = titleAt + (axis.settings.HasTitle() ? title : 0);
        places.push_back({n, line, titleAt, end});
    }
    return places;
}

int MeasureExtraXAxes(BaseGrph& chart, bool bTop)
{
    const bool upright = chart.m_nPointLabelOrientation.host != 0;
    for (int n = 0; n < int(chart.m_aExtraXAxis.size()); ++n) {
        const AxisRef axis = chart.ExtraXAxisAt(n, bTop);
        axis.scale.nLabelWidth = axis.settings.nStyle != 5 && upright ? chart.MeasureXAxisLabels(axis) + Scale(chart.m_TextSizes.nTextHeight, 0.2f) : 0;
    }
    const std::vector<ExtraXAxisPlace> places = PlaceExtraXAxes(chart, bTop);
    if (places.empty()) return 0;
    return places.back().nEnd - DepthOf(bTop != bool(chart.m_bSwapXAxisSides) ? chart.m_Rooms.Top : chart.m_Rooms.Bottom);
}
