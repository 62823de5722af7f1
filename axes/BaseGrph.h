#pragma once

#include "axes/AxisRef.h"
#include "axes/LogTicks.h"
#include "classlib/WaitCursor.h"
#include "core/RBaseEnt.h"
#include "core/state/Dates.h"
#include "core/state/Layout.h"
#include "core/state/Polar.h"

// What a call draws of an axis: all, its grid behind the data, or its ticks and labels over them.
enum AxisPass { kWholeAxis, kBehindData, kOverData };

// What the graph, the scientific graph and the polar graph share: their axes, and everything
// that is placed by them.
class BaseGrph : public RBaseEnt {
public:
    BaseGrph();

    static const CRuntimeClass classBaseGrph;
    const CRuntimeClass& GetRuntimeClass() const override { return classBaseGrph; }

    BOOL SetDefaults() override;
    BOOL Reinitialize() override;
    BOOL ReinitializeCustoms() override;
    void WalkCustoms(CustomStep step) override;
    bool GetScrollUse(int nBar, ScrollUse& use) override; // beside the ranges, in axes/ScrollRanges.cpp

    // What the passes of all these charts have in common; the other steps are in charts/AxesPass.h
    void ReuseLayout(const RenderPass& pass) override;
    void FinishPass(const RenderPass& pass) override;

    bool HasGraph() const { return m_nGraphPlusTable.inForce != 1; }
    bool HasDataTable() const { return m_nGraphPlusTable.inForce > 0; }

    bool HasXGrid() const { return m_nGridLineControl.inForce == 0 || m_nGridLineControl.inForce == 2; }
    bool HasYGrid() const { return m_nGridLineControl.inForce == 0 || m_nGridLineControl.inForce == 1; }

    bool IsSmith() const { return m_nPolarMode % 2 == 1; }
    bool HasWedges() const { return m_nPolarMode == 2; }
    // What the separator and the grid in front are to a polar graph, and its X axis
    int  StartAngle() const { return m_nAxisSeparator; } // degrees
    bool HasRadiusLabels() const { return m_bGridInFront.inForce; }
    bool IsClockwise() const { return m_XAxis.bInvert; }

    // ---- axes: ranges, scales, steps, tick texts, dates, lists in force
    // The scales, see axes/AxisRef.h. A chart has PositionsInUse() stacked Y axes to draw.
    int     PositionsInUse() const { return std::min(m_aAxesInUse.GetSize(), kAxes); }
    int     AxisNumber(AxisPos pos) const { return int(m_aAxesInUse.GetAt(int(pos))); }
    bool    HasAxisGroups() const { return !m_aGroupAxes[0].empty(); } // the axes of a group stand side by side
    int     CountAxes() const { return std::min(m_aSubsetsPerAxis.GetSize(), kAxes); } // a host's list may be longer until it is in order
    int     CountBands() const; // into which axes or their groups divide the plot, whether in view or not
    AxisRef YAxisAt(AxisPos pos, bool bRight);
    AxisRef XAxisAt(bool bTop);
    AxisRef ExtraXAxisAt(int n, bool bTop);
    AxisRef ContourAxis();

    void UpdateScrollingSubsets(); // the page that the scroll bar shows becomes the one to draw
    void UpdateScrollingPoints();
    void LimitSubsetCounts(int nAxis); // an axis has no more comparison and right-scale subsets than subsets
    void DropSingleAxisFeatures(); // what charts with several Y axes do without
    int  AutoScaleAxes(); // ranges of all axes from the data; 0: one has no extent
    BOOL ComputeScales(); // scales of this picture; 0: one has no extent, nothing can be drawn
    void ComputeAllGridSteps(); // after the layout has set the length and scale of every axis
    void ComputeGridSteps(const AxisRef& axis);

    // Room of the widest tick label, for scales in use and steps computed
    int MeasureYAxisLabels(const AxisRef& axis); // linear or logarithmic
    int MeasureXAxisLabels(const AxisRef& axis); // those of an SGraph, extra axes too

