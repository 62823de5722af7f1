#include "render/PointSymbols.h"

#include "core/RBaseEnt.h"
#include "render/Colors.h"

#include <span>

namespace {

// Corners of a symbol on a square from -1 to 1, y downward.
struct Corner {
    signed char x, y;
};

enum class Shape {
    Strokes, // pairs of corners, a line each
    Outline, // one line through all corners
    Filled,  // polygon
    Circle,
    Disc,
    Box,
};

constexpr Corner kPlus[] = {{0, -1}, {0, 1}, {-1, 0}, {1, 0}};
constexpr Corner kCross[] = {{-1, -1}, {1, 1}, {1, -1}, {-1, 1}};
constexpr Corner kSquare[] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}, {-1, -1}};
constexpr Corner kDiamond[] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}, {0, -1}};
constexpr Corner kUp[] = {{0, -1}, {1, 1}, {-1, 1}, {0, -1}};
constexpr Corner kDown[] = {{-1, -1}, {1, -1}, {0, 1}, {-1, -1}};
constexpr Corner kDash[] = {{-1, 0}, {1, 0}};

struct Symbol {
    Shape shape;
    std::span<const Corner> corners;
};

// Symbols 0 to 11; 12 to 23 and 24 to 35 are the same ones, drawn smaller and larger by their callers.
const Symbol kSymbols[] = {
    {Shape::Strokes, kPlus}, {Shape::Strokes, kCross},   {Shape::Circle, {}},    {Shape::Disc, {}},
    {Shape::Outline, kSquare}, {Shape::Box, {}},         {Shape::Outline, kDiamond}, {Shape::Filled, kDiamond},
    {Shape::Outline, kUp},   {Shape::Filled, kUp},       {Shape::Outline, kDown}, {Shape::Filled, kDown},
};

// Arrows 92 to 99, clockwise from upward: three lines that start at the tip.
constexpr Corner kArrows[][6] = {
    {{0, -1}, {1, 0}, {0, -1}, {-1, 0}, {0, -1}, {0, 1}},
    {{1, -1}, {0, -1}, {1, -1}, {1, 0}, {1, -1}, {-1, 1}},
    {{1, 0}, {0, -1}, {1, 0}, {0, 1}, {1, 0}, {-1, 0}},
    {{1, 1}, {0, 1}, {1, 1}, {1, 0}, {1, 1}, {-1, -1}},
    {{0, 1}, {1, 0}, {0, 1}, {-1, 0}, {0, 1}, {0, -1}},
    {{-1, 1}, {-1, 0}, {-1, 1}, {0, 1}, {-1, 1}, {1, -1}},
    {{-1, 0}, {0, -1}, {-1, 0}, {0, 1}, {-1, 0}, {1, 0}},
    {{-1, -1}, {0, -1}, {-1, -1}, {-1, 0}, {-1, -1}, {1, 1}},
};

// Nothing for numbers without a symbol.
Symbol FindSymbol(int nType)
{
    if (nType >= 0 && nType < 36) return kSymbols[nType % 12];
    if (nType >= 92 && nType < 100) return {Shape::Strokes, kArrows[nType - 92]};
    return {Shape::Strokes, nType == 72 ? std::span<const Corner>(kDash) : std::span<const Corner>()};
}

} // namespace

void DrawPointSymbol(const RBaseEnt& chart, int nType, HDC hDC, int x, int y, int nHalfWidth, int nHalfHeight, COLORREF crPixel)
{
    nHalfWidth = std::max(nHalfWidth, 1);
    nHalfHeight = std::max(nHalfHeight, 1);
    if (nType == 73) return SetChartPixel(chart, hDC, x, y, crPixel);

    const Symbol symbol = FindSymbol(nType);
    POINT points[6];
    for (std::size_t i = 0; i < symbol.corners.size(); ++i)
        points[i] = {x + symbol.corners[i].x * nHalfWidth, y + symbol.corners[i].y * nHalfHeight};
    const int nPoints = int(symbol.corners.size());
    const int left = x - nHalfWidth, right = x + nHalfWidth, top = y - nHalfHeight, bottom = y + nHalfHeight;

    switch (symbol.shape) {
    case Shape::Strokes:
        for (int i = 0; i < nPoints; i += 2) {
            MoveToEx(hDC, points[i].x, points[i].y, nullptr);
            LineTo(hDC, points[i + 1].x, points[i + 1].y);
        }
        break;
    case Shape::Outline:
        MoveToEx(hDC, points[0].x, points[0].y, nullptr);
        for (int i = 1; i < nPoints; ++i) LineTo(hDC, points[i].x, points[i].y);
        break;
    case Shape::Filled: Polygon(hDC, points, nPoints); break;
    case Shape::Circle: Arc(hDC, left, top, right, bottom, left, y, left, y); break;
    case Shape::Disc: Ellipse(hDC, left, top, right, bottom); break;
    case Shape::Box: Rectangle(hDC, left, top, right, bottom); break;
    }
}
