#pragma once

#include "axes/BaseGrph.h"

// The values under the mouse as a text.
void ShowPointText(BaseGrph& chart, POINT pt); // in a corner of the window
bool OpenPointText(BaseGrph& chart, POINT pt); // in a small menu; false: there is none

CFont CreatePromptFont(const RBaseEnt& chart); // also of the data cursor's values
void  SetPromptColors(const RBaseEnt& chart, HDC hDC);
std::wstring FormatValue(const RBaseEnt& chart, double dValue); // with all its digits
std::wstring FormatPrompt(const RBaseEnt& chart, double dValue); // on the picture: never long
std::wstring FormatDateValue(const BaseGrph& chart, double dValue);
