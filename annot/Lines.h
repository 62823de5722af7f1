#pragma once

class BaseGrph;

// Lines across the plot, or with bTexts their names beside it.
void DrawHorzLineAnnotations(BaseGrph& chart, bool bTexts, bool bInFront);
void DrawVertLineAnnotations(BaseGrph& chart, bool bTexts, bool bInFront);
