#pragma once

#include "axes/MethodTable.h"

#include <string>

class BaseGrph;
class RBaseEnt;

// Lists of plotting methods on the pages of the customization sheet. The data of an item are its code.

// The high/low method has two forms that are chosen by name; their codes carry the style of the axis.
constexpr int HighLowCode(int nStyle)
{
    return CQPM_HIGHLOW | nStyle << 8;
}
constexpr int MethodOf(int nCode)
{
    return nCode & 0xFF;
}
constexpr int HighLowStyleOf(int nCode) // 0: the axis keeps its own
{
    return nCode >> 8;
}

std::wstring MethodName(UINT nText); // older resource libraries end it in blanks and the method's code

void AddMethod(HWND hList, UINT nText, int nCode);
int  SelectedCode(HWND hList);             // -1 none
void SelectCode(HWND hList, int nCode);    // none when it is not offered

void FillWithMethods(HWND hList, const BaseGrph& chart, int nAxis, bool bComparison);
void FillWithSubsetMethods(HWND hList, const BaseGrph& chart, int nMethod); // those that a subset may change to
bool IsFixedMethod(const BaseGrph& chart, int nMethod); // the subset keeps it: others belong to the item
