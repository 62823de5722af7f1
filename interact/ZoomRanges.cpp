#include "axes/AxisBands.h"
#include "axes/AxisMap.h"
#include "axes/BaseGrph.h"
#include "core/Arithmetic.h"
#include "core/Notifications.h"
#include "include/cqplot.h"
#include "interact/HotSpots.h"
#include "interact/MouseMessages.h"
#include "interact/UserChange.h"
#include "interact/ZoomBox.h"

#include <cmath>
#include <numeric>

namespace {

constexpr float kBandTolerance = 0.04f; // of the picture's height: a box may begin or end a little outside its band
constexpr int kLeastPoints = 3;

// Ends in the units of a scale: exponents where it is logarithmic.
struct Span {
    double lo, hi;
    double Extent() const { return hi - lo; }
};

Span RangeOf(const AxisScale& scale)
{
    return {scale.dMin, scale.dMax};
}

// The ranges under a finished zoom box. The box has an upper corner, whose values are the high ends, and a
// lower one; each lies in the band of an axis.
class ZoomRanges {
public:
    explicit ZoomRanges(BaseGrph& chart) : m_chart(chart), m_zoom(chart.m_Zoom), m_box(m_zoom.DrawsLine() ? chart.m_Drag.rcDrag : chart.m_Drag.Box())
    {
        // a line runs from the high ends to the low ones
        const bool line = m_zoom.DrawsLine();
        const LONG high = line ? m_box.left : m_box.right, low = line ? m_box.right : m_box.left;
        m_upper = {high, m_box.top};
        m_lower = {low, m_box.bottom};
        if (chart.m_bRotated) std::swap(m_upper.y, m_lower.y);
    }

    bool IsUsable()
    {
        const int width = std::abs(int(m_box.right - m_box.left)), height = std::abs(int(m_box.bottom - m_box.top));
        if (m_zoom.nStyle < 2 && (width < m_zoom.nMinWidth || height < m_zoom.nMinHeight)) return false;
        if (SpansTooFewSeconds(m_chart, width)) return false;
        return m_chart.PositionsInUse() > 0 && ToLogical(m_chart, m_upper) && ToLogical(m_chart, m_lower) && FindAxes();
    }

    void Find()
    {
        m_x = FindX(false);
        m_topX = FindX(true);
        m_y = FindY(false);
        m_rightY = FindY(true);
    }

    void Report() const
    {
        const double first = FirstPointShown(m_chart);
        const Span spans[] = {{m_x.lo + first, m_x.hi + first}, m_y, m_rightY, m_topX};
        for (std::size_t n = 0; n < std::size(spans); ++n) {
            m_zoom.aBoxMin[n] = spans[n].lo;
            m_zoom.aBoxMax[n] = spans[n].hi;
        }
    }

    // The box as the host knows it, which may have changed it.
    void TakeReported()
    {
        const double first = FirstPointShown(m_chart);
        const auto ends = [&](std::size_t n) { return std::minmax(m_zoom.aBoxMin[n], m_zoom.aBoxMax[n]); }; // a line may run either way
        m_x = {ends(0).first - first, ends(0).second - first};
        m_topX = {ends(3).first, ends(3).second};
        m_y = {m_zoom.aBoxMin[1], m_zoom.aBoxMax[1]}; // perhaps of two axes
        m_rightY = {m_zoom.aBoxMin[2], m_zoom.aBoxMax[2]};
        m_nFirst = std::max(m_chart.m_aAxesInUse.Find(unsigned(m_zoom.nFirstAxis)), 0);
        m_nLast = std::max(m_chart.m_aAxesInUse.Find(unsigned(m_zoom.nLastAxis)), m_nFirst);
        ToLogical(m_chart, m_upper);
        ToLogical(m_chart, m_lower);
    }

