#include "export/PrintDialog.h"

#include "axes/BaseGrph.h"
#include "core/Export.h"
#include "core/Notifications.h"
#include "export/ChartTitle.h"
#include "export/DialogControls.h"
#include "export/PrintStyle.h"

#include <winspool.h>

#include <cmath>

namespace {

enum Control {
    kHelp = 9, kPrinters = 1067, kOrientationIcon, kSetup = 1071, kOrientation = 1079, kPaperSize, kPaperSource,
    kPagesFrame = 1530, kThisPage, kFurtherPages, kPageCount, kPagesLabel = 1536, kPageBar,
    kStyleFrame = 1714, kColor, kMonochrome, kMonoWithSymbols, kDpiLabel = 1747, kDpi,
};
enum Text : UINT { kCaption = 62122, kOn, kUnknown, kPortrait, kLandscape, kMost = 62255 };
constexpr UINT kTemplate = 130;
constexpr int kHelpContext = 340, kPortraitIcon = 528, kLandscapeIcon = 529;

constexpr CMessageRow kMessages[] = {
    OnControl<CPrintDlg, &CPrintDlg::OnPrinter>(CBN_SELCHANGE, kPrinters),
    OnControl<CPrintDlg, &CPrintDlg::OnSetup>(BN_CLICKED, kSetup),
    OnControl<CPrintDlg, &CPrintDlg::OnStyle>(BN_CLICKED, kColor, kMonoWithSymbols),
    OnControl<CPrintDlg, &CPrintDlg::OnPages>(BN_CLICKED, kThisPage, kFurtherPages),
    OnControl<CPrintDlg, &CPrintDlg::OnPageCountFocus>(EN_SETFOCUS, kPageCount),
    OnControl<CPrintDlg, &CPrintDlg::OnHelp>(BN_CLICKED, kHelp),
    On<CPrintDlg, &CPrintDlg::OnHScroll>(WM_HSCROLL),
};

// Pages of scrolling subsets behind the one that the chart shows.
int CountFurtherPages(const RBaseEnt& chart)
{
    const int page = chart.Look().nScrollingSubsets;
    if (!chart.m_Scroll.bSubsets || !chart.m_bRevolvePrintAllowed || page <= 0 || page + chart.m_Scroll.nFixedSubsets == chart.m_nSubsets) return 0;
    return std::max(int(std::ceil(double(chart.m_Scroll.nSubsetPositions - chart.m_nSubsetScrollPos) / page)), 0);
}

std::wstring NameInList(const PrinterNames& printer)
{
    return printer.strName == printer.strPort ? printer.strName : printer.strName + App().LoadText(kOn) + printer.strPort;
}

// What a driver calls one of its papers or trays. Names fill their room, without an end where it is full.
std::wstring FindPaperName(const PrinterNames& printer, const DEVMODEW* settings, WORD nCodes, WORD nNames, std::size_t nRoom, short nCode)
{
    const auto ask = [&](WORD what, void* to) { return int(DeviceCapabilitiesW(printer.strName.c_str(), printer.strPort.c_str(), what, static_cast<wchar_t*>(to), settings)); };
    const int count = std::min(ask(nCodes, nullptr), ask(nNames, nullptr));
    if (count <= 0) return {};
    std::vector<WORD> codes(std::size_t(count), WORD{});
    std::vector<wchar_t> names(std::size_t(count) * nRoom);
    if (ask(nCodes, codes.data()) < 0 || ask(nNames, names.data()) < 0) return {};
    const auto at = std::ranges::find(codes, WORD(nCode));
    if (at == codes.end()) return {};
    const wchar_t* const name = names.data() + std::size_t(at - codes.begin()) * nRoom;
    return std::wstring(name, wcsnlen(name, nRoom));
}

} // namespace

const CMessageMap CPrintDlg::messageMap{&CDialog::messageMap, kMessages};

CPrintDlg::CPrintDlg(RBaseEnt& chart, const SIZE& size, bool bFullPage) : CDialog(App().GetModuleWith(RT_DIALOG, kTemplate), kTemplate), m_chart(chart)
{
    m_order.size = size;
    m_order.bFullPage = bFullPage;
    m_order.strTitle = GetPrintTitle(chart);
    chart.m_Print.nSavedViewingStyle = -1;
}

