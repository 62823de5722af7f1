#include "axes/AxisPens.h"

#include "render/GdiCache.h"

enum GridStyle { kThick = 1, kDotted, kDashed, kOnePixel, kThin };

LinePen GridPen(const TextSizes& sizes, int nStyle, LinePen other)
{
    switch (nStyle) {
    case kThick: return {PS_SOLID, sizes.nThickLine};
    case kDotted: return {PS_DOT, 1};
    case kDashed: return {PS_DASH, 1};
    case kOnePixel: return {PS_SOLID, 1};
    case kThin: return {PS_SOLID, sizes.nThinLine};
    }
    return other;
}

LinePen GridLinePen(const BaseGrph& chart)
{
    return GridPen(chart.m_TextSizes, chart.m_nGridStyle, {PS_SOLID, chart.m_TextSizes.nThinLine});
}

AxisPens::AxisPens(BaseGrph& chart, HDC hDC) : m_cache(chart), m_chart(chart), m_hDC(hDC)
{
    const TextSizes& sizes = chart.m_TextSizes;
    const LinePen thin{PS_SOLID, sizes.nThinLine};
    const bool ownColor = chart.m_crMinorGrid != kUsualColor;
    const COLORREF cr = chart.m_Colors.crGraphFore, crMinor = ownColor ? chart.m_crMinorGrid : cr;

    const LinePen grid = GridLinePen(chart);
    const LinePen minor = GridPen(sizes, chart.m_nMinorGridStyle, grid);
    const LinePen minorTick = ownColor ? GridPen(sizes, chart.m_nMinorGridStyle, thin) : grid;
    m_aLooks[Grid] = {grid, cr};
    m_aLooks[Tick] = {{PS_SOLID, grid.nWidth}, cr};
    m_aLooks[MinorGrid] = {minor, crMinor};
    m_aLooks[MinorTick] = {{PS_SOLID, minorTick.nWidth}, crMinor};
}

void AxisPens::Select(Pen pen)
{
    if (m_nSelected == pen) return;
    m_nSelected = pen;
    SelectCachedPen(m_chart, m_hDC, m_aLooks[pen].pen.nStyle, m_aLooks[pen].pen.nWidth, m_aLooks[pen].cr);
}