    // Ticks stand in axes/LinearTicks.h and axes/LogTicks.h; these write their labels, or have the host do it.
    LabelUnits   InLabelUnits(const AxisRef& axis) const;
    std::wstring TickText(const AxisRef& axis, const LabelUnits& units, double dTick); // dTick: label value before inversion
    LogLabel     LogTickText(const AxisRef& axis, const LogTick& tick);

    // Dates on the X axis; see axes/SerialDate.h
    bool ApplyDaylightSavingTime(DateTimeFields& date) const; // an hour later; false: outside the period
    std::wstring FormatDateTime(const DateTimeFields& date) const;
    virtual std::wstring FormatDateLabel(int nStyle, const DateTimeFields& date, bool bFull); // a tick of a date axis; bFull: with weekday, or year in January
    // Points that lie or have a data table are named by their dates one by one, see axes/PointNames.h
    bool HasDateAxis() const { return m_DateAxis.nMode && !m_bRotated && !m_bHistogramMode && !HasDataTable(); }
    virtual int  DrawDateAxis(int /*nPass*/, bool /*bMeasure*/, bool /*bTop*/ = false) { return 0; } // widest label when measuring

    // ---- axes: layout, axis drawing, axis titles, legend
    LayoutResult LayoutChart(); // rooms, bands, scales and steps of all axes, see axes/LayoutPass.h
    void LayoutLegend(int nPlotWidth); // contour bands, and the size of the legend; 0: width not known yet
    void AddAxisLabelHotSpot(const RECT& rc, int nType, int nAxis, double dValue);
    void BuildAxisGapList();
    void DrawGridLineWithGaps(HDC hDC, int x, int nTop, int nBottom);
    void DrawLimitBands();
    void DrawContourColorBar(); // instead of the legend
    void CheckYLabelOverlap(AxisPos pos, bool bRight);
    void DrawYAxis(AxisPos pos, int nPass, bool bRight); // linear and logarithmic; nPass: AxisPass
    void DrawXAxis(int nPass, const AxisRef& axis, int nSeparatorY = 0, int nExtraY = 0); // along a separator, or an extra axis at a place
    void BuildLegendEntries() override;
    void AddLegendEntry(LegendEntry& entry, const wchar_t* pszText = nullptr) override;
    void DrawLegend(int nBottom) override;
    void DrawLegendRows(int nBottom) override;
    void FillStackedAxisGaps(bool bOverData);

    std::vector<PointColumn> GetPointColumns() const override;
    std::vector<int> GetPointColumnEdges() const override;
    bool HasTablePlace(int nLocation) const override;

    // ---- render: sizes of labels, table texts and symbols
    void ComputeLabelFontSize(int nHeightUsed);  // font of the data table, 0 when it cannot fit
    bool IsTableRowBold(int nRow) const;
    void ChoosePointLabelOrientation();          // font and placement of the point labels, 0 when they cannot fit
    struct PointLabelRow {
        std::wstring strLabel; // the widest label, or the widest line of one
        int nLabels;
        int nExtraX;
    };
    PointLabelRow GetPointLabelRow();
    void ComputeSymbolSize(int& nHalfWidth, int& nHalfHeight, float fFactor);
    void ComputeSquareExtent(int& nWidth, int& nHeight, int nSize) const; // looks square on the output
    CSelected<HFONT> SelectDataLabelFont(HDC hDC, int& nHeight, int& nWidth); // selected as long as the result lives

    // ---- plot: renderers and what they share; see axes/MethodTable.h
    int  ResetImage(int nMode, int nWidth, int nHeight) override;
    int  PartialResetImage(int nFirst, int nCount) override;

