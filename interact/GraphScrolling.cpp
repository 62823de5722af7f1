#include "axes/AxisMap.h"
#include "axes/BaseGrph.h"
#include "axes/MethodTable.h"
#include "axes/ScrollRanges.h"
#include "core/Notifications.h"
#include "interact/PlotRepaint.h"
#include "interact/ScrollStep.h"

namespace {

// Draws what a new position shows, on the layout of the last picture where that still fits.
class ScrolledPicture {
public:
    ScrolledPicture(BaseGrph& chart, int nBar) : m_chart(chart), m_bSubsets(nBar == SB_VERT)
    {
        chart.m_Scroll.bBusy = 1;
        chart.m_Picture.bScrollRender = !m_bSubsets || MovesZoom(chart, nBar); // the plot of other subsets may be narrower
    }
    ~ScrolledPicture() { m_chart.m_Scroll.bBusy = m_chart.m_Picture.bScrollRender = 0; }

    void Draw()
    {
        m_chart.m_bUserChanged = 1;
        m_chart.DrawCursor(nullptr, 2); // its lines may reach beyond what is repainted
        const bool full = !KeepsLayout();
        m_chart.ResetImage(full || m_chart.m_bYAxisHotSpots ? 0 : m_bSubsets ? 1 : 2, 0, 0);
        if (full) {
            RepaintPicture(m_chart);
        } else {
            if (m_bSubsets) InvalidateLegend(m_chart);
            InvalidateGraphArea(m_chart, !m_bSubsets);
            InvalidateTableArea(m_chart);
        }
        if (!HostWindow(m_chart) && m_chart.GetSafeHwnd()) UpdateWindow(m_chart.GetSafeHwnd());
    }

private:
    bool KeepsLayout() const
    {
        if (m_chart.m_bHistogramMode || m_chart.m_bAxisSizedTable || MovesZoom(m_chart, m_bSubsets ? SB_VERT : SB_HORZ)) return false;
        return m_bSubsets ? !m_chart.m_bRotated && !m_chart.m_bBitmapGradientMode && SubsetsAreAlike() && HasOneLegend() : m_chart.m_Scroll.bQuickPoints != 0;
    }

    // Else the next page may need an axis that this one hasn't, or room for bars at its ends.
    bool SubsetsAreAlike() const
    {
        for (int subset = 1; subset < m_chart.m_nSubsets; ++subset)
            if (FindScaleSides(m_chart, 0, subset) != FindScaleSides(m_chart, 0, 0) || &MethodOfSubset(m_chart, subset) != &MethodOfSubset(m_chart, 0)) return false;
        return true;
    }

    // Only a grid above or below the plot has room for all names, and that where the host doesn't choose them.
    bool HasOneLegend() const
    {
        const LegendLayout& legend = m_chart.m_Legend;
        return !legend.bShow || (legend.Arrangement() == kLegendGrid && !legend.IsBeside() && legend.aSubsets.IsEmpty());
    }

    BaseGrph& m_chart;
    const bool m_bSubsets;
};

} // namespace

// A thumb that is still held shows its place only.
void BaseGrph::ScrollTo(int nBar, int nPos, UINT nCode)
{
    if (nCode >= SB_ENDSCROLL && nCode != kWheelUp && nCode != kWheelDown) return;
    const bool held = nCode == SB_THUMBTRACK, zoom = MovesZoom(*this, nBar);
    if (nBar == SB_HORZ && !zoom && (!held || m_Scroll.nPointsPerStep > 1)) {
        m_Scroll.nFirstPoint = FirstPointAt(*this, nPos);
        m_Scroll.nPointPos = m_Scroll.nPointsPerStep > 1 ? nPos : 0;
    }
    if (held) return;
    if (zoom) MoveZoom(*this, nBar, nPos);
    if (nBar == SB_VERT) m_nSubsetScrollPos = nPos;
    ScrolledPicture(*this, nBar).Draw();
}
