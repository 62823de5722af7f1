#pragma once

class BaseGrph;

// Types that look like the ticks and grid lines of their axis. The second pair has texts in its own colour.
constexpr bool IsTick(int nType) { return nType == 7 || nType == 14; }
constexpr bool IsGridLine(int nType) { return nType == 8 || nType == 15; }

// Lines across the plot, or with bTexts their names beside it.
void DrawHorzLineAnnotations(BaseGrph& chart, bool bTexts, bool bInFront);
void DrawVertLineAnnotations(BaseGrph& chart, bool bTexts, bool bInFront);
