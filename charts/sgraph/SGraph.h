#pragma once

#include "axes/BaseGrph.h"
#include "export/TextExport.h"

// The scientific graph: every point has an X value of its own, and the X axes are value axes.
class SGraph : public BaseGrph, public TextSource {
public:
    SGraph();

    static const CRuntimeClass classSGraph;
    const CRuntimeClass& GetRuntimeClass() const override { return classSGraph; }

    int  AppendData() override;
    BOOL Reinitialize() override;
    int  ReinitializeDiagnostic() const override { return 50024; }
    std::span<const MenuRow> GetMenuRows() const override;

    // Text export, in charts/sgraph/SGraphText.cpp
    std::vector<std::wstring> GetDataTypes() const override;
    std::vector<std::wstring> GetCellTexts(int nSubset, int nPoint, const TextExportOptions& options) const override;

    int  DrawDateAxis(int nPass, bool bMeasure, bool bTop) override;

    // The steps of a pass, see charts/sgraph/SGraphPass.h
    void PreparePass(const RenderPass& pass) override;
    LayoutResult LayoutPicture(const RenderPass& pass) override;
    void DrawPlot(const RenderPass& pass) override;
    void DrawFrame(const RenderPass& pass) override;
};
