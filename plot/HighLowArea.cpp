#include "core/Arithmetic.h"
#include "plot/DataLabels.h"
#include "plot/PlotFrame.h"
#include "plot/Shapes.h"
#include "render/GdiCache.h"

#include <algorithm>
#include <optional>

namespace {

// Where two segments that run to the right cross.
std::optional<POINT> Crossing(POINT a, POINT toA, POINT b, POINT toB)
{
    if (toA.x <= a.x || toB.x <= b.x) return {};
    const double slopeA = double(toA.y - a.y) / (toA.x - a.x), slopeB = double(toB.y - b.y) / (toB.x - b.x);
    if (slopeA == slopeB) return {};
    const double x = ((b.y - slopeB * b.x) - (a.y - slopeA * a.x)) / (slopeA - slopeB);
    return POINT{ToInt(x), ToInt(slopeB * (x - b.x) + b.y)};
}

// The space between the lines of two neighbouring subsets, in the colour of the one on top.
class HighLowAreaPlot : PlotFrame {
public:
    HighLowAreaPlot(BaseGrph& chart, const PlotCall& call) : PlotFrame(chart, call, MonoColors::Sequence) {}

    void Draw()
    {
        const std::size_t first = std::size_t(std::max(m_call.nListPos, 0));
        if (!HasContext() || first + 2 > m_aColors.size() || IsComparison(m_aList[first]) != m_call.bComparison) return;
        m_pair = {PlotSubset{m_aList[first], int(first), m_aColors[first]}, PlotSubset{m_aList[first + 1], int(first) + 1, m_aColors[first + 1]}};
        const AxisMap map = MapOf(m_pair[0].nSubset);
        const std::vector<Pair> places[] = {Place(m_pair[0], map), Place(m_pair[1], map)};
        if (places[0].empty() || IsStopped()) return;
        Join(places[0], places[1]);

        SetPolyFillMode(m_hDC, WINDING);
        UseHatchBackground(!m_chart.m_aSubsetHatch.IsEmpty());
        DrawDepth();
        DrawPieces();
        SetBkMode(m_hDC, TRANSPARENT);
        DrawLabels(map);
    }

private:
    using Line = std::vector<POINT>;

    // Missing values are plotted as they are: the area has no holes.
    std::vector<Pair> Place(const PlotSubset& subset, const AxisMap& map)
    {
        std::vector<Pair> places;
        POINT last{};
        for (int n = 0, count = PointCount(); n < count && !IsStopped(); ++n) {
            const DataPoint point = PointAt(subset, n);
            places.push_back(map.ToPicture(point.values));
            const POINT pt = m_clamp.Place(places.back()).pt;
            if (IsWithinBand(pt)) AddHotSpot(subset.nSubset, point.nPoint, Around(pt, m_mark));
            if (n > 0 && KeepsLabelsOff(subset.nSubset)) OccupySegment(last, pt);
            last = pt;
        }
        return places;
    }

    // Where one line is cut the other has a point too.
    void Join(const std::vector<Pair>& a, const std::vector<Pair>& b)
    {
        for (std::size_t n = 0; n < a.size(); ++n) {
            std::vector<double> parts{1};
            if (n > 0)
                for (const auto* line : {&a, &b}) std::ranges::copy(CutsOf((*line)[n - 1], (*line)[n]), std::back_inserter(parts));
            std::ranges::sort(parts);
            for (const double part : parts) {
                const auto add = [&](Line& line, const std::vector<Pair>& places) {
                    line.push_back(m_clamp.Place(part == 1 ? places[n] : Between(places[n - 1], places[n], part)).pt);
                };
                add(m_aLines[0], a);
                add(m_aLines[1], b);
            }
        }
    }

