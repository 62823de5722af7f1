#include "export/Printer.h"

#include <winspool.h>

namespace {

class CPrinterHandle {
public:
    explicit CPrinterHandle(const std::wstring& strPrinter)
    {
        std::wstring name = strPrinter;
        if (!OpenPrinterW(name.data(), &m_h, nullptr)) m_h = nullptr;
    }
    ~CPrinterHandle()
    {
        if (m_h) ClosePrinter(m_h);
    }
    CPrinterHandle(const CPrinterHandle&) = delete;
    CPrinterHandle& operator=(const CPrinterHandle&) = delete;
    operator HANDLE() const { return m_h; }

private:
    HANDLE m_h = nullptr;
};

constexpr std::size_t kDriverSlack = 16000; // some drivers write more than they announced

} // namespace

std::optional<PrinterNames> ParsePrinter(std::wstring_view entry)
{
    const std::size_t first = entry.find(L','), last = entry.rfind(L',');
    if (first == last) return {};
    return PrinterNames{std::wstring(entry.substr(0, first)), std::wstring(entry.substr(first + 1, last - first - 1)), std::wstring(entry.substr(last + 1))};
}

std::optional<PrinterNames> FindDefaultPrinter()
{
    wchar_t entry[1024];
    GetProfileStringW(L"windows", L"device", L"", entry, DWORD(std::size(entry)));
    return ParsePrinter(entry);
}

std::vector<PrinterNames> ListPrinters()
{
    constexpr DWORD known = PRINTER_ENUM_LOCAL | PRINTER_ENUM_CONNECTIONS;
    DWORD size = 0, count = 0;
    EnumPrintersW(known, nullptr, 2, nullptr, 0, &size, &count);
    std::vector<BYTE> bytes(size);
    if (!size || !EnumPrintersW(known, nullptr, 2, bytes.data(), size, &size, &count)) return {};
    std::vector<PrinterNames> printers;
    const auto text = [](const wchar_t* psz) { return std::wstring(psz ? psz : L""); };
    for (const PRINTER_INFO_2W* p = reinterpret_cast<PRINTER_INFO_2W*>(bytes.data()); count; --count, ++p)
        printers.push_back({text(p->pPrinterName), text(p->pDriverName), text(p->pPortName)});
    return printers;
}

CDevMode::CDevMode(const std::wstring& strPrinter) : m_strPrinter(strPrinter)
{
    const CPrinterHandle printer(strPrinter);
    if (!printer) return;
    const LONG size = DocumentPropertiesW(nullptr, printer, m_strPrinter.data(), nullptr, nullptr, 0);
    if (size < 1) return;
    m_aBytes.resize(std::size_t(size) + kDriverSlack);
    if (DocumentPropertiesW(nullptr, printer, m_strPrinter.data(), Get(), nullptr, DM_OUT_BUFFER) < 0) m_aBytes.clear();
}

void CDevMode::SetOrientation(int nOrientation)
{
    if (!*this || !nOrientation) return;
    Get()->dmFields |= DM_ORIENTATION;
    Get()->dmOrientation = nOrientation == 2 ? DMORIENT_PORTRAIT : DMORIENT_LANDSCAPE;
    Update(nullptr, 0);
}

bool CDevMode::Ask(HWND hOwner)
{
    return *this && Update(hOwner, DM_IN_PROMPT);
}

// Drivers go by settings of their own, which only they can bring into line with the common ones.
bool CDevMode::Update(HWND hOwner, DWORD nMode)
{
    const CPrinterHandle printer(m_strPrinter);
    return printer && DocumentPropertiesW(hOwner, printer, m_strPrinter.data(), Get(), Get(), nMode | DM_IN_BUFFER | DM_OUT_BUFFER) == IDOK;
}

CDC OpenPrinterDC(const PrinterNames& printer, CDevMode& settings)
{
    return CDC(CreateDCW(printer.strDriver.c_str(), printer.strName.c_str(), printer.strPort.c_str(), settings.Get()));
}
