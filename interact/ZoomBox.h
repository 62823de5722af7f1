#pragma once

#include "interact/Drag.h"

class BaseGrph;

// The box that the user draws to zoom, see BaseGrph::BeginZoom. A chart type that zooms in its own way
// overrides BeginZoom, LimitZoomBox and EndZoom; drawing and dragging the box are done here.
bool MayStartZoom(BaseGrph& chart, UINT nFlags, POINT pt);
void StartZoomBox(BaseGrph& chart, POINT start, bool bMiddleButton);
bool SpansTooFewSeconds(const BaseGrph& chart, int nWidth); // for dates without milliseconds

// Zooms as the chart does by itself, into the box that its host was told. False: too few points lie in it.
bool ShowReportedBox(BaseGrph& chart);
