#pragma once

#include "core/state/Text.h"

#include <string>

// Width of a text as the GDI+ player draws it.
int MeasureGdiplusText(HDC hDC, const TextFontSpec& spec, const std::wstring& text, bool bAntiAliased);
