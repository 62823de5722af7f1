#include "plot/PlotFrame.h"

#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/Colors.h"
#include "render/DrawingSpace.h"
#include "render/GdiCache.h"
#include "render/PointSymbols.h"

#include <algorithm>
#include <cmath>

namespace {

template <class List> bool Contains(const List& list, int n)
{
    return std::find(list.begin(), list.end(), n) != list.end();
}

bool Intersect(const RECT& a, const RECT& b)
{
    RECT common;
    return IntersectRect(&common, &a, &b);
}

} // namespace

RECT Around(POINT pt, HalfSize size)
{
    return {pt.x - size.w, pt.y - size.h, pt.x + size.w, pt.y + size.h};
}

PlotFrame::PlotFrame(BaseGrph& chart, const PlotCall& call, MonoColors mono)
    : m_chart(chart), m_call(call), m_hDC(chart.PlotDC()), m_look(chart.Look()), m_nAxis(int(chart.m_aAxesInUse.GetAt(int(call.pos)))),
      m_rcBand(chart.m_aYScale[call.pos].rcBand), m_aList(chart.m_aAxisDrawList[call.pos]), m_clamp(MakeClampBox(chart, call.pos)),
      m_mark(MarkSize()), m_cache(chart)
{
    chart.m_nSymbolSpacing = std::clamp(chart.m_nSymbolSpacing, 0, 9);
    m_nSymbolSpacing = ToInt(chart.m_Picture.nLogicalWidth * (0.21 - 0.02 * chart.m_nSymbolSpacing));
    if (!m_hDC) return;
    SetBkMode(m_hDC, TRANSPARENT);
    ChooseColors(mono);
    BeginPass();
}

bool PlotFrame::IsGraph() const
{
    return m_chart.IsType(CQO_GRAPH);
}

// ---- subsets

bool PlotFrame::IsComparison(int nSubset) const
{
    return Contains(m_chart.m_aAltMethodSubsets[m_nAxis], nSubset);
}

bool PlotFrame::IsDrawn(int nSubset) const
{
    if (m_chart.m_bHistogramMode && Contains(m_chart.m_aRYSubsets[0], nSubset)) return false;
    return m_chart.m_bComparisonAsNormal.inForce || IsComparison(nSubset) == m_call.bComparison;
}

std::vector<PlotSubset> PlotFrame::Subsets() const
{
    std::vector<PlotSubset> subsets;
    for (int n = 0; n < int(m_aColors.size()); ++n)
        if ((m_call.nListPos < 0 || n == m_call.nListPos) && IsDrawn(m_aList[n])) subsets.push_back({m_aList[n], n, m_aColors[n]});
    return subsets;
}

void PlotFrame::ChooseColors(MonoColors mono)
{
    const bool black = (mono == MonoColors::BlackByLineTypes && m_chart.m_aSubsetLineTypes.GetSize() >= m_chart.m_nSubsets) ||
                       (mono == MonoColors::BlackByPointTypes && m_chart.m_aSubsetPointTypes.GetSize() >= m_chart.m_nSubsets);
    for (int subset : m_aList) {
        if (m_look.nViewingStyle == 0)
            m_aColors.push_back(m_chart.m_aSubsetColors.GetAt(subset));
        else
            m_aColors.push_back(black ? InkColor() : GetNextSubsetColor(m_chart));
    }
}

bool PlotFrame::HasPointColors(int nSubset) const
{
    return !m_chart.m_aPointColors.IsEmpty() && (m_chart.m_aPointColorSubsets.IsEmpty() || m_chart.m_aPointColorSubsets.Contains(nSubset));
}

bool PlotFrame::HasPointTypes(int nSubset) const
{
    return !m_chart.m_aPointTypes.IsEmpty() && (m_chart.m_aPointTypeSubsets.IsEmpty() || m_chart.m_aPointTypeSubsets.Contains(nSubset));
}

bool PlotFrame::ShowsSymbolsOnLines() const
{
    return m_look.nViewingStyle == 2 && (m_chart.m_pSubsetsShown->GetSize() > 1 || m_chart.m_pSubsetsShown == &m_chart.m_aRandomSubsetsToGraph.user);
}

// ---- points

int PlotFrame::PointCount() const
{
    return m_chart.m_bHistogramMode ? m_chart.m_nHistogramBins : m_chart.m_pPointsShown->GetSize();
}

