#pragma once

#include "classlib/FloatingPoint.h"
#include "classlib/Object.h"

#include <windows.h>

#include <functional>
#include <memory>
#include <span>
#include <tuple>
#include <type_traits>
#include <utility>

class CMenu;
class CWnd;

// One row of a message map: a message and the function that takes it. A row for what controls tell
// their window names them and the code of the notification.
struct CMessageRow {
    UINT nMessage;
    LRESULT (*pHandle)(CWnd& wnd, WPARAM wParam, LPARAM lParam);
    int nFirstId = 0, nLastId = 0;
    UINT nCode = 0;

    bool Takes(UINT nSent, WPARAM wParam) const
    {
        return nSent == nMessage && (!nLastId || (LOWORD(wParam) >= nFirstId && LOWORD(wParam) <= nLastId && HIWORD(wParam) == nCode));
    }
};

// The rows of one class, and the map of its base to look in next.
struct CMessageMap {
    const CMessageMap* pBase;
    std::span<const CMessageRow> rows;
};

// A window as an object. The object may exist before its window, outlive it and take a new one;
// without a window its members do nothing.
class CWnd : public CObject {
public:
    CWnd() = default;
    ~CWnd() override;
    CWnd(const CWnd&) = delete;
    CWnd& operator=(const CWnd&) = delete;

    HWND GetSafeHwnd() const { return m_hWnd; }
    static CWnd* FromHandlePermanent(HWND hWnd);

    // The class must have been registered with CWnd::WindowProcedure.
    bool Create(const wchar_t* pszClass, DWORD dwStyle, const RECT& rc, HWND hParent, UINT nId);
    // Takes over a window that Windows made: a dialog, a control. Default then calls its own procedure.
    void Attach(HWND hWnd);
    bool DestroyWindow();

    HWND GetParent() const { return m_hWnd ? ::GetParent(m_hWnd) : nullptr; }
    int GetDlgCtrlID() const { return m_hWnd ? ::GetDlgCtrlID(m_hWnd) : 0; }
    bool GetClientRect(RECT& rc) const;
    void Invalidate(bool bErase) const;
    void InvalidateRect(const RECT& rc, bool bErase) const;
    void MoveWindow(const RECT& rc, bool bRepaint) const;
    void SetFocus() const;
    void SetScrollBar(int nBar, int nMin, int nMax, int nPos) const; // 0 to 0 hides it; one that is so already is left alone
    void SetScrollPos(int nBar, int nPos) const;
    int GetScrollPos(int nBar) const { return m_hWnd ? ::GetScrollPos(m_hWnd, nBar) : 0; }

    // Deletes the object, at once or when the last of its functions that the host called, or that
    // called the host, has returned.
    void DeleteWhenIdle();

    // The object stands on another: a page on its sheet, the sheet on its chart. That one stays alive
    // too while a function of this one runs.
    void StandOn(CWnd& wnd) { m_pStandsOn = &wnd; }

    // The floating-point precision of the host that called first; code of the host that runs inside gets it back.
    const Precision& GetHostPrecision() const { return m_hostPrecision; }
    void EnterWith(const Precision& precision)
    {
        if (!m_nRunning) m_hostPrecision = precision;
    }

    // Keeps the object alive while one of its functions runs.
    class CRunning {
    public:
        explicit CRunning(CWnd& wnd);
        ~CRunning();
        CRunning(const CRunning&) = delete;
        CRunning& operator=(const CRunning&) = delete;

    private:
        CWnd& m_wnd;
    };

    static LRESULT CALLBACK WindowProcedure(HWND hWnd, UINT nMessage, WPARAM wParam, LPARAM lParam);

    virtual BOOL PreTranslateMessage(MSG&) { return FALSE; }
    virtual void DrawItem(const DRAWITEMSTRUCT&) {} // of an attached control that draws itself

    // What Windows does with the message that is being handled.
    LRESULT Default();

protected:
    static const CMessageMap messageMap;
    virtual const CMessageMap& GetMessageMap() const { return messageMap; }

    // Sees every WM_COMMAND before the map; TRUE ends the message.
    virtual BOOL OnCommand(WPARAM, LPARAM) { return FALSE; }

    virtual void PostNcDestroy() {} // the window is gone, the object stays

private:
    friend class CMenu;

    struct CCurrent {
        HWND hWnd;
        UINT nMessage;
        WPARAM wParam;
        LPARAM lParam;
    };

    static CWnd* ObjectOf(HWND hWnd); // a window that is being created gets its object here
    LRESULT Handle(const CCurrent& message);
    LRESULT Dispatch(const CCurrent& message);