    // ---- interact
    void GetHotSpot(POINT ptClient) override;
    void ScrollTo(int nBar, int nPos, UINT nCode) override;
    void DrawCursor(HDC hDC, DWORD nAction) override; // 0 again after painting, 1 at its new place, 2 erases it; null: on the window
    void MoveCursor(int nCommand) override;
    std::optional<std::wstring> GetDataPointText(POINT ptClient) override;
    virtual void BeginZoom(UINT nFlags, POINT pt, bool bMiddleButton); // see interact/ZoomBox.h
    virtual POINT LimitZoomBox(POINT pt) const;                        // where the moving corner stands for the mouse at pt
    virtual int  EndZoom(UINT nFlags, POINT pt, bool bMiddleButton);   // 1: the button's own notification has been sent

protected:
    static const CMessageMap messageMap; // in interact/GraphMouse.cpp
    const CMessageMap& GetMessageMap() const override { return messageMap; }

public:

    // scales as the host and the user set them
    AxisSettings             m_XAxis;                       // bottom X axis as set; X axis of a polar graph
    AxisSettings             m_TXAxis;                      // top X axis as set
    PerAxis<AxisSettings>    m_aYAxis;                      // left Y axes as set, by axis number
    PerAxis<AxisSettings>    m_aRYAxis;                     // right Y axes as set, by axis number
    AxisSettings             m_ZAxis;                       // Z scale of bubbles and contours as set
    std::array<ExtraXAxis, kExtraXAxes> m_aExtraXAxis;  // extra X axes below the plot of an SGraph
    std::array<ExtraXAxis, kExtraXAxes> m_aExtraTXAxis; // extra X axes above the plot
    std::array<int, 6>       m_abExtraXLabelRequest = {};   // host is asked for each label of that extra bottom axis
    std::array<int, 6>       m_abExtraTXLabelRequest = {};  // the same for the extra top axes

    // ranges found
    AutoRange          m_XFound;    // range found for the bottom X axis
    AutoRange          m_TXFound;   // range found for the top X axis
    PerAxis<AutoRange> m_aYFound;   // ranges found for the left Y axes, by axis number
    PerAxis<AutoRange> m_aRYFound;  // ranges found for the right Y axes, by axis number
    AutoRange          m_ZFound;    // range of Z: bubble sizes and contour levels

    // scales in force
    AxisScale                m_XScale;         // bottom X scale in force
    AxisScale                m_TXScale;        // top X scale in force
    PerPosition<AxisScale>   m_aYScale;        // left Y scales in force, by position in m_aAxesInUse
    PerPosition<AxisScale>   m_aRYScale;       // right Y scales in force, by position in m_aAxesInUse
    AxisScale                m_ZScale;         // contour scale: steps, extent and label format only
    std::array<AxisScale, kExtraXAxes> m_aExtraXScale;  // scales of the extra bottom X axes
    std::array<AxisScale, kExtraXAxes> m_aExtraTXScale; // scales of the extra top X axes

    // label masks taken apart
    ParsedMask               m_XMask;         // bottom X label mask taken apart
    ParsedMask               m_TXMask;        // top X label mask taken apart
    PerAxis<ParsedMask>      m_aYMask;        // left Y label masks taken apart, by axis number
    PerAxis<ParsedMask>      m_aRYMask;       // right Y label masks taken apart, by axis number
    std::array<ParsedMask, kExtraXAxes> m_aExtraXMask;  // masks of the extra bottom X axes taken apart
    std::array<ParsedMask, kExtraXAxes> m_aExtraTXMask; // masks of the extra top X axes taken apart
    ParsedMask               m_ZMask;         // contour labels have no mask

    // the extra X axes in the form of the others; ExtraXAxisAt renews it from their records
    struct ExtraAxisForm {
        AxisSettings settings;
        AutoRange    found;
    };
    std::array<ExtraAxisForm, kExtraXAxes> m_aExtraXForm, m_aExtraTXForm;

