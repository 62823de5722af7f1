#include "axes/AxisPlaces.h"

#include "axes/AxisBands.h"
#include "core/Arithmetic.h"
#include "render/BaseMetrics.h"

#include <algorithm>

// Subsets that are plotted against the top X axis have numbers.
bool HasDates(const BaseGrph& chart, const AxisRef& xAxis)
{
    return chart.m_DateAxis.nMode && (!xAxis.IsTop() || xAxis.found.bMirrors);
}

bool CountsOrPercents(const BaseGrph& chart, const AxisRef& axis)
{
    return axis.IsY() && (axis.found.stacking == Stacking::Percent || (chart.m_bHistogramMode && !axis.IsRight()));
}

bool HasYTitle(const BaseGrph& chart, int nStyle)
{
    return HasTitle(nStyle) || nStyle == kInsideAxis || (nStyle == kUntitledAxis && chart.m_bYAxisTitlesAtTop);
}

bool TakesLabelRoom(const BaseGrph& chart, const AxisRef& axis)
{
    if (axis.settings.nStyle != kInsideAxis) return axis.settings.HasLabels();
    if (!chart.HasAxisGroups()) return false;
    for (int n = 0; n < int(axis.pos); ++n) {
        const AxisPos pos{n};
        const bool shown = (axis.IsRight() ? chart.m_aRYScale : chart.m_aYScale)[pos].bInUse &&
                           (axis.IsRight() ? chart.m_aRYAxis : chart.m_aYAxis)[chart.AxisNumber(pos)].nStyle != kHiddenAxis;
        if (shown && FindBand(chart, pos) == FindBand(chart, axis.pos)) return true;
    }
    return false;
}

int UprightLabelRoom(const BaseGrph& chart)
{
    const int height = chart.m_TextSizes.nTextHeight, own = SizeAxisLabels(chart).nHeight;
    return 3 * chart.m_TextSizes.nTextWidth + ToInt((own - height) / double(chart.m_Picture.fPixelAspect));
}

int MeasureInsideLabels(BaseGrph& chart, AxisPos pos)
{
    const AxisRef axis = chart.YAxisAt(pos, chart.m_bSwapYAxisSides != 0);
    const bool inside = axis.scale.bInUse && axis.settings.nStyle == kInsideAxis && !chart.m_bRotated && !TakesLabelRoom(chart, axis);
    return inside ? chart.MeasureYAxisLabels(axis) + chart.m_TextSizes.nTextWidth : 0;
}

int PlaceYAxes(BaseGrph& chart, bool bRight)
{
    const EdgeRooms& room = bRight ? chart.m_Rooms.Right : chart.m_Rooms.Left;
    const int text = chart.m_TextSizes.nTextWidth;
    const int titleHeight = ToInt(Scale(chart.m_TextSizes.nTextHeight, chart.m_FontFactors.fAxisTitles) / double(chart.m_Picture.fPixelAspect));
    const int gap = 3 * SizeAxisLabels(chart).nWidth; // ticks on both sides of the next axis
    PerAxis<int> taken{};                             // by the axes of a group
    int widest = 0;
    for (int n = 0; n < chart.PositionsInUse(); ++n) {
        const AxisRef axis = chart.YAxisAt(AxisPos{n}, bRight);
        AxisScale& scale = axis.scale;
        const int style = axis.settings.nStyle, title = HasYTitle(chart, style) ? titleHeight : 0;
        if (!chart.HasAxisGroups()) {
            scale.nLineAway = 0;
            scale.nTitleAway = room.nGap + room.nLabels + room.nTitle;
            continue;
        }
        if (!scale.bInUse || style == kHiddenAxis) continue;
        int& inner = taken[FindBand(chart, AxisPos{n})];
        const int labels = inner + 2 * text - room.nGap;
        scale.nLineAway = inner ? labels - text + (style == kInsideAxis ? scale.nLabelWidth : 0) : 0;
        scale.nTitleAway = labels + scale.nLabelWidth + title;
        widest = std::max(widest, inner + scale.nLabelWidth + title);
        inner += scale.nLabelWidth + gap + title;
    }
    return widest;
}
