#include "charts/PlotPass.h"

#include "axes/AxisMap.h"
#include "axes/MethodTable.h"
#include "axes/SortedLists.h"
#include "include/cqplot.h"
#include "render/GdiCache.h"

#include <algorithm>

void PlotPass::StartPass()
{
    BaseGrph& chart = m_chart;
    const Picture& picture = chart.m_Picture;
    const int margin = chart.m_Render.nClipMargin;
    chart.m_fClipLeft = chart.m_fClipTop = float(-margin);
    chart.m_fClipRight = float(picture.nLogicalWidth + margin);
    chart.m_fClipBottom = float(picture.nLogicalHeight + margin);

    if (m_pass.HasLegend() && chart.m_Scroll.bSubsets) chart.UpdateScrollingSubsets();
    const double values = double(chart.m_pSubsetsShown->GetSize()) * chart.m_pPointsShown->GetSize();
    if (values > chart.m_nBusyCursorLimit) chart.m_pWaitCursor = std::make_unique<CWaitCursor>();
    chart.m_HotSpots.bDataPointsThisPass = chart.m_HotSpots.bDataPoints && values <= chart.m_nDataHotSpotLimit;
    ResetHotSpots();
    FindScalesInUse();
}

void PlotPass::ResetHotSpots()
{
    HotSpotLists& spots = m_chart.m_HotSpots;
    if (m_pass.HasLegend()) spots.aLegend.RemoveAll();
    if (m_pass.HasOverlay()) spots.aPointLabels.RemoveAll();
    if (!m_pass.IsFull() && IsGridInFront()) return; // axes and titles stay as they are
    const CHotSpotArray labels = std::exchange(spots.aLabels, {});
    if (!m_pass.IsFull())
        for (const HotSpot& label : labels)
            if (label.nType < CQHS_YAXISLABEL || label.nType > CQHS_XAXISLABEL + 1) spots.aLabels.Add(label); // a title
    spots.nLabelValues = 0;
    spots.aAxes.RemoveAll();
}

void PlotPass::FindScalesInUse()
{
    BaseGrph& chart = m_chart;
    for (AxisScale& scale : chart.m_aYScale) scale.bInUse = 0;
    for (AxisScale& scale : chart.m_aRYScale) scale.bInUse = 0;
    chart.m_XScale.bInUse = chart.m_TXScale.bInUse = 0;
    chart.m_anComparisonSubsetCount = chart.m_anMainMethodSubsetCount = {};
    for (int n = 0; n < chart.PositionsInUse(); ++n) {
        const AxisPos pos{n};
        const int axis = chart.AxisNumber(pos);
        for (int subset : chart.m_aAxisDrawList[pos]) {
            const ScaleSides sides = FindScaleSides(chart, axis, subset);
            (sides.bRightY ? chart.m_aRYScale : chart.m_aYScale)[pos].bInUse = 1;
            (sides.bTopX ? chart.m_TXScale : chart.m_XScale).bInUse = 1;
            ++(Contains(chart.m_aAltMethodSubsets[axis], subset) ? chart.m_anComparisonSubsetCount : chart.m_anMainMethodSubsetCount)[pos];
        }
        if (chart.m_aRYAxis[axis].bShow) chart.m_aRYScale[pos].bInUse = 1;
    }
    if (chart.IsType(CQO_GRAPH)) {
        chart.m_XScale.bInUse = 1;
        if (MethodOfAxis(chart, 0).IsHistogram()) chart.m_aRYScale[AxisPos{0}].bInUse = 0;
    } else if (chart.m_TXAxis.bShow) {
        chart.m_TXScale.bInUse = 1;
    }
    const auto isInUse = [](const AxisScale& scale) { return scale.bInUse != 0; };
    chart.m_bLeftScalesInUse = std::any_of(chart.m_aYScale.begin(), chart.m_aYScale.end(), isInUse);
    chart.m_bRightScalesInUse = std::any_of(chart.m_aRYScale.begin(), chart.m_aRYScale.end(), isInUse);
}

void PlotPass::AddPlotHotSpot()
{
    if (m_chart.m_HotSpots.bPlotArea && !MethodOfAxis(m_chart, 0).IsHistogram()) m_chart.m_HotSpots.aData.Add({m_chart.m_rcPlot, CQHS_GRAPH, 0, 0});
}

void PlotPass::DrawLegend()
{
    const LegendLayout& legend = m_chart.m_Legend;
    const CGdiCacheUse cache(m_chart);
    if (legend.IsBar()) return m_chart.DrawContourColorBar();
    if (legend.IsOfAxes() || legend.HasCompactRows())
        m_chart.DrawLegendRows(0);
    else
        m_chart.DrawLegend(0);
}
