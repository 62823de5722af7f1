#include "axes/SortedLists.h"
#include "axes/StackedTotals.h"
#include "core/Arithmetic.h"
#include "plot/PlotFrame.h"
#include "plot/Shapes.h"
#include "render/GdiCache.h"
#include "render/GradientBar.h"

#include <algorithm>

namespace {

// Bars side by side or on each other, upright or lying. Along the bar run its values, across it the
// points; Box puts the two together.
class BarPlot : PlotFrame {
public:
    BarPlot(BaseGrph& chart, const PlotCall& call) : PlotFrame(chart, call, MonoColors::Sequence)
    {
        FindRun();
        SizeGroup();
        SizeSlots();
        ChooseLook();
    }

    int Draw()
    {
        if (!HasContext() || m_call.bComparison) return int(m_nRun);
        UseHatchBackground(!m_chart.m_aSubsetHatch.IsEmpty() || !m_chart.m_aPointHatch.IsEmpty());
        for (int n = 0, count = PointCount(); n < count && !IsStopped(); ++n) DrawPoint(n);
        SetBkMode(m_hDC, TRANSPARENT);
        return int(m_nRun);
    }

private:
    struct Bar {
        const PlotSubset& subset;
        DataPoint         point;
        int               nSlot;
        double            dBase, dEnd; // places along the value axis
        bool              bNegative;   // below its stack's zero
        bool              bEndFace;    // in 3-D its end is not hidden by a further bar
        RECT              rc{};
    };

    bool IsLying() const { return m_chart.m_bRotated != 0; }
    bool IsStacked() const { return m_call.nMode % 3 != 0; }
    bool IsPercent() const { return m_call.nMode % 3 == 2; }
    bool IsBackToBack() const { return m_call.nMode == kHorzBars && MethodOfAxis(m_chart, 0).IsBackToBack(); }
    bool IsSized() const { return m_chart.m_Picture.nSizedWidth != 0; }
    bool IsRight(int nSubset) const { return SidesOf(nSubset).bRightY; }

    // ---- which bars

    // Neighbours of one method share their groups, stacks only those of one scale.
    void FindRun()
    {
        if (m_call.nListPos < 0) {
            m_subsets = Subsets();
        } else {
            const std::size_t first = std::size_t(m_call.nListPos);
            const auto joins = [&](int subset) {
                return int(m_chart.m_aSubsetPlottingMethods.GetAt(subset)) == m_call.nMethod && !(IsStacked() && IsRight(subset) != IsRight(m_aList[first]));
            };
            while (first + m_nRun < m_aList.size() && joins(m_aList[first + m_nRun])) ++m_nRun;
            for (std::size_t n = first; n < first + m_nRun && n < m_aColors.size(); ++n) m_subsets.push_back({m_aList[n], int(n), m_aColors[n]});
        }
        std::erase_if(m_subsets, [&](const PlotSubset& subset) {
            const bool constant = m_chart.m_bHistogramMode && Contains(m_chart.m_aConstantSubsets, subset.nSubset);
            const bool plain = !IsStacked() && m_chart.m_bComparisonAsNormal.inForce;
            return constant || (IsComparison(subset.nSubset) && !plain);
        });
    }

    // ---- how wide

    void SizeGroup()
    {
        const Picture& picture = m_chart.m_Picture;
        m_dGroup = GroupWidth();
        if (m_dGroup / 2 / picture.nOutputWidth < 0.0004 && !(IsSized() && picture.nSizedHeight)) m_dGroup *= 3.25;
        if (picture.nLogicalWidth >= m_chart.m_Render.nSmallWidth) return;
        if (m_chart.m_bFixedBarWidth)
            m_dGroup = FixedGroupWidth();
        else if (m_dGroup < 1)
            m_dGroup = 1.2;
    }

    // Axes of one group share their place, and so do their bars.
    std::vector<int> AxesAtThisPlace() const
    {
        for (const std::vector<int>& axes : m_chart.m_aGroupAxesInUse)
            if (Contains(axes, m_nAxis)) return axes;
        return {m_nAxis};
    }

