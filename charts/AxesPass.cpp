#include "charts/AxesPass.h"

#include "annot/Annotations.h"
#include "axes/AxisTitles.h"
#include "axes/MethodTable.h"
#include "axes/SortedLists.h"
#include "plot/PlotSubsets.h"
#include "render/AreaBox.h"
#include "render/Backgrounds.h"
#include "render/BaseMetrics.h"
#include "render/LabelPlace.h"
#include "render/TableAnnotations.h"

#include <algorithm>

namespace {

constexpr int kLeastBandHeight = 10; // lower ones ask for smaller texts

} // namespace

// ---- before the layout

void AxesPass::Prepare()
{
    m_chart.m_Zoom.nMinWidth = m_chart.m_Zoom.nMinHeight = m_chart.m_Zoom.nStyle ? 1 : 20;
    StartPass();
    PreparePoints();
}

// ---- layout

LayoutResult AxesPass::Layout()
{
    BaseGrph& chart = m_chart;
    ChooseScaleKind();
    if (!chart.ComputeScales()) return LayoutResult::Stop;
    LayoutResult result = chart.LayoutChart();

    // The plot has the height of the bands; what stands outside them lies beyond the X axes.
    if (Positions()) chart.m_rcPlot.top = chart.m_aYScale[AxisPos{0}].rcBandOuter.top;
    chart.m_rcPlot.bottom = 0;
    bool flat = false;
    for (int n = 0; n < Positions(); ++n) {
        const AxisScale& scale = chart.m_aYScale[AxisPos{n}];
        chart.m_rcPlot.bottom = std::max(chart.m_rcPlot.bottom, scale.rcBandOuter.bottom);
        flat |= scale.nAxisLength < kLeastBandHeight;
    }
    if (flat) {
        result = LayoutResult::Again;
        ShrinkTexts(chart);
    }
    if (result == LayoutResult::Stop && chart.m_bCurFixedFontSize) return LayoutResult::Ready;
    return result;
}

// ---- the plot

void AxesPass::DrawPlot()
{
    if (HasGraph()) AddPlotHotSpot();
    ResetLabelRects(m_chart);
    ReserveSpaceBesideBands();
    m_chart.m_nSubsetColorIndex = 0;
    if (HasGraph()) {
        m_chart.BuildAxisGapList();
        DrawBackgrounds();
        DrawLimitBands();
        CheckYLabelOverlap();
        if (!m_chart.m_bAnnotationsAfterGrid) DrawAnnotations(m_chart, false);
        if (!IsGridInFront()) DrawAxes(kBehindData);
        DrawInnerTables();
        if (m_chart.m_bAnnotationsAfterGrid) DrawAnnotations(m_chart, false);
        PlotSubsets(m_chart);
        DrawAnnotations(m_chart, true);
    }
    if (!HasGraph()) return PaintDeskAroundRect(m_chart, m_chart.m_rcTable);

    PaintDeskAroundRect(m_chart, m_chart.m_rcPlot, HasTable() ? &m_chart.m_rcTable : nullptr);
    if (!IsGridInFront()) {
        DrawBandFrames(m_chart.PlotDC());
        DrawAxes(kOverData);
    }
    DrawLineAnnotationTexts(m_chart);
}

// Labels of one band stay out of the next.
void AxesPass::ReserveSpaceBesideBands()
{
    const int text = m_chart.m_TextSizes.nTextHeight;
    const int gap = std::max(m_chart.m_nMultiAxesStyle ? text : text / 10, 1);
    for (int n = 0; n < Positions(); ++n) {
        const RECT& band = m_chart.m_aYScale[AxisPos{n}].rcBand;
        const RECT& outer = m_chart.m_aYScale[AxisPos{n}].rcBandOuter;
        m_chart.m_aOccupiedRects.Add({band.left, band.top == outer.top ? band.top - gap : outer.top, band.right, band.top});
        m_chart.m_aOccupiedRects.Add({band.left, band.bottom, band.right, band.bottom == outer.bottom ? band.bottom + gap : outer.bottom});
    }
}

std::vector<AxesPass::Band> AxesPass::Bands() const
{
    std::vector<Band> bands;
    for (int n = 0; n < Positions(); ++n) {
        const AxisPos pos{n};
        const RECT& rc = m_chart.m_aYScale[pos].rcBandOuter;
        if (!bands.empty() && bands.back().rc.top == rc.top) continue;
        int key = m_chart.AxisNumber(pos);
        const auto holds = [&](const std::vector<int>& axes) { return Contains(axes, key); };
        if (m_chart.HasAxisGroups()) {
            const auto group = std::find_if(m_chart.m_aGroupAxes.begin(), m_chart.m_aGroupAxes.end(), holds);
            key = group == m_chart.m_aGroupAxes.end() ? 0 : int(group - m_chart.m_aGroupAxes.begin());
        }
        bands.push_back({rc, key, m_chart.m_aGraphBackground[key]});
    }
    return bands;
}

