#include "axes/BaseGrph.h"
#include "dialogs/CustomizePages.h"
#include "tests/dialogs/Sheet.h"
#include "tests/GdiObjects.h"

#include <set>

namespace {

std::vector<HWND> ControlsOf(HWND hWnd)
{
    std::vector<HWND> controls;
    for (HWND child = GetWindow(hWnd, GW_CHILD); child; child = GetWindow(child, GW_HWNDNEXT)) controls.push_back(child);
    return controls;
}

// In its group one is enough: arrow keys lead to the others.
bool HasTabStop(HWND hControl)
{
    const HWND dialog = GetParent(hControl);
    const LRESULT kind = SendMessageW(hControl, WM_GETDLGCODE, 0, 0);
    const bool shows = kind & DLGC_STATIC || (kind & DLGC_HASSETSEL && GetWindowLongW(hControl, GWL_STYLE) & ES_READONLY);
    if (shows || !IsWindowEnabled(hControl)) return true;
    HWND at = hControl;
    do {
        if (GetWindowLongW(at, GWL_STYLE) & WS_TABSTOP) return true;
        at = GetNextDlgGroupItem(dialog, at, FALSE);
    } while (at && at != hControl);
    return false;
}

int WindowsOfThread()
{
    int count = 0;
    EnumThreadWindows(GetCurrentThreadId(), [](HWND, LPARAM p) CALLBACK -> BOOL { return ++*reinterpret_cast<int*>(p), TRUE; }, LPARAM(&count));
    return count;
}

} // namespace

TEST_F(CustomizeTest, ApplyOkCancelAndOriginal)
{
    for (const int edit : {1, 0}) { // the host's values, the user's copies
        SCOPED_TRACE(edit);
        Create(CQO_GRAPH);
        CQnset(m_hChart, CQP_bEDITINITIALVALUES, edit);
        s_aNotifications.clear();
        Open();
        Click(1102); // monochrome
        Type(1600, L"Sales");
        Press(kApply);
        EXPECT_EQ(CQnget(m_hChart, CQP_nVIEWINGSTYLE), edit);
        EXPECT_EQ(CQnget(m_hChart, CQP_bCUSTOMIZED), !edit);
        EXPECT_EQ(Chart().Look().nViewingStyle, 1);
        EXPECT_EQ(Chart().m_strMainTitle, L"Sales");
        EXPECT_EQ(CQnget(m_hChart, CQP_nCUSTOMIZERESULT), kApply);
        EXPECT_EQ(Notified(CQN_CUSTOMSAPPLIED), 1) << "drawn once";
        EXPECT_EQ(Notified(CQN_CUSTOMIZED), 1);
        ASSERT_TRUE(Sheet());

        Click(1103);
        Press(IDCANCEL);
        EXPECT_FALSE(Sheet());
        EXPECT_EQ(Chart().Look().nViewingStyle, 1);
        EXPECT_EQ(Notified(CQN_CUSTOMIZED), 1);

        Open();
        EXPECT_TRUE(IsChecked(1102));
        Click(1103);
        Press(IDOK);
        EXPECT_FALSE(Sheet());
        EXPECT_EQ(Chart().Look().nViewingStyle, 2);
        EXPECT_EQ(Notified(CQN_CUSTOMIZED), 2);

        Open();
        EXPECT_EQ(bool(IsWindowVisible(GetDlgItem(Sheet(), kOriginal))), !edit);
        if (edit) continue;
        Press(kOriginal);
        EXPECT_FALSE(Sheet());
        EXPECT_EQ(Chart().Look().nViewingStyle, 0);
        EXPECT_EQ(CQnget(m_hChart, CQP_bCUSTOMIZED), 0);
    }
}

