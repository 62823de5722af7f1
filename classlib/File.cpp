#include "classlib/File.h"

#include <algorithm>
#include <cstring>
#include <string>
#include <utility>

namespace {

class COutputFile {
public:
    COutputFile(std::wstring name, DWORD nDisposition)
        : m_name(std::move(name)), m_hFile(CreateFileW(m_name.c_str(), GENERIC_WRITE, 0, nullptr, nDisposition, FILE_ATTRIBUTE_NORMAL, nullptr))
    {
    }
    ~COutputFile() { Close(); }
    COutputFile(const COutputFile&) = delete;
    COutputFile& operator=(const COutputFile&) = delete;

    bool IsOpen() const { return m_hFile != INVALID_HANDLE_VALUE; }
    bool Write(std::span<const BYTE> bytes)
    {
        DWORD done = 0;
        if (!WriteFile(m_hFile, bytes.data(), DWORD(bytes.size()), &done, nullptr)) return false;
        if (done != bytes.size()) SetLastError(ERROR_DISK_FULL);
        return done == bytes.size();
    }
    bool Close() { return !IsOpen() || CloseHandle(std::exchange(m_hFile, INVALID_HANDLE_VALUE)); }
    const wchar_t* GetName() const { return m_name.c_str(); }

private:
    std::wstring m_name;
    HANDLE m_hFile;
};

FileOutcome WriteInPlace(const wchar_t* pszFile, std::span<const BYTE> bytes)
{
    COutputFile file(pszFile, CREATE_ALWAYS);
    if (!file.IsOpen()) return FileOutcome::notOpened;
    return file.Write(bytes) && file.Close() ? FileOutcome::written : FileOutcome::notWritten;
}

bool IsWriteProtected(const wchar_t* pszFile)
{
    const DWORD attributes = GetFileAttributesW(pszFile);
    return attributes != INVALID_FILE_ATTRIBUTES && attributes & (FILE_ATTRIBUTE_READONLY | FILE_ATTRIBUTE_DIRECTORY);
}

} // namespace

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
    const auto* const from = static_cast<const BYTE*>(pFrom);
    const std::size_t over = std::min(nCount, m_aBytes.size() - m_nAt); // bytes that are there already
    std::copy_n(from, over, m_aBytes.begin() + std::ptrdiff_t(m_nAt));
    m_aBytes.insert(m_aBytes.end(), from + over, from + nCount);
    m_nAt += nCount;
}

std::size_t CMemView::Read(void* pTo, std::size_t nCount)
{
    nCount = std::min(nCount, m_left.size());
    if (nCount) std::memcpy(pTo, m_left.data(), nCount);
    m_left = m_left.subspan(nCount);
    return nCount;
}

std::vector<BYTE> ReadBytes(CFile& file, std::size_t nCount)
{
    std::vector<BYTE> bytes;
    for (std::size_t total = 0; total < nCount;) {
        const std::size_t part = std::min(nCount - total, std::max<std::size_t>(total, 65536));
        bytes.resize(total + part);
        const std::size_t read = file.Read(bytes.data() + total, part);
        total += read;
        if (read == part) continue;
        bytes.resize(total);
        break;
    }
    return bytes;
}

namespace {

std::wstring FullName(const wchar_t* pszFile)
{
    std::wstring full(GetFullPathNameW(pszFile, 0, nullptr, nullptr), L'\0');
    full.resize(GetFullPathNameW(pszFile, DWORD(full.size()), full.data(), nullptr));
    return full;
}

// A file that was there keeps its permissions.
bool PutInPlace(const wchar_t* pszNew, const wchar_t* pszFile)
{
    return ReplaceFileW(FullName(pszFile).c_str(), FullName(pszNew).c_str(), nullptr, REPLACEFILE_IGNORE_MERGE_ERRORS, nullptr, nullptr) ||
           MoveFileExW(pszNew, pszFile, MOVEFILE_REPLACE_EXISTING);
}

} // namespace

FileOutcome WriteWhole(const wchar_t* pszFile, std::span<const BYTE> bytes)
{
    if (IsWriteProtected(pszFile)) return SetLastError(ERROR_ACCESS_DENIED), FileOutcome::notOpened;
    for (int n = 0; n < 100; ++n) {
        COutputFile file(std::wstring(pszFile) + L".~" + std::to_wstring(n), CREATE_NEW);
        if (!file.IsOpen()) {
            if (GetLastError() == ERROR_FILE_EXISTS) continue;
            if (GetLastError() == ERROR_DISK_FULL) return FileOutcome::notWritten;
            break; // the folder takes no new file
        }
        const bool complete = file.Write(bytes) && file.Close();
        if (complete && PutInPlace(file.GetName(), pszFile)) return FileOutcome::written;
        file.Close();
        DeleteFileW(file.GetName());
        if (!complete) return FileOutcome::notWritten;
        break; // the target cannot be replaced
    }
    return WriteInPlace(pszFile, bytes);
}
