#pragma once

#include <algorithm>

// Bounds of settings, wherever they come from: the value to keep for a new one and the old.
constexpr int LimitPrintDpi(int nValue, int)
{
    return nValue >= 0 && nValue <= 600 ? nValue : 300; // 0 the printer's own
}
constexpr int LimitExportDpi(int nValue, int)
{
    return nValue < 1 ? 0 : nValue >= 50 && nValue <= 600 ? nValue : 300;
}
constexpr int LimitClipMargin(int nValue, int)
{
    return std::clamp(nValue, 0, 2000000000);
}
constexpr int LimitSymbolPixels(int nValue, int nOld)
{
    return nValue >= 0 && nValue < 4 ? nValue : nOld;
}
constexpr int LimitPolarMode(int nValue, int)
{
    return nValue >= 0 && nValue < 4 ? nValue : 1;
}
constexpr int LimitExponent(int nValue, int) // power of ten of an axis
{
    return nValue >= -330 && nValue <= 330 ? nValue : 0;
}
