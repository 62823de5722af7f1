#pragma once

#include "charts/graph/GraphPass.h"
#include "plot/PlotSubsets.h"

// A graph whose plot has a known place: 600 x 400 from (100, 50) on, shared by its Y axes, without
// anything around it. Its pass draws the data only.
class PlotChart : public Graph {
public:
    PlotChart(int nSubsets, std::vector<float> values, int nMethod = 0)
    {
        SetDefaults();
        m_nSubsets = nSubsets;
        m_nPoints = int(values.size()) / nSubsets;
        m_YData.aFloats.SetFromBuffer(values.data(), int(values.size()));
        m_YData.dNullValue = kMissing;
        m_aSubsetsPerAxis = {unsigned(nSubsets)};
        m_Look.host.nDataShadows = 0;
        m_anPlottingMethod[0].host = nMethod;
        m_bNoStackedMethods = 0;
        m_Render.nMode = 0;
        m_Menu.bAllowHistogram = 1;
    }
    static constexpr float kMissing = 1e30f;

    void Render()
    {
        Reinitialize();
        ReinitializeCustoms();
        ResetImage(0, 800, 500);
    }

    LayoutResult LayoutPicture(const RenderPass& pass) override
    {
        struct Pass : GraphPass {
            using GraphPass::GraphPass;
            void Choose() { ChooseScaleKind(); }
        };
        Pass(*this, pass).Choose();
        if (!ComputeScales()) return LayoutResult::Stop;
        m_rcPlot = {100, 50, 700, 450};
        m_XScale.nAxisLength = m_bRotated ? 400 : 600;
        m_XScale.dScale = m_XScale.nAxisLength / m_XScale.dExtent;
        const int axes = PositionsInUse();
        for (int n = 0; n < axes; ++n) {
            const RECT band{100, 50 + 400 * n / axes, 700, 50 + 400 * (n + 1) / axes};
            for (AxisScale* scale : {&m_aYScale[AxisPos{n}], &m_aRYScale[AxisPos{n}]}) {
                scale->rcBand = scale->rcBandOuter = band;
                scale->nAxisLength = m_bRotated ? 600 : 400 / axes;
                scale->dScale = scale->nAxisLength / scale->dExtent;
            }
        }
        return LayoutResult::Ready;
    }
    void DrawPlot(const RenderPass&) override { PlotSubsets(*this); }
    void DrawFrame(const RenderPass&) override {}
};
