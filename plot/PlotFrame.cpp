#include "plot/PlotFrame.h"

#include "axes/SortedLists.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "render/Colors.h"
#include "render/GdiCache.h"
#include "render/LineCutter.h"

#include <algorithm>
#include <cmath>
#include <map>

PlotFrame::PlotFrame(BaseGrph& chart, const PlotCall& call, MonoColors mono)
    : PointFrame(chart, chart.m_aYScale[call.pos].rcBand, chart.m_nSymbolSize, chart.m_nSymbolSpacing), m_chart(chart), m_call(call),
      m_nAxis(int(chart.m_aAxesInUse.GetAt(int(call.pos)))), m_aList(call.pSubsets ? *call.pSubsets : chart.m_aAxisDrawList[call.pos]), m_clamp(MakeClampBox(chart, call.pos)),
      m_rim(FindRim(chart))
{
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
    const int all = int(m_aColors.size()), first = std::max(m_call.nListPos, 0), end = m_call.nListPos < 0 ? all : std::min(first + 1, all);
    for (int n = first; n < end; ++n)
        if (IsDrawn(m_aList[n])) subsets.push_back({m_aList[n], n, m_aColors[n]});
    return subsets;
}

void PlotFrame::ChooseColors(MonoColors mono)
{
    const bool black = (mono == MonoColors::BlackByLineTypes && m_chart.m_aSubsetLineTypes.GetSize() >= m_chart.m_nSubsets) ||
                       (mono == MonoColors::BlackByPointTypes && m_chart.m_aSubsetPointTypes.GetSize() >= m_chart.m_nSubsets);
    m_aColors.resize(m_aList.size());
    if (!m_look.IsMonochrome()) {
        std::ranges::transform(m_aList, m_aColors.begin(), [&colors = m_chart.m_aSubsetColors](int subset) { return ColorAt(colors, subset); });
    } else if (black) {
        std::ranges::fill(m_aColors, InkColor());
    } else { // in the order of the legend, whatever is drawn first
        std::map<int, COLORREF> greys; // by subset: a host that was asked for a label may have changed their number
        for (const int subset : m_chart.m_aAxisDrawList[m_call.pos]) greys[subset] = GetNextSubsetColor(m_chart);
        std::ranges::transform(m_aList, m_aColors.begin(), [&](int subset) { return greys[subset]; });
    }
}

bool PlotFrame::ShowsSymbolsOnLines() const
{
    return m_look.HasSymbols() && (m_chart.m_pSubsetsShown->GetSize() > 1 || m_chart.m_pSubsetsShown == &m_chart.m_aRandomSubsetsToGraph.user);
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
        point.nCell = m_chart.m_pSubsetsShown->Find(unsigned(subset.nSubset)) * m_chart.m_nHistogramBins + n;
        point.values = {double(n + 1), m_chart.m_ZData.aFloats.GetAt(point.nCell)};
        return point;
    }
    point.nPoint = int(m_chart.m_pPointsShown->GetAt(n));
    point.nCell = m_chart.DataCell(subset.nSubset, point.nPoint);
    point.values = {double(n + 1), m_chart.m_YData.GetAt(point.nCell)};
    point.bMissing = m_chart.m_YData.IsMissing(point.values.y);
    if (!IsGraph()) {
        point.values.x = m_chart.m_XData.GetAt(point.nCell);
        point.bMissing |= !HasPlaceOnX(m_chart, subset.nSubset, point.values.x);
        point.bMissing |= m_chart.IsType(CQO_PGRAPH) && m_chart.IsSmith() && point.values.x < 0;
    } else if (m_chart.m_Picture.bPartialRedraw) { // its place in the whole window
        const NCUIntArray& window = *m_chart.m_pSavedPointsShown;
        const int place = point.nPoint - int(window.GetAt(0)) + 1;
        point.values.x = place;
        point.bMissing |= place < 0 || place > window.GetSize();
    }
    return point;
}

ScaleSides PlotFrame::SidesOf(int nSubset) const
{
    return m_chart.m_bHistogramMode ? ScaleSides{} : FindScaleSides(m_chart, m_nAxis, nSubset); // counts have one scale
}

AxisMap PlotFrame::MapOf(int nSubset) const
{
    return {m_chart, m_call.pos, SidesOf(nSubset), m_chart.m_bRotated != 0};
}

std::vector<double> PlotFrame::CutsOf(Pair from, Pair to) const
{
    const double dx = to.x - from.x, dy = to.y - from.y;
    if (m_chart.m_GraphAnnotations.bClampToBand || !std::isfinite(dx) || !std::isfinite(dy)) return {}; // lines run along the edges
    Stretch held;
    held.Limit(from.x, dx, m_clamp.dLeft, m_clamp.dRight);
    held.Limit(from.y, dy, m_clamp.dTop, m_clamp.dBottom);
    std::vector<double> parts;
    for (const double part : {held.start, held.end})
        if (held.start <= held.end && part > 0 && part < 1) parts.push_back(part);
    return parts;
}

