#pragma once

#include "charts/pie/PieFit.h"

// The picture of a pie, step by step. An object serves one step of a pass; what the steps hand on stands
// in the chart.
class PiePass {
public:
    PiePass(PieChart& pie, const RenderPass& pass) : m_pie(pie), m_pass(pass) {}

    void         Prepare();
    LayoutResult Layout();
    void         DrawPlot();
    void         DrawFrame();

private:
    // Layout
    LayoutResult Shrink();
    void         TakeMargins();
    void         SizeLegend();
    void         MeasureLabelWidth();
    bool         HasRoom();
    void         ShortenNames();
    // DrawPlot
    void DrawNoData(HDC hDC);
    void DrawPie(HDC hDC);

    PieChart&        m_pie;
    const RenderPass m_pass;
};
