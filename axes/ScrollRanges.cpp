#include "axes/ScrollRanges.h"

#include "axes/BaseGrph.h"
#include "axes/ValueRange.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"

namespace {

constexpr int kZoomSteps = 30000, kMostPositions = 32000, kMostPointsPerStep = 250;

class ScrollRanges {
public:
    explicit ScrollRanges(BaseGrph& chart)
        : m_chart(chart), m_scroll(chart.m_Scroll), m_nSubsetBar(chart.m_bRotated ? SB_HORZ : SB_VERT), m_nPointBar(chart.m_bRotated ? SB_VERT : SB_HORZ)
    {
    }

    void Set()
    {
        if (m_scroll.bSubsets) ListSubsetPages();
        m_chart.SetScrollRange(m_nSubsetBar, m_scroll.bSubsets, m_scroll.bSubsets ? m_scroll.nSubsetPositions : 0, true);
        if (m_scroll.bSubsets) m_chart.SetScrollPos(m_nSubsetBar, m_chart.m_nSubsetScrollPos, true);

        const bool zoomsX = m_chart.IsType(CQO_SGRAPH) && m_scroll.bXZoomBar;
        if (m_scroll.bPoints)
            SetPointBar();
        else if (!zoomsX || !m_chart.m_Zoom.bZoomed)
            Hide(m_nPointBar);
        if (zoomsX) SetXZoomBar();

        if (m_scroll.bSubsets) {
            m_chart.UpdateScrollingSubsets();
            m_scroll.bYZoomScrolling = 0;
        } else if (m_scroll.bYZoomBar) {
            SetYZoomBar();
        }
    }

private:
    void Hide(int bar) { m_chart.SetScrollRange(bar, 0, 0, true); }

    // Every page shows the listed subsets; the others scroll, comparison subsets apart.
    void ListSubsetPages()
    {
        const NCUIntArray& fixed = m_chart.m_aRandomSubsetsToGraph.inForce;
        std::vector<bool> isFixed(std::size_t(m_chart.m_nSubsets));
        for (const unsigned subset : fixed) isFixed[subset] = true;
        const std::vector<int>& comparison = m_chart.m_aAltMethodSubsets[0];
        const auto others = std::count_if(comparison.begin(), comparison.end(), [&](int subset) { return !isFixed[std::size_t(subset)]; });
        const int scrolling = std::max(m_chart.m_nSubsets - fixed.GetSize() - int(others), 0);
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
        m_chart.SetScrollRange(m_nPointBar, 1, m_scroll.nPointPositions, true);
        m_chart.SetScrollPos(m_nPointBar, pos, true);
    }

    // Place of a zoomed range on a bar: 0 at the start of the whole range, 30000 at its end.
    static double ZoomPosition(const AxisScale& scale, const ValueRange& whole)
    {
        const double room = whole.Extent() - (scale.dZoomMax - scale.dZoomMin);
        return room == 0 ? kZoomSteps : std::clamp((scale.dZoomMin - whole.lo) / room, 0.0, 1.0) * kZoomSteps;
    }

    void SetZoomBar(int bar, double pos)
    {
        m_chart.SetScrollRange(bar, 1, kZoomSteps, false);
        m_chart.SetScrollPos(bar, ToInt(pos), true);
    }

    void SetXZoomBar()
    {
        m_scroll.bPoints = m_chart.m_Zoom.bZoomed;
        if (!m_chart.m_Zoom.bZoomed) return Hide(SB_HORZ);
        const AxisRef axis = m_chart.XAxisAt(!m_chart.m_XScale.bInUse && m_chart.m_TXScale.bInUse);
        ValueRange whole{axis.found.dMin, axis.found.dMax};
        if (!axis.IsTop() && m_chart.m_BusinessHours.bOn) whole.hi = m_chart.m_BusinessHours.dFoundMax;
        m_scroll.nFirstPoint = ToInt(ZoomPosition(axis.scale, whole));
        SetZoomBar(SB_HORZ, m_scroll.nFirstPoint);
    }

    void SetYZoomBar()
    {
        m_scroll.bYZoomScrolling = m_chart.m_Zoom.bZoomed;
        if (!m_chart.m_Zoom.bZoomed) return Hide(m_nSubsetBar);
        const AutoRange& found = m_chart.m_aYFound[0];
        ValueRange whole{found.dMin, found.dMax};
        if (m_chart.m_nPercentAxisSide)
            whole = {0, 102};
        else if (m_chart.m_nStackedAxisSide)
            whole = {m_chart.m_dStackedYMin, m_chart.m_dStackedYMax};
        const AxisScale& scale = m_chart.m_aYScale[AxisPos{}];
        const bool full = whole.Extent() == scale.dZoomMax - scale.dZoomMin;
        const double fromTop = full ? kZoomSteps : kZoomSteps - ZoomPosition(scale, whole);
        SetZoomBar(m_nSubsetBar, m_chart.m_bRotated ? kZoomSteps - fromTop : fromTop);
    }

    BaseGrph& m_chart;
    ScrollState& m_scroll;
    const int m_nSubsetBar, m_nPointBar;
};

} // namespace

void SetScrollRanges(BaseGrph& chart)
{
    ScrollRanges(chart).Set();
}
