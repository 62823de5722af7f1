#include "dialogs/ListBoxes.h"

#include <vector>

void FillWithLabels(HWND hList, const NCStringArray& labels, int nCount)
{
    const CQuiet quiet(hList);
    SendMessageW(hList, LB_RESETCONTENT, 0, 0);
    for (int n = 0; n < nCount; ++n) SendMessageW(hList, LB_ADDSTRING, 0, LPARAM(labels.GetAt(n).c_str()));
}

int AddItem(HWND hList, const std::wstring& strText, LPARAM data)
{
    const int place = int(SendMessageW(hList, LB_ADDSTRING, 0, LPARAM(strText.c_str())));
    SendMessageW(hList, LB_SETITEMDATA, WPARAM(place), data);
    return place;
}

void SelectItems(HWND hList, const NCUIntArray& items)
{
    const CQuiet quiet(hList);
    SendMessageW(hList, LB_SETSEL, FALSE, -1);
    for (const unsigned item : items) SendMessageW(hList, LB_SETSEL, TRUE, item & 0xFFFF);
    SendMessageW(hList, LB_SETTOPINDEX, 0, 0);
}

NCUIntArray SelectedItems(HWND hList, int nCount)
{
    std::vector<int> selected(std::size_t(std::max<LRESULT>(SendMessageW(hList, LB_GETSELCOUNT, 0, 0), 0)));
    SendMessageW(hList, LB_GETSELITEMS, selected.size(), LPARAM(selected.data()));
    NCUIntArray items;
    for (const int item : selected)
        if (item < nCount) items.Add(unsigned(item));
    return items;
}
