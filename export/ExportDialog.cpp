#include "export/ExportDialog.h"

#include "axes/NumberText.h"
#include "core/Arithmetic.h"
#include "core/Export.h"
#include "export/ChartTitle.h"
#include "export/DialogControls.h"
#include "export/TextExport.h"
#include "render/TextOutput.h"

#include <commdlg.h>

#include <cmath>

namespace {

enum Control {
    kHelp = 9, kLargeFont = 1014, kFileName = 1027, kBrowse = 1030, kWidth = 1037, kHeight, kWidthLabel = 1041, kHeightLabel, kUnitName,
    kSizeFrame = 1556, kDpiLabel = 1750, kDpi,
};
constexpr UINT kTemplate = 127;
constexpr int kHelpContext = 300;

enum Text : UINT {
    kCaption = 62108, kPrintButton, kExportAsk, kExportButton, kPixelsText, kFullPage, kNoSize, kUnitsText, kMillimetersText, kInchesText, kPointsText,
    kOff = 62198, kNoFile = 61748, kTooWide = 61746, kTooHigh = 61747, kNoNumber = 62267,
};

// What the dialog shows for the choices made: the first row that fits.
enum Shown { kOwnUnitShown = 1, kOtherUnits = 2, kSizes = 4, kResolution = 8, kFonts = 16 };
enum class UnitKind { any, own, other };
struct Situation {
    int nDestination; // 0 any
    int nFirstFormat, nLastFormat;
    UnitKind unit;
    int nShown;
    UINT nOwnUnitText, nOwnUnitName; // of the button, and beside the size
    UINT nMessage = 0;               // of a size in the own unit that lies outside the limits
    float fLeast = 0, fMost = 0;

    bool Fits(const ExportChoice& choice) const
    {
        const bool own = choice.nUnit == kOwnUnit;
        return (!nDestination || nDestination == choice.nDestination) && choice.nFormat >= nFirstFormat && choice.nFormat <= nLastFormat &&
               (unit == UnitKind::any || (unit == UnitKind::own) == own);
    }
};
constexpr Situation kSituations[] = {
    {kPrinter, kEmf, kText, UnitKind::own, kOwnUnitShown | kOtherUnits, kFullPage, 0},
    {kPrinter, kEmf, kText, UnitKind::other, kOwnUnitShown | kOtherUnits | kSizes, kFullPage, 0},
    {0, kBmp, kSvg, UnitKind::any, kOwnUnitShown | kSizes | kResolution | kFonts, kPixelsText, kPixelsText, 61741, 32, 2000},
    {0, kWmf, kWmf, UnitKind::own, kOwnUnitShown | kOtherUnits | kSizes | kFonts, kNoSize, kUnitsText, 61742, 1, 10000},
    {0, kWmf, kWmf, UnitKind::other, kOwnUnitShown | kOtherUnits | kSizes | kResolution | kFonts, kNoSize, 0},
    {0, kEmf, kEmf, UnitKind::any, kOtherUnits | kSizes | kResolution | kFonts, 0, 0},
    {0, kText, kText, UnitKind::any, 0, 0, 0},
};

const Situation& FindSituation(const ExportChoice& choice)
{
    return *std::ranges::find_if(kSituations, [&](const Situation& s) { return s.Fits(choice); });
}

struct Unit {
    int nButton;
    UINT nName;
    double dPerInch;
    UINT nMessage;
    float fLeast, fMost;
};
constexpr Unit kUnits[] = {
    {kMillimeters, kMillimetersText, 25.4, 61744, 25, 432},
    {kInches, kInchesText, 1.0, 61743, 1, 17},
    {kPoints, kPointsText, 72.0, 61745, 72, 1224},
};

const Unit* FindUnit(int nButton)
{
    const auto at = std::ranges::find(kUnits, nButton, &Unit::nButton);
    return at == std::end(kUnits) ? nullptr : at;
}

constexpr int kFormatOfSetting[] = {kWmf, kBmp, kJpg, kPng, kText, kEmf, kSvg};

struct FileKind {
    const wchar_t* pszExtension;
    UINT nFilter;
};
constexpr FileKind kFileKinds[] = {{L"emf", 62268}, {L"wmf", 61749}, {L"bmp", 61750}, {L"jpg", 62140}, {L"png", 62242}, {L"svg", 62269}, {L"dat", 61751}};

// Parts end with a bar in our texts, with a zero for Windows.
std::wstring GetFilter(const FileKind& kind)
{
    std::wstring filter = App().LoadText(kind.nFilter);
    for (std::size_t from = filter.find(L'('), to; from != filter.npos; from = filter.find(L'(', to)) {
        to = std::min(filter.find(L')', from), filter.size()); // the patterns of a part are what stands in its brackets
        const std::wstring patterns = filter.substr(from + 1, to - from - 1);
        to = std::min(filter.find(L'|', to), filter.size());
        filter.insert(to, L"|" + patterns);
        to += patterns.size() + 1;
    }
    std::ranges::replace(filter, L'|', L'\0');
    return filter + L'\0';
}

void ClampSetting(int& nSetting, int nMost)
{
    if (nSetting < 0 || nSetting > nMost) nSetting = 0;
}

bool ReadNumber(const std::wstring& text, float& number)
{
    std::size_t end = 0;
    number = float(ParseNumber(text, &end));
    return end && std::isfinite(number) && text.find_first_not_of(L' ', end) == text.npos;
}

constexpr CMessageRow kMessages[] = {
    OnControl<CExportDlg, &CExportDlg::OnFormat>(BN_CLICKED, kEmf, kText),
    OnControl<CExportDlg, &CExportDlg::UpdateControls>(BN_CLICKED, kClipboard, kPrinter),
    OnControl<CExportDlg, &CExportDlg::OnUnit>(BN_CLICKED, kOwnUnit, kPoints),
    OnControl<CExportDlg, &CExportDlg::OnSizeLeft>(EN_KILLFOCUS, kWidth, kHeight),
    OnControl<CExportDlg, &CExportDlg::OnFileName>(EN_SETFOCUS, kFileName),
    OnControl<CExportDlg, &CExportDlg::OnBrowse>(BN_CLICKED, kBrowse),
    OnControl<CExportDlg, &CExportDlg::OnHelp>(BN_CLICKED, kHelp),
};

} // namespace

