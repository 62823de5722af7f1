#pragma once

#include "core/state/Basics.h"

#include <string>
#include <vector>

// What an axis shows. The labels of an inside axis stand in the plot.
enum AxisStyle { kFullAxis, kUnlabelledAxis, kUntitledAxis, kBareAxis, kTitleOnlyAxis, kHiddenAxis, kInsideAxis };
constexpr bool HasLabels(int nAxisStyle) { return nAxisStyle == kFullAxis || nAxisStyle == kUntitledAxis; }
constexpr bool HasTitle(int nAxisStyle) { return nAxisStyle == kFullAxis || nAxisStyle == kUnlabelledAxis || nAxisStyle == kTitleOnlyAxis; }

enum TickMarks { kTicksInside, kTicksOutside, kLabelledTicksOnly };
enum OwnGridLines { kGridAsChart, kGridAlways, kGridNever };

// What a host may say about one scale, wherever it stands.
struct AxisSettings {
    std::wstring strTitle;                // axis title
    int          bShow = 0;               // axis is in use even without a subset
    int          nStyle = 0;              // AxisStyle
    COLORREF     crColor = 1;             // colour of axis, labels and title; 1 = desk foreground
    int          bInvert = 0;             // values are shown negated; polar graph, X: angles run clockwise
    int          nGridLines = 0;          // OwnGridLines
    int          nTickMarks = 0;          // TickMarks
    int          bExtendTicks = 0;        // unlabelled ticks run across the plot as minor grid lines
    int          nScaleControl = 0;       // manual ends: 0 none, 1 lower, 2 upper, 3 both
    double       dManualMin = 0.0;        // manual lower end
    double       dManualMax = 100.0;      // manual upper end
    int          nLogMode = 1;            // 0 logarithmic beyond 3 decades, 1 linear, 2 logarithmic when both ends are positive
    int          nExponentMode = 0;       // power of ten: 0 multiple of 3 as letter, 1 any, 2 multiple of 3
    int          nExponentPreset = 0;     // power of ten that each ranging starts from; 0 = none
    int          nMarginPercent = 5;      // margin added to an automatic range, percent of its extent
    int          bMarginCrossesZero = 0;  // margin may carry an end across zero
    int          bManualGrid = 0;         // steps are the host's
    double       dManualMajor = 1.0;      // host's step of labelled ticks, in units
    double       dManualMinor = 1.0;      // host's step of all ticks, in units
    int          nMaxTicks = 0;           // most labelled intervals; 0 = 14
    int          bWholeTicks = 0;         // labelled ticks stand at least one unit apart
    std::wstring strLabelMask;            // prefix, separator, decimals and thousands, separator, suffix of a label
    int          nFractions = 0;          // labels below one unit are written as fractions
    int          bLabelRequest = 0;       // host is asked for each tick label
    int          bLabelHotSpots = 0;      // tick labels become hot spots
    int          nRangePercent = 0;       // share of the axis that the range fills; 0 = all
    int          nRangeOffset = 0;        // room below the range

    bool HasLabels() const { return ::HasLabels(nStyle); }
    bool HasTitle() const { return ::HasTitle(nStyle); }
    bool HasTicks() const { return nStyle <= kBareAxis; } // an inside axis has them too
    bool IsManualMin() const { return nScaleControl == 1 || nScaleControl == 3; }
    bool IsManualMax() const { return nScaleControl == 2 || nScaleControl == 3; }
};

// How the subsets against a Y scale stand on each other.
enum class Stacking { None, Sums, Percent };

