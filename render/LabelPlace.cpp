#include "render/LabelPlace.h"

#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int kOutside = 5000;    // how far the surroundings of the plot reach beyond the output
constexpr int kSurroundings = 4;  // they come first in the list

// Beside the anchor: upper right, upper left, lower left, lower right.
RECT Corner(const LabelSpot& spot, int nCorner)
{
    const bool left = nCorner == 1 || nCorner == 2, below = nCorner >= 2;
    const int x = left ? spot.x - spot.dx - spot.nWidth : spot.x + spot.dx;
    const int y = below ? spot.y + spot.dy : spot.y - spot.dy - spot.nHeight;
    return {x, y, x + spot.nWidth, y + spot.nHeight};
}

// From the anchor in a direction, clockwise from the right. A centred label keeps its middle on the ray.
RECT AlongRay(const LabelSpot& spot, unsigned nDegrees, bool bCentred)
{
    const double angle = nDegrees * double(0.0174532f);
    const int dx = nDegrees == 0 ? spot.dx : nDegrees == 180 ? -spot.dx : nDegrees == 90 || nDegrees == 270 ? 0 : ToInt(std::cos(angle) * spot.dx);
    const int dy = nDegrees == 90 ? spot.dy : nDegrees == 270 ? -spot.dy : nDegrees == 0 || nDegrees == 180 ? 0 : ToInt(std::sin(angle) * spot.dy);
    const auto start = [bCentred](int anchor, int offset, int size) {
        if (bCentred || offset == 0) return anchor + offset - size / 2;
        return offset > 0 ? anchor + offset : anchor + offset - size;
    };
    const int x = start(spot.x, dx, spot.nWidth), y = start(spot.y, dy, spot.nHeight);
    return {x, y, x + spot.nWidth, y + spot.nHeight};
}

int Widen(int nDistance, int nText, int nLeast)
{
    if (!nDistance) nDistance = nText / 6 ? nText / 6 : nLeast;
    const int wider = Scale(nDistance, 1.1f);
    return wider == nDistance ? nDistance + 1 : wider;
}

} // namespace

void ResetLabelRects(RBaseEnt& chart)
{
    const int right = chart.m_Picture.nOutputWidth + kOutside, bottom = chart.m_Picture.nOutputHeight + kOutside;
    chart.m_aOccupiedRects.Reset(chart.m_Picture.nLogicalWidth, chart.m_Picture.nLogicalHeight);
    chart.m_aOccupiedRects.Add({-kOutside, -kOutside, chart.m_rcPlot.left, bottom});
    chart.m_aOccupiedRects.Add({chart.m_rcPlot.right, -kOutside, right, bottom});
    chart.m_aOccupiedRects.Add({-kOutside, -kOutside, right, chart.m_rcPlot.top});
    chart.m_aOccupiedRects.Add({-kOutside, chart.m_rcPlot.bottom, right, bottom});
}

BOOL PlaceLabelRect(RBaseEnt& chart, RECT& rc, const LabelSpot& spot, LabelPlace place)
{
    const COccupiedRects& occupied = chart.m_aOccupiedRects;
    const auto tryCorners = [&](int first, int last, bool inPlotOnly = false) {
        for (int corner = first; corner <= last; ++corner)
            if (rc = Corner(spot, corner); inPlotOnly ? occupied.IsFreeOfFirst(rc, kSurroundings) : occupied.IsFree(rc)) return true;
        return false;
    };
    bool placed = true;
    switch (place) {
    case LabelPlace::AsGiven: break;
    case LabelPlace::GivenIfFree: placed = occupied.IsFree(rc); break;
    case LabelPlace::FreeOnly: placed = tryCorners(0, 3); break;
    case LabelPlace::UpperLeft: placed = tryCorners(1, 1); break;
    case LabelPlace::LowerLeft: placed = tryCorners(2, 2); break;
    case LabelPlace::LowerRight: placed = tryCorners(3, 3); break;
    case LabelPlace::Search:
        if (!tryCorners(0, 3)) tryCorners(0, 3, true); // covers other labels, but stays in the plot
        break;
    default: placed = tryCorners(0, 0); break;
    }
    if (placed) chart.m_aOccupiedRects.Add(rc);
    return placed;
}

// Tries the directions in turn, then all of them again further away.
BOOL PlaceLabelRectByAngles(RBaseEnt& chart, RECT& rc, const LabelSpot& spot, LabelPlace place, int nTop, int nBottom)
{
    rc = AlongRay(spot, chart.m_aAngleList.GetAt(0), false);
    if (place == LabelPlace::FirstAngleUnlisted) return TRUE;
    if (place != LabelPlace::FirstAngle) {
        const auto fits = [&] {
            if (!chart.m_aOccupiedRects.GetSize()) return true;
            return rc.top >= nTop && rc.bottom <= nBottom && chart.m_aOccupiedRects.IsFree(rc);
        };
        const bool oneOnly = place == LabelPlace::GivenIfFree || place >= LabelPlace::UpperRight;
        const bool centred = !spot.dx && !spot.dy;
        chart.m_nLabelPlacementTries = std::clamp(chart.m_nLabelPlacementTries, 0, 100);
        LabelSpot wider = spot;
        bool placed = fits();
        for (int cycle = 0; !placed; ++cycle) {
            if (cycle) {
                if (cycle >= chart.m_nLabelPlacementTries) break; // covers others
                wider.dx = Widen(wider.dx, chart.m_TextSizes.nTextWidth, 1);
                wider.dy = Widen(wider.dy, chart.m_TextSizes.nTextHeight, 4);
            }
            for (int n = cycle ? 0 : 1; n < chart.m_aAngleList.GetSize() && !placed; ++n) {
                if (oneOnly || (place == LabelPlace::FreeOnly && n == 4)) return FALSE;
                rc = AlongRay(wider, chart.m_aAngleList.GetAt(n), centred);
                placed = fits();
            }
            if (!placed && (oneOnly || place == LabelPlace::FreeOnly)) return FALSE;
        }
        if (!placed) { // covers others, but near its anchor and within the plot
            rc = AlongRay(spot, chart.m_aAngleList.GetAt(0), centred);
            const RECT& plot = chart.m_rcPlot;
            OffsetRect(&rc, HoldWithin<int>(rc.left, plot.left, plot.right - spot.nWidth) - rc.left, HoldWithin<int>(rc.top, nTop, nBottom - spot.nHeight) - rc.top);
        }
    }
    chart.m_aOccupiedRects.Add(rc);
    return TRUE;
}
