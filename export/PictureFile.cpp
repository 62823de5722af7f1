#include "export/PictureFile.h"

#include "core/Module.h"

namespace {

enum class Outcome { written, notOpened, notWritten };
enum Message : UINT { openError = 61735, writeError = 61736 };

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
        return WriteFile(m_hFile, bytes.data(), DWORD(bytes.size()), &done, nullptr) && done == bytes.size();
    }
    bool Close() { return !IsOpen() || CloseHandle(std::exchange(m_hFile, INVALID_HANDLE_VALUE)); }
    const wchar_t* GetName() const { return m_name.c_str(); }

private:
    std::wstring m_name;
    HANDLE m_hFile;
};

Outcome WriteInPlace(const wchar_t* pszFile, std::span<const BYTE> bytes)
{
    COutputFile file(pszFile, CREATE_ALWAYS);
    if (!file.IsOpen()) return Outcome::notOpened;
    return file.Write(bytes) && file.Close() ? Outcome::written : Outcome::notWritten;
}

bool IsWriteProtected(const wchar_t* pszFile)
{
    const DWORD attributes = GetFileAttributesW(pszFile);
    return attributes != INVALID_FILE_ATTRIBUTES && attributes & (FILE_ATTRIBUTE_READONLY | FILE_ATTRIBUTE_DIRECTORY);
}

// Beside the target first, then in its place in one step.
Outcome Write(const wchar_t* pszFile, std::span<const BYTE> bytes)
{
    if (IsWriteProtected(pszFile)) return Outcome::notOpened;
    for (int n = 0; n < 100; ++n) {
        COutputFile file(std::wstring(pszFile) + L".~" + std::to_wstring(n), CREATE_NEW);
        if (!file.IsOpen()) {
            if (GetLastError() == ERROR_FILE_EXISTS) continue;
            break; // the folder takes no new file
        }
        const bool complete = file.Write(bytes) && file.Close();
        if (complete && MoveFileExW(file.GetName(), pszFile, MOVEFILE_REPLACE_EXISTING)) return Outcome::written;
        file.Close();
        DeleteFileW(file.GetName());
        if (!complete) return Outcome::notWritten;
        break; // the target cannot be replaced
    }
    return WriteInPlace(pszFile, bytes);
}

} // namespace

bool WritePictureFile(RBaseEnt& chart, const wchar_t* pszFile, std::span<const BYTE> bytes)
{
    for (;;) {
        const Outcome outcome = Write(pszFile, bytes);
        if (outcome == Outcome::written) return true;
        chart.m_ExportPass.strMessage = App().LoadText(outcome == Outcome::notOpened ? openError : writeError);
        if (MessageBoxW(chart.GetSafeHwnd(), chart.m_ExportPass.strMessage.c_str(), L"Error", MB_RETRYCANCEL | MB_ICONQUESTION) != IDRETRY) return false;
    }
}