    // the X axis and its labels
    int         m_nXLabelOffset = 0;      // points added to the position of the first labelled point
    int         m_bXZeroPadded = 0;       // bottom X labels are padded with zeros to three characters
    int         m_nTXSubsetCount = 0;     // the last n subsets belong to the top X axis
    int         m_bSwapXAxisSides = 0;    // bottom X axis is drawn above the plot, top X axis below
    int         m_bSwapYAxisSides = 0;    // left Y axes are drawn right of the plot, right ones left
    int         m_bPointXAxis = 1;        // X axis counts points from 1
    float       m_fLineEndMargin = 0.5f;  // room at both ends of a point-counting X axis, in points: lines
    float       m_fAreaEndMargin = 0.0f;  // the same when only areas are drawn
    float       m_fBarEndMargin = 0.5f;   // the same when bars are drawn
    NCUIntArray m_aXLabelStepChoices;     // allowed steps in points between X labels
    int         m_nXLabelSteps = 10;      // wanted number of X label steps, less one
    int         m_nXLabelMinPoints = 25;  // fewest points for which X labels are thinned out
    int         m_nFirstLabelPoint = 0;   // first labelled point of a label step
    int         m_nXLabelCount = 0;       // labels along a point-counting X axis; 0 = no limit

    // rules of ranging
    int m_nPolarMarginPercent = 5;   // range margin last given to all axes; radius margin of the polar graph
    int m_bAutoExponents = 1;        // axes with very large or small values get a power of ten
    int m_bNoAxisExponents = 0;      // scaling for a picture computes no powers of ten
    int m_bScaleInPaint = 0;         // ranges are found for each picture, not on reinitialization
    int m_bYRangeIncludesZ = 0;      // Z values widen the left Y range; plain bars start at Z
    int m_bRelativeLabels = 0;       // ticks and contour levels start at the lower end itself
    int m_bNoLabelFit = 0;           // tick steps follow the picture's width, not the label texts
    int m_bLogExponentLabels = 1;    // logarithmic axes are labelled as powers of ten
    int m_nLogMinorTickDecades = 0;  // logarithmic axes with fewer decades get ticks at 2..9

    // stacked Y axes
    NCUIntArray  m_aSubsetsPerAxis;              // consecutive subsets on each stacked axis; its size is the number of axes
    NCUIntArray  m_aAxisGroupSizes;              // consecutive axes in each axis group; empty = no groups
    NCFloatArray m_afAxisProportions;            // host's share of the plot height for each axis
    NCFloatArray m_afCurAxisProportions;         // shares in force: the host's, or as dragged by the user
    int          m_nMultiAxesStyle = 0;          // stacked axes: 0 touch each other, else separated by gaps
    int          m_nAxisGapPercent = 100;        // gap between separated axes, percent of the base text height
    int          m_nAxisSeparator = 0;           // line below each stacked axis; polar graph: StartAngle
    int          m_bKeepSubsetOrder = 0;         // subsets are drawn in list order, not sorted by method
    PerAxis<int> m_anRYSubsetCount = {};         // the last n subsets of the axis use its right Y scale
    PerAxis<int> m_anAltMethodSubsetCount = {};  // the n subsets before those are comparison subsets

    // plotting methods
    NCUIntArray              m_aSubsetPlottingMethods;   // method of each subset, plus 1000 to 3000 for other scales
    PerAxis<Customizable<int>> m_anPlottingMethod;       // plotting method of each axis
    PerAxis<Customizable<int>> m_anComparisonMethod;     // plotting method of each axis's comparison subsets
    Customizable<int>        m_bComparisonAsNormal;      // comparison subsets use the axis's own method
    PerAxis<int>             m_anHighLowStyle = {};      // high/low items: 3 with close, 4 with open, 5 candle, 6 area
    int                      m_bNoStackedMethods = 1;    // stacked plotting methods are not available
    int                      m_bStackedZBase = 0;        // stacked bars start at Z; no stacked areas are offered
    double                   m_dStackedManualMin = 0.0;  // lower end of a stacked range while that end is manual
    double                   m_dStackedManualMax = 0.0;  // upper end of a stacked range while that end is manual

