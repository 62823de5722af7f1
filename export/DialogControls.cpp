#include "export/DialogControls.h"

namespace {

constexpr int kStep = 100, kMost = 600, kLeast = 50, kUsual = 300;

} // namespace

void FillDpiList(HWND hDialog, int nId, const std::wstring& strNone, int nDpi)
{
    SendDlgItemMessageW(hDialog, nId, CB_ADDSTRING, 0, LPARAM(strNone.c_str()));
    for (int dpi = kStep; dpi <= kMost; dpi += kStep) SendDlgItemMessageW(hDialog, nId, CB_ADDSTRING, 0, LPARAM(std::to_wstring(dpi).c_str()));
    if (nDpi % kStep == 0 && nDpi <= kMost)
        SendDlgItemMessageW(hDialog, nId, CB_SETCURSEL, WPARAM(nDpi / kStep), 0);
    else
        SetDlgItemInt(hDialog, nId, UINT(nDpi), FALSE);
}

int ReadDpiList(HWND hDialog, int nId)
{
    const LRESULT item = SendDlgItemMessageW(hDialog, nId, CB_GETCURSEL, 0, 0);
    if (item != CB_ERR) return int(item) * kStep;
    const int dpi = _wtoi(GetControlText(hDialog, nId).c_str());
    return dpi >= kLeast && dpi <= kMost ? dpi : kUsual;
}
