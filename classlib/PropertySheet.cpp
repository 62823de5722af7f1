#include "classlib/PropertySheet.h"

#include <prsht.h>

namespace {

INT_PTR CALLBACK OnPageMessage(HWND hWnd, UINT nMessage, WPARAM wParam, LPARAM lParam)
{
    if (nMessage != WM_INITDIALOG) return FALSE;
    return AttachDialog(*reinterpret_cast<CPropertyPage*>(reinterpret_cast<const PROPSHEETPAGEW*>(lParam)->lParam), hWnd, wParam, lParam);
}

constexpr int kApply = 12321; // of Windows' own sheet

constexpr CMessageRow kPageMessages[] = {
    On<CPropertyPage, &CPropertyPage::OnInit>(WM_INITDIALOG),
    On<CPropertyPage, &CPropertyPage::OnNotify>(WM_NOTIFY),
    On<CPropertyPage, &CPropertyPage::OnDrawItem>(WM_DRAWITEM),
};
constexpr CMessageRow kSheetMessages[] = {On<CPropertySheet, &CPropertySheet::OnClose>(WM_CLOSE)};

} // namespace

const CMessageMap CPropertyPage::messageMap{&CWnd::messageMap, kPageMessages};
const CMessageMap CPropertySheet::messageMap{&CDialogWnd::messageMap, kSheetMessages};

void CPropertyPage::SetModified(bool bModified)
{
    m_bModified = bModified;
    const HWND sheet = GetParent();
    if (!sheet) return;
    // Apply becomes grey. If it has the focus, no key would reach the sheet any more.
    if (!bModified && GetFocus() == GetDlgItem(sheet, kApply)) SendMessageW(sheet, WM_NEXTDLGCTL, WPARAM(GetDlgItem(sheet, IDOK)), TRUE);
    SendMessageW(sheet, bModified ? PSM_CHANGED : PSM_UNCHANGED, WPARAM(GetSafeHwnd()), 0);
}

LRESULT CPropertyPage::OnNotify(WPARAM, LPARAM lParam)
{
    switch (reinterpret_cast<const NMHDR*>(lParam)->code) {
    case UINT(PSN_SETACTIVE): return OnSetActive() ? 0 : -1;
    case UINT(PSN_KILLACTIVE): return m_bModified && !OnKillActive();
    }
    return Default();
}

BOOL CPropertyPage::OnDrawItem(DRAWITEMSTRUCT& item)
{
    CWnd* const control = FromHandlePermanent(item.hwndItem);
    if (control) control->DrawItem(item);
    return control != nullptr;
}

bool CPropertySheet::Create(HWND hOwner)
{
    if (GetSafeHwnd() || m_aPages.empty()) return false;
    const HWND focus = GetFocus();
    ::SetFocus(nullptr); // who hears of it may end the owner: not while Windows makes the sheet
    ::SetFocus(focus);   // a dialog that owns the sheet gives it back afterwards
    if (hOwner && !IsWindow(hOwner)) return false;
    std::vector<PROPSHEETPAGEW> pages;
    for (CPropertyPage* page : m_aPages) {
        PROPSHEETPAGEW& p = pages.emplace_back();
        p.dwSize = sizeof p;
        p.dwFlags = PSP_HASHELP; // else Windows greys the button with each new page
        p.hInstance = page->m_hResources;
        p.pszTemplate = MAKEINTRESOURCEW(page->m_nTemplate);
        p.pfnDlgProc = OnPageMessage;
        p.lParam = LPARAM(page);
    }
    PROPSHEETHEADERW header{};
    header.dwSize = sizeof header;
    header.dwFlags = PSH_MODELESS | PSH_PROPSHEETPAGE | PSH_NOCONTEXTHELP;
    header.hwndParent = hOwner;
    header.pszCaption = L" ";
    header.nPages = UINT(pages.size());
    header.nStartPage = UINT(m_nStartPage);
    header.ppsp = pages.data();

    const INT_PTR created = PropertySheetW(&header);
    if (created == -1 || !created) return false;
    AttachDialog(*this, HWND(created), 0, 0);
    if (!GetActivePage()) return ::DestroyWindow(HWND(created)), false; // sheet or page could not be attached
    m_keyHook.Install();
    return true;
}

CPropertyPage* CPropertySheet::GetActivePage() const
{
    const HWND page = GetSafeHwnd() ? HWND(SendMessageW(GetSafeHwnd(), PSM_GETCURRENTPAGEHWND, 0, 0)) : nullptr;
    return dynamic_cast<CPropertyPage*>(FromHandlePermanent(page));
}

BOOL CPropertySheet::PreTranslateMessage(MSG& msg)
{
    const HWND before = GetFocus();
    const BOOL taken = BOOL(SendMessageW(GetSafeHwnd(), PSM_ISDIALOGMESSAGE, 0, LPARAM(&msg)));
    const CPropertyPage* const page = taken ? GetActivePage() : nullptr;
    if (!page) return taken;
    if (!IsWindowVisible(GetFocus())) // keys have shown another page, and follow it
        SendMessageW(GetSafeHwnd(), WM_NEXTDLGCTL, WPARAM(GetNextDlgTabItem(page->GetSafeHwnd(), nullptr, FALSE)), TRUE);
    else if (msg.message == WM_SYSCHAR && GetFocus() == GetDlgItem(GetSafeHwnd(), IDOK) && IsChild(page->GetSafeHwnd(), before)) // applied by its letter
        ::SetFocus(before);
    return taken;
}