    // what is shown
    Customizable<NCUIntArray> m_aRandomSubsetsToGraph;  // subsets to graph; always drawn while the others scroll
    Customizable<NCUIntArray> m_aRandomPointsToGraph;   // points to graph when they are listed
    Customizable<int>        m_bRandomPointsToGraph;    // 1: the listed points are drawn, not a page of points
    Customizable<int>        m_nPointsToGraph;          // points on a page; 0 = all
    Customizable<int>        m_nPointLabelOrientation;  // point labels: 0 automatic, 1 vertical, 2 horizontal, 3 slanted
    Customizable<int>        m_bIncludeDataLabels;      // data points carry labels
    int                      m_nDataLabelMode = 1;      // content of the data labels
    NCStringArray            m_aDataLabelTexts;         // own label for each data point

    // data table
    Customizable<int> m_nGraphPlusTable;           // 0 graph, 1 data table, 2 both
    Customizable<int> m_nTableWhat;                // data table lists 0 the graphed subsets, 1 all
    int               m_bTableUsesAxisFormat = 0;  // data table writes values as the axis labels do

    // grid
    Customizable<int> m_nGridLineControl;  // grid lines: 0 X and Y, 1 Y, 2 X, 3 none
    Customizable<int> m_bGridInFront;      // grid is drawn over the data; polar graph: HasRadiusLabels
    int               m_nGridStyle = 0;    // axis and grid lines: 0 thin, 1 thick, 2 dotted, 3 dashed, 4 one pixel

    // axis titles
    int m_bTruncateYAxisTitles = 0;  // long Y titles lose characters rather than shrink below 0.85
    int m_bTruncateXAxisTitles = 0;  // the same for X titles
    int m_bYAxisTitlesAtTop = 0;     // Y titles start at the top of their axis
    int m_bVerticalTextUpward = 0;   // vertical texts read upward
    int m_bAxisTitleHotSpots = 0;    // axis titles become hot spots
    int m_bYAxisHotSpots = 0;        // axes become hot spots

    // room around the plot
    float        m_fPlotAspect = 0.0f;        // wanted height of the plot against its width
    double       m_dExtraLeftMargin = 0.75;   // extra room left of the plot, in text widths
    double       m_dExtraRightMargin = 0.75;  // extra room right of the plot, in text widths
    double       m_dYLabelGap = 0.75;         // room added to the widest Y label, in text widths
    double       m_dYLabelOffset = 0.25;      // extra distance of Y labels from their axis, in text widths
    double       m_dExtraXAxisGap = 0.0;      // room of an extra X axis row, in text heights
    double       m_dExtraXAxisGap2 = 0.05f;   // added to m_dExtraXAxisGap; also lowers the X labels
    int          m_nAnnotationSpaceMode = 0;  // spaces below are kept: 1 always, 0 while annotations show, else never
    std::wstring m_strLeftAnnotationSpace;    // text whose width stays free left of the plot
    std::wstring m_strTopAnnotationSpace;     // text whose upright length stays free above the plot
    std::wstring m_strRightAnnotationSpace;   // text whose width stays free right of the plot
    std::wstring m_strBottomAnnotationSpace;  // text whose upright length stays free below the plot

    // limit bands and annotations
    LimitBands      m_YLimits;                         // hatched limit bands of the last Y axis
    LimitBands      m_XLimits;                         // the same on the X axis
    AxisAnnotations m_XAnnotations;                    // texts along the X axis
    AxisAnnotations m_YAnnotations;                    // texts along the left Y axis
    int             m_nAxisAnnotationTextSize = 75;    // size of both, percent of the base text
    LineAnnotations m_HorzLines;                       // lines at Y values
    LineAnnotations m_VertLines;                       // lines at X values
    int             m_nLineAnnotationTextSize = 75;    // size of both lines' texts, percent of the base text
    int             m_bAnnotationsAfterGrid = 1;       // first annotation pass follows the first axis pass
    NCUIntArray     m_aLegendAnnotationAxis;           // axis of each legend annotation; empty = all axes

    // dates
    DateAxisSettings m_DateAxis;       // X values as dates and how dates are written
    BusinessHours    m_BusinessHours;  // date axis that leaves out closed hours

