#include "export/TextExportDialog.h"

#include "axes/BaseGrph.h"
#include "core/Export.h"
#include "export/ChartTitle.h"
#include "export/DialogControls.h"
#include "export/TextExport.h"

namespace {

enum Control {
    kSubsets = 1506, kPoints, kAll, kPicked, kData, kDataAndLabels,
    kTable = 1516, kList, kHelp, kSubsetsByPoints, kPointsBySubsets, kCurrentPrecision, kMaximumPrecision,
    kFirstType = 1526, kLastType = 1528, kTab = 1558, kComma,
};
constexpr UINT kTemplate = 131, kCaption = 62133;
constexpr int kHelpContext = 320, kFewPoints = 15;

constexpr CMessageRow kMessages[] = {
    OnControl<CExportTextDlg, &CExportTextDlg::OnChoice>(BN_CLICKED, kAll, kPicked),
    OnControl<CExportTextDlg, &CExportTextDlg::OnChoice>(BN_CLICKED, kTable, kList),
    OnControl<CExportTextDlg, &CExportTextDlg::OnHelp>(BN_CLICKED, kHelp),
};

std::vector<int> GetPicked(HWND hDialog, int nList)
{
    std::vector<int> picked(std::size_t(std::max<LRESULT>(SendDlgItemMessageW(hDialog, nList, LB_GETSELCOUNT, 0, 0), 0)));
    SendDlgItemMessageW(hDialog, nList, LB_GETSELITEMS, picked.size(), LPARAM(picked.data()));
    return picked;
}

void FillList(HWND hDialog, int nList, const NCStringArray& labels, int nCount)
{
    SendDlgItemMessageW(hDialog, nList, WM_SETREDRAW, FALSE, 0);
    for (int n = 0; n < nCount; ++n) SendDlgItemMessageW(hDialog, nList, LB_ADDSTRING, 0, LPARAM(labels.GetAt(n).c_str()));
    SendDlgItemMessageW(hDialog, nList, WM_SETREDRAW, TRUE, 0);
}

} // namespace

const CMessageMap CExportTextDlg::messageMap{&CDialog::messageMap, kMessages};

CExportTextDlg::CExportTextDlg(RBaseEnt& chart, std::optional<std::wstring> strFile)
    : CDialog(App().GetModuleWith(RT_DIALOG, kTemplate), kTemplate), m_chart(chart), m_strFile(std::move(strFile))
{
}

bool CExportTextDlg::HasPointList() const
{
    const auto* const graph = dynamic_cast<const BaseGrph*>(&m_chart);
    return !graph || !graph->m_bLimitPointLists;
}

BOOL CExportTextDlg::OnInitDialog()
{
    const HWND hWnd = GetSafeHwnd();
    SetWindowTextW(hWnd, (App().LoadText(kCaption) + GetChartTitle(m_chart).substr(0, kCaptionTitle)).c_str());
    // With the mark the others lose their place for the Tab key, which would choose them.
    constexpr struct {
        int nFirst, nLast, nChosen;
    } groups[] = {{kAll, kPicked, kAll}, {kData, kDataAndLabels, kDataAndLabels}, {kTable, kList, kList}, {kSubsetsByPoints, kPointsBySubsets, kSubsetsByPoints},
                  {kTab, kComma, kTab}, {kCurrentPrecision, kMaximumPrecision, kCurrentPrecision}, {kFirstType, kLastType, kFirstType}};
    for (const auto& [first, last, chosen] : groups) CheckRadioButton(hWnd, first, last, chosen);

    const auto* const source = dynamic_cast<const TextSource*>(&m_chart);
    const std::vector<std::wstring> types = source ? source->GetDataTypes() : std::vector<std::wstring>();
    for (int id = kFirstType; id <= kLastType; ++id) {
        const std::size_t n = std::size_t(id - kFirstType);
        if (n < types.size()) SetDlgItemTextW(hWnd, id, types[n].c_str());
        ShowControls(hWnd, {id}, n < types.size());
        EnableControls(hWnd, {id}, types.size() > 1); // one alone is only told
    }
    FillList(hWnd, kSubsets, m_chart.m_aSubsetLabels, m_chart.m_nSubsets);
    FillList(hWnd, kPoints, m_chart.m_aPointLabels, HasPointList() ? m_chart.m_nPoints : std::min(m_chart.m_nPoints, kFewPoints));
    OnChoice();

    m_helpIds.Add(hWnd, kHelpContext);
    for (const auto& [first, last] : {std::pair<int, int>{IDOK, IDCANCEL}, {kSubsets, kDataAndLabels}, {kTable, kMaximumPrecision}, {kFirstType, kLastType}, {kTab, kComma}})
        m_helpIds.Add(hWnd, first, last, kHelpContext);
    if (m_chart.m_Dialogs.bHideHelp) ShowControls(hWnd, {kHelp}, false);
    return TRUE;
}

