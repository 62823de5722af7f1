#include "plot/Renderers.h"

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
    {0, kOfAll, L"Line", L"Line", &M::bAllowLine, PlotLines, kLines, 0, 1, kLine, kLineKey, kJoined, kComparisonMethod},
    {1, kOfGraph | kOfSGraph, L"Bar", L"Bar", &M::bAllowBar, PlotBars, kBars, 0, 10, kBar, kBoxKey, kYes, kHatched},
    {1, kOfPGraph, L"Stick", L"Stick", &M::bAllowStick, PlotLines, kSticks, 0, 10, kBar, kBoxKey, kYes, kHatched},
    {2, kOfAll, L"Points", L"Point", &M::bAllowPoint, PlotPoints, kPoints, 0, 5, kLine, kPointKey, kYes, kComparisonMethod},
    {3, kOfAll, L"Area", L"Area", &M::bAllowArea, PlotAreas, kAreas, 0, 20, kArea, kBoxKey, kNo, kHatched},
    {4, kOfGraph, L"Area, Stacked", L"Area Stacked", nullptr, PlotStackedAreas, kStacked, 0, 15, kArea, kBoxKey, kNo, kHatched | kStackedMethod},
    {4, kOfSGraph, L"Stick", L"Stick", &M::bAllowStick, PlotLines, kSticks, 0, 15, kArea, kBoxKey, kNo, 0},
    {5, kOfGraph, L"Area, Stacked Percent", L"Area Stacked Percent", nullptr, PlotStackedAreas, kPercent, 0, 15, kArea, kBoxKey, kNo, kHatched | kStackedMethod | kPercentMethod},
    {6, kOfGraph, L"Bar, Stacked", L"Bar Stacked", nullptr, PlotBars, kStackedBars, 0, 12, kBar, kBoxKey, kYes, kHatched | kStackedMethod},
    {7, kOfGraph, L"Bar, Stacked Percent", L"Bar Stacked Percent", nullptr, PlotBars, kPercentBars, 0, 12, kBar, kBoxKey, kYes, kHatched | kStackedMethod | kPercentMethod},
    {8, kOfGraph | kOfSGraph, L"Points+BestFitLine", L"Points + Best Fit Line", &M::bAllowBestFitLine, PlotPoints, kFitLine, 0, 7, kLine, kPointKey, kNo, kComparisonMethod},
    {9, kOfGraph, L"Points+BestFitLine II", L"Points + Best Fit Line II", &M::bAllowBestFitLineII, PlotPoints, kFitLineShown, 0, 7, kLine, kPointKey, kNo, kComparisonMethod},
    {10, kOfGraph, L"Histogram", L"Histogram", &M::bAllowHistogram, PlotHistogram, 0, 0, 10, kLine, kBoxKey, kNo, 0},
    {11, kOfGraph | kOfSGraph, L"High/Low", L"High / Low", nullptr, PlotHighLow, kStyleOfAxis, 0, 8, kBar, kBoxKey, kYes, 0},
    {12, kOfSGraph, L"Bubble", L"Bubble", &M::bAllowBubble, PlotPoints, kPoints, 0, 2, kLine, kBoxKey, kNo, 0},
    {13, kOfGraph | kOfSGraph, L"Points+BestFitCurve", L"Points + Best Fit Curve", &M::bAllowBestFitCurve, PlotPoints, kFitCurve, 0, 7, kLine, kPointKey, kNo, kComparisonMethod},
    {14, kOfGraph, L"Points+BestFitCurve II", L"Points + Best Fit Curve II", &M::bAllowBestFitCurveII, PlotPoints, kFitCurveShown, 0, 7, kLine, kPointKey, kNo, kComparisonMethod},
    {15, kOfGraph | kOfSGraph, L"Points+Spline", L"Points + Spline", &M::bAllowPointsSpline, PlotPoints, kPointsSpline, 0, 7, kLine, kPointKey, kNo, kComparisonMethod},
    {16, kOfGraph | kOfSGraph, L"Spline", L"Spline", &M::bAllowSpline, PlotPoints, kSpline, 0, 1, kLine, kLineKey, kNo, kComparisonMethod},
    {17, kOfAll, L"Points+Line", L"Points + Line", &M::bAllowPointsLine, PlotPoints, kPointsLine, 0, 7, kLine, kPointKey, kJoined, kComparisonMethod},
    {18, kOfGraph, L"Horizontal Bar", L"Horizontal Bar", &M::bAllowHorzBar, PlotBars, kHorzBars, 0, 10, kBar, kBoxKey, kNo, kHatched},
    {19, kOfGraph, L"Horz Bar Stacked", L"Horz Bar Stacked", &M::bAllowHorzBarStacked, PlotBars, kHorzStackedBars, 0, 12, kBar, kBoxKey, kNo, kHatched | kStackedMethod},
    {20, kOfGraph, L"Horz Bar Stacked Percent", L"Horz Bar Stacked Percent", &M::bAllowHorzBarStacked, PlotBars, kHorzPercentBars, 0, 12, kBar, kBoxKey, kNo, kHatched | kStackedMethod | kPercentMethod},
    {21, kOfGraph | kOfSGraph, L"Step", L"Step", &M::bAllowStep, PlotLines, kSteps, 0, 1, kLine, kLineKey, kJoined, kComparisonMethod},
    {22, kOfGraph | kOfSGraph, L"Ribbon", L"Ribbon", &M::bAllowRibbon, PlotAreas, kRibbons, 0, 19, kLine, kBoxKey, kJoined, kComparisonMethod},
    {23, kOfSGraph, L"Contour Lines", L"Contour Lines", &M::bAllowContourLines, nullptr, 0, 0, 2, kLine, kBoxKey, kNo, 0},
    {24, kOfSGraph, L"Contour Colors", L"Contour Colors", &M::bAllowContourColors, nullptr, 0, 0, 2, kLine, kBoxKey, kNo, 0},
    {25, kOfGraph | kOfSGraph, nullptr, nullptr, nullptr, PlotHighLow, kHighLowBox, 1, 8, kBar, kBoxKey, kYes, 0},
    {26, kOfGraph | kOfSGraph, nullptr, nullptr, nullptr, PlotHighLow, kHighLowLine, 1, 8, kBar, kBoxKey, kYes, 0},
    {27, kOfGraph | kOfSGraph, nullptr, nullptr, nullptr, PlotHighLow, kHighLowClose, 2, 8, kBar, kBoxKey, kYes, 0},
    {28, kOfGraph | kOfSGraph, nullptr, nullptr, nullptr, PlotHighLow, kOpenHighLowClose, 3, 8, kBar, kBoxKey, kYes, 0},
    {29, kOfGraph | kOfSGraph, nullptr, nullptr, nullptr, PlotHighLow, kCandle, 3, 8, kBar, kBoxKey, kYes, 0},
    {30, kOfGraph, nullptr, nullptr, nullptr, PlotStackedAreas, kStackedLines, 0, 1, kLine, kLineKey, kNo, kStackedMethod},
    {31, kOfGraph, nullptr, nullptr, nullptr, PlotStackedAreas, kPercentLines, 0, 1, kLine, kLineKey, kNo, kStackedMethod | kPercentMethod},
    {32, kOfGraph, nullptr, nullptr, nullptr, PlotBars, kHorzBars, 0, 2, kLine, kBoxKey, kNo, 0},
    {33, kOfGraph | kOfSGraph, nullptr, nullptr, nullptr, PlotHighLowArea, 0, 1, 20, kLine, kBoxKey, kNo, 0},
};
// clang-format on

constexpr PlottingMethod kNothing{-1, kOfAll, nullptr, nullptr, nullptr, nullptr, 0, 0, 2, kLine, kBoxKey, kNo, 0};

} // namespace

const PlottingMethod& FindMethod(int nCode, int nObjectType)
{
    const int owner = nObjectType == CQO_SGRAPH ? kOfSGraph : nObjectType == CQO_PGRAPH ? kOfPGraph : kOfGraph;
    for (const PlottingMethod& method : kMethods)
        if (method.nCode == nCode && (method.nOwners & owner)) return method;
    return kNothing;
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
