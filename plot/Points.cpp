#include "core/Arithmetic.h"
#include "include/cqplot.h"
#include "plot/Curves.h"
#include "plot/DataLabels.h"
#include "plot/LineFrame.h"
#include "render/GdiCache.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <optional>

namespace {

enum class Pass { Shadow, Main, Marks, Labels };

struct Symbol {
    DataPoint data;
    POINT     pt;
    int       nType;
};

bool IsBubbleAxis(const BaseGrph& chart, const PlotCall& call)
{
    return !chart.IsType(CQO_GRAPH) && !call.bComparison && chart.m_Menu.bAllowBubble && chart.m_anPlottingMethod[chart.AxisNumber(call.pos)].inForce == CQPM_BUBBLE;
}

// Remembers where symbols were drawn lately. A second one there changes no pixel.
class RecentPlaces {
public:
    explicit RecentPlaces(int nSymbols) : m_places(nSymbols < kWorthwhile ? 0 : 1 << 16, POINT{LONG_MIN, LONG_MIN}) {}

    bool IsNew(POINT pt)
    {
        if (m_places.empty()) return true;
        POINT& place = m_places[(unsigned(pt.x) * 1031 + unsigned(pt.y)) % m_places.size()];
        if (place.x == pt.x && place.y == pt.y) return false;
        place = pt;
        return true;
    }

private:
    static constexpr int kWorthwhile = 2000;
    std::vector<POINT> m_places;
};

// A symbol at each point, on a line or curve if the method has one.
class PointPlot : LineFrame {
public:
    PointPlot(BaseGrph& chart, const PlotCall& call)
        : LineFrame(chart, call, IsBubbleAxis(chart, call) ? MonoColors::Sequence : MonoColors::BlackByPointTypes), m_bBubbles(IsBubbleAxis(chart, call)),
          m_symbol(SymbolSize(BaseSize())), m_labels(chart, m_hDC, call.pos)
    {
    }

    void Draw()
    {
        if (!HasContext()) return;
        std::vector<PlotSubset> subsets = Subsets();
        if (m_bBubbles) std::erase_if(subsets, [&](const PlotSubset& subset) { return IsComparison(subset.nSubset); });
        const auto run = [&](Pass pass) {
            for (const PlotSubset& subset : subsets) DrawSubset(subset, pass);
        };
        if (HasLineShadows()) run(Pass::Shadow);
        run(Pass::Main);
        if (m_look.bMarkDataPoints && (m_bBubbles || m_call.nMode == kSpline)) run(Pass::Marks);
        if (m_labels.AreShown() || (ShowsSymbolsOnLines() && m_call.nMode == kSpline)) run(Pass::Labels);
    }

private:
    void DrawSubset(const PlotSubset& subset, Pass pass)
    {
        switch (pass) {
        case Pass::Shadow:
        case Pass::Main:
            DrawCurve(subset, pass);
            DrawSymbols(subset, pass);
            break;
        case Pass::Marks: WalkSymbols(subset, [&](const Symbol& symbol) { MarkPoint(symbol.pt, subset.cr); }); break;
        case Pass::Labels: DrawLabels(subset); break;
        }
    }

    // ---- symbols

    int BaseSize() const
    {
        const Picture& picture = m_chart.m_Picture;
        constexpr float kFactor[] = {0.003f, 0.0045f, 0.007f, 0.0006f};
        const int choice = m_chart.m_nPointSize;
        const int size = Scale(picture.nLogicalWidth, kFactor[choice >= 0 && choice <= 3 ? choice : 1]);
        constexpr int kLeastPixels[] = {1, 1, 3, 5};
        const int least = m_chart.m_nMinSymbolPixels;
        return std::max(size, least >= 1 && least <= 3 && picture.nLogicalWidth < m_chart.m_Render.nSmallWidth ? kLeastPixels[least] : 1);
    }

