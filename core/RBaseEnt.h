#pragma once

#include "classlib/Wnd.h"
#include "core/AppendDataSet.h"
#include "core/FontCache.h"
#include "core/GdiCache.h"
#include "core/OccupiedRects.h"
#include "core/OpenDialogs.h"
#include "core/OwnerDrawMenu.h"
#include "core/RenderPass.h"
#include "core/state/Annotations.h"
#include "core/state/Axis.h"
#include "core/state/Background.h"
#include "core/state/Colors.h"
#include "core/state/Data.h"
#include "core/state/Dialogs.h"
#include "core/state/Export.h"
#include "core/state/Interaction.h"
#include "core/state/Legend.h"
#include "core/state/Look.h"
#include "core/state/Menu.h"
#include "core/state/Picture.h"
#include "core/state/Pie.h"
#include "core/state/Regional.h"
#include "core/state/Tables.h"
#include "core/state/Text.h"

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

class CDrag;
struct MenuRow;
struct ScrollUse;

// The root of all chart types: the state they share, and the operations through which the
// exports, the render pass and the dialogs drive a chart without knowing its type. What a room does
// for a chart is a function in that room's headers which takes the chart.
class RBaseEnt : public CWnd {
public:
    RBaseEnt();
    ~RBaseEnt() override;

    static const CRuntimeClass classRBaseEnt;
    const CRuntimeClass& GetRuntimeClass() const override { return classRBaseEnt; }

    // ---- operations that the chart types override
    virtual int  AppendData() { return 1; }
    virtual void DrawCursor(HDC, DWORD) {}
    virtual void MoveCursor(int /*nCommand*/) {}
    virtual void GetHotSpot(POINT ptClient);
    virtual int  ResetImage(int nMode, int nWidth, int nHeight); // 0 x 0: the size of the window
    virtual int  PartialResetImage(int /*nFirst*/, int /*nCount*/) { return 1; }
    virtual void FindWidestDataValue() {}
    virtual BOOL SetDefaults();
    virtual BOOL Reinitialize();
    virtual BOOL ReinitializeCustoms();
    virtual void WalkCustoms(CustomStep step); // through every Customizable setting
    virtual void ApplyQuickStyle(int nStyle);
    virtual void BuildLegendEntries() {}

    // What the user may do. Message maps: see interact/MouseMessages.h.
    virtual std::span<const MenuRow> GetMenuRows() const;               // the popup menu, see interact/MenuRows.h
    virtual bool GetScrollUse(int /*nBar*/, ScrollUse&) { return false; } // what a scroll bar moves, see core/ScrollUse.h
    virtual void ScrollTo(int /*nBar*/, int /*nPos*/, UINT /*nCode*/) {}
    virtual std::optional<std::wstring> GetDataPointText(POINT /*ptClient*/) { return {}; } // values under the mouse

    // A pass. ResetImage is the frame of it for every chart type; the types fill in its steps, which
    // run in this order. A render asked for during a pass only leaves m_bNeedResetImage.
    virtual int  ReinitializeDiagnostic() const { return 50023; }       // reported before a forced Reinitialize
    virtual bool MustReinitialize() const { return m_bNeedReinitialize && m_bAutoRefresh; }
    virtual void PreparePass(const RenderPass&) {}                      // lists, hot spots, axes in use
    virtual LayoutResult LayoutPicture(const RenderPass&) { return LayoutResult::Ready; } // m_rcPlot is the picture less titles and outer tables
    virtual void ReuseLayout(const RenderPass&) {}                      // instead, in a partial pass
    virtual void DrawPlot(const RenderPass&) {}                         // backgrounds, grid, data, desk around the plot
    virtual void DrawFrame(const RenderPass&) {}                        // after the titles: axis titles, border, legend, data table
    virtual void FinishPass(const RenderPass&) {}                       // runs however the pass ends

