#pragma once

#include "core/state/Axis.h"
#include "core/state/Basics.h"
#include "core/state/Menu.h"
#include "include/cqplot.h"

class BaseGrph;

constexpr int kHiddenMethod = 999; // the subset is neither drawn nor listed

// A subset's own method may carry an offset that picks its scales.
struct SubsetMethod {
    int nMethod;  // without the offset
    bool bRightY; // right Y scale of its axis
    bool bTopX;   // top X scale
};

constexpr SubsetMethod SplitMethod(unsigned nCode)
{
    if (nCode >= 3000) return {int(nCode - 3000), false, true};
    if (nCode >= 2000) return {int(nCode - 2000), true, true};
    if (nCode >= 1000) return {int(nCode - 1000), true, false};
    return {int(nCode), false, false};
}

constexpr bool IsContourMethod(int nMethod) { return nMethod == CQPM_CONTOURLINES || nMethod == CQPM_CONTOURCOLORS; }

enum class EndMargin { Line, Area, Bar };              // room that a point-counting X axis leaves at its ends
enum class MethodKey { Box, Line, Point };             // in the legend
enum class PartialRedraw { None, Points, Joined };     // Joined: from the point before the first

enum MethodTraits {
    kHatched = 1,           // hatch styles apply
    kStackedMethod = 2,     // subsets stand on each other, against a scale of their sums
    kPercentMethod = 4,     // and the sums fill 100 percent
    kComparisonMethod = 8,  // comparison subsets can be drawn so
    kLyingMethod = 16,      // points run down the left side, values across
    kBackToBackMethod = 32, // two subsets grow from the middle of the plot to both sides
    kHistogramMethod = 64,  // values run along X, their counts along Y
};

enum MethodOwners { kOfGraph = 1, kOfSGraph = 2, kOfPGraph = 4, kOfAll = 7 };

// What one call of a renderer draws: the subsets of one axis, or one of them.
struct PlotCall {
    AxisPos pos{};
    int nMode = 0;            // form of the renderer
    int nMethod = 0;          // plotting method, without scale offset
    int nListPos = -1;        // place of the one subset to draw; -1 all of them
    bool bComparison = false; // the comparison subsets are drawn, else the others
    const std::vector<int>* pSubsets = nullptr; // of the axis in drawing order; null: as the axis lists them
};

// Draws and returns how many subsets in drawing order it has taken.
using Renderer = int (*)(BaseGrph& chart, const PlotCall& call);

// One way to plot subsets. To add one, write its renderer and its row.
struct PlottingMethod {
    int nCode;
    int nOwners;                    // chart types that have it
    unsigned nListText;             // its name in the customization dialog; 0 when it is not offered there
    unsigned nMenuText;             // and in the popup menu; 0 likewise
    int MenuItemStates::* pAllowed; // switch that offers it; null when there is none of its own
    Renderer pRenderer;             // null: nothing is drawn
    int nMode;                      // form of the renderer
    int nExtraSubsets;              // further subsets that an item takes
    int nDrawOrder;                 // higher ones are drawn first, below the others
    EndMargin margin;
    MethodKey key;
    PartialRedraw redraw;
    int nTraits;

    constexpr bool IsStacked() const { return nTraits & kStackedMethod; }
    constexpr bool IsPercent() const { return nTraits & kPercentMethod; }
    constexpr bool IsLying() const { return nTraits & kLyingMethod; }
    constexpr bool IsBackToBack() const { return nTraits & kBackToBackMethod; }
    constexpr bool IsHistogram() const { return nTraits & kHistogramMethod; }
    constexpr int  PlainCode() const { return IsLying() ? CQPM_HORZBAR : CQPM_LINE; } // what replaces a stacked method while there are none
    constexpr Stacking GetStacking() const { return IsPercent() ? Stacking::Percent : IsStacked() ? Stacking::Sums : Stacking::None; }
};

// What a chart type has under a code without scale offset; a method that draws nothing if it has none.
const PlottingMethod& FindMethod(int nCode, int nObjectType);
const PlottingMethod& MethodOfAxis(const BaseGrph& chart, int nAxis);     // in force
const PlottingMethod& MethodOfSubset(const BaseGrph& chart, int nSubset); // that of its axis unless subsets have their own

// The high/low method is called by the style of its axis.
unsigned HighLowMenuText(int nStyle);