BOOL CPrintDlg::OnInitDialog()
{
    const HWND hWnd = GetSafeHwnd();
    SetWindowTextW(hWnd, (App().LoadText(kCaption) + m_order.strTitle.substr(0, kCaptionTitle)).c_str());
    ShowStyles();
    ShowPages();
    ShowControls(hWnd, {kDpiLabel, kDpi}, !m_chart.m_Print.bHideDpi);
    if (!m_chart.m_Print.bHideDpi) FillDpiList(hWnd, kDpi, App().LoadText(kMost), m_chart.m_Print.nDpi);
    ShowPrinters();
    m_helpIds.Add(hWnd, kHelpContext);
    for (const auto& [first, last] : {std::pair<int, int>{IDOK, IDCANCEL}, {kHelp, kHelp}, {kPrinters, kPrinters}, {kSetup, kSetup}, {kThisPage, kFurtherPages}, {kPageBar, kPageBar}})
        m_helpIds.Add(hWnd, first, last, kHelpContext);
    if (m_chart.m_Dialogs.bHideHelp) ShowControls(hWnd, {kHelp}, false);
    return TRUE;
}

void CPrintDlg::ShowStyles()
{
    const HWND hWnd = GetSafeHwnd();
    constexpr int kMonoAtOnce = 2;
    const int options = m_chart.m_Print.nStyleOptions;
    ShowControls(hWnd, {kStyleFrame, kColor, kMonochrome, kMonoWithSymbols}, options != 0);
    if (!options) return;
    if (!AsGraph(m_chart)) ShowControls(hWnd, {kMonoWithSymbols}, false);
    if (options == kMonoAtOnce && !m_chart.Look().IsMonochrome()) SetPrintStyle(m_chart, m_chart.m_bMonoWithSymbols ? 2 : 1);
    CheckRadioButton(hWnd, kColor, kMonoWithSymbols, kColor + m_chart.Look().nViewingStyle);
}

void CPrintDlg::ShowPages()
{
    const HWND hWnd = GetSafeHwnd();
    const int pages = CountFurtherPages(m_chart);
    ShowControls(hWnd, {kPagesFrame, kThisPage, kFurtherPages, kPageCount, kPagesLabel, kPageBar}, pages != 0);
    CheckRadioButton(hWnd, kThisPage, kFurtherPages, kThisPage);
    SetScrollRange(GetDlgItem(hWnd, kPageBar), SB_CTL, 1, std::max(pages, 1), FALSE);
    ::SetScrollPos(GetDlgItem(hWnd, kPageBar), SB_CTL, pages, FALSE);
    SetDlgItemInt(hWnd, kPageCount, UINT(pages), FALSE);
    OnPages();
}

// The default printer may be known by another port.
void CPrintDlg::ShowPrinters()
{
    m_aPrinters = ListPrinters();
    for (const PrinterNames& printer : m_aPrinters) SendDlgItemMessageW(GetSafeHwnd(), kPrinters, CB_ADDSTRING, 0, LPARAM(NameInList(printer).c_str()));
    const PrinterNames usual = FindDefaultPrinter().value_or(PrinterNames{});
    auto at = std::ranges::find(m_aPrinters, NameInList(usual), NameInList);
    if (at == m_aPrinters.end()) at = std::ranges::find(m_aPrinters, usual.strName, &PrinterNames::strName);
    if (at != m_aPrinters.end()) SendDlgItemMessageW(GetSafeHwnd(), kPrinters, CB_SETCURSEL, WPARAM(at - m_aPrinters.begin()), 0);
    TakePrinter(at == m_aPrinters.end() ? PrinterNames{} : *at);
}

void CPrintDlg::TakePrinter(const PrinterNames& printer)
{
    m_order.printer = printer;
    m_order.settings = CDevMode(printer.strName);
    m_order.settings.SetOrientation(m_chart.m_Print.nOrientation);
    EnableControls(GetSafeHwnd(), {IDOK, kSetup}, bool(m_order.settings));
    ShowPaper();
}

void CPrintDlg::ShowOrientation(int nIcon, UINT nName)
{
    const HICON icon = nIcon ? LoadIconW(App().GetModuleWith(RT_GROUP_ICON, UINT(nIcon)), MAKEINTRESOURCEW(nIcon)) : LoadIconW(nullptr, IDI_QUESTION);
    SendDlgItemMessageW(GetSafeHwnd(), kOrientationIcon, STM_SETICON, WPARAM(icon), 0);
    SetDlgItemTextW(GetSafeHwnd(), kOrientation, App().LoadText(nName).c_str());
}

void CPrintDlg::ShowPaper()
{
    const HWND hWnd = GetSafeHwnd();
    const DEVMODEW* const settings = m_order.settings.Get();
    if (!settings) {
        ShowOrientation(0, kUnknown);
        for (int id : {kPaperSize, kPaperSource}) SetDlgItemTextW(hWnd, id, App().LoadText(kUnknown).c_str());
        return;
    }
    const PrinterNames& printer = m_order.printer;
    const bool turns = int(DeviceCapabilitiesW(printer.strName.c_str(), printer.strPort.c_str(), DC_ORIENTATION, nullptr, settings)) > 0;
    if (turns && settings->dmOrientation != DMORIENT_PORTRAIT)
        ShowOrientation(kLandscapeIcon, kLandscape);
    else
        ShowOrientation(kPortraitIcon, kPortrait);
    SetDlgItemTextW(hWnd, kPaperSize, FindPaperName(printer, settings, DC_PAPERS, DC_PAPERNAMES, 64, settings->dmPaperSize).c_str());
    SetDlgItemTextW(hWnd, kPaperSource, FindPaperName(printer, settings, DC_BINS, DC_BINNAMES, 24, settings->dmDefaultSource).c_str());
}

