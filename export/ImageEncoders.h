#pragma once

#include "export/ChartBitmap.h"

// The bitmap as a PNG or JPEG file in memory; empty when that failed. Resolution 0: none is recorded.
std::vector<BYTE> EncodePng(const CRgbBitmap& bitmap, int nDpi);
std::vector<BYTE> EncodeJpeg(const CRgbBitmap& bitmap, int nDpi, int nQuality);
