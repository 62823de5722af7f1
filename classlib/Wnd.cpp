#include "classlib/Wnd.h"

#include "classlib/Menu.h"

#include <algorithm>
#include <mutex>
#include <unordered_map>
#include <utility>

namespace {

// Windows and their objects. Threads with windows of their own share it.
class WindowMap {
public:
    CWnd* Find(HWND hWnd)
    {
        const std::scoped_lock lock(m_mutex);
        const auto at = m_windows.find(hWnd);
        return at == m_windows.end() ? nullptr : at->second;
    }
    void Set(HWND hWnd, CWnd* wnd)
    {
        const std::scoped_lock lock(m_mutex);
        m_windows[hWnd] = wnd;
    }
    void Erase(HWND hWnd)
    {
        const std::scoped_lock lock(m_mutex);
        m_windows.erase(hWnd);
    }

    // What takes the next new window of this thread, with its very first message.
    CWnd* ExchangeCreating(CWnd* wnd)
    {
        const std::scoped_lock lock(m_mutex);
        if (!wnd && m_creating.empty()) return nullptr; // most messages come while none is being created
        CWnd*& creating = m_creating[GetCurrentThreadId()];
        CWnd* const before = std::exchange(creating, wnd);
        if (!wnd) m_creating.erase(GetCurrentThreadId());
        return before;
    }

private:
    std::mutex m_mutex;
    std::unordered_map<HWND, CWnd*> m_windows;
    std::unordered_map<DWORD, CWnd*> m_creating; // by thread
};

WindowMap& Windows()
{
    static WindowMap windows;
    return windows;
}

} // namespace

const CMessageMap CWnd::messageMap{nullptr, {}};

CWnd::~CWnd()
{
    if (!m_hWnd) return;
    const HWND hWnd = m_hWnd;
    Windows().Erase(hWnd); // the derived parts are gone: its last messages are Windows' own
    if (m_pOwnProcedure) SetWindowLongPtrW(hWnd, GWLP_WNDPROC, LONG_PTR(m_pOwnProcedure));
    m_hWnd = nullptr;
    if (::DestroyWindow(hWnd) || !IsWindow(hWnd)) return;
    // another thread owns it and must end it itself, maybe when our code is gone
    SetWindowLongPtrW(hWnd, GWLP_WNDPROC, LONG_PTR(GetProcAddress(GetModuleHandleW(L"user32.dll"), "DefWindowProcW")));
    PostMessageW(hWnd, WM_CLOSE, 0, 0);
}

CWnd* CWnd::FromHandlePermanent(HWND hWnd)
{
    return Windows().Find(hWnd);
}

bool CWnd::Create(const wchar_t* pszClass, DWORD dwStyle, const RECT& rc, HWND hParent, UINT nId)
{
    if (m_hWnd) return false; // one at a time
    CWnd* const outer = Windows().ExchangeCreating(this);
    HINSTANCE instance = nullptr;
    GetModuleHandleExW(GET_MODULE_HANDLE_EX_FLAG_FROM_ADDRESS | GET_MODULE_HANDLE_EX_FLAG_UNCHANGED_REFCOUNT,
                       reinterpret_cast<const wchar_t*>(&CWnd::WindowProcedure), &instance);
    const HWND hWnd = CreateWindowExW(0, pszClass, nullptr, dwStyle, rc.left, rc.top, rc.right - rc.left, rc.bottom - rc.top,
                                      hParent, HMENU(UINT_PTR(nId)), instance, nullptr);
    Windows().ExchangeCreating(outer);
    return hWnd != nullptr;
}

void CWnd::Attach(HWND hWnd)
{
    if (m_hWnd || !hWnd || FromHandlePermanent(hWnd)) return;
    Windows().Set(hWnd, this);
    m_hWnd = hWnd;
    m_pOwnProcedure = WNDPROC(SetWindowLongPtrW(hWnd, GWLP_WNDPROC, LONG_PTR(WindowProcedure)));
}

bool CWnd::DestroyWindow()
{
    return m_hWnd && ::DestroyWindow(m_hWnd);
}

bool CWnd::GetClientRect(RECT& rc) const
{
    return m_hWnd && ::GetClientRect(m_hWnd, &rc);
}

void CWnd::Invalidate(bool bErase) const
{
    if (m_hWnd) ::InvalidateRect(m_hWnd, nullptr, bErase);
}

void CWnd::InvalidateRect(const RECT& rc, bool bErase) const
{
    if (m_hWnd) ::InvalidateRect(m_hWnd, &rc, bErase);
}

