#include "interact/InvertingDC.h"

#include "core/Notifications.h"

CInvertingDC::CInvertingDC(const RBaseEnt& chart, HDC hDC)
    : m_hWnd(hDC ? nullptr : ShowingWindow(chart)), m_hDC(hDC ? hDC : m_hWnd ? GetDC(m_hWnd) : nullptr)
{
    if (!m_hDC) return;
    m_nSaved = SaveDC(m_hDC);
    SetROP2(m_hDC, R2_NOT);
    SelectObject(m_hDC, GetStockObject(BLACK_PEN));
    SelectObject(m_hDC, GetStockObject(NULL_BRUSH));
}

CInvertingDC::~CInvertingDC()
{
    if (m_hDC) RestoreDC(m_hDC, m_nSaved);
    if (m_hDC && m_hWnd) ReleaseDC(m_hWnd, m_hDC);
}

void DrawLine(HDC hDC, POINT from, POINT to)
{
    MoveToEx(hDC, from.x, from.y, nullptr);
    LineTo(hDC, to.x, to.y);
}
