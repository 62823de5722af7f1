#include "classlib/File.h"
#include "core/ChartTypes.h"
#include "core/Module.h"
#include "include/cqplot.h"
#include "tests/persist/WrittenState.h"
#include "tests/WebServer.h"

#include <gtest/gtest.h>

#include <cstring>

namespace {

std::wstring TemporaryFile()
{
    wchar_t folder[MAX_PATH];
    GetTempPathW(MAX_PATH, folder);
    return std::wstring(folder) + L"\x0416 chart.cqp";
}

std::vector<BYTE> ReadFile(const std::wstring& name)
{
    CDiskFile file(name.c_str(), CDiskFile::read);
    return ReadBytes(file, std::size_t(file.GetBytesLeft()));
}

struct ChartWithoutWindow {
    explicit ChartWithoutWindow(int nType) : h(CQcreate(nType, 0, &place, nullptr, 1)) {}
    ~ChartWithoutWindow() { CQdestroy(h); }
    std::wstring Title() const
    {
        wchar_t title[300] = L"";
        CQszgetW(h, CQP_szMAINTITLE, title);
        return title;
    }
    std::vector<BYTE> State() const
    {
        HGLOBAL hBlock = nullptr;
        DWORD size = 0;
        if (!CQstore(h, &hBlock, &size)) return {};
        const auto* const bytes = static_cast<const BYTE*>(GlobalLock(hBlock));
        std::vector<BYTE> state(bytes, bytes + size);
        GlobalUnlock(hBlock);
        GlobalFree(hBlock);
        return state;
    }
    static constexpr RECT place{0, 0, 300, 200};
    int h;
};

constexpr DWORD kReload = 0x80000000; // INTERNET_FLAG_RELOAD

} // namespace

TEST(ChartFiles, ComeBack)
{
    const std::wstring name = TemporaryFile();
    for (const auto& [type, window, create] : ChartTypes()) {
        SCOPED_TRACE(type);
        const ChartWithoutWindow source(type), target(type), other(type == CQO_GRAPH ? CQO_SGRAPH : CQO_GRAPH);
        CQszsetW(source.h, CQP_szMAINTITLE, L"Kept");
        ASSERT_TRUE(CQsavetofileW(source.h, name.c_str()));

        std::vector<BYTE> file = ReadFile(name);
        const std::vector<BYTE> state = source.State();
        DWORD head[11];
        std::memcpy(head, file.data(), sizeof head);
        EXPECT_EQ(std::vector<DWORD>(head, head + 11), (std::vector<DWORD>{3, DWORD(type), DWORD(state.size()), 0, 0, 0, 0, 0, 0, 0, 0}));
        EXPECT_TRUE(std::equal(file.begin() + 44, file.end(), state.begin(), state.end()));

        EXPECT_FALSE(CQloadfromfileW(other.h, name.c_str()));
        EXPECT_EQ(GetLastError(), DWORD(ERROR_INVALID_DATA));
        EXPECT_TRUE(CQloadfromfileW(target.h, name.c_str()));
        EXPECT_EQ(target.Title(), L"Kept");
        EXPECT_TRUE(type != CQO_GRAPH || CQgetmeta(target.h));

        file.pop_back();
        ASSERT_EQ(WriteWhole(name.c_str(), file), FileOutcome::written);
        CQszsetW(target.h, CQP_szMAINTITLE, L"Mine");
        EXPECT_FALSE(CQloadfromfileW(target.h, name.c_str()));
        EXPECT_EQ(target.Title(), L"Mine");
    }
    DeleteFileW(name.c_str());
    const ChartWithoutWindow chart(CQO_GRAPH);
    EXPECT_FALSE(CQloadfromfileW(chart.h, name.c_str()));
    EXPECT_FALSE(CQsavetofileW(12345, name.c_str()));
    EXPECT_EQ(GetFileAttributesW(name.c_str()), INVALID_FILE_ATTRIBUTES);
}

TEST(ChartFiles, MakeNewCharts)
{
    const std::wstring name = TemporaryFile();
    App().m_hInstance = GetModuleHandleW(nullptr);
    ASSERT_TRUE(App().InitInstance());
    const HWND hParent = CreateWindowW(L"STATIC", L"", WS_OVERLAPPEDWINDOW, 0, 0, 500, 400, nullptr, nullptr, nullptr, nullptr);
    const ChartWithoutWindow source(CQO_GRAPH);
    CQszsetW(source.h, CQP_szMAINTITLE, L"Kept");
    ASSERT_TRUE(CQsavetofileW(source.h, name.c_str()));
    EXPECT_FALSE(CQcreatefromfileW(name.c_str(), nullptr, &source.place, 7));
    EXPECT_EQ(GetLastError(), DWORD(ERROR_INVALID_WINDOW_HANDLE));
    const int hChart = CQcreatefromfileW(name.c_str(), hParent, &source.place, 7);
    wchar_t title[300] = L"";
    CQszgetW(hChart, CQP_szMAINTITLE, title);
    EXPECT_STREQ(title, L"Kept");
    CQdestroy(hChart);

    std::vector<BYTE> file = ReadFile(name);
    file.resize(400);
    const DWORD length = 400 - 44; // as long as it says, but no state
    std::memcpy(&file[8], &length, sizeof length);
    ASSERT_EQ(WriteWhole(name.c_str(), file), FileOutcome::written);
    EXPECT_FALSE(CQcreatefromfileW(name.c_str(), hParent, &source.place, 7));
    EXPECT_EQ(GetWindow(hParent, GW_CHILD), nullptr);
    DestroyWindow(hParent);
    DeleteFileW(name.c_str());
}

