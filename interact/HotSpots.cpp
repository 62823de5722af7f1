#include "interact/HotSpots.h"

#include "axes/AxisMap.h"
#include "axes/BaseGrph.h"
#include "core/Arithmetic.h"
#include "core/Export.h"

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

// The axis under the point, and the values there as the axes show them.
void ComputeGraphLocation(BaseGrph& chart, POINT pt)
{
    const Pair place{double(pt.x), double(pt.y)};
    if (chart.IsType(CQO_PGRAPH)) {
        const Pair values = AxisMap(chart, AxisPos{0}, {}, false).ToValues(place);
        chart.m_nHotSpotAxis = 0;
        chart.m_dHotSpotX = values.x;
        chart.m_dHotSpotY = values.y;
        return;
    }
    AxisPos pos{0};
    for (int n = chart.PositionsInUse() - 1; n >= 0; --n) {
        const RECT& band = chart.m_aYScale[AxisPos{n}].rcBand;
        if (band.top <= pt.y && pt.y <= band.bottom) pos = AxisPos{n};
    }
    chart.m_nHotSpotAxis = chart.AxisNumber(pos);
    const bool right = !chart.m_aYScale[pos].bInUse, top = !chart.m_XScale.bInUse;
    const Pair values = AxisMap(chart, pos, {right, top}, chart.m_bRotated).ToValues(place);
    const auto inFull = [&](const AutoRange& range) { return chart.m_Render.bRescaleData ? std::pow(10.0, range.nLabelExponent) : 1.0; };
    chart.m_dHotSpotX = values.x * inFull(top ? chart.m_TXFound : chart.m_XFound);
    chart.m_dHotSpotY = values.y * inFull((right ? chart.m_aRYFound : chart.m_aYFound)[chart.m_nHotSpotAxis]);
    if (chart.IsType(CQO_GRAPH) && !top && chart.m_pPointsShown) chart.m_dHotSpotX += chart.m_pPointsShown->GetAt(0);
}

} // namespace

bool ToLogical(const RBaseEnt& chart, POINT& pt)
{
    const RECT rc = chart.GetChartRect();
    if (rc.right <= 0 || rc.bottom <= 0) return false;
    pt = {ToInt(double(pt.x) * chart.m_Picture.nLogicalWidth / rc.right), ToInt(double(pt.y) * chart.m_Picture.nLogicalHeight / rc.bottom)};
    return true;
}

void RBaseEnt::GetHotSpot(POINT pt)
{
    if (!ToLogical(*this, pt)) return;
    if (!FindHit(m_HotSpots.aLegend, pt, m_HotSpots.LastHit)) FindHit(m_HotSpots.aPointLabels, pt, m_HotSpots.LastHit);
}

// An annotation counts only where neither legend nor point labels lie.
void BaseGrph::GetHotSpot(POINT ptClient)
{
    POINT pt = ptClient;
    HotSpot& hit = m_HotSpots.LastHit;
    if (!ToLogical(*this, pt) || FindTopHit(m_HotSpots.aLabels, pt, hit)) return;
    if (FindTopHit(m_HotSpots.aAxes, pt, hit)) return ComputeGraphLocation(*this, pt);
    if (FindTopHit(m_HotSpots.aData, pt, hit)) {
        if (hit.nType == CQHS_GRAPH) return ComputeGraphLocation(*this, pt);
        if (hit.nType == CQHS_DATAPOINT || hit.nType == CQHS_TABLECELL) return;
    }
    RBaseEnt::GetHotSpot(ptClient);
}

extern "C" int CQCALL CQgethotspot(int hChart, int x, int y)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        chart.m_HotSpots.LastHit.nType = CQHS_NONE;
        chart.GetHotSpot({x, y});
        return 1;
    });
}
