#include "classlib/Menu.h"
#include "classlib/WinApp.h"
#include "classlib/Wnd.h"

#include <gtest/gtest.h>

#include <functional>
#include <string>

namespace {

constexpr UINT kRun = WM_APP; // runs a function inside a handler
constexpr RECT kPlace{10, 10, 110, 60};

struct Window : CWnd {
    ~Window() override { DestroyWindow(); }

    bool Open()
    {
        WNDCLASSW wc{};
        wc.lpfnWndProc = WindowProcedure;
        wc.lpszClassName = L"WindowUnderTest";
        RegisterClassW(&wc);
        return Create(wc.lpszClassName, WS_POPUP | WS_VISIBLE, kPlace, nullptr, 0);
    }
    LRESULT Send(UINT nMessage, WPARAM wParam = 0, LPARAM lParam = 0) { return SendMessageW(GetSafeHwnd(), nMessage, wParam, lParam); }
    LRESULT Run(std::function<LRESULT()> what)
    {
        m_run = std::move(what);
        return Send(kRun);
    }

    int OnCreate(CREATESTRUCTW& create) { return m_create(create); }
    LRESULT OnRun(WPARAM, LPARAM) { return std::exchange(m_run, nullptr)(); }
    LRESULT OnSetText(WPARAM, LPARAM) { return m_setText(), Default(); }

    BOOL OnCommand(WPARAM wParam, LPARAM) override
    {
        Log("command", int(wParam));
        return wParam == 1;
    }
    void OnMapCommand() { Log("from the map"); }

    void OnLButtonDown(UINT nFlags, POINT at) { Log("button", int(nFlags), at.x, at.y); }
    void OnKeyDown(UINT nKey, UINT nRepeat, UINT nFlags) { Log("key", int(nKey), int(nRepeat), int(nFlags)); }
    void OnSize(UINT nType, int cx, int cy) { Log("size", int(nType), cx, cy); }
    void OnHScroll(UINT nCode, UINT nPos, HWND hBar) { Log("scroll", int(nCode), int(nPos), int(INT_PTR(hBar))); }
    void OnTimer(UINT_PTR nId) { Log("timer", int(nId)); }
    void OnSetFocus(HWND hOther) { Log("focus", int(INT_PTR(hOther))); }
    void OnGetMinMaxInfo(MINMAXINFO& info) { info.ptMinTrackSize.x = 77; }

    template <class... Numbers> void Log(const char* pszWhat, Numbers... numbers)
    {
        m_log += pszWhat;
        ((m_log += " " + std::to_string(numbers)), ...);
        m_log += "\n";
    }

    std::function<int(CREATESTRUCTW&)> m_create = [](CREATESTRUCTW&) { return 0; };
    std::function<LRESULT()> m_run;
    std::function<void()> m_setText = [] {};
    std::string m_log;

    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }
};

constexpr CMessageRow kRows[] = {
    On<Window, &Window::OnCreate>(WM_CREATE),
    On<Window, &Window::OnRun>(kRun),
    On<Window, &Window::OnSetText>(WM_SETTEXT),
    On<Window, &Window::OnMapCommand>(WM_COMMAND),
    On<Window, &Window::OnLButtonDown>(WM_LBUTTONDOWN),
    On<Window, &Window::OnKeyDown>(WM_KEYDOWN),
    On<Window, &Window::OnSize>(WM_SIZE),
    On<Window, &Window::OnHScroll>(WM_HSCROLL),
    On<Window, &Window::OnTimer>(WM_TIMER),
    On<Window, &Window::OnSetFocus>(WM_SETFOCUS),
    On<Window, &Window::OnGetMinMaxInfo>(WM_GETMINMAXINFO),
};

const CMessageMap Window::messageMap{&CWnd::messageMap, kRows};

// The map of a derived class is asked first.
struct DerivedWindow : Window {
    void OnDerivedTimer(UINT_PTR) { Log("derived"); }
    static const CMessageMap messageMap;
    const CMessageMap& GetMessageMap() const override { return messageMap; }
};

constexpr CMessageRow kDerivedRows[] = {On<DerivedWindow, &DerivedWindow::OnDerivedTimer>(WM_TIMER)};
const CMessageMap DerivedWindow::messageMap{&Window::messageMap, kDerivedRows};

std::wstring TextOf(const CWnd& window)
{
    wchar_t text[20] = L"";
    GetWindowTextW(window.GetSafeHwnd(), text, 20);
    return text;
}

} // namespace

TEST(Window, BoundBeforeCreateAndOutlivesItsWindow)
{
    Window window;
    window.Invalidate(true); // harmless without a window
    EXPECT_FALSE(window.DestroyWindow());
    HWND hInCreate = nullptr;
    window.m_create = [&](CREATESTRUCTW& create) {
        hInCreate = window.GetSafeHwnd();
        return create.cx == 100 ? 0 : -1;
    };
    for (int round = 0; round < 2; ++round) {
        ASSERT_TRUE(window.Open());
        const HWND hWnd = window.GetSafeHwnd();
        EXPECT_EQ(hInCreate, hWnd);
        EXPECT_FALSE(window.Open()) << "a second window";
        EXPECT_EQ(CWnd::FromHandlePermanent(hWnd), &window);
        ::DestroyWindow(hWnd);
        EXPECT_EQ(window.GetSafeHwnd(), nullptr);
        EXPECT_EQ(CWnd::FromHandlePermanent(hWnd), nullptr);
    }
}