    void SizeSlots()
    {
        m_dSlot = m_dGroup;
        const bool own = !m_chart.m_aSubsetPlottingMethods.IsEmpty();
        const std::vector<int> axes = AxesAtThisPlace();
        if (m_chart.m_bHistogramMode || IsBackToBack() || (IsStacked() && !own && axes.size() == 1)) return;
        int slots = 0;
        for (int pos = 0; pos < m_chart.PositionsInUse(); ++pos) {
            const int axis = m_chart.AxisNumber(AxisPos{pos});
            if (!Contains(axes, axis)) continue;
            const bool here = axis == m_nAxis;
            if (here) m_nFirstSlot = slots;
            int stacks[] = {-1, -1}; // what stands on each other shares a slot, one for each scale
            const std::vector<int>& list = here ? m_aList : m_chart.m_aAxisDrawList[AxisPos{pos}];
            for (int n = 0; n < int(list.size()); ++n) {
                const int subset = list[std::size_t(n)];
                const PlottingMethod& method = MethodOfSubset(m_chart, subset);
                const bool plain = !method.IsStacked() && m_chart.m_bComparisonAsNormal.inForce; // as in FindRun
                if (method.pRenderer != PlotBars || (!plain && Contains(m_chart.m_aAltMethodSubsets[axis], subset))) continue;
                int& stack = stacks[FindScaleSides(m_chart, axis, subset).bRightY];
                const int slot = method.IsStacked() && stack >= 0 ? stack : slots++;
                if (method.IsStacked()) stack = slot;
                if (here && n == m_call.nListPos) m_nFirstSlot = slot;
            }
        }
        m_nSlots = std::max(slots, 1);
        m_dSlot = m_dGroup / m_nSlots;
        if (m_dSlot >= 1) return;
        m_dSlot = 1;
        m_dGroup = 1;
    }

    void ChooseLook()
    {
        const Picture& picture = m_chart.m_Picture;
        m_b3D = m_look.Is3D() && m_chart.m_pPointsShown->GetSize() <= m_chart.m_nPlotDetailPointLimit && m_dGroup >= 3;
        const int size = ToInt(std::min(picture.nLogicalWidth * double(0.002f), m_dSlot / 2));
        m_shadow = SquareSize(size);
        m_depth = {4 * size, (IsLying() ? 4 : -4) * Scale(size, picture.fPixelAspect)};

        const double factor = m_chart.m_dBarWidthFactor;
        const bool full = factor >= 0.99 || (!IsGraph() && factor == 0);
        const bool alone = (IsStacked() ? 1 : int(m_subsets.size())) >= m_nSlots;
        m_bReachNext = alone && (full || IsStacked());
        if (!IsGraph()) return;
        m_bAbut = full || (!IsBackToBack() && ((!IsStacked() && m_aList.size() > 1) || m_dGroup < 4));
        m_bNarrow = !IsBackToBack() && m_dGroup >= 4 && m_dGroup < 6;
    }

    // ---- one point

    void DrawPoint(int n)
    {
        m_bars.clear();
        if (!m_bReachNext) m_nLastEdge = 0;
        IsStacked() ? PlaceStack(n) : PlaceGroup(n);
        if (IsStacked()) // no part of a stack lies in the shadow of another
            for (const Bar& bar : m_bars) DrawShadow(bar);
        for (const Bar& bar : m_bars) {
            if (!IsStacked()) DrawShadow(bar);
            DrawBar(bar);
        }
    }

