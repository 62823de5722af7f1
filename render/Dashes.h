#pragma once

#include <windows.h>

#include <vector>

// Lengths of dash and gap in turn, by the style of a pen (PS_...); none for a solid line.
std::vector<double> GdiDashes(UINT nStyle, int nWidth);
constexpr int kThinDashUnit = 3; // pixels: GDI counts the dashes of thin pens so
std::vector<float> GdiplusDashes(UINT nStyle, float fWidth); // in multiples of the pen's width
