#pragma once

#include "classlib/Gdi.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// A printer by the names under which Windows knows it.
struct PrinterNames {
    std::wstring strName, strDriver, strPort;
};

std::optional<PrinterNames> ParsePrinter(std::wstring_view entry); // name,driver,port; a driver may hold commas
std::optional<PrinterNames> FindDefaultPrinter();
std::vector<PrinterNames> ListPrinters();

// The settings of a printer, in a block of the size that its driver wants.
class CDevMode {
public:
    CDevMode() = default;
    explicit CDevMode(const std::wstring& strPrinter); // its current ones; none when it cannot be reached

    explicit operator bool() const { return !m_aBytes.empty(); }
    DEVMODEW* Get() { return m_aBytes.empty() ? nullptr : reinterpret_cast<DEVMODEW*>(m_aBytes.data()); }
    DEVMODEW* operator->() { return Get(); }
    void SetOrientation(int nOrientation); // 0 as the printer, 2 portrait, else landscape
    bool Ask(HWND hOwner);                 // in the driver's own dialog

private:
    bool Update(HWND hOwner, DWORD nMode);

    std::wstring m_strPrinter;
    std::vector<BYTE> m_aBytes;
};

CDC OpenPrinterDC(const PrinterNames& printer, CDevMode& settings);
