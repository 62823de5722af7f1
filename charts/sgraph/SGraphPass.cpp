#include "charts/sgraph/SGraphPass.h"

#include "axes/AxisPlaces.h"

void SGraphPass::DrawXAxes(int nPass)
{
    const AxisRef top = m_chart.XAxisAt(true);
    if (!m_chart.m_DateAxis.nMode)
        m_chart.DrawXAxis(nPass, m_chart.XAxisAt(false));
    else if (m_chart.m_XScale.bInUse && m_chart.m_XAxis.HasTicks())
        m_chart.DrawDateAxis(nPass, false);
    if (!HasDates(m_chart, top))
        m_chart.DrawXAxis(nPass, top);
    else if (top.scale.bInUse && top.settings.HasTicks())
        m_chart.DrawDateAxis(nPass, false, true);
    if (nPass != kBehindData) DrawExtraXAxes();
}

void SGraphPass::DrawExtraXAxes()
{
    for (const bool top : {false, true})
        for (const ExtraXAxisPlace& place : (top ? m_chart.m_Rooms.Above : m_chart.m_Rooms.Below).aExtraAxes) {
            const int y = top ? m_chart.m_rcPlot.top - place.nLine : m_chart.m_rcPlot.bottom + place.nLine;
            m_chart.DrawXAxis(kWholeAxis, m_chart.ExtraXAxisAt(place.nAxis, top), 0, y);
        }
}
