#include "core/RBaseEnt.h"

#include "core/Arithmetic.h"

#include <algorithm>
#include <cmath>

namespace {

// Pens of the line types 0 to 35. nMinimum is the least width in a picture drawn in pixels, and the
// width in pixels that a small picture aims at.
enum class Base { One, Thin, Thick };

struct LineType {
    int   nStyle;
    Base  base;
    float fFactor;
    int   nMinimum;
};

constexpr LineType kThick[] = {
    {0, Base::Thick, 0.6f, 2}, {0, Base::Thick, 1.0f, 3}, {0, Base::Thick, 1.2f, 4},
    {0, Base::Thick, 2.0f, 5}, {0, Base::Thick, 3.0f, 6},
};

LineType FindLineType(int nLineType)
{
    switch (nLineType) {
    case 0:
    case 12: return {PS_SOLID, Base::Thin, 1.0f, 1};
    case 13: return {PS_SOLID, Base::Thin, 0.5f, 1};
    case 5: return kThick[1];
    case 6: return kThick[3];
    case 9: return kThick[0];
    case 10: return kThick[2];
    case 11: return kThick[4];
    }
    if (nLineType < 16 || nLineType > 35) return {nLineType, Base::One, 1.0f, 1};
    LineType dashed = kThick[(nLineType - 16) / 4]; // each width dashed, dotted, dash-dotted, dash-dot-dotted
    dashed.nStyle = PS_DASH + (nLineType - 16) % 4;
    return dashed;
}

template <class Map, class Make> auto Find(Map& map, const typename Map::key_type& key, Make make)
{
    const auto [it, bNew] = map.try_emplace(key);
    if (bNew) it->second = make();
    return it->second;
}

template <class Map> void DeleteAll(Map& map)
{
    for (auto& [key, hObject] : map) DeleteObject(hObject);
    map.clear();
}

void Select(GdiCache& cache, HDC hDC, HGDIOBJ hObject)
{
    SelectObject(hDC, hObject);
    if (std::find(cache.aUsedBy.begin(), cache.aUsedBy.end(), hDC) == cache.aUsedBy.end()) cache.aUsedBy.push_back(hDC);
}

} // namespace

CGdiCacheUse::CGdiCacheUse(RBaseEnt& chart) : m_pChart(chart.m_GdiCache.hHollow ? nullptr : &chart)
{
    if (m_pChart) m_pChart->ResetGdiCache();
}

CGdiCacheUse::~CGdiCacheUse()
{
    if (m_pChart) m_pChart->DeleteGdiCache();
}

void RBaseEnt::ResetGdiCache()
{
    DeleteGdiCache();
    const LOGBRUSH hollow{BS_HOLLOW, 0, 0};
    m_GdiCache.hHollow = CreateBrushIndirect(&hollow);
}

// A metafile reuses the place of a deleted object only when it was not selected.
void RBaseEnt::DeleteGdiCache()
{
    for (HDC hDC : m_GdiCache.aUsedBy) {
        if (!m_Picture.IsOpen(hDC)) continue;
        SelectObject(hDC, GetStockObject(BLACK_PEN));
        SelectObject(hDC, GetStockObject(WHITE_BRUSH));
    }
    m_GdiCache.aUsedBy.clear();
    if (m_GdiCache.hHollow) DeleteObject(std::exchange(m_GdiCache.hHollow, nullptr));
    DeleteAll(m_GdiCache.Pens);
    DeleteAll(m_GdiCache.SolidBrushes);
    DeleteAll(m_GdiCache.HatchBrushes);
}

LinePen RBaseEnt::LineTypePen(int nLineType) const
{
    const LineType type = FindLineType(nLineType);
    const int nBase = type.base == Base::Thick ? m_TextSizes.nThickLine : type.base == Base::Thin ? m_TextSizes.nThinLine : 1;
    int nWidth = Scale(nBase, type.fFactor);
    if (m_Render.bPixelLineWidths && m_Picture.nLogicalWidth < m_Render.nSmallWidth && !m_Picture.bExportPass) {
        const int wx = ToInt(m_Picture.UnitsPerPixelX() * type.nMinimum);
        const int wy = ToInt(m_Picture.UnitsPerPixelY() * type.nMinimum);
        nWidth = ToInt(std::sqrt(double(wx) * wy));
    }
    if (m_Picture.nLogicalWidth == m_Picture.nOutputWidth) nWidth = std::max(nWidth, type.nMinimum);
    return {type.nStyle, nWidth};
}

HPEN RBaseEnt::SelectCachedPen(HDC hDC, int nLineType, int nWidth, COLORREF cr)
{
    const LinePen pen = nWidth ? LinePen{nLineType, nWidth} : LineTypePen(nLineType);
    const HPEN hPen = Find(m_GdiCache.Pens, {pen.nStyle, pen.nWidth, GdiColor(cr)},
                           [&] { return CreateChartPen(pen.nStyle, pen.nWidth, cr).Detach(); });
    Select(m_GdiCache, hDC, hPen);
    return hPen;
}

HBRUSH RBaseEnt::SelectCachedBrush(HDC hDC, COLORREF cr)
{
    const HBRUSH hBrush = Find(m_GdiCache.SolidBrushes, GdiColor(cr), [&] { return CreateChartSolidBrush(cr).Detach(); });
    Select(m_GdiCache, hDC, hBrush);
    return hBrush;
}

HBRUSH RBaseEnt::SelectCachedHatchBrush(HDC hDC, COLORREF cr, int nHatch)
{
    const HBRUSH hBrush =
        Find(m_GdiCache.HatchBrushes, {cr, nHatch}, [&] { return CreateChartHatchBrush(nHatch, cr).Detach(); });
    Select(m_GdiCache, hDC, hBrush);
    return hBrush;
}
