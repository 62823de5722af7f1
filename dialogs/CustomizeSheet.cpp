#include "dialogs/CustomizeSheet.h"

#include "core/Arithmetic.h"
#include "core/Launchers.h"
#include "core/Module.h"
#include "core/Notifications.h"
#include "dialogs/CustomizePages.h"
#include "include/cqplot.h"
#include "interact/UserChange.h"

namespace {

constexpr int kHelp = 9, kExport = 1015, kMaximize = 1016, kOriginal = 1109, kApply = 12321;
constexpr int kTabs = 12320; // of Windows' own sheet
constexpr int kMargin = 14;  // beside the row of buttons

// The row from left to right. A hidden button leaves its place empty.
constexpr struct {
    int nId;
    UINT nText; // 0 Windows' own
    int nHelp;  // 0 that of the chart type
} kButtons[] = {{IDOK, 61984, 310}, {IDCANCEL, 61985, 310}, {kApply, 61986, -1}, {kHelp, 0, 0}, {kOriginal, 62130, 310}, {kExport, 62110, 300}, {kMaximize, 62131, 350}};

constexpr CMessageRow kMessages[] = {
    OnControl<CPropSheet, &CPropSheet::OnButton>(BN_CLICKED, IDOK, IDCANCEL),
    OnControl<CPropSheet, &CPropSheet::OnButton>(BN_CLICKED, kApply),
    OnControl<CPropSheet, &CPropSheet::OnButton>(BN_CLICKED, kOriginal),
    OnControl<CPropSheet, &CPropSheet::OnButton>(BN_CLICKED, kExport, kMaximize),
    OnControl<CPropSheet, &CPropSheet::OnHelp>(BN_CLICKED, kHelp),
};

// A marker that an earlier paint drew on the window is drawn again.
void RepaintCursor(const RBaseEnt& chart)
{
    const int mode = chart.m_Cursor.nMode;
    if (chart.m_MemoryImage.hDC && chart.m_MemoryImage.bUse && chart.m_MemoryImage.bKeep && mode >= 4 && mode <= 7) RequestRepaint(chart);
}

void ShowOriginal(RBaseEnt& chart)
{
    chart.m_bCustomized = 0;
    ShowUserChange(chart);
}

void Launch(RBaseEnt& chart, int (*pLauncher)(RBaseEnt& chart))
{
    UpdateChartWindow(chart);
    if (pLauncher) pLauncher(chart);
}

// The copy that is edited comes into force, even when the pages that the user has seen write none.
void Confirm(RBaseEnt& chart)
{
    const int before = chart.m_bCustomized;
    EditCopy(chart);
    chart.m_bUserChanged = 1;
    if (chart.m_bCustomized != before) ShowUserChange(chart);
}

// What a button stands for, after the active page has stored its settings.
void Act(RBaseEnt& chart, int nButton)
{
    switch (nButton) {
    case kOriginal: ShowOriginal(chart); break;
    case kExport: Launch(chart, ChartLaunchers().pExport); break;
    case kMaximize: Launch(chart, ChartLaunchers().pMaximize); break;
    case IDCANCEL: RepaintCursor(chart); break;
    }
}

} // namespace

const CMessageMap CPropSheet::messageMap{&CPropertySheet::messageMap, kMessages};

CPropSheet::CPropSheet(RBaseEnt& chart, int nStartPage) : m_chart(chart), m_aPages(MakeCustomizePages(chart))
{
    for (const auto& page : m_aPages) {
        page->StandOn(*this);
        AddPage(*page);
    }
    m_nStartPage = nStartPage;
}

BOOL CPropSheet::OnInitDialog()
{
    SetupButtons();
    SetupCaption();
    return TRUE;
}

