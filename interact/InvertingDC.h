#pragma once

#include "core/RBaseEnt.h"

// The window that shows the chart, to draw on in inverted pixels: drawing the same again removes it. The
// picture stays as it is.
class CInvertingDC {
public:
    explicit CInvertingDC(const RBaseEnt& chart, HDC hDC = nullptr); // a given context, else the window's
    ~CInvertingDC();
    CInvertingDC(const CInvertingDC&) = delete;
    CInvertingDC& operator=(const CInvertingDC&) = delete;

    operator HDC() const { return m_hDC; } // null: there is nothing to draw on

private:
    HWND m_hWnd;
    HDC m_hDC;
    int m_nSaved = 0;
};

void DrawLine(HDC hDC, POINT from, POINT to);
