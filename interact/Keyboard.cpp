#include "interact/Keyboard.h"

#include "core/Launchers.h"
#include "core/Notifications.h"
#include "include/cqplot.h"
#include "interact/DataCursor.h"
#include "interact/MenuRows.h"
#include "interact/MouseMessages.h"
#include "interact/PopupMenu.h"
#include "interact/UserChange.h"

#include <string_view>

namespace {

bool IsOneOf(UINT nKey, std::wstring_view keys)
{
    return nKey < 0x10000 && keys.find(wchar_t(nKey)) != std::wstring_view::npos;
}

bool CanMaximize(const RBaseEnt& chart)
{
    return !chart.m_Dialogs.bNoDialogs && chart.m_Dialogs.bAllowMaximization;
}

bool CanExport(const RBaseEnt& chart)
{
    return !chart.m_Dialogs.bNoDialogs && chart.m_Dialogs.bAllowExporting;
}

bool CanCustomize(const RBaseEnt& chart)
{
    return !chart.m_Dialogs.bNoDialogs && chart.m_Dialogs.bAllowCustomization;
}

bool WantsLetter(const RBaseEnt& chart, UINT nLetter)
{
    return IsOneOf(nLetter, L"XPDCFQSTZ") || (nLetter == 'M' && CanMaximize(chart)) || (nLetter == 'U' && chart.m_Input.bWantKeyU);
}

bool WantsKey(const RBaseEnt& chart, UINT nKey)
{
    const ScrollState& scroll = chart.m_Scroll;
    switch (nKey) {
    case VK_HOME:
    case VK_END:
    case VK_PRIOR:
    case VK_NEXT: return scroll.bSubsets || scroll.bPoints || chart.m_Cursor.nMode;
    case VK_UP:
    case VK_DOWN: return true;
    case VK_LEFT:
    case VK_RIGHT: return scroll.bPoints || chart.m_Cursor.nMode || (chart.m_bRotated && scroll.bSubsets);
    case VK_SPACE: return CanCustomize(chart);
    }
    return WantsLetter(chart, nKey);
}

bool IsDown(int nKey)
{
    return GetKeyState(nKey) < 0;
}

// Keys that move the data cursor; -1: the key does something else.
int CursorCommandOf(int nMode, UINT nKey, bool bShift)
{
    const bool onPoint = nMode == kCursorCross || nMode == kCursorBox; // the others have no subset of their own
    switch (nKey) {
    case VK_PRIOR: return !bShift ? kPreviousPage : onPoint ? kFiveSubsetsOn : -1;
    case VK_NEXT: return !bShift ? kNextPage : onPoint ? kFiveSubsetsBack : -1;
    case VK_END: return bShift ? kLastSubset : kLastPoint;
    case VK_HOME: return bShift ? kFirstSubset : kFirstPoint;
    case VK_LEFT: return kPreviousPoint;
    case VK_RIGHT: return kNextPoint;
    case VK_UP: return onPoint ? kPreviousSubset : -1;
    case VK_DOWN: return onPoint ? kNextSubset : -1;
    }
    return -1;
}

// Keys that work a scroll bar send the bar's message.
bool ScrollByKey(const RBaseEnt& chart, UINT nKey, bool bShift)
{
    static constexpr struct {
        UINT nKey, nMessage, nCode; // message 0: the vertical bar, with Shift the horizontal one
    } keys[] = {{VK_PRIOR, 0, SB_PAGEUP},           {VK_NEXT, 0, SB_PAGEDOWN},           {VK_HOME, 0, SB_TOP},           {VK_END, 0, SB_BOTTOM},
                {VK_LEFT, WM_HSCROLL, SB_LINEUP}, {VK_RIGHT, WM_HSCROLL, SB_LINEDOWN}, {VK_UP, WM_VSCROLL, SB_LINEUP}, {VK_DOWN, WM_VSCROLL, SB_LINEDOWN}};
    for (const auto& key : keys)
        if (key.nKey == nKey) return SendMessageW(chart.GetSafeHwnd(), key.nMessage ? key.nMessage : bShift ? WM_HSCROLL : WM_VSCROLL, key.nCode, 0), true;
    return false;
}

void ShowWithoutNotice(RBaseEnt& chart)
{
    if (ShowUserChange(chart)) UpdateChartWindow(chart);
}

void SwitchViewingStyle(RBaseEnt& chart)
{
    int& style = ShownCopy(chart)(chart.m_Look).nViewingStyle;
    style = style ? 0 : chart.m_bMonoWithSymbols ? 2 : 1;
    ShowWithoutNotice(chart);
}

// Between the host's settings and the user's.
void SwitchCopies(RBaseEnt& chart)
{
    if (!chart.m_bUserCopiesFilled || chart.m_Dialogs.bEditHostValues) return;
    chart.m_bCustomized = !chart.m_bCustomized;
    ShowWithoutNotice(chart);
}

void OpenDialog(RBaseEnt& chart, UINT nKey)
{
    const Launchers& launchers = ChartLaunchers();
    if (nKey == VK_SPACE && CanCustomize(chart) && launchers.pCustomize) launchers.pCustomize(chart, 0);
    if (nKey == 'M' && CanMaximize(chart) && launchers.pMaximize) launchers.pMaximize(chart);
    if (!CanExport(chart)) return;
    if (nKey == 'D' && launchers.pTextExport) launchers.pTextExport(chart);
    if (nKey == 'X' && launchers.pExport) launchers.pExport(chart);
    if (nKey == 'P' && launchers.pPrint) launchers.pPrint(chart);
}

// The frame that shows the focus lies along the edge.
void RepaintEdge(const RBaseEnt& chart)
{
    RECT rc{};
    if (!chart.GetClientRect(rc)) return;
    const CRgn edge(CreateRectRgnIndirect(&rc));
    InflateRect(&rc, -1, -1);
    const CRgn inside(CreateRectRgnIndirect(&rc));
    CombineRgn(edge, edge, inside, RGN_XOR);
    InvalidateRgn(chart.GetSafeHwnd(), edge, FALSE);
}

} // namespace

