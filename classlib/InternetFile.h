#pragma once

#include "classlib/File.h"

#include <memory>

// What stands at an address, read as it arrives. nFlags: INTERNET_FLAG_...
class CInternetFile : public CFile {
public:
    CInternetFile(const wchar_t* pszAddress, DWORD nFlags);
    std::size_t Read(void* pTo, std::size_t nCount) override;
    void Write(const void*, std::size_t) override { throw CFileException(ERROR_ACCESS_DENIED); }
    std::uint64_t GetBytesLeft() const override { return UINT64_MAX; } // nobody knows

private:
    struct Close {
        void operator()(void* handle) const;
    };
    std::unique_ptr<void, Close> m_session, m_file;
};
