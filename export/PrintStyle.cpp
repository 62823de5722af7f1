#include "export/PrintStyle.h"

#include "core/Notifications.h"
#include "interact/UserChange.h"

namespace {

void Show(RBaseEnt& chart, int nStyle)
{
    ShownCopy(chart)(chart.m_Look).nViewingStyle = nStyle;
    chart.TakeSettings();
    chart.ResetImage(0, 0, 0);
    RequestRepaint(chart);
}

} // namespace

void SetPrintStyle(RBaseEnt& chart, int nStyle)
{
    const int before = chart.Look().nViewingStyle;
    if (before == nStyle) return;
    if (chart.m_Print.nSavedViewingStyle == -1) chart.m_Print.nSavedViewingStyle = before;
    Show(chart, nStyle);
}

void RestoreViewingStyle(RBaseEnt& chart)
{
    const int style = std::exchange(chart.m_Print.nSavedViewingStyle, -1);
    if (style != -1) Show(chart, style);
}
