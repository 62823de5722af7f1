#include "render/ContextReach.h"

#include "core/Arithmetic.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

RECT GetVisibleBox(HDC hDC)
{
    RECT rc{};
    if (GetObjectType(hDC) != OBJ_ENHMETADC) {
        GetClipBox(hDC, &rc);
    } else if (GetMapMode(hDC) == MM_ANISOTROPIC) { // a recording has no edges: the picture's are those of its window
        POINT start{};
        SIZE size{};
        GetWindowOrgEx(hDC, &start);
        GetWindowExtEx(hDC, &size);
        rc = {start.x, start.y, start.x + size.cx, start.y + size.cy};
    } else {
        constexpr int kFar = 32767;
        rc = {-kFar, -kFar, kFar, kFar};
    }
    if (rc.left > rc.right) std::swap(rc.left, rc.right);
    if (rc.top > rc.bottom) std::swap(rc.top, rc.bottom);
    return rc;
}

float GetPixelsPerUnit(HDC hDC)
{
    POINT corners[] = {{0, 0}, {1000, 1000}};
    LPtoDP(hDC, corners, 2);
    return float(std::max(std::abs(int(corners[1].x - corners[0].x)), std::abs(int(corners[1].y - corners[0].y)))) / 1000.0f;
}

ContextReach::ContextReach(HDC hDC) : rcVisible(GetVisibleBox(hDC)), fPixelsPerUnit(GetPixelsPerUnit(hDC))
{
    POINT corners[] = {{0, 0}, {1000, 1000}};
    DPtoLP(hDC, corners, 2);
    fPixelSize = std::max(std::abs(float(corners[1].x - corners[0].x)) / 1000.0f, 0.001f);
}

int LimitSize(int size, int pixels, float fPixelsPerUnit)
{
    const double device = std::abs(double(size)) * double(fPixelsPerUnit);
    return device > pixels ? ToInt(size * (pixels / device)) : size;
}
