#pragma once

#include "core/RBaseEnt.h"

struct EmfOptions {
    int  nKind;       // 0 GDI records; 1 those of a picture made for GDI+; 3 GDI+ records; 2 both
    int  nReference;  // 0 the export resolution, 1 the screen, 2 the default printer
    bool bBackground; // with bitmaps and gradients
};

// The chart as the bytes of an enhanced metafile; empty when that failed. The size is in 0.01 mm.
std::vector<BYTE> RenderEmf(RBaseEnt& chart, const SIZE& size, const EmfOptions& options);
