#include "axes/AutoDates.h"
#include "axes/BaseGrph.h"
#include "axes/MethodTable.h"
#include "axes/ScrollRanges.h"
#include "axes/ViewLists.h"
#include "core/Module.h"
#include "core/Notifications.h"
#include "include/cqplot.h"

#include <set>

namespace {

constexpr int kMostRanks = 11;

void RepairGridSteps(BaseGrph& chart)
{
    const auto repair = [](AxisSettings& axis) {
        for (double* step : {&axis.dManualMajor, &axis.dManualMinor})
            if (!(*step > 0 && std::isfinite(*step))) *step = 1.0;
    };
    repair(chart.m_XAxis);
    repair(chart.m_TXAxis);
    for (AxisSettings& axis : chart.m_aYAxis) repair(axis);
    for (AxisSettings& axis : chart.m_aRYAxis) repair(axis);
}

// Picks the settings in force, the host's or the user's, and the lists that a picture draws.
class SettingsInForce {
public:
    explicit SettingsInForce(BaseGrph& chart) : m_chart(chart), m_bUser(chart.m_bCustomized != 0) {}

    void Pick()
    {
        LimitPointPages();
        LimitMethods();
        m_chart.m_bNothingToPlot = 0;
        if (!m_chart.m_aSubsetRanks.IsEmpty()) PickSubsetsByRank();
        KeepValid(Source(m_chart.m_aRandomSubsetsToGraph), m_chart.m_nSubsets, 50028);
        if (Source(m_chart.m_bRandomPointsToGraph)) KeepValid(Source(m_chart.m_aRandomPointsToGraph), m_chart.m_nPoints, 50029);
        KeepValid(m_chart.m_aTableSubsets, m_chart.m_nSubsets);
        m_chart.WalkCustoms(m_chart.CustomsInForce());
        ChooseSubsets();
        ChoosePoints();
        DeriveOthers();
    }

private:
    template <class T> T& Source(Customizable<T>& setting) const { return m_bUser ? setting.user : setting.host; }

    void LimitPointPages()
    {
        for (int* points : {&m_chart.m_nPointsToGraph.host, &m_chart.m_nPointsToGraph.user}) {
            *points = m_chart.m_bPointXAxis ? std::min(*points, m_chart.m_nPoints) : m_chart.m_nPoints;
            if (*points < 2) *points = 0;
        }
    }

    void LimitMethods()
    {
        // An item of high and low takes several subsets, which can't scroll one by one.
        if (m_chart.m_anHighLowStyle[0]) {
            if (m_chart.m_anPlottingMethod[0].user == CQPM_HIGHLOW) m_chart.m_Look.user.nScrollingSubsets = 0;
            if (m_chart.m_anPlottingMethod[0].host == CQPM_HIGHLOW) m_chart.m_Look.host.nScrollingSubsets = 0;
        }
        if (!m_chart.m_bPointXAxis) return;
        for (int axis = 0; axis < m_chart.CountAxes(); ++axis)
            for (int* method : {&m_chart.m_anPlottingMethod[axis].host, &m_chart.m_anPlottingMethod[axis].user}) *method = FindAvailable(*method);
        for (int subset = 0; subset < m_chart.m_aSubsetPlottingMethods.GetSize(); ++subset) {
            const unsigned code = m_chart.m_aSubsetPlottingMethods.GetAt(subset);
            const int method = SplitMethod(code).nMethod;
            m_chart.m_aSubsetPlottingMethods.SetAt(subset, code - unsigned(method) + unsigned(FindAvailable(method)));
        }
    }

    // Stacks may be switched off, and bars that lie and histograms need the plot for themselves.
    int FindAvailable(int nCode) const
    {
        const PlottingMethod* method = &FindMethod(nCode, m_chart.m_wObjectType);
        if (method->IsStacked() && m_chart.m_bNoStackedMethods) method = &FindMethod(nCode = method->PlainCode(), m_chart.m_wObjectType);
        if (m_chart.m_aSubsetsPerAxis.GetSize() < 2) return nCode;
        if (method->IsLying()) return method->IsPercent() ? CQPM_BARPERCENT : method->IsStacked() ? CQPM_BARSTACKED : CQPM_BAR;
        return method->IsHistogram() ? int(CQPM_LINE) : nCode;
    }

    // The highest ranks first; rank 0 is not drawn.
    void PickSubsetsByRank()
    {
        std::set<unsigned, std::greater<>> ranks;
        const int ranked = std::min(m_chart.m_aSubsetRanks.GetSize(), m_chart.m_nSubsets);
        for (int subset = 0; subset < ranked && int(ranks.size()) < kMostRanks; ++subset)
            if (const unsigned rank = m_chart.m_aSubsetRanks.GetAt(subset)) ranks.insert(rank);

        NCUIntArray& list = m_chart.m_aRandomSubsetsToGraph.host;
        list.RemoveAll();
        for (const unsigned rank : ranks)
            for (int subset = 0; subset < ranked; ++subset)
                if (m_chart.m_aSubsetRanks.GetAt(subset) == rank) list.Add(unsigned(subset));
        m_chart.m_bNothingToPlot = ranks.empty();
    }

