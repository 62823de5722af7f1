#include "classlib/Archive.h"

#include "classlib/CodePage.h"

#include <algorithm>
#include <cstring>

void CArchive::Read(void* pTo, std::size_t nCount)
{
    if (m_aAhead.empty()) {
        if (m_file.Read(pTo, nCount) != nCount) throw CArchiveException(CArchiveException::endOfFile);
        return;
    }
    auto* to = static_cast<BYTE*>(pTo);
    const std::size_t ahead = std::min(nCount, m_aAhead.size());
    if (ahead) {
        std::memcpy(to, m_aAhead.data(), ahead);
        m_aAhead.erase(m_aAhead.begin(), m_aAhead.begin() + std::ptrdiff_t(ahead));
    }
    if (m_file.Read(to + ahead, nCount - ahead) != nCount - ahead) throw CArchiveException(CArchiveException::endOfFile);
}

void CArchive::Peek(void* pTo, std::size_t nCount)
{
    if (const std::size_t ahead = m_aAhead.size(); ahead < nCount) {
        m_aAhead.resize(nCount);
        m_aAhead.resize(ahead + m_file.Read(m_aAhead.data() + ahead, nCount - ahead));
    }
    if (m_aAhead.size() < nCount) throw CArchiveException(CArchiveException::endOfFile);
    std::copy_n(m_aAhead.begin(), nCount, static_cast<BYTE*>(pTo));
}

void CArchive::CheckRoom(std::uint64_t nBytes)
{
    if (nBytes > BytesLeft()) throw CArchiveException(CArchiveException::endOfFile);
}

DWORD CArchive::ReadCount(int nWidth, std::size_t nElementSize)
{
    DWORD count = 0;
    Read(&count, std::size_t(nWidth));
    CheckRoom(std::uint64_t(count) * nElementSize);
    return count;
}

CArchive& CArchive::operator<<(const std::wstring& text)
{
    *this << BYTE(0xFF) << WORD(0xFFFE);
    const DWORD length = DWORD(text.size());
    if (length < 255)
        *this << BYTE(length);
    else if (length < 0xFFFE)
        *this << BYTE(0xFF) << WORD(length);
    else
        *this << BYTE(0xFF) << WORD(0xFFFF) << length;
    Write(text.data(), text.size() * sizeof(wchar_t));
    return *this;
}

CArchive& CArchive::operator>>(std::wstring& text)
{
    bool wide = false;
    DWORD length = 0;
    for (;;) {
        BYTE byteLength = 0;
        *this >> byteLength;
        length = byteLength;
        if (byteLength < 0xFF) break;
        WORD wordLength = 0;
        *this >> wordLength;
        length = wordLength;
        if (wordLength == 0xFFFE && !wide) {
            wide = true;
            continue;
        }
        if (wordLength == 0xFFFF) *this >> length;
        break;
    }
    CheckRoom(std::uint64_t(length) * (wide ? 2 : 1));
    if (wide) {
        text.resize(length);
        Read(text.data(), length * sizeof(wchar_t));
        return *this;
    }
    std::string narrow(length, '\0');
    Read(narrow.data(), length);
    text.clear();
    static const UINT page = GetSystemCodePage();
    if (const int n = MultiByteToWideChar(page, 0, narrow.data(), int(length), nullptr, 0)) {
        text.resize(std::size_t(n));
        MultiByteToWideChar(page, 0, narrow.data(), int(length), text.data(), n);
    }
    return *this;
}
