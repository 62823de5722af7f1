#pragma once

#include "classlib/Wnd.h"

// A number of a page that a scroll bar sets; the box beside the bar only shows it.
class CScrolledNumber {
public:
    CScrolledNumber(const CWnd& page, int nBox, int nBar) : m_page(page), m_nBox(nBox), m_nBar(nBar) {}

    void Set(int nMin, int nMax, int nValue) const;
    int  Get() const { return GetScrollPos(Bar(), SB_CTL); }
    void Enable(bool bEnable) const;
    void TakeFocus() const { SetFocus(Bar()); } // the box gives it away
    bool OnScroll(UINT nCode, UINT nPos) const; // true when the number has changed

private:
    HWND Bar() const { return GetDlgItem(m_page.GetSafeHwnd(), m_nBar); }

    const CWnd& m_page;
    int m_nBox, m_nBar;
};
