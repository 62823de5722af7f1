#pragma once

#include "charts/PlotPass.h"

// The picture of a chart with X and Y axes, step by step: what the graph and the scientific graph
// share. An object serves one step of a pass; what the steps hand on stands in the chart.
class AxesPass : public PlotPass {
public:
    using PlotPass::PlotPass;
    virtual ~AxesPass() = default;

    void         Prepare(); // hot spots, pages shown, scales in use
    LayoutResult Layout();
    void         DrawPlot();
    void         DrawFrame();

protected:
    virtual void PreparePoints() {}        // how X counts
    virtual void ChooseScaleKind() {}      // histogram, sums, percent
    virtual void DrawXAxes(int nPass) = 0; // AxisPass
    virtual void DrawYAxis(AxisPos pos, int nPass, bool bRight) { m_chart.DrawYAxis(pos, nPass, bRight); }
    virtual void DrawPointTexts() {}       // beside the axes, before the legend
    virtual void DrawTable() {}

    bool HasGraph() const { return m_chart.HasGraph(); }
    bool HasTable() const { return m_chart.HasDataTable(); }
    bool HasSeparateBands() const { return m_chart.m_nMultiAxesStyle == 1; }
    int  Positions() const { return m_chart.PositionsInUse(); }

private:
    // One area of the plot: stacked axes may share it.
    struct Band {
        const RECT& rc;
        int nKey; // axis, or axis group
        AreaBackground& background;
        bool IsPlain() const { return !background.nGradientStyle && !background.nBitmapStyle; }
    };
    std::vector<Band> Bands() const;

    // DrawPlot
    void ReserveSpaceBesideBands();
    void DrawBackgrounds();
    void DrawLimitBands();
    void CheckYLabelOverlap();
    void DrawAxes(int nPass);
    void DrawYAxes(int nPass);
    void DrawInnerTables();
    void DrawAxisTables(int nBase, bool bRowTitles = false); // tied to an axis or axis group, at its number + nBase
    void DrawBandFrames(HDC hDC);
    // DrawFrame
    void DrawAxesOverData();
    void DrawBorder();
};