    // False: too few points of a graph lie in the box.
    bool Apply()
    {
        if (m_chart.IsType(CQO_GRAPH) && !ZoomPoints()) return false;
        const OpenTime time(m_chart);
        const Span whole{time.At(m_chart.m_XScale.dMin), time.At(m_chart.m_XScale.dMax)}, box{time.At(m_x.lo), time.At(m_x.hi)};
        const double below = whole.Extent() ? (box.lo - whole.lo) / whole.Extent() : 0, above = whole.Extent() ? (whole.hi - box.hi) / whole.Extent() : 0;
        for (auto* scales : {&m_chart.m_aExtraXScale, &m_chart.m_aExtraTXScale})
            for (AxisScale& scale : *scales) Cut(scale, RangeOf(scale), below, above);
        Store(m_chart.m_XScale, m_x);
        Store(m_chart.m_TXScale, m_topX);
        ZoomAxes();
        m_zoom.bZoomed = 1;
        return true;
    }

private:
    const RECT& Band(int nPos) const { return m_chart.m_aYScale[AxisPos{nPos}].rcBand; }
    const RECT& OuterBand(int nPos) const { return m_chart.m_aYScale[AxisPos{nPos}].rcBandOuter; }

    static void Store(AxisScale& scale, Span span)
    {
        scale.dZoomMin = span.lo;
        scale.dZoomMax = span.hi;
    }

    // Leaves fractions of a range out.
    static void Cut(AxisScale& scale, Span range, double below, double above)
    {
        Store(scale, {range.lo + range.Extent() * below, range.hi - range.Extent() * above});
    }

    bool FindAxes()
    {
        const int last = m_chart.PositionsInUse() - 1, gap = m_zoom.nStyle ? 0 : Scale(m_chart.m_Picture.nLogicalHeight, kBandTolerance);
        LONG top = Band(0).top, bottom = Band(0).bottom;
        for (int n = 0; n <= last; ++n) {
            top = std::min(top, Band(n).top);
            bottom = std::max(bottom, Band(n).bottom);
        }
        m_upper.y = std::clamp(m_upper.y, top, bottom);
        m_lower.y = std::clamp(m_lower.y, top, bottom);

        m_nFirst = 0;
        for (int n = 0; n <= last; ++n) {
            const bool below = n < last && Band(n).bottom - gap <= m_upper.y && m_upper.y <= Band(n + 1).top;
            if (!below && !(Band(n).top <= m_upper.y && m_upper.y <= Band(n).bottom - gap)) continue;
            m_nFirst = below ? n + 1 : n;
            break;
        }
        m_nLast = last;
        for (int n = 0; n <= last; ++n) {
            const bool below = n < last && Band(n).bottom <= m_lower.y && m_lower.y <= Band(n + 1).top + gap;
            if (!below && !(Band(n).top <= m_lower.y && m_lower.y <= Band(n).bottom + gap)) continue;
            m_nLast = n;
            break;
        }
        m_zoom.nFirstAxis = m_chart.AxisNumber(AxisPos{m_nFirst});
        m_zoom.nLastAxis = m_chart.AxisNumber(AxisPos{m_nLast});
        return m_nLast >= m_nFirst;
    }

    // The value of a corner, held within what the axis shows.
    static double Held(double value, const AxisScale& scale)
    {
        if (scale.bLog) value = std::log10(value);
        if (!std::isfinite(value)) return scale.dMin;
        return std::clamp(value, std::min(scale.dMin, scale.dMax), std::max(scale.dMin, scale.dMax));
    }

    Pair ValuesAt(POINT corner, int nPos, ScaleSides sides) const
    {
        return AxisMap(m_chart, AxisPos{nPos}, sides, m_chart.m_bRotated).ToValues({double(corner.x), double(corner.y)});
    }

    // A span that is hardly more than a click shows everything instead.
    static bool IsWide(Span span, bool bLog, int nExponent)
    {
        const double extent = std::abs(span.Extent()) * (bLog ? 1.0 : std::pow(10.0, -nExponent));
        const bool small = std::abs(span.lo) <= 1 && std::abs(span.hi) <= 1;
        return extent > double(small ? 5e-6f : 3e-5f);
    }

    int Exponent(const AutoRange& found) const { return m_chart.m_Render.bRescaleData ? 0 : found.nLabelExponent; }