const CMessageMap CExportDlg::messageMap{&CDialog::messageMap, kMessages};

CExportDlg::CExportDlg(RBaseEnt& chart) : CDialog(App().GetModuleWith(RT_DIALOG, kTemplate), kTemplate), m_chart(chart) {}

BOOL CExportDlg::OnInitDialog()
{
    const HWND hWnd = GetSafeHwnd();
    if (!m_chart.m_nCharSet) SetWindowTextW(hWnd, (App().LoadText(kCaption) + GetChartTitle(m_chart).substr(0, kCaptionTitle)).c_str());
    ShowChoices();
    UpdateControls();
    m_helpIds.Add(hWnd, kHelpContext);
    for (const auto& [first, last] : {std::pair<int, int>{IDOK, IDCANCEL}, {kHelp, kHelp}, {kWmf, kPng}, {kText, kText}, {kClipboard, kPrinter},
                                      {kBrowse, kBrowse}, {kOwnUnit, kPoints}, {kWidth, kHeight}})
        m_helpIds.Add(hWnd, first, last, kHelpContext);
    if (m_chart.m_Dialogs.bHideHelp) ShowControls(hWnd, {kHelp}, false);
    return TRUE;
}

void CExportDlg::ShowChoices()
{
    const HWND hWnd = GetSafeHwnd();
    ExportSettings& settings = m_chart.m_Export;
    ClampSetting(settings.nFormat, int(std::size(kFormatOfSetting)) - 1);
    ClampSetting(settings.nDestination, kPrinter - kClipboard);
    ClampSetting(settings.nSizeUnit, kPoints - kOwnUnit);
    CheckRadioButton(hWnd, kEmf, kText, kFormatOfSetting[settings.nFormat]);
    CheckRadioButton(hWnd, kClipboard, kPrinter, kClipboard + settings.nDestination);
    CheckRadioButton(hWnd, kOwnUnit, kPoints, kOwnUnit + settings.nSizeUnit);
    SetDlgItemTextW(hWnd, kFileName, settings.strFileName.c_str());

    ShowControls(hWnd, {kJpg}, settings.bAllowJpeg != 0);
    ShowControls(hWnd, {kWmf}, settings.bAllowWmf != 0);
    ShowControls(hWnd, {kEmf}, settings.bAllowEmf != 0);
    ShowControls(hWnd, {kSvg}, settings.bAllowSvg != 0);
    if (!settings.bHideDpi) FillDpiList(hWnd, kDpi, App().LoadText(kOff), settings.nDpi);
    CheckDlgButton(hWnd, kLargeFont, settings.bLargeFont ? BST_CHECKED : BST_UNCHECKED);
    if (const auto* const source = dynamic_cast<const TextSource*>(&m_chart); !source || !source->HasValues()) ShowControls(hWnd, {kText}, false);

    settings.fWidthInches = 6.0f;
    settings.fHeightInches = 4.0f;
    WritePixels();
    ReadChoices();
    const int shown = FindSituation(m_choice).nShown;
    if (shown & kOtherUnits)
        WriteSize(m_choice.nUnit);
    else if (shown)
        CheckRadioButton(hWnd, kOwnUnit, kPoints, kOwnUnit);
    if (!settings.strWidth.empty()) SetDlgItemTextW(hWnd, kWidth, settings.strWidth.c_str());
    if (!settings.strHeight.empty()) SetDlgItemTextW(hWnd, kHeight, settings.strHeight.c_str());
    OnSizeLeft();
}

