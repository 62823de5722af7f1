#include "core/Notifications.h"
#include "include/cqplot.h"
#include "tests/render/TestChart.h"

#include <gtest/gtest.h>

namespace {

// The host's window: it answers each request with a text of its own, or leaves it alone.
struct Host {
    static inline RBaseEnt* pChart = nullptr;
    static inline const std::wstring* pAnswer = nullptr;
    static inline std::wstring strSeen;

    static LRESULT CALLBACK Procedure(HWND hWnd, UINT nMessage, WPARAM wParam, LPARAM lParam)
    {
        if (nMessage != WM_COMMAND || HIWORD(wParam) != CQN_CUSTOMLABEL) return DefWindowProcW(hWnd, nMessage, wParam, lParam);
        strSeen = pChart->m_LabelRequest.szLabel;
        if (pAnswer) lstrcpynW(pChart->m_LabelRequest.szLabel, pAnswer->c_str(), 100);
        return 0;
    }
};

} // namespace

TEST(LabelRequest, TakesShortAnswersOnly)
{
    WNDCLASSW wc{};
    wc.lpfnWndProc = Host::Procedure;
    wc.lpszClassName = L"LabelHost";
    RegisterClassW(&wc);
    wc.lpfnWndProc = CWnd::WindowProcedure;
    wc.lpszClassName = L"LabelChart";
    RegisterClassW(&wc);

    TestChart chart;
    Host::pChart = &chart;
    std::wstring label = L"alone";
    EXPECT_FALSE(RequestLabel(chart, 0, 2, 5.0, label)) << "a chart without a window asks nobody";

    const HWND hHost = CreateWindowW(L"LabelHost", L"", WS_POPUP, 0, 0, 300, 200, nullptr, nullptr, nullptr, nullptr);
    ASSERT_TRUE(chart.Create(L"LabelChart", WS_CHILD, {0, 0, 300, 200}, hHost, 7));
    const std::wstring own(60, L'o');
    const struct {
        const char* name;
        std::wstring answer, wanted;
    } cases[] = {
        {"45", std::wstring(45, L'a'), std::wstring(45, L'a')},
        {"46", std::wstring(46, L'a'), own},
        {"99", std::wstring(99, L'a'), own},
        {"empty", {}, {}},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        Host::pAnswer = &c.answer;
        label = own;
        RequestLabel(chart, 0, 2, 5.0, label);
        EXPECT_EQ(label, c.wanted);
        EXPECT_EQ(Host::strSeen, own.substr(0, 47));
    }
    Host::pAnswer = nullptr;
    label = own;
    RequestLabel(chart, 0, 2, 5.0, label);
    EXPECT_EQ(label, own) << "nobody answered";
    chart.DestroyWindow();
    DestroyWindow(hHost);
}
