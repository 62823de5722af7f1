#include "plot/PointFrame.h"

#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/PointSymbols.h"
#include "render/SymbolSize.h"

#include <algorithm>
#include <array>

namespace {

int& Limit(int& nSetting, int nMost)
{
    return nSetting = std::clamp(nSetting, 0, nMost);
}

HalfSize FindMarkSize(const RBaseEnt& chart, int nSymbolSize)
{
    const SIZE size = FindSymbolSize(chart, nSymbolSize, 0.003f);
    return {int(size.cx), int(size.cy)};
}

} // namespace

SeenArea FindSeenArea(const RBaseEnt& chart, const RECT& rcBand)
{
    const Picture& picture = chart.m_Picture;
    const bool clipped = !chart.m_Render.bNoPlotClip && !chart.m_Render.bNoPlotClipThisPass;
    return {clipped ? rcBand : RECT{0, 0, picture.nLogicalWidth, picture.nLogicalHeight}, std::max(chart.m_TextSizes.nTextHeight, picture.nLogicalWidth / 50)};
}

PointFrame::PointFrame(RBaseEnt& chart, const RECT& rcBand, int& nSymbolSize, int& nSymbolSpacing)
    : m_hDC(chart.PlotDC()), m_look(chart.Look()), m_rcBand(rcBand), m_seen(FindSeenArea(chart, rcBand)), m_mark(FindMarkSize(chart, Limit(nSymbolSize, 2))), m_owner(chart), m_cache(chart),
      m_nSymbolSpacing(ToInt(chart.m_Picture.nLogicalWidth * (0.21 - 0.02 * Limit(nSymbolSpacing, 9))))
{
}

bool Intersect(const RECT& a, const RECT& b)
{
    RECT common;
    return IntersectRect(&common, &a, &b);
}

RECT Around(POINT pt, HalfSize size)
{
    return {pt.x - size.w, pt.y - size.h, pt.x + size.w, pt.y + size.h};
}

bool PointFrame::HasPointColors(int nSubset) const
{
    return !m_owner.m_aPointColors.IsEmpty() && (m_owner.m_aPointColorSubsets.IsEmpty() || m_owner.m_aPointColorSubsets.Contains(nSubset));
}

bool PointFrame::HasPointTypes(int nSubset) const
{
    return !m_owner.m_aPointTypes.IsEmpty() && (m_owner.m_aPointTypeSubsets.IsEmpty() || m_owner.m_aPointTypeSubsets.Contains(nSubset));
}

// ---- sizes and colours

COLORREF PointFrame::InkColor() const
{
    return m_owner.m_Colors.crGraphBack & 0xFFFFFF ? Rgb(0, 0, 0) : Rgb(255, 255, 255);
}

HalfSize PointFrame::SymbolSize(int nSize) const
{
    const double aspect = m_owner.m_Picture.fPixelAspect;
    return aspect <= 1.0 ? HalfSize{ToInt(nSize / aspect), nSize} : HalfSize{nSize, ToInt(nSize * aspect)};
}

void PointFrame::DrawSymbol(int nType, POINT pt, HalfSize size) const
{
    const RECT rc = Around(pt, size);
    if (m_seen.Misses(std::array{POINT{rc.left, rc.top}, POINT{rc.right, rc.bottom}})) return;
    DrawPointSymbol(m_owner, nType, m_hDC, pt.x, pt.y, size.w, size.h, 0);
}

// ---- what points leave behind

void PointFrame::BeginPass()
{
    m_rcLastHotSpot = m_rcLastOccupied = {0, 0, 1, 1};
    m_ptLastSymbol = {};
}

void PointFrame::MarkPoint(POINT pt, COLORREF cr)
{
    SelectCachedPen(m_owner, m_hDC, PS_SOLID, 1, cr);
    SelectCachedBrush(m_owner, m_hDC, Rgb(0, 0, 0));
    DrawSymbol(3, pt, m_mark);
}

// Points that lie on each other share the hot spot of the first.
void PointFrame::AddHotSpot(int nSubset, int nPoint, const RECT& rc, bool bMayOverlap)
{
    if (!m_owner.m_HotSpots.bDataPointsThisPass || (!bMayOverlap && Intersect(rc, m_rcLastHotSpot))) return;
    HotSpot spot{{}, CQHS_DATAPOINT, nSubset, nPoint};
    if (!IntersectRect(&spot.rcArea, &rc, &m_rcBand)) return;
    m_owner.m_HotSpots.aData.Add(spot);
    m_rcLastHotSpot = rc;
}

void PointFrame::OccupySpace(const RECT& rc)
{
    RECT taken;
    if (Intersect(rc, m_rcLastOccupied) || !IntersectRect(&taken, &rc, &m_rcBand)) return;
    m_owner.m_aOccupiedRects.Add(taken);
    m_rcLastOccupied = rc;
}

// Boxes along a line, as far apart as a label is high or wide; a line too long for that takes none.
void PointFrame::OccupySegment(POINT from, POINT to)
{
    const int dx = to.x - from.x, dy = to.y - from.y;
    if (dx == 0) return;
    const bool steep = std::abs(dx) <= std::abs(dy);
    const int length = steep ? std::abs(dy) : std::abs(dx);
    const int step = std::max(steep ? m_owner.m_TextSizes.nTextHeight / 2 : m_owner.m_TextSizes.nTextWidth, 1);
    if (step <= length / 500.0) return;
    const double slope = double(dy) / dx;
    const POINT start = (steep ? dy : dx) < 0 ? to : from;
    for (int n = 0; n < length; n += step)
        OccupySpace(Around(steep ? POINT{start.x + ToInt(n / slope), start.y + n} : POINT{start.x + n, start.y + ToInt(n * slope)}, m_mark));
}

bool PointFrame::TakeSymbolPlace(POINT pt)
{
    if (std::abs(pt.x - m_ptLastSymbol.x) <= m_nSymbolSpacing && std::abs(pt.y - m_ptLastSymbol.y) <= m_nSymbolSpacing) return false;
    m_ptLastSymbol = pt;
    return true;
}