TEST_F(CustomizeTest, ModalRunAnswersAndSurvivesItsChart)
{
    static HWND s_hSheet;
    static std::function<void()> s_act;
    const auto soon = [](std::function<void()> act) {
        s_act = std::move(act);
        SetTimer(nullptr, 0, 50, [](HWND, UINT, UINT_PTR id, DWORD) CALLBACK {
            KillTimer(nullptr, id);
            s_hSheet = GetActiveWindow();
            s_act();
        });
    };
    const auto press = [](int nButton) { SendMessageW(GetDlgItem(s_hSheet, nButton), BM_CLICK, 0, 0); };

    Create(CQO_GRAPH);
    CQnset(m_hChart, CQP_bMODALDIALOGS, 1);
    soon([&] {
        EXPECT_FALSE(IsWindowEnabled(m_hHost));
        press(kApply);
        press(IDOK);
    });
    EXPECT_EQ(CQlaunchcustomize(m_hChart), IDOK);
    EXPECT_EQ(Notified(CQN_CUSTOMIZED), 1);
    EXPECT_TRUE(IsWindowEnabled(m_hHost));
    soon([&] { press(IDCANCEL); });
    EXPECT_EQ(CQlaunchcustomize(m_hChart), IDCANCEL);
    EXPECT_EQ(Notified(CQN_CUSTOMIZED), 1);

    soon([&] { CQdestroy(std::exchange(m_hChart, 0)); });
    EXPECT_EQ(CQlaunchcustomize(m_hChart), IDCANCEL);
    EXPECT_TRUE(IsWindowEnabled(m_hHost));
}

// A panel that closes when its chart loses the focus.
TEST_F(CustomizeTest, HostClosesWhileTheSheetOpens)
{
    const WNDPROC panel = [](HWND hWnd, UINT nMessage, WPARAM wParam, LPARAM lParam) CALLBACK -> LRESULT {
        if (nMessage == WM_COMMAND && HIWORD(wParam) == CQN_KILLFOCUS) DestroyWindow(hWnd);
        return DefWindowProcW(hWnd, nMessage, wParam, lParam);
    };
    Create(CQO_GRAPH);
    SetFocus(Chart().GetSafeHwnd());
    SetWindowLongPtrW(m_hHost, GWLP_WNDPROC, LONG_PTR(panel));
    CQlaunchcustomize(m_hChart);
    EXPECT_FALSE(IsWindow(m_hHost));
}

TEST_F(CustomizeTest, FocusComesBackInADialog)
{
    alignas(DWORD) const struct {
        DLGTEMPLATE dialog{WS_POPUP | WS_VISIBLE, 0, 0, 0, 0, 200, 150};
        WORD menu = 0, windowClass = 0, title = 0;
    } host;
    DestroyWindow(m_hHost);
    m_hHost = CreateDialogIndirectW(nullptr, &host.dialog, nullptr, nullptr);
    CreateWindowW(L"EDIT", L"", WS_CHILD | WS_VISIBLE | WS_TABSTOP, 0, 300, 100, 20, m_hHost, nullptr, nullptr, nullptr);
    Create(CQO_GRAPH);
    Chart().SetFocus();
    Open();
    Press(IDCANCEL);
    EXPECT_EQ(GetFocus(), Chart().GetSafeHwnd());
}

TEST_F(CustomizeTest, HostDestroysTheChartWhenToldOfAChange)
{
    for (const int button : {kApply, int(IDOK), kOriginal}) {
        Create(CQO_GRAPH);
        CQnset(m_hChart, CQP_bEDITINITIALVALUES, 0);
        Open();
        const HWND sheet = Sheet();
        s_onCustomized = [&] { CQdestroy(std::exchange(m_hChart, 0)); };
        SendMessageW(GetDlgItem(sheet, button), BM_CLICK, 0, 0);
        EXPECT_FALSE(IsWindow(sheet));
        EXPECT_EQ(m_hChart, 0);
    }
}

TEST_F(CustomizeTest, EachChartHasItsOwnSheet)
{
    Create(CQO_GRAPH);
    const RECT place{0, 300, 400, 400};
    const int other = CQcreate(CQO_PIECHART, WS_VISIBLE, &place, m_hHost, 8);
    Open();
    const HWND sheet = Sheet();
    CQlaunchcustomize(other);
    EXPECT_EQ(CQlaunchcustomizeEx(m_hChart, CQP_bFONTPAGE), 0);
    EXPECT_EQ(Sheet(), sheet) << "raised, on its page";
    EXPECT_TRUE(Item(1600));
    CQdestroy(other);
    EXPECT_TRUE(IsWindow(sheet));
}

