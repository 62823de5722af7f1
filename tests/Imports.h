#pragma once

#include <windows.h>

#include <cstring>

// The place through which a module calls a function of another.
inline void** FindImport(HMODULE hModule, const char* pszName)
{
    BYTE* const base = reinterpret_cast<BYTE*>(hModule);
    const auto* const head = reinterpret_cast<const IMAGE_NT_HEADERS*>(base + reinterpret_cast<const IMAGE_DOS_HEADER*>(base)->e_lfanew);
    const auto thunks = [&](DWORD offset) { return reinterpret_cast<IMAGE_THUNK_DATA*>(base + offset); };
    const auto* from = reinterpret_cast<const IMAGE_IMPORT_DESCRIPTOR*>(base + head->OptionalHeader.DataDirectory[IMAGE_DIRECTORY_ENTRY_IMPORT].VirtualAddress);
    for (; from->Name; ++from)
        for (int n = 0; const auto name = thunks(from->OriginalFirstThunk)[n].u1.AddressOfData; ++n) {
            const auto* const import = reinterpret_cast<const IMAGE_IMPORT_BY_NAME*>(base + name);
            if (!std::strcmp(reinterpret_cast<const char*>(import->Name), pszName)) return reinterpret_cast<void**>(&thunks(from->FirstThunk)[n].u1.Function);
        }
    return nullptr;
}

// Puts another function there for a while.
class CReplacedImport {
public:
    template <class F> CReplacedImport(void** ppImport, F* pFunction) : m_ppImport(ppImport), m_pBefore(*ppImport)
    {
        DWORD access;
        VirtualProtect(ppImport, sizeof *ppImport, PAGE_READWRITE, &access);
        *ppImport = reinterpret_cast<void*>(pFunction);
    }
    ~CReplacedImport() { *m_ppImport = m_pBefore; }
    CReplacedImport(const CReplacedImport&) = delete;
    CReplacedImport& operator=(const CReplacedImport&) = delete;
    void* GetReplaced() const { return m_pBefore; }

private:
    void** m_ppImport;
    void* m_pBefore;
};