    // Points on top of each other are one, unless their symbols differ.
    template <class Visit> void WalkSymbols(const PlotSubset& subset, Visit visit) const
    {
        const AxisMap map = MapOf(subset.nSubset);
        const bool ownTypes = HasPointTypes(subset.nSubset);
        std::optional<Symbol> last;
        for (int n = 0, count = PointCount(); n < count && !IsStopped(); ++n) {
            const DataPoint point = PointAt(subset, n);
            if (point.bMissing) continue;
            const Pair place = map.ToPicture(point.values);
            if (m_rim && !m_rim->Holds(place)) continue;
            const POINT pt = m_clamp.Place(place).pt;
            const int type = ownTypes ? int(m_chart.m_aPointTypes.GetAt(point.nCell)) : PointTypeOf(subset.nSubset);
            if (last && IsThinned(pt, last->pt) && type == last->nType) continue;
            visit(last.emplace(point, pt, type));
        }
    }

    void DrawSymbols(const PlotSubset& subset, Pass pass)
    {
        const bool shadow = pass == Pass::Shadow;
        const bool ownColors = !shadow && HasPointColors(subset.nSubset);
        const HalfSize offset = shadow ? SquareSize(Scale(m_chart.m_Picture.nLogicalWidth, 0.002f)) : HalfSize{};
        const COLORREF cr = shadow ? ShadowColor(32) : subset.cr;
        const bool alike = !m_bBubbles && !ownColors && !HasPointTypes(subset.nSubset) && IsOpaque(cr);
        RecentPlaces places(alike ? PointCount() : 0);
        SelectSymbolColor(cr, m_chart.m_TextSizes.nThinLine);
        WalkSymbols(subset, [&](const Symbol& symbol) {
            if (ownColors) SelectSymbolColor(m_chart.m_aPointColors.GetAt(symbol.data.nCell), 1);
            const HalfSize size = m_bBubbles ? BubbleSize(symbol.data) : m_symbol;
            if (!size.w) return;
            const POINT pt{symbol.pt.x + offset.w, symbol.pt.y + offset.h};
            if (m_bBubbles)
                DrawSymbol(3, pt, size);
            else if (m_call.nMode != kSpline && places.IsNew(pt))
                DrawSymbol(symbol.nType, m_chart.m_GraphAnnotations.bTipAtPoint ? TipAt(pt, symbol.nType) : pt, size);
            if (shadow) return;
            if (IsWithinBand(symbol.pt)) AddHotSpot(subset.nSubset, symbol.data.nPoint, Around(symbol.pt, m_mark));
            if (!KeepsLabelsOff(subset.nSubset)) return;
            if (m_labels.AreShown()) m_chart.m_aOccupiedRects.Add(Around(symbol.pt, {Scale(size.w, 0.65f), Scale(size.h, 0.65f)}));
            m_chart.m_aOccupiedRects.Add(Around(symbol.pt, m_mark));
        });
    }

    void SelectSymbolColor(COLORREF cr, int nWidth)
    {
        SelectCachedPen(m_chart, m_hDC, PS_SOLID, std::max(nWidth, 1), cr);
        SelectCachedBrush(m_chart, m_hDC, cr);
    }

    // The largest value has the largest bubble; {} for a missing one.
    HalfSize BubbleSize(const DataPoint& point) const
    {
        const double z = m_chart.m_ZData.GetAt(point.nCell);
        if (m_chart.m_ZData.IsMissing(z)) return {};
        if (m_chart.m_nBubbleSize != 0 && m_chart.m_nBubbleSize != 2) m_chart.m_nBubbleSize = 1;
        const double largest = m_chart.m_nBubbleSize == 0 ? 0.034 : m_chart.m_nBubbleSize == 2 ? 0.075 : 0.05, least = largest / 10;
        const double extent = m_chart.m_ZFound.dMax - m_chart.m_ZFound.dMin;
        const double share = extent == 0 ? 1 : (z - m_chart.m_ZFound.dMin) / extent;
        const double size = z == 0 ? least : least + share * (largest - least);
        return SymbolSize(std::max(ToInt(std::clamp(size, 0.0, 1.0) * m_chart.m_Picture.nLogicalWidth), 1));
    }

