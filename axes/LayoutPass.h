#pragma once

#include "axes/BaseGrph.h"

#include <optional>

// Finds the room that titles, tick labels, legend and tables take around the plot, and with it the
// place and scale of every axis. The rooms depend on the labels, the labels on the steps, the steps
// on the length of the axes, and that on the rooms: so the chart is laid out again, with what the
// last cycle has measured, until nothing changes any more.
class LayoutPass {
public:
    explicit LayoutPass(BaseGrph& chart);
    LayoutResult Run();

private:
    // What a step comes to; nothing: go on.
    enum class Outcome {
        NewCycle,
        Done,
        SmallerTexts, // the whole pass again
        NoExtent,     // a scale in use is empty
    };
    using Step = std::optional<Outcome>;

    // Set-up
    void MeasureLabelFont();
    void ResetRooms();
    void CountTableRows();
    void GroupPointLabels();
    int  FindPointLabelStep(int nPoints) const;
    void ParseMasks();
    void ReserveYTitles();
    void ReserveYTitles(bool bRight);
    void SetPointLabelFont();
    std::wstring FindLongestNumber() const;

    // Margins of the plot, see PlotMargins.cpp
    Step PlaceMargins();
    void ReserveXLabels();
    void ReserveMeasuredXLabels();
    void ReservePointLabels();
    void SizeLegend();
    void ReserveAnnotationSpaces();
    void PlaceLegend();
    int  WidthOfLeftLegend() const;
    void ReserveTurnedLabels();
    int  MeasurePointLabels();
    Step TestHeight();
    void SizeTableFont();
    int  MeasureTableLabels();
    void PlaceAboveAndBelow();
    void PlaceLeftAndRight();
    int  FindLastLabelRoom(bool bWithTable);
    Step PlaceAroundTable();
    Step FinishMargins();
    void KeepPlotAspect();
    void AddMargins(double dLeft, double dRight);
    Step UseSmallerTexts();

    // Scales and tick labels, see LabelRooms.cpp
    Step FinishCycle();
    bool ArePointLabelsTurnedNow();
    bool HasLegendChanged();
    void SetScales();
    bool ReserveTableLabels();
    bool MeasureTickLabels(bool bRight, bool bTablesMovedPlot); // false: the rooms have changed
    int  CountDecimals(bool bRight) const;
    bool HaveDecimalsChanged();
    bool HaveDatesGrown();
    int  MeasureDates(); // length of upright ones on a scientific graph
    Step FitTurnedLabels();
    Step FitTableTitle();
    Step AcceptScales() const;

    const std::wstring& XTitle() const { return c.m_bHistogramMode ? c.m_aYAxis[0].strTitle : c.m_XAxis.strTitle; }
    int  HalfLabel() const { return 2 * m_nLabelHeight / 5; } // of its letters, which leave some of the height free
    bool HasTable() const { return c.HasDataTable(); }
    bool IsTableOnly() const { return !c.HasGraph(); }
    bool IsGrouped() const { return c.HasAxisGroups(); }
    bool HasChartLegend() const { return !c.m_Legend.IsOfAxes(); }
    bool AreYSidesSwapped() const { return c.m_bSwapYAxisSides && !c.m_bRotated; }
    int  RoomsOf(const EdgeRooms& side) const { return (IsGrouped() ? 0 : side.nTitle) + side.nLabels; }
    const EdgeRooms& LeftOfPlot() const { return AreYSidesSwapped() ? c.m_Rooms.Right : c.m_Rooms.Left; }
    const EdgeRooms& RightOfPlot() const { return AreYSidesSwapped() ? c.m_Rooms.Left : c.m_Rooms.Right; }

    BaseGrph&    c;
    LayoutRooms& m_rooms;
    TextSizes&   m_sizes;
    RECT&        m_rcPlot;

    // Sizes of texts that do not change from cycle to cycle
    int m_nLabelHeight = 0;
    int m_nLabelWidth = 0; // of a character
    int m_nTitleHeight = 0;
    int m_nUprightTitle = 0; // room across that a title along a Y axis takes
    int m_nRowGap = 0;     // room between labels and axis

    RECT   m_rcStart;           // picture less titles
    RECT   m_rcTableColumns{};  // plot as wide as the columns of the data table
    bool   m_bFirstCycle = true;
    double m_dDateScale = 0.0;  // X scale that the date labels were measured with
    int    m_nDateLength = 0;   // of upright ones on a scientific graph
    bool   m_abHasLabels[2] = {}; // tick labels on the left, on the right
    int    m_anGrowth[2] = {};  // room added to the labels for other texts
    int    m_nBottomSpace = 0;  // room below that the host keeps free
    int    m_nStaggeredWidth = 0; // narrowest plot that the point labels on two rows were made for
    int    m_nLegendAbove = 0;
    int    m_nLegendBelow = 0;
    int    m_nTableLabels = 0;  // width of the subset labels beside the data table
    bool   m_bTableMovedPlot = false;
    bool   m_bTableMovedBefore = false;
    int    m_nRoomsOfLegend = -1; // of the Y labels when the legend was sized last
    PerAxis<int> m_anLegendHeight{};  // sizes of the legend at the start of the cycle
    int    m_nLegendWidth = 0;
    int    m_anDecimals[4] = {}; // decimals of the last cycle: left, right, X, top X
};
