#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "plot/PlotFrame.h"
#include "plot/Shapes.h"
#include "render/GdiCache.h"
#include "render/GradientBar.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int kBackToBack = 32; // two subsets grow from the middle of the plot to both sides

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
    };

    bool IsLying() const { return m_call.nMode >= kHorzBars; }
    bool IsStacked() const { return m_call.nMode % 3 != 0; }
    bool IsPercent() const { return m_call.nMode % 3 == 2; }
    bool IsBackToBack() const { return m_call.nMode == kHorzBars && m_chart.m_anPlottingMethod[0].inForce == kBackToBack; }
    bool IsSized() const { return m_chart.m_Picture.nSizedWidth != 0; }
    int  MethodAt(int nListPos) const { return SplitMethod(m_chart.m_aSubsetPlottingMethods.GetAt(m_aList[std::size_t(nListPos)])).nMethod; }
    static bool IsStackedBar(int nMethod) { return nMethod == 6 || nMethod == 7; }

    // ---- which bars

    // Neighbours of one method share their groups.
    void FindRun()
    {
        if (m_call.nListPos < 0) {
            m_subsets = Subsets();
        } else {
            const std::size_t first = std::size_t(m_call.nListPos);
            const auto code = [&](std::size_t n) { return int(m_chart.m_aSubsetPlottingMethods.GetAt(m_aList[n])); };
            while (first + m_nRun < m_aList.size() && code(first + m_nRun) == m_call.nMethod) ++m_nRun;
            for (std::size_t n = first; n < first + m_nRun && n < m_aColors.size(); ++n) m_subsets.push_back({m_aList[n], int(n), m_aColors[n]});
        }
        std::erase_if(m_subsets, [&](const PlotSubset& subset) {
            const bool constant = std::count(m_chart.m_aConstantSubsets.begin(), m_chart.m_aConstantSubsets.end(), subset.nSubset) > 0;
            const bool plain = !IsStacked() && m_chart.m_bComparisonAsNormal.inForce;
            return (m_chart.m_bHistogramMode && constant) || (IsComparison(subset.nSubset) && !plain);
        });
    }

    // ---- how wide

    void SizeGroup()
    {
        const Picture& picture = m_chart.m_Picture;
        double& factor = m_chart.m_dBarWidthFactor;
        const double scale = m_chart.m_XScale.dScale;
        if (!IsGraph())
            m_dGroup = scale * (factor == 0 ? m_chart.m_dHalfXStep : factor);
        else if (factor == 0)
            m_dGroup = scale / 1.375;
        else
            m_dGroup = scale * (factor = std::clamp(factor, 0.25, 1.5));

        if (m_dGroup / 2 / picture.nOutputWidth < 0.0004 && !(IsSized() && picture.nSizedHeight)) m_dGroup *= 3.25;
        if (picture.nLogicalWidth >= m_chart.m_Render.nSmallWidth) return;
        const double pixel = picture.UnitsPerPixelX();
        if (m_chart.m_bFixedBarWidth)
            m_dGroup = pixel * m_chart.m_nMinBarWidth * (IsSized() ? 2.25 : 1.0);
        else if (m_dGroup < pixel)
            m_dGroup = 1.2 * pixel;
    }

    void SizeSlots()
    {
        m_dSlot = m_dGroup;
        const bool own = !m_chart.m_aSubsetPlottingMethods.IsEmpty();
        if (m_chart.m_bHistogramMode || IsBackToBack() || (IsStacked() && (!own || IsLying()))) return;
        int slots = 0, stack = -1; // all stacks of a point share a slot
        for (int n = 0; n < int(m_aList.size()); ++n) {
            const int method = MethodAt(n);
            if (!own) {
                slots += m_chart.m_bComparisonAsNormal.inForce || !IsComparison(m_aList[std::size_t(n)]);
            } else if (IsStackedBar(method) || method == 1 || method == 18) {
                const int slot = IsStackedBar(method) && stack >= 0 ? stack : slots++;
                if (IsStackedBar(method)) stack = slot;
                if (n == m_call.nListPos) m_nFirstSlot = slot;
            }
        }
        if (slots) m_dSlot = m_dGroup / slots;
        if (m_dSlot >= 1) return;
        m_dSlot = 1;
        m_dGroup = 1;
    }

    void ChooseLook()
    {
        const Picture& picture = m_chart.m_Picture;
        m_b3D = m_look.nDataShadows == 2 && m_chart.m_pPointsShown->GetSize() <= m_chart.m_nPlotDetailPointLimit && m_dGroup >= 3;
        const int size = ToInt(std::min(picture.nLogicalWidth * double(0.002f), m_dSlot / 2));
        m_shadow = SquareSize(size);
        m_depth = {4 * size, (IsLying() ? 4 : -4) * Scale(size, picture.fPixelAspect)};

        const int sized = m_chart.m_Render.nOutputBarGradient;
        m_nGradient = IsSized() && picture.nOutputWidth > 2000 && sized ? sized : m_chart.m_Render.nBarGradient;

        if (!IsGraph()) return;
        const double pixel = IsLying() ? picture.UnitsPerPixelY() : picture.UnitsPerPixelX();
        const bool full = m_chart.m_dBarWidthFactor >= 0.99;
        m_bAbut = full || (!IsBackToBack() && ((!IsStacked() && m_aList.size() > 1) || m_dGroup / 2 < 2 * pixel));
        m_bNarrow = !IsBackToBack() && m_dGroup / 2 >= 2 * pixel && m_dGroup / 2 < 3 * pixel;
    }

    // ---- one point

    void DrawPoint(int n)
    {
        if (!IsStacked()) m_nLastEdge = 0;
        double up = 0, down = 0;
        bool rising = false;
        if (IsStacked()) {
            StackBelow(n, up, down);
            rising = up > 0 || std::any_of(m_subsets.begin(), m_subsets.end(), [&](const PlotSubset& s) { return ValueAt(PointAt(s, n)) > 0; });
        }
        for (std::size_t k = 0; k < m_subsets.size(); ++k) {
            const PlotSubset& subset = m_subsets[k];
            const DataPoint point = PointAt(subset, n);
            const AxisMap map = MapOf(subset);
            if (IsStacked()) {
                const double value = ValueAt(point);
                double& stack = value < 0 ? down : up;
                const bool first = stack == 0;
                const double base = std::exchange(stack, stack + value);
                const bool full = IsPercent() && k + 1 == m_subsets.size() && stack > 99 && stack < 103;
                if (value != 0) DrawBar(map, {subset, point, m_nFirstSlot, Along(map, base), Along(map, full ? 100 : stack), value < 0, value > 0 || (first && !rising)});
                continue;
            }
            if (point.bMissing || (point.values.y == 0 && !IsLying() && m_chart.m_abAreaFromZero[m_nAxis] && !map.Y().bLog)) {
                m_nLastEdge = 0;
                continue;
            }
            if (IsBackToBack()) {
                const double middle = (m_chart.m_rcPlot.left + m_chart.m_rcPlot.right) / 2;
                const double length = map.ToOffsets(point.values).y * map.Y().dScale / 2;
                DrawBar(map, {subset, point, 0, middle, k == 0 ? middle - length : middle + length, false, true});
                continue;
            }
            const double end = Along(map, point.values.y);
            const double base = m_chart.m_bYRangeIncludesZ ? Along(map, m_chart.m_ZData.GetAt(point.nCell)) : BaseOf(map);
            DrawBar(map, {subset, point, int(k) + m_nFirstSlot, base, end, false, true});
        }
    }

    AxisMap MapOf(const PlotSubset& subset) const
    {
        ScaleSides sides = FindScaleSides(m_chart, m_nAxis, subset.nSubset);
        if (IsStacked()) sides.bRightY = SplitMethod(m_chart.m_aSubsetPlottingMethods.GetAt(subset.nSubset)).bRightY;
        return {m_chart, m_call.pos, sides, IsLying()};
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
    double ValueAt(const DataPoint& point) const
    {
        if (point.bMissing) return 0;
        if (!IsPercent()) return point.values.y;
        const std::size_t n = std::size_t(point.nPoint);
        const double total = n < m_chart.m_adStackedTotals.size() ? m_chart.m_adStackedTotals[n] : 0;
        return total != 0 ? std::abs(point.values.y) / total * 100 : 0;
    }

    // Stacked subsets that another call has drawn.
    void StackBelow(int n, double& dUp, double& dDown) const
    {
        if (m_chart.m_bStackedZBase && !IsPercent()) dUp = m_chart.m_ZData.GetAt(int(m_chart.m_pPointsShown->GetAt(n)));
        for (int k = 0; k < m_call.nListPos; ++k) {
            if (!IsStackedBar(MethodAt(k)) || IsComparison(m_aList[std::size_t(k)])) continue;
            const double value = ValueAt(PointAt({m_aList[std::size_t(k)], k, 0}, n));
            (value < 0 ? dDown : dUp) += value;
        }
    }

    // ---- one bar

    void DrawBar(const AxisMap& map, const Bar& bar)
    {
        const RECT rc = Box(map, bar);
        const RECT& plot = m_chart.m_rcPlot;
        if (!IsGraph() && !IsLying() && (rc.right <= plot.left || rc.left >= plot.right)) return;
        const bool ownColors = HasPointColors(bar.subset.nSubset);
        const COLORREF cr = ownColors ? m_chart.m_aPointColors.GetAt(bar.point.nCell) : bar.subset.cr;
        if (m_look.nDataShadows) DrawShadow(rc, bar, ownColors ? int(cr >> 24) / 3 : 64);
        SelectColors(bar, cr, ownColors);
        if (m_b3D)
            Draw3D(rc, bar, cr);
        else
            DrawFlat(rc, bar, cr);
        AddHotSpot(bar.subset.nSubset, bar.point.nPoint, rc, true);
        if (m_chart.m_bHistogramMode) return;
        if (KeepsLabelsOff(bar.subset.nSubset)) m_chart.m_aOccupiedRects.Add(rc);
        if (ShowsSymbolsOnLines()) DrawSymbolIn(rc, bar, cr);
    }

    RECT Box(const AxisMap& map, const Bar& bar)
    {
        const Pair place = map.ToPicture({bar.point.values.x, 1});
        const double start = (IsLying() ? place.y : place.x) - m_dGroup / 2 + bar.nSlot * m_dSlot;
        const PlacedPoint from = m_clamp.Place(IsLying() ? Pair{bar.dBase, start} : Pair{start, bar.dBase});
        const PlacedPoint to = m_clamp.Place(IsLying() ? Pair{bar.dEnd, start} : Pair{start, bar.dEnd});
        int edge = IsLying() ? from.pt.y : from.pt.x;
        const int end = edge + ToInt(m_dSlot);
        if (m_nLastEdge && m_nLastEdge < edge) edge = m_bAbut ? m_nLastEdge : m_bNarrow ? OnePixelAfter(m_nLastEdge) : edge;
        m_nLastEdge = end;
        if (IsLying()) return {std::min(from.pt.x, to.pt.x), edge, std::max(from.pt.x, to.pt.x), end};
        return {edge, std::min(from.pt.y, to.pt.y), end, std::max(from.pt.y, to.pt.y)};
    }

    int OnePixelAfter(int nEdge) const
    {
        const double pixel = IsLying() ? m_chart.m_Picture.UnitsPerPixelY() : m_chart.m_Picture.UnitsPerPixelX();
        const double place = nEdge / pixel + 1;
        return ToInt(place - std::floor(place) < 0.4687 ? std::floor(place * pixel) : std::ceil(place * pixel));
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
            outline = m_look.nViewingStyle && !m_chart.m_aSubsetHatch.IsEmpty() ? Rgb(0, 0, 0) : cr;
        SelectCachedPen(m_chart, m_hDC, PS_SOLID, bOwnColors ? 1 : std::max(m_chart.m_TextSizes.nThinLine, 1), outline);
    }

    static constexpr unsigned kNoHatch = unsigned(-1);
    unsigned HatchOf(const Bar& bar, bool bOwnColors) const
    {
        const NCUIntArray& list = bOwnColors ? m_chart.m_aPointHatch : m_chart.m_aSubsetHatch;
        const int n = bOwnColors ? bar.point.nCell : bar.subset.nSubset;
        return n < list.GetSize() ? list.GetAt(n) : kNoHatch;
    }

    void DrawShadow(const RECT& rc, const Bar& bar, int nAlpha)
    {
        SelectCachedBrush(m_chart, m_hDC, ShadowColor(nAlpha));
        SelectCachedPen(m_chart, m_hDC, PS_SOLID, 1, ShadowColor(16));
        RECT shadow = rc;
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

    void DrawFlat(const RECT& rc, const Bar& bar, COLORREF cr)
    {
        enum Fill : unsigned { Open, Plain, Gradient };
        const int pos = int(m_call.pos);
        const unsigned fill = m_chart.m_anAxisBarFill.GetAt(pos);
        const bool hatched = HatchOf(bar, HasPointColors(bar.subset.nSubset)) <= HS_DIAGCROSS;
        bool shaded = false;
        if (m_nGradient && !hatched && !m_bNarrow && (fill != Plain || !m_chart.m_aPointHatch.IsEmpty()))
            shaded = DrawGradientBar(m_chart, m_hDC, rc, cr);
        else
            Rectangle(m_hDC, rc.left, rc.top, rc.right, rc.bottom);
        if (shaded) m_chart.m_aGradientSubsets.SetAtGrow(bar.subset.nSubset, 1);
        if (fill == Open) m_chart.m_anAxisBarFill.SetAtGrow(pos, shaded ? Gradient : Plain);
    }

    void Draw3D(const RECT& rc, const Bar& bar, COLORREF cr)
    {
        const POINT corners[] = {{rc.left, rc.top}, {rc.right, rc.top}, {rc.right, rc.bottom}, {rc.left, rc.bottom}};
        Polygon(m_hDC, corners, 4);
        SelectCachedBrush(m_chart, m_hDC, SideColor(cr));
        // Depth leads to the right, up when the bars stand and down when they lie.
        if (!IsLying() || bar.bEndFace) DrawSide(m_hDC, corners[1], corners[2], m_depth);
        if (IsLying())
            DrawSide(m_hDC, corners[3], corners[2], m_depth);
        else if (bar.bEndFace)
            DrawSide(m_hDC, corners[0], corners[1], m_depth);
    }

    void DrawSymbolIn(const RECT& rc, const Bar& bar, COLORREF cr)
    {
        const HalfSize size = LineSymbolSize();
        if (rc.bottom - rc.top <= 3 * size.h || rc.right - rc.left <= 2 * size.w) return;
        const bool dark = cr == Rgb(255, 255, 255) || !m_chart.m_aSubsetHatch.IsEmpty() || !m_chart.m_aPointHatch.IsEmpty();
        const COLORREF ink = dark ? Rgb(0, 0, 0) : Rgb(255, 255, 255);
        SelectCachedPen(m_chart, m_hDC, PS_SOLID, 1, ink);
        SelectCachedBrush(m_chart, m_hDC, ink);
        DrawSymbol(PointTypeOf(bar.subset.nSubset), {(rc.left + rc.right) / 2, rc.bottom - 2 * size.h}, size);
    }

    std::vector<PlotSubset> m_subsets;
    std::size_t m_nRun = 1;
    double   m_dGroup = 0; // width of the bars of one point
    double   m_dSlot = 0;  // width of one bar
    int      m_nFirstSlot = 0;
    int      m_nLastEdge = 0; // where the bar before ends; 0 none
    bool     m_bAbut = false, m_bNarrow = false, m_b3D = false;
    int      m_nGradient = 0;
    HalfSize m_shadow;
    POINT    m_depth{};
};

} // namespace

int PlotBars(BaseGrph& chart, const PlotCall& call)
{
    return BarPlot(chart, call).Draw();
}
