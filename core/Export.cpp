#include "core/Export.h"

#include <cstring>

CWideText::CWideText(const char* pszText) : m_bNull(!pszText)
{
    if (m_bNull) return;
    const int length = int(std::strlen(pszText));
    m_text.resize(std::size_t(MultiByteToWideChar(CP_THREAD_ACP, 0, pszText, length, nullptr, 0)));
    MultiByteToWideChar(CP_THREAD_ACP, 0, pszText, length, m_text.data(), int(m_text.size()));
}

std::string ToNarrow(std::wstring_view text)
{
    std::string narrow(std::size_t(WideCharToMultiByte(CP_THREAD_ACP, 0, text.data(), int(text.size()), nullptr, 0, nullptr, nullptr)), '\0');
    WideCharToMultiByte(CP_THREAD_ACP, 0, text.data(), int(text.size()), narrow.data(), int(narrow.size()), nullptr, nullptr);
    return narrow;
}