void CPropSheet::SetupButtons()
{
    const HWND sheet = GetSafeHwnd(), ok = GetDlgItem(sheet, IDOK), cancel = GetDlgItem(sheet, IDCANCEL);
    if (!ok || !cancel) return;
    RECT rcOk{}, rcCancel{}, rcSheet{};
    GetWindowRect(ok, &rcOk);
    GetWindowRect(cancel, &rcCancel);
    GetWindowRect(sheet, &rcSheet);
    const int width = Scale(rcOk.right - rcOk.left, 0.99f), height = rcOk.bottom - rcOk.top, step = width + rcCancel.left - rcOk.right;
    POINT top{0, rcOk.top};
    ScreenToClient(sheet, &top);

    int x = kMargin;
    for (const auto& button : kButtons) {
        HWND hButton = GetDlgItem(sheet, button.nId);
        if (!hButton) {
            hButton = CreateWindowW(L"BUTTON", L"", WS_CHILD | WS_VISIBLE | WS_TABSTOP, 0, 0, 0, 0, sheet, HMENU(INT_PTR(button.nId)), nullptr, nullptr);
            SendMessageW(hButton, WM_SETFONT, WPARAM(SendMessageW(ok, WM_GETFONT, 0, 0)), FALSE);
        }
        if (button.nText) SetWindowTextW(hButton, App().LoadText(button.nText).c_str());
        SetWindowPos(hButton, nullptr, x, top.y, width, height, SWP_NOZORDER | SWP_NOACTIVATE);
        ShowWindow(hButton, IsOffered(button.nId) ? SW_SHOW : SW_HIDE);
        if (button.nHelp >= 0) m_HelpIds.Add(hButton, button.nHelp ? button.nHelp : HelpContextOf(m_chart));
        x += step;
    }
    EnableWindow(GetDlgItem(sheet, kHelp), TRUE);
    m_HelpIds.Add(sheet, HelpContextOf(m_chart));

    const int wanted = x - (step - width) + kMargin, more = wanted - int(rcSheet.right - rcSheet.left);
    if (more > 0) Widen(more);
}

bool CPropSheet::IsOffered(int nButton) const
{
    const DialogSettings& settings = m_chart.m_Dialogs;
    switch (nButton) {
    case kHelp: return !settings.bHideHelp;
    case kOriginal: return !settings.bEditHostValues;
    case kExport: return settings.bAllowExporting && ChartLaunchers().pExport;
    case kMaximize: return settings.bAllowMaximization && ChartLaunchers().pMaximize;
    }
    return true;
}

// The pages grow with the sheet.
void CPropSheet::Widen(int nMore) const
{
    const CPropertyPage* const page = GetActivePage();
    for (const HWND window : {GetSafeHwnd(), GetDlgItem(GetSafeHwnd(), kTabs), page ? page->GetSafeHwnd() : nullptr}) {
        RECT rc{};
        if (window && GetWindowRect(window, &rc))
            SetWindowPos(window, nullptr, 0, 0, rc.right - rc.left + nMore, rc.bottom - rc.top, SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);
    }
    CentreWindow(GetSafeHwnd());
}

void CPropSheet::SetupCaption() const
{
    std::wstring caption = App().LoadText(62132);
    if (!m_chart.m_nCharSet) caption.insert(0, m_chart.m_strMainTitle, 0, 48);
    SetWindowTextW(GetSafeHwnd(), caption.c_str());
}

void CPropSheet::PostNcDestroy()
{
    m_HelpIds.Remove();
    CPropertySheet::PostNcDestroy();
}

void CPropSheet::OnButton(int nId)
{
    CPropertyPage* const page = GetActivePage();
    if (nId != IDCANCEL && nId != kOriginal && page) page->OnKillActive();
    if (!GetSafeHwnd()) return; // the host has destroyed the chart
    if (IsModal()) {
        if (nId != kApply) EndDialog(nId);
        return;
    }
    m_chart.m_Dialogs.nCustomizeResult = nId;
    if (nId != kApply) DestroyWindow();
    const bool launches = nId == kExport || nId == kMaximize; // the host hears of the change before the next dialog is there
    const HWND chart = m_chart.GetSafeHwnd();
    if (!launches) Act(m_chart, nId);
    if (nId != IDCANCEL) Notify(m_chart, CQN_CUSTOMIZED);
    if (launches && m_chart.GetSafeHwnd() == chart) Act(m_chart, nId);
}

void CPropSheet::OnHelp()
{
    ShowHelp(m_chart, GetSafeHwnd());
}

int LaunchCustomizeDialog(RBaseEnt& chart, int nPageId)
{
    const int start = GetCustomizePageIndex(chart, nPageId);
    if (!chart.m_Dialogs.bModal) {
        OpenModeless<CPropSheet>(chart, DialogKind::Customize, start);
        return 0;
    }
    CPropSheet sheet(chart, start);
    if (!sheet.GetPageCount()) return 0;
    const int result = RunModal(chart, sheet);
    if (result < 0) return 0;
    chart.m_Dialogs.nCustomizeResult = result;
    if (result == IDOK) Confirm(chart);
    Act(chart, result);
    if (result != IDCANCEL) Notify(chart, CQN_CUSTOMIZED);
    return result;
}