// What ranging found for one scale.
struct AutoRange {
    double dMin = 1.0;          // lower end found, with margin and manual end
    double dMax = 100.0;        // upper end found
    double dDataMin = 0.0;      // left Y only: lower end before limit bands and margins; histogram bins start here
    double dDataMax = 100.0;    // left Y only: upper end before limit bands and margins
    int    bLog = 0;            // range is logarithmic
    int    nExponent = 0;       // power of ten found for the range
    int    nLabelExponent = 0;  // power of ten taken out of the labels in force; saved with the chart
    int    bMirrors = 0;        // no subset of its own: the range is that of the opposite scale
    Stacking stacking = Stacking::None; // Y only: what the scale in force counts
    double dStackedMin = 1.0;   // Y only: lower end of the sums of its subsets, with margin
    double dStackedMax = 100.0; // Y only: upper end of the sums
    int    bNegativeTotals = 0; // Y only: some sum is negative: no percent and no stacked areas
    std::vector<double> adTotals; // Y only: at each point the sum of its subsets' absolute values
};

// One scale in force, as layout made it.
struct AxisScale {
    int    bInUse = 0;               // some subset is plotted against this scale
    double dMin = 1.0;               // lower end in force
    double dMax = 100.0;             // upper end in force
    int    bLog = 0;                 // logarithmic: both ends are decimal exponents
    double dExtent = 1.0;            // upper less lower end
    double dScale = 1.0;             // logical units per axis unit; 3-D: box units
    double dInnerMin = 0.0;          // Y only: lower end before nRangePercent widened it; 0.0 = not widened
    double dInnerMax = 0.0;          // Y only: upper end before the widening
    double dZoomMin = 0.0;           // lower end while zoomed
    double dZoomMax = 100.0;         // upper end while zoomed
    double dMajorStep = 1.0;         // step of labelled ticks in hundredths of a unit
    double dMinorStep = 1.0;         // step of all ticks in hundredths of a unit
    int    nDecimals = 0;            // decimals of the tick labels; the number text is made from them, never from a run-time format
    int    nDecimalChars = 0;        // characters that decimals add to a label: 0, or decimals + 1
    int    bExponentReady = 0;       // scale was computed; labels may carry nLabelExponent
    int    nLabelWidth = 0;          // Y: widest tick label; 0 when none are shown
    int    nLineAway = 0;            // Y: distance of the axis from the plot; 0 along its border
    int    nTitleAway = 0;           // Y: distance of the far edge of its title
    int    nAxisLength = 100;        // plot width for X, band height for left Y, logical units
    RECT   rcBand = {};              // left Y only: band of the axis; left and right are the plot's
    RECT   rcBandOuter = {};         // left Y only: band with room for its legend and tables
};

// Record that crosses the interface: a further X axis below or above the first.
struct ExtraXAxis {
    int      nSize = 120;                     // size of the record, 368 bytes; not read here
    float    fMin = 1.0f;                     // lower end of the scale
    float    fMax = 100.0f;                   // upper end of the scale
    wchar_t  szTitle[130] = L"Extra X Axis";  // axis title
    float    fManualMajor = 0.0f;             // step of labelled ticks, in units; 0 = automatic steps
    float    fManualMinor = 0.0f;             // step of all ticks
    wchar_t  szLabelMask[34] = L"";           // label mask, as AxisSettings has it
    int      nStyle = 5;                      // as AxisSettings; 5 hidden
    int      nReserved = 0;                   // kept for the host
    int      bInvert = 0;                     // values are shown negated
    int      bLog = 0;                        // scale is logarithmic
    COLORREF crColor = 1;                     // colour of axis and title; 1 = desk foreground
};

// A label mask taken apart.
struct ParsedMask {
    int nPrefix = 0;       // characters before the first separator
    int nSuffix = 0;       // characters after the last separator
    int nMinDecimals = 0;  // fewest decimals of a label
};

// Record that crosses the interface: the host may replace the label of a tick.
struct AxisLabelRequest {
    int     nAxisKind = 0;       // 0 left Y, 1 right Y, 2 X, 3 top X, 4, 5 extra X
    int     nAxisIndex = 0;      // Y axis or extra axis number, else 0
    double  dValue = 0.0;        // value at the tick
    wchar_t szLabel[100] = L"";  // chart's text on the way out, host's text on the way back
};