    static void KeepValid(NCUIntArray& list, int count, UINT nDiagnostic = 0)
    {
        NCUIntArray valid;
        for (const unsigned n : list) {
            if (n < unsigned(count))
                valid.Add(n);
            else if (nDiagnostic)
                DebugOutput(nDiagnostic);
        }
        if (valid.GetSize() != list.GetSize()) list = valid;
    }

    void ChooseSubsets()
    {
        const bool scrolling = m_chart.Look().nScrollingSubsets > 0;
        const NCUIntArray& listed = m_chart.m_aRandomSubsetsToGraph.inForce;
        m_chart.m_pSubsetsShown = scrolling ? &m_chart.m_Scroll.aSubsetPage : !listed.IsEmpty() ? &listed : &m_chart.m_aShownSubsets;
        const bool asShown = m_chart.m_nTableWhat.inForce == 0 || MethodOfAxis(m_chart, 0).IsHistogram();
        m_chart.m_pTableSubsets = !m_chart.m_aTableSubsets.IsEmpty() ? &m_chart.m_aTableSubsets : asShown ? m_chart.m_pSubsetsShown : &m_chart.m_aShownSubsets;
    }

    void ChoosePoints()
    {
        const NCUIntArray& listed = m_chart.m_aRandomPointsToGraph.inForce;
        int& page = m_chart.m_nPointsToGraph.inForce;
        if (page == 0) page = m_chart.m_nPoints;
        const bool paged = page != m_chart.m_nPoints;
        m_chart.m_pPointsShown = &m_chart.m_aShownPoints;
        if (m_chart.m_bRandomPointsToGraph.inForce) {
            if (!listed.IsEmpty()) m_chart.m_pPointsShown = &listed;
            page = m_chart.m_pPointsShown->GetSize();
        } else if (paged) {
            m_chart.m_pPointsShown = &m_chart.m_Scroll.aPointPage;
        }
        m_chart.m_Scroll.bPoints = paged && !m_chart.m_bRandomPointsToGraph.inForce;
    }

    void DeriveOthers()
    {
        if (!m_chart.m_nDataLabelMode) m_chart.m_bIncludeDataLabels.inForce = 0;
        if (!m_chart.m_bPointXAxis) m_chart.m_nGraphPlusTable = 0;
        m_chart.m_Scroll.bSubsets = m_chart.Look().nScrollingSubsets > 0;
        m_chart.m_bRevolvePrintAllowed = m_chart.HasGraph() || m_chart.m_nTableWhat.inForce != 1;

        m_chart.m_bRotated = 0;
        for (int subset = 0; subset < m_chart.m_nSubsets && !m_chart.m_bRotated; ++subset) m_chart.m_bRotated = MethodOfSubset(m_chart, subset).IsLying();
    }

    BaseGrph& m_chart;
    const bool m_bUser;
};

} // namespace

void BaseGrph::WalkCustoms(CustomStep step)
{
    RBaseEnt::WalkCustoms(step);
    const auto take = [step](auto&... settings) { (settings.Take(step), ...); };
    take(m_nTableWhat, m_nGraphPlusTable, m_nPointsToGraph, m_nPointLabelOrientation, m_nGridLineControl, m_bComparisonAsNormal, m_bRandomPointsToGraph,
         m_bIncludeDataLabels, m_bGridInFront, m_aRandomSubsetsToGraph, m_aRandomPointsToGraph);
    for (auto& method : m_anPlottingMethod) take(method);
    for (auto& method : m_anComparisonMethod) take(method);
}

BOOL BaseGrph::ReinitializeCustoms()
{
    try {
        if (m_Legend.nArrangement == kLegendAboveBand && !m_nMultiAxesStyle) m_Legend.nArrangement = kLegendInBand;
        m_nWorkingAxis = m_nSubsetColorIndex = 0;
        MakeAutoDates(*this);
        RepairGridSteps(*this);
        if (IsType(CQO_SGRAPH) && m_XFound.dMin < 0) m_DateAxis.nMode = 0;
        DropSingleAxisFeatures();
        m_bInReinitializeCustoms = 1;
        RBaseEnt::ReinitializeCustoms();
        for (int attempt = 0; attempt < 2; ++attempt) { // again when a zoom has come to nothing
            SettingsInForce(*this).Pick();
            SetScrollRanges(*this);
            if (BuildViewLists(*this)) break;
            LeaveZoom(*this);
            Notify(*this, CQN_UNZOOMED);
        }
    } catch (const std::bad_alloc&) {
        m_bReadyToRender = m_bInReinitializeCustoms = 0;
        return FALSE;
    }
    m_bInReinitializeCustoms = 0;
    Notify(*this, CQN_CUSTOMSAPPLIED);
    return TRUE;
}
