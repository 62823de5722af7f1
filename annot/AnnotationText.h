#pragma once

#include "core/RBaseEnt.h"
#include "render/BaseMetrics.h"
#include "render/Fonts.h"

// In a monochrome chart annotations are black, or white on black.
COLORREF AnnotationColor(const RBaseEnt& chart, COLORREF crWanted);
// Areas are grey there, light or on black dark, so that data and texts on them can be seen.
COLORREF AnnotationAreaColor(const RBaseEnt& chart, COLORREF crWanted);
COLORREF ReadableOn(COLORREF crArea);

// Writes a text unless it lies so far outside that the numbers of a metafile would bring it back.
void WriteAnnotation(RBaseEnt& chart, HDC hDC, POINT pt, UINT nAlign, std::wstring_view text, bool bBold);
