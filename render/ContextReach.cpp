#include "render/ContextReach.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

RECT GetVisibleBox(HDC hDC)
{
    RECT rc{};
    GetClipBox(hDC, &rc);
    if (rc.left > rc.right) std::swap(rc.left, rc.right);
    if (rc.top > rc.bottom) std::swap(rc.top, rc.bottom);
    return rc;
}

float GetPixelSize(HDC hDC)
{
    POINT corners[] = {{0, 0}, {1000, 1000}};
    DPtoLP(hDC, corners, 2);
    return std::max(std::abs(float(corners[1].x - corners[0].x)) / 1000.0f, 0.001f);
}

int LimitSize(HDC hDC, int size, int pixels)
{
    POINT corners[] = {{0, 0}, {size, size}};
    LPtoDP(hDC, corners, 2);
    const int device = std::max(std::abs(int(corners[1].x - corners[0].x)), std::abs(int(corners[1].y - corners[0].y)));
    return device > pixels ? MulDiv(size, pixels, device) : size;
}