    void DrawDepth()
    {
        if (!m_look.nDataShadows) return;
        const int width = m_chart.m_Picture.nLogicalWidth, size = Scale(width, 0.004f);
        const double values = double(PointCount()) * double(m_aList.size());
        SelectCachedPen(m_chart, m_hDC, PS_SOLID, 1, ShadowColor(16));
        if (m_look.Is3D() && values <= m_chart.m_nPlotDetailPointLimit) {
            const POINT depth{2 * size, 2 * ToInt(width * double(0.004f) * m_chart.m_Picture.fPixelAspect)};
            SelectCachedBrush(m_chart, m_hDC, SideColor(m_pair[0].cr));
            for (const Line& line : m_aLines)
                for (std::size_t n = 1; n < line.size(); ++n)
                    if (!m_seen.Misses(std::span(&line[n - 1], 2))) DrawSide(m_hDC, line[n - 1], line[n], depth);
            return DrawSide(m_hDC, m_aLines[0].back(), m_aLines[1].back(), depth);
        }
        if (!HasShadow(HatchOf(m_pair[0])) || !HasShadow(HatchOf(m_pair[1]))) return;
        const HalfSize offset = SquareSize(size);
        SelectCachedBrush(m_chart, m_hDC, ShadowColor(32));
        FillBetween(0, m_aLines[0].size() - 1, {}, {}, {offset.w, offset.h});
    }

    // A new piece starts wherever the other line comes on top.
    void DrawPieces()
    {
        const Line &a = m_aLines[0], &b = m_aLines[1];
        std::size_t start = 0;
        std::optional<POINT> from;
        int top = a[0].y <= b[0].y ? 0 : 1;
        for (std::size_t k = 1; k < a.size(); ++k) {
            const bool crossed = top == 0 ? b[k].y < a[k].y : a[k].y < b[k].y;
            if (!crossed) continue;
            const std::optional<POINT> to = Crossing(a[k - 1], a[k], b[k - 1], b[k]);
            FillBetween(start, k - 1, from, to, {}, &m_pair[std::size_t(top)]);
            from = to;
            start = k;
            top = 1 - top;
        }
        FillBetween(start, a.size() - 1, from, {}, {}, &m_pair[std::size_t(top)]);
    }

    // In the colours of a subset, or as selected.
    void FillBetween(std::size_t nFirst, std::size_t nLast, std::optional<POINT> from, std::optional<POINT> to, POINT offset, const PlotSubset* pLook = nullptr)
    {
        constexpr std::size_t kMost = 15000; // what a metafile holds
        for (; nLast - nFirst > kMost; nFirst += kMost, from.reset()) FillBetween(nFirst, nFirst + kMost, from, {}, offset, pLook);
        std::vector<POINT> corners;
        const auto add = [&](POINT pt) { m_seen.Extend(corners, {pt.x + offset.x, pt.y + offset.y}); };
        if (from) add(*from);
        for (std::size_t n = nFirst; n <= nLast; ++n) add(m_aLines[0][n]);
        if (to) add(*to);
        for (std::size_t n = nLast + 1; n-- > nFirst;) add(m_aLines[1][n]);
        if (m_seen.Misses(corners)) return;
        if (pLook) {
            SelectFill(*pLook);
            SelectCachedPen(m_chart, m_hDC, PS_SOLID, 1, pLook->cr);
        }
        Polygon(m_hDC, corners.data(), int(corners.size()));
    }

    void DrawLabels(const AxisMap& map)
    {
        DataLabels labels(m_chart, m_hDC, m_call.pos);
        if (!labels.AreShown()) return;
        for (const PlotSubset& subset : m_pair) {
            POINT last{-99999, -99999};
            for (int n = 0, count = PointCount(); n < count && !IsStopped(); ++n) {
                const DataPoint point = PointAt(subset, n);
                const POINT pt = m_clamp.Place(map.ToPicture(point.values)).pt;
                if (point.bMissing || IsThinned(pt, last)) continue;
                labels.Draw(subset.nSubset, point, pt, {});
                last = pt;
            }
        }
    }

    std::array<PlotSubset, 2> m_pair{};
    Line m_aLines[2];
};

} // namespace

// Neighbours with the high/low method make pairs. One subset alone has no space to fill: it is drawn as its line.
int PlotHighLowArea(BaseGrph& chart, const PlotCall& call)
{
    const bool own = call.nListPos >= 0 && call.nMethod == CQPM_HIGHLOW;
    const std::size_t next = std::size_t(call.nListPos + 1);
    if (own && (next >= call.pSubsets->size() || SplitMethod(chart.m_aSubsetPlottingMethods.GetAt((*call.pSubsets)[next])).nMethod != call.nMethod)) {
        PlotCall line = call;
        line.nMode = kLines;
        return PlotLines(chart, line);
    }
    HighLowAreaPlot(chart, call).Draw();
    return own ? 2 : 1;
}