void CPrintDlg::OnPrinter()
{
    const std::size_t at = std::size_t(SendDlgItemMessageW(GetSafeHwnd(), kPrinters, CB_GETCURSEL, 0, 0));
    if (at < m_aPrinters.size()) TakePrinter(m_aPrinters[at]);
}

void CPrintDlg::OnSetup()
{
    if (m_order.settings.Ask(GetSafeHwnd())) ShowPaper();
}

void CPrintDlg::OnStyle()
{
    SetPrintStyle(m_chart, GetChosen(GetSafeHwnd(), kColor, kMonoWithSymbols) - kColor);
}

void CPrintDlg::OnPages()
{
    EnableControls(GetSafeHwnd(), {kPageCount, kPageBar}, IsDlgButtonChecked(GetSafeHwnd(), kFurtherPages));
}

void CPrintDlg::OnPageCountFocus()
{
    ::SetFocus(GetDlgItem(GetSafeHwnd(), kPageBar));
}

void CPrintDlg::OnHScroll(UINT nCode, UINT nPos, HWND hBar)
{
    int least = 1, most = 1, pos = ::GetScrollPos(hBar, SB_CTL);
    GetScrollRange(hBar, SB_CTL, &least, &most);
    switch (nCode) {
    case SB_LINELEFT:
    case SB_PAGELEFT: --pos; break;
    case SB_LINERIGHT:
    case SB_PAGERIGHT: ++pos; break;
    case SB_ENDSCROLL: return;
    case SB_LEFT: pos = least; break;
    case SB_RIGHT: pos = most; break;
    default: pos = int(nPos);
    }
    pos = std::clamp(pos, least, most);
    ::SetScrollPos(hBar, SB_CTL, pos, TRUE);
    SetDlgItemInt(GetSafeHwnd(), kPageCount, UINT(pos), FALSE);
}

// The host may choose another printer, or take the driver away and keep the dialog open.
void CPrintDlg::OnOK()
{
    if (IsPrinting()) return; // the user may ask again when the other document is done
    const HWND hWnd = GetSafeHwnd();
    PrintSettings& settings = m_chart.m_Print;
    m_order.nFurtherPages = IsDlgButtonChecked(hWnd, kFurtherPages) ? ::GetScrollPos(GetDlgItem(hWnd, kPageBar), SB_CTL) : 0;
    if (!settings.bHideDpi) settings.nDpi = ReadDpiList(hWnd, kDpi);
    settings.strPrinter = m_order.printer.strName;
    settings.strDriver = m_order.printer.strDriver;
    settings.strPort = m_order.printer.strPort;
    if (!Notify(m_chart, CQN_PRINTING) || GetSafeHwnd() != hWnd || settings.strDriver.empty()) return;
    if (settings.strPrinter != m_order.printer.strName) TakePrinter({settings.strPrinter, settings.strDriver, settings.strPort});
    m_order.printer = {settings.strPrinter, settings.strDriver, settings.strPort};
    if (!IsModal()) PrintChart(m_chart, m_order);
    EndDialog(IDOK);
}

void CPrintDlg::OnCancel()
{
    RestoreViewingStyle(m_chart);
    EndDialog(IDCANCEL);
}

void CPrintDlg::OnHelp()
{
    OpenHelp(m_chart, GetSafeHwnd(), kHelpContext);
}

int LaunchPrintDialog(RBaseEnt& chart, const SIZE& size, bool bFullPage)
{
    const float ratio = float(size.cx) / float(size.cy);
    if (!chart.m_Dialogs.bAllowExporting) return 0;
    if (!bFullPage && (size.cx < 1 || size.cy < 1 || !(ratio >= 0.1f && ratio <= 10.0f))) return 0;
    if (!chart.m_Dialogs.bModal) return OpenModeless<CPrintDlg>(chart, DialogKind::Print, size, bFullPage), 1;
    CPrintDlg dialog(chart, size, bFullPage);
    return RunModal(chart, dialog) == IDOK && PrintChart(chart, dialog.GetOrder());
}

int CQCALL CQlaunchprintdialog(int hChart, BOOL bFullPage, const SIZE* pSize)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return LaunchPrintDialog(chart, pSize ? *pSize : SIZE{}, bFullPage != 0); });
}
