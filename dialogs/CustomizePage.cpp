#include "dialogs/CustomizePage.h"

#include "core/Module.h"
#include "core/Notifications.h"

CCustomizePage::CCustomizePage(RBaseEnt& chart, UINT nTemplate, std::span<const PageRow> rows)
    : CPropertyPage(App().GetModuleWith(RT_DIALOG, nTemplate), nTemplate), m_chart(chart), m_rows(rows)
{
}

BOOL CCustomizePage::OnInitDialog()
{
    for (const PageRow& row : m_rows) {
        ApplyState(row.pState(m_chart), row.nFirstId, row.nCount, row.nFrame);
        if (row.nHelp) m_HelpIds.Add(GetSafeHwnd(), row.nFirstId, row.nFirstId + row.nCount - 1, row.nHelp);
    }
    Open();
    return TRUE;
}

BOOL CCustomizePage::OnSetActive()
{
    m_bFilling = true;
    const SettingCopy shown = ShownCopy(m_chart);
    for (const PageRow& row : m_rows) {
        const int value = row.pSetting(m_chart, shown);
        if (row.nCount == 1)
            Send(row.nFirstId, BM_SETCHECK, value ? BST_CHECKED : BST_UNCHECKED);
        else
            SetRadio(row.nFirstId, row.nCount, value);
    }
    Show();
    m_bFilling = false;
    SetModified(false);
    return TRUE;
}

BOOL CCustomizePage::OnKillActive()
{
    if (!Accept()) return FALSE;
    Commit();
    if (ShowChange()) SetModified(false);
    return TRUE;
}

bool CCustomizePage::ShowChange() const
{
    if (!ShowUserChange(m_chart)) return false;
    if (const HWND host = HostWindow(m_chart)) ::InvalidateRect(host, nullptr, FALSE); // it may paint the chart without being asked
    return GetSafeHwnd() != nullptr;
}

void CCustomizePage::Commit()
{
    const SettingCopy copy = EditCopy(m_chart);
    for (const PageRow& row : m_rows) {
        const int value = row.nCount == 1 ? int(IsChecked(row.nFirstId)) : GetRadio(row.nFirstId, row.nCount);
        if (value >= 0) row.pSetting(m_chart, copy) = value;
    }
    Store(copy);
}

BOOL CCustomizePage::OnCommand(WPARAM wParam, LPARAM)
{
    const int code = HIWORD(wParam);
    if (!m_bFilling && !StoresAtOnce() && (code == BN_CLICKED || code == LBN_SELCHANGE || code == EN_CHANGE)) SetModified(true);
    return FALSE;
}

void CCustomizePage::Enable(int nFirstId, int nCount, bool bEnable) const
{
    for (int id = nFirstId; id < nFirstId + nCount; ++id) EnableWindow(Item(id), bEnable);
}

void CCustomizePage::Hide(int nFirstId, int nCount) const
{
    for (int id = nFirstId; id < nFirstId + nCount; ++id) ShowWindow(Item(id), SW_HIDE);
}

void CCustomizePage::ApplyState(int nState, int nFirstId, int nCount, int nFrame) const
{
    if (nState == 2) Enable(nFirstId, nCount, false);
    if (nState) return;
    Hide(nFirstId, nCount);
    if (nFrame) Hide(nFrame);
}

void CCustomizePage::Caption(int nId, UINT nText) const
{
    SetText(nId, App().LoadText(nText));
}

int CCustomizePage::GetRadio(int nFirstId, int nCount) const
{
    for (int n = 0; n < nCount; ++n)
        if (IsChecked(nFirstId + n)) return n;
    return -1;
}

void CCustomizePage::SetRadio(int nFirstId, int nCount, int n) const
{
    const bool chosen = unsigned(n) < unsigned(nCount); // a host may have set anything
    CheckRadioButton(GetSafeHwnd(), nFirstId, nFirstId + nCount - 1, chosen ? nFirstId + n : 0);
    if (chosen) return;
    const HWND first = Item(nFirstId); // without a chosen button Windows leaves the Tab key no way into the group
    SetWindowLongW(first, GWL_STYLE, GetWindowLongW(first, GWL_STYLE) | WS_TABSTOP);
}

std::wstring CCustomizePage::GetText(int nId) const
{
    std::wstring text(std::size_t(GetWindowTextLengthW(Item(nId))) + 1, L'\0');
    text.resize(std::size_t(GetWindowTextW(Item(nId), text.data(), int(text.size()))));
    return text;
}
