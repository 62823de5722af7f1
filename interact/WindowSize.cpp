#include "interact/WindowSize.h"

#include "core/Arithmetic.h"
#include "core/Module.h"
#include "core/Notifications.h"
#include "core/RBaseEnt.h"

#include <algorithm>
#include <utility>

static constexpr int kLeastSize = 50;

// A new size asks for a new picture, not for settings that wait to be taken over. The picture shows the page where the
// scroll bars still stand; the one that the host has set comes with the settings.
void OnSize(RBaseEnt& chart, UINT, int, int)
{
    chart.Default();
    if (chart.m_bInReinitializeCustoms) return;
    const int pending = std::exchange(chart.m_bNeedReinitialize, 0), firstPoint = chart.m_Scroll.nFirstPoint, subsetPos = chart.m_nSubsetScrollPos;
    chart.ResetImage(0, 0, 0);
    if (pending) {
        chart.m_bNeedReinitialize = 1;
        chart.m_Scroll.nFirstPoint = firstPoint;
        chart.m_nSubsetScrollPos = subsetPos;
    }
    if (HostWindow(chart))
        ::InvalidateRect(HostWindow(chart), nullptr, FALSE);
    else
        chart.Invalidate(false);
}

// The chart keeps its place on a page as its parent grows and shrinks.
LRESULT OnFitToParent(RBaseEnt& chart, WPARAM, LPARAM)
{
    RECT parent{};
    ::GetClientRect(chart.GetParent(), &parent);
    if (!chart.m_nPageWidth) DebugOutput(50003);
    if (!chart.m_nPageHeight) DebugOutput(50004);
    const float sx = chart.m_nPageWidth ? float(parent.right) / float(chart.m_nPageWidth) : 1.0f;
    const float sy = chart.m_nPageHeight ? float(parent.bottom) / float(chart.m_nPageHeight) : 1.0f;
    chart.MoveWindow({Scale(chart.m_rcPageRect.left, sx), Scale(chart.m_rcPageRect.top, sy), Scale(chart.m_rcPageRect.right, sx), Scale(chart.m_rcPageRect.bottom, sy)}, false);
    return 0;
}

void OnGetMinMaxInfo(RBaseEnt& chart, MINMAXINFO& info)
{
    info.ptMinTrackSize = {kLeastSize, kLeastSize};
    chart.Default();
}

void OnWindowPosChanging(RBaseEnt& chart, WINDOWPOS& pos)
{
    if (!(pos.flags & SWP_NOSIZE)) {
        pos.cx = std::max(pos.cx, kLeastSize);
        pos.cy = std::max(pos.cy, kLeastSize);
    }
    chart.Default();
}
