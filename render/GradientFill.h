#pragma once

#include "render/GdiPlus.h"

// Fills a rectangle with one of the gradients 1 to 15; other styles draw nothing.
void FillGradient(Gdiplus::GpGraphics* graphics, int nStyle, const Gdiplus::Rect& box, Gdiplus::ARGB start, Gdiplus::ARGB end);
