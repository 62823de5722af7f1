#include "annot/FigureTypes.h"

#include <algorithm>
#include <iterator>

namespace {

using enum FigureShape;
using enum FigureFill;

constexpr float kWideBarbs = 0.49f, kSlimBarbs = 0.31f;

constexpr FigureType kTypes[] = {
    {0, 0, Nothing, 0, Solid, 0.0001f, 0},
    {1, 12, Symbol, 0, Solid, 0.01f, 0.01f}, // the twelve symbols in three sizes
    {13, 24, Symbol, 0, Solid, 0.005f, 0.005f},
    {25, 36, Symbol, 0, Solid, 0.015f, 0.015f},
    {37, 37, Callout, 0, Solid, 0.0175f, 0.0175f},
    {38, 44, LineStart},
    {45, 45, LineEnd},
    {46, 46, FirstCorner},
    {47, 47, SecondCorner},
    {48, 54, Box},
    {55, 55, Box, 0, Solid},
    {56, 62, RoundBox},
    {63, 63, RoundBox, 0, Solid},
    {64, 70, Ellipse},
    {71, 71, Ellipse, 0, Solid},
    {72, 73, Symbol, 0, Solid},
    {74, 74, FirstVertex},
    {75, 75, Vertex},
    {76, 76, Polygon, 0, Solid},
    {77, 77, Polyline},
    {78, 79, Polyline, 5},
    {80, 83, Polyline, 1},
    {84, 84, FirstText, 0, Solid, 0, 0},
    {85, 85, MoreText, 0, Solid, 0, 0},
    {86, 86, Texts, 0, Solid, 0, 0},
    {87, 89, LineStart, 9},
    {90, 91, LineStart, 0, Solid},
    {92, 100, Symbol, 0, Solid, 0.005f}, // arrows clockwise from upward; the last one again, never moved to its tip
    {101, 102, Nothing, 0, Solid},
    {103, 103, Room, 0, Solid},
    {104, 104, Nothing, 0, Solid, 0.0001f, 0},
    {105, 124, LineStart, 16},
    {125, 128, Box, 20},
    {129, 132, Box, 28},
    {133, 136, RoundBox, 20},
    {137, 140, RoundBox, 28},
    {141, 144, Ellipse, 20},
    {145, 148, Ellipse, 28},
    {149, 152, Polyline, 20},
    {153, 156, Polyline, 28},
    {157, 162, Box, 0, Hatch},
    {163, 168, RoundBox, 0, Hatch},
    {169, 174, Ellipse, 0, Hatch},
    {175, 180, Polygon, 0, Hatch},
    {181, 181, LineEnd, 0, Solid, 0, 0.005f, 1, 0.012f, kWideBarbs},
    {182, 182, LineEnd, 0, Solid, 0, 0.005f, 1, 0.0225f, kSlimBarbs},
    {183, 183, LineEnd, 0, Solid, 0, 0.005f, 1, 0.035f, kSlimBarbs},
    {184, 184, LineEnd, 0, Solid, 0, 0.005f, 2, 0.012f, kWideBarbs},
    {185, 185, LineEnd, 0, Solid, 0, 0.005f, 2, 0.0225f, kSlimBarbs},
    {186, 186, LineEnd, 0, Solid, 0, 0.005f, 2, 0.035f, kSlimBarbs},
    {187, 187, Callout, 0, Solid, 0.035f, 0.035f, 1, 0.035f, kWideBarbs},
    {188, 188, Callout, 9, Solid, 0.055f, 0.06f, 1, 0.055f, kSlimBarbs},
    {189, 189, Callout, 5, Solid, 0.075f, 0.09f, 1, 0.075f, kSlimBarbs},
    {190, 190, Callout, 0, Solid, 0.035f, 0.035f, 2, 0.035f, kWideBarbs},
    {191, 191, Callout, 9, Solid, 0.055f, 0.06f, 2, 0.055f, kSlimBarbs},
    {192, 192, Callout, 5, Solid, 0.075f, 0.09f, 2, 0.075f, kSlimBarbs},
    {193, 193, LineFrom, 0, Solid},
    {194, 196, TextAlongLine, 0, Solid},
};

constexpr FigureType kUnknown{197, 29999, Nothing, 0, Solid};

} // namespace

const FigureType& FindFigureType(int nType)
{
    if (nType > std::rbegin(kTypes)->nLast) return kUnknown;
    const auto after = std::upper_bound(std::begin(kTypes), std::end(kTypes), std::max(nType, 0),
                                        [](int n, const FigureType& row) { return n < row.nFirst; });
    return *std::prev(after);
}

FigureTip FindFigureTip(int nType)
{
    constexpr FigureTip arrows[] = {{0, -1}, {1, -1}, {1, 0}, {1, 1}, {0, 1}, {-1, 1}, {-1, 0}, {-1, -1}};
    if (nType >= 92 && nType <= 99) return arrows[nType - 92];
    if (nType < 1 || nType > 36) return {0, 0};
    const int symbol = (nType - 1) % 12;
    return {0, symbol == 8 || symbol == 9 ? -1 : symbol >= 10 ? 1 : 0};
}
