#include "axes/NumberText.h"

#include "core/Arithmetic.h"
#include "core/RBaseEnt.h"

#include <bit>
#include <charconv>
#include <cmath>
#include <numeric>

namespace {

template <class... Format> std::wstring ToText(double dValue, Format... format)
{
    char buffer[512]; // the longest double has 309 digits before its point
    const auto [end, error] = std::to_chars(buffer, std::end(buffer), dValue, format...);
    return error == std::errc() ? std::wstring(buffer, end) : std::wstring();
}

// Decimals that are multiples of a half, a quarter ... a 64th become a fraction.
bool WriteFraction(std::wstring& strNumber, double dStep)
{
    // Steps come from powers of ten, which are not exact everywhere.
    const int denominator = ToInt(1.0 / dStep + 0.5);
    if (denominator < 2 || denominator > 64 || !std::has_single_bit(unsigned(denominator)) || std::abs(denominator * dStep - 1) > 1e-9) return false;
    const std::size_t point = strNumber.find(L'.');
    if (point == std::wstring::npos) return false;
    double fraction = 0;
    for (std::size_t i = strNumber.size() - 1; i > point; --i) fraction = (fraction + (strNumber[i] - L'0')) / 10;
    const int parts = ToInt(fraction / dStep + 0.5);
    strNumber.resize(point);
    if (parts) {
        const int common = std::gcd(parts, denominator);
        strNumber += L' ' + std::to_wstring(parts / common) + L'/' + std::to_wstring(denominator / common);
    }
    return true;
}

// Places along a road.
void WriteStation(std::wstring& strNumber)
{
    const std::size_t first = strNumber.starts_with(L'-'), end = std::min(strNumber.find(L'.'), strNumber.size());
    if (end - first < 3)
        strNumber.insert(first, L"0+");
    else
        strNumber.insert(end - 2, L"+");
}

wchar_t FirstOf(std::wstring_view text)
{
    return text.empty() ? 0 : text.front();
}

} // namespace

std::wstring FixedText(double dValue, int nDecimals)
{
    return ToText(dValue, std::chars_format::fixed, std::max(nDecimals, 0));
}

std::wstring SignificantText(double dValue, int nDigits)
{
    return ToText(dValue, std::chars_format::general, nDigits);
}

// wcstod goes by the language of the C runtime, which the host has set for both of us.
double ParseNumber(std::wstring_view text, std::size_t* pnEnd)
{
    std::string number;
    for (const wchar_t c : text) number += c < 128 ? char(c) : '?';
    const char *const start = number.c_str(), *const first = start + std::min(number.find_first_not_of(" +"), number.size());
    double value = 0;
    const auto [end, error] = std::from_chars(first, start + number.size(), value);
    if (pnEnd) *pnEnd = error == std::errc() ? std::size_t(end - start) : 0;
    return value;
}

void GroupThousands(std::wstring& strNumber, wchar_t cSeparator)
{
    if (!cSeparator) return;
    const std::size_t first = strNumber.starts_with(L'-');
    std::size_t end = std::min(strNumber.find(L'.'), strNumber.size());
    for (int group = 0; group < 3 && end > first + 3; ++group) {
        end -= 3;
        strNumber.insert(end, 1, cSeparator);
    }
}

std::wstring ExponentText(int nExponent, std::wstring_view letters, bool bPlain)
{
    if (!nExponent) return {};
    if (bPlain || nExponent < -12 || nExponent > 12 || nExponent % 3) return L'e' + std::to_wstring(nExponent);
    const int place = nExponent / 3 + 4;
    const std::size_t at = std::size_t(2 * (place > 3 ? place - 1 : place));
    return at < letters.size() ? std::wstring(1, letters[at]) : std::wstring();
}

void WriteSeparators(std::wstring& strNumber, const NumberStyle& style)
{
    const bool hasPoint = strNumber.find(L'.') != std::wstring::npos;
    GroupThousands(strNumber, style.cThousands);
    // A separator may itself be a point: the decimal point is the last one.
    if (hasPoint && style.cDecimal) strNumber[strNumber.rfind(L'.')] = style.cDecimal;
}

std::wstring FormatNumber(double dValue, const NumberStyle& style)
{
    std::wstring text = FixedText(dValue, style.nDecimals);
    if (const int missing = style.nZeroPadTo - int(text.size()); missing > 0) text.insert(text.starts_with(L'-'), std::size_t(missing), L'0');
    if (style.bStations) WriteStation(text);
    if (!(style.dFractionStep > 0 && WriteFraction(text, style.dFractionStep))) WriteSeparators(text, style);
    text.insert(0, style.prefix);
    if (dValue != 0) text += ExponentText(style.nExponent, style.letters, style.bPlainExponent);
    return text += style.suffix;
}

NumberStyle ChartNumberStyle(const RBaseEnt& chart, int nDecimals)
{
    NumberStyle style;
    style.nDecimals = nDecimals;
    style.cDecimal = FirstOf(chart.m_Regional.sDecimal);
    style.letters = std::wstring_view(chart.m_szUnitLetters, 16);
    return style;
}

NumberStyle UnitNumberStyle(const RBaseEnt& chart, const AxisSettings& axis, int nDecimals, int nExponent)
{
    NumberStyle style = ChartNumberStyle(chart, nDecimals);
    style.nExponent = nExponent;
    style.bPlainExponent = axis.nExponentMode != 0;
    return style;
}

NumberStyle AxisNumberStyle(const RBaseEnt& chart, const AxisSettings& axis, const ParsedMask& mask, int nDecimals, int nExponent)
{
    NumberStyle style = UnitNumberStyle(chart, axis, nDecimals, nExponent);
    const std::wstring_view text = axis.strLabelMask;
    if (text.find(L',') != text.npos) style.cThousands = FirstOf(chart.m_Regional.sThousand);
    if (mask.nPrefix > 0) style.prefix = text.substr(0, mask.nPrefix);
    if (mask.nSuffix > 0) style.suffix = text.substr(text.size() - std::min(text.size(), std::size_t(mask.nSuffix)));
    return style;
}
