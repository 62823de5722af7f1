#include "interact/ChartDialogs.h"

#include "core/Module.h"
#include "core/Notifications.h"
#include "core/RBaseEnt.h"
#include "include/cqplot.h"

namespace {

HWND OwnerOf(const RBaseEnt& chart)
{
    const HWND parent = HostWindow(chart) ? GetParent(HostWindow(chart)) : chart.GetParent();
    return parent ? parent : chart.GetSafeHwnd();
}

} // namespace

int RunModal(RBaseEnt& chart, CDialogWnd& dialog)
{
    const CWnd::CRunning running(chart);
    dialog.StandOn(chart);
    chart.m_OpenDialogs.BeginModal(dialog);
    chart.m_Dialogs.bRunning = 1;
    const int result = dialog.DoModal(OwnerOf(chart));
    chart.m_OpenDialogs.EndModal();
    chart.m_Dialogs.bRunning = chart.m_OpenDialogs.IsModal();
    if (HostWindow(chart))
        ::SetFocus(HostWindow(chart));
    else
        chart.SetFocus();
    return result;
}

bool RaiseDialog(RBaseEnt& chart, DialogKind kind)
{
    const CWnd* const open = chart.m_OpenDialogs.Find(kind);
    if (!open) return false;
    ShowWindow(open->GetSafeHwnd(), SW_SHOW);
    open->SetFocus();
    return true;
}

bool OpenModeless(RBaseEnt& chart, DialogKind kind, CWndOwner<CDialogWnd> dialog)
{
    CDialogWnd& opened = *dialog;
    opened.StandOn(chart);
    opened.m_hFocusAfter = GetFocus();
    opened.m_bCloseWhenInactive = chart.m_Dialogs.bCloseOnDeactivate != 0;
    chart.m_OpenDialogs.Keep(kind, std::move(dialog));
    const CWnd::CRunning running(opened); // the host's code may run while it opens
    if (!opened.Create(OwnerOf(chart))) return false;
    if (chart.m_Dialogs.bTopmost) SetWindowPos(opened.GetSafeHwnd(), HWND_TOPMOST, 0, 0, 0, 0, SWP_NOSIZE | SWP_NOMOVE | SWP_NOREDRAW | SWP_NOACTIVATE);
    ShowWindow(opened.GetSafeHwnd(), SW_SHOW);
    return true;
}

int ShowMessage(HWND hOwner, UINT nText, UINT nKind)
{
    constexpr UINT kCaption = 62266;
    return MessageBoxW(hOwner, App().LoadText(nText).c_str(), App().LoadText(kCaption).c_str(), nKind);
}

void CHelpIds::Add(HWND hWnd, int nContext)
{
    if (!hWnd) return;
    m_aWindows.push_back(hWnd);
    App().m_HelpIds.Set(hWnd, WORD(nContext));
}

void CHelpIds::Add(HWND hDialog, int nFirstId, int nLastId, int nContext)
{
    for (int id = nFirstId; id <= nLastId; ++id) Add(GetDlgItem(hDialog, id), nContext);
}

void CHelpIds::Remove()
{
    for (HWND window : m_aWindows) App().m_HelpIds.Remove(window);
    m_aWindows.clear();
}

int HelpContextOf(const RBaseEnt& chart, const HelpTopics& topics)
{
    switch (chart.m_wObjectType) {
    case CQO_PIECHART: return topics.nPie;
    case CQO_SGRAPH:
    case CQO_PGRAPH: return topics.nScientific;
    case CQO_SGRAPH3D: return topics.nSurface;
    }
    return topics.nGraph;
}

void OpenHelp(const RBaseEnt& chart, HWND hWnd, int nContext)
{
    WinHelpW(GetWindow(hWnd, GW_OWNER), chart.m_Dialogs.strHelpFile.c_str(), chart.m_Dialogs.nHelpCommand, ULONG_PTR(nContext));
}

void ShowHelp(const RBaseEnt& chart, HWND hDialog)
{
    const int context = CQgethelpcontext(GetFocus());
    OpenHelp(chart, hDialog, context ? context : HelpContextOf(chart));
}
