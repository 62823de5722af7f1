#pragma once

#include <string>
#include <string_view>

class RBaseEnt;
struct AxisSettings;
struct ParsedMask;

// How numbers are written. The power of ten has been taken out of the value already.
struct NumberStyle {
    int               nDecimals = 0;
    int               nZeroPadTo = 0;       // zeros in front fill a shorter number up to so many characters
    bool              bStations = false;    // hundreds and the rest are written apart: 1+23.4
    double            dFractionStep = 0.0;  // a step below one unit whose multiples are written as 2 3/4; 0 none
    wchar_t           cThousands = 0;       // 0 none
    wchar_t           cDecimal = L'.';
    std::wstring_view prefix = {};
    std::wstring_view suffix = {};
    int               nExponent = 0;        // power of ten to name behind a number other than 0
    bool              bPlainExponent = false; // as e6, not by its letter
    std::wstring_view letters = {};              // for -12, -9 ... 12, one at every even place
};

std::wstring FormatNumber(double dValue, const NumberStyle& style);

// Parts of it. Numbers have a '.' whatever the user's settings.
std::wstring FixedText(double dValue, int nDecimals);
std::wstring SignificantText(double dValue, int nDigits);
double       ParseNumber(std::wstring_view text, std::size_t* pnEnd = nullptr); // at its start, and where it ends; 0 when there is none
void         GroupThousands(std::wstring& strNumber, wchar_t cSeparator);
void         WriteSeparators(std::wstring& strNumber, const NumberStyle& style); // thousands and decimal point
std::wstring ExponentText(int nExponent, std::wstring_view letters, bool bPlain = false);

// The separators and unit letters of a chart, how an axis names its power of ten, and what its mask adds.
NumberStyle ChartNumberStyle(const RBaseEnt& chart, int nDecimals);
NumberStyle UnitNumberStyle(const RBaseEnt& chart, const AxisSettings& axis, int nDecimals, int nExponent);
NumberStyle AxisNumberStyle(const RBaseEnt& chart, const AxisSettings& axis, const ParsedMask& mask, int nDecimals, int nExponent);
