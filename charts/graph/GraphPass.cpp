#include "charts/graph/GraphPass.h"

#include "axes/AxisTitles.h"
#include "axes/MethodTable.h"
#include "include/cqplot.h"
#include "render/AreaBox.h"
#include "render/Backgrounds.h"
#include "render/TableAnnotations.h"

#include <algorithm>

namespace {

const PlottingMethod& MethodOf(int nCode)
{
    return FindMethod(nCode, CQO_GRAPH);
}

} // namespace

// ---- points along X

void GraphPass::PreparePoints()
{
    ChoosePointMargin();
    if (m_pass.HasOverlay() && (m_chart.m_Scroll.bPoints || m_chart.m_bRandomPointsToGraph.inForce)) m_chart.UpdateScrollingPoints();
}

// Bars need room at the ends of the axis, areas fill it.
void GraphPass::ChoosePointMargin()
{
    bool bars = false, areas = false, others = false;
    const auto add = [&](int method) {
        const EndMargin margin = MethodOf(method).margin;
        (margin == EndMargin::Bar ? bars : margin == EndMargin::Area ? areas : others) = true;
    };
    for (int n = 0; n < Positions(); ++n) {
        if (m_chart.m_aSubsetPlottingMethods.IsEmpty())
            add(m_chart.m_anPlottingMethod[m_chart.AxisNumber(AxisPos{n})].inForce);
        else
            for (int subset : m_chart.m_aAxisDrawList[AxisPos{n}]) add(SplitMethod(m_chart.m_aSubsetPlottingMethods.GetAt(subset)).nMethod);
    }
    m_chart.m_fPointMargin = bars ? m_chart.m_fBarEndMargin : areas && !others ? m_chart.m_fAreaEndMargin : m_chart.m_fLineEndMargin;
    if (HasTableThatNeedsMargin()) m_chart.m_fPointMargin = m_chart.m_fBarEndMargin < 0.499f ? 0.5f : m_chart.m_fBarEndMargin;
}

// Its columns stand below the points.
bool GraphPass::HasTableThatNeedsMargin() const
{
    return std::any_of(m_chart.m_aTables.begin(), m_chart.m_aTables.end(), [&](const TableAnnotation& table) {
        return IsTableShown(m_chart, table) && table.IsAxisSized() && table.nLocation != 300;
    });
}

// ---- sums and percentages along Y

void GraphPass::ChooseScaleKind()
{
    BaseGrph& chart = m_chart;
    chart.m_nStackedAxisSide = chart.m_nPercentAxisSide = 0;
    chart.m_bHistogramMode = chart.m_anPlottingMethod[0].inForce == 10;

    const PlottingMethod& method = MethodOf(chart.m_anPlottingMethod[chart.m_nCurrentAxis].inForce);
    if (method.IsStacked()) {
        UseStackedScale(1, method.IsPercent());
        ShowMoreThanComparisons();
    }
    const int place = chart.m_aAxesInUse.Find(unsigned(chart.m_nCurrentAxis));
    if (place < 0 || place >= kAxes || chart.m_aSubsetPlottingMethods.IsEmpty()) return;
    for (int subset : chart.m_aAxisDrawList[AxisPos{place}]) {
        const SubsetMethod own = SplitMethod(chart.m_aSubsetPlottingMethods.GetAt(subset));
        if (MethodOf(own.nMethod).IsStacked()) UseStackedScale(own.bRightY ? 2 : 1, MethodOf(own.nMethod).IsPercent());
    }
}

void GraphPass::UseStackedScale(int nSide, bool bPercent)
{
    m_chart.m_nStackedAxisSide = nSide;
    if (!bPercent) return;
    m_chart.m_nPercentAxisSide = nSide;
    m_chart.m_nTableWhat.inForce = 0;
    m_chart.m_pTableSubsets = TableSubsetsOr(m_chart.m_pSubsetsShown);
}

const NCUIntArray* GraphPass::TableSubsetsOr(const NCUIntArray* pSubsets) const
{
    return m_chart.m_aTableSubsets.IsEmpty() ? pSubsets : &m_chart.m_aTableSubsets;
}

// Comparison subsets are not stacked; a choice of nothing else would leave an empty chart.
void GraphPass::ShowMoreThanComparisons()
{
    BaseGrph& chart = m_chart;
    const std::vector<int>& comparisons = chart.m_aAltMethodSubsets[0];
    const auto isComparison = [&](unsigned subset) { return std::find(comparisons.begin(), comparisons.end(), int(subset)) != comparisons.end(); };
    if (chart.m_Scroll.bSubsets || !std::all_of(chart.m_pSubsetsShown->begin(), chart.m_pSubsetsShown->end(), isComparison)) return;
    if (chart.m_bCustomized) chart.m_aRandomSubsetsToGraph.user.RemoveAll();
    chart.m_pSubsetsShown = &chart.m_aShownSubsets;
    chart.m_pTableSubsets = TableSubsetsOr(&chart.m_aShownSubsets);
}

// ---- axes, labels and table

void GraphPass::DrawXAxes(int nPass)
{
    if (m_chart.m_bRotated)
        m_graph.DrawRotatedXAxis(nPass);
    else if (!m_chart.HasDateAxis())
        m_chart.DrawXAxis(nPass, m_chart.XAxisAt(false));
    else if (m_chart.m_XAxis.nStyle < 4)
        m_chart.DrawDateAxis(nPass, false);
}

void GraphPass::DrawYAxis(AxisPos pos, int nPass, bool bRight)
{
    if (m_chart.m_bRotated)
        m_chart.DrawXAxis(nPass, m_chart.YAxisAt(pos, bRight));
    else
        m_chart.DrawYAxis(pos, nPass, bRight);
}

void GraphPass::DrawPointTexts()
{
    if (m_pass.HasOverlay() && m_chart.m_TextSizes.nLabelHeight && !m_chart.m_bRotated && !m_chart.HasDateAxis()) m_graph.DrawPointLabels();
    if (!m_pass.IsFull()) return;
    for (int base : {200, 100, 400}) DrawAxisTables(base, true);
}

void GraphPass::DrawTable()
{
    BaseGrph& chart = m_chart;
    const bool plain = !chart.m_TableBackground.nGradientStyle && !chart.m_TableBackground.nBitmapStyle;
    DrawAreaBox(chart, chart.PlotDC(), AreaBox::Table, chart.m_rcTable, {.bFrameUnfilled = plain});
    if (!plain) PlaceBackground(chart, chart.m_TableBackground, chart.m_rcTable, 10000, true);
    if (m_pass.IsFull()) DrawTablesAt(chart, 300, true);

    const bool rows = chart.m_TextSizes.nTableHeight != 0;
    if (m_pass.IsFull() && !chart.m_Rooms.bLongXTitle)
        m_graph.DrawTableAxisTitle();
    else if (m_pass.IsFull() && rows && !HasGraph())
        DrawXAxisTitles(chart);
    if (m_pass.HasOverlay() && !HasGraph() && chart.m_TextSizes.nLabelHeight) m_graph.DrawPointLabels();
    if (rows) m_graph.DrawDataTable(m_pass.IsFull());
    DrawAreaBox(chart, chart.PlotDC(), AreaBox::TableFrame, chart.m_rcTable, {.bFrameUnfilled = plain});
    if (m_pass.IsFull()) DrawTablesAt(chart, 300);
}
