#include "render/GdiCache.h"

#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"
#include "render/Colors.h"

#include <algorithm>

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

void Select(GdiCache& cache, HDC hDC, HGDIOBJ hObject)
{
    SelectObject(hDC, hObject);
    if (std::find(cache.aUsedBy.begin(), cache.aUsedBy.end(), hDC) == cache.aUsedBy.end()) cache.aUsedBy.push_back(hDC);
}

} // namespace

CGdiCacheUse::CGdiCacheUse(RBaseEnt& chart) : m_pChart(chart.m_GdiCache.hHollow ? nullptr : &chart)
{
    if (!m_pChart) return;
    const LOGBRUSH hollow{BS_HOLLOW, 0, 0};
    chart.m_GdiCache.hHollow = CreateBrushIndirect(&hollow);
}

// A metafile reuses the place of a deleted object only when it was not selected.
CGdiCacheUse::~CGdiCacheUse()
{
    if (!m_pChart) return;
    for (HDC hDC : m_pChart->m_GdiCache.aUsedBy) {
        if (!m_pChart->m_Picture.IsOpen(hDC)) continue;
        SelectObject(hDC, GetStockObject(BLACK_PEN));
        SelectObject(hDC, GetStockObject(WHITE_BRUSH));
    }
    m_pChart->m_GdiCache.DeleteObjects();
}

LinePen LineTypePen(const RBaseEnt& chart, int nLineType)
{
    const LineType type = FindLineType(nLineType);
    const int nBase = type.base == Base::Thick ? chart.m_TextSizes.nThickLine : type.base == Base::Thin ? chart.m_TextSizes.nThinLine : 1;
    const bool inPixels = chart.m_Render.bPixelLineWidths && chart.m_Picture.nLogicalWidth < chart.m_Render.nSmallWidth && !chart.m_Picture.bExportPass;
    return {type.nStyle, inPixels ? type.nMinimum : std::max(Scale(nBase, type.fFactor), type.nMinimum)};
}

// Points may have a colour each, and a process has room for so many pens and brushes.
template <class Map> static void EmptyWhenFull(RBaseEnt& chart, Map& map, int nStockObject)
{
    constexpr std::size_t kMostObjects = 250;
    if (map.size() < kMostObjects) return;
    for (HDC hDC : chart.m_GdiCache.aUsedBy)
        if (chart.m_Picture.IsOpen(hDC)) SelectObject(hDC, GetStockObject(nStockObject));
    for (const auto& [key, hObject] : map) DeleteObject(hObject);
    map.clear();
}

HPEN SelectCachedPen(RBaseEnt& chart, HDC hDC, int nLineType, int nWidth, COLORREF cr)
{
    EmptyWhenFull(chart, chart.m_GdiCache.Pens, BLACK_PEN);
    const LinePen pen = nWidth ? LinePen{nLineType, nWidth} : LineTypePen(chart, nLineType);
    const HPEN hPen = Find(chart.m_GdiCache.Pens, {pen.nStyle, pen.nWidth, GdiColor(chart, cr)},
                           [&] { return CreateChartPen(chart, pen.nStyle, pen.nWidth, cr).Detach(); });
    Select(chart.m_GdiCache, hDC, hPen);
    return hPen;
}

HBRUSH SelectCachedBrush(RBaseEnt& chart, HDC hDC, COLORREF cr)
{
    EmptyWhenFull(chart, chart.m_GdiCache.SolidBrushes, WHITE_BRUSH);
    const HBRUSH hBrush = Find(chart.m_GdiCache.SolidBrushes, GdiColor(chart, cr), [&] { return CreateChartSolidBrush(chart, cr).Detach(); });
    Select(chart.m_GdiCache, hDC, hBrush);
    return hBrush;
}

HBRUSH SelectCachedHatchBrush(RBaseEnt& chart, HDC hDC, COLORREF cr, int nHatch)
{
    EmptyWhenFull(chart, chart.m_GdiCache.HatchBrushes, WHITE_BRUSH);
    const HBRUSH hBrush =
        Find(chart.m_GdiCache.HatchBrushes, {cr, nHatch}, [&] { return CreateChartHatchBrush(chart, nHatch, cr).Detach(); });
    Select(chart.m_GdiCache, hDC, hBrush);
    return hBrush;
}
