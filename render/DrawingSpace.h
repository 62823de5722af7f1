#pragma once

#include <windows.h>

class RBaseEnt;

void ApplyMinimumSize(const RBaseEnt& chart, int& nSize); // keeps a figure wide enough to be seen in a small picture

RECT ToOutputPixels(const RBaseEnt& chart, const RECT& rc);
