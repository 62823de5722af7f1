#pragma once

#include <functional>
#include <string_view>
#include <vector>

// Lines that are each narrower than a width, broken at line feeds and blanks, and within a word that is too
// long for a line. A line holds at least one character.
std::vector<std::wstring_view> WrapText(std::wstring_view text, int nWidth, int nMostLines, const std::function<int(std::wstring_view)>& measure);
