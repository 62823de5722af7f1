#pragma once

#include "core/RBaseEnt.h"

// Where a chart stands on a page, in device pixels. Lengths are in 0.01 mm.
RECT GetFullPage(HDC hDC); // within margins of 2 %
RECT GetPagePlace(HDC hDC, const SIZE& size, const POINT& at);
RECT GetPageCentre(HDC hDC, const SIZE& size);

// Draws the chart there as the print settings say: its picture, or an image of their resolution.
bool DrawOnDevice(RBaseEnt& chart, HDC hDC, const RECT& rc);
