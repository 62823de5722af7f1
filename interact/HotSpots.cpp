#include "interact/HotSpots.h"

#include "axes/AxisMap.h"
#include "axes/BaseGrph.h"
#include "core/Arithmetic.h"
#include "core/Export.h"

#include <cmath>

namespace {

bool Take(const HotSpot* found, HotSpot& hit)
{
    if (found) hit = *found;
    return found != nullptr;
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
    const AxisPos pos = FindAxisAt(chart, pt.y).value_or(AxisPos{});
    chart.m_nHotSpotAxis = chart.AxisNumber(pos);
    const bool right = !chart.m_aYScale[pos].bInUse, top = !chart.m_XScale.bInUse;
    const Pair values = AxisMap(chart, pos, {right, top}, chart.m_bRotated).ToValues(place);
    const auto inFull = [&](const AutoRange& range) { return chart.m_Render.bRescaleData ? std::pow(10.0, range.nLabelExponent) : 1.0; };
    chart.m_dHotSpotX = values.x * inFull(top ? chart.m_TXFound : chart.m_XFound);
    chart.m_dHotSpotY = values.y * inFull((right ? chart.m_aRYFound : chart.m_aYFound)[chart.m_nHotSpotAxis]);
    if (!top) chart.m_dHotSpotX = PointAtPlace(chart, chart.m_dHotSpotX);
}

} // namespace

bool ToLogical(const RBaseEnt& chart, POINT& pt)
{
    const RECT rc = chart.GetPictureRect();
    if (rc.right <= 0 || rc.bottom <= 0) return false;
    pt = {ToInt(double(pt.x) * chart.m_Picture.nLogicalWidth / rc.right), ToInt(double(pt.y) * chart.m_Picture.nLogicalHeight / rc.bottom)};
    return true;
}

POINT ToClient(const RBaseEnt& chart, POINT pt)
{
    const RECT rc = chart.GetPictureRect();
    return {ToInt(double(pt.x) * rc.right / chart.m_Picture.nLogicalWidth), ToInt(double(pt.y) * rc.bottom / chart.m_Picture.nLogicalHeight)};
}

RECT ToClient(const RBaseEnt& chart, const RECT& rc)
{
    const POINT from = ToClient(chart, POINT{rc.left, rc.top}), to = ToClient(chart, POINT{rc.right, rc.bottom});
    return {from.x, from.y, to.x, to.y};
}

const HotSpot& HitTest(RBaseEnt& chart, POINT pt)
{
    chart.m_HotSpots.LastHit.nType = CQHS_NONE;
    chart.GetHotSpot(pt);
    return chart.m_HotSpots.LastHit;
}

// X axes stand at the edges of the plot, separators within it.
const HotSpot* FindSeparator(const RBaseEnt& chart, POINT pt)
{
    if (!chart.m_Drag.bAllowSeparators || chart.m_bRotated) return nullptr;
    for (const HotSpot& spot : chart.m_HotSpots.aAxes) {
        const int middle = (spot.rcArea.top + spot.rcArea.bottom) / 2;
        if (spot.nType == CQHS_XAXIS && middle > chart.m_rcPlot.top + 1 && middle < chart.m_rcPlot.bottom - 1 && PtInRect(&spot.rcArea, pt)) return &spot;
    }
    return nullptr;
}

void SetCursorByCode(int nCode)
{
    static const LPCWSTR system[kSystemCursors] = {IDC_ARROW, IDC_IBEAM, IDC_WAIT, IDC_CROSS, IDC_UPARROW, IDC_SIZE, IDC_ICON, IDC_SIZENWSE, IDC_SIZENESW, IDC_SIZEWE, IDC_SIZENS};
    if (!nCode) return;
    SetCursor(nCode > 0 && nCode <= kSystemCursors ? LoadCursorW(nullptr, system[nCode - 1]) : HCURSOR(INT_PTR(nCode)));
}

// Titles lie on top. What belongs to the data answers next; other places in the plot leave that to legend and labels.
void RBaseEnt::GetHotSpot(POINT ptClient)
{
    POINT pt = ptClient;
    HotSpot& hit = m_HotSpots.LastHit;
    if (!ToLogical(*this, pt) || Take(m_HotSpots.aLabels.FindTop(pt), hit)) return;
    if (Take(m_HotSpots.aData.FindTop(pt), hit) && hit.nType >= CQHS_GRAPH && hit.nType <= CQHS_DATAPOINT) return;
    if (!Take(m_HotSpots.aLegend.FindFirst(pt), hit)) Take(m_HotSpots.aPointLabels.FindFirst(pt), hit);
}

// Axes lie below titles alone.
void BaseGrph::GetHotSpot(POINT ptClient)
{
    POINT pt = ptClient;
    HotSpot& hit = m_HotSpots.LastHit;
    if (!ToLogical(*this, pt)) return;
    const bool axis = !m_HotSpots.aLabels.FindTop(pt) && Take(m_HotSpots.aAxes.FindTop(pt), hit);
    if (!axis) RBaseEnt::GetHotSpot(ptClient);
    if (axis || hit.nType == CQHS_GRAPH) ComputeGraphLocation(*this, pt);
}

extern "C" int CQCALL CQgethotspot(int hChart, int x, int y)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) {
        HitTest(chart, {x, y});
        return 1;
    });
}
