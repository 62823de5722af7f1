#pragma once

#include <windows.h>

#include <initializer_list>
#include <string>

// Controls of a dialog, by their ids.
inline std::wstring GetControlText(HWND hDialog, int nId)
{
    const HWND control = GetDlgItem(hDialog, nId);
    std::wstring text(std::size_t(GetWindowTextLengthW(control)) + 1, L'\0');
    text.resize(std::size_t(GetWindowTextW(control, text.data(), int(text.size()))));
    return text;
}

inline void EnableControls(HWND hDialog, std::initializer_list<int> ids, bool bEnable)
{
    for (int id : ids) EnableWindow(GetDlgItem(hDialog, id), bEnable);
}

inline void ShowControls(HWND hDialog, std::initializer_list<int> ids, bool bShow)
{
    for (int id : ids) ShowWindow(GetDlgItem(hDialog, id), bShow ? SW_SHOW : SW_HIDE);
}

// The chosen radio button of a group: its id, 0 when there is none.
inline int GetChosen(HWND hDialog, int nFirst, int nLast)
{
    for (int id = nFirst; id <= nLast; ++id)
        if (IsDlgButtonChecked(hDialog, id)) return id;
    return 0;
}

// Lists of resolutions: a first item of its own meaning, then the usual ones; others can be typed.
void FillDpiList(HWND hDialog, int nId, const std::wstring& strNone, int nDpi);
int  ReadDpiList(HWND hDialog, int nId); // 0 for the first item
