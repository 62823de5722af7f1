#include "render/Dashes.h"

#include <algorithm>

// Dashes and gaps grow with the width of the pen.
std::vector<double> GdiDashes(UINT nStyle, int nWidth)
{
    const int period = 2 * nWidth + 11;
    const double dash = period, dot = period / 3, gap = nWidth + dot;
    switch (nStyle) {
    case PS_DASH: return {dash, gap};
    case PS_DOT: return {dot, gap};
    case PS_DASHDOT: return {dash, gap, dot, gap};
    case PS_DASHDOTDOT: return {dash, gap, dot, gap, dot, gap};
    default: return {};
    }
}

// Past width 9 the round ends would close the gaps.
std::vector<float> GdiplusDashes(UINT nStyle, float fWidth)
{
    const float dash = 3.98f + 3.98f * (9.0f - std::clamp(fWidth, 1.0f, 9.0f)) / 4.0f, gap = dash / 3.0f;
    switch (nStyle) {
    case PS_DASH: return {dash, gap};
    case PS_DOT: return {gap, gap};
    case PS_DASHDOT: return {dash, gap, gap, gap};
    case PS_DASHDOTDOT: return {dash, gap, gap, gap, gap, gap};
    default: return {};
    }
}
