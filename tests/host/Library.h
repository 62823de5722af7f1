#pragma once

#include <gtest/gtest.h>
#include <windows.h>

// The library as a host sees it that has neither our header nor our import library.
class CLibrary {
public:
    CLibrary() : m_hModule(LoadLibraryW(L"CQPLOT.dll")) { EXPECT_TRUE(m_hModule); }
    ~CLibrary() { FreeLibrary(m_hModule); }
    CLibrary(const CLibrary&) = delete;
    CLibrary& operator=(const CLibrary&) = delete;

    template <class... Arguments> int Call(const char* pszName, Arguments... arguments) const
    {
        const auto function = reinterpret_cast<int(__stdcall*)(Arguments...)>(
            reinterpret_cast<void*>(GetProcAddress(m_hModule, pszName)));
        EXPECT_TRUE(function) << pszName;
        return function ? function(arguments...) : 0;
    }

    int Create(int nType, HWND hParent = nullptr) const
    {
        const RECT place{0, 0, 400, 300};
        return Call("CQcreate", nType, DWORD(WS_VISIBLE), &place, hParent, 7u);
    }

private:
    HMODULE m_hModule;
};

constexpr int ChartTypeCodes[] = {302, 312};
