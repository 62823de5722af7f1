#include "plot/LineFrame.h"

#include "render/GdiCache.h"

#include <cmath>

namespace {

constexpr std::size_t kPointsPerRecord = 16000;

} // namespace

void CLinePath::MoveTo(POINT pt)
{
    Draw();
    m_points.push_back(pt);
}

void CLinePath::LineTo(POINT pt)
{
    if (m_points.size() == kPointsPerRecord) MoveTo(POINT(m_points.back()));
    if (!m_points.empty() && m_points.back().x != pt.x) m_nColumn = m_points.size();
    if (!m_pSeen)
        m_points.push_back(pt);
    else if (m_pSeen->Extend(m_points, pt))
        m_nColumn = m_points.size() - 1;
    if (m_bSolid && m_points.size() - m_nColumn == 5) ThinColumn();
}

// Of the three points between the first and the last one the middle one goes.
void CLinePath::ThinColumn()
{
    const auto inner = m_points.begin() + std::ptrdiff_t(m_nColumn) + 1;
    const auto [low, high] = std::minmax_element(inner, inner + 3, [](POINT a, POINT b) { return a.y < b.y; });
    for (auto point = inner; point != inner + 3; ++point)
        if (point != low && point != high) {
            m_points.erase(point);
            return;
        }
    m_points.erase(inner + 1); // all three at one place
}

void CLinePath::Draw()
{
    if (m_points.size() > 1 && !(m_pSeen && m_pSeen->Misses(m_points))) Polyline(m_hDC, m_points.data(), int(m_points.size()));
    m_points.clear();
    m_nColumn = 0;
}

LinePoints LineFrame::Trace(const PlotSubset& subset, bool bGaps, bool bStraight) const
{
    const AxisMap map = MapOf(subset.nSubset);
    const double widest = bGaps && m_chart.m_dGapThreshold < double(1.0e30f) ? m_chart.m_dGapThreshold : HUGE_VAL;
    LinePoints line;
    line.reserve(std::size_t(PointCount())); // growing takes more time than all the rest
    POINT last{-99999, -99999};
    double lastX = 0;
    Pair lastPlace{};
    bool broken = false, begun = false;
    for (int n = 0, count = PointCount(); n < count && !IsStopped(); ++n) {
        const DataPoint point = PointAt(subset, n);
        if (point.bMissing) {
            broken = true;
            continue;
        }
        const Pair place = map.ToPicture(point.values), fromPlace = std::exchange(lastPlace, place);
        const PlacedPoint placed = m_clamp.Place(place);
        const double fromX = std::exchange(lastX, point.values.x);
        if (IsThinned(placed.pt, last)) { // the line goes on from here
            broken = false;
            continue;
        }
        const bool joined = begun && !(broken && m_chart.m_bBreakAtNull) && !(std::abs(point.values.x - fromX) > widest);
        last = placed.pt;
        broken = false;
        begun = true;
        if (m_rim) {
            if (!std::isfinite(place.x) || !std::isfinite(place.y)) lastPlace = {double(placed.pt.x), double(placed.pt.y)};
            AddWithinRim(line, joined ? &fromPlace : nullptr, lastPlace, point, bGaps, bStraight);
            continue;
        }
        if (bStraight && joined && !(placed.bInside && line.back().bInside))
            for (const double part : CutsOf(fromPlace, place)) line.push_back({{m_clamp.Place(Between(fromPlace, place, part)).pt, false}, point, true});
        line.push_back({placed, point, joined});
    }
    return line;
}

void LineFrame::AddWithinRim(LinePoints& line, const Pair* pFrom, Pair to, const DataPoint& data, bool bEnds, bool bStraight) const
{
    const auto add = [&](Pair place, bool inside, bool joined) { line.push_back({{m_clamp.Place(place).pt, inside}, data, joined}); };
    const auto addOnRim = [&](Pair place) { add(place, false, true); };
    const bool inside = m_rim->Holds(to);
    if (!pFrom || !bStraight) {
        if (inside || !bEnds) add(inside ? to : m_rim->Nearest(to), inside, pFrom);
        return;
    }
    const Stretch seen = m_rim->PartWithin(*pFrom, to);
    if (seen.start > seen.end) {
        if (!bEnds) m_rim->Follow(*pFrom, to, addOnRim);
        return;
    }
    const auto cutAt = [&](double part) { // to the nearest unit, so that a short line keeps its slope
        const Pair place = Between(*pFrom, to, part);
        return Pair{std::round(place.x), std::round(place.y)};
    };
    const Pair entry = cutAt(seen.start), exit = inside ? to : cutAt(seen.end);
    if (seen.start > 0) bEnds ? add(entry, false, false) : m_rim->Follow(*pFrom, entry, addOnRim);
    add(exit, inside, true);
    if (!inside && !bEnds) m_rim->Follow(exit, to, addOnRim);
}

