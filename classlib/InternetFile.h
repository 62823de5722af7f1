#pragma once

#include "classlib/File.h"

// What stands at an address, read as it arrives. nFlags: INTERNET_FLAG_...
class CInternetFile : public CFile {
public:
    enum Limit { whole, silence }; // of the time from the first step to the last byte, or of each wait for more
    CInternetFile(const wchar_t* pszAddress, DWORD nFlags, DWORD nMilliseconds, Limit limit);
    ~CInternetFile() override;
    CInternetFile(const CInternetFile&) = delete;
    CInternetFile& operator=(const CInternetFile&) = delete;

    std::size_t Read(void* pTo, std::size_t nCount) override;
    void Write(const void*, std::size_t) override { throw CFileException(ERROR_ACCESS_DENIED); }
    std::uint64_t GetBytesLeft() const override { return UINT64_MAX; } // nobody knows

private:
    struct Transfer;
    void Open(const wchar_t* pszAddress, DWORD nFlags);
    void Close();
    template <class Step> void Await(Step step);

    const DWORD m_nMilliseconds;
    const Limit m_limit;
    const ULONGLONG m_nStart;
    Transfer* const m_pTransfer;
    void* m_hSession = nullptr;
};
