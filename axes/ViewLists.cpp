#include "axes/ViewLists.h"

#include "axes/BaseGrph.h"
#include "axes/StackedTotals.h"

#include <numeric>

namespace {

class ViewLists {
public:
    explicit ViewLists(BaseGrph& chart) : m_chart(chart), m_zoom(chart.m_Zoom) {}

    bool Build()
    {
        CheckHostShares(); // a zoom begins with them
        if (m_zoom.bZoomed)
            ChooseZoomedAxes();
        else
            m_zoom.afProportions.RemoveAll();
        ListAxes();
        if (m_zoom.bZoomed && m_chart.m_aAxesInUse.IsEmpty()) return false;
        ListGroups();
        ShareHeight();
        return true;
    }

private:
    bool HasGroups() const { return m_chart.HasAxisGroups(); }

    std::vector<int> ShownSubsets(int axis) const
    {
        std::vector<int> shown;
        const std::vector<int>& subsets = m_chart.m_aAxisSubsets[axis]; // one after the other
        if (!subsets.empty())
            for (const unsigned subset : *m_chart.m_pSubsetsShown)
                if (int(subset) >= subsets.front() && int(subset) <= subsets.back()) shown.push_back(int(subset));
        return shown;
    }

    void ChooseZoomedAxes()
    {
        const int axes = m_chart.CountAxes();
        if (m_zoom.ZoomsY()) {
            if (axes == 1) m_zoom.aAxes = {0};
            return;
        }
        m_zoom.aAxes.RemoveAll();
        m_zoom.afProportions.RemoveAll();
        for (int axis = 0; axis < axes; ++axis) {
            if (ShownSubsets(axis).empty()) continue;
            ZoomToWholeRange(axis, AxisPos{m_zoom.aAxes.GetSize()});
            m_zoom.aAxes.Add(unsigned(axis));
        }
        if (!HasGroups()) m_zoom.afProportions = Shares(m_chart.m_afAxisProportions, m_zoom.aAxes, true);
    }

    void ZoomToWholeRange(int axis, AxisPos pos)
    {
        for (const bool right : {false, true}) {
            AxisScale& scale = (right ? m_chart.m_aRYScale : m_chart.m_aYScale)[pos];
            const ValueRange whole = WholeRange((right ? m_chart.m_aRYAxis : m_chart.m_aYAxis)[axis], (right ? m_chart.m_aRYFound : m_chart.m_aYFound)[axis]);
            scale.dZoomMin = whole.lo;
            scale.dZoomMax = whole.hi;
        }
    }

    void ListAxes()
    {
        m_chart.m_aAxesInUse.RemoveAll();
        for (std::vector<int>& list : m_chart.m_aAxisDrawList) list.clear();
        const bool some = m_zoom.bZoomed && !m_zoom.aAxes.IsEmpty();
        for (int axis = 0; axis < m_chart.CountAxes(); ++axis) {
            if (some && !m_zoom.aAxes.Contains(unsigned(axis))) continue;
            std::vector<int> subsets = ShownSubsets(axis);
            if (subsets.empty()) continue;
            m_chart.m_aAxisDrawList[AxisPos{m_chart.m_aAxesInUse.GetSize()}] = std::move(subsets);
            m_chart.m_aAxesInUse.Add(unsigned(axis));
        }
    }

    void ListGroups()
    {
        m_chart.m_aGroupsInUse.clear();
        for (std::vector<int>& axes : m_chart.m_aGroupAxesInUse) axes.clear();
        for (int group = 0; group < kAxes; ++group) {
            std::vector<int> axes;
            for (const int axis : m_chart.m_aGroupAxes[group])
                if (m_chart.m_aAxesInUse.Contains(unsigned(axis))) axes.push_back(axis);
            if (axes.empty()) continue;
            m_chart.m_aGroupAxesInUse[m_chart.m_aGroupsInUse.size()] = std::move(axes);
            m_chart.m_aGroupsInUse.push_back(group);
        }
    }

    // The shares of some bands, made to add up to 1 when others are out of view.
    template <class List> static NCFloatArray Shares(const NCFloatArray& all, const List& bands, bool bAddUp)
    {
        NCFloatArray shares;
        float sum = 0;
        for (const auto band : bands) {
            shares.Add(all.GetAt(int(band)));
            sum += all.GetAt(int(band));
        }
        if (bAddUp)
            for (float& share : std::span(shares.Data(), std::size_t(shares.GetSize()))) share = sum > 0 ? share / sum : 1.0f / float(shares.GetSize());
        return shares;
    }

    void CheckHostShares()
    {
        const int bands = m_chart.CountBands();
        NCFloatArray& host = m_chart.m_afAxisProportions;
        const float sum = std::accumulate(host.begin(), host.end(), 0.0f);
        const bool fair = std::all_of(host.begin(), host.end(), [](float share) { return share >= 0.05f && share <= 0.95f; });
        if (host.GetSize() != bands || !fair || !(sum >= 0.99f && sum <= 1.01f)) {
            host.RemoveAll();
            for (int n = 0; n < bands; ++n) host.Add(1.0f / float(bands));
        }
    }

    void ShareHeight()
    {
        const int bands = m_chart.CountBands();
        const int inView = HasGroups() ? int(m_chart.m_aGroupsInUse.size()) : m_chart.m_aAxesInUse.GetSize();
        const bool zoomed = m_zoom.bZoomed && !m_zoom.afProportions.IsEmpty();
        if (zoomed && (!HasGroups() || m_zoom.afProportions.GetSize() == inView)) {
            m_chart.m_afCurAxisProportions = m_zoom.afProportions;
            return;
        }
        const NCFloatArray& source = zoomed ? m_zoom.afProportions : m_chart.m_afAxisProportions;
        m_chart.m_afCurAxisProportions = HasGroups() ? Shares(source, m_chart.m_aGroupsInUse, inView != bands) : Shares(source, m_chart.m_aAxesInUse, inView != bands);
    }

    BaseGrph& m_chart;
    ZoomState& m_zoom;
};

} // namespace

int BaseGrph::CountBands() const
{
    const int groups = int(std::count_if(m_aGroupAxes.begin(), m_aGroupAxes.end(), [](const std::vector<int>& axes) { return !axes.empty(); }));
    return groups ? groups : CountAxes();
}

bool BuildViewLists(BaseGrph& chart)
{
    return ViewLists(chart).Build();
}

void LeaveZoom(BaseGrph& chart)
{
    ZoomState& zoom = chart.m_Zoom;
    if (!zoom.bZoomed) return;
    zoom.bZoomed = 0;
    if (!zoom.nMode || !zoom.ZoomsX()) return;
    chart.m_Scroll.nFirstPoint = zoom.nSavedFirstPoint;
    chart.m_Scroll.nPointPos = 0;
    chart.m_nPointsToGraph.host = zoom.nSavedPoints;
    chart.m_nPointsToGraph.user = zoom.nSavedCustomPoints;
}
