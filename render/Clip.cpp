#include "render/Clip.h"

#include <cmath>

std::vector<RECT> CornersAround(const RECT& rc)
{
    constexpr int kSteps = 64; // in a quarter: right to a pixel around a circle of 640
    const double rx = (rc.right - rc.left) / 2.0, ry = (rc.bottom - rc.top) / 2.0, step = std::acos(0.0) / kSteps;
    std::vector<RECT> strips;
    int last = 0; // rows done, from the top and from the bottom
    for (int n = 1; n <= kSteps; ++n) {
        const int rows = int(std::lround(ry * (1 - std::cos(n * step)))), aside = int(std::lround(rx * (1 - std::sin((n - 0.5) * step))));
        if (rows == last || aside <= 0) continue;
        for (const auto& [top, bottom] : {std::pair(rc.top + last, rc.top + rows), std::pair(rc.bottom - rows, rc.bottom - last)}) {
            strips.push_back({rc.left, top, rc.left + aside, bottom});
            strips.push_back({rc.right - aside, top, rc.right, bottom});
        }
        last = rows;
    }
    return strips;
}

// Regions don't grow with a picture, but rectangles that are cut out of the clip do.
CClip::CClip(HDC hDC, const RECT& rc, bool bRound) : m_saved(hDC)
{
    IntersectClipRect(hDC, rc.left, rc.top, rc.right, rc.bottom);
    if (!bRound) return;
    for (const RECT& strip : CornersAround(rc)) ExcludeClipRect(hDC, strip.left, strip.top, strip.right, strip.bottom);
}