DataPoint PlotFrame::PointAt(const PlotSubset& subset, int n) const
{
    DataPoint point;
    if (m_chart.m_bHistogramMode) {
        point.nPoint = n;
        point.nCell = subset.nListPos * m_chart.m_nHistogramBins + n;
        point.values = {double(n + 1), m_chart.m_ZData.aFloats.GetAt(point.nCell)};
        return point;
    }
    point.nPoint = int(m_chart.m_pPointsShown->GetAt(n));
    point.nCell = m_chart.DataCell(subset.nSubset, point.nPoint);
    point.values = {double(n + 1), m_chart.m_YData.GetAt(point.nCell)};
    point.bMissing = m_chart.m_YData.IsMissing(point.values.y);
    if (!IsGraph()) {
        point.values.x = m_chart.m_XData.GetAt(point.nCell);
        point.bMissing |= m_chart.m_XData.IsMissing(point.values.x);
        point.bMissing |= m_chart.IsType(CQO_PGRAPH) && m_chart.m_nPolarMode % 2 == 1 && point.values.x < 0;
    } else if (m_chart.m_Picture.bPartialRedraw) { // its place in the whole window
        const NCUIntArray& window = *m_chart.m_pSavedPointsShown;
        const int place = point.nPoint - int(window.GetAt(0)) + 1;
        point.values.x = place;
        point.bMissing |= place < 0 || place > window.GetSize();
    }
    return point;
}

AxisMap PlotFrame::MapOf(int nSubset) const
{
    const auto isHorizontal = [](unsigned code) { return code >= 18 && code <= 20; };
    const NCUIntArray& methods = m_chart.m_aSubsetPlottingMethods;
    const bool rotated = m_chart.m_bRotated && (m_call.bComparison || std::any_of(methods.begin(), methods.end(), isHorizontal));
    return {m_chart, m_call.pos, FindScaleSides(m_chart, m_nAxis, nSubset), rotated};
}

bool PlotFrame::IsThinned(POINT pt, POINT ptLast) const
{
    const int nearest = m_chart.m_nPointThinning / 10;
    return std::abs(pt.x - ptLast.x) <= nearest && std::abs(pt.y - ptLast.y) <= nearest;
}

int PlotFrame::BaseLine(const AxisScale& scale) const
{
    if (!m_chart.m_abAreaFromZero[m_nAxis] || scale.bLog || scale.dMin >= 0) return m_rcBand.bottom;
    return scale.dMax <= 0 ? m_rcBand.top : ToInt(m_rcBand.bottom + scale.dMin * scale.dScale);
}

// ---- colours and sizes

bool PlotFrame::HasLineShadows() const
{
    return m_chart.m_Render.bDataShadowsOnLines && m_look.nViewingStyle == 0 && m_look.nDataShadows != 0;
}

COLORREF PlotFrame::InkColor() const
{
    return m_chart.m_Colors.crGraphBack & 0xFFFFFF ? Rgb(0, 0, 0) : Rgb(255, 255, 255);
}

HalfSize PlotFrame::SquareSize(int nSize) const
{
    HalfSize size;
    m_chart.ComputeSquareExtent(size.w, size.h, nSize);
    return size;
}

HalfSize PlotFrame::MarkSize() const
{
    HalfSize size;
    m_chart.ComputeSymbolSize(size.w, size.h, 0.003f);
    SnapSquareSizeToPixels(m_chart, size.w, size.h);
    return size;
}

HalfSize PlotFrame::SymbolSize(int nSize) const
{
    const double aspect = m_chart.m_Picture.fPixelAspect;
    HalfSize half = aspect <= 1.0 ? HalfSize{ToInt(nSize / aspect), nSize} : HalfSize{nSize, ToInt(nSize * aspect)};
    SnapSquareSizeToPixels(m_chart, half.w, half.h);
    return half;
}

HalfSize PlotFrame::LineSymbolSize() const
{
    return SymbolSize(Scale(m_chart.m_Picture.nLogicalWidth, m_chart.m_nPointSize == 0 ? 0.003f : m_chart.m_nPointSize == 2 ? 0.007f : 0.0045f));
}

POINT PlotFrame::LineShadowOffset() const
{
    const Picture& picture = m_chart.m_Picture;
    const int small = std::max(m_chart.m_TextSizes.nThinLine / 2, 1);
    if (picture.nLogicalWidth == picture.nOutputWidth) return {small, small};
    const HalfSize size = SquareSize(Scale(picture.nLogicalWidth, 0.004f));
    return {size.w, size.h};
}

