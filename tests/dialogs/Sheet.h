#pragma once

#include "core/ChartTypes.h"
#include "core/Module.h"
#include "core/RBaseEnt.h"
#include "include/cqplot.h"

#include <gtest/gtest.h>

#include <commctrl.h>

#include <string>
#include <vector>

constexpr int kApply = 12321, kOriginal = 1109, kHelp = 9;

// A host's window with a chart, and the chart's customization sheet worked as a person would.
class CustomizeTest : public testing::Test {
protected:
    CustomizeTest()
    {
        static const bool ready = App().InitInstance();
        EXPECT_TRUE(ready);
        WNDCLASSW wc{};
        wc.lpfnWndProc = OnHostMessage;
        wc.lpszClassName = L"CustomizingHost";
        RegisterClassW(&wc);
        m_hHost = CreateWindowW(wc.lpszClassName, L"", WS_POPUP | WS_VISIBLE, 0, 0, 500, 400, nullptr, nullptr, nullptr, nullptr);
        s_aNotifications.clear();
        s_onCustomized = [] {};
    }
    ~CustomizeTest() override
    {
        if (m_hChart) CQdestroy(m_hChart);
        DestroyWindow(m_hHost);
    }

    int Create(int nType)
    {
        if (m_hChart) CQdestroy(m_hChart);
        const RECT place{0, 0, 400, 300};
        m_hChart = CQcreate(unsigned(nType), WS_VISIBLE, &place, m_hHost, 7);
        Redraw();
        return m_hChart;
    }
    void Redraw() const
    {
        CQreinitialize(m_hChart);
        CQresetimage(m_hChart, 0, 0);
    }
    RBaseEnt& Chart() const { return *App().m_Charts.Find(m_hChart); }
    template <class T> T& As() const { return static_cast<T&>(Chart()); }

    void Open(int nPage = 0) const { CQlaunchcustomizeEx(m_hChart, nPage); }
    HWND Sheet() const
    {
        const CWnd* const sheet = Chart().m_OpenDialogs.Find(DialogKind::Customize);
        return sheet ? sheet->GetSafeHwnd() : nullptr;
    }
    HWND Page() const { return HWND(SendMessageW(Sheet(), PSM_GETCURRENTPAGEHWND, 0, 0)); }
    HWND Item(int nId) const { return GetDlgItem(Page(), nId); }
    void Click(int nId) const { SendMessageW(Item(nId), BM_CLICK, 0, 0); }
    void Press(int nButton) const { SendMessageW(GetDlgItem(Sheet(), nButton), BM_CLICK, 0, 0); }
    bool IsChecked(int nId) const { return SendMessageW(Item(nId), BM_GETCHECK, 0, 0) == BST_CHECKED; }
    void Type(int nId, const std::wstring& strText) const
    {
        SendMessageW(Item(nId), EM_SETSEL, 0, -1);
        SendMessageW(Item(nId), EM_REPLACESEL, FALSE, LPARAM(strText.c_str()));
    }
    std::wstring Text(int nId) const
    {
        wchar_t text[400] = L"";
        GetWindowTextW(Item(nId), text, 400);
        return text;
    }
    void ChooseFrom(int nList, const wchar_t* pszText) const // list box
    {
        const LRESULT item = SendMessageW(Item(nList), LB_FINDSTRINGEXACT, WPARAM(-1), LPARAM(pszText));
        ASSERT_GE(item, 0) << pszText;
        SendMessageW(Item(nList), LB_SETCURSEL, WPARAM(item), 0);
        SendMessageW(Page(), WM_COMMAND, MAKEWPARAM(nList, LBN_SELCHANGE), LPARAM(Item(nList)));
    }
    std::wstring Chosen(int nList) const
    {
        wchar_t text[100] = L"";
        SendMessageW(Item(nList), LB_GETTEXT, WPARAM(SendMessageW(Item(nList), LB_GETCURSEL, 0, 0)), LPARAM(text));
        return text;
    }

    static LRESULT CALLBACK OnHostMessage(HWND hWnd, UINT nMessage, WPARAM wParam, LPARAM lParam)
    {
        if (nMessage == WM_COMMAND) {
            s_aNotifications.push_back(HIWORD(wParam));
            if (HIWORD(wParam) == CQN_CUSTOMIZED) s_onCustomized();
        }
        return DefWindowProcW(hWnd, nMessage, wParam, lParam);
    }
    static int Notified(int nCode) { return int(std::count(s_aNotifications.begin(), s_aNotifications.end(), nCode)); }

    HWND m_hHost;
    int m_hChart = 0;
    static inline std::vector<int> s_aNotifications;
    static inline std::function<void()> s_onCustomized;
};
