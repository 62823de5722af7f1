#include "tests/GdiObjects.h"
#include "tests/host/Library.h"

#include <gtest/gtest.h>

#include <malloc.h>

#include <cmath>
#include <set>
#include <thread>
#include <vector>

namespace {

std::size_t HeapBytes()
{
    std::size_t bytes = 0;
    _HEAPINFO entry{};
    while (_heapwalk(&entry) == _HEAPOK)
        if (entry._useflag == _USEDENTRY) bytes += entry._size;
    return bytes;
}

HWND CreateParent()
{
    return CreateWindowW(L"STATIC", L"", WS_OVERLAPPED | WS_VISIBLE, 0, 0, 600, 400, nullptr, nullptr, nullptr, nullptr);
}

constexpr unsigned short kHostPrecision = 0x27F; // as Windows starts a program

struct LabelHost {
    const CLibrary& library;
    mutable int nAsked = 0;
};

LRESULT CALLBACK OnLabelRequest(HWND hWnd, UINT message, WPARAM wParam, LPARAM lParam)
{
    const auto& host = *reinterpret_cast<const LabelHost*>(GetWindowLongPtrW(hWnd, GWLP_USERDATA));
    if (message != WM_COMMAND || HIWORD(wParam) != 0xF8B || host.nAsked++) return DefWindowProcW(hWnd, message, wParam, lParam);
    const int hChart = int(lParam);
    unsigned short precision;
    asm volatile("fnstcw %0" : "=m"(precision));
    EXPECT_EQ(precision, kHostPrecision) << "the host's code runs as the host has it";
    EXPECT_EQ(0, host.library.Call("CQresetimage", hChart, 0, 0)) << "a pass inside a pass";
    EXPECT_EQ(0, host.library.Call("CQreinitialize", hChart));
    EXPECT_EQ(1, host.library.Call("CQdestroy", hChart));
    EXPECT_EQ(0, host.library.Call("CQdestroy", hChart)) << "the handle is gone at once";
    return 0;
}

} // namespace

TEST(Lifecycle, HundredsOfChartsWithoutWindow)
{
    const CLibrary library;
    std::set<int> handles;
    for (int i = 0; i < 320; ++i) handles.insert(library.Create(ChartTypeCodes[std::size_t(i) % std::size(ChartTypeCodes)]));
    EXPECT_EQ(320u, handles.size());
    EXPECT_FALSE(handles.count(0));
    for (const int type : ChartTypeCodes) EXPECT_FALSE(handles.count(type)) << "a type code as a handle";
    for (const int handle : handles) EXPECT_EQ(1, library.Call("CQdestroy", handle));
    for (const int handle : handles) EXPECT_EQ(0, library.Call("CQdestroy", handle));
}

TEST(Lifecycle, ChartMovesToAnotherParentWithItsState)
{
    const CLibrary library;
    const HWND hFirst = CreateParent(), hSecond = CreateParent();
    for (const int type : ChartTypeCodes) {
        const int hChart = library.Create(type, hFirst);
        ASSERT_TRUE(hChart);
        library.Call("CQszsetA", hChart, 2105, "Kept");
        const int hMoved = library.Create(hChart, hSecond);
        EXPECT_EQ(hSecond, GetParent(HWND(INT_PTR(hMoved))));
        char title[100] = "";
        library.Call("CQszgetA", hMoved, 2105, title);
        EXPECT_STREQ("Kept", title);
        EXPECT_EQ(type, library.Call("CQnget", hMoved, 2100));
        EXPECT_EQ(1, library.Call("CQdestroy", hMoved));
        EXPECT_FALSE(IsWindow(HWND(INT_PTR(hMoved))));
    }
    DestroyWindow(hFirst);
    DestroyWindow(hSecond);
}

// The host is asked for labels in the middle of a pass, and may do there what it likes.
TEST(Lifecycle, HostMayDestroyTheChartThatAsksForALabel)
{
    const CLibrary library;
    const HWND hParent = CreateParent();
    const LabelHost host{library};
    SetWindowLongPtrW(hParent, GWLP_USERDATA, LONG_PTR(&host));
    SetWindowLongPtrW(hParent, GWLP_WNDPROC, LONG_PTR(OnLabelRequest));
    const int hChart = library.Create(300, hParent);
    unsigned short before;
    asm volatile("fnstcw %0" : "=m"(before));
    asm volatile("fldcw %0" : : "m"(kHostPrecision));
    library.Call("CQnset", hChart, 3160, 1);
    library.Call("CQreinitialize", hChart);
    library.Call("CQresetimage", hChart, 0, 0);
    asm volatile("fldcw %0" : : "m"(before));
    EXPECT_GT(host.nAsked, 0);
    EXPECT_EQ(0, library.Call("CQdestroy", hChart));
    EXPECT_FALSE(IsWindow(HWND(INT_PTR(hChart))));
    DestroyWindow(hParent);
}

// As some languages' runtimes set both floating-point units.
TEST(Lifecycle, HostMayEndAtUndefinedResults)
{
    const CLibrary library;
    const float values[] = {1, NAN, INFINITY, 4};
    unsigned short x87;
    unsigned sse;
    asm volatile("fnstcw %0; stmxcsr %1" : "=m"(x87), "=m"(sse));
    const unsigned short strictX87 = 0x1372;
    const unsigned strictSse = 0x1900;
    for (const int type : ChartTypeCodes) {
        asm volatile("fldcw %0; ldmxcsr %1" : : "m"(strictX87), "m"(strictSse));
        const int hChart = library.Create(type);
        for (const unsigned data : {2135u, 2140u}) library.Call("CQvsetA", hChart, data, values, 4);
        library.Call("CQreinitialize", hChart);
        library.Call("CQresetimage", hChart, 300, 200);
        library.Call("CQdestroy", hChart);
        unsigned after;
        asm volatile("stmxcsr %0" : "=m"(after));
        asm volatile("fnclex; fldcw %0; ldmxcsr %1" : : "m"(x87), "m"(sse));
        EXPECT_EQ(after, strictSse) << "the host has its own again";
    }
}