TEST_F(CustomizeTest, OpensAtTheWantedPage)
{
    const std::pair<int, std::vector<int>> sheets[] = {
        {CQO_GRAPH, {2930, 2931, 2932, 2933, 2937, 2934, 2935, 2936}}, {CQO_SGRAPH, {2930, 2931, 2932, 2937, 2934, 2935, 2936}},
        {CQO_PGRAPH, {2930, 2931, 2932, 2934, 2935, 2936}},            {CQO_PIECHART, {2930, 2934, 2935, 2936}},
        {CQO_SGRAPH3D, {2930, 2931, 2934, 2935, 2936}},
    };
    for (const auto& [type, pages] : sheets) {
        for (const int page : pages) {
            Create(type);
            Open(page);
            const HWND tabs = HWND(SendMessageW(Sheet(), PSM_GETTABCONTROL, 0, 0));
            EXPECT_EQ(SendMessageW(tabs, TCM_GETCURSEL, 0, 0), std::find(pages.begin(), pages.end(), page) - pages.begin()) << type << ' ' << page;
            EXPECT_EQ(SendMessageW(tabs, TCM_GETITEMCOUNT, 0, 0), LRESULT(pages.size()));
            SendMessageW(Sheet(), PSM_SETCURSEL, 1, 0);
            EXPECT_TRUE(IsWindowEnabled(GetDlgItem(Sheet(), kHelp)));
        }
    }
    Create(CQO_PIECHART);
    for (const int page : {2930, 2934, 2935, 2936}) CQnset(m_hChart, unsigned(page), 0);
    EXPECT_EQ(CQlaunchcustomize(m_hChart), 0);
    EXPECT_FALSE(Sheet()) << "a sheet without pages";
}

TEST_F(CustomizeTest, PagesAreCountedAsTheSheetHoldsThem)
{
    Create(CQO_GRAPH);
    const int pages[] = {CQP_bGENERALPAGE, CQP_bPLOTPAGE, CQP_bSUBSETSPAGE, CQP_bPOINTSPAGE, CQP_bAXISPAGE, CQP_bFONTPAGE, CQP_bCOLORPAGE, CQP_bSTYLEPAGE};
    for (int n = 0; n < 8; ++n) EXPECT_EQ(GetCustomizePageIndex(Chart(), pages[n]), n);
    Chart().m_nPoints = 65001;
    EXPECT_EQ(GetCustomizePageIndex(Chart(), CQP_bAXISPAGE), 3);
    As<BaseGrph>().m_Zoom.bZoomed = 1;
    EXPECT_EQ(GetCustomizePageIndex(Chart(), CQP_bFONTPAGE), 4) << "a zoomed chart keeps its axes";

    Create(CQO_PIECHART);
    EXPECT_EQ(GetCustomizePageIndex(Chart(), CQP_bFONTPAGE), 1);
    EXPECT_EQ(GetCustomizePageIndex(Chart(), CQP_bPLOTPAGE), 0) << "there are no slices to edit";
    Chart().m_Dialogs.bEditHostValues = 0;
    EXPECT_EQ(GetCustomizePageIndex(Chart(), CQP_bFONTPAGE), 2);

    Create(CQO_SGRAPH3D);
    Chart().m_Dialogs.bMorePage = 0;
    EXPECT_EQ(GetCustomizePageIndex(Chart(), CQP_bCOLORPAGE), 2);
}

TEST_F(CustomizeTest, ExportDialogFollowsTheSheet)
{
    Create(CQO_GRAPH);
    Open();
    Click(1102);
    Press(1015);
    EXPECT_FALSE(Sheet());
    EXPECT_TRUE(Chart().m_OpenDialogs.Find(DialogKind::Export));
    EXPECT_EQ(CQnget(m_hChart, CQP_nCUSTOMIZERESULT), 1015);
    EXPECT_EQ(CQnget(m_hChart, CQP_nVIEWINGSTYLE), 1) << "the page was applied";
}

// By keyboard alone: each underlined letter once, and a way to each control.
TEST_F(CustomizeTest, EveryPageCanBeWorkedByKeyboard)
{
    for (const auto& [type, window, create] : ChartTypes()) {
        Create(type);
        for (int page = 2930; page <= 2937; ++page) {
            SCOPED_TRACE(testing::Message() << type << ' ' << page);
            Open(page);
            std::set<wchar_t> letters{L'A'}; // Apply
            for (const HWND control : ControlsOf(Page())) {
                if (!IsWindowVisible(control)) continue;
                wchar_t text[200] = L"", name[20] = L"";
                GetClassNameW(control, name, 20);
                EXPECT_TRUE(HasTabStop(control)) << GetDlgCtrlID(control);
                if (_wcsicmp(name, L"Button") && _wcsicmp(name, L"Static")) continue;
                GetWindowTextW(control, text, 200);
                const wchar_t* const letter = wcschr(text, L'&');
                EXPECT_TRUE(!letter || letters.insert(towupper(letter[1])).second) << testing::PrintToString(std::wstring(text));
            }
            Press(IDCANCEL);
        }
    }
}

