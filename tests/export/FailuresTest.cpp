#include "tests/interact/HostedChart.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace {

constexpr SIZE kPixels{300, 200}, kLength{5000, 4000};

// Every way to a file, by the call that takes it.
struct ToFile {
    const char* pszName;
    int (*Write)(int hChart, const wchar_t* pszFile);
};
constexpr ToFile kWays[] = {
    {"png", [](int chart, const wchar_t* file) { return CQcopypngtofileW(chart, &kPixels, file); }},
    {"svg", [](int chart, const wchar_t* file) { return CQcopysvgtofileW(chart, &kPixels, file, 0); }},
    {"emf", [](int chart, const wchar_t* file) { return CQcopyemftofileW(chart, &kLength, file, 0, 0, 1, 0); }},
    {"emf+", [](int chart, const wchar_t* file) { return CQcopyemftofileW(chart, &kLength, file, 3, 0, 1, 0); }},
    {"text", [](int chart, const wchar_t* file) { return CQexporttextW(chart, 0, 1, 1, 0, file); }},
};

} // namespace

TEST(Failures, ALockedFileStaysAsItIs)
{
    HostedChart chart;
    chart.SetData(2, 3);
    chart.Draw();
    std::filesystem::create_directories(L"build/exported");
    const wchar_t* const name = L"build/exported/locked";
    std::ofstream(std::filesystem::path(name)) << "old";
    // the question whether to try again: no
    const UINT_PTR timer = SetTimer(nullptr, 0, 20, [](HWND, UINT, UINT_PTR, DWORD) CALLBACK {
        if (const HWND box = FindWindowW(L"#32770", L"Error")) PostMessageW(box, WM_COMMAND, IDCANCEL, 0);
    });
    const HANDLE lock = CreateFileW(name, GENERIC_READ, FILE_SHARE_READ, nullptr, OPEN_EXISTING, 0, nullptr);
    for (const ToFile& way : kWays) {
        EXPECT_EQ(way.Write(chart.Handle(), name), 0) << way.pszName;
        EXPECT_EQ(GetLastError(), DWORD(ERROR_SHARING_VIOLATION)) << way.pszName;
    }
    CloseHandle(lock);
    KillTimer(nullptr, timer);
    EXPECT_EQ(std::filesystem::file_size(name), 3u);
    int files = 0;
    for (const auto& file : std::filesystem::directory_iterator(L"build/exported")) files += file.path().filename().wstring().starts_with(L"locked");
    EXPECT_EQ(files, 1) << "no half file beside it";
    for (const ToFile& way : kWays) EXPECT_EQ(way.Write(chart.Handle(), name), 1) << way.pszName;
    EXPECT_EQ(std::filesystem::exists(name), true);
}

TEST(Failures, TellWhy)
{
    for (const ToFile& way : kWays) {
        SetLastError(0);
        EXPECT_EQ(way.Write(12345, L"build/never"), 0) << way.pszName;
        EXPECT_EQ(GetLastError(), DWORD(ERROR_INVALID_HANDLE)) << way.pszName;
    }
    const RECT place{0, 0, 300, 200};
    const int pie = CQcreate(CQO_PIECHART, 0, &place, nullptr, 1);
    const float negative = -1;
    CQvsetcellW(pie, CQP_faXDATA, 0, &negative);
    EXPECT_EQ(CQreinitialize(pie), 0);
    for (const ToFile& way : std::span(kWays).first(4)) {
        SetLastError(0);
        EXPECT_EQ(way.Write(pie, L"build/never"), 0) << way.pszName;
        EXPECT_EQ(GetLastError(), DWORD(ERROR_INVALID_DATA)) << way.pszName;
    }
    CQdestroy(pie);
}

TEST(Failures, RefusedSizesChangeNothing)
{
    HostedChart hosted;
    hosted.SetData(2, 3);
    hosted.Draw();
    const RBaseEnt& chart = hosted.Chart();
    const auto settings = [&] { return std::vector{chart.m_Render.nMode, chart.m_Export.nDpi, chart.m_ExportPass.nRenderDpiX, chart.m_bFixedFontSize, chart.m_Picture.nOutputWidth}; };
    const auto before = settings();
    for (const SIZE& size : {SIZE{0, 0}, SIZE{-400, -300}, SIZE{5000, 100}, SIZE{100, 5000}, SIZE{INT_MAX, INT_MAX}}) {
        SCOPED_TRACE(std::to_string(size.cx) + " x " + std::to_string(size.cy));
        HGLOBAL block = nullptr;
        if (size.cx != 5000 && size.cy != 5000) { // pixels may have any ratio
            EXPECT_EQ(CQcopysvgtohglobal(hosted.Handle(), &size, &block, 0), 0);
        }
        SetLastError(0);
        EXPECT_EQ(CQcopyemftohglobal(hosted.Handle(), &size, 0, 0, 1, 0, &block), 0);
        EXPECT_EQ(GetLastError(), DWORD(ERROR_INVALID_PARAMETER));
        EXPECT_EQ(CQgetenhancedmeta(hosted.Handle(), &size, 3, 2, 1, 0), nullptr);
        if (size.cx) { // without a size it takes the whole page
            EXPECT_EQ(CQprintgraph(hosted.Handle(), size.cx, size.cy, 0), 0);
        }
        EXPECT_EQ(block, nullptr);
    }
    EXPECT_EQ(CQlaunchprintdialog(hosted.Handle(), 0, nullptr), 0);
    EXPECT_EQ(settings(), before);
    EXPECT_EQ(CQprintgraphEx(hosted.Handle(), nullptr, 0, 0, 0, 0), 0);
}
