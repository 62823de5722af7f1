#include "annot/Annotations.h"

#include "annot/AxisAnnotations.h"
#include "annot/Figures.h"
#include "annot/Lines.h"
#include "axes/BaseGrph.h"
#include "include/cqplot.h"

// Lists that name a pass for each annotation are walked in both; the drawers choose.
void DrawAnnotations(BaseGrph& chart, bool bInFront)
{
    if (chart.m_bHistogramMode) return;
    const bool shown = chart.Look().bShowAnnotations;
    const bool due = (chart.m_GraphAnnotations.bInFront != 0) == bInFront;
    const bool polar = chart.IsType(CQO_PGRAPH); // some of its rings lie behind the data in any case
    const auto isDue = [&](const auto& list, const NCDoubleArray& values, int alwaysShown) {
        return (alwaysShown || (shown && !values.IsEmpty())) && (due || !list.aPass.IsEmpty());
    };
    const auto hasTexts = [&](const AxisAnnotations& axis) { return axis.bShow || (shown && !axis.adValue.IsEmpty() && !axis.aText.IsEmpty()); };

    if (polar ? chart.m_HorzLines.bShow || shown : isDue(chart.m_HorzLines, chart.m_HorzLines.aValue, chart.m_HorzLines.bShow)) DrawHorzLineAnnotations(chart, false, bInFront);
    if (isDue(chart.m_VertLines, chart.m_VertLines.aValue, chart.m_VertLines.bShow)) DrawVertLineAnnotations(chart, false, bInFront);
    if (due && !chart.m_bRotated && !polar) {
        if (hasTexts(chart.m_XAnnotations)) DrawAxisAnnotations(chart, true);
        if (hasTexts(chart.m_YAnnotations)) DrawAxisAnnotations(chart, false);
    }
    if (isDue(chart.m_GraphAnnotations, chart.m_GraphAnnotations.aX, chart.m_GraphAnnotations.bAlwaysShow)) DrawGraphAnnotations(chart, bInFront);
}

void DrawLineAnnotationTexts(BaseGrph& chart)
{
    if (chart.m_bHistogramMode) return;
    const auto isShown = [&](const LineAnnotations& lines) { return lines.bShow || (chart.Look().bShowAnnotations && !lines.aValue.IsEmpty()); };
    if (isShown(chart.m_HorzLines)) DrawHorzLineAnnotations(chart, true, false);
    if (isShown(chart.m_VertLines)) DrawVertLineAnnotations(chart, true, false);
}
