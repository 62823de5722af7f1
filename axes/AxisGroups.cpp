#include "axes/AxisGroups.h"

#include "core/Arithmetic.h"

#include <algorithm>

namespace {

bool IsOneOf(int nStyle, std::initializer_list<int> styles)
{
    return std::find(styles.begin(), styles.end(), nStyle) != styles.end();
}

} // namespace

int GetGroupOffset(BaseGrph& chart, const AxisRef& axis)
{
    if (!chart.HasAxisGroups()) return 0;
    const auto holds = [](const std::vector<int>& axes, int n) { return std::find(axes.begin(), axes.end(), n) != axes.end(); };
    const auto group = std::find_if(chart.m_aGroupAxes.begin(), chart.m_aGroupAxes.end(),
                                    [&](const std::vector<int>& axes) { return holds(axes, axis.nAxis); });
    if (group == chart.m_aGroupAxes.end()) return 0;

    const int gap = 3 * Scale(chart.m_TextSizes.nTextWidth, chart.m_FontFactors.fAxisLabels); // ticks on both sides of the axis
    const int title = ToInt(Scale(chart.m_TextSizes.nTextHeight, chart.m_FontFactors.fAxisTitles) / double(chart.m_Picture.fPixelAspect));
    int offset = 0;
    bool first = true;
    for (int n = 0; n < int(axis.pos); ++n) {
        const AxisRef inner = chart.YAxisAt(AxisPos{n}, axis.IsRight());
        if (!inner.scale.bInUse || !holds(*group, inner.nAxis)) continue;
        const int style = inner.settings.nStyle;
        offset += inner.scale.nLabelWidth;
        if (IsOneOf(style, {0, 1, 2}) || (first && IsOneOf(style, {4, 6}))) offset += gap;
        if (IsOneOf(style, {0, 1, 4, 6})) offset += title;
        first &= style == 5;
    }
    return offset;
}
