#include "interact/PlotRepaint.h"
#include "tests/interact/HostedChart.h"

#include <gtest/gtest.h>

namespace {

std::vector<DWORD> Pixels(HWND hWnd)
{
    RECT rc{};
    GetClientRect(hWnd, &rc);
    const CWindowDC window(hWnd);
    const CDC memory(CreateCompatibleDC(window));
    BITMAPINFO info{};
    info.bmiHeader = {sizeof info.bmiHeader, rc.right, -rc.bottom, 1, 32, BI_RGB, 0, 0, 0, 0, 0};
    void* bits = nullptr;
    const CBitmap bitmap(CreateDIBSection(window, &info, 0, &bits, nullptr, 0));
    const CSelect selected(memory, bitmap);
    BitBlt(memory, 0, 0, rc.right, rc.bottom, window, 0, 0, SRCCOPY);
    GdiFlush();
    const auto* const first = static_cast<const DWORD*>(bits);
    return {first, first + std::size_t(rc.right) * std::size_t(rc.bottom)};
}

// What the window shows is what painting all of it anew shows: nothing is left of lines and pages before.
void ExpectComplete(const HostedChart& host, const char* pszStep)
{
    UpdateWindow(host.Window());
    const std::vector<DWORD> before = Pixels(host.Window());
    InvalidateRect(host.Window(), nullptr, FALSE);
    UpdateWindow(host.Window());
    const std::vector<DWORD> after = Pixels(host.Window());
    ASSERT_EQ(before.size(), after.size()) << pszStep;
    int different = 0;
    for (std::size_t n = 0; n < after.size(); ++n) different += (before[n] ^ after[n]) & 0xFFFFFF ? 1 : 0;
    EXPECT_EQ(different, 0) << pszStep;
}

} // namespace

TEST(Repaint, LeavesNothingBehind)
{
    for (const int cursorMode : {0, 2, 3, 5})
        for (const int nMethod : {0, 18}) {
            SCOPED_TRACE(testing::Message() << "cursor " << cursorMode << " method " << nMethod);
            HostedChart host;
            Graph& chart = host.Chart();
            host.SetData(8, 100);
            chart.m_anPlottingMethod[0].host = nMethod;
            chart.m_Menu.bAllowHorzBar = 1;
            chart.m_Look.host.nScrollingSubsets = 2;
            chart.m_nPointsToGraph.host = 15;
            chart.m_Scroll.bQuickPoints = 1;
            chart.m_MemoryImage.bUse = cursorMode % 2;
            chart.m_Cursor.nMode = cursorMode;
            chart.m_Cursor.bFollowsMouse = 1;
            chart.m_Cursor.nPromptStyle = 0; // the value on the screen stays while its point is out of view
            chart.m_Input.bShowFocusFrame = 1;
            chart.m_Zoom.nMode = 3;
            host.Draw();
            InvalidateRect(host.Window(), nullptr, FALSE);
            ExpectComplete(host, "new");
            for (const UINT code : {SB_LINEDOWN, SB_PAGEDOWN, SB_BOTTOM, SB_TOP})
                for (const UINT message : {WM_HSCROLL, WM_VSCROLL}) {
                    host.Send(message, code);
                    ExpectComplete(host, "scrolled");
                }
            for (const int key : {VK_RIGHT, VK_END, VK_DOWN, VK_HOME}) {
                host.Send(WM_KEYDOWN, WPARAM(key));
                ExpectComplete(host, "key");
            }
            host.Mouse(WM_MOUSEMOVE, 250, 200);
            host.Mouse(WM_MOUSEMOVE, 300, 220);
            ExpectComplete(host, "mouse");
            host.Mouse(WM_LBUTTONDOWN, 200, 150);
            host.Mouse(WM_MOUSEMOVE, 350, 260);
            ExpectComplete(host, "half a box");
            const RECT part{100, 100, 300, 400};
            InvalidateRect(host.Window(), &part, FALSE);
            ExpectComplete(host, "partly painted");
            host.Mouse(WM_MOUSEMOVE, 210, 160);
            host.Mouse(WM_LBUTTONUP, 210, 160);
            ExpectComplete(host, "refused");
            host.Send(WM_KILLFOCUS);
            ExpectComplete(host, "focus");
        }
}

