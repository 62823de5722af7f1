#pragma once

#include <windows.h>

// What a device context can show.

// Its clip box in logical units.
RECT GetVisibleBox(HDC hDC);

// Logical units across a pixel.
float GetPixelSize(HDC hDC);

// Damaged pictures ask for pens and fonts that keep GDI busy for minutes, or crash it.
constexpr int kWidestPen = 1000, kLargestFont = 1000; // pixels

// A size in logical units, brought down to so many pixels.
int LimitSize(HDC hDC, int size, int pixels);