    void PlaceStack(int n)
    {
        double up = 0, down = 0;
        StackBelow(n, up, down);
        const bool rising = up > 0 || std::any_of(m_subsets.begin(), m_subsets.end(), [&](const PlotSubset& s) { return ValueAt(s.nSubset, PointAt(s, n)) > 0; });
        const int before = std::exchange(m_nLastEdge, 0); // next to it all parts begin
        for (const PlotSubset& subset : m_subsets) {
            const DataPoint point = PointAt(subset, n);
            const double value = ValueAt(subset.nSubset, point);
            if (value == 0) continue;
            m_nLastEdge = before;
            double& stack = value < 0 ? down : up;
            const bool first = stack == 0;
            const double base = std::exchange(stack, stack + value);
            const bool full = IsPercent() && &subset == &m_subsets.back() && stack > 99 && stack < 103;
            const AxisMap map = MapOf(subset);
            PlaceBar(map, {subset, point, m_nFirstSlot, Along(map, base), Along(map, full ? 100 : stack), value < 0, value > 0 || (first && !rising)});
        }
        if (!m_bars.empty() || m_subsets.empty() || !IsGraph()) return;
        const PlotSubset& subset = m_subsets.front(); // a point without any keeps the place of a bar free
        Box(MapOf(subset), {subset, PointAt(subset, n), m_nFirstSlot, 0, 0, false, false});
    }

    void PlaceGroup(int n)
    {
        for (int k = 0; k < int(m_subsets.size()); ++k) {
            const PlotSubset& subset = m_subsets[std::size_t(k)];
            const DataPoint point = PointAt(subset, n);
            const AxisMap map = MapOf(subset);
            if (point.bMissing || (point.values.y == 0 && !IsLying() && m_chart.m_abAreaFromZero[m_nAxis] && !map.Y().bLog)) {
                m_nLastEdge = 0;
            } else if (IsBackToBack()) {
                const Pair end = map.ToPicture(point.values);
                PlaceBar(map, {subset, point, 0, double(map.Middle()), (k == 0 ? map.Opposite(end) : end).x, false, true});
            } else {
                const double base = m_chart.m_bYRangeIncludesZ ? Along(map, m_chart.m_ZData.GetAt(point.nCell)) : BaseOf(map);
                PlaceBar(map, {subset, point, k + m_nFirstSlot, base, Along(map, point.values.y), false, true});
            }
        }
    }

    AxisMap MapOf(const PlotSubset& subset) const
    {
        return {m_chart, m_call.pos, SidesOf(subset.nSubset), IsLying()};
    }

    double Along(const AxisMap& map, double dValue) const
    {
        const Pair place = map.ToPicture({1, dValue});
        return IsLying() ? place.x : place.y;
    }

    double BaseOf(const AxisMap& map) const
    {
        if (!IsLying()) return BaseLine(map.Y());
        const AxisScale& scale = map.Y();
        if (!m_chart.m_abAreaFromZero[0] || scale.bLog || scale.dMin >= 0) return m_chart.m_rcPlot.left;
        return scale.dMax <= 0 ? double(m_chart.m_rcPlot.right) : Along(map, 0);
    }

    // What a subset adds to its stack.
    double ValueAt(int nSubset, const DataPoint& point) const
    {
        if (point.bMissing) return 0;
        if (!IsPercent()) return point.values.y;
        return std::abs(ShareOfTotal(m_chart, m_nAxis, nSubset, point.nPoint));
    }

    // Stacked subsets that another call has drawn.
    void StackBelow(int n, double& dUp, double& dDown) const
    {
        if (m_chart.m_bStackedZBase && !IsPercent()) dUp = m_chart.m_ZData.GetAt(int(m_chart.m_pPointsShown->GetAt(n)));
        for (int k = 0; k < m_call.nListPos; ++k) {
            const int subset = m_aList[std::size_t(k)];
            const PlottingMethod& method = MethodOfSubset(m_chart, subset);
            if (method.pRenderer != PlotBars || !method.IsStacked() || IsRight(subset) != IsRight(m_aList[std::size_t(m_call.nListPos)])) continue;
            const double value = ValueAt(subset, PointAt({subset, k, 0}, n));
            (value < 0 ? dDown : dUp) += value;
        }
    }

    // ---- one bar

    void PlaceBar(const AxisMap& map, Bar bar)
    {
        bar.rc = Box(map, bar);
        const RECT& plot = m_chart.m_rcPlot;
        if (IsGraph() || (bar.rc.right > plot.left && bar.rc.left < plot.right)) m_bars.push_back(bar);
    }

    COLORREF ColorOf(const Bar& bar) const
    {
        return HasPointColors(bar.subset.nSubset) ? COLORREF(m_chart.m_aPointColors.GetAt(bar.point.nCell)) : bar.subset.cr;
    }

