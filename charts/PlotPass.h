#pragma once

#include "axes/BaseGrph.h"

// What the pictures of all charts with subsets in a plot have in common, whatever their axes look like.
class PlotPass {
public:
    PlotPass(BaseGrph& chart, const RenderPass& pass) : m_chart(chart), m_pass(pass) {}

protected:
    void StartPass(); // limits of positions, pages shown, hot spots, scales in use
    void AddPlotHotSpot();
    void DrawLegend();

    bool IsGridInFront() const { return m_chart.m_bGridInFront.inForce; }

    BaseGrph& m_chart;
    const RenderPass m_pass;

private:
    void ResetHotSpots();
    void FindScalesInUse();
};
