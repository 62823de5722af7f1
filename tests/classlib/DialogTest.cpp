#include "classlib/Dialog.h"

#include <gtest/gtest.h>

#include <functional>

namespace {

constexpr UINT kTemplate = 134; // a dialog without controls

struct Dialog : CDialog {
    Dialog() : CDialog(nullptr, kTemplate) {}
    BOOL OnInitDialog() override
    {
        for (const int id : {IDOK, IDCANCEL, 100, 101})
            CreateWindowW(L"BUTTON", L"", WS_CHILD | WS_VISIBLE | WS_TABSTOP, 0, 10 * (id % 7), 50, 10, GetSafeHwnd(), HMENU(INT_PTR(id)), nullptr, nullptr);
        m_onInit();
        return TRUE;
    }
    std::function<void()> m_onInit = [] {};
};

struct Host {
    HWND hWnd = CreateWindowW(L"STATIC", L"", WS_POPUP | WS_VISIBLE, 0, 0, 300, 200, nullptr, nullptr, nullptr, nullptr);
    HWND hChild = CreateWindowW(L"STATIC", L"", WS_CHILD | WS_VISIBLE, 0, 0, 30, 20, hWnd, nullptr, nullptr, nullptr);
    ~Host() { DestroyWindow(hWnd); }
};

// A host's loop that knows nothing of dialogs.
void PumpAll()
{
    MSG msg;
    while (PeekMessageW(&msg, nullptr, 0, 0, PM_REMOVE)) {
        TranslateMessage(&msg);
        DispatchMessageW(&msg);
    }
}

void Press(HWND hWnd, WPARAM nKey)
{
    PostMessageW(hWnd, WM_KEYDOWN, nKey, 1);
    PostMessageW(hWnd, WM_KEYUP, nKey, LPARAM(0xC0000001));
}

} // namespace

TEST(Dialog, ModalRunDisablesTheTopLevelWindowOfItsOwner)
{
    const Host host;
    const struct {
        int result;
        std::function<void(Dialog&)> answer;
    } cases[] = {
        {IDOK, [](Dialog& d) { Press(GetDlgItem(d.GetSafeHwnd(), 100), VK_RETURN); }},
        {IDCANCEL, [](Dialog& d) { Press(GetDlgItem(d.GetSafeHwnd(), 100), VK_ESCAPE); }},
        {IDCANCEL, [](Dialog& d) { PostMessageW(d.GetSafeHwnd(), WM_CLOSE, 0, 0); }},
        {12, [](Dialog& d) { d.EndDialog(12); }},
        {IDCANCEL, [](Dialog& d) { // destroyed by somebody else
             static HWND s_hDialog;
             s_hDialog = d.GetSafeHwnd();
             SetTimer(nullptr, 0, 10, [](HWND, UINT, UINT_PTR id, DWORD) CALLBACK {
                 KillTimer(nullptr, id);
                 DestroyWindow(s_hDialog);
             });
         }},
        {-1, [](Dialog& d) { d.DestroyWindow(); }},
    };
    for (const auto& c : cases) {
        Dialog dialog;
        dialog.m_onInit = [&] { c.answer(dialog); };
        EXPECT_EQ(dialog.DoModal(host.hChild), c.result) << int(&c - cases);
        EXPECT_FALSE(dialog.GetSafeHwnd());
        EXPECT_TRUE(IsWindowEnabled(host.hWnd));
    }

    EnableWindow(host.hWnd, FALSE); // by the host, which will enable it again
    Dialog dialog;
    dialog.m_onInit = [&] { dialog.EndDialog(IDOK); };
    dialog.DoModal(host.hWnd);
    EXPECT_FALSE(IsWindowEnabled(host.hWnd));
}

TEST(Dialog, ModelessOneGetsItsKeysInAnyLoop)
{
    const Host host;
    Dialog dialog, other;
    ASSERT_TRUE(dialog.Create(host.hWnd));
    ASSERT_TRUE(other.Create(host.hWnd));
    EXPECT_TRUE(IsWindowEnabled(host.hWnd));
    const HWND first = GetDlgItem(dialog.GetSafeHwnd(), 100);
    SetFocus(first);
    Press(first, VK_TAB);
    PumpAll();
    EXPECT_EQ(GetFocus(), GetDlgItem(dialog.GetSafeHwnd(), 101));

    const HMENU menu = CreatePopupMenu();
    AppendMenuW(menu, MF_STRING, 1, L"Copy");
    Press(GetFocus(), VK_ESCAPE);
    TrackPopupMenu(menu, 0, 0, 0, 0, dialog.GetSafeHwnd(), nullptr);
    DestroyMenu(menu);
    EXPECT_TRUE(dialog.GetSafeHwnd()) << "the key was for its menu";

    Press(GetFocus(), VK_ESCAPE);
    PumpAll();
    EXPECT_FALSE(dialog.GetSafeHwnd());
    EXPECT_TRUE(other.GetSafeHwnd());
}

TEST(Dialog, ClosesWhenAnotherWindowBecomesActive)
{
    const Host host;
    Dialog dialog;
    dialog.m_bCloseWhenInactive = true;
    ASSERT_TRUE(dialog.Create(host.hWnd));
    SetActiveWindow(dialog.GetSafeHwnd());
    const HWND own = CreateWindowW(L"STATIC", L"", WS_POPUP | WS_VISIBLE, 0, 0, 30, 20, dialog.GetSafeHwnd(), nullptr, nullptr, nullptr);
    SetActiveWindow(own);
    PumpAll();
    ASSERT_TRUE(dialog.GetSafeHwnd()) << "its own message box is no other window";
    SetActiveWindow(dialog.GetSafeHwnd());
    SetActiveWindow(host.hWnd);
    PumpAll();
    EXPECT_FALSE(dialog.GetSafeHwnd());
}

// Its object may be deleted from inside its own functions, and so may the object that it stands on.
TEST(Dialog, ObjectsStayWhileAFunctionRuns)
{
    struct Counted : Dialog {
        explicit Counted(int& alive) : m_nAlive(alive) { ++m_nAlive; }
        ~Counted() override { --m_nAlive; }
        int& m_nAlive;
    };
    int nAlive = 0;
    auto* const below = new Counted(nAlive);
    auto* const above = new Counted(nAlive);
    above->StandOn(*below);
    above->m_onInit = [&] {
        above->DestroyWindow();
        above->DeleteWhenIdle();
        below->DeleteWhenIdle();
        EXPECT_EQ(nAlive, 2);
    };
    above->Create(nullptr);
    EXPECT_EQ(nAlive, 0);
}