void CExportDlg::ReadChoices()
{
    const HWND hWnd = GetSafeHwnd();
    m_choice.nFormat = GetChosen(hWnd, kEmf, kText);
    m_choice.nDestination = GetChosen(hWnd, kClipboard, kPrinter);
    m_choice.nUnit = GetChosen(hWnd, kOwnUnit, kPoints);
    m_choice.strFile = GetControlText(hWnd, kFileName);
}

void CExportDlg::UpdateControls()
{
    const HWND hWnd = GetSafeHwnd();
    ReadChoices();
    if (m_choice.nDestination == kClipboard && m_choice.nFormat == kSvg) CheckRadioButton(hWnd, kClipboard, kPrinter, m_choice.nDestination = kFile);
    EnableControls(hWnd, {kClipboard}, m_choice.nFormat != kSvg); // no program takes it from there
    EnableControls(hWnd, {kBrowse, kFileName}, m_choice.nDestination == kFile);
    if (m_choice.nDestination != kPrinter && m_choice.nFormat == kEmf && m_choice.nUnit == kOwnUnit) { // it has no pixels
        CheckRadioButton(hWnd, kOwnUnit, kPoints, m_choice.nUnit = kMillimeters);
        WriteSize(kMillimeters);
    }
    const Situation& situation = FindSituation(m_choice);
    const int shown = situation.nShown;
    const bool pixels = shown && !(shown & kOtherUnits);
    if (pixels && m_choice.nUnit != kOwnUnit) { // the numbers are of another unit
        CheckRadioButton(hWnd, kOwnUnit, kPoints, m_choice.nUnit = kOwnUnit);
        WritePixels();
    }

    const UINT button = m_choice.nDestination == kPrinter ? kPrintButton : m_choice.nFormat == kText ? kExportAsk : kExportButton;
    SetDlgItemTextW(hWnd, IDOK, App().LoadText(button).c_str());
    if (situation.nOwnUnitText) SetDlgItemTextW(hWnd, kOwnUnit, App().LoadText(situation.nOwnUnitText).c_str());
    const Unit* const unit = FindUnit(m_choice.nUnit);
    const UINT name = unit ? unit->nName : situation.nOwnUnitName;
    SetDlgItemTextW(hWnd, kUnitName, name ? App().LoadText(name).c_str() : L" ");

    ShowControls(hWnd, {kSizeFrame, kMillimeters, kInches, kPoints}, shown != 0);
    EnableControls(hWnd, {kMillimeters, kInches, kPoints}, !pixels);
    ShowControls(hWnd, {kOwnUnit}, shown & kOwnUnitShown);
    ShowControls(hWnd, {kWidthLabel, kWidth, kHeightLabel, kHeight, kUnitName}, shown & kSizes);
    ShowControls(hWnd, {kDpiLabel, kDpi}, (shown & kResolution) && !m_chart.m_Export.bHideDpi);
    ShowControls(hWnd, {kLargeFont}, shown & kFonts);
}

// Data is no picture that could be printed.
void CExportDlg::OnFormat()
{
    const HWND hWnd = GetSafeHwnd();
    const bool text = IsDlgButtonChecked(hWnd, kText);
    if (text && IsDlgButtonChecked(hWnd, kPrinter)) CheckRadioButton(hWnd, kClipboard, kPrinter, kFile);
    EnableControls(hWnd, {kPrinter}, !text);
    UpdateControls();
}

void CExportDlg::OnUnit()
{
    WriteSize(GetChosen(GetSafeHwnd(), kOwnUnit, kPoints));
    UpdateControls();
}

// In the chart's proportions
void CExportDlg::WritePixels()
{
    const RECT rc = m_chart.GetChartRect();
    const int height = ToInt(double(1.0f / float(std::max(rc.right, 1L))) * double(rc.bottom) * 1000.0);
    SetDlgItemTextW(GetSafeHwnd(), kWidth, L"1000");
    SetDlgItemTextW(GetSafeHwnd(), kHeight, std::to_wstring(height).c_str());
}

void CExportDlg::WriteSize(int nUnit)
{
    const Unit* const unit = FindUnit(nUnit);
    if (!unit) return;
    const auto write = [&](int control, float inches) {
        SetDlgItemTextW(GetSafeHwnd(), control, FixedText(double(inches) * unit->dPerInch, 3).c_str());
    };
    write(kWidth, m_chart.m_Export.fWidthInches);
    write(kHeight, m_chart.m_Export.fHeightInches);
}

