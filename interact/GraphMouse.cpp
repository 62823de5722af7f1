#include "include/cqplot.h"
#include "interact/GraphDrags.h"
#include "interact/HotSpots.h"
#include "interact/MouseMessages.h"
#include "interact/PointText.h"

namespace {

bool CanZoom(const BaseGrph& chart)
{
    return !chart.m_bHistogramMode && (!chart.m_bRandomPointsToGraph.inForce || chart.m_Zoom.nStyle);
}

// A click on a data point takes the cursor there.
void TakeCursorTo(BaseGrph& chart, POINT pt)
{
    CursorState& cursor = chart.m_Cursor;
    if (!cursor.bFollowsMouse || cursor.nMode < kCursorLine || cursor.nMode > kCursorBox || chart.m_bHistogramMode || chart.m_bRandomPointsToGraph.inForce) return;
    const HotSpot hit = HitTest(chart, pt);
    if (hit.nType != CQHS_DATAPOINT || !chart.m_pSubsetsShown || !chart.m_pPointsShown) return;
    cursor.nSubsetIndex = std::max(chart.m_pSubsetsShown->Find(unsigned(hit.nData1)), 0);
    const int place = chart.m_pPointsShown->Find(unsigned(hit.nData2));
    cursor.nCurPoint = place < 0 ? 0 : chart.IsType(CQO_GRAPH) ? hit.nData2 : place;
    chart.DrawCursor(nullptr, 1);
}

void OnLButtonDown(BaseGrph& chart, UINT nFlags, POINT pt)
{
    if (chart.IsType(CQO_PGRAPH) && !ActsOnMouse(chart)) return; // the host doesn't hear of it either
    chart.m_Zoom.bLine = chart.m_Zoom.DrawsLine();
    if (ActsOnMouse(chart) && !StartTableDrag(chart, pt)) {
        if (StartAnnotationDrag(chart)) return;
        TakeCursorTo(chart, pt);
        if (StartSeparatorDrag(chart, pt)) return;
        if (chart.m_Zoom.nMode >= 1 && chart.m_Zoom.nMode <= 3 && CanZoom(chart)) chart.BeginZoom(nFlags, pt, false);
    }
    OnLButtonDown(static_cast<RBaseEnt&>(chart), nFlags, pt);
}

void OnMButtonDown(BaseGrph& chart, UINT nFlags, POINT pt)
{
    if (chart.m_Zoom.nMode >= 4 && chart.m_Zoom.nMode <= 6 && CanZoom(chart)) chart.BeginZoom(nFlags, pt, true);
    OnMButtonDown(static_cast<RBaseEnt&>(chart), nFlags, pt);
}

// Cursors that stand on pixels go where the mouse points.
void MoveCursorWithMouse(BaseGrph& chart, POINT pt)
{
    CursorState& cursor = chart.m_Cursor;
    if (chart.m_pDrag || cursor.nMode < kCursorLineAndRow) return;
    if (cursor.bFollowsMouse && cursor.nMode != kCursorColumn) cursor.nSubset = pt.y;
    if (cursor.bFollowsMouse && (cursor.nMode == kCursorMouseCross || cursor.nMode == kCursorColumn)) cursor.nPoint = pt.x;
    chart.DrawCursor(nullptr, 1);
}

void OnMouseMove(BaseGrph& chart, UINT nFlags, POINT pt)
{
    chart.m_Input.ptMouse = pt;
    if (MoveDrag(chart, nFlags, pt)) return;
    MoveCursorWithMouse(chart, pt);
    ShowPointText(chart, pt);
    if (!ShowDataHotSpot(chart, pt)) ShowPointerAt(chart, pt);
}

void OnLButtonDblClk(BaseGrph& chart, UINT nFlags, POINT pt)
{
    if (!ActsOnMouse(chart) || !OpenPointText(chart, pt)) OnLButtonDblClk(static_cast<RBaseEnt&>(chart), nFlags, pt);
}

constexpr CMessageRow kMessages[] = {
    On<BaseGrph, static_cast<void (*)(BaseGrph&, UINT, POINT)>(OnLButtonDown)>(WM_LBUTTONDOWN),
    On<BaseGrph, static_cast<void (*)(BaseGrph&, UINT, POINT)>(OnMButtonDown)>(WM_MBUTTONDOWN),
    On<BaseGrph, static_cast<void (*)(BaseGrph&, UINT, POINT)>(OnMouseMove)>(WM_MOUSEMOVE),
    On<BaseGrph, static_cast<void (*)(BaseGrph&, UINT, POINT)>(OnLButtonDblClk)>(WM_LBUTTONDBLCLK),
};

} // namespace

const CMessageMap BaseGrph::messageMap{&RBaseEnt::messageMap, kMessages};
