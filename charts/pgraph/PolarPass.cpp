#include "charts/pgraph/PolarPass.h"

#include "annot/Annotations.h"
#include "axes/LabelMask.h"
#include "axes/MethodTable.h"
#include "axes/ValueRange.h"
#include "charts/pgraph/PolarGrid.h"
#include "charts/pgraph/PolarSquare.h"
#include "charts/pgraph/Wedges.h"
#include "core/Arithmetic.h"
#include "plot/PlotSubsets.h"
#include "plot/PolarRim.h"
#include "render/AreaBox.h"
#include "render/BaseMetrics.h"
#include "render/Clip.h"
#include "render/LabelPlace.h"
#include "render/Legend.h"
#include "render/TableAnnotations.h"

#include <algorithm>

namespace {

constexpr int kLeastZoomBox = 650; // in the space that fits any output
constexpr int kSmallestFont = 3;

} // namespace

void PolarPass::Prepare()
{
    const Picture& picture = m_chart.m_Picture;
    ZoomState& zoom = m_chart.m_Zoom;
    zoom.nMinWidth = zoom.nMinHeight = zoom.nStyle ? 1 : picture.IsScalable() ? kLeastZoomBox : Scale(picture.nLogicalWidth, 0.05f);
    StartPass();
}

// ---- layout

LayoutResult PolarPass::Layout()
{
    BaseGrph& chart = m_chart;
    RECT& plot = chart.m_rcPlot;
    if (chart.m_bScaleInPaint && !chart.AutoScaleAxes()) return LayoutResult::Stop;
    SettleRadii();

    TakeFrameRoom(chart, plot);
    TakeLegendRoom();
    const bool placed = PlacePolarSquare(chart);
    const RECT& square = chart.m_Polar.rcSquare;
    if (!placed && chart.m_Look.inForce.nFontSize < kSmallestFont) return Shrink();
    if (square.right <= square.left) return LayoutResult::Stop;

    AxisScale& left = chart.m_aYScale[AxisPos{}];
    left.rcBand = left.rcBandOuter = plot;
    left.nAxisLength = plot.bottom - plot.top;
    for (const bool right : {false, true})
        if (const AxisRef radius = chart.YAxisAt(AxisPos{}, right); radius.scale.bInUse) FindSteps(radius);
    MeasureTableAnnotations(chart, false, plot.right - plot.left);
    return LayoutResult::Ready;
}

LayoutResult PolarPass::Shrink()
{
    ShrinkTexts(m_chart);
    return LayoutResult::Again;
}

void PolarPass::ReuseLayout()
{
    m_chart.BuildLegendEntries();
    if (HasWedges()) m_chart.m_Legend.aEntries.clear();
    MeasureTableAnnotations(m_chart, false, m_chart.m_rcPlot.right - m_chart.m_rcPlot.left);
}

// Stacked wedges have a legend of their own.
void PolarPass::TakeLegendRoom()
{
    RECT& plot = m_chart.m_rcPlot;
    LegendLayout& legend = m_chart.m_Legend;
    m_chart.m_Rooms = {};
    m_chart.LayoutLegend(plot.right - plot.left);
    if (HasWedges()) {
        legend.aEntries.clear();
        return;
    }
    const int gap = m_chart.m_TextSizes.nShadowY + legend.nTextHeight / 4;
    if (legend.nStyle == kLegendBottom && legend.anHeight[0]) m_chart.m_Rooms.Below.nEnd = gap;
    ::TakeLegendRoom(legend, plot, gap);
    m_chart.m_Rooms.anLegendBottom[0] = plot.top; // of one inside the plot
}

// ---- radius scales

void PolarPass::SettleRadii()
{
    for (const bool right : {false, true}) SettleRadius(m_chart.YAxisAt(AxisPos{}, right));
    if (HasWedges()) FindWedgeRadii(m_chart);
}

// A radius starts at zero, whatever the data, unless the host says otherwise or nothing lies above.
void PolarPass::SettleRadius(const AxisRef& axis)
{
    AxisScale& scale = axis.scale;
    axis.mask = ParseLabelMask(axis.settings.strLabelMask, m_chart.Separator());
    scale.bLog = m_chart.m_nPolarMode == 0 && axis.found.bLog;
    scale.dMax = IsSmith() ? 1 : axis.found.dMax;
    scale.dMin = IsSmith() ? 0 : scale.bLog ? axis.found.dMin : axis.settings.IsManualMin() ? axis.settings.dManualMin : 0;
    if (!(scale.dMin < scale.dMax)) scale.dMin = axis.found.dMin;
    if (!(scale.dMin < scale.dMax)) scale.dMax = scale.dMin + 1;
    scale.dExtent = scale.dMax - scale.dMin;
    scale.dInnerMin = scale.dInnerMax = 0;
    scale.bExponentReady = 1;
    if (m_chart.m_bNoAxisExponents || m_chart.m_Render.bRescaleData) return;
    const bool named = m_chart.m_bAutoExponents && m_chart.m_nPolarMode == 0;
    axis.found.nLabelExponent = named ? FindExponent({scale.dMin, scale.dMax}, axis.settings.nExponentMode) : 0;
}

void PolarPass::FindSteps(const AxisRef& axis)
{
    m_chart.ComputeGridSteps(axis);
    if (axis.settings.bManualGrid) return;
    axis.settings.dManualMajor = axis.scale.dMajorStep / 100.0; // what the host reads, and starts from
    axis.settings.dManualMinor = axis.scale.dMinorStep / 100.0;
}

// ---- the plot

void PolarPass::DrawPlot()
{
    BaseGrph& chart = m_chart;
    const HDC hDC = chart.PlotDC();
    if (!hDC) return;
    AddPlotHotSpot();
    ResetLabelRects(chart);
    chart.m_nSubsetColorIndex = 0;
    DrawGraphArea(chart);
    DrawWithinPlot(hDC);
    PaintDeskAroundRect(chart, chart.m_rcPlot);
    DrawGraphFrame(chart);
}

bool PolarPass::HasAreas() const
{
    const std::vector<int>& subsets = m_chart.m_aAxisDrawList[AxisPos{}];
    return std::any_of(subsets.begin(), subsets.end(), [&](int subset) { return MethodOfSubset(m_chart, subset).margin == EndMargin::Area; });
}

// Over a picture the desk can't be painted again to hide what strays out of the plot.
void PolarPass::DrawWithinPlot(HDC hDC)
{
    BaseGrph& chart = m_chart;
    const bool afterGrid = chart.m_bAnnotationsAfterGrid, areas = HasWedges() || HasAreas();
    // Areas that go on beyond the circle would cover the labels around it.
    const bool beyond = HasAreas() && !FindRim(chart) && (chart.m_aYAxis[0].IsManualMax() || chart.m_aRYAxis[0].IsManualMax());
    const CClip clip(hDC, chart.m_rcPlot);
    if (!afterGrid) DrawAnnotations(chart, false);
    IsSmith() ? DrawSmithGrid(chart, hDC) : DrawPolarGrid(chart, hDC, !beyond);
    const auto writeScale = [&] { IsSmith() ? WriteResistances(chart, hDC) : WriteRadii(chart, hDC, beyond); };
    if (!areas) writeScale();
    if (afterGrid) DrawAnnotations(chart, false);
    HasWedges() ? DrawWedges(chart, hDC) : PlotSubsets(chart);
    if (areas) writeScale();
    DrawAnnotations(chart, true);
}

void PolarPass::DrawFrame()
{
    if (m_pass.HasLegend() && !HasWedges()) DrawLegend();
}