bool CExportDlg::ReadSize()
{
    const auto read = [&](int control, float& size) { return ReadNumber(WithDecimalPoint(m_chart, GetControlText(GetSafeHwnd(), control)), size); };
    return read(kWidth, m_choice.fWidth) & read(kHeight, m_choice.fHeight);
}

// The size is kept in inches, whatever the unit.
void CExportDlg::OnSizeLeft()
{
    const Unit* const unit = FindUnit(GetChosen(GetSafeHwnd(), kOwnUnit, kPoints));
    ReadSize();
    if (!unit) return;
    m_chart.m_Export.fWidthInches = float(m_choice.fWidth / unit->dPerInch);
    m_chart.m_Export.fHeightInches = float(m_choice.fHeight / unit->dPerInch);
}

void CExportDlg::OnFileName()
{
    ::SetFocus(GetDlgItem(GetSafeHwnd(), kBrowse));
    OnBrowse();
}

void CExportDlg::OnBrowse()
{
    const FileKind& kind = kFileKinds[std::max(GetChosen(GetSafeHwnd(), kEmf, kText), int(kEmf)) - kEmf];
    const std::wstring filter = GetFilter(kind);
    std::wstring file = std::wstring(L"*.") + kind.pszExtension;
    file.resize(32768);
    OPENFILENAMEW ask{};
    ask.lStructSize = sizeof ask;
    ask.hwndOwner = GetSafeHwnd();
    ask.lpstrFilter = filter.c_str();
    ask.lpstrFile = file.data();
    ask.nMaxFile = DWORD(file.size());
    ask.lpstrDefExt = kind.pszExtension;
    ask.Flags = OFN_HIDEREADONLY | OFN_OVERWRITEPROMPT | OFN_NOCHANGEDIR;
    if (GetSaveFileNameW(&ask) && GetSafeHwnd()) SetDlgItemTextW(GetSafeHwnd(), kFileName, file.c_str());
}

void CExportDlg::ShowError(UINT nText, int nFocus)
{
    ShowMessage(GetSafeHwnd(), nText, MB_OK | MB_ICONEXCLAMATION);
    if (nFocus && GetSafeHwnd()) ::SetFocus(GetDlgItem(GetSafeHwnd(), nFocus));
}

bool CExportDlg::CheckSize()
{
    const Situation& situation = FindSituation(m_choice);
    const Unit* const unit = FindUnit(m_choice.nUnit);
    if (!(situation.nShown & kSizes)) return true;
    const float least = unit ? unit->fLeast : situation.fLeast, most = unit ? unit->fMost : situation.fMost;
    const auto isWithin = [&](float size) { return size >= least && size <= most; };
    const float ratio = m_choice.fWidth / m_choice.fHeight;
    UINT message = 0;
    if (!isWithin(m_choice.fWidth) || !isWithin(m_choice.fHeight))
        message = unit ? unit->nMessage : situation.nMessage;
    else if (ratio > 10.0f)
        message = kTooWide;
    else if (ratio < 0.1f)
        message = kTooHigh;
    if (message) ShowError(message, kWidth);
    return !message;
}

void CExportDlg::OnOK()
{
    const HWND hWnd = GetSafeHwnd();
    ReadChoices();
    const bool sized = FindSituation(m_choice).nShown & kSizes;
    if (!ReadSize() && sized) return ShowError(kNoNumber, kWidth);
    if (!m_chart.m_Export.bHideDpi) m_chart.m_Export.nDpi = ReadDpiList(hWnd, kDpi);
    m_chart.m_Export.bLargeFont = IsDlgButtonChecked(hWnd, kLargeFont) != 0;
    if (!CheckSize()) return;
    if (m_choice.nDestination == kFile && m_choice.strFile.empty()) return ShowError(kNoFile, 0);
    if (!IsModal()) PerformExport(m_chart, m_choice);
    EndDialog(IDOK);
}

void CExportDlg::OnHelp()
{
    OpenHelp(m_chart, GetSafeHwnd(), kHelpContext);
}

int LaunchExportDialog(RBaseEnt& chart)
{
    if (!chart.m_Dialogs.bModal) return OpenModeless<CExportDlg>(chart, DialogKind::Export), 1;
    CExportDlg dialog(chart);
    const int result = chart.m_Dialogs.nCustomizeResult = RunModal(chart, dialog);
    if (result == IDOK) PerformExport(chart, dialog.GetChoice());
    return result != -1;
}

int CQCALL CQlaunchexport(int hChart)
{
    return OnChart(hChart, 0, LaunchExportDialog);
}
