#pragma once

#include "core/RBaseEnt.h"
#include "core/state/Pie.h"

// A pie for each subset, one at a time or all side by side. The slices are the X data.
class PieChart : public RBaseEnt {
public:
    PieChart();

    static const CRuntimeClass classPieChart;
    const CRuntimeClass& GetRuntimeClass() const override { return classPieChart; }

    BOOL SetDefaults() override;
    void WalkCustoms(CustomStep step) override;

    Customizable<int>     m_nGroupPercent;             // slices of at most this percent join "* Other"; 0 none, 1..5
    Customizable<int>     m_nDataLabelType;            // number in a slice label: 0 percentage, 1 value
    Customizable<int>     m_nSliceMode;                // 0 default, 1 explode m_aExplodedSlices, 2 chart only m_aSlicesToChart
    NCUIntArray           m_aExplodedSlices;           // point numbers (from 0) exploded in slice mode 1
    NCUIntArray           m_aSlicesToChart;            // point numbers (from 0) charted in slice mode 2
    const NCUIntArray*    m_pSlicesInForce = nullptr;  // points charted: m_aSlicesToChart in slice mode 2, else the points to graph
    int                   m_nDoubleClickExplode = 0;   // double-click on a label explodes: 0 off, 1 first subset's flags, 2 current subset's
    int                   m_nStartAngle = 95;          // start of the first slice, degrees counterclockwise from 3 o'clock
    int                   m_nFixedPieSize = 0;         // half size in percent of the picture's width; 0 = as large as fits
    int                   m_nPieSideMargin = 0;        // room for labels at each side, in text widths; 0 = as measured
    int                   m_bNo3DPieShadow = 1;        // a 3-D pie has no flat drop shadow
    int                   m_bHatchInColor = 0;         // hatch types count in the colour viewing style too
    int                   m_nSliceLabelContent = 0;    // slice labels: 0 name and number, 1 number, 2 name, 3 none
    int                   m_bShowPieLegend = 0;        // legend of the slices is laid out and drawn
    SliceGroups           m_Groups;                    // sum of the current pie and its slices that are not drawn alone
    std::vector<PieSlice> m_aSlices;                   // slices drawn in the current pie, "* Other" last; also the legend's entries
    int                   m_nSliceLabelWidth = 0;      // width of the widest slice label, logical units
};
