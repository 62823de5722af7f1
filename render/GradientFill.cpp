#include "render/GradientFill.h"

#include "core/Arithmetic.h"

#include <algorithm>
#include <iterator>

using namespace Gdiplus;
using namespace Gdiplus::DllExports;

namespace {

struct LinearStyle {
    LinearGradientMode direction;
    bool bCentred = false;  // the start colour at both ends
    bool bReversed = false;
};

constexpr LinearStyle kLinearStyles[] = { // from style 1
    {LinearGradientModeVertical},
    {LinearGradientModeHorizontal},
    {LinearGradientModeVertical, true},
    {LinearGradientModeHorizontal, true},
    {LinearGradientModeForwardDiagonal, true},
    {LinearGradientModeBackwardDiagonal, true},
    {LinearGradientModeForwardDiagonal},
    {LinearGradientModeBackwardDiagonal, false, true},
};
constexpr int kFirstPath = int(std::size(kLinearStyles)) + 1, kLastPath = 15;

void FillLinear(GpGraphics* graphics, const LinearStyle& style, const Rect& box, ARGB start, ARGB end)
{
    if (style.bReversed) std::swap(start, end);
    GdipBrush brush;
    GdipCreateLineBrushFromRectI(&box, start, end, style.direction, WrapModeTile, GdipInto(brush));
    if (style.bCentred) GdipSetLineLinearBlend(static_cast<GpLineGradient*>(brush.get()), 0.5f, 1.0f);
    GdipFillRectangleI(graphics, brush.get(), box.X, box.Y, box.Width, box.Height);
}

// Distances of a light source from the corner it shines from, at most a quarter of the box.
Size CornerInset(const Rect& box, int diameter, double across, double down)
{
    double x = ToInt(diameter / across), y = ToInt(diameter / down);
    if (box.Height / 4.0 < y) {
        x = ToInt(x * (box.Height / 4.0 / y));
        y = ToInt(box.Height / 4.0);
    }
    if (box.Width / 4.0 < x) {
        y = ToInt(y * (box.Width / 4.0 / x));
        x = ToInt(box.Width / 4.0);
    }
    return {int(x), int(y)};
}

struct Shape {
    GdipPath path;
    Point centre;
};

Shape MakeShape(int nStyle, const Rect& box)
{
    Shape shape{{}, {box.X + box.Width / 2, box.Y + box.Height / 2}};
    GdipCreatePath(FillModeAlternate, GdipInto(shape.path));
    const auto circle = [&](Point centre, int diameter) {
        shape.centre = centre;
        GdipAddPathEllipseI(shape.path.get(), centre.X - diameter / 2, centre.Y - diameter / 2, diameter, diameter);
    };
    const int right = box.X + box.Width, bottom = box.Y + box.Height;
    const int large = Scale(std::max(box.Width, box.Height), 1.5f);
    switch (nStyle) {
    case 9:
        GdipAddPathRectangleI(shape.path.get(), box.X, box.Y, box.Width, box.Height);
        break;
    case 10: {
        const int wide = Scale(box.Width, 1.3f), high = Scale(box.Height, 1.3f);
        const Point diamond[] = {{shape.centre.X, box.Y + high}, {right - wide, shape.centre.Y},
                                 {shape.centre.X, bottom - high}, {box.X + wide, shape.centre.Y}};
        GdipAddPathPolygonI(shape.path.get(), diamond, int(std::size(diamond)));
        break;
    }
    case 11:
        circle(shape.centre, std::min(box.Width, box.Height));
        break;
    case 12:
    case 13: {
        const Size inset = CornerInset(box, large, 7.0, 10.0);
        circle({right - inset.Width, nStyle == 12 ? bottom - inset.Height : box.Y + inset.Height}, large);
        break;
    }
    default: {
        const Size inset = CornerInset(box, large, 16.0, 9.6);
        circle({box.X + inset.Width, nStyle == 14 ? bottom - inset.Height : box.Y + inset.Height}, large);
    }
    }
    return shape;
}

// The start colour in the middle of a shape; outside it the end colour.
void FillPath(GpGraphics* graphics, int nStyle, const Rect& box, ARGB start, ARGB end)
{
    GdipBrush around, gradient;
    GdipCreateSolidFill(end, GdipInto(around));
    GdipFillRectangleI(graphics, around.get(), box.X, box.Y, box.Width, box.Height);

    const Shape shape = MakeShape(nStyle, box);
    GdipCreatePathGradientFromPath(shape.path.get(), GdipInto(gradient));
    auto* const brush = static_cast<GpPathGradient*>(gradient.get());
    int colors = 1;
    GdipSetPathGradientCenterPointI(brush, &shape.centre);
    GdipSetPathGradientCenterColor(brush, start);
    GdipSetPathGradientSurroundColorsWithCount(brush, &end, &colors);
    GdipFillRectangleI(graphics, brush, box.X, box.Y, box.Width, box.Height);
}

} // namespace

void FillGradient(GpGraphics* graphics, int nStyle, const Rect& box, ARGB start, ARGB end)
{
    if (nStyle >= 1 && nStyle < kFirstPath)
        FillLinear(graphics, kLinearStyles[nStyle - 1], box, start, end);
    else if (nStyle >= kFirstPath && nStyle <= kLastPath)
        FillPath(graphics, nStyle, box, start, end);
}
