#include "plot/Renderers.h"

#include "axes/AxisMap.h"
#include "axes/BaseGrph.h"
#include "include/cqplot.h"

namespace {

using M = MenuItemStates;
constexpr auto kLine = EndMargin::Line;
constexpr auto kArea = EndMargin::Area;
constexpr auto kBar = EndMargin::Bar;
constexpr auto kBoxKey = MethodKey::Box;
constexpr auto kLineKey = MethodKey::Line;
constexpr auto kPointKey = MethodKey::Point;
constexpr auto kNo = PartialRedraw::None;
constexpr auto kYes = PartialRedraw::Points;
constexpr auto kJoined = PartialRedraw::Joined;

constexpr PlottingMethod kMethods[] = {
    // code, owners, list text, menu text, switch, renderer, mode, extra subsets, draw order, margin, legend key, partial redraw, traits
    {CQPM_LINE, kOfAll, 61756, 62014, &M::bAllowLine, PlotLines, kLines, 0, 1, kLine, kLineKey, kJoined, kComparisonMethod},
    {CQPM_BAR, kOfGraph | kOfSGraph, 61757, 62015, &M::bAllowBar, PlotBars, kBars, 0, 10, kBar, kBoxKey, kYes, kHatched},
    {CQPM_BAR, kOfPGraph, 61776, 62053, &M::bAllowStick, PlotLines, kSticks, 0, 10, kBar, kBoxKey, kYes, kHatched},
    {CQPM_POINT, kOfAll, 61758, 62017, &M::bAllowPoint, PlotPoints, kPoints, 0, 5, kLine, kPointKey, kYes, kComparisonMethod},
    {CQPM_AREA, kOfAll, 61759, 62018, &M::bAllowArea, PlotAreas, kAreas, 0, 20, kArea, kBoxKey, kNo, kHatched},
    {CQPM_AREASTACKED, kOfGraph, 61760, 62256, nullptr, PlotStackedAreas, kStacked, 0, 15, kArea, kBoxKey, kNo, kHatched | kStackedMethod},
    {CQPM_AREASTACKED, kOfSGraph, 0, 62053, &M::bAllowStick, PlotLines, kSticks, 0, 15, kArea, kBoxKey, kNo, 0},
    {CQPM_AREAPERCENT, kOfGraph, 61761, 62257, nullptr, PlotStackedAreas, kPercent, 0, 15, kArea, kBoxKey, kNo, kHatched | kStackedMethod | kPercentMethod},
    {CQPM_BARSTACKED, kOfGraph, 61762, 62258, nullptr, PlotBars, kStackedBars, 0, 12, kBar, kBoxKey, kYes, kHatched | kStackedMethod},
    {CQPM_BARPERCENT, kOfGraph, 61763, 62259, nullptr, PlotBars, kPercentBars, 0, 12, kBar, kBoxKey, kYes, kHatched | kStackedMethod | kPercentMethod},
    {CQPM_BESTFITLINE, kOfGraph | kOfSGraph, 61764, 62023, &M::bAllowBestFitLine, PlotPoints, kFitLine, 0, 7, kLine, kPointKey, kNo, kComparisonMethod},
    {CQPM_BESTFITLINE2, kOfGraph, 61765, 62263, &M::bAllowBestFitLineII, PlotPoints, kFitLineShown, 0, 7, kLine, kPointKey, kNo, kComparisonMethod},
    {CQPM_HISTOGRAM, kOfGraph, 61766, 62265, &M::bAllowHistogram, PlotHistogram, 0, 0, 10, kLine, kBoxKey, kNo, kHistogramMethod},
    {CQPM_HIGHLOW, kOfGraph | kOfSGraph, 0, 62031, nullptr, PlotHighLow, kStyleOfAxis, 0, 8, kBar, kBoxKey, kYes, 0},
    {CQPM_BUBBLE, kOfSGraph, 0, 62054, &M::bAllowBubble, PlotPoints, kPoints, 0, 2, kLine, kBoxKey, kNo, 0},
    {CQPM_BESTFITCURVE, kOfGraph | kOfSGraph, 61772, 62025, &M::bAllowBestFitCurve, PlotPoints, kFitCurve, 0, 7, kLine, kPointKey, kNo, kComparisonMethod},
    {CQPM_BESTFITCURVE2, kOfGraph, 61773, 62264, &M::bAllowBestFitCurveII, PlotPoints, kFitCurveShown, 0, 7, kLine, kPointKey, kNo, kComparisonMethod},
    {CQPM_POINTSSPLINE, kOfGraph | kOfSGraph, 61774, 62028, &M::bAllowPointsSpline, PlotPoints, kPointsSpline, 0, 7, kLine, kPointKey, kNo, kComparisonMethod},
    {CQPM_SPLINE, kOfGraph | kOfSGraph, 61775, 62029, &M::bAllowSpline, PlotPoints, kSpline, 0, 1, kLine, kLineKey, kNo, kComparisonMethod},
    {CQPM_POINTSLINE, kOfAll, 61777, 62027, &M::bAllowPointsLine, PlotPoints, kPointsLine, 0, 7, kLine, kPointKey, kJoined, kComparisonMethod},
    {CQPM_HORZBAR, kOfGraph, 61778, 62260, &M::bAllowHorzBar, PlotBars, kHorzBars, 0, 10, kBar, kBoxKey, kNo, kHatched | kLyingMethod},
    {CQPM_HORZBARSTACKED, kOfGraph, 62136, 62261, &M::bAllowHorzBarStacked, PlotBars, kHorzStackedBars, 0, 12, kBar, kBoxKey, kNo, kHatched | kStackedMethod | kLyingMethod},
    {CQPM_HORZBARPERCENT, kOfGraph, 62137, 62262, &M::bAllowHorzBarStacked, PlotBars, kHorzPercentBars, 0, 12, kBar, kBoxKey, kNo, kHatched | kStackedMethod | kPercentMethod | kLyingMethod},
    {CQPM_STEP, kOfGraph | kOfSGraph, 62139, 62138, &M::bAllowStep, PlotLines, kSteps, 0, 1, kLine, kLineKey, kJoined, kComparisonMethod},
    {CQPM_RIBBON, kOfGraph | kOfSGraph, 62141, 62144, &M::bAllowRibbon, PlotAreas, kRibbons, 0, 19, kLine, kBoxKey, kJoined, kComparisonMethod},
    {CQPM_CONTOURLINES, kOfSGraph, 62142, 62145, &M::bAllowContourLines, PlotContours, kContourLines, 0, 2, kLine, kBoxKey, kNo, 0},
    {CQPM_CONTOURCOLORS, kOfSGraph, 62143, 62146, &M::bAllowContourColors, PlotContours, kContourColors, 0, 2, kLine, kBoxKey, kNo, 0},
    {25, kOfGraph | kOfSGraph, 0, 0, nullptr, PlotHighLow, kHighLowBox, 1, 8, kBar, kBoxKey, kYes, 0},
    {26, kOfGraph | kOfSGraph, 0, 0, nullptr, PlotHighLow, kHighLowLine, 1, 8, kBar, kBoxKey, kYes, 0},
    {27, kOfGraph | kOfSGraph, 0, 0, nullptr, PlotHighLow, kHighLowClose, 2, 8, kBar, kBoxKey, kYes, 0},
    {28, kOfGraph | kOfSGraph, 0, 0, nullptr, PlotHighLow, kOpenHighLowClose, 3, 8, kBar, kBoxKey, kYes, 0},
    {29, kOfGraph | kOfSGraph, 0, 0, nullptr, PlotHighLow, kCandle, 3, 8, kBar, kBoxKey, kYes, 0},
    {30, kOfGraph, 0, 0, nullptr, PlotStackedAreas, kStackedLines, 0, 1, kLine, kLineKey, kNo, kStackedMethod},
    {31, kOfGraph, 0, 0, nullptr, PlotStackedAreas, kPercentLines, 0, 1, kLine, kLineKey, kNo, kStackedMethod | kPercentMethod},
    {32, kOfGraph, 0, 0, nullptr, PlotBars, kHorzBars, 0, 2, kLine, kBoxKey, kNo, kLyingMethod | kBackToBackMethod},
    {33, kOfGraph | kOfSGraph, 0, 0, nullptr, PlotHighLowArea, 0, 1, 20, kLine, kBoxKey, kNo, 0},
};

constexpr PlottingMethod kNothing{-1, kOfAll, 0, 0, nullptr, nullptr, 0, 0, 2, kLine, kBoxKey, kNo, 0};

} // namespace

