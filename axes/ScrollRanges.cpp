#include "axes/ScrollRanges.h"

#include "axes/BaseGrph.h"
#include "axes/OpenTime.h"
#include "axes/StackedTotals.h"
#include "core/Arithmetic.h"
#include "core/ScrollUse.h"
#include "include/cqplot.h"

namespace {

constexpr int kZoomSteps = 30000, kMostPositions = 32000, kMostPointsPerStep = 250;

struct ZoomedRange {
    AxisScale& scale;
    ValueRange whole; // in open time
    OpenTime   time = {};

    double View() const { return time.At(scale.dZoomMax) - time.At(scale.dZoomMin); }
    double Room() const { return whole.Extent() - View(); }
    bool HasRoom() const { return Room() > std::abs(whole.Extent()) * 1e-9; }

    // 0 at the start of the whole range, 1 at its end
    double Place() const { return HasRoom() ? std::clamp((time.At(scale.dZoomMin) - whole.lo) / Room(), 0.0, 1.0) : 0; }
    void MoveTo(double place)
    {
        if (!HasRoom()) return;
        const double view = View(), start = whole.lo + place * Room();
        scale.dZoomMin = time.DateAt(start);
        scale.dZoomMax = time.DateAt(start + view);
    }
};

ValueRange Found(const AutoRange& found)
{
    return {found.dMin, found.dMax};
}

// What a zoomed Y range moves in.
ValueRange WholeY(const BaseGrph& chart, int nAxis, bool bRight)
{
    return WholeRange((bRight ? chart.m_aRYAxis : chart.m_aYAxis)[nAxis], (bRight ? chart.m_aRYFound : chart.m_aYFound)[nAxis]);
}

// All ranges that a zoom bar moves. The first one in use with room to move gives the steps of the bar and
// its position.
std::vector<ZoomedRange> RangesOf(BaseGrph& chart, int nBar)
{
    std::vector<ZoomedRange> ranges;
    if (nBar == SB_VERT) {
        const NCUIntArray& axes = chart.m_Zoom.aAxes;
        for (const bool right : {false, true})
            for (int n = 0; n < std::clamp(axes.GetSize(), 1, kAxes); ++n)
                ranges.push_back({(right ? chart.m_aRYScale : chart.m_aYScale)[AxisPos{n}], WholeY(chart, std::min(int(axes.GetAt(n)), kAxes - 1), right)});
        return ranges;
    }
    const OpenTime time(chart);
    ranges.push_back({chart.m_XScale, {time.At(chart.m_XFound.dMin), time.At(chart.m_XFound.dMax)}, time});
    ranges.push_back({chart.m_TXScale, Found(chart.m_TXFound)});
    for (const bool top : {false, true})
        for (int n = 0; n < int(chart.m_aExtraXAxis.size()); ++n) {
            const AxisRef axis = chart.ExtraXAxisAt(n, top);
            ranges.push_back({axis.scale, Found(axis.found)});
        }
    return ranges;
}

const ZoomedRange& Leading(const std::vector<ZoomedRange>& ranges)
{
    const auto found = std::find_if(ranges.begin(), ranges.end(), [](const ZoomedRange& range) { return range.scale.bInUse && range.HasRoom(); });
    return found == ranges.end() ? ranges.front() : *found;
}

// Y bars run from the top down; in a rotated chart they lie, and higher values stand at the right.
double PlaceOfPosition(const BaseGrph& chart, int nBar, int nPos)
{
    const double place = double(nPos) / kZoomSteps;
    return nBar == SB_VERT && !chart.m_bRotated ? 1 - place : place;
}

int PositionOfPlace(const BaseGrph& chart, int nBar, double place)
{
    return std::max(ToInt((nBar == SB_VERT && !chart.m_bRotated ? 1 - place : place) * kZoomSteps), 1);
}

class ScrollRanges {
public:
    explicit ScrollRanges(BaseGrph& chart) : m_chart(chart), m_scroll(chart.m_Scroll) {}

