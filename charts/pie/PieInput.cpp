#include "charts/pie/PieChart.h"
#include "charts/pie/PieSlices.h"
#include "core/Notifications.h"
#include "core/ScrollUse.h"
#include "include/cqplot.h"
#include "interact/HotSpots.h"
#include "interact/MouseMessages.h"
#include "interact/ScrollStep.h"

namespace {

// Other slices, their names, and slices pulled out need other room: the whole picture is laid out again.
void Redraw(PieChart& pie)
{
    pie.m_bUserChanged = 1;
    pie.ResetImage(0, 0, 0);
    RequestRepaint(pie);
}

void ToggleSlice(PieChart& pie, int nPoint)
{
    if (pie.m_nSliceMode.inForce == 1) {
        const int at = pie.m_aExplodedSlices.Find(unsigned(nPoint));
        if (at < 0)
            pie.m_aExplodedSlices.Add(unsigned(nPoint));
        else
            pie.m_aExplodedSlices.RemoveAt(at);
        return;
    }
    const int cell = pie.GetExplodeCell(nPoint);
    if (cell >= pie.m_YData.GetSize()) pie.m_YData.SetSize(pie.m_nSubsets * pie.m_nPoints); // a new pie has none
    pie.m_YData.SetAt(cell, std::abs(pie.m_YData.GetAt(cell)) < 1 ? 1.0 : 0.0);
}

void OnLButtonDblClk(PieChart& pie, UINT nFlags, POINT pt)
{
    const HotSpot hit = HitTest(pie, pt);
    if (!ActsOnMouse(pie) || !pie.m_nDoubleClickExplode || hit.nType != CQHS_POINT || hit.nData1 == kOtherSlice)
        return OnLButtonDblClk(static_cast<RBaseEnt&>(pie), nFlags, pt);
    ToggleSlice(pie, hit.nData1);
    Redraw(pie);
}

constexpr CMessageRow kMessages[] = {On<PieChart, OnLButtonDblClk>(WM_LBUTTONDBLCLK)};

} // namespace

const CMessageMap PieChart::messageMap{&RBaseEnt::messageMap, kMessages};

bool PieChart::GetScrollUse(int nBar, ScrollUse& use)
{
    if (nBar != SB_VERT || !m_Scroll.bSubsets) return false;
    use = {.nMax = m_nSubsets};
    return true;
}

// A thumb that is still held shows its place only.
void PieChart::ScrollTo(int nBar, int nPos, UINT nCode)
{
    if (nBar != SB_VERT || nCode == SB_THUMBTRACK || (nCode >= SB_ENDSCROLL && nCode != kWheelUp && nCode != kWheelDown)) return;
    m_Scroll.bBusy = 1;
    m_nSubsetScrollPos = nPos;
    Redraw(*this);
    if (!HostWindow(*this) && GetSafeHwnd()) UpdateWindow(GetSafeHwnd());
    m_Scroll.bBusy = 0;
}