    void DrawBar(const Bar& bar)
    {
        const COLORREF cr = ColorOf(bar);
        SelectColors(bar, cr, HasPointColors(bar.subset.nSubset));
        if (m_b3D)
            Draw3D(bar, cr);
        else
            DrawFlat(bar, cr);
        AddHotSpot(bar.subset.nSubset, bar.point.nPoint, bar.rc, true);
        if (m_chart.m_bHistogramMode) return;
        if (KeepsLabelsOff(bar.subset.nSubset)) m_chart.m_aOccupiedRects.Add(bar.rc);
        if (ShowsSymbolsOnLines()) DrawSymbolIn(bar, cr);
    }

    RECT Box(const AxisMap& map, const Bar& bar)
    {
        const Pair place = map.ToPicture({bar.point.values.x, 1});
        const double start = (IsLying() ? place.y : place.x) - m_dGroup / 2 + bar.nSlot * m_dSlot;
        const PlacedPoint from = m_clamp.Place(IsLying() ? Pair{bar.dBase, start} : Pair{start, bar.dBase});
        const PlacedPoint to = m_clamp.Place(IsLying() ? Pair{bar.dEnd, start} : Pair{start, bar.dEnd});
        int edge = IsLying() ? from.pt.y : from.pt.x;
        const double held = std::max(0.0, std::trunc(edge - start)); // begins that far beyond the picture
        const int end = ToInt(HoldWithin<double>(edge + std::trunc(m_dSlot) - held, edge, kMetafileLimit));
        if (m_nLastEdge && m_nLastEdge < edge) {
            const bool touches = m_bAbut || edge == m_nLastEdge + 1; // whole numbers have parted them
            edge = m_bNarrow && !m_bAbut ? m_nLastEdge + 1 : touches ? m_nLastEdge : edge;
        }
        m_nLastEdge = end;
        if (IsLying()) return {std::min(from.pt.x, to.pt.x), edge, std::max(from.pt.x, to.pt.x), end};
        return {edge, std::min(from.pt.y, to.pt.y), end, std::max(from.pt.y, to.pt.y)};
    }

    // ---- painting

    void SelectColors(const Bar& bar, COLORREF cr, bool bOwnColors)
    {
        const unsigned hatch = HatchOf(bar, bOwnColors);
        if (hatch <= HS_DIAGCROSS)
            SelectCachedHatchBrush(m_chart, m_hDC, cr, int(hatch));
        else
            SelectCachedBrush(m_chart, m_hDC, cr);
        COLORREF outline = m_chart.m_crBarOutline;
        if (m_b3D)
            outline = outline == COLORREF(-1) ? ShadowColor(64) : outline;
        else if (outline == COLORREF(-1) || m_dSlot <= 4)
            outline = m_look.IsMonochrome() && !m_chart.m_aSubsetHatch.IsEmpty() ? Rgb(0, 0, 0) : cr;
        SelectCachedPen(m_chart, m_hDC, PS_SOLID, bOwnColors ? 1 : std::max(m_chart.m_TextSizes.nThinLine, 1), outline);
    }

    unsigned HatchOf(const Bar& bar, bool bOwnColors) const
    {
        const NCUIntArray& list = bOwnColors ? m_chart.m_aPointHatch : m_chart.m_aSubsetHatch;
        const int n = bOwnColors ? bar.point.nCell : bar.subset.nSubset;
        return n < list.GetSize() ? list.GetAt(n) : kSolid;
    }

    void DrawShadow(const Bar& bar)
    {
        if (!HasShadow(HatchOf(bar, HasPointColors(bar.subset.nSubset)))) return;
        SelectCachedBrush(m_chart, m_hDC, ShadowColor(HasPointColors(bar.subset.nSubset) ? int(ColorOf(bar) >> 24) / 3 : 64));
        SelectCachedPen(m_chart, m_hDC, PS_SOLID, 1, ShadowColor(16));
        RECT shadow = bar.rc;
        if (m_b3D) {
            OffsetRect(&shadow, m_depth.x + m_shadow.w + 1, m_depth.y + (IsLying() ? m_shadow.h + 1 : -m_shadow.h));
        } else if (IsLying()) {
            OffsetRect(&shadow, bar.bNegative ? -m_shadow.w : m_shadow.w, m_shadow.h);
        } else { // it stands on the same base
            OffsetRect(&shadow, m_shadow.w, 0);
            (bar.bNegative ? shadow.bottom : shadow.top) += bar.bNegative ? m_shadow.h : -m_shadow.h;
        }
        Rectangle(m_hDC, shadow.left, shadow.top, shadow.right, shadow.bottom);
    }