    // Tables. Those in line with the points have a column for each.
    struct PointColumn {
        int nPoint;
        int x; // middle
    };
    virtual std::vector<PointColumn> GetPointColumns() const { return {}; }
    virtual std::vector<int> GetPointColumnEdges() const { return {}; } // x between them
    virtual bool HasTablePlace(int nLocation) const { return nLocation >= 0 && nLocation <= kMovableTable; }

    // Measures the entry whose label, axis and key are filled in; the 2-D graphs fill in the key first.
    virtual void AddLegendEntry(LegendEntry& entry, const wchar_t* pszText = nullptr);
    virtual void DrawLegend(int nBottom);     // nBottom: lower end of a legend at top or bottom
    virtual void DrawLegendRows(int nBottom); // the same, entries flowing in rows
    virtual void DrawLegendItem(HDC hDC, int x, int y, int nEntry, BOOL bOneLine, const wchar_t* pszText = nullptr);

    // ---- what every room asks a chart
    bool IsType(int nCode) const { return m_wObjectType == nCode; }
    bool IsRendering() const { return m_Picture.bRendering; }
    const LookSettings& Look() const { return m_Look.inForce; }
    wchar_t Separator() const { return wchar_t(m_nSeparatorChar); }
    CustomStep CustomsInForce() const { return m_bCustomized ? CustomStep::UseUser : CustomStep::UseHost; }
    RECT GetChartRect() const; // client area, or the size of a chart without a window
    RECT GetPictureRect() const; // where the picture stands in the window that shows it
    int DataCell(int nSubset, int nPoint) const // place of a value in m_XData, m_YData and m_ZData
    {
        return m_bSubsetMajor ? nSubset * m_nPoints + nPoint : nPoint * m_nSubsets + nSubset;
    }
    void LimitCounts(); // at least one subset and point, and no more than the lists can hold
    BOOL TakeSettings(); // brings a change in force, whoever has made it: the settings are in order afterwards
    void Refresh();     // does what is pending, while the chart may do that by itself
    void LoadCursors(); // also after the resources were exchanged

    // Where a layer is drawn: its own metafile, or the whole image in an export pass. Null when
    // this pass does not draw the layer.
    HDC LayerDC(LayerIndex nLayer) const;
    HDC PlotDC() const { return LayerDC(kPlotLayer); }
    HDC FrameDC() const { return LayerDC(kFrameLayer); }
    HDC LegendDC() const { return LayerDC(kLegendLayer); }
    HDC OverlayDC() const { return LayerDC(kOverlayLayer); }

protected:
    static const CMessageMap messageMap; // in interact/Messages.cpp
    const CMessageMap& GetMessageMap() const override { return messageMap; }
    BOOL OnCommand(WPARAM wParam, LPARAM lParam) override; // the menu, in interact/PopupMenu.cpp

public:
    // identity
    WORD m_wObjectType = 0;     // object type code, set by the chart type
    HWND m_hWndHost = nullptr;  // window that shows the chart and takes its notifications instead of the parent

    // what properties address, and which copies are in force
    int m_nWorkingAxis = 0;       // axis that per-axis properties address
    int m_nWorkingTable = 0;      // table annotation that per-table properties address
    int m_bCustomized = 0;        // the user copies of the customizable settings are in force
    int m_bUserChanged = 0;       // set whenever the user changes the chart; the host reads and clears it
    int m_bUserCopiesFilled = 0;  // the user copies hold a full set; only then key T toggles them

    // pending work
    int m_bAutoRefresh = 1;            // painting and reading the picture first do what is pending
    int m_bNeedReinitialize = 0;       // pending: settings changed since the last reinitialization
    int m_bNeedResetImage = 0;         // pending: the picture must be rendered again
    int m_bReadyToRender = 0;          // reinitialized without failure; nothing is rendered while clear
    int m_bInReinitializeCustoms = 1;  // set from construction and while the settings in force are picked

