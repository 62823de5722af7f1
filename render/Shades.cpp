#include "render/Shades.h"

#include <algorithm>
#include <cmath>
#include <iterator>

using namespace Gdiplus;
using namespace Gdiplus::DllExports;

namespace {

constexpr int kMostBands = 64;

LightBands ReadSliceBands()
{
    constexpr int side = 2 * kMostBands;
    std::vector<ARGB> pixels(side * side);
    GdipImage image;
    GdipCreateBitmapFromScan0(side, side, side * 4, PixelFormat32bppARGB, reinterpret_cast<BYTE*>(pixels.data()), GdipInto(image));
    {
        GdipGraphics graphics;
        GdipGetImageGraphicsContext(image.get(), GdipInto(graphics));
        const GdipBrush brush = MakeSliceBrush({kMostBands, kMostBands, 255, 0, 0, 0}, {kMostBands, kMostBands});
        GdipFillRectangleI(graphics.get(), brush.get(), 0, 0, side, side);
    }
    LightBands bands;
    for (int n = 0; n < kMostBands; ++n) {
        const double light = (pixels[std::size_t(kMostBands * side + n)] & 0xFF) / 255.0;
        if (bands.empty() || light != bands.back().dLight) bands.push_back({1 - double(n) / kMostBands, light});
    }
    return bands;
}

} // namespace

const LightBands& GetSliceBands()
{
    static const LightBands bands = ReadSliceBands();
    return bands;
}

LightBands GetBarBands(int nWidth)
{
    const int count = std::clamp(nWidth / 2, 1, kMostBands);
    LightBands bands;
    for (int n = 0; n < count; ++n) bands.push_back({1 - double(n) / count, 0.9 * (n + 0.5) / count});
    return bands;
}

double GetLight(const LightBands& bands, double dSize)
{
    const auto smaller = std::ranges::find_if(bands, [&](const LightBand& band) { return band.dSize < dSize; });
    return smaller == bands.begin() ? smaller->dLight : std::prev(smaller)->dLight;
}

// As GDI+ does it: the less translucent colour counts for more.
COLORREF Lighten(COLORREF cr, double dLight)
{
    const double own = (cr >> 24) * (1 - dLight), white = 255 * dLight;
    if (own + white <= 0) return 0;
    const auto part = [&](int value) { return DWORD(std::lround((value * own + 255 * white) / (own + white))); };
    return DWORD(std::lround(own + white)) << 24 | part(GetBValue(cr)) << 16 | part(GetGValue(cr)) << 8 | part(GetRValue(cr));
}

// The outer colour lightened a little, with a light band inside the rim.
GdipBrush MakeSliceBrush(const EllipseShadeEscapeRecord& shade, POINT centre)
{
    static constexpr float factors[] = {0.1f, 0.4f, 0.1f, 0.1f, 0.1f, 0.1f, 0.1f, 0.1f, 0.1f, 0.1f, 0.1f};
    static constexpr float places[] = {0.0f, 0.1f, 0.2f, 0.3f, 0.4f, 0.5f, 0.6f, 0.7f, 0.8f, 0.9f, 1.0f};
    GdipPath path;
    GdipCreatePath(FillModeAlternate, GdipInto(path));
    GdipAddPathEllipse(path.get(), float(centre.x - shade.nRadiusX), float(centre.y - shade.nRadiusY), 2.0f * shade.nRadiusX, 2.0f * shade.nRadiusY);
    GdipBrush brush;
    GdipCreatePathGradientFromPath(path.get(), GdipInto(brush));
    auto* gradient = static_cast<GpPathGradient*>(brush.get());
    const ARGB outer = ToArgb(shade.GetOuterColor());
    int colors = 1;
    const GpPointF middle(float(centre.x), float(centre.y));
    GdipSetPathGradientCenterPoint(gradient, &middle);
    GdipSetPathGradientCenterColor(gradient, 0xFFFFFFFF);
    GdipSetPathGradientSurroundColorsWithCount(gradient, &outer, &colors);
    GdipSetPathGradientBlend(gradient, factors, places, int(std::size(factors)));
    return brush;
}
