#include "core/RBaseEnt.h"

CPen RBaseEnt::CreateChartPen(int nStyle, int nWidth, COLORREF cr) const
{
    return nStyle == -1 ? CPen(CreatePen(PS_NULL, 1, cr & 0xFFFFFF)) : CPen(CreatePen(nStyle, nWidth, GdiColor(cr)));
}

CBrush RBaseEnt::CreateChartSolidBrush(COLORREF cr) const
{
    return CBrush(CreateSolidBrush(GdiColor(cr)));
}

CBrush RBaseEnt::CreateChartHatchBrush(int nHatch, COLORREF cr) const
{
    return CBrush(CreateHatchBrush(nHatch, GdiColor(cr)));
}

void RBaseEnt::SetCurrentTextColor(HDC hDC, COLORREF cr)
{
    m_Picture.crText = cr;
    SetChartTextColor(hDC, cr);
}

void RBaseEnt::SetChartTextColor(HDC hDC, COLORREF cr) const
{
    SetTextColor(hDC, GdiColor(cr));
}

void RBaseEnt::SetChartBkColor(HDC hDC, COLORREF cr) const
{
    SetBkColor(hDC, GdiColor(cr));
}

void RBaseEnt::SetChartPixel(HDC hDC, int x, int y, COLORREF cr) const
{
    SetPixel(hDC, x, y, GdiColor(cr));
}

// A monochrome chart starts its colours over and leaves out the one that would not be seen.
COLORREF RBaseEnt::GetNextSubsetColor()
{
    if (m_Look.inForce.nViewingStyle == 0) return m_aSubsetColors.GetAt(m_nSubsetColorIndex++);
    const int nColors = m_aSubsetMonoColors.GetSize();
    for (int i = 0; i < nColors; ++i) {
        const COLORREF cr = m_aSubsetMonoColors.GetAt(m_nSubsetColorIndex);
        if (++m_nSubsetColorIndex >= nColors) m_nSubsetColorIndex = 0;
        if (cr != m_Colors.crGraphBack) return cr;
    }
    return m_Colors.crGraphFore;
}
