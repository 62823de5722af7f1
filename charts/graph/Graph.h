#pragma once

#include "axes/BaseGrph.h"
#include "export/TextExport.h"

// The graph: its X axis counts points, and each subset may have a plotting method of its own.
class Graph : public BaseGrph, public TextSource {
public:
    Graph();

    static const CRuntimeClass classGraph;
    const CRuntimeClass& GetRuntimeClass() const override { return classGraph; }

    BOOL Reinitialize() override;
    int  ResetImage(int nMode, int nWidth, int nHeight) override;
    int  AppendData() override;
    std::span<const MenuRow> GetMenuRows() const override;

    // Text export, in charts/graph/GraphText.cpp
    std::vector<std::wstring> GetDataTypes() const override;
    std::vector<std::wstring> GetCellTexts(int nSubset, int nPoint, const TextExportOptions& options) const override;
    std::optional<std::wstring> GetPointDate(int nPoint) const override;

    // The steps of a pass, see charts/graph/GraphPass.h
    void PreparePass(const RenderPass& pass) override;
    LayoutResult LayoutPicture(const RenderPass& pass) override;
    void DrawPlot(const RenderPass& pass) override;
    void DrawFrame(const RenderPass& pass) override;

    int  DrawDateAxis(int nPass, bool bMeasure, bool bTop) override;
    void DrawRotatedXAxis(int nPass);
    void DrawPointLabels();
    void DrawTableAxisTitle();
    void DrawDataTable(bool bLabelHotSpots);

private:
    void AppendLabels(const NCStringArray& labels);
};
