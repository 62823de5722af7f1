#pragma once

#include "classlib/Exceptions.h"

#include <cstdint>
#include <span>
#include <vector>

// Bytes that can be read and written from front to back.
class CFile {
public:
    virtual ~CFile() = default;
    virtual std::size_t Read(void* pTo, std::size_t nCount) = 0; // fewer than asked only at the end
    virtual void Write(const void* pFrom, std::size_t nCount) = 0;
    virtual std::uint64_t GetBytesLeft() const = 0;
};

class CDiskFile : public CFile {
public:
    enum Mode { read, create };
    CDiskFile(const wchar_t* pszName, Mode mode);
    ~CDiskFile() override;
    CDiskFile(const CDiskFile&) = delete;
    CDiskFile& operator=(const CDiskFile&) = delete;

    std::size_t Read(void* pTo, std::size_t nCount) override;
    void Write(const void* pFrom, std::size_t nCount) override;
    std::uint64_t GetBytesLeft() const override;

private:
    HANDLE m_hFile;
};

class CMemFile : public CFile {
public:
    CMemFile() = default;
    explicit CMemFile(std::span<const BYTE> bytes) : m_aBytes(bytes.begin(), bytes.end()) {}

    std::size_t Read(void* pTo, std::size_t nCount) override;
    void Write(const void* pFrom, std::size_t nCount) override;
    std::uint64_t GetBytesLeft() const override { return m_aBytes.size() - m_nAt; }

    const std::vector<BYTE>& GetBytes() const { return m_aBytes; }
    void Reserve(std::size_t nCount) { m_aBytes.reserve(nCount); }
    std::vector<BYTE> Detach() { return std::move(m_aBytes); }

private:
    std::vector<BYTE> m_aBytes;
    std::size_t m_nAt = 0;
};

// Bytes that stay where they are, to be read.
class CMemView : public CFile {
public:
    explicit CMemView(std::span<const BYTE> bytes) : m_left(bytes) {}
    std::size_t Read(void* pTo, std::size_t nCount) override;
    void Write(const void*, std::size_t) override { throw CFileException(ERROR_ACCESS_DENIED); }
    std::uint64_t GetBytesLeft() const override { return m_left.size(); }

private:
    std::span<const BYTE> m_left;
};

// The next bytes of a file, fewer at its end. No memory is taken for those that don't come.
std::vector<BYTE> ReadBytes(CFile& file, std::size_t nCount);

// Writes a file whole or not at all: beside the target first, then in its place in one step. GetLastError tells why not.
enum class FileOutcome { written, notOpened, notWritten };
FileOutcome WriteWhole(const wchar_t* pszFile, std::span<const BYTE> bytes);