const PlottingMethod& FindMethod(int nCode, int nObjectType)
{
    const int owner = nObjectType == CQO_SGRAPH ? kOfSGraph : nObjectType == CQO_PGRAPH ? kOfPGraph : kOfGraph;
    for (const PlottingMethod& method : kMethods)
        if (method.nCode == nCode && (method.nOwners & owner)) return method;
    return kNothing;
}

const PlottingMethod& MethodOfAxis(const BaseGrph& chart, int nAxis)
{
    return FindMethod(chart.m_anPlottingMethod[std::size_t(nAxis)].inForce, chart.m_wObjectType);
}

const PlottingMethod& MethodOfSubset(const BaseGrph& chart, int nSubset)
{
    if (chart.m_aSubsetPlottingMethods.IsEmpty()) return MethodOfAxis(chart, AxisOfSubset(chart, nSubset));
    return FindMethod(SplitMethod(chart.m_aSubsetPlottingMethods.GetAt(nSubset)).nMethod, chart.m_wObjectType);
}

unsigned HighLowMenuText(int nStyle)
{
    switch (nStyle) {
    case 1:
    case 2:
    case 6: return 62031;
    case 3: return 62032; // with close
    case 4: return 62033; // and open
    case 5: return 62034; // candles
    }
    return 62035; // undefined
}
