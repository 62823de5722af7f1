#pragma once

#include <windows.h>

// That of stored 8-bit texts, whatever page the host has asked for.
inline UINT GetSystemCodePage()
{
    DWORD page = 0;
    GetLocaleInfoW(LOCALE_SYSTEM_DEFAULT, LOCALE_IDEFAULTANSICODEPAGE | LOCALE_RETURN_NUMBER, reinterpret_cast<wchar_t*>(&page), sizeof page / sizeof(wchar_t));
    return page ? page : CP_ACP;
}

// The character set of fonts for them. Few have the letters of East Asia, which Windows lends to the western set of all.
inline int GetSystemCharSet()
{
    CHARSETINFO info{};
    TranslateCharsetInfo(reinterpret_cast<DWORD*>(ULONG_PTR(GetSystemCodePage())), &info, TCI_SRCCODEPAGE);
    return info.ciCharset >= GREEK_CHARSET && info.ciCharset <= EASTEUROPE_CHARSET ? int(info.ciCharset) : ANSI_CHARSET;
}