    void DrawFlat(const Bar& bar, COLORREF cr)
    {
        enum Fill : unsigned { Open, Plain, Gradient };
        const int pos = int(m_call.pos);
        const unsigned fill = m_chart.m_anAxisBarFill.GetAt(pos);
        const bool hatched = HatchOf(bar, HasPointColors(bar.subset.nSubset)) <= HS_DIAGCROSS;
        bool shaded = false;
        if (BarGradient() && !hatched && !m_bNarrow && (fill != Plain || !m_chart.m_aPointHatch.IsEmpty()))
            shaded = DrawGradientBar(m_chart, m_hDC, bar.rc, cr);
        else
            Rectangle(m_hDC, bar.rc.left, bar.rc.top, bar.rc.right, bar.rc.bottom);
        if (shaded) m_chart.m_aGradientSubsets.SetAtGrow(bar.subset.nSubset, 1);
        if (fill == Open) m_chart.m_anAxisBarFill.SetAtGrow(pos, shaded ? Gradient : Plain);
    }

    void Draw3D(const Bar& bar, COLORREF cr)
    {
        const POINT corners[] = {{bar.rc.left, bar.rc.top}, {bar.rc.right, bar.rc.top}, {bar.rc.right, bar.rc.bottom}, {bar.rc.left, bar.rc.bottom}};
        Polygon(m_hDC, corners, 4);
        SelectCachedBrush(m_chart, m_hDC, SideColor(cr));
        // Depth leads to the right, up when the bars stand and down when they lie.
        if (!IsLying() || bar.bEndFace) DrawSide(m_hDC, corners[1], corners[2], m_depth);
        if (IsLying())
            DrawSide(m_hDC, corners[3], corners[2], m_depth);
        else if (bar.bEndFace)
            DrawSide(m_hDC, corners[0], corners[1], m_depth);
    }

    void DrawSymbolIn(const Bar& bar, COLORREF cr)
    {
        const HalfSize size = LineSymbolSize();
        if (bar.rc.bottom - bar.rc.top <= 3 * size.h || bar.rc.right - bar.rc.left <= 2 * size.w) return;
        const bool dark = cr == Rgb(255, 255, 255) || !m_chart.m_aSubsetHatch.IsEmpty() || !m_chart.m_aPointHatch.IsEmpty();
        const COLORREF ink = dark ? Rgb(0, 0, 0) : Rgb(255, 255, 255);
        SelectCachedPen(m_chart, m_hDC, PS_SOLID, 1, ink);
        SelectCachedBrush(m_chart, m_hDC, ink);
        DrawSymbol(PointTypeOf(bar.subset.nSubset), {(bar.rc.left + bar.rc.right) / 2, bar.rc.bottom - 2 * size.h}, size);
    }

    std::vector<PlotSubset> m_subsets;
    std::vector<Bar> m_bars; // of one point
    std::size_t m_nRun = 1;
    double   m_dGroup = 0; // width of the bars of one point
    double   m_dSlot = 0;  // width of one bar
    int      m_nSlots = 1; // at one point
    int      m_nFirstSlot = 0;
    int      m_nLastEdge = 0; // where the bar before ends; 0 none
    bool     m_bReachNext = false; // the bars of one point may touch those of the next: no others stand between them
    bool     m_bAbut = false, m_bNarrow = false, m_b3D = false;
    HalfSize m_shadow;
    POINT    m_depth{};
};

} // namespace

int PlotBars(BaseGrph& chart, const PlotCall& call)
{
    return BarPlot(chart, call).Draw();
}
