#pragma once

#include <windows.h>

class RBaseEnt;

BOOL DrawGradientBar(RBaseEnt& chart, HDC hDC, const RECT& rcBar, COLORREF crBar); // false: too thin, drawn plain or not at all
