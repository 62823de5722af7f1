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
    const BYTE* const peb = reinterpret_cast<const BYTE*>(__readfsdword(0x30));
    const Entry* const table = *reinterpret_cast<const Entry* const*>(peb + 0x94);
    int nObjects = 0;
    for (int i = 0; i < 65536; ++i) nObjects += table[i].nType != 0;
    return nObjects;
}
