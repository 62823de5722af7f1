#pragma once

#include "core/state/Axis.h"

#include <string_view>

// Takes a label mask apart: prefix, separator, middle with the decimals, separator, suffix.
ParsedMask ParseLabelMask(std::wstring_view mask, wchar_t cSeparator);