    // data
    int            m_nSubsets = 1;      // number of subsets
    int            m_nPoints = 4;       // number of points per subset
    int            m_bSubsetMajor = 1;  // data layout: all points of subset 0 first, else all subsets of point 0
    DataColumn     m_XData;             // X values; the slices of a pie
    DataColumn     m_YData;             // Y values
    DataColumn     m_ZData;             // Z values: bubbles, contours, grid values of a Smith chart, 3-D depth
    CAppendDataSet m_AppendData;        // data waiting to be appended
    NCUIntArray    m_aShownSubsets;     // subsets 0 to count - 1, then computed ones: the default list to draw
    NCUIntArray    m_aShownPoints;      // points 0 to count - 1: the default list to draw
    NCUIntArray    m_aSubsetRanks;      // rank of each subset; orders and picks the subsets to graph
    NCUIntArray    m_aTableSubsets;     // when not empty, the subsets that the data table lists

    // labels
    NCStringArray m_aSubsetLabels;         // subset labels; missing ones read "Subset " and the number
    NCStringArray m_aPointLabels;          // point labels
    std::wstring  m_strPointLabelSample;   // text measured in place of the point labels
    std::wstring  m_strWidestValueText;    // number measured as the widest value; hub caption of stacked wedges
    int           m_nPointLabelLines = 0;  // point labels may have several lines

    // colours, symbols and lines of subsets and points
    NCDWordArray m_aSubsetColors;               // colour of each subset
    NCDWordArray m_aSubsetMonoColors;           // colour of each subset in the monochrome styles
    int          m_nSubsetColorIndex = 0;       // next place in the subset colour sequence
    NCUIntArray  m_aSubsetPointTypes;           // point symbol of each subset
    NCUIntArray  m_aSubsetLineTypes;            // line type of each subset
    NCUIntArray  m_aSubsetHatch;                // hatch style of each subset, of each slice in a pie; others solid
    COLORREF     m_crHatchBack = COLORREF(-1);  // colour behind hatch lines: -1 graph background, 1 transparent
    NCDWordArray m_aPointColors;                // colour of each data point
    NCUIntArray  m_aPointColorSubsets;          // subsets that use the point colours; empty: all
    int          m_bSegmentColorFromStart = 0;  // a line segment takes the colour of the point where it starts
    int           m_bFixedBarWidth = 0;           // bars have the smallest width, in pixels
    NCUIntArray  m_aPointTypes;                 // symbol of each data point
    NCUIntArray  m_aPointTypeSubsets;           // subsets that use the point symbols; empty: all

    // placement of labels
    NCUIntArray m_aLabelAvoidSubsets;         // non-zero: labels keep off the lines and symbols of that subset
    NCUIntArray m_aAngleList;                 // directions in degrees tried when a label is placed
    int         m_nLabelPlacementTries = 35;  // how often label placement widens its distances

    // titles
    std::wstring  m_strMainTitle = L"Main Title";  // main title
    std::wstring  m_strSubTitle = L"Sub Title";    // subtitle
    NCStringArray m_aTopTitleLines;                // extra title lines below the subtitle
    NCStringArray m_aBottomTitleLines;             // extra title lines at the bottom
    int           m_bShortenTitles = 0;            // a long title without separators loses characters instead of size

    // text conventions
    int              m_nSeparatorChar = 124;             // splits titles, masks, multi-line labels and host menu texts
    int              m_nCharSet = 0;                     // character set of every chart font
    RegionalSettings m_Regional;                         // regional settings of this chart; its list separator has a blank after it
    wchar_t          m_szUnitLetters[17] = L"p n u m K M B T ";  // letters for powers of ten, one at every even place