void CExportTextDlg::OnChoice()
{
    const HWND hWnd = GetSafeHwnd();
    const bool picked = IsDlgButtonChecked(hWnd, kPicked), list = IsDlgButtonChecked(hWnd, kList);
    EnableControls(hWnd, {kSubsets}, picked);
    EnableControls(hWnd, {kPoints}, picked && HasPointList());
    EnableControls(hWnd, {kTab, kComma}, list);
    EnableControls(hWnd, {kSubsetsByPoints, kPointsBySubsets}, !list);
}

void CExportTextDlg::ReadOptions()
{
    const HWND hWnd = GetSafeHwnd();
    m_options = {};
    if (IsDlgButtonChecked(hWnd, kPicked)) {
        m_options.aSubsetSel = GetPicked(hWnd, kSubsets);
        m_options.aPointSel = GetPicked(hWnd, kPoints);
    }
    m_options.nContent = IsDlgButtonChecked(hWnd, kDataAndLabels) != 0;
    m_options.bList = IsDlgButtonChecked(hWnd, kList) != 0;
    m_options.nOrderOrDelimiter = IsDlgButtonChecked(hWnd, m_options.bList ? kComma : kPointsBySubsets) != 0;
    m_options.nDataType = std::max(GetChosen(hWnd, kFirstType, kLastType) - kFirstType, 0);
    m_options.nPrecision = IsDlgButtonChecked(hWnd, kMaximumPrecision) != 0;
}

bool CExportTextDlg::Export() const
{
    return ExportText(m_chart, m_options, m_strFile ? m_strFile->c_str() : nullptr);
}

void CExportTextDlg::OnOK()
{
    ReadOptions();
    if (!IsModal()) Export();
    EndDialog(IDOK);
}

void CExportTextDlg::OnHelp()
{
    OpenHelp(m_chart, GetSafeHwnd(), kHelpContext);
}

int LaunchTextExport(RBaseEnt& chart, bool bToFile, const wchar_t* pszFile)
{
    if (bToFile && !pszFile) return DebugOutput(chart.IsType(CQO_PGRAPH) || chart.IsType(CQO_SGRAPH3D) ? 50021 : 50019), 0;
    std::optional<std::wstring> file;
    if (bToFile) file = pszFile;
    if (!chart.m_Dialogs.bModal) return OpenModeless<CExportTextDlg>(chart, DialogKind::TextExport, std::move(file)), 0;
    CExportTextDlg dialog(chart, std::move(file));
    return RunModal(chart, dialog) == IDOK && dialog.Export();
}

int CQCALL CQlaunchtextexportW(int hChart, int bToFile, const wchar_t* pszFile)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return LaunchTextExport(chart, bToFile != 0, pszFile); });
}

int CQCALL CQlaunchtextexportA(int hChart, int bToFile, const char* pszFile)
{
    return Guarded(0, [&] { return CQlaunchtextexportW(hChart, bToFile, CWideText(pszFile)); });
}
