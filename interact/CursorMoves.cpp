#include "axes/AxisMap.h"
#include "axes/ScrollRanges.h"
#include "core/Notifications.h"
#include "include/cqplot.h"
#include "interact/DataCursor.h"
#include "interact/ScrollStep.h"

#include <algorithm>
#include <cmath>

namespace {

// Point and subset that the cursor counts stand for.
class CursorPlace {
public:
    explicit CursorPlace(BaseGrph& chart) : m_chart(chart), m_cursor(chart.m_Cursor) {}

    bool CountsAllPoints() const { return m_chart.IsType(CQO_GRAPH); }
    int  Points() const { return CountsAllPoints() ? m_chart.m_nPoints : m_chart.m_pPointsShown->GetSize(); }
    int  Subsets() const { return m_chart.m_pSubsetsShown->GetSize(); }
    int  Point() const { return CountsAllPoints() ? m_cursor.nCurPoint : int(m_chart.m_pPointsShown->GetAt(m_cursor.nCurPoint)); }
    int  Subset() const { return int(m_chart.m_pSubsetsShown->GetAt(m_cursor.nSubsetIndex)); }

    // One vertical line serves all subsets: the first with a value there is the cursor's.
    bool IsMissing()
    {
        if (m_cursor.nMode >= kCursorMouseCross) return false;
        if (m_cursor.nMode != kCursorLine && m_cursor.nMode != kCursorLineAndRow) return IsMissing(Subset());
        for (int n = 0; n < Subsets(); ++n) {
            if (IsMissing(int(m_chart.m_pSubsetsShown->GetAt(n)))) continue;
            m_cursor.nSubsetIndex = n;
            return false;
        }
        return true;
    }

private:
    bool IsMissing(int nSubset) const
    {
        const int cell = m_chart.DataCell(nSubset, Point());
        if (m_chart.m_YData.IsMissing(m_chart.m_YData.GetAt(cell))) return true;
        return !CountsAllPoints() && !HasPlaceOnX(m_chart, nSubset, m_chart.m_XData.GetAt(cell));
    }

    BaseGrph& m_chart;
    CursorState& m_cursor;
};

int Wrapped(int n, int count)
{
    return n < 0 ? count - 1 : n >= count ? 0 : n;
}

// What the host reads as the cursor's subset and point.
void TellPlace(BaseGrph& chart)
{
    CursorState& cursor = chart.m_Cursor;
    const CursorPlace place(chart);
    const POINT mouse = chart.m_Input.ptMouse;
    if (cursor.nMode <= kCursorLineAndRow) cursor.nPoint = place.Point();
    if (cursor.nMode <= kCursorBox) cursor.nSubset = place.Subset();
    if (!cursor.bFollowsMouse) return;
    if (cursor.nMode == kCursorLineAndRow || cursor.nMode == kCursorMouseCross) cursor.nSubset = mouse.y;
    if (cursor.nMode == kCursorMouseCross) cursor.nPoint = mouse.x;
}

// Turns to the page of points that holds the cursor.
void ShowPageOfCursor(BaseGrph& chart)
{
    if (!chart.m_Scroll.bPoints || !chart.IsType(CQO_GRAPH) || chart.m_Cursor.nMode > kCursorLineAndRow || chart.m_pPointsShown->IsEmpty()) return;
    const int page = chart.m_nPointsToGraph.inForce, step = chart.m_Scroll.nPointsPerStep, point = chart.m_Cursor.nCurPoint;
    const int first = FirstPointShown(chart), last = int(chart.m_pPointsShown->GetAt(chart.m_pPointsShown->GetSize() - 1));
    if (point > last)
        Scroll(chart, SB_HORZ, SB_THUMBPOSITION, PositionOfPoint(chart, point - page + 2 * step));
    else if (point < first)
        Scroll(chart, SB_HORZ, SB_THUMBPOSITION, PositionOfPoint(chart, point + 1));
}

// Moves the zoomed X range until it shows the point of the cursor.
void ShowCursorInZoom(BaseGrph& chart)
{
    const CursorState& cursor = chart.m_Cursor;
    if (cursor.nMode > kCursorLineAndRow || !MovesZoom(chart, SB_HORZ)) return;
    const int subset = cursor.nMode == kCursorLineAndRow ? 0 : cursor.nSubset;
    const ScaleSides sides = FindScaleSides(chart, 0, subset);
    const double value = chart.m_XData.GetAt(chart.DataCell(subset, cursor.nPoint));
    const double x = (sides.bTopX ? chart.m_TXScale : chart.m_XScale).bLog ? std::log10(value) : value;
    if (const int position = PositionOfX(chart, sides.bTopX, x); position >= 0) Scroll(chart, SB_HORZ, SB_THUMBPOSITION, position);
}

} // namespace