TEST(Repaint, FollowsTheScaleOfNewData)
{
    for (const int nMethod : {0, 10}) { // lines, and the counts of a histogram
        HostedChart host;
        Graph& chart = host.Chart();
        host.SetData(1, 20);
        chart.m_anPlottingMethod[0].host = nMethod;
        chart.m_bScaleInPaint = nMethod == 0;
        host.Draw();
        InvalidateRect(host.Window(), nullptr, FALSE);
        ExpectComplete(host, "new");
        const double highest = chart.m_aYScale[AxisPos{0}].dMax;
        const std::vector<float> values(5, nMethod ? 1.0f : 1e6f);
        CQvsetW(host.Handle(), CQP_faAPPENDYDATA, values.data(), 5);
        ExpectComplete(host, "appended");
        EXPECT_NE(chart.m_aYScale[AxisPos{0}].dMax, highest);
    }
}

// A host that hands over new points one by one sees them, whatever its window is painted from.
TEST(Repaint, ShowsPointsDrawnOnTheirOwn)
{
    for (const unsigned type : {CQO_GRAPH, CQO_SGRAPH3D})
        for (const int mode : {0, 1, 2}) {
            SCOPED_TRACE(testing::Message() << type << " mode " << mode);
            HostedChart host(type);
            const int h = host.Handle();
            const auto setData = [h](std::vector<float> values) {
                CQvsetA(h, CQP_faXDATA, std::vector<float>{1, 2, 3, 4}.data(), 4);
                CQvsetA(h, CQP_faZDATA, std::vector<float>{1, 2, 3, 4}.data(), 4);
                CQvsetA(h, CQP_faYDATA, values.data(), 4);
            };
            setData({50, 90, 70, 55});
            CQnset(h, CQP_nPOLYMODE, 4);
            CQnset(h, CQP_nRENDERMODE, mode);
            CQreinitialize(h);
            CQresetimage(h, 0, 0);
            UpdateWindow(host.Window());
            const std::vector<DWORD> before = Pixels(host.Window());
            setData({50, 90, 60, 85});
            EXPECT_EQ(CQpartialresetimage(h, 2, 2), 1);
            InvalidateRect(host.Window(), nullptr, FALSE);
            UpdateWindow(host.Window());
            EXPECT_TRUE(Pixels(host.Window()) != before);
        }
}

// Around the plot, at the points above them, in line with the data table, and where the user drags one.
TEST(Repaint, TablesStayWhenDataAreAppended)
{
    HostedChart host;
    Graph& chart = host.Chart();
    host.SetData(2, 5);
    for (const unsigned property : {CQP_bBITMAPGRADIENTMODE, CQP_nDESKGRADIENTSTYLE, CQP_dwDESKBACKCOLOR}) CQnset(host.Handle(), property, 1);
    chart.m_bShowTableAnnotations = 1;
    chart.m_nGraphPlusTable.host = 2;
    std::size_t number = 0;
    for (const int location : {0, int(kTableInBand), int(kTableBesideBand), int(kTableInDataTable), int(kMovableTable)}) {
        TableAnnotation& table = chart.m_aTables[number++];
        table.bShow = table.nRows = table.bHeaderColumn = table.nMovable = 1;
        table.nColumns = 2;
        table.nLocation = location;
        table.nAxisLocation = 8;
        for (const wchar_t* text : {L"Plan", L"12"}) table.aCellText.Add(text);
        table.aCellHotSpot = {1, 1};
    }
    const auto found = [&] { return std::tuple{chart.m_HotSpots.aData.GetSize(), chart.m_aPlacements.size(), GetMetaFileBitsEx(chart.m_Picture.hPicture, 0, nullptr)}; };
    for (const int gridInFront : {0, 1}) {
        chart.m_bGridInFront.host = gridInFront;
        host.Draw();
        const auto before = found();
        ShowAppended(chart);
        EXPECT_EQ(found(), before) << gridInFront;
    }
}
