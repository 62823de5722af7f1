#include "classlib/InternetFile.h"

#include <wininet.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <cstring>

// The system's threads work on this. They may do so long after the file was given up: a server that keeps silent
// holds them, and so does a name that nobody resolves. Each handle and each step under way keeps it alive.
struct CInternetFile::Transfer {
    std::atomic<int> nUsers = 1;
    std::atomic<bool> bUnderWay = false;    // a step is
    std::atomic<HINTERNET> hFile = nullptr; // made last; once it is open, the file
    const HANDLE hDone = CreateEventW(nullptr, FALSE, FALSE, nullptr);
    INTERNET_ASYNC_RESULT result = {};      // of the last step
    std::array<BYTE, 4096> aPiece;
    DWORD nPiece = 0;

    ~Transfer() { CloseHandle(hDone); }
    void Release()
    {
        if (--nUsers == 0) delete this;
    }
    void BeginStep()
    {
        ++nUsers;
        bUnderWay = true;
    }
    void EndStep()
    {
        if (bUnderWay.exchange(false)) Release();
    }

    static void CALLBACK OnStatus(HINTERNET, DWORD_PTR context, DWORD nStatus, void* pInfo, DWORD)
    {
        Transfer* const transfer = reinterpret_cast<Transfer*>(context);
        if (!transfer) return;
        const auto* const result = static_cast<const INTERNET_ASYNC_RESULT*>(pInfo);
        switch (nStatus) {
        case INTERNET_STATUS_HANDLE_CREATED:
            ++transfer->nUsers;
            transfer->hFile = reinterpret_cast<HINTERNET>(result->dwResult);
            return;
        case INTERNET_STATUS_REQUEST_COMPLETE:
            transfer->result = *result;
            SetEvent(transfer->hDone);
            return transfer->EndStep();
        case INTERNET_STATUS_HANDLE_CLOSING: return transfer->Release();
        }
    }
};

CInternetFile::CInternetFile(const wchar_t* pszAddress, DWORD nFlags, DWORD nMilliseconds, Limit limit)
    : m_nMilliseconds(nMilliseconds), m_limit(limit), m_nStart(GetTickCount64()), m_pTransfer(new Transfer)
{
    try {
        Open(pszAddress, nFlags);
    } catch (...) {
        Close();
        throw;
    }
}

CInternetFile::~CInternetFile()
{
    Close();
}

void CInternetFile::Open(const wchar_t* pszAddress, DWORD nFlags)
{
    m_hSession = InternetOpenW(nullptr, INTERNET_OPEN_TYPE_PRECONFIG, nullptr, nullptr, INTERNET_FLAG_ASYNC);
    if (!m_hSession) throw CInternetException(GetLastError());
    InternetSetStatusCallbackW(m_hSession, Transfer::OnStatus);
    DWORD limit = m_nMilliseconds; // also for what goes on after we gave up
    for (const DWORD option : {INTERNET_OPTION_CONNECT_TIMEOUT, INTERNET_OPTION_SEND_TIMEOUT, INTERNET_OPTION_RECEIVE_TIMEOUT})
        InternetSetOptionW(m_hSession, option, &limit, sizeof limit);
    HINTERNET file = nullptr;
    Await([&] { return (file = InternetOpenUrlW(m_hSession, pszAddress, nullptr, 0, nFlags, reinterpret_cast<DWORD_PTR>(m_pTransfer))) != nullptr; });
    m_pTransfer->hFile = file ? file : reinterpret_cast<HINTERNET>(m_pTransfer->result.dwResult);
}

// Runs a step that the system may finish later.
template <class Step> void CInternetFile::Await(Step step)
{
    Transfer& transfer = *m_pTransfer;
    const ULONGLONG start = m_limit == whole ? m_nStart : GetTickCount64();
    transfer.BeginStep();
    if (step()) return transfer.EndStep();
    if (const DWORD error = GetLastError(); error != ERROR_IO_PENDING) {
        transfer.EndStep();
        throw CInternetException(error);
    }
    const ULONGLONG passed = GetTickCount64() - start;
    if (WaitForSingleObject(transfer.hDone, passed < m_nMilliseconds ? DWORD(m_nMilliseconds - passed) : 0)) throw CInternetException(ERROR_INTERNET_TIMEOUT);
    if (!transfer.result.dwResult) throw CInternetException(transfer.result.dwError);
}

std::size_t CInternetFile::Read(void* pTo, std::size_t nCount)
{
    Transfer& transfer = *m_pTransfer;
    std::size_t total = 0;
    while (total < nCount) {
        transfer.nPiece = 0;
        Await([&] { return InternetReadFile(transfer.hFile, transfer.aPiece.data(), DWORD(std::min(nCount - total, transfer.aPiece.size())), &transfer.nPiece); });
        if (!transfer.nPiece) break;
        std::memcpy(static_cast<BYTE*>(pTo) + total, transfer.aPiece.data(), transfer.nPiece);
        total += transfer.nPiece;
    }
    return total;
}

void CInternetFile::Close()
{
    if (m_pTransfer->hFile) InternetCloseHandle(m_pTransfer->hFile);
    if (m_hSession) InternetCloseHandle(m_hSession);
    HMODULE hModule; // this code has to stay for steps that are still under way
    if (m_pTransfer->nUsers > 1)
        GetModuleHandleExW(GET_MODULE_HANDLE_EX_FLAG_PIN | GET_MODULE_HANDLE_EX_FLAG_FROM_ADDRESS, reinterpret_cast<LPCWSTR>(&Transfer::OnStatus), &hModule);
    m_pTransfer->Release();
}