    // look
    Customizable<LookSettings> m_Look;                     // styles, fonts and colours: host, user, in force
    int                      m_nMaxNumericPrecision = 3;   // most decimals offered; caps the numeric precision
    AreaColors               m_Colors;                     // the seven colours in force; the viewing style picks the set
    int                      m_bMonoWithSymbols = 0;       // monochrome charts tell subsets by symbols too
    int                      m_bFixedFontSize = 0;         // text keeps its size whatever the size of the picture
    int                      m_bCurFixedFontSize = 0;      // fixed font size of the current pass; layout may drop it
    int                      m_bTableFontBold = 0;         // data table in bold
    int                      m_bTableFontItalic = 0;       // data table in italics
    int                      m_bTableFontUnderline = 0;    // data table underlined
    int                      m_nMinTableText = 0;          // smallest data table text while the font size is fixed
    FontFactors              m_FontFactors;                // size factors of the texts
    int                      m_nQuickStyle = 0;            // quick style applied last

    // areas and their backgrounds
    int                     m_nBorderStyle = 0;                 // BorderStyle of graph and table
    int                     m_nTableAreaGridLines = 0;          // grid lines of the table area: 0 none, 1 horizontal, 2 vertical, 3 both
    int                     m_nMinorGridStyle = 0;              // pen of minor grid lines; 0 as the grid
    COLORREF                m_crMinorGrid = 1;                  // minor grid colour, 1 graph foreground; leader lines of a pie, 2 none
    int                     m_bBitmapGradientMode = 0;          // areas may show bitmaps and gradients
    AreaBackground          m_DeskBackground;                   // background of the whole chart
    PerAxis<AreaBackground> m_aGraphBackground;                 // background of the graph area, by axis
    AreaBackground          m_TableBackground;                  // background of the table area
    PerAxis<COLORREF>       m_aGraphBackOverride = Filled<COLORREF, 16>(1);  // graph background of one axis; 1 none of its own
    PerAxis<COLORREF>       m_aGraphForeOverride = Filled<COLORREF, 16>(1);  // graph foreground of one axis; 1 none of its own
    PerAxis<int>            m_aBorderOverride = {};             // border style + 1 of one axis; 0 none of its own
    PerAxis<int>            m_aKept2164 = {};                   // kept for the host

    // annotations
    PerTable<TableAnnotation> m_aTables;                    // table annotations
    int                      m_bShowTableAnnotations = 1;   // table annotations are shown
    int                      m_bTablesMayLeavePicture = 0;  // a moved table need not stay inside the picture
    GraphAnnotations         m_GraphAnnotations;            // graph annotations and their settings
    int                      m_nAxisAnnotationGroupLimit = 20;  // most further texts that join a group of close axis annotations
    std::vector<BackgroundPlacement> m_aPlacements;         // backgrounds that painting draws under the picture

    // legend, picture and layout of the current pass
    LegendLayout       m_Legend;                    // legend: settings, extra entries and layout
    RenderSettings     m_Render;                    // how pictures are drawn and played
    Picture            m_Picture;                   // picture of the chart: size, layers, metafiles
    TextSizes          m_TextSizes;                 // text sizes, line widths and margins of the current pass
    WidestLabels       m_Widest;                    // widest label and value found by measuring
    RECT               m_rcPlot = {};               // plot rectangle in logical units
    RECT               m_rcTable = {};              // rectangle of the data table in logical units
    const NCUIntArray* m_pPointsShown = nullptr;    // points drawn in this picture, in order
    int                m_bNothingToPlot = 0;        // every subset rank is 0: no subset is plotted or listed
    int                m_bRevolvePrintAllowed = 0;  // the picture changes with the subset page, so further pages can be printed
    int                m_bAxisSizedTable = 0;       // a table aligned with the points was laid out in this pass
    float              m_fPointMargin = 0.5f;       // room before the first and after the last point, in points
    int                m_bRotated = 0;              // the chart is drawn with X upward
    COccupiedRects     m_aOccupiedRects;            // places already taken by labels and symbols in this pass
    CRectArray         m_aYLabelRects;              // Y labels laid out by the overlap check
    int                m_bYLabelsOverlap = 0;       // Y labels overlap in this picture
    NCUIntArray        m_aGradientSubsets;          // subsets whose bars got a gradient; the legend follows
    NCUIntArray        m_anAxisBarFill;             // whether the bars of an axis get gradients: 0 open, 1 no, 2 yes

