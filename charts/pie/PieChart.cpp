#include "charts/pie/PieChart.h"

#include "axes/NumberText.h"
#include "charts/pie/PiePass.h"
#include "core/Module.h"
#include "core/Notifications.h"
#include "include/cqplot.h"

#include <cmath>
#include <new>

namespace {

constexpr double kLargest = 1e300; // so that all values of a pie can be added up

bool IsShare(double value)
{
    return value >= 0 && std::isfinite(value);
}

} // namespace

const CRuntimeClass PieChart::classPieChart{"PieChart", sizeof(PieChart), 1, &classRBaseEnt, [] () -> CObject* { return new PieChart; }};

PieChart::PieChart()
{
    m_wObjectType = CQO_PIECHART;
    m_Menu.nShowLegend = 0;
}

BOOL PieChart::SetDefaults()
{
    if (!RBaseEnt::SetDefaults()) return FALSE;
    m_XData.aFloats = m_YData.aFloats; // the sample data are slices
    m_YData.aFloats.RemoveAll();
    return TRUE;
}

BOOL PieChart::Reinitialize()
{
    try {
        LimitCounts();
        m_XData.SetSize(m_nSubsets * m_nPoints);
        if (!RBaseEnt::Reinitialize()) return FALSE;
    } catch (const std::bad_alloc&) {
        m_bReadyToRender = 0;
        return FALSE;
    }
    if (m_Legend.nArrangement != kCompactLegend) m_Legend.nArrangement = kLegendGrid; // the others are for graphs with bands
    if (m_nDoubleClickExplode) m_HotSpots.bPointLabels = 1;
    m_Scroll.bSubsets = m_bRevolvePrintAllowed = m_nSubsets > 1;
    if (m_Scroll.bSubsets) m_Scroll.nSubsetPositions = m_nSubsets;

    for (int n = 0; n < m_XData.GetSize(); ++n)
        if (!IsShare(m_XData.GetAt(n))) {
            m_bReadyToRender = 0;
            DebugOutput(50021);
            return FALSE;
        }
    return ReinitializeCustoms();
}

void PieChart::WalkCustoms(CustomStep step)
{
    RBaseEnt::WalkCustoms(step);
    for (Customizable<int>* setting : {&m_nGroupPercent, &m_nDataLabelType, &m_nSliceMode}) setting->Take(step);
}

BOOL PieChart::ReinitializeCustoms()
{
    m_bInReinitializeCustoms = 1;
    try {
        RBaseEnt::ReinitializeCustoms();
        m_pSlicesInForce = m_nSliceMode.inForce == 2 ? &m_aSlicesToChart : &m_aShownPoints;
        m_nSubsetScrollPos = GetSubsetShown() + 1;
        SetScrollBar(SB_VERT, m_Scroll.bSubsets, m_Scroll.bSubsets ? m_nSubsets : 0, m_nSubsetScrollPos);
        SetScrollBar(SB_HORZ, 0, 0, 0);
        FindWidestDataValue();
    } catch (const std::bad_alloc&) {
        m_bReadyToRender = m_bInReinitializeCustoms = 0;
        return FALSE;
    }
    m_bInReinitializeCustoms = 0;
    Notify(*this, CQN_CUSTOMSAPPLIED);
    return TRUE;
}

void PieChart::FindWidestDataValue()
{
    constexpr std::size_t kLongest = 39;
    m_Widest.nValueLength = m_Widest.nValueIndex = 0;
    for (int n = 0; n < m_nSubsets * m_nPoints; ++n) {
        const double value = m_XData.GetAt(n);
        // Only a larger number can have more characters.
        if (m_Widest.nValueLength && value >= 0 && value <= m_XData.GetAt(m_Widest.nValueIndex)) continue;
        const std::size_t length = FixedText(value, 3).size();
        if (length > kLongest || int(length) <= m_Widest.nValueLength) continue;
        m_Widest.nValueLength = int(length);
        m_Widest.nValueIndex = n;
    }
}

int PieChart::GetSubsetShown() const
{
    return m_Scroll.bSubsets ? std::clamp(m_nSubsetScrollPos, 1, std::max(m_nSubsets, 1)) - 1 : 0;
}

// Hosts may write values at any time.
double PieChart::GetSliceValue(int nSubset, int nPoint) const
{
    const double value = m_XData.GetAt(DataCell(nSubset, nPoint));
    return IsShare(value) ? std::min(value, kLargest) : 0.0;
}

int PieChart::GetExplodeCell(int nPoint) const
{
    return m_nDoubleClickExplode == 2 ? DataCell(GetSubsetShown(), nPoint) : nPoint;
}

void PieChart::PreparePass(const RenderPass& pass)
{
    PiePass(*this, pass).Prepare();
}

LayoutResult PieChart::LayoutPicture(const RenderPass& pass)
{
    return PiePass(*this, pass).Layout();
}

void PieChart::DrawPlot(const RenderPass& pass)
{
    PiePass(*this, pass).DrawPlot();
}

void PieChart::DrawFrame(const RenderPass& pass)
{
    PiePass(*this, pass).DrawFrame();
}