    // view and layout
    ZoomState   m_Zoom;   // zoom settings, box and what zooming replaced
    LayoutRooms m_Rooms;  // rooms that the layout leaves around the plot

    // polar and Smith charts
    PolarLayout m_Polar;                        // square and zoom of a polar or Smith chart
    int         m_nPolarMode = 0;               // 0 polar, 1 Smith chart, 2 stacked wedges, 3 Smith chart mirrored
    int         m_bSmithClipCircles = 1;        // Smith circles stop at the limits of the grid
    int         m_nSmithAxisLines = 1;          // Smith chart axes: 1 horizontal, 2 also vertical
    double      m_dMinorDegreeLineStart = 0.0;  // radius at which unlabelled degree lines start; 0 = centre
    double      m_dDegreeLineStart = 0.0;       // the same for the other degree lines
    double      m_dMainDegreeLineStart = 0.0;   // the same for the lines at multiples of 30 degrees
    int         m_bClampPolarRadius = 0;        // points outside the radius range are held at its edge

    // computed subsets
    NCUIntArray m_aAutoStatSubsets;            // codes of statistical subsets that reinitialization adds
    int         m_bNoConstantSubsetCheck = 0;  // m_aConstantSubsets stays empty

    // lines, symbols and gaps
    int    m_nPlotDetailPointLimit = 0;  // with more points the 3-D look of bars and areas is dropped
    int    m_nPointSize = 1;             // size of data symbols: 0 small, 1 medium, 2 large, 3 tiny
    int    m_nSymbolSize = 0;            // base size of point symbols, 0..2
    int    m_nSymbolSpacing = 8;         // how close symbols stand on monochrome lines, 0..9
    int    m_nMinSymbolPixels = 0;       // least symbol width on small output: 1, 3 or 5 pixels
    int    m_nPointThinning = 3;         // smallest move between drawn points, tenths of a logical unit
    int    m_bBreakAtNull = 0;           // a missing point interrupts the line
    double m_dGapThreshold = 1.0e37f;    // X distance beyond which points are not joined

    // bubbles, bars and areas
    int          m_nBubbleSize = 1;                  // largest bubble: 0 small, 1 medium, 2 large
    double       m_dBarWidthFactor = 0.0;            // width of a bar group against the X step; 0 = default
    int          m_nMinBarWidth = 16;                // least half width of a bar on small output
    COLORREF     m_crBarOutline = -1;                // outline of bars, colour of contour lines; -1 = automatic
    NCUIntArray  m_aPointHatch;                      // hatch style of each data point's bar
    PerAxis<int> m_abAreaFromZero = Filled<int, 16>(1);  // areas, bars and sticks grow from zero, not from the band's edge
    int          m_bNoAreaBorder = 0;                // areas have no outline
    int          m_bHighLowPartColors = 0;           // parts of a high/low item take colours of their own

    // fitted curves
    NCUIntArray             m_aSubsetFitDegree;            // degree of each subset's best-fit curve
    int                     m_nCurveFitOrder = 0;          // degree of best-fit curves, less 2
    int                     m_nFitResolution = 2;          // how finely fitted curves are drawn
    int                     m_bFitRelativeToXMin = 0;      // fits measure X from the lower end of its scale
    std::array<double, 140> m_adBestFitCoefficients = {};  // coefficients of the last fits

    // contours
    int m_nContourLabelSpacing = 0;  // distance between labels on contour lines

    // appending
    int m_bAppendAtEnd = 1;       // appended points go to the end of a subset, else to its start
    int m_bNoRenderOnAppend = 0;  // a Graph does not draw itself after an append

    // limits and the mouse
    int m_nBusyCursorLimit = 200000;   // with more values the wait cursor shows while drawing
    int m_nDataHotSpotLimit = 900000;  // with more values data points get no hot spots
    int m_nMouseTextLocation = 0;      // point text while the mouse moves: 1 top right, else top left
    int m_bNoSubsetScrolling = 0;      // dialog offers no scrolling subsets
    int m_bLimitPointLists = 0;        // dialogs list only the first 15 points

