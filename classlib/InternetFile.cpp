#include "classlib/InternetFile.h"

#include <wininet.h>

void CInternetFile::Close::operator()(void* handle) const
{
    InternetCloseHandle(handle);
}

CInternetFile::CInternetFile(const wchar_t* pszAddress, DWORD nFlags) : m_session(InternetOpenW(nullptr, INTERNET_OPEN_TYPE_PRECONFIG, nullptr, nullptr, 0))
{
    if (m_session) m_file.reset(InternetOpenUrlW(m_session.get(), pszAddress, nullptr, 0, nFlags, 0));
    if (!m_file) throw CInternetException(GetLastError());
}

std::size_t CInternetFile::Read(void* pTo, std::size_t nCount)
{
    std::size_t total = 0;
    for (DWORD read = 1; read && total < nCount; total += read)
        if (!InternetReadFile(m_file.get(), static_cast<BYTE*>(pTo) + total, DWORD(nCount - total), &read)) throw CInternetException(GetLastError());
    return total;
}
