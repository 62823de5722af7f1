#include "tests/host/Library.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace {

// A library whose string 62203, the letters for powers of ten, is "abc".
std::wstring MakeResourceLibrary()
{
    wchar_t source[MAX_PATH], folder[MAX_PATH];
    GetModuleFileNameW(GetModuleHandleW(L"CQPLOT.dll"), source, MAX_PATH);
    GetTempPathW(MAX_PATH, folder);
    const std::wstring file = folder + std::wstring(L"cqtexts.dll");
    CopyFileW(source, file.c_str(), FALSE);
    std::vector<WORD> strings(11); // 62192 to 62202 are empty
    strings.insert(strings.end(), {3, 'a', 'b', 'c', 0, 0, 0, 0});
    const HANDLE hUpdate = BeginUpdateResourceW(file.c_str(), TRUE);
    UpdateResourceW(hUpdate, LPCWSTR(RT_STRING), MAKEINTRESOURCEW(62203 / 16 + 1), 0x409, strings.data(), DWORD(strings.size() * sizeof(WORD)));
    EXPECT_TRUE(EndUpdateResourceW(hUpdate, FALSE));
    return file;
}

std::string LettersOfNewChart(const CLibrary& library)
{
    char letters[100] = "";
    const int hChart = library.Create(300);
    library.Call("CQszgetA", hChart, 2986, letters);
    library.Call("CQdestroy", hChart);
    return letters;
}

} // namespace

TEST(ResourceLibrary, ComesAndGoesWhileChartsLive)
{
    const CLibrary library;
    const std::wstring file = MakeResourceLibrary();
    const HWND hParent = CreateWindowW(L"STATIC", L"", WS_OVERLAPPED, 0, 0, 600, 400, nullptr, nullptr, nullptr, nullptr);
    const int charts[] = {library.Create(300), library.Create(300, hParent)};
    const auto change = [&](const wchar_t* pszFile) { return library.Call("CQchangeresourcesW", pszFile, 128, TRUE, TRUE); };

    EXPECT_EQ(1, change(file.c_str()));
    EXPECT_EQ("abc", LettersOfNewChart(library));
    for (const int hChart : charts) EXPECT_EQ(128, library.Call("CQnget", hChart, 2927)) << "character set";
    EXPECT_NE(0, library.Call("CQnget", charts[1], 2919)) << "it has no cursor for hot spots: the built-in one stands in";
    EXPECT_EQ(0, change(L"no such library.dll"));
    EXPECT_EQ("p n u m K M B T", LettersOfNewChart(library)) << "the built-in texts stand in";
    EXPECT_TRUE(DeleteFileW(file.c_str())) << "the library was let go";

    for (const int hChart : charts) library.Call("CQdestroy", hChart);
    DestroyWindow(hParent);
}