    void Set()
    {
        const bool zoomed = m_chart.m_Zoom.bZoomed;
        m_scroll.bYZoomScrolling = !m_scroll.bSubsets && m_scroll.bYZoomBar && zoomed;
        if (m_scroll.bSubsets) {
            ListSubsetPages();
            SetBar(SB_VERT, m_scroll.nSubsetPositions, m_chart.m_nSubsetScrollPos);
            m_chart.UpdateScrollingSubsets();
        } else {
            SetZoomBar(SB_VERT, m_scroll.bYZoomScrolling);
        }

        const bool zoomsX = m_chart.IsType(CQO_SGRAPH) && m_scroll.bXZoomBar;
        if (zoomsX) m_scroll.bPoints = zoomed;
        if (m_scroll.bPoints && !zoomsX)
            SetPointBar();
        else if (const int pos = SetZoomBar(SB_HORZ, zoomsX && zoomed))
            m_scroll.nFirstPoint = pos;
    }

private:
    void SetBar(int nBar, int nPositions, int nPos)
    {
        m_chart.SetScrollBar(BarOnWindow(m_chart, nBar), nPositions ? 1 : 0, nPositions, nPos);
    }

    int SetZoomBar(int nBar, bool bShow)
    {
        const int pos = bShow ? PositionOfPlace(m_chart, nBar, Leading(RangesOf(m_chart, nBar)).Place()) : 0;
        SetBar(nBar, bShow ? kZoomSteps : 0, pos);
        return pos;
    }

    // Every page shows the listed subsets; the others scroll, comparison subsets apart unless there are no others.
    void ListSubsetPages()
    {
        const NCUIntArray& fixed = m_chart.m_aRandomSubsetsToGraph.inForce;
        std::vector<bool> isFixed(std::size_t(m_chart.m_nSubsets));
        for (const unsigned subset : fixed) isFixed[subset] = true;
        const std::vector<int>& comparison = m_chart.m_aAltMethodSubsets[0];
        const auto others = std::count_if(comparison.begin(), comparison.end(), [&](int subset) { return !isFixed[std::size_t(subset)]; });
        const int scrolling = int(comparison.size()) == m_chart.m_nSubsets ? int(others) : std::max(m_chart.m_nSubsets - fixed.GetSize() - int(others), 0);
        int& page = m_chart.m_Look.inForce.nScrollingSubsets;
        page = std::min(page, scrolling);
        m_scroll.nFixedSubsets = fixed.GetSize();
        m_scroll.nSubsetPositions = scrolling - page + 1;
        m_scroll.aSubsetStarts.clear();
        for (int subset = 0; subset < m_chart.m_nSubsets && int(m_scroll.aSubsetStarts.size()) < m_scroll.nSubsetPositions; ++subset)
            if (!isFixed[std::size_t(subset)]) m_scroll.aSubsetStarts.push_back(subset);
    }

    // A bar has some 32000 positions; with more of them each moves several points.
    void SetPointBar()
    {
        const int points = m_chart.m_nPoints, page = m_chart.m_nPointsToGraph.inForce;
        const int before = m_scroll.nPointPositions;
        int& step = m_scroll.nPointsPerStep;
        step = 1;
        if (points - page + 1 > kMostPositions && m_chart.IsType(CQO_GRAPH))
            for (step = 2; step < kMostPointsPerStep && points / step >= kMostPositions;) ++step;
        m_scroll.nPointPositions = points / step - page / step + 1;

        int pos = m_scroll.nFirstPoint;
        if (pos == 1) {
            pos = m_scroll.bStartAtLastPage ? m_scroll.nPointPositions : 1;
        } else if (step > 1) {
            const bool keeps = m_scroll.nPointPos && m_scroll.nPointPositions == before;
            pos = keeps ? m_scroll.nPointPos : std::min((pos - 1) / step + 1, m_scroll.nPointPositions);
        }
        if (step > 1) m_scroll.nPointPos = pos;
        SetBar(SB_HORZ, m_scroll.nPointPositions, pos);
    }

