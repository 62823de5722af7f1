// A host built without -static: its runtime is a DLL, which our exceptions must not need.
#include <windows.h>

#include <cstdio>
#include <stdexcept>

int main(int, char** argv)
{
    try {
        throw std::runtime_error("the host's own");
    } catch (const std::exception&) { // now the shared runtime is at work
    }
    const HMODULE hLibrary = LoadLibraryA(argv[1]);
    const auto find = [&](const char* pszName) { return reinterpret_cast<void*>(GetProcAddress(hLibrary, pszName)); };
    const auto create = reinterpret_cast<int(__stdcall*)(unsigned, DWORD, const RECT*, HWND, UINT)>(find("CQcreate"));
    const auto set = reinterpret_cast<int(__stdcall*)(int, unsigned, const void*, int)>(find("CQvsetW"));
    const RECT place{0, 0, 400, 300};
    const float value = 1;
    const int result = set(create(300, 0, &place, nullptr, 1), 2140, &value, 0x7FFFFFFF); // more than there is memory for
    std::printf("%d\n", result);
    return result != 0 || !FreeLibrary(hLibrary);
}
