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

// clang-format off
constexpr PlottingMethod kMethods[] = {
    // code, owners, list text, menu text, switch, renderer, mode, extra subsets, draw order, margin, legend key, partial redraw, traits
    {0, kOfAll, 61756, L"Line", &M::bAllowLine, PlotLines, kLines, 0, 1, kLine, kLineKey, kJoined, kComparisonMethod},
    {1, kOfGraph | kOfSGraph, 61757, L"Bar", &M::bAllowBar, PlotBars, kBars, 0, 10, kBar, kBoxKey, kYes, kHatched},
    {1, kOfPGraph, 61776, L"Stick", &M::bAllowStick, PlotLines, kSticks, 0, 10, kBar, kBoxKey, kYes, kHatched},
    {2, kOfAll, 61758, L"Point", &M::bAllowPoint, PlotPoints, kPoints, 0, 5, kLine, kPointKey, kYes, kComparisonMethod},
    {3, kOfAll, 61759, L"Area", &M::bAllowArea, PlotAreas, kAreas, 0, 20, kArea, kBoxKey, kNo, kHatched},
    {4, kOfGraph, 61760, L"Area Stacked", nullptr, PlotStackedAreas, kStacked, 0, 15, kArea, kBoxKey, kNo, kHatched | kStackedMethod},
    {4, kOfSGraph, 0, L"Stick", &M::bAllowStick, PlotLines, kSticks, 0, 15, kArea, kBoxKey, kNo, 0},
    {5, kOfGraph, 61761, L"Area Stacked Percent", nullptr, PlotStackedAreas, kPercent, 0, 15, kArea, kBoxKey, kNo, kHatched | kStackedMethod | kPercentMethod},
    {6, kOfGraph, 61762, L"Bar Stacked", nullptr, PlotBars, kStackedBars, 0, 12, kBar, kBoxKey, kYes, kHatched | kStackedMethod},
    {7, kOfGraph, 61763, L"Bar Stacked Percent", nullptr, PlotBars, kPercentBars, 0, 12, kBar, kBoxKey, kYes, kHatched | kStackedMethod | kPercentMethod},
    {8, kOfGraph | kOfSGraph, 61764, L"Points + Best Fit Line", &M::bAllowBestFitLine, PlotPoints, kFitLine, 0, 7, kLine, kPointKey, kNo, kComparisonMethod},
    {9, kOfGraph, 61765, L"Points + Best Fit Line II", &M::bAllowBestFitLineII, PlotPoints, kFitLineShown, 0, 7, kLine, kPointKey, kNo, kComparisonMethod},
    {10, kOfGraph, 61766, L"Histogram", &M::bAllowHistogram, PlotHistogram, 0, 0, 10, kLine, kBoxKey, kNo, kHistogramMethod},
    {11, kOfGraph | kOfSGraph, 0, L"High / Low", nullptr, PlotHighLow, kStyleOfAxis, 0, 8, kBar, kBoxKey, kYes, 0},
    {12, kOfSGraph, 0, L"Bubble", &M::bAllowBubble, PlotPoints, kPoints, 0, 2, kLine, kBoxKey, kNo, 0},
    {13, kOfGraph | kOfSGraph, 61772, L"Points + Best Fit Curve", &M::bAllowBestFitCurve, PlotPoints, kFitCurve, 0, 7, kLine, kPointKey, kNo, kComparisonMethod},
    {14, kOfGraph, 61773, L"Points + Best Fit Curve II", &M::bAllowBestFitCurveII, PlotPoints, kFitCurveShown, 0, 7, kLine, kPointKey, kNo, kComparisonMethod},
    {15, kOfGraph | kOfSGraph, 61774, L"Points + Spline", &M::bAllowPointsSpline, PlotPoints, kPointsSpline, 0, 7, kLine, kPointKey, kNo, kComparisonMethod},
    {16, kOfGraph | kOfSGraph, 61775, L"Spline", &M::bAllowSpline, PlotPoints, kSpline, 0, 1, kLine, kLineKey, kNo, kComparisonMethod},
    {17, kOfAll, 61777, L"Points + Line", &M::bAllowPointsLine, PlotPoints, kPointsLine, 0, 7, kLine, kPointKey, kJoined, kComparisonMethod},
    {18, kOfGraph, 61778, L"Horizontal Bar", &M::bAllowHorzBar, PlotBars, kHorzBars, 0, 10, kBar, kBoxKey, kNo, kHatched | kLyingMethod},
    {19, kOfGraph, 62136, L"Horz Bar Stacked", &M::bAllowHorzBarStacked, PlotBars, kHorzStackedBars, 0, 12, kBar, kBoxKey, kNo, kHatched | kStackedMethod | kLyingMethod},
    {20, kOfGraph, 62137, L"Horz Bar Stacked Percent", &M::bAllowHorzBarStacked, PlotBars, kHorzPercentBars, 0, 12, kBar, kBoxKey, kNo, kHatched | kStackedMethod | kPercentMethod | kLyingMethod},
    {21, kOfGraph | kOfSGraph, 62139, L"Step", &M::bAllowStep, PlotLines, kSteps, 0, 1, kLine, kLineKey, kJoined, kComparisonMethod},
    {22, kOfGraph | kOfSGraph, 62141, L"Ribbon", &M::bAllowRibbon, PlotAreas, kRibbons, 0, 19, kLine, kBoxKey, kJoined, kComparisonMethod},
    {23, kOfSGraph, 62142, L"Contour Lines", &M::bAllowContourLines, PlotContours, kContourLines, 0, 2, kLine, kBoxKey, kNo, 0},
    {24, kOfSGraph, 62143, L"Contour Colors", &M::bAllowContourColors, PlotContours, kContourColors, 0, 2, kLine, kBoxKey, kNo, 0},
    {25, kOfGraph | kOfSGraph, 0, nullptr, nullptr, PlotHighLow, kHighLowBox, 1, 8, kBar, kBoxKey, kYes, 0},
    {26, kOfGraph | kOfSGraph, 0, nullptr, nullptr, PlotHighLow, kHighLowLine, 1, 8, kBar, kBoxKey, kYes, 0},
    {27, kOfGraph | kOfSGraph, 0, nullptr, nullptr, PlotHighLow, kHighLowClose, 2, 8, kBar, kBoxKey, kYes, 0},
    {28, kOfGraph | kOfSGraph, 0, nullptr, nullptr, PlotHighLow, kOpenHighLowClose, 3, 8, kBar, kBoxKey, kYes, 0},
    {29, kOfGraph | kOfSGraph, 0, nullptr, nullptr, PlotHighLow, kCandle, 3, 8, kBar, kBoxKey, kYes, 0},
    {30, kOfGraph, 0, nullptr, nullptr, PlotStackedAreas, kStackedLines, 0, 1, kLine, kLineKey, kNo, kStackedMethod},
    {31, kOfGraph, 0, nullptr, nullptr, PlotStackedAreas, kPercentLines, 0, 1, kLine, kLineKey, kNo, kStackedMethod | kPercentMethod},
    {32, kOfGraph, 0, nullptr, nullptr, PlotBars, kHorzBars, 0, 2, kLine, kBoxKey, kNo, kLyingMethod | kBackToBackMethod},
    {33, kOfGraph | kOfSGraph, 0, nullptr, nullptr, PlotHighLowArea, 0, 1, 20, kLine, kBoxKey, kNo, 0},
};
// clang-format on

constexpr PlottingMethod kNothing{-1, kOfAll, 0, nullptr, nullptr, nullptr, 0, 0, 2, kLine, kBoxKey, kNo, 0};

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

const wchar_t* HighLowMenuText(int nStyle)
{
    switch (nStyle) {
    case 1:
    case 2:
    case 6: return L"High / Low";
    case 3: return L"High / Low / Close";
    case 4: return L"Open / High / Low / Close";
    case 5: return L"Candle Stick";
    }
    return L"Undefined";
}
