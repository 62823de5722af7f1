#include "export/PrintProgress.h"

#include "core/Module.h"

namespace {

constexpr UINT kTemplate = 133;
enum Control { kTitle = 1538, kPage };

constexpr CMessageRow kMessages[] = {On<CPrintProgressDlg, &CPrintProgressDlg::OnNextPage>(kNextPage)};

} // namespace

const CMessageMap CPrintProgressDlg::messageMap{&CDialog::messageMap, kMessages};
bool CPrintProgressDlg::s_bCancelled = false;

CPrintProgressDlg::CPrintProgressDlg(std::wstring strTitle) : CDialog(App().GetModuleWith(RT_DIALOG, kTemplate), kTemplate), m_strTitle(std::move(strTitle)) {}

BOOL CPrintProgressDlg::OnInitDialog()
{
    s_bCancelled = false;
    SetDlgItemTextW(GetSafeHwnd(), kTitle, m_strTitle.c_str());
    return TRUE;
}

LRESULT CPrintProgressDlg::OnNextPage(WPARAM, LPARAM)
{
    SetDlgItemInt(GetSafeHwnd(), kPage, GetDlgItemInt(GetSafeHwnd(), kPage, nullptr, FALSE) + 1, FALSE);
    return 0;
}

void CPrintProgressDlg::HandleMessages()
{
    MSG msg;
    while (PeekMessageW(&msg, nullptr, 0, 0, PM_REMOVE)) {
        if (msg.message == WM_QUIT) { // meant for the host's loop
            PostQuitMessage(int(msg.wParam));
            s_bCancelled = true;
            return;
        }
        if (CWinApp::PreTranslateMessage(msg)) continue;
        TranslateMessage(&msg);
        DispatchMessageW(&msg);
    }
}
