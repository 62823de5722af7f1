#include "render/Clip.h"

#include <cmath>

namespace {

// Regions don't grow with a picture, but rectangles that are cut out of the clip do.
void ExcludeCorners(HDC hDC, const RECT& rc)
{
    constexpr int kSteps = 64; // in a quarter: right to a pixel in a circle of 640
    const double cx = (rc.left + rc.right) / 2.0, cy = (rc.top + rc.bottom) / 2.0, rx = (rc.right - rc.left) / 2.0, ry = (rc.bottom - rc.top) / 2.0;
    const double step = std::acos(0.0) / kSteps;
    int last = 0; // rows done, from the top and from the bottom
    for (int n = 1; n <= kSteps; ++n) {
        const int rows = int(std::lround(ry * (1 - std::cos(n * step)))), aside = int(std::lround(rx * (1 - std::sin((n - 0.5) * step))));
        if (rows == last || aside <= 0) continue;
        const int x1 = int(std::lround(cx - rx)), x2 = int(std::lround(cx + rx)), y1 = int(std::lround(cy - ry)), y2 = int(std::lround(cy + ry));
        for (const auto& [top, bottom] : {std::pair(y1 + last, y1 + rows), std::pair(y2 - rows, y2 - last)}) {
            ExcludeClipRect(hDC, x1, top, x1 + aside, bottom);
            ExcludeClipRect(hDC, x2 - aside, top, x2, bottom);
        }
        last = rows;
    }
}

} // namespace

CClip::CClip(HDC hDC, const RECT& rc, bool bRound) : m_saved(hDC)
{
    IntersectClipRect(hDC, rc.left, rc.top, rc.right, rc.bottom);
    if (bRound) ExcludeCorners(hDC, rc);
}