LRESULT OnGetDlgCode(RBaseEnt& chart, WPARAM, LPARAM lParam)
{
    const LRESULT code = chart.Default();
    const auto* const message = reinterpret_cast<const MSG*>(lParam);
    if (!message) return code;
    if (message->message == WM_KEYDOWN && (!ActsOnKeys(chart) || WantsKey(chart, UINT(message->wParam)))) return code | DLGC_WANTALLKEYS;
    const UINT letter = UINT(message->wParam) - (message->wParam >= 'a' && message->wParam <= 'z' ? 'a' - 'A' : 0);
    if (message->message == WM_CHAR && (!ActsOnKeys(chart) || WantsLetter(chart, letter))) return code | DLGC_WANTCHARS;
    return code;
}

void OnKeyDown(RBaseEnt& chart, UINT nKey, UINT nRepeat, UINT nFlags)
{
    chart.m_Input.anLastKey = {nKey, nRepeat, nFlags};
    if (nKey == VK_ESCAPE && chart.m_Dialogs.hWndCloseOnEscape) {
        DestroyWindow(chart.m_Dialogs.hWndCloseOnEscape);
        return;
    }
    if (!Notify(chart, CQN_KEYDOWN) || !ActsOnKeys(chart) || IsDown(VK_CONTROL)) return;
    const bool shift = IsDown(VK_SHIFT);
    if (chart.m_Cursor.nMode >= kCursorLine && chart.m_Cursor.nMode <= kCursorLineAndRow)
        if (const int command = CursorCommandOf(chart.m_Cursor.nMode, nKey, shift); command >= 0) return chart.MoveCursor(command);
    if (ScrollByKey(chart, nKey, shift)) return;
    switch (nKey) {
    case 'S': return SwitchViewingStyle(chart);
    case 'T': return SwitchCopies(chart);
    case 'Z': SendMessageW(chart.GetSafeHwnd(), WM_COMMAND, kCommands.UndoZoom, 0); return;
    }
    OpenDialog(chart, nKey);
}

void OnKeyUp(RBaseEnt& chart, UINT nKey, UINT, UINT)
{
    const bool scrolls = nKey >= VK_PRIOR && nKey <= VK_DOWN; // pages, ends and arrows
    if (scrolls && chart.IsType(CQO_SGRAPH3D)) SendMessageW(chart.GetSafeHwnd(), WM_VSCROLL, SB_ENDSCROLL, 0);
    if (nKey == 'Q' && ActsOnKeys(chart) && !chart.m_Dialogs.bNoDialogs) LaunchPopupMenu(chart, {1, 1});
}

void OnSetFocus(RBaseEnt& chart, HWND)
{
    chart.m_Input.bHasFocus = 1;
    RepaintEdge(chart);
    Notify(chart, CQN_SETFOCUS);
}

void OnKillFocus(RBaseEnt& chart, HWND)
{
    chart.m_Input.bHasFocus = 0;
    RepaintEdge(chart);
    Notify(chart, CQN_KILLFOCUS);
}