TEST(PersistStream, IsAHeadAndTheState)
{
    const ChartWithoutWindow chart(CQO_GRAPH);
    const std::vector<BYTE> state = chart.State();
    HGLOBAL hBlock = nullptr;
    const int size = CQserializetohglobal(chart.h, &hBlock);
    ASSERT_EQ(size, int(23 + state.size()));
    const auto* const bytes = static_cast<const BYTE*>(GlobalLock(hBlock));
    const std::vector<BYTE> stream(bytes, bytes + size);
    GlobalUnlock(hBlock);
    GlobalFree(hBlock);
    const BYTE head[]{0, 0, 1, 0, 0x67, 0x0C, 0, 0, 0x67, 0x0C, 0, 0, 0x60, 0, 0, 0, 0, 0, 1, BYTE(state.size()), BYTE(state.size() >> 8), BYTE(state.size() >> 16), 0};
    EXPECT_TRUE(std::equal(std::begin(head), std::end(head), stream.begin()));
    EXPECT_TRUE(std::equal(state.begin(), state.end(), stream.begin() + 23));
    const std::wstring name = TemporaryFile();
    EXPECT_TRUE(CQserializetofileW(chart.h, name.c_str()));
    EXPECT_EQ(ReadFile(name), stream);
    DeleteFileW(name.c_str());
}

TEST(Addresses, ServeChartsInPieces)
{
    const std::wstring name = TemporaryFile();
    for (const auto& [type, window, create] : ChartTypes()) {
        SCOPED_TRACE(type);
        const ChartWithoutWindow source(type), target(type);
        CQszsetW(source.h, CQP_szMAINTITLE, L"Kept");
        CQszsetW(source.h, CQP_szHELPFILENAME, L"theirs.hlp");
        CQszsetW(target.h, CQP_szHELPFILENAME, L"mine.hlp");
        CQsavetofileW(source.h, name.c_str());
        std::vector<BYTE> file = ReadFile(name);
        {
            const WebServer server(file);
            EXPECT_TRUE(CQloadfromURLW(target.h, server.GetAddress(), kReload));
        }
        EXPECT_EQ(target.Title(), L"Kept");
        wchar_t help[100] = L"";
        CQszgetW(target.h, CQP_szHELPFILENAME, help);
        EXPECT_STREQ(help, L"mine.hlp");
        for (const DWORD length : {DWORD(0xFFFFFFFF), DWORD(0xFFFFFFFF - 900), DWORD(file.size()) - 43}) {
            std::memcpy(&file[8], &length, sizeof length);
            const WebServer server(file);
            EXPECT_FALSE(CQloadfromURLW(target.h, server.GetAddress(), kReload)) << length;
        }
    }
    DeleteFileW(name.c_str());
}

TEST(Addresses, ServeFilesOfAllVersions)
{
    for (const int type : kWrittenTypes)
        for (const unsigned version : kWrittenVersions) {
            const std::vector<BYTE> state = WriteState(type, version);
            const DWORD head[11]{3, DWORD(type), DWORD(state.size())};
            std::vector<BYTE> file(sizeof head);
            std::memcpy(file.data(), head, sizeof head);
            file.insert(file.end(), state.begin(), state.end());
            const ChartWithoutWindow target(type);
            const WebServer server(file);
            EXPECT_TRUE(CQloadfromURLW(target.h, server.GetAddress(), kReload)) << type << " " << version;
            EXPECT_EQ(target.Title(), L"11");
        }
}

TEST(Addresses, ServeNewPoints)
{
    const ChartWithoutWindow chart(CQO_GRAPH);
    const float before[]{1, 2, 3, 4};
    CQnset(chart.h, CQP_nSUBSETS, 1);
    CQnset(chart.h, CQP_nPOINTS, 4);
    CQvsetW(chart.h, CQP_faYDATA, before, 4);
    std::vector<BYTE> stream;
    const auto add = [&](std::initializer_list<DWORD> words) {
        for (const DWORD word : words)
            for (int n = 0; n < 4; ++n) stream.push_back(BYTE(word >> 8 * n));
    };
    add({0, 0xEA6D8CB0, 0x11D2050E, 0xA00044A0, 0xF52023CC}); // length, set below; identifier
    add({6102, 1, 1, 1, 0});                                                // version, count, subsets, layout, append
    add({0, 0, 1, 0x41100000, 0, 0, 0});                                    // the number 9 among the Y values
    add({1});                                                               // a label, none in use, no prefix
    stream.insert(stream.end(), {1, 'x', 0, 0, 0, 0, 0});
    add({0, 0, 0}); // colours, further labels
    stream.insert(stream.end(), {0});
    add({0, 0});
    const DWORD length = DWORD(stream.size() - 4);
    std::memcpy(stream.data(), &length, sizeof length);
    {
        const WebServer server(stream);
        EXPECT_EQ(CQappendfromURLW(chart.h, server.GetAddress(), kReload), 1);
    }
    float after[4]{};
    CQvgetW(chart.h, CQP_faYDATA, after);
    EXPECT_EQ(after[0], 2);
    EXPECT_EQ(after[3], 9);
    stream[9] ^= 1; // no append data
    const WebServer server(stream);
    EXPECT_EQ(CQappendfromURLW(chart.h, server.GetAddress(), kReload), 0);
}
