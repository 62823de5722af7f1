#include "core/RBaseEnt.h"

#include <utility>

// A new size asks for a new picture, not for settings that wait to be taken over.
void RBaseEnt::OnSize(UINT, int, int)
{
    Default();
    if (m_bInReinitializeCustoms) return;
    const int pending = std::exchange(m_bNeedReinitialize, 0);
    ResetImage(0, 0, 0);
    m_bNeedReinitialize |= pending;
    if (m_hWndHost)
        ::InvalidateRect(m_hWndHost, nullptr, FALSE);
    else
        Invalidate(false);
}
