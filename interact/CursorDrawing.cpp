#include "axes/AutoDates.h"
#include "axes/AxisMap.h"
#include "axes/MethodTable.h"
#include "axes/SortedLists.h"
#include "axes/StackedTotals.h"
#include "core/Arithmetic.h"
#include "core/Notifications.h"
#include "include/cqplot.h"
#include "interact/DataCursor.h"
#include "interact/Drag.h"
#include "interact/HotSpots.h"
#include "interact/InvertingDC.h"
#include "interact/PointText.h"
#include "plot/Renderers.h"

#include <algorithm>
#include <cmath>

namespace {

// In dashes a line shows on one of the grid too, which it would else only wipe out.
void InvertDashes(HDC hDC, POINT from, POINT to)
{
    constexpr LONG dash = 4;
    LONG POINT::* const along = from.x == to.x ? &POINT::y : &POINT::x;
    for (; from.*along < to.*along; from.*along += 2 * dash) {
        POINT end = to;
        end.*along = std::min(from.*along + dash, to.*along);
        DrawLine(hDC, from, end);
    }
}

// The marker as it stands on the window, or comes off it.
void InvertMarker(const CursorState& cursor, int nMode, HDC hDC)
{
    const RECT& rc = cursor.rcMark;
    const POINT pt = cursor.ptMark;
    if (nMode == kCursorBox) {
        Rectangle(hDC, rc.left, rc.top, rc.right, rc.bottom);
        return;
    }
    if (nMode != kCursorRow) InvertDashes(hDC, {pt.x, rc.top}, {pt.x, rc.bottom});
    if (nMode != kCursorLine && nMode != kCursorColumn) InvertDashes(hDC, {rc.left, pt.y}, {rc.right, pt.y});
}

// Where a value stands on the Y axis: on those below it, if it is stacked. Of bars, losses hang below zero, and gains
// may start at Z.
double HeightOf(const BaseGrph& chart, AxisPos pos, int nSubset, int nPoint)
{
    const int axis = chart.AxisNumber(pos);
    const PlottingMethod& method = MethodOfSubset(chart, nSubset);
    const bool bars = method.pRenderer == PlotBars, right = FindScaleSides(chart, axis, nSubset).bRightY;
    const auto isStacked = [&](int subset) {
        const PlottingMethod& other = MethodOfSubset(chart, subset);
        return other.IsStacked() && other.pRenderer == method.pRenderer && !Contains(chart.m_aAltMethodSubsets[axis], subset) && FindScaleSides(chart, axis, subset).bRightY == right;
    };
    const auto added = [&](int subset) {
        const double value = chart.m_YData.GetAt(chart.DataCell(subset, nPoint));
        if (chart.m_YData.IsMissing(value)) return 0.0;
        if (!method.IsPercent()) return value;
        const double share = ShareOfTotal(chart, axis, subset, nPoint);
        return bars ? std::abs(share) : share;
    };
    if (!chart.IsType(CQO_GRAPH) || !isStacked(nSubset)) return chart.m_YData.GetAt(chart.DataCell(nSubset, nPoint));
    const double own = added(nSubset);
    double height = own;
    if (bars && own >= 0 && chart.m_bStackedZBase && !method.IsPercent()) height += chart.m_ZData.GetAt(nPoint);
    for (const int subset : chart.m_aAxisDrawList[pos]) {
        if (subset == nSubset) break;
        if (isStacked(subset) && !(bars && (added(subset) < 0) != (own < 0))) height += added(subset);
    }
    return height;
}

class CursorDrawer {
public:
    CursorDrawer(BaseGrph& chart, HDC hDC) : m_chart(chart), m_cursor(chart.m_Cursor), m_hDC(hDC) {}

