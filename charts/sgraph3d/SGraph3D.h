#pragma once

#include "axes/ContourRange.h"
#include "core/RBaseEnt.h"
#include "core/state/Surface.h"
#include "export/TextExport.h"

// Surfaces, bars and points in three dimensions.
class SGraph3D : public RBaseEnt, public TextSource {
public:
    SGraph3D();

    static const CRuntimeClass classSGraph3D;
    const CRuntimeClass& GetRuntimeClass() const override { return classSGraph3D; }

    BOOL SetDefaults() override;
    BOOL Reinitialize() override;
    BOOL ReinitializeCustoms() override;
    void WalkCustoms(CustomStep step) override;
    int  AppendData() override;
    void ApplyQuickStyle(int nStyle) override;
    void FindWidestDataValue() override;
    bool HasValues() const override { return m_nPolyMode != 3; }
    std::vector<std::wstring> GetDataTypes() const override;
    std::vector<std::wstring> GetCellTexts(int nSubset, int nPoint, const TextExportOptions& options) const override;

    // What the hand does
    std::span<const MenuRow> GetMenuRows() const override;
    bool GetScrollUse(int nBar, ScrollUse& use) override;
    void ScrollTo(int nBar, int nPos, UINT nCode) override;

    // A pass
    int  ReinitializeDiagnostic() const override { return 50025; }
    bool MustReinitialize() const override { return m_bNeedReinitialize; }
    int  ResetImage(int nMode, int nWidth, int nHeight) override;
    int  PartialResetImage(int nFirst, int nCount) override;
    void PreparePass(const RenderPass& pass) override;
    LayoutResult LayoutPicture(const RenderPass& pass) override;
    void DrawPlot(const RenderPass& pass) override;
    void DrawFrame(const RenderPass& pass) override;
    void BuildLegendEntries() override;
    void AddLegendEntry(LegendEntry& entry, const wchar_t* pszText = nullptr) override;
    void DrawLegend(int nBottom) override;
    void DrawLegendRows(int nBottom) override;

    void SetRotation(int nDegrees); // 0 for what is no rotation
    void ReconstructPolygons();     // from the data as they are now
    bool IsMoving() const { return !m_Picture.bExportPass && (m_View.bRotating || m_View.bAnimationRunning); }
    bool IsWireFrameNow() const { return IsMoving() && m_View.nRotationDetail == 0; } // whatever the plotting method
    bool HasXGrid() const { return m_nGridLineControl.inForce == 0 || m_nGridLineControl.inForce == 2; }
    bool HasYGrid() const { return m_nGridLineControl.inForce == 0 || m_nGridLineControl.inForce == 1; }
    bool HasBars() const { return m_nPolyMode == 2; }
    bool HasPoints() const { return m_nPolyMode == 4; }

protected:
    static const CMessageMap messageMap; // in charts/sgraph3d/SurfaceInput.cpp
    const CMessageMap& GetMessageMap() const override { return messageMap; }

private:
    bool SwitchAnimation();
    void DrawBandBar();

public:
    int                m_nPolyMode = 0;                  // data mode: 1 grid, 2 bars of Y, 3 host's polygons, 4 points and lines
    int                m_nPrevPolyMode = -1;             // data mode of the last build; another mode makes Reinitialize build
    int                m_bDataFactorFlag = 0;            // null values count as missing; always so in data modes 2 and 4
    int                m_bDataFactors = 1;               // axes with very large or small values get a power of ten
    int                m_nRangeMarginPercent = 5;        // range margin last given to all axes at once
    int                m_bAppendAtEnd = 1;               // new points go to the end of a subset, else to its start
    AxisSettings       m_XAxis;                          // what host and user set about the X axis
    AxisSettings       m_YAxis;                          // the same for Y, the height
    AxisSettings       m_ZAxis;                          // the same for Z, the depth
    AutoRange          m_XFound;                         // range and power of ten found for X
    AutoRange          m_YFound;                         // the same for Y
    AutoRange          m_ZFound;                         // the same for Z
    AxisScale          m_XScale;                         // X scale in force, in box units
    AxisScale          m_YScale;                         // the same for Y
    AxisScale          m_ZScale;                         // the same for Z
    CPolygonArray      m_Polygons;                       // data polygons as built; a pass turns copies of them
    Customizable<int>  m_nPlottingMethod;                // 0 wire frame, 1 surface, 2 shading, 3 pixels, 4 contouring
    Customizable<int>  m_nComparisonPlottingMethod;      // comparison subsets in data mode 4: 0 point, 1 line, 2 points and line
    int                m_nComparisonSubsets = 0;         // how many of the last subsets are comparison subsets
    NCUIntArray        m_anComparisonSubsets;            // numbers of the comparison subsets, from 0
    bool               m_bDrawingComparison = false;     // the pass now draws the comparison subsets only
    const NCUIntArray* m_pPointList = nullptr;           // points that a partial redraw draws; null = all
    SurfaceStyle       m_Surface;                        // colours and edges of the polygons
    Light3D            m_Light;                          // light of the shading
    ContourSettings    m_Contour;                        // contour plane, bands and their legend as set
    ContourBands       m_ContourBands;                   // in force
    int                m_nPointSpacing = 3;              // smallest move between drawn points, tenths of a logical unit
    int                m_nDataSymbolSize = 1;            // size of data points: 0 small, 1 medium, 2 large, 3 tiny
    int                m_nPointSize = 0;                 // size of marks and hot spots; not the 2-D graphs' m_nPointSize (3269)
    int                m_nLineSymbolDensity = 8;         // how close symbols stand on lines in the monochrome + symbol style
    Customizable<int>  m_bIncludeDataLabels;             // data points carry labels
    int                m_nDataLabelMode = 0;             // label text: 0 none offered, 1 X and Y values, 2 point labels, 3 m_aszDataPointLabels
    NCStringArray      m_aszDataPointLabels;             // own label for each data point
    Customizable<int>  m_nGridLineControl;               // grid lines: 0 X and Y, 1 Y, 2 X, 3 none; Z follows X
    int                m_nGridStyle = 0;                 // pen of axes, grid: 0 thin, 1 thick, 2 dotted, 3 dashed, 4 one pixel
    COLORREF           m_crXZPlaneColor = 1;             // fill of the floor; 1 = none
    COLORREF           m_crYPlaneColor = 1;              // fill of the two back walls; 1 = none
    LineAnnotations    m_XLines;                         // lines across the floor at X values
    LineAnnotations    m_YLines;                         // lines around the back walls at Y values
    LineAnnotations    m_ZLines;                         // lines across the floor at Z values
    int                m_nLineAnnotationTextSize = 100;  // text size of all three, percent of the base text
    NCDoubleArray      m_aGraphAnnotationZ;              // Z positions of the graph annotations
    int                m_bAnnotationsOnSurfaces = 0;     // graph annotations appear with every plotting method, not only wire frame
    std::wstring       m_strVerticalCaption;             // text that is measured upright to keep room below the box, never drawn
    int                m_nCaptionExtent = 0;             // that room, logical units
    View3D             m_View;                           // how the graph is turned and tilted, and whether it is moving
    RotationAnimation  m_Animation;                      // turning by timer
    Projection         m_Projection;                     // from box units to the picture
    std::array<float, 2> m_afKept = {};                  // kept for the saved state only
};

const SGraph3D* AsSurface(const RBaseEnt& chart); // null for other types
inline SGraph3D* AsSurface(RBaseEnt& chart) { return const_cast<SGraph3D*>(AsSurface(std::as_const(chart))); }