    BaseGrph& m_chart;
    ScrollState& m_scroll;
};

} // namespace

int BarOnWindow(const RBaseEnt& chart, int nBar)
{
    return chart.m_bRotated ? SB_HORZ + SB_VERT - nBar : nBar;
}

void SetScrollRanges(BaseGrph& chart)
{
    ScrollRanges(chart).Set();
}

bool MovesZoom(const BaseGrph& chart, int nBar)
{
    if (!chart.m_Zoom.bZoomed) return false;
    return nBar == SB_VERT ? chart.m_Scroll.bYZoomScrolling : chart.IsType(CQO_SGRAPH) && chart.m_Scroll.bXZoomBar;
}

bool BaseGrph::GetScrollUse(int nBar, ScrollUse& use)
{
    const bool subsets = nBar == SB_VERT;
    if (MovesZoom(*this, nBar)) {
        const std::vector<ZoomedRange> ranges = RangesOf(*this, nBar);
        const ZoomedRange& range = Leading(ranges);
        const double view = range.HasRoom() ? range.View() / range.Room() * kZoomSteps : 1;
        const int page = std::clamp(ToInt(view), 1, kZoomSteps);
        use = {.nMax = kZoomSteps, .nLine = std::clamp(Scale(view, 0.05f), 1, kZoomSteps), .nPage = page, .nWheel = page / 10, .bTopIsMax = subsets && m_bRotated};
        return true;
    }
    if (subsets ? !m_Scroll.bSubsets : !m_Scroll.bPoints) return false;
    if (subsets) {
        use = {.nMax = m_Scroll.nSubsetPositions, .nPage = Look().nScrollingSubsets};
    } else {
        const int page = m_nPointsToGraph.inForce / std::max(m_Scroll.nPointsPerStep, 1);
        const bool between = m_Scroll.nPointsPerStep > 1 && m_Scroll.nFirstPoint != FirstPointAt(*this, GetScrollPos(BarOnWindow(*this, nBar)));
        use = {.nMax = m_Scroll.nPointPositions, .nPage = page, .nWheel = std::max(page / 10, 3), .bBetween = between};
    }
    return true;
}

void MoveZoom(BaseGrph& chart, int nBar, int nPos)
{
    const double place = nPos <= 1 ? PlaceOfPosition(chart, nBar, 0) : PlaceOfPosition(chart, nBar, nPos); // the bar begins at 1
    for (ZoomedRange& range : RangesOf(chart, nBar)) range.MoveTo(place);
}

int PositionOfX(BaseGrph& chart, bool bTop, double dX)
{
    const ZoomedRange range = RangesOf(chart, SB_HORZ)[bTop];
    const bool before = dX < range.scale.dMin, behind = dX > range.scale.dMax;
    if (!(before || behind) || !std::isfinite(dX) || !range.HasRoom()) return -1;
    const int beside = Scale(range.View() / range.whole.Extent() * kZoomSteps, 0.1f);
    const double start = range.time.At(dX) - range.whole.lo - (behind ? range.View() : 0);
    return std::clamp(ToInt(start / range.Room() * kZoomSteps) + (behind ? beside : -beside), 0, kZoomSteps);
}

int FirstPointAt(const BaseGrph& chart, int nPos)
{
    const int step = std::max(chart.m_Scroll.nPointsPerStep, 1);
    const int last = std::max(chart.m_nPoints - chart.m_nPointsToGraph.inForce + 1, 1); // the host may just have taken points away
    return nPos >= chart.m_Scroll.nPointPositions ? last : HoldWithin((nPos - 1) * step + 1, 1, last);
}

int PositionOfPoint(const BaseGrph& chart, int nFirst)
{
    const int step = std::max(chart.m_Scroll.nPointsPerStep, 1);
    return std::clamp((nFirst - 1) / step + 1, 1, std::max(chart.m_Scroll.nPointPositions, 1));
}
