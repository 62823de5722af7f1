#include <windows.h>

#include <gtest/gtest.h>

#include <string>

namespace {

HWND WaitForChart()
{
    for (const ULONGLONG end = GetTickCount64() + 60000; GetTickCount64() < end; Sleep(50)) {
        const HWND window = FindWindowW(L"Sales", nullptr), chart = window ? GetWindow(window, GW_CHILD) : nullptr;
        if (IsWindowVisible(chart)) return chart; // it has to be made first
    }
    return nullptr;
}

} // namespace

// Newcomers begin with it.
TEST(ReadmeProgram, ShowsItsChartAndEnds)
{
    wchar_t folder[MAX_PATH];
    GetModuleFileNameW(nullptr, folder, MAX_PATH);
    std::wstring program(folder);
    program = program.substr(0, program.rfind(L'\\') + 1) + L"readme_program.exe";

    STARTUPINFOW start{};
    start.cb = sizeof start;
    PROCESS_INFORMATION process{};
    ASSERT_TRUE(CreateProcessW(program.c_str(), nullptr, nullptr, nullptr, FALSE, 0, nullptr, nullptr, &start, &process));
    const HWND chart = WaitForChart();
    ASSERT_TRUE(chart);
    PostMessageW(GetParent(chart), WM_CLOSE, 0, 0);
    EXPECT_EQ(WaitForSingleObject(process.hProcess, 60000), WAIT_OBJECT_0);
    DWORD code = 99;
    GetExitCodeProcess(process.hProcess, &code);
    EXPECT_EQ(code, 0u);
    CloseHandle(process.hProcess);
    CloseHandle(process.hThread);
}
