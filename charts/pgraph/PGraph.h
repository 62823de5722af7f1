#pragma once

#include "axes/BaseGrph.h"
#include "export/TextExport.h"

// The polar graph and the Smith chart.
class PGraph : public BaseGrph, public TextSource {
public:
    PGraph();

    static const CRuntimeClass classPGraph;
    const CRuntimeClass& GetRuntimeClass() const override { return classPGraph; }

    int  AppendData() override;
    BOOL Reinitialize() override;
    int  ReinitializeDiagnostic() const override { return 50024; }

    std::span<const MenuRow> GetMenuRows() const override;

    // Text export, in charts/pgraph/PolarText.cpp
    std::vector<std::wstring> GetDataTypes() const override;
    std::vector<std::wstring> GetCellTexts(int nSubset, int nPoint, const TextExportOptions& options) const override;

    // Zoom, in charts/pgraph/PolarZoom.cpp
    void  BeginZoom(UINT nFlags, POINT pt, bool bMiddleButton) override;
    POINT LimitZoomBox(POINT pt) const override;
    int   EndZoom(UINT nFlags, POINT pt, bool bMiddleButton) override;

    // The steps of a pass, see charts/pgraph/PolarPass.h
    void PreparePass(const RenderPass& pass) override;
    LayoutResult LayoutPicture(const RenderPass& pass) override;
    void ReuseLayout(const RenderPass& pass) override;
    void DrawPlot(const RenderPass& pass) override;
    void DrawFrame(const RenderPass& pass) override;
};
