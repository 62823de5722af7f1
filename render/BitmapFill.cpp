#include "render/BitmapFill.h"

#include <algorithm>
#include <iterator>

using namespace Gdiplus;
using namespace Gdiplus::DllExports;

namespace {

constexpr int kTiled = 2, kFirstPlaced = 3;

enum Align { kStart, kMiddle, kEnd };

struct PlacedStyle {
    Align across, down;
};
constexpr PlacedStyle kPlacedStyles[] = { // from style 3
    {kStart, kStart}, {kMiddle, kStart}, {kEnd, kStart}, {kStart, kEnd}, {kMiddle, kEnd}, {kEnd, kEnd}, {kMiddle, kMiddle},
};

// Where a bitmap is drawn in one direction, and which part of it. What is too large is cut.
struct Extent {
    int at, from, size;
};

Extent Place(Align align, int start, int room, int rim, int size)
{
    const int offset = align == kStart ? 0 : align == kMiddle ? room / 2 - size / 2 : room - rim - size;
    return {start + std::max(offset, 0), std::max(-offset, 0), std::min(size, room)};
}

} // namespace

void FillWithBitmap(GpGraphics* graphics, GpImage* image, int nStyle, const RECT& rc, bool bDesk)
{
    UINT imageWidth = 0, imageHeight = 0;
    GdipGetImageWidth(image, &imageWidth);
    GdipGetImageHeight(image, &imageHeight);
    if (!imageWidth || !imageHeight) return;

    const int rim = bDesk ? 1 : 0;
    const int width = rc.right - rc.left, height = rc.bottom - rc.top;
    if (nStyle == kTiled) {
        GpTexture* texture = nullptr;
        GdipCreateTexture(image, WrapModeTile, &texture);
        const GdipBrush brush(texture);
        GdipFillRectangleI(graphics, brush.get(), rc.left, rc.top, width, height);
        return;
    }
    const int placed = nStyle - kFirstPlaced;
    if (placed < 0 || placed >= int(std::size(kPlacedStyles))) {
        GpImageAttributes* attributes = nullptr; // beyond its edge an enlarged picture goes on mirrored, not faded
        GdipCreateImageAttributes(&attributes);
        GdipSetImageAttributesWrapMode(attributes, WrapModeTileFlipXY, 0, FALSE);
        GdipDrawImageRectRectI(graphics, image, rc.left, rc.top, width + 1 - rim, height + 1 - rim, 0, 0, int(imageWidth), int(imageHeight), UnitPixel,
                               attributes, nullptr, nullptr);
        GdipDisposeImageAttributes(attributes);
        return;
    }
    const Extent x = Place(kPlacedStyles[placed].across, rc.left, width + 1, rim, int(imageWidth));
    const Extent y = Place(kPlacedStyles[placed].down, rc.top, height + 1, rim, int(imageHeight));
    GdipDrawImageRectRectI(graphics, image, x.at, y.at, x.size, y.size, x.from, y.from, x.size, y.size, UnitPixel, nullptr, nullptr, nullptr);
}