// In a host whose loop knows nothing of dialogs
TEST_F(CustomizeTest, KeysReachThePage)
{
    const auto press = [](WPARAM key, UINT message = WM_KEYDOWN) {
        PostMessageW(GetFocus(), message, key, 1);
        for (MSG msg; PeekMessageW(&msg, nullptr, 0, 0, PM_REMOVE);) {
            TranslateMessage(&msg);
            DispatchMessageW(&msg);
        }
    };
    const auto hold = [](int key, bool down) {
        BYTE keys[256];
        GetKeyboardState(keys);
        keys[key] = down ? 0x80 : 0;
        SetKeyboardState(keys);
    };
    Create(CQO_GRAPH);
    Chart().SetFocus();
    Open();
    hold(VK_CONTROL, true);
    press(VK_TAB);
    hold(VK_CONTROL, false);
    EXPECT_EQ(GetFocus(), Item(1601)) << "on the next page";
    press(VK_ESCAPE);
    EXPECT_EQ(GetFocus(), Chart().GetSafeHwnd());
    Open();
    SetFocus(Item(1600));
    for (const int id : {1601, 1568, 1101, 1087, 1563, 1540, 1557, 1106}) { // the chosen button of each group
        press(VK_TAB);
        EXPECT_EQ(GetDlgCtrlID(GetFocus()), id);
    }
    press(VK_DOWN);
    EXPECT_TRUE(IsChecked(1107)) << "arrows move within a group";
    press(VK_ESCAPE);
    EXPECT_FALSE(Sheet());
    EXPECT_EQ(CQnget(m_hChart, CQP_nGRAPHPLUSTABLE), 0);
    Open();
    Click(1107);
    SetFocus(Item(1600));
    press(VK_RETURN);
    EXPECT_FALSE(Sheet());
    EXPECT_EQ(CQnget(m_hChart, CQP_nGRAPHPLUSTABLE), 1);

    Open();
    Click(1106);
    SetFocus(GetDlgItem(Sheet(), kApply));
    Press(kApply); // it is grey now
    EXPECT_EQ(GetFocus(), GetDlgItem(Sheet(), IDOK));
    press(VK_TAB);
    EXPECT_EQ(GetFocus(), GetDlgItem(Sheet(), IDCANCEL));
    SetFocus(Item(1106));
    Click(1107);
    press('a', WM_SYSCHAR);
    EXPECT_FALSE(IsWindowEnabled(GetDlgItem(Sheet(), kApply)));
    EXPECT_EQ(GetFocus(), Item(1107)) << "applied by its letter";
    press(VK_ESCAPE);
    EXPECT_FALSE(Sheet());
}

TEST_F(CustomizeTest, LeavesNothingBehind)
{
    const auto visit = [this] {
        Open();
        const HWND tabs = HWND(SendMessageW(Sheet(), PSM_GETTABCONTROL, 0, 0));
        for (int page = int(SendMessageW(tabs, TCM_GETITEMCOUNT, 0, 0)); page > 0; --page) SendMessageW(Sheet(), PSM_SETCURSEL, WPARAM(page - 1), 0);
        Press(IDCANCEL);
    };
    for (const auto& [type, window, create] : ChartTypes()) {
        SCOPED_TRACE(type);
        Create(type);
        for (int n = 0; n < 2; ++n) visit();
        const int objects = GdiObjects(), windows = WindowsOfThread();
        const std::size_t helpIds = App().m_HelpIds.GetCount();
        for (int n = 0; n < 5; ++n) visit();
        EXPECT_LE(GdiObjects(), objects + 2);
        EXPECT_EQ(WindowsOfThread(), windows);
        EXPECT_EQ(App().m_HelpIds.GetCount(), helpIds);
    }
}
