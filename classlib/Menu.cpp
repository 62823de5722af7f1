#include "classlib/Menu.h"

#include "classlib/Wnd.h"

#include <utility>

bool CMenu::CreatePopupMenu()
{
    DestroyMenu();
    m_hMenu = ::CreatePopupMenu();
    return m_hMenu != nullptr;
}

void CMenu::DestroyMenu()
{
    if (m_hMenu) ::DestroyMenu(std::exchange(m_hMenu, nullptr));
}

bool CMenu::TrackPopupMenu(UINT nFlags, POINT at, CWnd& owner, const RECT& rcKeepOpen)
{
    const CWnd::CRunning running(owner);
    CMenu* const outer = std::exchange(owner.m_pOpenMenu, this);
    const BOOL done = ::TrackPopupMenu(m_hMenu, nFlags, at.x, at.y, 0, owner.GetSafeHwnd(), &rcKeepOpen);
    owner.m_pOpenMenu = outer;
    return done;
}

bool CMenu::TakeRequest(UINT nMessage, LPARAM lParam)
{
    if (nMessage == WM_MEASUREITEM) {
        auto& item = *reinterpret_cast<MEASUREITEMSTRUCT*>(lParam);
        if (item.CtlType != ODT_MENU) return false;
        MeasureItem(item);
        return true;
    }
    if (nMessage == WM_DRAWITEM) {
        const auto& item = *reinterpret_cast<const DRAWITEMSTRUCT*>(lParam);
        if (item.CtlType != ODT_MENU) return false;
        DrawItem(item);
        return true;
    }
    return false;
}
