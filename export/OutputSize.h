#pragma once

#include "core/RBaseEnt.h"

// A size in 0.01 mm as pixels of the export's resolution.
struct COutputSize {
    int nWidth, nHeight;
    int nDpi;
};
bool HasUsableRatio(const SIZE& size); // of width to height

// False, and the host learns from GetLastError that what it asks for can't be.
bool Refuse(UINT nDiagnostic = 0);

COutputSize SizeToPixels(const RBaseEnt& chart, const SIZE& size);