    // Triangles and arrows touch the point with their tip.
    POINT TipAt(POINT pt, int nType) const
    {
        constexpr signed char kArrows[][2] = {{0, 1}, {-1, 1}, {-1, 0}, {-1, -1}, {0, -1}, {1, -1}, {1, 0}, {1, 1}};
        if (nType == 8 || nType == 9) return {pt.x, pt.y + m_symbol.h};
        if (nType == 10 || nType == 11) return {pt.x, pt.y - m_symbol.h};
        if (nType < 92 || nType > 99) return pt;
        return {pt.x + kArrows[nType - 92][0] * m_symbol.w, pt.y + kArrows[nType - 92][1] * m_symbol.h};
    }

    // The host may write the labels, and change data meanwhile.
    void DrawLabels(const PlotSubset& subset)
    {
        std::vector<Symbol> symbols;
        WalkSymbols(subset, [&](const Symbol& symbol) { symbols.push_back(symbol); });
        if (m_labels.AreShown() && m_call.nMode != kSpline)
            for (const Symbol& symbol : symbols)
                m_labels.DrawAround(subset.nSubset, symbol.data, symbol.pt, m_symbol);
        if (!ShowsSymbolsOnLines() || m_call.nMode != kSpline) return;
        SelectSymbolColor(subset.cr, m_chart.m_TextSizes.nThinLine);
        for (const Symbol& symbol : symbols)
            if (TakeSymbolPlace(symbol.pt)) DrawSymbol(PointTypeOf(subset.nSubset), symbol.pt, m_symbol);
    }

    // ---- the line or curve

    void DrawCurve(const PlotSubset& subset, Pass pass)
    {
        if (m_call.nMode == kPoints) return;
        const LinePoints line = m_call.nMode == kPointsLine ? Trace(subset) : PlaceCurve(subset);
        if (pass == Pass::Shadow) return DrawLineShadow(subset, line, false, LineShadowOffset());
        const bool curve = m_call.nMode != kPointsLine;
        if (curve) {
            SelectCachedPen(m_chart, m_hDC, LineTypeOf(subset.nSubset), 0, subset.cr);
            CLinePath path(m_hDC, &m_seen);
            for (const LinePoint& point : line) path.LineTo(point.pt);
        } else {
            DrawLines(subset, line);
        }
        if (KeepsLabelsOff(subset.nSubset))
            for (std::size_t n = 1; n < line.size(); ++n)
                if (line[n].bJoined) OccupySegment(line[n - 1].pt, line[n].pt);
        if (curve && m_call.nMode <= kFitCurveShown && ShowsSymbolsOnLines()) DrawSymbolsOnLines(subset, line);
    }

    LinePoints PlaceCurve(const PlotSubset& subset) const
    {
        const AxisMap map = MapOf(subset.nSubset);
        if (!(map.X().dMax > map.X().dMin)) return {};
        return m_call.nMode <= kFitCurveShown ? PlaceFit(subset, map) : PlaceSpline(subset, map);
    }

    int SampleCount() const // along the X axis
    {
        constexpr int kSteps[] = {300, 500, 900, 1200, 2400, 4800};
        const int choice = m_chart.m_nFitResolution;
        return kSteps[choice >= 0 && choice <= 5 ? choice : 1];
    }

    // A sample, in the units of its scales: decades on a logarithmic one.
    void AddSample(LinePoints& line, const AxisMap& map, double x, double y) const
    {
        if (!map.Time().IsOpen(x)) return;
        const PlacedPoint placed = m_clamp.Place(map.OffsetsToPicture(map.FromScales({x, y})));
        if (line.empty() || !IsThinned(placed.pt, line.back().pt)) line.push_back({placed, {}, !line.empty()});
    }

    LinePoints PlaceFit(const PlotSubset& subset, const AxisMap& map) const
    {
        const AxisScale& scale = map.X();
        double from = m_chart.m_bFitRelativeToXMin && !scale.bLog ? scale.dMin : 0;
        FittedPolynomial fit(PointsToFit(subset, map, {}, from), FitDegree(subset.nSubset));
        if (!fit.IsSolved()) return {};
        const std::vector<double> terms = fit.Coefficients();
        if (std::size_t(subset.nSubset) < m_chart.m_adBestFitCoefficients.size() / 10)
            std::copy(terms.begin(), terms.end(), m_chart.m_adBestFitCoefficients.begin() + subset.nSubset * 10);

        const OpenTime& time = map.Time();
        const double start = time.At(scale.dMin), end = time.At(scale.dMax);
        if (time.LeavesOut()) fit = {PointsToFit(subset, map, time, from = start), FitDegree(subset.nSubset)}; // no step at each night
        LinePoints line;
        for (int n = 0, count = SampleCount(); n <= count && !IsStopped(); ++n) {
            const double x = start + n * (end - start) / count;
            AddSample(line, map, time.DateAt(x), fit.At(PointAtPlace(m_chart, x) - from));
        }
        return line;
    }

