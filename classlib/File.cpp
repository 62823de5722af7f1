#include "classlib/File.h"

#include <algorithm>
#include <cstring>

CDiskFile::CDiskFile(const wchar_t* pszName, Mode mode)
    : m_hFile(mode == read ? CreateFileW(pszName, GENERIC_READ, FILE_SHARE_READ, nullptr, OPEN_EXISTING, 0, nullptr)
                           : CreateFileW(pszName, GENERIC_WRITE, 0, nullptr, CREATE_ALWAYS, FILE_ATTRIBUTE_NORMAL, nullptr))
{
    if (m_hFile == INVALID_HANDLE_VALUE) throw CFileException(GetLastError());
}

CDiskFile::~CDiskFile()
{
    CloseHandle(m_hFile);
}

std::size_t CDiskFile::Read(void* pTo, std::size_t nCount)
{
    DWORD done = 0;
    if (!ReadFile(m_hFile, pTo, DWORD(nCount), &done, nullptr)) throw CFileException(GetLastError());
    return done;
}

void CDiskFile::Write(const void* pFrom, std::size_t nCount)
{
    DWORD done = 0;
    if (!WriteFile(m_hFile, pFrom, DWORD(nCount), &done, nullptr)) throw CFileException(GetLastError());
    if (done != nCount) throw CFileException(ERROR_DISK_FULL);
}

std::uint64_t CDiskFile::GetBytesLeft() const
{
    LARGE_INTEGER size{}, at{};
    if (!GetFileSizeEx(m_hFile, &size) || !SetFilePointerEx(m_hFile, {}, &at, FILE_CURRENT)) throw CFileException(GetLastError());
    return std::uint64_t(std::max<LONGLONG>(0, size.QuadPart - at.QuadPart));
}

std::size_t CMemFile::Read(void* pTo, std::size_t nCount)
{
    nCount = std::min(nCount, m_aBytes.size() - m_nAt);
    if (nCount) std::memcpy(pTo, m_aBytes.data() + m_nAt, nCount);
    m_nAt += nCount;
    return nCount;
}

void CMemFile::Write(const void* pFrom, std::size_t nCount)
{
    if (m_aBytes.size() < m_nAt + nCount) m_aBytes.resize(m_nAt + nCount);
    if (nCount) std::memcpy(m_aBytes.data() + m_nAt, pFrom, nCount);
    m_nAt += nCount;
}
