#pragma once

#include <windows.h>

#include <charconv>
#include <concepts>
#include <span>
#include <string>
#include <string_view>

// Markup in the making: texts and numbers, one after the other.
class CSvgText {
public:
    template <class... Parts> void Write(const Parts&... parts) { (Add(parts), ...); }
    std::string Take() { return std::move(m_text); }
    std::size_t Length() const { return m_text.size(); }

private:
    void Add(std::string_view text) { m_text += text; }
    void Add(std::integral auto n) { AddNumber(n); }
    void Add(double d) { AddNumber(d, std::chars_format::fixed, 2); }
    template <class Number, class... Format> void AddNumber(Number number, Format... format)
    {
        char buffer[400];
        m_text.append(buffer, std::to_chars(buffer, buffer + sizeof buffer, number, format...).ptr);
    }

    std::string m_text;
};

// Characters as references, which need no encoding. What a document may not hold becomes U+FFFD.
std::string ToReferences(std::wstring_view text);
std::string EscapeName(std::wstring_view name); // the same, but letters, digits and blanks stay

std::string SvgColor(COLORREF cr); // #ff8000, in quotes
std::string ToBase64(std::span<const BYTE> bytes);
