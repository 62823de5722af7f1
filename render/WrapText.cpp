#include "render/WrapText.h"

#include <windows.h>

#include <algorithm>
#include <utility>

namespace {

// Characters of the text that fit, found by doubling and halving: long texts are never measured whole.
std::size_t CountFitting(std::wstring_view text, int nWidth, const std::function<int(std::wstring_view)>& measure)
{
    const auto fits = [&](std::size_t n) { return measure(text.substr(0, n)) < nWidth; };
    std::size_t good = 0, bad = 16;
    while (bad < text.size() && fits(bad)) good = std::exchange(bad, bad * 2);
    if (bad >= text.size()) {
        if (fits(text.size())) return text.size();
        bad = text.size();
    }
    while (bad - good > 1) {
        const std::size_t middle = (good + bad) / 2;
        (fits(middle) ? good : bad) = middle;
    }
    return good;
}

} // namespace

std::vector<std::wstring_view> WrapText(std::wstring_view text, int nWidth, int nMostLines, const std::function<int(std::wstring_view)>& measure)
{
    std::vector<std::wstring_view> lines;
    while (!text.empty() && int(lines.size()) < nMostLines) {
        const std::size_t feed = std::min(text.find(L'\n'), text.size());
        const std::wstring_view paragraph = text.substr(0, feed);
        std::size_t length = CountFitting(paragraph, nWidth, measure), next = length;
        if (length < paragraph.size()) {
            const std::size_t blank = paragraph.rfind(L' ', length);
            length = blank && blank != paragraph.npos ? blank : std::max<std::size_t>(length, 1);
            if (length < paragraph.size() && IS_LOW_SURROGATE(paragraph[length])) length += length > 1 ? -1 : 1; // a character in two parts
            next = length + (paragraph.substr(length, 1) == L" ");
        }
        lines.push_back(paragraph.substr(0, length));
        text.remove_prefix(next == feed ? std::min(feed + 1, text.size()) : next);
    }
    return lines;
}