    // the subset being drawn
    int m_bDrawingComparison = 0;  // comparison subsets are being drawn

    // limits of positions
    float m_fClipLeft = -10000.0f;   // left limit into which positions are clamped
    float m_fClipRight = 15000.0f;   // right limit
    float m_fClipTop = -10000.0f;    // upper limit
    float m_fClipBottom = 15000.0f;  // lower limit

    // lists that ranging and layout make
    NCUIntArray              m_aAxesInUse;         // axis numbers drawn, in order; an index here is a position
    PerAxis<std::vector<int>> m_aAxisSubsets;      // subsets of each axis, by axis number
    PerPosition<std::vector<int>> m_aAxisDrawList;  // shown subsets in drawing order, by position
    PerAxis<std::vector<int>> m_aRYSubsets;        // subsets on each axis's right Y scale, by axis number
    PerAxis<std::vector<int>> m_aAltMethodSubsets;  // comparison subsets and right-scale subsets, by axis number
    std::vector<int>         m_aTXSubsets;         // subsets on the top X scale
    PerAxis<std::vector<int>> m_aGroupAxes;        // axis numbers of each axis group
    std::vector<int>         m_aGroupsInUse;       // groups that hold an axis in use
    PerAxis<std::vector<int>> m_aGroupAxesInUse;   // axes in use of each group in use
    std::vector<int>         m_aConstantSubsets;   // comparison subsets whose values are all equal; drawn as one line

    // lists in force
    const NCUIntArray* m_pSubsetsShown = nullptr;      // subsets drawn in this picture
    const NCUIntArray* m_pTableSubsets = nullptr;      // subsets that the data table lists
    const NCUIntArray* m_pSavedPointsShown = nullptr;  // list of points that a partial redraw restores at its end
    int                m_nTableSubsetCount = 0;        // rows of the data table
    std::vector<int>   m_aTableRowSubsets;             // subset of each row written

    // the current pass
    std::unique_ptr<CWaitCursor> m_pWaitCursor;  // shown while much data is drawn
    int              m_bLeftScalesInUse = 0;     // some subset uses a left Y scale
    int              m_bRightScalesInUse = 0;    // some subset uses a right Y scale
    PerPosition<int> m_anMainMethodSubsetCount;  // subsets drawn with the axis's own method, by position
    PerPosition<int> m_anComparisonSubsetCount;  // comparison subsets drawn, by position
    int              m_nCurrentAxis = 0;         // first axis with stacked subsets

    // bars and histograms
    double m_adHalfXStep[2] = {};       // half the distance of the first two X values on the bottom and the top scale
    int    m_bHistogramMode = 0;        // Y values run along the X axis, counts along Y
    int    m_nHistogramBins = 0;        // bins of the histogram
    double m_dHistogramBinWidth = 0.0;  // width of a bin in Y units
    int    m_nHistogramMaxCount = 0;    // largest count plus 1

    // labels and hot spots
    int    m_nLabelDecimals = 0;  // decimals of number labels; dates write milliseconds with them
    int    m_nHotSpotAxis = 0;    // axis of the last hit in the plot
    double m_dHotSpotX = 0.0;     // X value of that hit
    double m_dHotSpotY = 0.0;     // Y value of that hit

    // kept for hosts and stored states; nothing here reads them
    NCUIntArray            m_aKept3004;              // kept for the host
    float                  m_fKept3041 = 1.0f;       // kept for the host
    int                    m_nKept3088 = 0;          // kept for the host
    PerAxis<NCStringArray> m_aKept3150;              // kept for the host
    int                    m_nKept3407 = 10000;      // kept for the host
    int                    m_nKeptSince3020 = 1000;  // kept for the saved state only
};

const BaseGrph* AsGraph(const RBaseEnt& chart); // null for types without such axes
inline BaseGrph* AsGraph(RBaseEnt& chart) { return const_cast<BaseGrph*>(AsGraph(std::as_const(chart))); }
