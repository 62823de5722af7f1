#pragma once

#include <windows.h>

class RBaseEnt;

void DrawPointSymbol(const RBaseEnt& chart, int nType, HDC hDC, int x, int y, int nHalfWidth, int nHalfHeight, COLORREF crPixel);
