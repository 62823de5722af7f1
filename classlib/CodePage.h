#pragma once

#include <windows.h>

// That of stored 8-bit texts, whatever page the host has asked for.
inline UINT GetSystemCodePage()
{
    DWORD page = 0;
    GetLocaleInfoW(LOCALE_SYSTEM_DEFAULT, LOCALE_IDEFAULTANSICODEPAGE | LOCALE_RETURN_NUMBER, reinterpret_cast<wchar_t*>(&page), sizeof page / sizeof(wchar_t));
    return page ? page : CP_ACP;
}
