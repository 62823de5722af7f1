#pragma once

#include "render/Fonts.h"

#include <string>

// The labels of the grid, in one font. One that would lie on another text or be cut off is left out.
class GridLabels {
public:
    GridLabels(RBaseEnt& chart, HDC hDC, int nHeight, int nWidth);

    void SetColor(COLORREF cr); // 1: that of the graph
    int  Measure(const std::wstring& text) const;
    bool Write(POINT pt, UINT nAlign, const std::wstring& text);

private:
    bool IsFree(const RECT& rc) const;

    RBaseEnt& m_chart;
    const HDC m_hDC;
    const int m_nHeight, m_nWidth;
    CSelected<HFONT> m_font;
};
