#include "charts/graph/GraphPass.h"

#include "axes/AxisMap.h"
#include "axes/AxisTitles.h"
#include "axes/MethodTable.h"
#include "axes/SortedLists.h"
#include "axes/StackedTotals.h"
#include "render/AreaBox.h"
#include "render/Backgrounds.h"
#include "render/TableAnnotations.h"

#include <algorithm>

// ---- points along X

void GraphPass::PreparePoints()
{
    ChoosePointMargin();
    if (!m_pass.IsFull()) UpdateStackedTotals(m_chart); // a full one settles first what the scales count
    if (m_pass.HasOverlay() && (m_chart.m_Scroll.bPoints || m_chart.m_bRandomPointsToGraph.inForce)) m_chart.UpdateScrollingPoints();
}

// Bars need room at the ends of the axis, areas fill it.
void GraphPass::ChoosePointMargin()
{
    bool bars = false, areas = false, others = false;
    for (int n = 0; n < Positions(); ++n)
        for (const int subset : m_chart.m_aAxisDrawList[AxisPos{n}]) {
            const EndMargin margin = MethodOfSubset(m_chart, subset).margin;
            (margin == EndMargin::Bar ? bars : margin == EndMargin::Area ? areas : others) = true;
        }
    m_chart.m_fPointMargin = bars ? m_chart.m_fBarEndMargin : areas && !others ? m_chart.m_fAreaEndMargin : m_chart.m_fLineEndMargin;
    if (m_chart.m_pPointsShown->GetSize() == 1) m_chart.m_fPointMargin = std::max(m_chart.m_fPointMargin, 0.5f); // one point has no distance to fill
    if (HasTableThatNeedsMargin()) m_chart.m_fPointMargin = m_chart.m_fBarEndMargin < 0.499f ? 0.5f : m_chart.m_fBarEndMargin;
}

// Its columns stand below the points.
bool GraphPass::HasTableThatNeedsMargin() const
{
    return std::any_of(m_chart.m_aTables.begin(), m_chart.m_aTables.end(), [&](const TableAnnotation& table) {
        return IsTableShown(m_chart, table) && table.IsAxisSized() && table.nLocation != kTableInDataTable;
    });
}

// ---- sums and percentages along Y

void GraphPass::ChooseScaleKind()
{
    BaseGrph& chart = m_chart;
    chart.m_bHistogramMode = MethodOfAxis(chart, 0).IsHistogram();
    if (chart.m_aSubsetPlottingMethods.IsEmpty() && MethodOfAxis(chart, 0).IsStacked()) ShowMoreThanComparisons();

    for (auto* axes : {&chart.m_aYFound, &chart.m_aRYFound})
        for (AutoRange& found : *axes) found.stacking = Stacking::None;
    for (int n = 0; n < Positions(); ++n) {
        const int axis = chart.AxisNumber(AxisPos{n});
        for (const int subset : chart.m_aAxisDrawList[AxisPos{n}]) {
            if (Contains(chart.m_aAltMethodSubsets[axis], subset)) continue;
            Stacking& stacking = (FindScaleSides(chart, axis, subset).bRightY ? chart.m_aRYFound : chart.m_aYFound)[axis].stacking;
            stacking = std::max(stacking, MethodOfSubset(chart, subset).GetStacking());
            if (stacking == Stacking::Percent) UseTableOfShares();
        }
    }
    UpdateStackedTotals(chart);
}

// They are told of the subsets that add up to 100 percent.
void GraphPass::UseTableOfShares()
{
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
    const auto isComparison = [&](unsigned subset) { return Contains(chart.m_aAltMethodSubsets[0], int(subset)); };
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
    else if (m_chart.m_XAxis.HasTicks())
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
}

void GraphPass::DrawTable()
{
    BaseGrph& chart = m_chart;
    const bool plain = !chart.m_TableBackground.nGradientStyle && !chart.m_TableBackground.nBitmapStyle;
    DrawAreaBox(chart, chart.PlotDC(), AreaBox::Table, chart.m_rcTable, {.bFrameUnfilled = plain});
    if (!plain) PlaceBackground(chart, chart.m_TableBackground, chart.m_rcTable, 10000, true);
    DrawTablesAt(chart, kTableInDataTable, true);

    const bool rows = chart.m_TextSizes.nTableHeight != 0;
    if (m_pass.IsFull() && !chart.m_Rooms.bLongXTitle)
        m_graph.DrawTableAxisTitle();
    else if (m_pass.IsFull() && rows && !HasGraph())
        DrawXAxisTitles(chart);
    if (m_pass.HasOverlay() && !HasGraph() && chart.m_TextSizes.nLabelHeight) m_graph.DrawPointLabels();
    if (rows) m_graph.DrawDataTable(m_pass.HasLegend());
    DrawAreaBox(chart, chart.PlotDC(), AreaBox::TableFrame, chart.m_rcTable, {.bFrameUnfilled = plain});
    DrawTablesAt(chart, kTableInDataTable);
}
