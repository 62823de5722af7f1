#pragma once

#include "core/RBaseEnt.h"
#include "core/RgbBitmap.h"

#include <optional>
#include <vector>

// The chart as a bitmap whose rows can be read. Null when it, or a bitmap of that size, cannot be made.
std::optional<CRgbBitmap> RenderRgbBitmap(RBaseEnt& chart, int nWidth, int nHeight, HDC hReference = nullptr);

// The chart as a header, a colour table and rows, the lowest first, in the depth of its window or of the screen;
// empty likewise.
std::vector<BYTE> RenderPackedDib(RBaseEnt& chart, int nWidth, int nHeight);

// Background and picture of an export pass, as large as they were drawn, onto white.
void PaintPicture(RBaseEnt& chart, HDC hDC, HMETAFILE hPicture, int nWidth, int nHeight);

// A resolution in the unit of bitmap and PNG headers.
inline DWORD PixelsPerMetre(int nDpi)
{
    return DWORD(nDpi * 39.38);
}