void AxesPass::DrawBackgrounds()
{
    BaseGrph& chart = m_chart;
    bool separate = HasSeparateBands();
    for (int axis = 0; axis < kAxes; ++axis)
        separate |= chart.m_aGraphBackOverride[axis] != 1 || chart.m_aGraphForeOverride[axis] != 1 || chart.m_aBorderOverride[axis] != 0;

    const bool single = Positions() == 1 || chart.m_aGroupsInUse.size() == 1;
    for (const Band& band : Bands()) {
        if (separate)
            DrawAreaBox(chart, chart.PlotDC(), AreaBox::Graph, band.rc,
                              {.nAxis = band.nKey, .bFrameUnfilled = band.IsPlain(), .bBorder = chart.m_nMultiAxesStyle != 0});
        if (!band.IsPlain()) PlaceBackground(chart, band.background, band.rc, band.nKey + 1, separate || single);
    }
    if (separate) return;
    const AreaBackground& first = chart.m_aGraphBackground[0];
    const bool covered = single && chart.m_Colors.crGraphBack == kNoFill && (first.nBitmapStyle || first.nGradientStyle);
    DrawAreaBox(chart, chart.PlotDC(), AreaBox::Graph, chart.m_rcPlot, {.bBorder = !covered});
}

void AxesPass::DrawLimitBands()
{
    const bool stacked = MethodOfAxis(m_chart, m_chart.m_nCurrentAxis).IsStacked();
    if (!m_chart.m_bHistogramMode && !stacked && (m_chart.m_YLimits.nBands > 0 || m_chart.m_XLimits.nBands > 0)) m_chart.DrawLimitBands();
}

void AxesPass::CheckYLabelOverlap()
{
    m_chart.m_bYLabelsOverlap = 0;
    m_chart.m_aYLabelRects.RemoveAll();
    if (m_chart.m_nMultiAxesStyle != 0 || m_chart.m_bNoLabelFit) return;
    for (int n = 0; n < Positions() && !m_chart.m_bYLabelsOverlap; ++n) {
        const AxisPos pos{n};
        if (m_chart.m_aYScale[pos].bInUse) m_chart.CheckYLabelOverlap(pos, false);
        if (m_chart.m_aRYScale[pos].bInUse) m_chart.CheckYLabelOverlap(pos, true);
    }
}

void AxesPass::DrawAxes(int nPass)
{
    DrawYAxes(nPass);
    DrawXAxes(nPass);
}

void AxesPass::DrawYAxes(int nPass)
{
    for (int n = 0; n < Positions(); ++n) {
        const AxisPos pos{n};
        if (m_chart.m_aYScale[pos].bInUse) DrawYAxis(pos, nPass, false);
        if (m_chart.m_aRYScale[pos].bInUse) DrawYAxis(pos, nPass, true);
    }
}

void AxesPass::DrawInnerTables()
{
    DrawTableAnnotations(m_chart, TablesToDraw::Inner);
    DrawAxisTables(kTableInBand);
    DrawAxisTables(kTableOverBand);
}

void AxesPass::DrawAxisTables(int nBase, bool bRowTitles)
{
    if (m_chart.HasAxisGroups())
        for (int group : m_chart.m_aGroupsInUse) DrawTablesAt(m_chart, nBase + group, bRowTitles);
    else
        for (unsigned axis : m_chart.m_aAxesInUse) DrawTablesAt(m_chart, nBase + int(axis), bRowTitles);
}

// Borders of the plot areas, which the data may have covered.
void AxesPass::DrawBandFrames(HDC hDC)
{
    if (HasSeparateBands()) m_chart.FillStackedAxisGaps(IsGridInFront());
    DrawAxisTables(kTableBesideBand);
    if (!HasSeparateBands()) return DrawAreaBox(m_chart, hDC, AreaBox::GraphFrame, m_chart.m_rcPlot);
    for (const Band& band : Bands())
        DrawAreaBox(m_chart, hDC, AreaBox::GraphFrame, band.rc, {.nAxis = band.nKey, .bFrameUnfilled = band.IsPlain()});
}

// ---- around the plot

void AxesPass::DrawFrame()
{
    if (HasGraph()) {
        if (m_pass.IsFull()) {
            if (IsGridInFront()) DrawAxesOverData();
            DrawAxisTitles(m_chart); // keep off the dates
        } else if (IsGridInFront()) {
            DrawAxisTables(kTableBesideBand); // which stay as they are
        }
        DrawPointTexts();
        for (const int base : {kTableBesideBand, kTableInBand, kTableOverBand}) DrawAxisTables(base, true);
        if (m_pass.HasLegend()) DrawLegend();
        DrawBorder();
    }
    if (HasTable()) DrawTable();
}

void AxesPass::DrawAxesOverData()
{
    DrawXAxes(kBehindData);
    DrawBandFrames(m_chart.FrameDC());
    DrawXAxes(kOverData);
    DrawYAxes(kWholeAxis);
}

void AxesPass::DrawBorder()
{
    const HDC hDC = IsGridInFront() ? m_chart.FrameDC() : m_chart.PlotDC();
    if (!hDC) return;
    if (!HasSeparateBands()) return DrawAreaBox(m_chart, hDC, AreaBox::GraphFrameNoShadow, m_chart.m_rcPlot);
    for (const Band& band : Bands()) DrawAreaBox(m_chart, hDC, AreaBox::GraphFrameNoShadow, band.rc, {.nAxis = band.nKey});
}
