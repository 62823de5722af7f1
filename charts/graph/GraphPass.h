#pragma once

#include "charts/AxesPass.h"
#include "charts/graph/Graph.h"

// What the picture of a graph has of its own: points in a row along X, sums and percentages along Y,
// point labels and the data table.
class GraphPass : public AxesPass {
public:
    GraphPass(Graph& graph, const RenderPass& pass) : AxesPass(graph, pass), m_graph(graph) {}

protected:
    void ChooseScaleKind() override;

private:
    void PreparePoints() override;
    void DrawXAxes(int nPass) override;
    void DrawYAxis(AxisPos pos, int nPass, bool bRight) override;
    void DrawPointTexts() override;
    void DrawTable() override;

    void ChoosePointMargin();
    bool HasTableThatNeedsMargin() const;
    void UseTableOfShares();
    void ShowMoreThanComparisons();
    const NCUIntArray* TableSubsetsOr(const NCUIntArray* pSubsets) const;

    Graph& m_graph;
};
