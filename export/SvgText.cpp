#include "export/SvgText.h"

#include <algorithm>

namespace {

constexpr unsigned kReplacement = 0xFFFD;

bool IsAllowed(unsigned c)
{
    return c >= 0x20 ? c < 0xD800 || (c > 0xDFFF && c != 0xFFFE && c != 0xFFFF) : c == '\t' || c == '\n' || c == '\r';
}

} // namespace

std::string ToReferences(std::wstring_view text)
{
    CSvgText references;
    for (std::size_t i = 0; i < text.size(); ++i) {
        unsigned c = text[i];
        if (IS_HIGH_SURROGATE(c) && i + 1 < text.size() && IS_LOW_SURROGATE(text[i + 1])) c = 0x10000 + ((c - 0xD800) << 10) + (text[++i] - 0xDC00);
        references.Write("&#", IsAllowed(c) ? c : kReplacement, ";");
    }
    return references.Take();
}

std::string EscapeName(std::wstring_view name)
{
    std::string escaped;
    for (const wchar_t& c : name) escaped += c == L' ' || (c < 0x80 && IsCharAlphaNumericW(c)) ? std::string(1, char(c)) : ToReferences({&c, 1});
    return escaped;
}

std::string SvgColor(COLORREF cr)
{
    static constexpr char digits[] = "0123456789abcdef";
    std::string color = "\"#";
    for (const BYTE part : {GetRValue(cr), GetGValue(cr), GetBValue(cr)}) {
        color += digits[part >> 4];
        color += digits[part & 15];
    }
    return color + '"';
}

std::string ToBase64(std::span<const BYTE> bytes)
{
    static constexpr char digits[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::string text;
    for (std::size_t at = 0; at < bytes.size(); at += 3) {
        const std::size_t count = std::min<std::size_t>(bytes.size() - at, 3);
        unsigned bits = 0;
        for (std::size_t n = 0; n < 3; ++n) bits = bits << 8 | (n < count ? bytes[at + n] : 0);
        for (std::size_t n = 0; n < 4; ++n) text += n <= count ? digits[bits >> (18 - 6 * n) & 63] : '=';
    }
    return text;
}