    void Draw()
    {
        if (!m_cursor.nMode || !m_chart.PositionsInUse() || !m_chart.m_pSubsetsShown || !m_chart.m_pPointsShown) return;
        if (m_cursor.nMode <= kCursorLineAndRow) {
            if (m_chart.m_pSubsetsShown->IsEmpty() || m_chart.m_pPointsShown->IsEmpty() || !m_chart.HasGraph()) return;
            FindPoint();
            if (m_cursor.nMode <= kCursorBox && m_cursor.nPromptStyle) DrawPrompt();
            if (!m_bVisible) return;
        } else {
            m_place = {m_cursor.nPoint, m_cursor.nSubset};
        }
        PlaceMarker();
        InvertMarker(m_cursor, m_nShape, m_hDC);
        m_cursor.nDrawnMode = m_nShape;
        m_cursor.bDrawn = 1;
    }

private:
    void FindPoint()
    {
        const bool graph = m_chart.IsType(CQO_GRAPH);
        const NCUIntArray &subsets = *m_chart.m_pSubsetsShown, &points = *m_chart.m_pPointsShown;
        const int subset = m_cursor.nMode == kCursorLineAndRow ? 0 : int(subsets.GetAt(std::clamp(m_cursor.nSubsetIndex, 0, subsets.GetSize() - 1)));
        m_cursor.nPoint = graph ? m_cursor.nCurPoint : int(points.GetAt(m_cursor.nCurPoint));
        if (m_cursor.nMode != kCursorLineAndRow) m_cursor.nSubset = subset;

        const std::optional<AxisPos> drawn = m_cursor.nMode == kCursorLineAndRow ? AxisPos{} : FindAxisDrawing(m_chart, subset);
        const AxisPos pos = drawn.value_or(AxisPos{});
        const int axis = m_chart.AxisNumber(pos), cell = m_chart.DataCell(subset, m_cursor.nPoint);
        const ScaleSides sides = FindScaleSides(m_chart, axis, subset);
        const double x = m_chart.m_XData.GetAt(cell), y = m_chart.m_YData.GetAt(cell);
        const Pair values{graph ? PlaceOfPoint(m_chart, m_cursor.nCurPoint + 1) : x, HeightOf(m_chart, pos, subset, m_cursor.nPoint)};
        const AxisMap map(m_chart, pos, sides, m_chart.m_bRotated);

        m_cursor.dPromptX = !graph ? x : m_chart.m_DateAxis.nMode ? DateOfPoint(m_chart, m_cursor.nPoint) : m_cursor.nCurPoint + 1;
        m_cursor.dPromptY = y;
        if (IsXNegated(m_chart, sides.bTopX)) m_cursor.dPromptX = -m_cursor.dPromptX;
        if ((sides.bRightY ? m_chart.m_aRYAxis : m_chart.m_aYAxis)[std::size_t(axis)].bInvert) m_cursor.dPromptY = -m_cursor.dPromptY;
        m_bDateX = m_chart.m_DateAxis.nMode && !sides.bTopX;

        Pair place = map.ToPicture(values);
        const std::vector<int>& bars = m_chart.m_aAxisDrawList[pos];
        if (map.IsBackToBack() && !bars.empty() && bars.front() == subset) place = map.Opposite(place);
        m_place = ToClient(m_chart, POINT{ToInt(place.x), ToInt(place.y)});
        const bool needsY = m_cursor.nMode == kCursorCross || m_cursor.nMode == kCursorBox;
        const bool inView = m_chart.IsType(CQO_PGRAPH) ? PtInRect(&m_chart.m_rcPlot, {ToInt(place.x), ToInt(place.y)}) != 0
                                                       : IsWithin(values.x, map.X()) && map.Time().IsOpen(values.x) && (!needsY || IsWithin(values.y, map.Y()));
        m_bHasValue = !m_chart.m_YData.IsMissing(y);
        m_bVisible = std::isfinite(place.x) && drawn && inView && (m_bHasValue || !needsY);
        if (m_cursor.nMode == kCursorLineAndRow) m_place.y = m_cursor.nSubset;
    }

    static bool IsWithin(double value, const AxisScale& scale)
    {
        if (scale.bLog) value = std::log10(value);
        return value >= scale.dMin && value <= scale.dMax;
    }

    // Lines run across the plot and stay in it.
    void PlaceMarker()
    {
        const RECT plot = ToClient(m_chart, m_chart.m_rcPlot);
        m_nShape = m_cursor.nMode;
        if (m_nShape == kCursorLine && m_chart.m_bRotated) m_nShape = kCursorRow;
        if (m_nShape == kCursorBox) {
            m_cursor.rcMark = {m_place.x - 5, m_place.y - 5, m_place.x + 6, m_place.y + 6};
            m_cursor.ptMark = m_place;
            return;
        }
        m_cursor.rcMark = plot;
        m_cursor.ptMark = {HoldWithin(m_place.x, plot.left, plot.right), HoldWithin(m_place.y, plot.top, plot.bottom)};
    }

    void DrawPrompt()
    {
        const int style = m_bHasValue ? m_cursor.nPromptStyle : m_cursor.nPromptStyle & 1;
        std::wstring text;
        if (style & 1) text = m_bDateX ? FormatDateValue(m_chart, m_cursor.dPromptX) : FormatPrompt(m_chart, m_cursor.dPromptX);
        if (style == 3) text += m_chart.m_Regional.sList;
        if (style & 2) text += FormatPrompt(m_chart, m_cursor.dPromptY);
        text.append(8, L' '); // wipe the end of a longer one
        const CSelected font(m_hDC, CreatePromptFont(m_chart));
        SetPromptColors(m_chart, m_hDC);
        SetTextAlign(m_hDC, TA_LEFT | TA_TOP);
        TextOutW(m_hDC, 6, 3, text.c_str(), int(text.size()));
    }

    BaseGrph& m_chart;
    CursorState& m_cursor;
    const HDC m_hDC;
    POINT m_place{}; // client pixels
    bool m_bVisible = true, m_bHasValue = true, m_bDateX = false;
    int m_nShape = 0;
};

} // namespace

// After painting nothing of the old lines is left where the window was painted; both those of the cursor
// and those of a drag come back.
void BaseGrph::DrawCursor(HDC hGiven, DWORD nAction)
{
    {
        const CInvertingDC dc(*this, hGiven);
        if (!dc) return;
        if (nAction > 0 && m_Cursor.bDrawn) InvertMarker(m_Cursor, m_Cursor.nDrawnMode, dc);
        m_Cursor.bDrawn = 0;
        if (nAction == 2) return;
        CursorDrawer(*this, dc).Draw();
        if (nAction == 0 && m_pDrag) m_pDrag->Invert(dc);
    }
    if (nAction != 1 || !m_Cursor.nMode || (m_Cursor.nSubset == m_Cursor.nNotifiedSubset && m_Cursor.nPoint == m_Cursor.nNotifiedPoint)) return;
    m_Cursor.nNotifiedSubset = m_Cursor.nSubset;
    m_Cursor.nNotifiedPoint = m_Cursor.nPoint;
    Notify(*this, CQN_CURSORCHANGED);
}
