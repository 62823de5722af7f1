#include "tests/interact/HostedChart.h"

#include <gtest/gtest.h>

#include <thread>

TEST(Ole, ThreeFormatsOrNone)
{
    HostedChart chart;
    chart.SetData(2, 3);
    chart.Draw();
    const SIZE size{10000, 8000}, flat{10000, 100};
    EXPECT_EQ(CQcopyoletoclipboard(chart.Handle(), &flat), 0);
    ASSERT_EQ(CQcopyoletoclipboard(chart.Handle(), &size), 1);
    ASSERT_TRUE(OpenClipboard(nullptr));
    EXPECT_TRUE(IsClipboardFormatAvailable(CF_METAFILEPICT));
    EXPECT_TRUE(IsClipboardFormatAvailable(RegisterClipboardFormatW(L"OwnerLink")));
    EXPECT_FALSE(IsClipboardFormatAvailable(RegisterClipboardFormatW(L"ObjectLink")));
    const HANDLE native = GetClipboardData(RegisterClipboardFormatW(L"Native"));
    ASSERT_TRUE(native);
    const WORD* const head = static_cast<const WORD*>(GlobalLock(native));
    EXPECT_EQ(std::vector<WORD>(head, head + 5), (std::vector<WORD>{0xDEDE, 1, CQO_GRAPH, 10000, 8000}));
    GlobalUnlock(native);
    CloseClipboard();
}

TEST(Clipboard, WaitsWhileAnotherLooksIntoIt)
{
    HostedChart chart;
    chart.SetData(2, 3);
    chart.Draw();
    const SIZE size{100, 80};
    for (const auto& copy : {CQcopybitmaptoclipboard, CQcopypngtoclipboard, CQcopymetatoclipboard}) {
        HANDLE opened = CreateEventW(nullptr, FALSE, FALSE, nullptr);
        std::thread other([&] {
            const HWND window = CreateWindowW(L"STATIC", nullptr, 0, 0, 0, 0, 0, HWND_MESSAGE, nullptr, nullptr, nullptr);
            EXPECT_TRUE(OpenClipboard(window));
            SetEvent(opened);
            Sleep(100);
            CloseClipboard();
            DestroyWindow(window);
        });
        WaitForSingleObject(opened, INFINITE);
        EXPECT_EQ(copy(chart.Handle(), &size), 1);
        other.join();
        CloseHandle(opened);
    }
}
