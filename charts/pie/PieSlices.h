#pragma once

#include <windows.h>

#include <numbers>
#include <vector>

class PieChart;

constexpr double kFullCircle = 2 * std::numbers::pi;
constexpr int    kOtherSlice = 999; // point number of "* Other" in hot spots
constexpr std::size_t kMostPieEntries = 299; // in the legend
constexpr UINT   kOtherText = 62082, kZeroDataText = 62083, kOtherLabelText = 62084;

double StartOffset(const PieChart& pie); // radians, added to the angles of the slices
double PieAspect(const PieChart& pie);   // height by width

// The ellipse whose parts the slices are. Angles fall counterclockwise; y grows downward.
struct PieShape {
    RECT   rc = {};
    double cx = 0, cy = 0, rx = 0, ry = 0;
    double dTurn = 0; // added to all angles

    PieShape() = default;
    PieShape(const RECT& rcPie, double dStartOffset)
        : rc(rcPie), cx((rcPie.left + rcPie.right) / 2), cy((rcPie.top + rcPie.bottom) / 2), rx((rcPie.right - rcPie.left) / 2.0),
          ry((rcPie.bottom - rcPie.top) / 2.0), dTurn(dStartOffset)
    {
    }

    POINT Centre(double dx = 0, double dy = 0) const;
    POINT At(double dAngle, double dx = 0, double dy = 0) const;
    // Points of the rim from one angle down to another, each once.
    void AddRim(std::vector<POINT>& points, double dFrom, double dTo, double dx = 0, double dy = 0, double dStep = 0.002) const;
};