bool PlotFrame::IsThinned(POINT pt, POINT ptLast) const
{
    const int nearest = m_chart.m_nPointThinning / 10;
    return std::abs(pt.x - ptLast.x) <= nearest && std::abs(pt.y - ptLast.y) <= nearest;
}

std::optional<POINT> PlotFrame::Pole() const
{
    const RECT& square = m_chart.m_Polar.rcSquare;
    if (!m_chart.IsType(CQO_PGRAPH)) return {};
    return POINT{(square.left + square.right) / 2, (square.top + square.bottom) / 2};
}

int PlotFrame::BaseLine(const AxisScale& scale) const
{
    if (!m_chart.m_abAreaFromZero[m_nAxis] || scale.bLog || scale.dMin >= 0) return m_rcBand.bottom;
    return scale.dMax <= 0 ? m_rcBand.top : ToInt(m_rcBand.bottom + scale.dMin * scale.dScale);
}

// ---- colours and sizes

bool PlotFrame::HasLineShadows() const
{
    return m_chart.m_Render.bDataShadowsOnLines && !m_look.IsMonochrome() && m_look.nDataShadows != 0;
}

HalfSize PlotFrame::SquareSize(int nSize) const
{
    HalfSize size;
    m_chart.ComputeSquareExtent(size.w, size.h, nSize);
    return size;
}

double PlotFrame::GroupWidth() const
{
    double& factor = m_chart.m_dBarWidthFactor;
    const bool top = !m_chart.m_XScale.bInUse;
    const double scale = (top ? m_chart.m_TXScale : m_chart.m_XScale).dScale;
    if (!IsGraph()) return scale * (factor == 0 ? m_chart.m_adHalfXStep[top] : factor);
    return factor == 0 ? scale / 1.375 : scale * (factor = std::clamp(factor, 0.25, 1.5));
}

double PlotFrame::FixedGroupWidth() const
{
    return m_chart.m_nMinBarWidth * (m_chart.m_Picture.nSizedWidth ? 2.25 : 1.0);
}

int PlotFrame::BarGradient() const
{
    const int sized = m_chart.m_Picture.nSizedWidth && m_chart.m_Picture.nOutputWidth > 2000 ? m_chart.m_Render.nOutputBarGradient : 0;
    return sized ? sized : m_chart.m_Render.nBarGradient;
}

HalfSize PlotFrame::LineSymbolSize() const
{
    return SymbolSize(Scale(m_chart.m_Picture.nLogicalWidth, m_chart.m_nPointSize == 0 ? 0.003f : m_chart.m_nPointSize == 2 ? 0.007f : 0.0045f));
}

POINT PlotFrame::LineShadowOffset() const
{
    const int size = std::max(m_chart.m_TextSizes.nThinLine / 2, 1);
    return {size, size};
}

COLORREF PlotFrame::SideColor(COLORREF cr) const
{
    return Rgb(Scale(GetRValue(cr), 0.75f), Scale(GetGValue(cr), 0.75f), Scale(GetBValue(cr), 0.75f), int(cr >> 24));
}

// Between the lines of a hatch the graph shows, or a colour of its own.
void PlotFrame::UseHatchBackground(bool bHatched)
{
    const COLORREF back = m_chart.m_crHatchBack;
    SetBkMode(m_hDC, bHatched && back != kNoFill ? OPAQUE : TRANSPARENT);
    if (bHatched && back != kNoFill) SetChartBkColor(m_chart, m_hDC, back == COLORREF(-1) ? m_chart.m_Colors.crGraphBack : back);
}

unsigned PlotFrame::HatchOf(const PlotSubset& subset) const
{
    const NCUIntArray& hatches = m_chart.m_aSubsetHatch;
    return hatches.IsEmpty() ? kSolid : hatches.GetAt(subset.nSubset);
}

// Behind a hatch without a ground it would fill the gaps.
bool PlotFrame::HasShadow(unsigned nHatch) const
{
    return m_look.nDataShadows && !(nHatch <= HS_DIAGCROSS && m_chart.m_crHatchBack == kNoFill);
}

void PlotFrame::SelectFill(const PlotSubset& subset)
{
    const unsigned hatch = HatchOf(subset);
    if (hatch <= HS_DIAGCROSS)
        SelectCachedHatchBrush(m_chart, m_hDC, subset.cr, int(hatch));
    else
        SelectCachedBrush(m_chart, m_hDC, subset.cr);
}

// ---- what points leave behind

void PlotFrame::AddHotSpot(int nSubset, int nPoint, const RECT& rc, bool bMayOverlap)
{
    if (!m_chart.m_bHistogramMode) PointFrame::AddHotSpot(nSubset, nPoint, rc, bMayOverlap);
}

void PlotFrame::AddHotSpots(int nSubset, int nPoint, const RECT* prc, int nSubsets)
{
    if (Intersect(*prc, m_rcLastHotSpot)) return;
    for (int n = 0; n < nSubsets; ++n) AddHotSpot(nSubset + n, nPoint, prc[n], true);
    m_rcLastHotSpot = *prc;
}
