#pragma once

#include <windows.h>

#include <cstdio>
#include <cstdlib>

// The library as a host sees it that has neither our header nor our import library.
class CLibrary {
public:
    CLibrary() : m_hModule(LoadLibraryW(L"CQPLOT.dll"))
    {
        if (!m_hModule) Fail("CQPLOT.dll");
    }
    ~CLibrary() { FreeLibrary(m_hModule); }
    CLibrary(const CLibrary&) = delete;
    CLibrary& operator=(const CLibrary&) = delete;

    template <class... Arguments> int Call(const char* pszName, Arguments... arguments) const
    {
        const auto function = reinterpret_cast<int(__stdcall*)(Arguments...)>(
            reinterpret_cast<void*>(GetProcAddress(m_hModule, pszName)));
        if (!function) Fail(pszName);
        return function(arguments...);
    }

    int Create(int nType, HWND hParent = nullptr) const
    {
        const RECT place{0, 0, 400, 300};
        return Call("CQcreate", nType, DWORD(WS_VISIBLE), &place, hParent, 7u);
    }

private:
    [[noreturn]] static void Fail(const char* pszMissing)
    {
        std::printf("not found: %s\n", pszMissing);
        std::exit(1);
    }

    HMODULE m_hModule;
};

constexpr int ChartTypeCodes[] = {300, 302, 304, 308, 312};
