#pragma once

#include "core/RBaseEnt.h"
#include "render/Fonts.h"

// In a monochrome chart annotations are black, or white on black.
COLORREF AnnotationColor(const RBaseEnt& chart, COLORREF crWanted);

// Size of annotation texts: percent of the base text, and a factor.
struct AnnotationSize {
    int nHeight, nWidth;
};
AnnotationSize SizeAnnotationText(const RBaseEnt& chart, int nPercent, float fFactor = 1.0f);

// Writes a text unless it lies so far outside that the numbers of a metafile would bring it back.
void WriteAnnotation(RBaseEnt& chart, HDC hDC, POINT pt, UINT nAlign, std::wstring_view text, bool bBold);