TEST(Lifecycle, UnloadsAlsoWithChartsAlive)
{
    const HWND hParent = CreateParent();
    for (int round = 0; round < 3; ++round) {
        {
            const CLibrary library;
            for (const int type : ChartTypeCodes) {
                library.Create(type);
                library.Create(type, hParent);
            }
        }
        EXPECT_FALSE(GetModuleHandleW(L"CQPLOT.dll"));
        EXPECT_FALSE(GetWindow(hParent, GW_CHILD));
    }
    DestroyWindow(hParent);
}

TEST(Lifecycle, CreatingAndDestroyingLeavesNothingBehind)
{
    const CLibrary library;
    const auto cycle = [&](int nTimes) {
        for (int i = 0; i < nTimes; ++i) library.Call("CQdestroy", library.Create(ChartTypeCodes[std::size_t(i) % std::size(ChartTypeCodes)]));
    };
    cycle(100);
    const std::size_t nBytes = HeapBytes();
    const int nObjects = GdiObjects();
    cycle(20'000);
    EXPECT_NEAR(double(nBytes), double(HeapBytes()), 4096);
    EXPECT_EQ(nObjects, GdiObjects());
}

TEST(Lifecycle, DrawingAndExportingLeaveNothingBehind)
{
    const CLibrary library;
    const HWND hParent = CreateParent();
    const auto cycle = [&](int nTimes) {
        for (int i = 0; i < nTimes; ++i) {
            const int hChart = library.Create(300, hParent);
            library.Call("CQreinitialize", hChart);
            EXPECT_TRUE(library.Call("CQresetimage", hChart, 0, 0));
            UpdateWindow(HWND(INT_PTR(hChart)));
            const SIZE size{300, 200};
            HGLOBAL hBlock = nullptr;
            EXPECT_TRUE(library.Call("CQcopypngtohglobal", hChart, &size, &hBlock, HDC(nullptr)));
            GlobalFree(hBlock);
            library.Call("CQdestroy", hChart);
        }
    };
    cycle(10);
    const std::size_t nBytes = HeapBytes();
    const int nObjects = GdiObjects();
    cycle(100);
    EXPECT_NEAR(double(nBytes), double(HeapBytes()), 4096);
    EXPECT_EQ(nObjects, GdiObjects());
    DestroyWindow(hParent);
}

TEST(Lifecycle, ChartWithoutWindowIsSmall)
{
    const CLibrary library;
    for (const int type : ChartTypeCodes) {
        library.Call("CQdestroy", library.Create(type));
        const std::size_t nBefore = HeapBytes();
        std::vector<int> charts(50);
        for (int& hChart : charts) hChart = library.Create(type);
        EXPECT_LT((HeapBytes() - nBefore) / charts.size(), 100'000u) << type;
        for (const int hChart : charts) library.Call("CQdestroy", hChart);
    }
}

// A host may load and free the library as often as it likes.
TEST(Lifecycle, LoadingLeavesNoThreadLocalIndexesBehind)
{
    const auto countFree = [] {
        std::vector<DWORD> taken;
        for (DWORD index; (index = TlsAlloc()) != TLS_OUT_OF_INDEXES;) taken.push_back(index);
        for (const DWORD index : taken) TlsFree(index);
        return taken.size();
    };
    const auto load = [] {
        const CLibrary library;
        library.Call("CQdestroy", library.Create(300));
    };
    load();
    const std::size_t before = countFree();
    for (int n = 0; n < 5; ++n) load();
    EXPECT_EQ(countFree(), before);
}

TEST(Lifecycle, LoadsAgainAfterAWindowWasLeftBehind)
{
    const HANDLE hCreated = CreateEventW(nullptr, FALSE, FALSE, nullptr), hEnd = CreateEventW(nullptr, FALSE, FALSE, nullptr);
    std::thread owner;
    {
        const CLibrary library;
        owner = std::thread([&] { // nobody else can destroy its window
            library.Create(300, CreateParent());
            SetEvent(hCreated);
            WaitForSingleObject(hEnd, 10'000);
        });
        WaitForSingleObject(hCreated, 10'000);
    }
    {
        const CLibrary library;
        const HWND hParent = CreateParent();
        EXPECT_NE(library.Create(300, hParent), 0);
        DestroyWindow(hParent);
    }
    SetEvent(hEnd);
    owner.join();
    CloseHandle(hCreated);
    CloseHandle(hEnd);
}

TEST(Lifecycle, ThreadsHaveChartsOfTheirOwn)
{
    const CLibrary library;
    std::vector<std::thread> threads;
    for (int n = 0; n < 4; ++n)
        threads.emplace_back([&library, n] {
            const HWND hParent = CreateParent();
            for (int i = 0; i < 60; ++i) {
                const int hChart = library.Create(300, (i + n) % 2 ? hParent : nullptr);
                library.Call("CQreinitialize", hChart);
                EXPECT_NE(library.Call("CQresetimage", hChart, 300, 200), 0);
                EXPECT_EQ(library.Call("CQdestroy", hChart), 1);
            }
            DestroyWindow(hParent);
        });
    for (std::thread& thread : threads) thread.join();
}