void CWnd::MoveWindow(const RECT& rc, bool bRepaint) const
{
    if (m_hWnd) ::MoveWindow(m_hWnd, rc.left, rc.top, rc.right - rc.left, rc.bottom - rc.top, bRepaint);
}

void CWnd::SetFocus() const
{
    if (m_hWnd) ::SetFocus(m_hWnd);
}

void CWnd::SetScrollBar(int nBar, int nMin, int nMax, int nPos) const
{
    SCROLLINFO now{sizeof now, SIF_RANGE | SIF_POS, 0, 0, 0, 0, 0};
    const bool known = m_hWnd && ::GetScrollInfo(m_hWnd, nBar, &now);
    if (!m_hWnd || (known && now.nMin == nMin && now.nMax == nMax && now.nPos == std::clamp(nPos, nMin, nMax))) return;
    const SCROLLINFO wanted{sizeof wanted, SIF_RANGE | SIF_POS, nMin, nMax, 0, nPos, 0};
    ::SetScrollInfo(m_hWnd, nBar, &wanted, TRUE);
}

void CWnd::SetScrollPos(int nBar, int nPos) const
{
    if (m_hWnd && ::GetScrollPos(m_hWnd, nBar) != nPos) ::SetScrollPos(m_hWnd, nBar, nPos, TRUE);
}

void CWnd::DeleteWhenIdle()
{
    if (m_nRunning)
        m_bDeleteWhenIdle = true;
    else
        delete this;
}

CWnd::CRunning::CRunning(CWnd& wnd) : m_wnd(wnd)
{
    for (CWnd* running = &wnd; running; running = running->m_pStandsOn) ++running->m_nRunning;
}

CWnd::CRunning::~CRunning()
{
    for (CWnd* running = &m_wnd; running;) {
        CWnd* const next = running->m_pStandsOn;
        // once only: while the object is deleted its window may still send messages
        if (--running->m_nRunning == 0 && std::exchange(running->m_bDeleteWhenIdle, false)) delete running;
        running = next;
    }
}

LRESULT CWnd::Default()
{
    const CCurrent& m = m_current;
    return m_pOwnProcedure ? CallWindowProcW(m_pOwnProcedure, m.hWnd, m.nMessage, m.wParam, m.lParam) : DefWindowProcW(m.hWnd, m.nMessage, m.wParam, m.lParam);
}

LRESULT CWnd::Dispatch(const CCurrent& message)
{
    if (m_pOpenMenu && m_pOpenMenu->TakeRequest(message.nMessage, message.lParam)) return TRUE;
    if (message.nMessage == WM_COMMAND && OnCommand(message.wParam, message.lParam)) return 0;
    for (const CMessageMap* map = &GetMessageMap(); map; map = map->pBase)
        for (const CMessageRow& row : map->rows)
            if (row.Takes(message.nMessage, message.wParam)) return row.pHandle(*this, message.wParam, message.lParam);
    return Default();
}

LRESULT CWnd::Handle(const CCurrent& message)
{
    const CRunning running(*this);
    const CCurrent outer = std::exchange(m_current, message); // a handler may cause further messages before its own Default
    LRESULT result = 0;
    try {
        result = Dispatch(message);
    } catch (...) { // an exception that left a window procedure would end the host
        result = message.nMessage == WM_CREATE ? -1 : 0;
        if (message.nMessage == WM_PAINT) Default(); // or it comes again at once
    }
    m_current = outer;
    if (message.nMessage == WM_NCDESTROY) {
        Windows().Erase(message.hWnd);
        m_hWnd = nullptr;
        m_pOwnProcedure = nullptr;
        PostNcDestroy();
    }
    return result;
}

CWnd* CWnd::ObjectOf(HWND hWnd)
{
    if (CWnd* const wnd = FromHandlePermanent(hWnd)) return wnd;
    CWnd* const created = Windows().ExchangeCreating(nullptr);
    if (!created) return nullptr;
    Windows().Set(hWnd, created);
    return created->m_hWnd = hWnd, created;
}

LRESULT CALLBACK CWnd::WindowProcedure(HWND hWnd, UINT nMessage, WPARAM wParam, LPARAM lParam)
{
    CWnd* wnd = nullptr;
    try {
        wnd = ObjectOf(hWnd);
    } catch (...) {
        return 0; // no memory for a new window: this answer ends its creation
    }
    if (!wnd) return DefWindowProcW(hWnd, nMessage, wParam, lParam);
    wnd->EnterWith(Precision::Current());
    const CFullPrecision precision;
    return wnd->Handle({hWnd, nMessage, wParam, lParam});
}
