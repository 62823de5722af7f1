#pragma once

#include <windows.h>

#include <string>
#include <string_view>

class RBaseEnt;

// Texts, drawn with the font, alignment and background mode of the context.
BOOL ChartTextOut(const RBaseEnt& chart, HDC hDC, int x, int y, std::wstring_view text);
BOOL DrawTextShadow(const RBaseEnt& chart, HDC hDC, int x, int y, std::wstring_view text); // false: a text of this colour has none
BOOL DrawTextShadowForColor(const RBaseEnt& chart, HDC hDC, COLORREF cr, int x, int y, std::wstring_view text);
void DrawChartText(const RBaseEnt& chart, HDC hDC, int x, int y, std::wstring_view text, bool bBold); // with its shadow, as set
int  KeepInPicture(const RBaseEnt& chart, int nLeft, int nLength); // where a text starts that an edge of the picture would cut

void LocalizeDecimalPoint(const RBaseEnt& chart, std::wstring& strNumber);
std::wstring WithDecimalPoint(const RBaseEnt& chart, std::wstring strTyped); // a number as the user writes it, with a '.'
