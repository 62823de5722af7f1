#pragma once

#include "render/GdiPlus.h"

// Draws a bitmap into a rectangle by one of the styles 1 to 9: stretched, tiled, or in its own size
// at a place. The rectangle of the desk ends before its right and bottom edge, that of an area with it.
void FillWithBitmap(Gdiplus::GpGraphics* graphics, Gdiplus::GpImage* image, int nStyle, const RECT& rc, bool bDesk);
