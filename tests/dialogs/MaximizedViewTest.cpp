#include "tests/dialogs/Sheet.h"

namespace {

class MaximizeTest : public CustomizeTest {
protected:
    HWND View() const
    {
        const CWnd* const view = Chart().m_OpenDialogs.Find(DialogKind::Maximize);
        return view ? view->GetSafeHwnd() : nullptr;
    }
    static HWND CopyIn(HWND hView) { return GetWindow(hView, GW_CHILD); }
};

} // namespace

TEST_F(MaximizeTest, ShowsACopyOfEachType)
{
    for (const auto& [type, window, create] : ChartTypes()) {
        SCOPED_TRACE(type);
        Create(type);
        CQszsetW(m_hChart, CQP_szMAINTITLE, L"Kept");
        Chart().m_Menu.aCustomText.SetAtGrow(0, L"Mine");
        CQnset(m_hChart, CQP_bDATAPOINTHOTSPOTS, 1);
        CQnset(m_hChart, CQP_nGRIDLINECONTROL, 2);
        ASSERT_EQ(CQlaunchmaximize(m_hChart), 1);
        const HWND view = View();
        ASSERT_TRUE(view);
        RECT rc{}, inside{}, copied{};
        GetWindowRect(view, &rc);
        EXPECT_TRUE(rc.left == 0 && rc.top == 0 && rc.right >= GetSystemMetrics(SM_CXSCREEN) && rc.bottom == GetSystemMetrics(SM_CYSCREEN));
        const HWND copy = CopyIn(view);
        GetClientRect(view, &inside);
        GetClientRect(copy, &copied);
        EXPECT_TRUE(IsWindowVisible(copy) && copied.bottom > inside.bottom - 30 && copied.right > inside.right - 30) << "less its scroll bars";
        const int hCopy = int(INT_PTR(copy));
        wchar_t title[100] = L"";
        CQszgetW(hCopy, CQP_szMAINTITLE, title);
        EXPECT_STREQ(title, L"Kept");
        EXPECT_EQ(CQnget(hCopy, CQP_nFONTSIZE), 2);
        EXPECT_EQ(CQnget(hCopy, CQP_nGRIDLINECONTROL), CQnget(m_hChart, CQP_nGRIDLINECONTROL));
        EXPECT_TRUE(App().m_Charts.Find(hCopy)->m_Menu.aCustomText.IsEmpty());
        EXPECT_EQ(CQnget(hCopy, CQP_bDATAPOINTHOTSPOTS), type == CQO_PIECHART);
        EXPECT_EQ(CQlaunchmaximize(hCopy), 0);

        CQszsetW(hCopy, CQP_szMAINTITLE, L"Changed");
        EXPECT_EQ(CQlaunchmaximize(m_hChart), 1);
        EXPECT_EQ(View(), view) << "raised";
        SendMessageW(copy, WM_KEYDOWN, VK_ESCAPE, 0);
        EXPECT_FALSE(IsWindow(view));
        EXPECT_FALSE(App().m_Charts.Find(hCopy));
        EXPECT_EQ(Chart().m_strMainTitle, L"Kept");
        EXPECT_EQ(CQnget(m_hChart, CQP_nFONTSIZE), 1);
    }
    CQnset(m_hChart, CQP_bALLOWMAXIMIZATION, 0);
    EXPECT_EQ(CQlaunchmaximize(m_hChart), 0);
}

TEST_F(MaximizeTest, ClosesByItsCaptionByEscapeAndWithItsChart)
{
    Create(CQO_GRAPH);
    for (const UINT message : {WM_NCLBUTTONDOWN, WM_COMMAND}) {
        CQlaunchmaximize(m_hChart);
        const HWND view = View(), copy = CopyIn(view);
        SendMessageW(view, message, message == WM_COMMAND ? IDCANCEL : HTCAPTION, 0);
        EXPECT_FALSE(IsWindow(view) || App().m_Charts.Find(int(INT_PTR(copy))));
    }
    CQlaunchmaximize(m_hChart);
    const HWND last = View(), lastCopy = CopyIn(last);
    CQdestroy(std::exchange(m_hChart, 0));
    EXPECT_FALSE(IsWindow(last) || App().m_Charts.Find(int(INT_PTR(lastCopy))));

    Create(CQO_GRAPH);
    CQnset(m_hChart, CQP_bMODALDIALOGS, 1);
    SetTimer(nullptr, 0, 50, [](HWND, UINT, UINT_PTR id, DWORD) CALLBACK {
        KillTimer(nullptr, id);
        PostMessageW(GetFocus(), WM_KEYDOWN, VK_ESCAPE, 0);
    });
    EXPECT_EQ(CQlaunchmaximize(m_hChart), 1);
    EXPECT_TRUE(IsWindowEnabled(m_hHost));
}
