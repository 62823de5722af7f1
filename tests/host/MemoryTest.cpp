#include "tests/GdiObjects.h"
#include "tests/Imports.h"
#include "tests/host/Library.h"

#include <gtest/gtest.h>

#include <functional>
#include <string>

namespace {

// Lets the library's allocations fail: one of them, or all from there on.
class CShortage {
public:
    explicit CShortage(void** ppImport) : m_import(ppImport, Allocate)
    {
        s_allocate = reinterpret_cast<void* (*)(std::size_t)>(m_import.GetReplaced());
    }

    // False when nothing came to fail.
    bool Try(const std::function<void()>& call, int nBefore, bool bLasting)
    {
        s_nLeft = nBefore;
        s_bLasting = bLasting;
        call();
        const bool failed = s_nLeft < 0;
        s_nLeft = INT_MAX;
        s_bLasting = false;
        return failed;
    }

private:
    static void* Allocate(std::size_t nBytes)
    {
        const int left = s_nLeft--;
        return left == 0 || (left < 0 && s_bLasting) ? nullptr : s_allocate(nBytes);
    }

    static inline void* (*s_allocate)(std::size_t);
    static inline int s_nLeft = INT_MAX;
    static inline bool s_bLasting = false;
    CReplacedImport m_import;
};

} // namespace

TEST(Memory, EveryAllocationMayFail)
{
    const CLibrary library;
    void** const import = FindImport(GetModuleHandleW(L"CQPLOT.dll"), "malloc");
    ASSERT_TRUE(import);
    CShortage shortage(import);
    for (const int type : ChartTypeCodes) {
        const int hChart = library.Create(type);
        const SIZE size{300, 200}, length{7900, 5300};
        const auto take = [](int nBytes, HGLOBAL hBlock) {
            EXPECT_EQ(nBytes != 0, hBlock != nullptr);
            std::string bytes(static_cast<const char*>(GlobalLock(hBlock)), std::size_t(nBytes));
            GlobalFree(hBlock);
            return bytes;
        };
        const auto png = [&] {
            HGLOBAL block = nullptr;
            const int bytes = library.Call("CQcopypngtohglobal", hChart, &size, &block, HDC());
            return take(bytes, block);
        };
        const std::function<void()> calls[] = {
            [&] { library.Call("CQreinitialize", hChart); },
            [&] { library.Call("CQresetimage", hChart, 300, 200); },
            png,
            [&] {
                HGLOBAL block = nullptr;
                const int bytes = library.Call("CQcopyemftohglobal", hChart, &length, 0, 0, 1, 0, &block);
                take(bytes, block);
            },
            [&] {
                HGLOBAL block = nullptr;
                const int bytes = library.Call("CQcopysvgtohglobal", hChart, &size, &block, 0);
                take(bytes, block);
            },
        };
        for (const auto& call : calls) call();
        const std::string picture = png();
        const int nObjects = GdiObjects();
        for (const auto& call : calls)
            for (const bool lasting : {false, true}) {
                if (lasting && sizeof(void*) == 8) continue; // a 64-bit program ends there; hosts are 32-bit ones
                SCOPED_TRACE(testing::Message() << type << " call " << &call - calls << (lasting ? " lasting" : ""));
                for (int n = 0; shortage.Try(call, n, lasting); n += n / 8 + 1) {}
                EXPECT_TRUE(png() == picture);
                EXPECT_LE(GdiObjects(), nObjects);
            }
        library.Call("CQdestroy", hChart);
    }
}

TEST(Memory, DialogsOpenWholeOrNotAtAll)
{
    const CLibrary library;
    const HWND hParent = CreateWindowW(L"STATIC", L"", WS_OVERLAPPED | WS_VISIBLE, 0, 0, 600, 400, nullptr, nullptr, nullptr, nullptr);
    void** const import = FindImport(GetModuleHandleW(L"CQPLOT.dll"), "malloc");
    ASSERT_TRUE(import);
    CShortage shortage(import);
    bool failed = true;
    for (int n = 0; failed; n += 5) {
        const int hChart = library.Create(300, hParent);
        library.Call("CQnset", hChart, 2978, 0); // modeless
        failed = shortage.Try([&] { library.Call("CQlaunchfontdialog", hChart); }, n, false);
        library.Call("CQdestroy", hChart);
        const HWND left = GetWindow(hParent, GW_ENABLEDPOPUP);
        EXPECT_TRUE(!left || left == hParent) << n;
    }
    DestroyWindow(hParent);
}
