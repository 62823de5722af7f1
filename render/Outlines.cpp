#include "render/Outlines.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double kMostLines = 2000; // across a figure

// Lines on which x * nX + y * nY is a multiple of the step, or half a step beyond one.
struct Direction {
    int nX, nY;
    bool bBetween;
};

std::vector<Direction> DirectionsOf(int nHatch)
{
    constexpr Direction across{0, 1, true}, up{1, 0, true}, falling{1, -1, false}, rising{1, 1, false};
    switch (nHatch) {
    case HS_HORIZONTAL: return {across};
    case HS_VERTICAL: return {up};
    case HS_FDIAGONAL: return {falling};
    case HS_BDIAGONAL: return {rising};
    case HS_CROSS: return {across, up};
    default: return {falling, rising};
    }
}

struct Place {
    double x, y;
    POINT Round() const { return {std::lround(x), std::lround(y)}; }
};

} // namespace

bool IsAligned(std::span<const POINT> line)
{
    return line[0].x == line[1].x || line[0].y == line[1].y;
}

bool IsAlignedBox(std::span<const POINT> figure)
{
    return figure.size() == 4 && IsAligned(figure) && IsAligned(figure.subspan(1)) && IsAligned(figure.subspan(2));
}

std::vector<std::array<POINT, 2>> HatchLines(int nHatch, int nStep, std::span<const Outline> figure)
{
    std::vector<std::array<POINT, 2>> lines;
    for (const Direction& direction : DirectionsOf(nHatch)) {
        const auto height = [&](POINT pt) { return double(pt.x) * direction.nX + double(pt.y) * direction.nY; };
        double least = HUGE_VAL, most = -HUGE_VAL;
        for (const Outline& outline : figure)
            for (const POINT& pt : outline) {
                least = std::min(least, height(pt));
                most = std::max(most, height(pt));
            }
        if (nStep < 1 || !((most - least) / nStep < kMostLines)) continue;

        const double offset = direction.bBetween ? nStep / 2 : 0;
        for (double at = std::ceil((least - offset) / nStep) * nStep + offset; at <= most; at += nStep) {
            std::vector<Place> crossings;
            for (const Outline& outline : figure)
                for (std::size_t n = 0; n < outline.size(); ++n) {
                    const POINT from = outline[n], to = outline[(n + 1) % outline.size()];
                    const double low = height(from), high = height(to);
                    if ((low < at) == (high < at)) continue;
                    const double share = (at - low) / (high - low);
                    crossings.push_back({from.x + share * (to.x - from.x), from.y + share * (to.y - from.y)});
                }
            std::ranges::sort(crossings, {}, [&](const Place& place) { return direction.nY ? place.x : place.y; });
            for (std::size_t n = 0; n + 1 < crossings.size(); n += 2) lines.push_back({crossings[n].Round(), crossings[n + 1].Round()});
        }
    }
    return lines;
}