    HWND m_hWnd = nullptr;
    WNDPROC m_pOwnProcedure = nullptr; // of an attached window
    CWnd* m_pStandsOn = nullptr;
    CCurrent m_current{};
    CMenu* m_pOpenMenu = nullptr; // gets the requests for its items
    int m_nRunning = 0;
    Precision m_hostPrecision = {0x27F, 0x1F80}; // as Windows starts a program
    bool m_bDeleteWhenIdle = false;
};

// An owner of a window's object that lets its running functions end.
struct CDeleteWhenIdle {
    void operator()(CWnd* wnd) const { wnd->DeleteWhenIdle(); }
};
template <class T> using CWndOwner = std::unique_ptr<T, CDeleteWhenIdle>;

// Handlers take what their message carries: the types of their arguments say how it is decoded.
namespace messages {

inline POINT ToPoint(LPARAM l)
{
    return {short(LOWORD(l)), short(HIWORD(l))};
}

template <class... Arguments> struct CTypes {};

inline std::tuple<> Decode(CTypes<>, WPARAM, LPARAM) { return {}; }
inline std::tuple<WPARAM, LPARAM> Decode(CTypes<WPARAM, LPARAM>, WPARAM a, LPARAM b) { return {a, b}; }
inline std::tuple<UINT, POINT> Decode(CTypes<UINT, POINT>, WPARAM a, LPARAM b) { return {UINT(a), ToPoint(b)}; }
inline std::tuple<UINT, UINT, UINT> Decode(CTypes<UINT, UINT, UINT>, WPARAM a, LPARAM b) { return {UINT(a), LOWORD(b), HIWORD(b)}; }
inline std::tuple<UINT, int, int> Decode(CTypes<UINT, int, int>, WPARAM a, LPARAM b) { return {UINT(a), LOWORD(b), HIWORD(b)}; }
inline std::tuple<int> Decode(CTypes<int>, WPARAM a, LPARAM) { return {int(LOWORD(a))}; } // id of a control
inline std::tuple<HWND> Decode(CTypes<HWND>, WPARAM a, LPARAM) { return {HWND(a)}; }
inline std::tuple<UINT_PTR> Decode(CTypes<UINT_PTR>, WPARAM a, LPARAM) { return {a}; }
inline std::tuple<UINT, UINT, HWND> Decode(CTypes<UINT, UINT, HWND>, WPARAM a, LPARAM b) { return {LOWORD(a), HIWORD(a), HWND(b)}; } // scroll bars, activation
template <class Struct> std::tuple<Struct&> Decode(CTypes<Struct&>, WPARAM, LPARAM b) { return {*reinterpret_cast<Struct*>(b)}; }

template <class T, class Handler, class Result, class... Arguments>
LRESULT Run(T& w, Handler f, Result (*)(Arguments...), WPARAM a, LPARAM b)
{
    return std::apply(
        [&](auto&&... arguments) -> LRESULT {
            if constexpr (std::is_void_v<Result>)
                return std::invoke(f, w, std::forward<Arguments>(arguments)...), 0;
            else
                return LRESULT(std::invoke(f, w, std::forward<Arguments>(arguments)...));
        },
        Decode(CTypes<Arguments...>{}, a, b));
}

template <class T, class Result, class... Arguments> LRESULT Call(T& w, Result (T::*f)(Arguments...), WPARAM a, LPARAM b)
{
    return Run(w, f, static_cast<Result (*)(Arguments...)>(nullptr), a, b);
}

template <class T, class Result, class... Arguments> LRESULT Call(T& w, Result (*f)(T&, Arguments...), WPARAM a, LPARAM b)
{
    return Run(w, f, static_cast<Result (*)(Arguments...)>(nullptr), a, b);
}

} // namespace messages

// A row for a message, taken by a member or by a function that takes the window: On<RBaseEnt, OnPaint>(WM_PAINT).
template <class T, auto Handler> constexpr CMessageRow On(UINT nMessage)
{
    return {nMessage, [](CWnd& wnd, WPARAM a, LPARAM b) -> LRESULT { return messages::Call<T>(static_cast<T&>(wnd), Handler, a, b); }};
}

// A row for a notification of one control, or of those from the first id to the last: BN_CLICKED, EN_CHANGE.
template <class T, auto Handler> constexpr CMessageRow OnControl(UINT nCode, int nFirstId, int nLastId = 0)
{
    CMessageRow row = On<T, Handler>(WM_COMMAND);
    row.nFirstId = nFirstId;
    row.nLastId = nLastId ? nLastId : nFirstId;
    row.nCode = nCode;
    return row;
}