    int FitDegree(int nSubset) const
    {
        const int own = int(std::min(m_chart.m_aSubsetFitDegree.GetAt(nSubset), unsigned(kHighestFitDegree)));
        return own ? own : m_call.nMode <= kFitLineShown ? 1 : std::clamp(m_chart.m_nCurveFitOrder, -1, kHighestFitDegree - 2) + 2;
    }

    std::vector<Pair> PointsToFit(const PlotSubset& subset, const AxisMap& map, const OpenTime& time, double dFrom) const
    {
        const bool shown = m_call.nMode == kFitLineShown || m_call.nMode == kFitCurveShown || (IsGraph() && m_chart.m_bRandomPointsToGraph.inForce);
        const NCUIntArray& list = *m_chart.m_pPointsShown;
        std::vector<Pair> points;
        for (int n = 0, count = shown ? list.GetSize() : m_chart.m_nPoints; n < count; ++n) {
            const int point = shown ? int(list.GetAt(n)) : n;
            const int cell = m_chart.DataCell(subset.nSubset, point);
            Pair values{IsGraph() ? point + 1.0 : m_chart.m_XData.GetAt(cell), m_chart.m_YData.GetAt(cell)};
            if (m_chart.m_YData.IsMissing(values.y) || (!IsGraph() && !HasPlaceOnX(m_chart, subset.nSubset, values.x))) continue;
            values.x = map.X().bLog ? std::log10(values.x) : time.At(values.x) - dFrom;
            if (map.Y().bLog) values.y = std::log10(values.y);
            if (std::isfinite(values.x) && std::isfinite(values.y)) points.push_back(values);
        }
        return points;
    }

    LinePoints PlaceSpline(const PlotSubset& subset, const AxisMap& map) const
    {
        std::vector<Pair> points;
        for (int n = 0, count = PointCount(); n < count && !IsStopped(); ++n) {
            const DataPoint point = PointAt(subset, n);
            if (!point.bMissing && (!map.X().bLog || point.values.x > 0)) points.push_back(point.values);
        }
        if (std::ranges::is_sorted(points, std::greater(), &Pair::x)) std::ranges::reverse(points);
        const SplineCurve curve(points);
        const std::vector<Pair>& knots = curve.Knots();
        const double low = map.X().dMin, high = map.X().dMax;
        const auto toScale = [&](double x) { return map.X().bLog ? std::log10(x) : x; };
        const auto add = [&](LinePoints& line, double u, double y) {
            AddSample(line, map, u, !map.Y().bLog ? y : y > 0 ? std::log10(y) : map.Y().dMin);
        };
        LinePoints line;
        for (std::size_t piece = 0; piece + 1 < knots.size(); ++piece) { // as far as it is in view
            const double from = toScale(knots[piece].x), to = toScale(knots[piece + 1].x);
            if (to < low || from > high) continue;
            const double left = std::max(from, low), right = std::min(to, high);
            const int count = ToInt(std::ceil((right - left) / (high - low) * SampleCount()));
            add(line, from, knots[piece].y);
            for (int n = 1; n < count; ++n) {
                const double u = left + n * (right - left) / count;
                add(line, u, curve.At(piece, map.X().bLog ? std::pow(10.0, u) : u));
            }
            add(line, to, knots[piece + 1].y);
        }
        return line;
    }

    const bool     m_bBubbles;
    const HalfSize m_symbol;
    DataLabels     m_labels;
};

} // namespace

int PlotPoints(BaseGrph& chart, const PlotCall& call)
{
    PointPlot(chart, call).Draw();
    return 1;
}
