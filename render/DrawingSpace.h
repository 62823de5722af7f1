#pragma once

#include <windows.h>

class RBaseEnt;

// The 5000-unit space is scaled to the output: these keep what is drawn there on whole pixels.
void SnapSquareSizeToPixels(const RBaseEnt& chart, int& nHalfWidth, int& nHalfHeight);
void SnapXToPixel(const RBaseEnt& chart, int& x);
void SnapRectToPixels(const RBaseEnt& chart, RECT& rc);
void ApplyMinimumSize(const RBaseEnt& chart, int& nSize); // keeps a figure wide enough to be seen in a small picture

RECT ToOutputPixels(const RBaseEnt& chart, const RECT& rc);