TEST(Window, RefusedCreationLeavesNoWindow)
{
    Window window;
    window.m_create = [](CREATESTRUCTW&) { return -1; };
    EXPECT_FALSE(window.Open());
    window.m_create = [](CREATESTRUCTW&) -> int { throw std::bad_alloc(); };
    EXPECT_FALSE(window.Open());
    EXPECT_EQ(window.GetSafeHwnd(), nullptr);
}

TEST(Window, DecodesMessages)
{
    DerivedWindow window;
    ASSERT_TRUE(window.Open());
    window.m_log.clear();
    window.Send(WM_LBUTTONDOWN, MK_SHIFT, MAKELPARAM(-3, 8));
    window.Send(WM_KEYDOWN, VK_HOME, MAKELPARAM(2, 0x147));
    window.Send(WM_SIZE, SIZE_MAXIMIZED, MAKELPARAM(40000, 5));
    window.Send(WM_HSCROLL, MAKEWPARAM(SB_THUMBPOSITION, 40000), 12);
    window.Send(WM_SETFOCUS, 34);
    window.Send(WM_TIMER, 9);
    window.Send(WM_COMMAND, 1);
    window.Send(WM_COMMAND, 2);
    EXPECT_EQ(window.m_log, "button 4 -3 8\nkey 36 2 327\nsize 2 40000 5\nscroll 4 40000 12\nfocus 34\nderived\n"
                            "command 1\ncommand 2\nfrom the map\n");
    MINMAXINFO info{};
    window.Send(WM_GETMINMAXINFO, 0, LPARAM(&info));
    EXPECT_EQ(info.ptMinTrackSize.x, 77);
}

// Before the default handling a handler may cause other messages, even a new window for its object.
TEST(Window, DefaultHandlingIsThatOfTheCurrentMessage)
{
    Window window;
    ASSERT_TRUE(window.Open());
    window.m_setText = [&] { window.Send(WM_GETTEXTLENGTH); };
    SetWindowTextW(window.GetSafeHwnd(), L"first");
    EXPECT_EQ(TextOf(window), L"first");

    window.m_setText = [&] {
        window.DestroyWindow();
        EXPECT_TRUE(window.Open());
    };
    SetWindowTextW(window.GetSafeHwnd(), L"second");
    EXPECT_EQ(TextOf(window), L"");
}

TEST(Window, ExceptionsStayInside)
{
    Window window;
    ASSERT_TRUE(window.Open());
    EXPECT_EQ(window.Run([]() -> LRESULT { throw 5; }), 0);
    EXPECT_EQ(window.Run([&] { return window.Run([]() -> LRESULT { throw CMessageRow(); }) + 3; }), 3);
}

TEST(Window, DeletedWhenItsLastFunctionReturns)
{
    struct Counted : Window {
        explicit Counted(int& alive) : m_nAlive(alive) { ++m_nAlive; }
        ~Counted() override { --m_nAlive; }
        BOOL PreTranslateMessage(MSG&) override
        {
            DeleteWhenIdle();
            EXPECT_EQ(m_nAlive, 1);
            return TRUE;
        }
        int& m_nAlive;
    };
    int nAlive = 0;
    auto* window = new Counted(nAlive);
    ASSERT_TRUE(window->Open());
    window->Run([&] {
        window->DestroyWindow();
        window->DeleteWhenIdle();
        return LRESULT(nAlive);
    });
    EXPECT_EQ(nAlive, 0);

    window = new Counted(nAlive);
    ASSERT_TRUE(window->Open());
    const HWND hChild = CreateWindowW(L"STATIC", L"", WS_CHILD, 0, 0, 5, 5, window->GetSafeHwnd(), nullptr, nullptr, nullptr);
    MSG msg{hChild, WM_KEYDOWN, VK_RETURN, 0, 0, {}};
    EXPECT_TRUE(CWinApp().PreTranslateMessage(msg)) << "the window above took it";
    EXPECT_EQ(nAlive, 0);
}

TEST(Menu, OwnerPassesRequestsOn)
{
    struct Menu : CMenu {
        void MeasureItem(MEASUREITEMSTRUCT& item) override { item.itemWidth = item.itemHeight = 20; }
        void DrawItem(const DRAWITEMSTRUCT& item) override
        {
            ++m_nDrawn;
            m_nHeight = item.rcItem.bottom - item.rcItem.top;
        }
        int m_nDrawn = 0;
        LONG m_nHeight = 0;
    };
    Window window;
    ASSERT_TRUE(window.Open());
    Menu menu;
    ASSERT_TRUE(menu.CreatePopupMenu());
    AppendMenuW(menu, MF_OWNERDRAW, 5, L"");
    SetCursorPos(0, 0);
    SetTimer(nullptr, 0, 100, [](HWND, UINT, UINT_PTR id, DWORD) CALLBACK {
        KillTimer(nullptr, id);
        EndMenu();
    });
    menu.TrackPopupMenu(TPM_LEFTALIGN, {200, 200}, window, kPlace);
    EXPECT_GT(menu.m_nDrawn, 0);
    EXPECT_EQ(menu.m_nHeight, 20);
}
