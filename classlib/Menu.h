#pragma once

#include <windows.h>

class CWnd;

// A popup menu that measures and draws its own items.
class CMenu {
public:
    CMenu() = default;
    virtual ~CMenu() { DestroyMenu(); }
    CMenu(const CMenu&) = delete;
    CMenu& operator=(const CMenu&) = delete;

    bool CreatePopupMenu();
    void DestroyMenu();
    operator HMENU() const { return m_hMenu; }

    // Shows the menu at a point of the screen until it closes. The owner gets the chosen command. A
    // click inside rcKeepOpen does not close it.
    bool TrackPopupMenu(UINT nFlags, POINT at, CWnd& owner, const RECT& rcKeepOpen);

    // Answers the owner's WM_MEASUREITEM and WM_DRAWITEM for menus.
    bool TakeRequest(UINT nMessage, LPARAM lParam);

protected:
    virtual void MeasureItem(MEASUREITEMSTRUCT& item) = 0;
    virtual void DrawItem(const DRAWITEMSTRUCT& item) = 0;

private:
    HMENU m_hMenu = nullptr;
};
