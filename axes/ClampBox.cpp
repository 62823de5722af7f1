#include "axes/ClampBox.h"

#include "axes/BaseGrph.h"
#include "core/Arithmetic.h"

ClampBox MakeClampBox(const BaseGrph& chart, AxisPos pos)
{
    const auto inside = [](double d) { return std::clamp(d, -double(kMetafileLimit), double(kMetafileLimit)); };
    if (chart.m_GraphAnnotations.bClampToBand) {
        const RECT& rc = chart.m_aYScale[pos].rcBandOuter;
        const int margin = chart.m_nMultiAxesStyle == 1 ? ToInt(double(chart.m_TextSizes.nTextHeight) * chart.m_nAxisGapPercent / 200.0) : 0;
        return {double(rc.left), double(rc.top), double(rc.right), double(rc.bottom), margin};
    }
    if (chart.m_Picture.bPartialRedraw) {
        const RECT& rc = chart.m_rcPlot;
        return {double(rc.left), double(rc.top), double(rc.right), double(rc.bottom), 0};
    }
    return {inside(std::trunc(chart.m_fClipLeft)), inside(std::trunc(chart.m_fClipTop)), inside(std::trunc(chart.m_fClipRight)),
            inside(std::trunc(chart.m_fClipBottom)), 0};
}

// What is no number stands at the left and at the bottom.
PlacedPoint ClampBox::Place(Pair place) const
{
    PlacedPoint placed{{}, true};
    const auto hold = [&](double d, double low, double high, double whenNaN) {
        if (std::isnan(d)) d = whenNaN;
        if (d >= low && d <= high) return ToInt(d);
        placed.bInside = false;
        return d < low ? ToInt(low) - nMargin : ToInt(high) + nMargin;
    };
    placed.pt.x = hold(place.x, dLeft, dRight, -HUGE_VAL);
    placed.pt.y = hold(place.y, dTop, dBottom, HUGE_VAL);
    return placed;
}
