#pragma once

#include <windows.h>

#include <utility>

// While it lives, the keys of this thread reach the library's dialogs first: Tab, arrows, Enter and Esc
// then work in hosts whose message loop knows nothing of these dialogs.
class CKeyHook {
public:
    CKeyHook() = default;
    ~CKeyHook() { Remove(); }
    CKeyHook(const CKeyHook&) = delete;
    CKeyHook& operator=(const CKeyHook&) = delete;

    void Install();
    void Remove()
    {
        if (m_hHook) UnhookWindowsHookEx(std::exchange(m_hHook, nullptr));
    }

private:
    HHOOK m_hHook = nullptr;
};
