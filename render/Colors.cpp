#include "render/Colors.h"

#include "core/RBaseEnt.h"

CPen CreateChartPen(const RBaseEnt& chart, int nStyle, int nWidth, COLORREF cr)
{
    return nStyle == -1 ? CPen(CreatePen(PS_NULL, 1, cr & 0xFFFFFF)) : CPen(CreatePen(nStyle, nWidth, GdiColor(chart, cr)));
}

CBrush CreateChartSolidBrush(const RBaseEnt& chart, COLORREF cr)
{
    return CBrush(CreateSolidBrush(GdiColor(chart, cr)));
}

CBrush CreateChartHatchBrush(const RBaseEnt& chart, int nHatch, COLORREF cr)
{
    return CBrush(CreateHatchBrush(nHatch, GdiColor(chart, cr)));
}

void SetCurrentTextColor(RBaseEnt& chart, HDC hDC, COLORREF cr)
{
    chart.m_Picture.crText = cr;
    SetChartTextColor(chart, hDC, cr);
}

void SetAxisTextColors(RBaseEnt& chart, HDC hDC, COLORREF crAxis)
{
    SetCurrentTextColor(chart, hDC, ColorOr(crAxis, chart.m_Colors.crDeskFore));
    SetChartBkColor(chart, hDC, chart.m_Colors.crDeskBack);
}

void SetChartTextColor(const RBaseEnt& chart, HDC hDC, COLORREF cr)
{
    SetTextColor(hDC, GdiColor(chart, cr));
}

void SetChartBkColor(const RBaseEnt& chart, HDC hDC, COLORREF cr)
{
    SetBkColor(hDC, GdiColor(chart, cr));
}

void SetChartPixel(const RBaseEnt& chart, HDC hDC, int x, int y, COLORREF cr)
{
    SetPixel(hDC, x, y, GdiColor(chart, cr));
}

// A monochrome chart starts its colours over and leaves out the one that would not be seen.
COLORREF GetNextSubsetColor(RBaseEnt& chart)
{
    if (!chart.m_Look.inForce.IsMonochrome()) return ColorAt(chart.m_aSubsetColors, chart.m_nSubsetColorIndex++);
    const int nColors = chart.m_aSubsetMonoColors.GetSize();
    for (int i = 0; i < nColors; ++i) {
        const COLORREF cr = chart.m_aSubsetMonoColors.GetAt(chart.m_nSubsetColorIndex);
        if (++chart.m_nSubsetColorIndex >= nColors) chart.m_nSubsetColorIndex = 0;
        if (cr != chart.m_Colors.crGraphBack) return cr;
    }
    return chart.m_Colors.crGraphFore;
}
