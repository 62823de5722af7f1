#pragma once

#include "classlib/Gdi.h"

#include <string_view>

class RBaseEnt;
struct FontChoice;

// Measures texts in one font, in logical units, through GDI. Keeps the font selected: for many texts
// this is the fast way.
class TextRuler {
public:
    TextRuler(RBaseEnt& chart, int nHeight, int nWidth, const FontChoice& font);
    SIZE Measure(std::wstring_view text) const;
    int MeasureWidth(std::wstring_view text) const { return Measure(text).cx; }

private:
    HDC m_hDC;
    CSelect m_select;
};