COLORREF PlotFrame::SideColor(COLORREF cr) const
{
    return Rgb(Scale(GetRValue(cr), 0.75f), Scale(GetGValue(cr), 0.75f), Scale(GetBValue(cr), 0.75f), int(cr >> 24));
}

// Between the lines of a hatch the graph shows, or a colour of its own.
void PlotFrame::UseHatchBackground(bool bHatched)
{
    const COLORREF back = m_chart.m_crHatchBack;
    SetBkMode(m_hDC, bHatched && back != 1 ? OPAQUE : TRANSPARENT);
    if (bHatched && back != 1) SetChartBkColor(m_chart, m_hDC, back == COLORREF(-1) ? m_chart.m_Colors.crGraphBack : back);
}

void PlotFrame::SelectFill(const PlotSubset& subset)
{
    const NCUIntArray& hatches = m_chart.m_aSubsetHatch;
    const unsigned hatch = hatches.GetAt(subset.nSubset);
    if (!hatches.IsEmpty() && hatch <= HS_DIAGCROSS)
        SelectCachedHatchBrush(m_chart, m_hDC, subset.cr, int(hatch));
    else
        SelectCachedBrush(m_chart, m_hDC, subset.cr);
}

void PlotFrame::DrawSymbol(int nType, POINT pt, HalfSize size) const
{
    DrawPointSymbol(m_chart, nType, m_hDC, pt.x, pt.y, size.w, size.h, 0, true);
}

// ---- what points leave behind

void PlotFrame::BeginPass()
{
    m_rcLastHotSpot = m_rcLastOccupied = {0, 0, 1, 1};
    m_ptLastSymbol = {};
}

void PlotFrame::MarkPoint(POINT pt, COLORREF cr)
{
    SelectCachedPen(m_chart, m_hDC, PS_SOLID, 1, cr);
    SelectCachedBrush(m_chart, m_hDC, Rgb(0, 0, 0));
    DrawSymbol(3, pt, m_mark);
}

// Points that lie on each other share the hot spot of the first.
void PlotFrame::AddHotSpot(int nSubset, int nPoint, const RECT& rc, bool bMayOverlap)
{
    if (!m_chart.m_HotSpots.bDataPointsThisPass || m_chart.m_bHistogramMode || (!bMayOverlap && Intersect(rc, m_rcLastHotSpot))) return;
    HotSpot spot{{}, CQHS_DATAPOINT, nSubset, nPoint};
    if (!IntersectRect(&spot.rcArea, &rc, &m_rcBand)) return;
    m_chart.m_HotSpots.aData.Add(spot);
    m_rcLastHotSpot = rc;
}

void PlotFrame::AddHotSpots(int nSubset, int nPoint, const RECT* prc, int nSubsets)
{
    if (Intersect(*prc, m_rcLastHotSpot)) return;
    for (int n = 0; n < nSubsets; ++n) AddHotSpot(nSubset + n, nPoint, prc[n], true);
    m_rcLastHotSpot = *prc;
}

void PlotFrame::OccupySpace(const RECT& rc)
{
    RECT taken;
    if (Intersect(rc, m_rcLastOccupied) || !IntersectRect(&taken, &rc, &m_rcBand)) return;
    m_chart.m_aOccupiedRects.Add(taken);
    m_rcLastOccupied = rc;
}

// Boxes along a line, as far apart as a label is high or wide; a line too long for that takes none.
void PlotFrame::OccupySegment(POINT from, POINT to)
{
    const int dx = to.x - from.x, dy = to.y - from.y;
    if (dx == 0) return;
    const bool steep = std::abs(dx) <= std::abs(dy);
    const int length = steep ? std::abs(dy) : std::abs(dx);
    const int step = std::max(steep ? m_chart.m_TextSizes.nTextHeight / 2 : m_chart.m_TextSizes.nTextWidth, 1);
    if (step <= length / 500.0) return;
    const double slope = double(dy) / dx;
    const POINT start = (steep ? dy : dx) < 0 ? to : from;
    for (int n = 0; n < length; n += step)
        OccupySpace(Around(steep ? POINT{start.x + ToInt(n / slope), start.y + n} : POINT{start.x + n, start.y + ToInt(n * slope)}, m_mark));
}

bool PlotFrame::TakeSymbolPlace(POINT pt)
{
    if (std::abs(pt.x - m_ptLastSymbol.x) <= m_nSymbolSpacing && std::abs(pt.y - m_ptLastSymbol.y) <= m_nSymbolSpacing) return false;
    m_ptLastSymbol = pt;
    return true;
}
