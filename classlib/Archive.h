#pragma once

#include "classlib/File.h"

#include <string>
#include <type_traits>

// Stores values into a file or loads them, little-endian. Loading past the end throws.
class CArchive {
public:
    enum Mode { store, load };
    CArchive(CFile& file, Mode mode) : m_file(file), m_mode(mode) {}

    bool IsStoring() const { return m_mode == store; }

    // Version of the stored state that is being read; the containers' count widths depend on it.
    unsigned GetVersion() const { return m_nVersion; }
    void SetVersion(unsigned nVersion) { m_nVersion = nVersion; }

    void Write(const void* pFrom, std::size_t nCount) { m_file.Write(pFrom, nCount); }
    void Read(void* pTo, std::size_t nCount);

    template <class T> requires std::is_arithmetic_v<T> CArchive& operator<<(T value)
    {
        Write(&value, sizeof value);
        return *this;
    }
    template <class T> requires std::is_arithmetic_v<T> CArchive& operator>>(T& value)
    {
        Read(&value, sizeof value);
        return *this;
    }

    // Texts: a length of 1, 2 or 4 bytes after the mark of UTF-16, then the characters. Texts
    // without the mark, from old files, are in the 8-bit code page.
    CArchive& operator<<(const std::wstring& text);
    CArchive& operator>>(std::wstring& text);

    // Reads a count of nWidth bytes for elements that take at least nElementSize bytes each, and
    // refuses one that the rest of the file cannot hold.
    DWORD ReadCount(int nWidth, std::size_t nElementSize);

    // Looks ahead: the same bytes are read again, also when there are fewer and this throws.
    void Peek(void* pTo, std::size_t nCount);

private:
    void CheckRoom(std::uint64_t nBytes);
    std::uint64_t BytesLeft() const { return m_file.GetBytesLeft() + m_aAhead.size(); }

    CFile& m_file;
    Mode m_mode;
    unsigned m_nVersion = 0;
    std::vector<BYTE> m_aAhead; // bytes read ahead and not yet taken
};