void StepCursor(BaseGrph& chart, int nCommand)
{
    CursorState& cursor = chart.m_Cursor;
    CursorPlace place(chart);
    const int points = place.Points(), subsets = place.Subsets(), before = cursor.nCurPoint;
    if (chart.m_bRotated && nCommand >= kFirstPoint && nCommand <= kFiveSubsetsBack) nCommand = (nCommand + 6) % 12;
    const int shown = chart.m_nPointsToGraph.inForce;
    const int page = chart.IsType(CQO_GRAPH) && shown > 0 ? std::min(cursor.nPageSize, shown) : cursor.nPageSize;

    int pointStep = 0, subsetStep = 0; // how the search goes on past missing values
    int &point = cursor.nCurPoint, &index = cursor.nSubsetIndex;
    switch (nCommand) {
    case kFirstPoint: point = 0, pointStep = 1; break;
    case kLastPoint: point = points - 1, pointStep = -1; break;
    case kNextPoint: ++point, pointStep = 1; break;
    case kNextPage: point += page, pointStep = 1; break;
    case kPreviousPoint: --point, pointStep = -1; break;
    case kPreviousPage: point -= page, pointStep = -1; break;
    case kFirstSubset: index = 0, subsetStep = 1; break;
    case kLastSubset: index = subsets - 1, subsetStep = -1; break;
    case kNextSubset: ++index, subsetStep = 1; break;
    case kFiveSubsetsOn: index += 5, subsetStep = 1; break;
    case kPreviousSubset: --index, subsetStep = -1; break;
    case kFiveSubsetsBack: index -= 5, subsetStep = -1; break;
    }
    point = std::clamp(point, 0, points - 1);
    index = Wrapped(index, subsets);
    if (!pointStep && !subsetStep) return;
    for (int tries = std::max(points, subsets); place.IsMissing();) {
        point += pointStep;
        index = Wrapped(index + subsetStep, subsets);
        if (point >= 0 && point < points && tries-- > 0) continue;
        point = before;
        return;
    }
}

void BaseGrph::MoveCursor(int nCommand)
{
    if (!m_Cursor.nMode || !m_pSubsetsShown || !m_pPointsShown || m_pSubsetsShown->IsEmpty() || m_pPointsShown->IsEmpty()) return;
    StepCursor(*this, nCommand);
    TellPlace(*this);
    m_Cursor.bNotifying = 1;
    const bool alive = Notify(*this, CQN_CURSORMOVED);
    m_Cursor.bNotifying = 0;
    if (!alive || !m_pSubsetsShown || !m_pPointsShown || m_pSubsetsShown->IsEmpty() || m_pPointsShown->IsEmpty()) return;
    m_Cursor.nCurPoint = std::clamp(m_Cursor.nCurPoint, 0, CursorPlace(*this).Points() - 1); // the host may have moved it, or taken data away
    if (m_Cursor.nMode <= kCursorLineAndRow) TellPlace(*this);
    ShowPageOfCursor(*this);
    ShowCursorInZoom(*this);
    DrawCursor(nullptr, 1);
}
