#include "dialogs/MaximizedView.h"

#include "core/ChartState.h"
#include "core/Export.h"
#include "interact/ChartDialogs.h"

#include <span>
#include <utility>

namespace {

constexpr UINT kTemplate = 134, kCopyId = 10000;

constexpr CMessageRow kMessages[] = {
    On<CMaximizeDlg, &CMaximizeDlg::OnNcLButtonDown>(WM_NCLBUTTONDOWN),
    On<CMaximizeDlg, &CMaximizeDlg::OnSize>(WM_SIZE),
    On<CMaximizeDlg, &CMaximizeDlg::OnDestroy>(WM_DESTROY),
};

// What needs the host, which doesn't hear of the copy.
std::span<const unsigned> SwitchesOfHosts(int nType)
{
    static constexpr unsigned kGraph[]{CQP_bNOSUBSETSCROLLING,       CQP_bPLOTAREAHOTSPOTS,        CQP_bTABLECELLHOTSPOTS,       CQP_bPOINTLABELHOTSPOTS,
                                       CQP_bGRAPHANNOTATIONHOTSPOTS, CQP_bVERTLINEANNOTATIONHOTSPOTS, CQP_bHORZLINEANNOTATIONHOTSPOTS,
                                       CQP_bXAXISANNOTATIONHOTSPOTS, CQP_bYAXISANNOTATIONHOTSPOTS, CQP_bYAXISHOTSPOTS,           CQP_bAXISTITLEHOTSPOTS,
                                       CQP_bYAXISLABELHOTSPOTS};
    static constexpr unsigned kScientific[]{CQP_bNOSUBSETSCROLLING,       CQP_bPLOTAREAHOTSPOTS,        CQP_bGRAPHANNOTATIONHOTSPOTS, CQP_bVERTLINEANNOTATIONHOTSPOTS,
                                            CQP_bHORZLINEANNOTATIONHOTSPOTS, CQP_bXAXISANNOTATIONHOTSPOTS, CQP_bYAXISANNOTATIONHOTSPOTS,
                                            CQP_bYAXISHOTSPOTS,           CQP_bAXISTITLEHOTSPOTS,       CQP_bXLABELHOTSPOTS,          CQP_bYAXISLABELHOTSPOTS};
    static constexpr unsigned kPie[]{CQP_bPOINTLABELHOTSPOTS};
    static constexpr unsigned kPolar[]{CQP_bNOSUBSETSCROLLING, CQP_bPLOTAREAHOTSPOTS, CQP_bGRAPHANNOTATIONHOTSPOTS};
    static constexpr unsigned kSurface[]{CQP_bROTATIONDOUBLECLICK, CQP_bDATAPOINTHOTSPOTS,  CQP_bGRAPHANNOTATIONHOTSPOTS, CQP_bYAXISLABELHOTSPOTS,
                                         CQP_bXLABELHOTSPOTS,      CQP_bZAXISLABELHOTSPOTS, CQP_bPOINTLABELHOTSPOTS};
    switch (nType) {
    case CQO_GRAPH: return kGraph;
    case CQO_SGRAPH: return kScientific;
    case CQO_PIECHART: return kPie;
    case CQO_PGRAPH: return kPolar;
    default: return kSurface;
    }
}

void Adapt(RBaseEnt& copy, int hCopy, HWND hView)
{
    copy.m_Dialogs.hWndCloseOnEscape = hView;
    copy.m_Dialogs.bAllowMaximization = 0;
    constexpr int smallest = 2;
    if (!copy.m_bFixedFontSize) copy.m_Look.host.nFontSize = copy.m_Look.user.nFontSize = smallest;

    MenuItemStates& menu = copy.m_Menu;
    for (NCUIntArray* list : {&menu.aCustomState, &menu.aCustomCheck, &menu.aCustomLocation}) list->RemoveAll();
    menu.aCustomText.RemoveAll();

    HotSpotLists& spots = copy.m_HotSpots;
    spots.bSubsetLabels = spots.bTitles = spots.bTitleLines = spots.bKept2926 = 0;
    for (const unsigned id : SwitchesOfHosts(copy.m_wObjectType)) CQnset(hCopy, id, 0);
    const bool cursorNeedsPoints = copy.m_Cursor.bFollowsMouse && (copy.m_Cursor.nMode == kCursorCross || copy.m_Cursor.nMode == kCursorBox);
    if (!copy.IsType(CQO_PIECHART) && !copy.m_Input.bDblClkPointText && !cursorNeedsPoints) spots.bDataPoints = 0;
}

} // namespace

const CMessageMap CMaximizeDlg::messageMap{&CDialog::messageMap, kMessages};

CMaximizeDlg::CMaximizeDlg(RBaseEnt& chart) : CDialog(App().GetModuleWith(RT_DIALOG, kTemplate), kTemplate), m_chart(chart) {}

BOOL CMaximizeDlg::OnInitDialog()
{
    const RECT place{0, 0, 400, 400};
    m_hCopy = CQcreate(m_chart.m_wObjectType, WS_CHILD, &place, GetSafeHwnd(), kCopyId);
    if (!m_hCopy) return TRUE;
    ShowCopy();
    const RECT screen{0, 0, GetSystemMetrics(SM_CXSCREEN) + 2 * GetSystemMetrics(SM_CXBORDER), GetSystemMetrics(SM_CYSCREEN)};
    MoveWindow(screen, false);
    return FALSE;
}

void CMaximizeDlg::ShowCopy()
{
    OnChart(m_hCopy, 0, [&](RBaseEnt& copy) {
        CopyChart(copy, m_chart);
        Adapt(copy, m_hCopy, GetSafeHwnd());
        copy.Reinitialize();
        copy.ResetImage(0, 0, 0);
        ShowWindow(copy.GetSafeHwnd(), SW_SHOW);
        copy.SetFocus();
        return 1;
    });
}

void CMaximizeDlg::OnNcLButtonDown(UINT nPart, POINT)
{
    nPart == HTCAPTION ? OnCancel() : void(Default());
}

void CMaximizeDlg::OnSize(UINT, int nWidth, int nHeight)
{
    Default();
    if (!m_hCopy) return;
    OnChart(m_hCopy, 0, [&](RBaseEnt& copy) { return copy.MoveWindow({0, 0, nWidth, nHeight}, false), 1; });
}

void CMaximizeDlg::OnDestroy()
{
    if (m_hCopy) CQdestroy(std::exchange(m_hCopy, 0));
    Default();
}

int LaunchMaximize(RBaseEnt& chart)
{
    if (!chart.m_Dialogs.bAllowMaximization) return 0;
    if (!chart.m_Dialogs.bModal) return OpenModeless<CMaximizeDlg>(chart, DialogKind::Maximize);
    CMaximizeDlg view(chart);
    return RunModal(chart, view) >= 0;
}