// A segment has the colour of the point at its end, or of the one at its start.
COLORREF LineFrame::SegmentColor(const PlotSubset& subset, const LinePoint& end) const
{
    if (!HasPointColors(subset.nSubset)) return subset.cr;
    const bool fromStart = m_chart.m_bSegmentColorFromStart && end.data.nPoint > 0;
    return m_chart.m_aPointColors.GetAt(fromStart ? m_chart.DataCell(subset.nSubset, end.data.nPoint - 1) : end.data.nCell);
}

void LineFrame::AddLines(CLinePath& path, const LinePoints& line, std::size_t nFirst, std::size_t nEnd, bool bSteps, POINT offset) const
{
    const auto at = [&](std::size_t n) { return POINT{line[n].pt.x + offset.x, line[n].pt.y + offset.y}; };
    for (std::size_t n = nFirst; n < nEnd; ++n) {
        if (!line[n].bJoined) {
            path.MoveTo(at(n));
            continue;
        }
        if (n == nFirst && n > 0) path.MoveTo(at(n - 1));
        if (bSteps) path.LineTo({at(n).x, at(n - 1).y});
        path.LineTo(at(n));
    }
}

void LineFrame::DrawLines(const PlotSubset& subset, const LinePoints& line, bool bSteps) const
{
    for (std::size_t first = 0; first < line.size();) {
        const COLORREF cr = SegmentColor(subset, line[first]);
        std::size_t end = first + 1;
        while (end < line.size() && SegmentColor(subset, line[end]) == cr) ++end;
        SelectCachedPen(m_chart, m_hDC, LineTypeOf(subset.nSubset), 0, cr);
        CLinePath path(m_hDC, &m_seen, LineTypePen(m_chart, LineTypeOf(subset.nSubset)).nStyle == PS_SOLID);
        AddLines(path, line, first, end, bSteps, {});
        first = end;
    }
}

void LineFrame::DrawLineShadow(const PlotSubset& subset, const LinePoints& line, bool bSteps, POINT offset) const
{
    SelectCachedPen(m_chart, m_hDC, LineTypeOf(subset.nSubset), 0, ShadowColor(int(subset.cr >> 24) / 2));
    CLinePath path(m_hDC, &m_seen);
    AddLines(path, line, 0, line.size(), bSteps, offset);
}

void LineFrame::DrawLonePoint(const PlotSubset& subset, POINT pt) const
{
    SelectCachedPen(m_chart, m_hDC, PS_SOLID, 1, subset.cr);
    SelectCachedBrush(m_chart, m_hDC, subset.cr);
    DrawSymbol(PointTypeOf(subset.nSubset), pt, LineSymbolSize());
}

// Monochrome lines are told apart by the symbols in the middle of their segments.
void LineFrame::DrawSymbolsOnLines(const PlotSubset& subset, const LinePoints& line, bool bSteps)
{
    SelectCachedPen(m_chart, m_hDC, PS_SOLID, std::max(m_chart.m_TextSizes.nThinLine, 1), subset.cr);
    SelectCachedBrush(m_chart, m_hDC, subset.cr);
    const HalfSize size = LineSymbolSize();
    for (std::size_t n = 1; n < line.size(); ++n) {
        const POINT from = line[n - 1].pt, to{line[n].pt.x, bSteps ? from.y : line[n].pt.y};
        const POINT middle{(from.x + to.x) / 2, (from.y + to.y) / 2};
        if (line[n].bJoined && TakeSymbolPlace(middle)) DrawSymbol(PointTypeOf(subset.nSubset), middle, size);
    }
}

// Below the line, in a colour that stands out against the area.
void LineFrame::DrawSymbolsInArea(const PlotSubset& subset, const LinePoints& line)
{
    const bool white = subset.cr == Rgb(255, 255, 255) || !m_chart.m_aSubsetHatch.IsEmpty();
    const COLORREF contrast = white ? Rgb(0, 0, 0) : Rgb(255, 255, 255);
    const HalfSize size = LineSymbolSize();
    BeginPass();
    SelectCachedPen(m_chart, m_hDC, PS_SOLID, std::max(m_chart.m_TextSizes.nThinLine, 1), contrast);
    SelectCachedBrush(m_chart, m_hDC, contrast);
    for (std::size_t n = 1; n < line.size(); ++n) {
        const POINT from = line[n - 1].pt, to = line[n].pt;
        const POINT middle{(from.x + to.x) / 2, (from.y + to.y) / 2};
        if (!TakeSymbolPlace(middle)) continue;
        const double slope = from.x == to.x ? 0 : double(to.y - from.y) / (to.x - from.x);
        const int aside = slope < -1 ? m_chart.m_TextSizes.nTextWidth : slope > 1 ? -m_chart.m_TextSizes.nTextWidth : 0;
        DrawSymbol(PointTypeOf(subset.nSubset), {middle.x + aside, middle.y + 2 * size.h}, size);
    }
}
