#pragma once

#include "charts/PlotPass.h"

// The picture of a polar graph, step by step. An object serves one step of a pass; what the steps hand on
// stands in the chart.
class PolarPass : public PlotPass {
public:
    using PlotPass::PlotPass;

    void         Prepare();
    LayoutResult Layout();
    void         ReuseLayout();
    void         DrawPlot();
    void         DrawFrame();

private:
    bool IsSmith() const { return m_chart.IsSmith(); }
    bool HasWedges() const { return m_chart.HasWedges(); }

    // Layout
    void TakeLegendRoom();
    LayoutResult Shrink();
    void SettleRadii();
    void SettleRadius(const AxisRef& axis);
    void FindSteps(const AxisRef& axis);
    // DrawPlot
    bool HasAreas() const;
    void DrawWithinPlot(HDC hDC);
};