    // label requests
    AxisLabelRequest m_LabelRequest;  // axis label that the host may replace

    // hot spots, input and dragging
    CRectArray   m_aSliceOutlines;        // outline points {x, y, subset, point} of the slices, for the host
    CRectArray   m_aOuterSliceOutlines;   // the same for the second outline of each slice
    HotSpotLists m_HotSpots;              // hot spots of the picture, their switches and the last hit
    CursorState  m_Cursor;                // data cursor
    MouseCursors m_MouseCursors;          // pointer shapes
    InputState   m_Input;                 // last mouse and key input, focus
    int          m_nInteractionMode = 1;  // input acted on: 0 none, 1 mouse and keys, 2 mouse, 3 keys
    DragState    m_Drag;                  // drag of a table, annotation or axis separator
    std::shared_ptr<CDrag> m_pDrag;       // what the mouse drags now, see interact/Drag.h

    // menus, dialogs, export and print
    MenuItemStates           m_Menu;               // which popup menu items are offered
    COwnerDrawMenu           m_menuPointText;      // shows the text of a data point
    DialogSettings           m_Dialogs;            // dialogs: what they offer, how they run, the open ones
    COpenDialogs             m_OpenDialogs;        // those on the screen
    ExportSettings           m_Export;             // picture export
    ExportPassState          m_ExportPass;         // what an exporter or the print job sets for one pass
    PrintSettings            m_Print;              // printing

    // drawing resources
    GdiCache       m_GdiCache;            // pens and brushes made for the current pass
    FontCache      m_MeasuringFonts;      // fonts that the current pass measures in
    MemoryImage    m_MemoryImage;         // off-screen bitmap that the window is painted from
    ULONG_PTR      m_ulGdiplusToken = 0;  // GDI+ start-up of this chart

    // system
    int m_nWindowsMajor = 5;  // Windows version, major number
    int m_nWindowsMinor = 1;  // Windows version, minor number

    // place in the parent window
    int  m_nPageWidth = 800;               // page width against which the chart follows its parent size
    int  m_nPageHeight = 620;              // page height, likewise
    RECT m_rcPageRect = {5, 5, 785, 605};  // place of the chart on that page

    // scrolling
    int m_nWheelMode = 0;        // what the mouse wheel works: 0 vertical, 1 horizontal bar, 2 nothing
    int m_nScrollCode = 0;       // scroll action being notified
    int m_nScrollPos = 0;        // scroll position being notified
    int m_nSubsetScrollPos = 1;  // position of the subset scroll bar, from 1; the subset of a pie

    // kept for hosts and stored states; nothing here reads them
    int                    m_nKept2616 = 0;                   // kept for the host
    int                    m_nKept2638 = 0;                   // kept for the host
    int                    m_nKept2683 = 0;                   // kept for the host
    COLORREF               m_nKept2684 = Rgb(255, 255, 255);  // kept for the host
    int                    m_nKept2685 = 1;                   // kept for the host
    int                    m_nKept2976 = 0;                   // kept for the host
    int                    m_nKeptState = 0;                  // kept for the saved state only
    int                    m_nKeptSince4011 = 0;              // kept for the saved state only
    int                    m_nKeptSince6035 = 0;              // kept for the saved state only
    float                  m_fKept3142 = 0.0f;                // kept for the host
    Customizable<COLORREF> m_nKept3203{Rgb(0, 0, 0)};         // colour kept for the host in three copies

    // pages
    ScrollState m_Scroll;     // pages of points and subsets, and the scroll bars of every chart type
    PieShadow   m_PieShadow;  // drop shadow of pies; every chart type stores and saves it
};
