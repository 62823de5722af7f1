#include "interact/UserChange.h"

#include "core/Notifications.h"

SettingCopy EditCopy(RBaseEnt& chart)
{
    if (chart.m_Dialogs.bEditHostValues) {
        chart.m_bCustomized = 0;
        return {true};
    }
    if (!chart.m_bCustomized) chart.WalkCustoms(CustomStep::CopyHostToUser);
    chart.m_bCustomized = chart.m_bUserCopiesFilled = 1;
    return {false};
}

void ApplyUserStyle(RBaseEnt& chart, int nStyle)
{
    const SettingCopy copy = EditCopy(chart);
    const AreaColors before = chart.m_Look.host.Colors;
    chart.ApplyQuickStyle(nStyle);
    if (copy.bHost || !nStyle) return;
    copy(chart.m_Look).Colors = chart.m_Look.host.Colors;
    chart.m_Look.host.Colors = before;
}

bool ShowUserChange(RBaseEnt& chart)
{
    const HWND hWnd = chart.GetSafeHwnd();
    chart.m_bUserChanged = 1;
    if (chart.IsRendering()) { // a host that pumps messages while it is asked for a label
        chart.m_bNeedReinitialize = 1;
        return true;
    }
    chart.TakeSettings();
    chart.ResetImage(0, 0, 0);
    if (chart.GetSafeHwnd() == hWnd) RequestRepaint(chart);
    return chart.GetSafeHwnd() == hWnd;
}

void UpdateChartWindow(const RBaseEnt& chart)
{
    if (HostWindow(chart)) InvalidateRect(HostWindow(chart), nullptr, FALSE);
    if (const HWND hWnd = ShowingWindow(chart)) UpdateWindow(hWnd);
}
