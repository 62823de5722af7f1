#pragma once

#include "axes/BaseGrph.h"

// The polar graph and the Smith chart.
class PGraph : public BaseGrph {
public:
    PGraph();

    static const CRuntimeClass classPGraph;
    const CRuntimeClass& GetRuntimeClass() const override { return classPGraph; }

    BOOL Reinitialize() override;
    int  ReinitializeDiagnostic() const override { return 50024; }

    // The steps of a pass, see charts/pgraph/PolarPass.h
    void PreparePass(const RenderPass& pass) override;
    LayoutResult LayoutPicture(const RenderPass& pass) override;
    void ReuseLayout(const RenderPass& pass) override;
    void DrawPlot(const RenderPass& pass) override;
    void DrawFrame(const RenderPass& pass) override;
};
