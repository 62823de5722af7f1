#include "axes/BaseGrph.h"
#include "include/cqplot.h"

#include <algorithm>

// While a chart has a window its scroll bars hold the place of the view.
void BaseGrph::UpdateScrollingSubsets()
{
    const int bar = m_bRotated ? SB_HORZ : SB_VERT;
    if (GetSafeHwnd()) m_nSubsetScrollPos = GetScrollPos(bar);
    const NCUIntArray& fixed = m_bCustomized ? m_aRandomSubsetsToGraph.user : m_aRandomSubsetsToGraph.host;
    const std::vector<int>& starts = m_Scroll.aSubsetStarts;
    const std::size_t place = std::size_t(std::max(m_nSubsetScrollPos, 1)) - 1;

    NCUIntArray& page = m_Scroll.aSubsetPage;
    page.RemoveAll();
    unsigned subset = place < starts.size() ? unsigned(starts[place]) : 0;
    for (int n = 0; n < Look().nScrollingSubsets && subset < unsigned(m_nSubsets); ++n, ++subset) {
        while (fixed.Contains(subset)) ++subset;
        if (subset < unsigned(m_nSubsets)) page.Add(subset);
    }
    for (unsigned other : fixed)
        if (other < unsigned(m_nSubsets)) page.Add(other);
    m_aAxisDrawList[AxisPos{0}].assign(page.begin(), page.end());
}

void BaseGrph::UpdateScrollingPoints()
{
    const int count = std::clamp(m_nPointsToGraph.inForce, 0, m_nPoints);
    if (IsType(CQO_GRAPH) && m_Scroll.bPoints) {
        const int bar = m_bRotated ? SB_VERT : SB_HORZ;
        const int step = std::max(m_Scroll.nPointsPerStep, 1);
        if (GetSafeHwnd() && (step == 1 || m_Scroll.nFirstPoint < 2)) m_Scroll.nFirstPoint = (GetScrollPos(bar) - 1) * step + 1;
        m_Scroll.nFirstPoint = std::clamp(m_Scroll.nFirstPoint, 1, m_nPoints - count + 1);
        m_Scroll.aPointPage.SetSize(count);
        for (int n = 0; n < count; ++n) m_Scroll.aPointPage.SetAt(n, unsigned(m_Scroll.nFirstPoint - 1 + n));
    }
    m_XScale.dMin = 1.0 - m_fPointMargin;
    m_XScale.dMax = double(m_nPointsToGraph.inForce) + m_fPointMargin;
}
