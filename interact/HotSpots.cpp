#include "axes/BaseGrph.h"
#include "core/Arithmetic.h"
#include "core/Export.h"
#include "plot/AxisMap.h"

#include <algorithm>
#include <cmath>
#include <ranges>

namespace {

// A record of a region has its handle in left, and 1, 2, 3 in the other edges.
bool IsHit(const HotSpot& spot, POINT pt)
{
    const RECT& rc = spot.rcArea;
    if (rc.top == 1 && rc.right == 2 && rc.bottom == 3) return PtInRegion(HRGN(INT_PTR(rc.left)), pt.x, pt.y);
    return PtInRect(&rc, pt);
}

template <class Spots> bool FindHit(const Spots& spots, POINT pt, HotSpot& hit)
{
    const auto found = std::ranges::find_if(spots, [&](const HotSpot& spot) { return IsHit(spot, pt); });
    if (found == std::ranges::end(spots)) return false;
    hit = *found;
    return true;
}

// What was drawn last lies on top.
template <class Spots> bool FindTopHit(const Spots& spots, POINT pt, HotSpot& hit)
{
    return FindHit(std::ranges::reverse_view(std::ranges::subrange(spots.begin(), spots.end())), pt, hit);
}

} // namespace

bool RBaseEnt::ToLogical(POINT& pt) const
{
    const RECT rc = GetChartRect();
    if (rc.right <= 0 || rc.bottom <= 0) return false;
    pt = {ToInt(double(pt.x) * m_Picture.nLogicalWidth / rc.right), ToInt(double(pt.y) * m_Picture.nLogicalHeight / rc.bottom)};
    return true;
}

void RBaseEnt::GetHotSpot(POINT pt)
{
    if (!ToLogical(pt)) return;
    if (!FindHit(m_HotSpots.aLegend, pt, m_HotSpots.LastHit)) FindHit(m_HotSpots.aPointLabels, pt, m_HotSpots.LastHit);
}

// An annotation counts only where neither legend nor point labels lie.
void BaseGrph::GetHotSpot(POINT ptClient)
{
    POINT pt = ptClient;
    HotSpot& hit = m_HotSpots.LastHit;
    if (!ToLogical(pt) || FindTopHit(m_HotSpots.aLabels, pt, hit)) return;
    if (FindTopHit(m_HotSpots.aAxes, pt, hit)) return ComputeGraphLocation(pt);
    if (FindTopHit(m_HotSpots.aData, pt, hit)) {
        if (hit.nType == CQHS_GRAPH) return ComputeGraphLocation(pt);
        if (hit.nType == CQHS_DATAPOINT || hit.nType == CQHS_TABLECELL) return;
    }
    RBaseEnt::GetHotSpot(ptClient);
}

// The axis under the point, and the values there as the axes show them.
void BaseGrph::ComputeGraphLocation(POINT pt)
{
    const Pair place{double(pt.x), double(pt.y)};
    if (IsType(CQO_PGRAPH)) {
        const Pair values = AxisMap(*this, AxisPos{0}, {}, false).ToValues(place);
        m_nHotSpotAxis = 0;
        m_dHotSpotX = values.x;
        m_dHotSpotY = values.y;
        return;
    }
    AxisPos pos{0};
    for (int n = PositionsInUse() - 1; n >= 0; --n) {
        const RECT& band = m_aYScale[AxisPos{n}].rcBand;
        if (band.top <= pt.y && pt.y <= band.bottom) pos = AxisPos{n};
    }
    m_nHotSpotAxis = AxisNumber(pos);
    const bool right = !m_aYScale[pos].bInUse, top = !m_XScale.bInUse;
    const Pair values = AxisMap(*this, pos, {right, top}, m_bRotated).ToValues(place);
    const auto inFull = [&](const AutoRange& range) { return m_Render.bRescaleData ? std::pow(10.0, range.nLabelExponent) : 1.0; };
    m_dHotSpotX = values.x * inFull(top ? m_TXFound : m_XFound);
    m_dHotSpotY = values.y * inFull((right ? m_aRYFound : m_aYFound)[m_nHotSpotAxis]);
    if (IsType(CQO_GRAPH) && !top && m_pPointsShown) m_dHotSpotX += m_pPointsShown->GetAt(0);
}

extern "C" int CQCALL CQgethotspot(int hChart, int x, int y)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        chart.m_HotSpots.LastHit.nType = CQHS_NONE;
        chart.GetHotSpot({x, y});
        return 1;
    });
}
