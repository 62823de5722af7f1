#include "interact/PopupMenu.h"

#include "core/Export.h"
#include "core/Launchers.h"
#include "core/Notifications.h"
#include "interact/HostMenuItems.h"
#include "interact/MenuRows.h"

namespace {

constexpr std::size_t kLongestText = 79;

class MenuBuilder {
public:
    explicit MenuBuilder(RBaseEnt& chart) : m_chart(chart) {}

    void Append(HMENU hMenu, std::span<const MenuRow> rows)
    {
        for (const MenuRow& row : rows) {
            const int state = row.pState ? m_chart.m_Menu.*row.pState : 1;
            if (!state || (row.pOffered && !row.pOffered(m_chart, row.nValue))) continue;
            const bool enabled = state != 2 && (!row.pEnabled || row.pEnabled(m_chart));
            switch (row.kind) {
            case MenuKind::Separator:
                if (GetMenuItemCount(hMenu) > 0) AppendMenuW(hMenu, MF_SEPARATOR, 0, nullptr);
                break;
            case MenuKind::Rows: Append(hMenu, row.rows); break;
            case MenuKind::HostItems: AppendHostItems(m_chart, hMenu, row.nCommand); break;
            case MenuKind::Submenu: AppendSubmenu(hMenu, row, enabled); break;
            default: AppendItems(hMenu, row, enabled);
            }
        }
    }

private:
    std::wstring Text(const MenuRow& row, int nItem) const
    {
        return App().LoadText(row.pText ? row.pText(m_chart, row.nValue + nItem) : row.nText + UINT(nItem)).substr(0, kLongestText);
    }

    void AppendItems(HMENU hMenu, const MenuRow& row, bool bEnabled)
    {
        const int value = row.kind == MenuKind::Command ? 0 : row.setting.Read(m_chart);
        for (int n = 0; n < row.nItems; ++n) {
            const bool marked = row.kind == MenuKind::Switch ? value != 0 : row.kind == MenuKind::Choice && value == row.nValue + n;
            AppendMenuW(hMenu, UINT(MF_STRING | (marked ? MF_CHECKED : 0) | (bEnabled ? 0 : MF_GRAYED)), UINT_PTR(row.nCommand + n), Text(row, n).c_str());
        }
    }

    void AppendSubmenu(HMENU hMenu, const MenuRow& row, bool bEnabled)
    {
        const HMENU submenu = CreatePopupMenu();
        Append(submenu, row.rows);
        if (GetMenuItemCount(submenu) > 0)
            AppendMenuW(hMenu, UINT(MF_POPUP | (bEnabled ? 0 : MF_GRAYED)), UINT_PTR(submenu), Text(row, 0).c_str());
        else
            DestroyMenu(submenu);
    }

    RBaseEnt& m_chart;
};

const MenuRow* FindRow(std::span<const MenuRow> rows, int nCommand)
{
    for (const MenuRow& row : rows) {
        if (row.kind == MenuKind::Rows || row.kind == MenuKind::Submenu) {
            if (const MenuRow* const found = FindRow(row.rows, nCommand)) return found;
        } else if (row.kind != MenuKind::HostItems && row.nCommand && nCommand >= row.nCommand && nCommand < row.nCommand + row.nItems) {
            return &row;
        }
    }
    return nullptr;
}

// The pages that a host opens with a command of its own.
int PageOf(int nCommand)
{
    return nCommand == kCommands.FontPage ? CQP_bFONTPAGE : nCommand == kCommands.ColorPage ? CQP_bCOLORPAGE : 0;
}

} // namespace

HMENU BuildPopupMenu(RBaseEnt& chart)
{
    const HMENU menu = CreatePopupMenu();
    MenuBuilder(chart).Append(menu, chart.GetMenuRows());
    return menu;
}

BOOL LaunchPopupMenu(RBaseEnt& chart, POINT pt)
{
    const HWND hWnd = chart.GetSafeHwnd();
    if (!hWnd || !chart.m_Dialogs.bAllowPopup) return FALSE;
    if (chart.m_Cursor.nMode >= kCursorLineAndRow) chart.DrawCursor(nullptr, 2); // the menu would keep its lines on the window
    struct Menu {
        HMENU h;
        ~Menu() { DestroyMenu(h); }
    } menu{BuildPopupMenu(chart)};
    RECT rc{};
    GetWindowRect(ShowingWindow(chart), &rc);
    return TrackPopupMenu(menu.h, TPM_RIGHTBUTTON, rc.left + pt.x + 3, rc.top + pt.y + 3, 0, hWnd, &rc);
}

BOOL HandleMenuCommand(RBaseEnt& chart, int nCommand)
{
    if (const int page = PageOf(nCommand))
        if (ChartLaunchers().pCustomize) ChartLaunchers().pCustomize(chart, page);
    if (const MenuRow* const row = FindRow(chart.GetMenuRows(), nCommand)) {
        if (row->kind == MenuKind::Command) return row->pRun(chart);
        const int now = row->setting.Read(chart), value = row->kind == MenuKind::Switch ? !now : row->nValue + nCommand - row->nCommand;
        if (value == now && !row->bAlwaysActs) return TRUE;
        row->setting.Write(chart, value);
    }
    if (ShowUserChange(chart)) Notify(chart, CQN_MENUCOMMAND);
    return TRUE;
}

BOOL RBaseEnt::OnCommand(WPARAM wParam, LPARAM)
{
    const int command = LOWORD(wParam);
    if (!kAllCommands.Has(command)) return FALSE;
    if (!ReportHostItem(*this, command)) HandleMenuCommand(*this, command);
    return TRUE;
}

int CQCALL CQlaunchpopupmenu(int hChart, const POINT* pPoint)
{
    return OnChart(hChart, 0, [&](RBaseEnt& chart) { return pPoint ? int(LaunchPopupMenu(chart, *pPoint)) : 0; });
}
