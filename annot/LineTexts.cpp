#include "annot/LineTexts.h"

#include <algorithm>

namespace {

using enum LineTextPlace;

struct Row {
    std::wstring_view letters;
    LineTextPlace     place;
};

// The last row of each serves every other letter.
constexpr Row kYValue[] = {{L"LT", BeforeFlat}, {L"RB", AfterFlat}, {L"H", BeforeUpright}, {L"h", AfterUpright},
                           {L"c", Middle},      {L"rb", End},       {L"", Start}};
constexpr Row kYValueRotated[] = {{L"LT", BeforeUpright}, {L"RB", AfterUpright}, {L"H", BeforeFlat}, {L"h", AfterFlat},
                                  {L"c", Middle},         {L"rb", End},          {L"", Start}};
constexpr Row kXValue[] = {{L"BL", AfterUpright}, {L"T", BeforeUpright}, {L"H", BeforeFlat}, {L"h", AfterFlat},
                           {L"c", Middle},        {L"tr", Start},        {L"", End}};
constexpr Row kXValueRotated[] = {{L"BL", BeforeFlat}, {L"T", AfterFlat}, {L"H", AfterUpright}, {L"h", BeforeUpright},
                                  {L"c", Middle},      {L"tr", End},      {L"", Start}};

wchar_t LetterOf(std::wstring_view text)
{
    return text.size() > 1 && text[0] == L'|' ? text[1] : 0;
}

} // namespace

LineText ParseLineText(std::wstring_view text, bool bXValue, bool bRotated)
{
    const Row* row = bXValue ? (bRotated ? kXValueRotated : kXValue) : (bRotated ? kYValueRotated : kYValue);
    const wchar_t letter = LetterOf(text);
    while (!row->letters.empty() && (!letter || row->letters.find(letter) == row->letters.npos)) ++row;
    LineText parsed{{}, 1, row->place};
    if (!text.empty() && text[0] == L'|') text.remove_prefix(std::min<std::size_t>(text.size(), 2));
    parsed.nLines += int(std::count(text.begin(), text.end(), L'\n'));
    while (!text.empty()) {
        const std::size_t end = std::min(text.find(L'\n'), text.size());
        if (end) parsed.lines.push_back(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return parsed;
}

bool IsLineTickAtFarEdge(std::wstring_view text, bool bXValue, bool bRotated)
{
    const wchar_t letter = LetterOf(text);
    if (!bXValue) return letter == L'R' || letter == L'B' || letter == L'h';
    return (letter == L'T' || letter == L'H') == bRotated; // at the top, or in a rotated chart at the right
}
