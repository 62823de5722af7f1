#pragma once

class BaseGrph;

// Texts along an axis, at values of it.
void DrawAxisAnnotations(BaseGrph& chart, bool bXAxis);
