#pragma once

#include "classlib/Dialog.h"
#include "core/OpenDialogs.h"

#include <utility>
#include <vector>

class RBaseEnt;

// How a chart opens its dialogs. The host decides whether they run modal (m_Dialogs.bModal):
//
//     if (!chart.m_Dialogs.bModal) return OpenModeless<CExportDlg>(chart, DialogKind::Export);
//     CExportDlg dialog(chart);
//     if (RunModal(chart, dialog) == IDOK) ...
//
// A dialog keeps its chart alive while one of its functions runs. After one that let the host's code run, its
// window is gone when the host has destroyed the chart.

// The dialog's answer: IDCANCEL also when the chart was destroyed, -1 when there was no window.
int RunModal(RBaseEnt& chart, CDialogWnd& dialog);

// Each kind is open once for a chart: it is raised then, and nothing else is done.
bool RaiseDialog(RBaseEnt& chart, DialogKind kind);
bool OpenModeless(RBaseEnt& chart, DialogKind kind, CWndOwner<CDialogWnd> dialog);
template <class Dialog, class... Arguments> bool OpenModeless(RBaseEnt& chart, DialogKind kind, Arguments&&... arguments)
{
    if (RaiseDialog(chart, kind)) return true;
    return OpenModeless(chart, kind, CWndOwner<CDialogWnd>(new Dialog(chart, std::forward<Arguments>(arguments)...)));
}

int ShowMessage(HWND hOwner, UINT nText, UINT nKind); // an error; nKind: buttons and icon of a message box

// Help contexts of a dialog's window and controls, for as long as they are open.
class CHelpIds {
public:
    CHelpIds() = default;
    ~CHelpIds() { Remove(); }
    CHelpIds(const CHelpIds&) = delete;
    CHelpIds& operator=(const CHelpIds&) = delete;

    void Add(HWND hWnd, int nContext);
    void Add(HWND hDialog, int nFirstId, int nLastId, int nContext); // controls that the dialog has
    void Remove();

private:
    std::vector<HWND> m_aWindows;
};

struct HelpTopics {
    int nGraph, nPie, nScientific, nSurface; // also for polar charts: nScientific
};
int HelpContextOf(const RBaseEnt& chart, const HelpTopics& topics = {10, 220, 130, 400});
void OpenHelp(const RBaseEnt& chart, HWND hWnd, int nContext); // hWnd: of the chart, or its dialog
void ShowHelp(const RBaseEnt& chart, HWND hDialog); // on the control with the focus, else on the type
