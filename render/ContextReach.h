#pragma once

#include <windows.h>

// Damaged pictures ask for pens and fonts that keep GDI busy for minutes, or crash it.
constexpr int kWidestPen = 1000, kLargestFont = 1000; // pixels

// What a device context can show, read once for a mapping.
struct ContextReach {
    ContextReach() = default;
    explicit ContextReach(HDC hDC);

    RECT  rcVisible{};           // its clip box in logical units
    float fPixelSize = 1.0f;     // logical units across a pixel
    float fPixelsPerUnit = 1.0f;
};

RECT  GetVisibleBox(HDC hDC);
float GetPixelsPerUnit(HDC hDC); // the larger one of both directions

int LimitSize(int size, int pixels, float fPixelsPerUnit); // in logical units, brought down to so many pixels
