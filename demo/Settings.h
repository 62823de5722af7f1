/*
 * Wraps the property calls so that chart code can pass plain values, vectors and texts, with the
 * entry count taken from the vector.
 */
#pragma once

#include "include/cqplot.h"

#include <span>
#include <string>
#include <vector>

// Short forms of the property calls.

inline void Set(int hChart, unsigned nId, int nValue) { CQnset(hChart, nId, nValue); }
inline void Set(int hChart, unsigned nId, const wchar_t* pszText) { CQszsetW(hChart, nId, pszText); }

inline void SetNumber(int hChart, unsigned nId, double dValue) { CQvsetW(hChart, nId, &dValue, 1); } // CQP_d...
inline void SetFloat(int hChart, unsigned nId, float fValue) { CQvsetW(hChart, nId, &fValue, 1); }   // CQP_f...

template <class T> void SetList(int hChart, unsigned nId, const std::vector<T>& values)
{
    CQvsetW(hChart, nId, values.data(), int(values.size()));
}

inline void SetTexts(int hChart, unsigned nId, const std::vector<std::wstring>& texts)
{
    std::wstring joined;
    // The last text gets its tab too: {"a", "b"} becomes "a\tb\t", passed with a count of 2.
    for (const std::wstring& text : texts) joined += text + L'\t';
    CQvsetW(hChart, nId, joined.c_str(), int(texts.size()));
}

// Chart colours are opaque only with a full high byte.
constexpr COLORREF Color(int nRed, int nGreen, int nBlue)
{
    // Red is the lowest byte: Color(30, 70, 170) is 0xFFAA461E. Each part must be 0 to 255, or it
    // spills into its neighbour.
    return 0xFF000000u | COLORREF(nBlue) << 16 | COLORREF(nGreen) << 8 | COLORREF(nRed);
}
