#pragma once

#include <windows.h>

#include <cstring>
#include <span>
#include <utility>

// A movable block, as the clipboard and hosts take it.
class CGlobalBlock {
public:
    explicit CGlobalBlock(std::span<const BYTE> bytes) : m_h(GlobalAlloc(GMEM_MOVEABLE | GMEM_ZEROINIT, bytes.size()))
    {
        if (!m_h) return;
        std::memcpy(GlobalLock(m_h), bytes.data(), bytes.size());
        GlobalUnlock(m_h);
    }
    ~CGlobalBlock()
    {
        if (m_h) GlobalFree(m_h);
    }
    CGlobalBlock(const CGlobalBlock&) = delete;
    CGlobalBlock& operator=(const CGlobalBlock&) = delete;
    explicit operator bool() const { return m_h != nullptr; }
    operator HGLOBAL() const { return m_h; }
    HGLOBAL Detach() { return std::exchange(m_h, nullptr); }

private:
    HGLOBAL m_h;
};

// The bytes of a block that a host owns, none of one that is no block.
class CLockedBlock {
public:
    explicit CLockedBlock(HGLOBAL h) : m_h(h), m_p(static_cast<const BYTE*>(GlobalLock(h))) {}
    ~CLockedBlock()
    {
        if (m_p) GlobalUnlock(m_h);
    }
    CLockedBlock(const CLockedBlock&) = delete;
    CLockedBlock& operator=(const CLockedBlock&) = delete;
    std::span<const BYTE> GetBytes() const { return {m_p, m_p ? GlobalSize(m_h) : 0}; }

private:
    HGLOBAL m_h;
    const BYTE* m_p;
};

// Holds the clipboard open, which keeps all other programs out: have ready what goes there.
class CClipboard {
public:
    explicit CClipboard(HWND hOwner)
    {
        // an emptied clipboard needs an owner before it takes anything
        if (!hOwner) hOwner = m_hOwn = CreateWindowW(L"STATIC", nullptr, 0, 0, 0, 0, 0, HWND_MESSAGE, nullptr, nullptr, nullptr);
        constexpr DWORD patience = 400, pause = 20; // ms: others look into it after each change
        const DWORD start = GetTickCount();
        while (!(m_bOpen = OpenClipboard(hOwner)) && GetTickCount() - start < patience) Sleep(pause);
    }
    ~CClipboard()
    {
        if (m_bOpen) CloseClipboard();
        if (m_hOwn) DestroyWindow(m_hOwn);
    }
    CClipboard(const CClipboard&) = delete;
    CClipboard& operator=(const CClipboard&) = delete;

    // The first replaces what the clipboard holds, others add to it. It owns the block afterwards.
    bool Put(UINT nFormat, HANDLE hData)
    {
        if (!m_bOpen || !hData || (!m_bOurs && !EmptyClipboard())) return false;
        m_bOurs = true;
        return SetClipboardData(nFormat, hData) != nullptr;
    }
    bool Put(UINT nFormat, CGlobalBlock& block)
    {
        if (!Put(nFormat, HANDLE(HGLOBAL(block)))) return false;
        block.Detach();
        return true;
    }

private:
    HWND m_hOwn = nullptr;
    bool m_bOpen, m_bOurs = false;
};

inline bool PutOnClipboard(HWND hOwner, UINT nFormat, std::span<const BYTE> bytes)
{
    if (bytes.empty()) return false;
    CGlobalBlock block(bytes);
    CClipboard clipboard(hOwner);
    return clipboard.Put(nFormat, block);
}
