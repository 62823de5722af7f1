#pragma once

#include "core/RBaseEnt.h"

#include <map>
#include <tuple>

// Fonts, and texts measured in them. Widths are in logical units.
CFont CreateChartFont(const RBaseEnt& chart, int nHeight, int nWidth, const FontChoice& font, int nEscapement = 0);
HDC   MeasureDC(RBaseEnt& chart);                              // fonts are selected here to take text extents
void  StopMeasuring(RBaseEnt& chart);                          // drops the fonts of the pass
int   MeasureTextWidth(RBaseEnt& chart, const TextFontSpec& spec);    // 0 for heights outside 1 to 1000
int   MeasureTextWidthGdi(RBaseEnt& chart, const TextFontSpec& spec); // the same, never through GDI+
void  FitFontToWidth(RBaseEnt& chart, int& nHeight, int& nWidth, int nMaxWidth, std::wstring_view text, int nExtraX, const FontChoice& font);

// Measures texts in one font through GDI. Keeps the font selected: for many texts this is the fast way.
class TextRuler {
public:
    TextRuler(RBaseEnt& chart, int nHeight, int nWidth, const FontChoice& font);
    SIZE Measure(std::wstring_view text) const;
    int MeasureWidth(std::wstring_view text) const { return Measure(text).cx; }

private:
    HDC m_hDC;
    CSelect m_select;
};

// For texts in several fonts: makes each font once, and puts back the one from before.
class CFontSwitch {
public:
    CFontSwitch(const RBaseEnt& chart, HDC hDC) : m_chart(chart), m_hDC(hDC), m_hBefore(SelectObject(hDC, GetStockObject(SYSTEM_FONT))) {}
    ~CFontSwitch() { SelectObject(m_hDC, m_hBefore); }
    CFontSwitch(const CFontSwitch&) = delete;
    CFontSwitch& operator=(const CFontSwitch&) = delete;

    void Select(int nHeight, int nWidth, const FontChoice& font, int nEscapement = 0);

private:
    const RBaseEnt& m_chart;
    HDC             m_hDC;
    HGDIOBJ         m_hBefore;
    std::map<std::tuple<int, int, int, int, std::wstring>, CFont> m_fonts; // by height, width, style, direction, face
};
