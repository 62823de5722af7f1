#pragma once

#include <windows.h>

// GDI objects of this process. Wine answers GetGuiResources with 0; the process's own table of handles
// does not lie.
inline int GdiObjects()
{
    struct Entry {
        BYTE rest[14];
        BYTE nType; // 0 free
        BYTE more[9];
    };
#ifdef _WIN64
    const BYTE* const peb = reinterpret_cast<const BYTE*>(__readgsqword(0x60));
    constexpr int kTable = 0xF8;
#else
    const BYTE* const peb = reinterpret_cast<const BYTE*>(__readfsdword(0x30));
    constexpr int kTable = 0x94;
#endif
    const Entry* const table = *reinterpret_cast<const Entry* const*>(peb + kTable);
    int nObjects = 0;
    for (int i = 0; i < 65536; ++i) nObjects += table[i].nType != 0;
    return nObjects;
}
