#pragma once

#include "core/Lists.h"

#include <windows.h>

#include <string>

// List boxes of the pages. A visible one draws itself for every item that it gets, which takes seconds for
// long lists: CQuiet keeps it still.
class CQuiet {
public:
    explicit CQuiet(HWND hList) : m_hList(hList) { SendMessageW(hList, WM_SETREDRAW, FALSE, 0); }
    ~CQuiet()
    {
        SendMessageW(m_hList, WM_SETREDRAW, TRUE, 0);
        InvalidateRect(m_hList, nullptr, TRUE);
    }
    CQuiet(const CQuiet&) = delete;
    CQuiet& operator=(const CQuiet&) = delete;

private:
    HWND m_hList;
};

void FillWithLabels(HWND hList, const NCStringArray& labels, int nCount); // made-up ones too
int  AddItem(HWND hList, const std::wstring& strText, LPARAM data);       // returns its place

// Lists of several choices, by number
void SelectItems(HWND hList, const NCUIntArray& items);
NCUIntArray SelectedItems(HWND hList, int nCount); // of those that the chart still has
