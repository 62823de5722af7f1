#pragma once

class BaseGrph;

// Draws what belongs behind the data, or in front of them, as far as it is shown.
void DrawAnnotations(BaseGrph& chart, bool bInFront);
void DrawLineAnnotationTexts(BaseGrph& chart); // after the desk around the plot
