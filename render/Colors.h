#pragma once

#include "core/RBaseEnt.h"

// Colours. GDI sees the alpha byte in render mode 2 only, for the GDI+ player.
inline COLORREF GdiColor(const RBaseEnt& chart, COLORREF cr)
{
    if (!chart.m_Render.IsGdiplus()) return cr & 0xFFFFFF;
    return cr >> 24 || !chart.m_ExportPass.bOpaqueColors ? cr : cr | 0xFF000000;
}

CPen     CreateChartPen(const RBaseEnt& chart, int nStyle, int nWidth, COLORREF cr); // style -1: draws nothing
CBrush   CreateChartSolidBrush(const RBaseEnt& chart, COLORREF cr);
CBrush   CreateChartHatchBrush(const RBaseEnt& chart, int nHatch, COLORREF cr);
void     SetCurrentTextColor(RBaseEnt& chart, HDC hDC, COLORREF cr);     // shadows follow this colour
void     SetAxisTextColors(RBaseEnt& chart, HDC hDC, COLORREF crAxis);   // on the desk
void     SetChartTextColor(const RBaseEnt& chart, HDC hDC, COLORREF cr); // for one text
void     SetChartBkColor(const RBaseEnt& chart, HDC hDC, COLORREF cr);
void     SetChartPixel(const RBaseEnt& chart, HDC hDC, int x, int y, COLORREF cr);
COLORREF GetNextSubsetColor(RBaseEnt& chart);

// Of a subset, slice or band. A list that is too short starts over.
inline COLORREF ColorAt(const NCDWordArray& colors, int n) { return colors.GetAt(colors.IsEmpty() ? n : n % colors.GetSize()); }
