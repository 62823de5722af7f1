#include "dialogs/ScrolledNumber.h"

#include <algorithm>

void CScrolledNumber::Set(int nMin, int nMax, int nValue) const
{
    SCROLLINFO bar{sizeof bar, SIF_RANGE | SIF_POS, nMin, nMax, 0, nValue, 0};
    SetScrollInfo(Bar(), SB_CTL, &bar, TRUE);
    SetDlgItemInt(m_page.GetSafeHwnd(), m_nBox, UINT(Get()), FALSE);
}

void CScrolledNumber::Enable(bool bEnable) const
{
    EnableWindow(GetDlgItem(m_page.GetSafeHwnd(), m_nBox), bEnable);
    EnableWindow(Bar(), bEnable);
}

bool CScrolledNumber::OnScroll(UINT nCode, UINT nPos) const
{
    SCROLLINFO bar{sizeof bar, SIF_ALL, 0, 0, 0, 0, 0};
    GetScrollInfo(Bar(), SB_CTL, &bar);
    int value = bar.nPos;
    switch (nCode) {
    case SB_LINELEFT:
    case SB_PAGELEFT: --value; break;
    case SB_LINERIGHT:
    case SB_PAGERIGHT: ++value; break;
    case SB_THUMBPOSITION:
    case SB_THUMBTRACK: value = bar.nMax > 0xFFFF ? bar.nTrackPos : int(nPos); break; // the message has 16 bits for it
    case SB_LEFT: value = bar.nMin; break;
    case SB_RIGHT: value = bar.nMax; break;
    }
    value = std::clamp(value, bar.nMin, std::max(bar.nMin, bar.nMax));
    if (value == bar.nPos) return false;
    Set(bar.nMin, bar.nMax, value);
    return true;
}
