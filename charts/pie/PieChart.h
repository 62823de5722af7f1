#pragma once

#include "core/RBaseEnt.h"
#include "core/state/Pie.h"
#include "export/TextExport.h"

// A pie for each subset, one at a time. The slices are the X data; a Y value of 1 pulls a slice out.
class PieChart : public RBaseEnt, public TextSource {
public:
    PieChart();

    static const CRuntimeClass classPieChart;
    const CRuntimeClass& GetRuntimeClass() const override { return classPieChart; }

    BOOL SetDefaults() override;
    BOOL Reinitialize() override;
    BOOL ReinitializeCustoms() override;
    void WalkCustoms(CustomStep step) override;
    void FindWidestDataValue() override;

    std::span<const MenuRow> GetMenuRows() const override;
    bool GetScrollUse(int nBar, ScrollUse& use) override;
    void ScrollTo(int nBar, int nPos, UINT nCode) override;

    int  ReinitializeDiagnostic() const override { return 50025; }
    bool MustReinitialize() const override { return m_bNeedReinitialize || !m_pSlicesInForce; }
    void PreparePass(const RenderPass& pass) override;
    LayoutResult LayoutPicture(const RenderPass& pass) override;
    void DrawPlot(const RenderPass& pass) override;
    void DrawFrame(const RenderPass& pass) override;

    void BuildLegendEntries() override;
    void AddLegendEntry(LegendEntry& entry, const wchar_t* pszText) override;
    void DrawLegend(int nBottom) override;
    void DrawLegendRows(int nBottom) override;
    void DrawLegendItem(HDC hDC, int x, int y, int nEntry, BOOL bOneLine, const wchar_t* pszText) override;

    std::vector<std::wstring> GetDataTypes() const override;
    std::vector<std::wstring> GetCellTexts(int nSubset, int nPoint, const TextExportOptions& options) const override;

    void   PrepareSlices(); // m_Groups and m_aSlices, for the subset shown
    int    GetSubsetShown() const; // from 0
    double GetSliceValue(int nSubset, int nPoint) const; // 0 for what is no share of a pie
    std::wstring GetSliceName(const PieSlice& slice) const;
    int    GetExplodeCell(int nPoint) const; // place in the Y data
    bool   IsSolid() const { return Look().Is3D(); }
    bool   HasHatches() const { return !m_aSubsetHatch.IsEmpty() && (Look().IsMonochrome() || m_bHatchInColor); }

    Customizable<int>     m_nGroupPercent;             // slices of at most this percent join "* Other"; 0 none, 1..5
    Customizable<int>     m_nDataLabelType;            // number in a slice label: 0 percentage, 1 value
    Customizable<int>     m_nSliceMode;                // 0 default, 1 explode m_aExplodedSlices, 2 chart only m_aSlicesToChart
    NCUIntArray           m_aExplodedSlices;           // point numbers (from 0) exploded in slice mode 1
    NCUIntArray           m_aSlicesToChart;            // point numbers (from 0) charted in slice mode 2
    const NCUIntArray*    m_pSlicesInForce = nullptr;  // points charted: m_aSlicesToChart in slice mode 2, else the points to graph
    int                   m_nDoubleClickExplode = 0;   // double-click on a label explodes: 0 off, 1 first subset's flags, 2 current subset's
    int                   m_nStartAngle = 95;          // start of the first slice, degrees counterclockwise from 3 o'clock
    int                   m_nFixedPieSize = 0;         // half size in percent of the picture's width; 0 = as large as fits
    int                   m_nPieSideMargin = 0;        // least room for labels at each side, in text widths
    int                   m_bNo3DPieShadow = 1;        // a 3-D pie has no flat drop shadow
    int                   m_bHatchInColor = 0;         // hatch types count in the colour viewing style too
    int                   m_nSliceLabelContent = 0;    // slice labels: 0 name and number, 1 number, 2 name, 3 none
    int                   m_bShowPieLegend = 0;        // legend of the slices is laid out and drawn
    SliceGroups           m_Groups;                    // sum of the current pie and its slices that are not drawn alone
    std::vector<PieSlice> m_aSlices;                   // slices drawn in the current pie, "* Other" last; also the legend's entries
    int                   m_nLabelRoom = 0;            // longer names lose letters, so that something is left of the pie; 0 none do
    int                   m_nSliceLabelWidth = 0;      // width of the widest slice label, logical units

protected:
    static const CMessageMap messageMap; // in PieInput.cpp
    const CMessageMap& GetMessageMap() const override { return messageMap; }
};