    Span FindX(bool bTop) const
    {
        const AxisScale& scale = bTop ? m_chart.m_TXScale : m_chart.m_XScale;
        const Span whole = RangeOf(scale);
        if (!scale.bInUse || !m_zoom.ZoomsX()) return whole;
        const Span box{Held(ValuesAt(m_lower, m_nLast, {false, bTop}).x, scale), Held(ValuesAt(m_upper, m_nFirst, {false, bTop}).x, scale)};
        if (m_zoom.DrawsLine()) return box;
        if (!bTop && m_chart.m_DateAxis.nMode) return box.lo == box.hi ? whole : box;
        const bool narrow = !IsWide(box, scale.bLog, Exponent(bTop ? m_chart.m_TXFound : m_chart.m_XFound));
        return narrow && !(!bTop && m_chart.m_XAxis.bLabelRequest) ? whole : box;
    }

    Span FindY(bool bRight) const
    {
        auto& scales = bRight ? m_chart.m_aRYScale : m_chart.m_aYScale;
        const AxisScale &first = scales[AxisPos{m_nFirst}], &last = scales[AxisPos{m_nLast}];
        const Span whole{last.dMin, first.dMax};
        if (!first.bInUse && !last.bInUse) return whole;
        if (!m_zoom.ZoomsY()) return whole;
        Span box{Held(ValuesAt(m_lower, m_nLast, {bRight, false}).y, last), Held(ValuesAt(m_upper, m_nFirst, {bRight, false}).y, first)};
        const AxisMap map(m_chart, AxisPos{m_nFirst}, {bRight, false}, m_chart.m_bRotated);
        if (map.IsBackToBack()) { // the lower end is in the middle
            const bool across = m_lower.x <= map.Middle() && map.Middle() <= m_upper.x;
            box = {across ? first.dMin : std::min(box.lo, box.hi), std::max(box.lo, box.hi)};
        }
        const int axis = m_chart.AxisNumber(AxisPos{m_nFirst});
        const bool one = m_nFirst == m_nLast;
        return m_zoom.DrawsLine() || !one || IsWide(box, first.bLog, Exponent((bRight ? m_chart.m_aRYFound : m_chart.m_aYFound)[axis])) ? box : whole;
    }

    // X counts points: whole ones make up the new page.
    bool ZoomPoints()
    {
        const int shown = m_chart.m_nPointsToGraph.inForce;
        const int first = std::max(ToInt(std::ceil(m_x.lo)), 1), last = std::min({ToInt(std::floor(m_x.hi)), m_chart.m_nPoints, shown});
        const int count = last - first + 1;
        if (count < kLeastPoints) return false;
        if (!m_zoom.ZoomsX()) return true;
        ScrollState& scroll = m_chart.m_Scroll;
        const int before = FirstPointShown(m_chart);
        if (!m_zoom.bZoomed) {
            m_zoom.nSavedFirstPoint = scroll.nFirstPoint;
            m_zoom.nSavedPoints = m_chart.m_nPointsToGraph.host;
            m_zoom.nSavedCustomPoints = m_chart.m_nPointsToGraph.user;
        }
        m_chart.m_nPointsToGraph.host = m_chart.m_nPointsToGraph.user = count;
        scroll.nFirstPoint = before + first;
        scroll.nPointPos = 0;
        return true;
    }

    // ---- the axes in view, their shares of the height and their ranges

    // Axes that stand side by side in one band are zoomed together.
    int GroupOf(int nPos) const { return FindBand(m_chart, AxisPos{nPos}); }

    void ZoomAxes()
    {
        const std::vector<float> old = OldShares();
        int last = m_nLast;
        while (last + 1 < m_chart.PositionsInUse() && GroupOf(last + 1) == GroupOf(m_nLast)) ++last;
        int first = m_nFirst;
        while (first > 0 && GroupOf(first - 1) == GroupOf(m_nFirst)) --first;

        std::vector<std::pair<Span, Span>> ranges; // by new position, before any is overwritten
        m_zoom.aAxes.RemoveAll();
        std::vector<float> shares;
        for (int n = first; n <= last; ++n) {
            m_zoom.aAxes.Add(unsigned(m_chart.AxisNumber(AxisPos{n})));
            ranges.push_back({RangeIn(n, false), RangeIn(n, true)});
            if (n == first || GroupOf(n) != GroupOf(n - 1)) shares.push_back(HeightInBox(n));
        }
        for (std::size_t n = 0; n < ranges.size(); ++n) {
            Store(m_chart.m_aYScale[AxisPos{int(n)}], ranges[n].first);
            Store(m_chart.m_aRYScale[AxisPos{int(n)}], ranges[n].second);
        }
        TakeShares(shares, old);
    }

