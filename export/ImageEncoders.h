#pragma once

#include "export/ChartBitmap.h"

// The bitmap as a PNG or JPEG file in memory; empty when that failed. Resolution 0: none is recorded.
std::vector<BYTE> EncodePng(const CChartBitmap& bitmap, int nDpi);
std::vector<BYTE> EncodeJpeg(const CChartBitmap& bitmap, int nDpi, int nQuality);
