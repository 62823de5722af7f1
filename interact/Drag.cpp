#include "interact/Drag.h"

#include "core/Notifications.h"

namespace {

void Finish(RBaseEnt& chart)
{
    const std::shared_ptr<CDrag> drag = std::exchange(chart.m_pDrag, nullptr);
    if (drag->hCapture && GetCapture() == drag->hCapture) ReleaseCapture();
}

} // namespace

void StartDrag(RBaseEnt& chart, std::shared_ptr<CDrag> pDrag)
{
    GiveUpDrag(chart);
    SetCapture(ShowingWindow(chart));
    pDrag->hCapture = GetCapture();
    chart.m_pDrag = std::move(pDrag);
}

// A host window does not tell the chart that it has lost the mouse.
bool MoveDrag(RBaseEnt& chart, UINT nFlags, POINT pt)
{
    const std::shared_ptr<CDrag> drag = chart.m_pDrag; // the host may end it from inside
    if (drag && GetCapture() != drag->hCapture) GiveUpDrag(chart);
    return chart.m_pDrag && drag->MoveTo(nFlags, pt) == CDrag::Result::Done;
}

bool DropDrag(RBaseEnt& chart, bool bMiddleButton, UINT nFlags, POINT pt)
{
    const std::shared_ptr<CDrag> drag = chart.m_pDrag;
    if (!drag || drag->bMiddleButton != bMiddleButton) return false;
    Finish(chart);
    return drag->Drop(nFlags, pt) == CDrag::Result::Done;
}

void GiveUpDrag(RBaseEnt& chart)
{
    const std::shared_ptr<CDrag> drag = chart.m_pDrag;
    if (!drag) return;
    Finish(chart);
    drag->GiveUp();
}