    // An axis whose band the box cuts loses the same fraction of its range as the band of its height.
    Span RangeIn(int nPos, bool bRight) const
    {
        auto& scales = bRight ? m_chart.m_aRYScale : m_chart.m_aYScale;
        const Span whole = RangeOf(scales[AxisPos{nPos}]);
        const bool top = GroupOf(nPos) == GroupOf(m_nFirst), bottom = GroupOf(nPos) == GroupOf(m_nLast);
        const Span box = bRight ? m_rightY : m_y;
        const Span upper = RangeOf(scales[AxisPos{m_nFirst}]), lower = RangeOf(scales[AxisPos{m_nLast}]);
        const double above = upper.Extent() ? (upper.hi - box.hi) / upper.Extent() : 0, below = lower.Extent() ? (box.lo - lower.lo) / lower.Extent() : 0;
        return {bottom ? whole.lo + below * whole.Extent() : whole.lo, top ? whole.hi - above * whole.Extent() : whole.hi};
    }

    float HeightInBox(int nPos) const
    {
        const RECT &band = Band(nPos), &outer = OuterBand(nPos);
        const LONG top = GroupOf(nPos) == GroupOf(m_nFirst) && !m_chart.m_bRotated ? std::max(m_upper.y, band.top) : band.top;
        const LONG bottom = GroupOf(nPos) == GroupOf(m_nLast) && !m_chart.m_bRotated ? std::min(m_lower.y, band.bottom) : band.bottom;
        return float(std::max(bottom - top, LONG(0)) + (outer.bottom - outer.top) - (band.bottom - band.top));
    }

    std::vector<float> OldShares() const
    {
        const NCFloatArray& shares = m_zoom.afProportions.IsEmpty() ? m_chart.m_afCurAxisProportions : m_zoom.afProportions;
        return {shares.begin(), shares.end()};
    }

    // Bands that stay whole don't shrink while the first one is cut.
    void TakeShares(std::vector<float>& shares, const std::vector<float>& old) const
    {
        const float height = std::accumulate(shares.begin(), shares.end(), 0.0f);
        for (float& share : shares) share = height > 0 ? share / height : 1.0f / float(shares.size());
        if (shares.size() > 1 && old.size() == shares.size()) {
            shares[0] = std::min(shares[0], old[0]);
            for (std::size_t n = 1; n < shares.size(); ++n) shares[n] = std::max(shares[n], old[n]);
        }
        const float sum = std::accumulate(shares.begin(), shares.end(), 0.0f);
        m_zoom.afProportions.RemoveAll();
        for (const float share : shares) m_zoom.afProportions.Add(sum > 0.99f && sum < 1.01f ? share : share / sum);
    }

    BaseGrph& m_chart;
    ZoomState& m_zoom;
    RECT m_box;
    POINT m_upper{}, m_lower{};
    int m_nFirst = 0, m_nLast = 0; // positions of the uppermost and the lowest axis under the box
    Span m_x{}, m_topX{}, m_y{}, m_rightY{};
};

} // namespace

bool ShowReportedBox(BaseGrph& chart)
{
    ZoomRanges ranges(chart);
    ranges.TakeReported();
    return ranges.Apply();
}

int BaseGrph::EndZoom(UINT nFlags, POINT, bool bMiddleButton)
{
    const int released = bMiddleButton ? CQN_MBUTTONUP : CQN_LBUTTONUP;
    ZoomRanges ranges(*this);
    const bool usable = ranges.IsUsable();
    if (usable) ranges.Find();
    if (usable && m_Zoom.nStyle) {
        const RECT box = m_Drag.rcDrag;
        ranges.Report();
        m_Input.nMouseFlags = int(nFlags);
        if (Notify(*this, released) && (box.left != box.right || box.top != box.bottom)) Notify(*this, CQN_ZOOMED);
        return 1;
    }
    if (!usable || !ranges.Apply()) {
        NotifyButton(*this, released, nFlags);
        return 1;
    }
    if (ShowUserChange(*this)) Notify(*this, CQN_ZOOMED);
    return 0;
}
