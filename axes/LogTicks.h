#pragma once

#include <string>
#include <vector>

// A logarithmic scale. Its ends are decimal exponents.
struct LogRange {
    double dMin;
    double dMax;
    double dInnerMin = 0.0; // ticks outside these are left out; both 0 no limit
    double dInnerMax = 0.0;
    bool   bAcross = false;  // labels stand side by side, as on X axes: they get decimals later
};

// A tick at nDigits x 10^(nDecade - nDecimals).
struct LogTick {
    int    nDigits;   // 1 to 10, more with decimals
    int    nDecimals; // not 0 on a scale too narrow for whole digits
    int    nDecade;
    double dLog = 0.0; // place on the scale
    bool   bLabelled = false;
    bool   bMajor = false;

    double Mantissa() const;
    double Value() const;
    bool   IsDecade() const { return Mantissa() == 1 || Mantissa() == 10; }
};

std::vector<LogTick> LogTicks(const LogRange& range);

// The label of a tick: one text, or a mantissa with a raised exponent between prefix and suffix.
struct LogLabel {
    std::wstring strText;
    std::wstring strExponent; // empty for one text
    std::wstring strPrefix;
    std::wstring strSuffix;
};

// nShift: added to the exponent that the label names.
std::wstring PlainLogText(const LogTick& tick, int nShift); // 200, .02
LogLabel     PowerLogText(const LogTick& tick, int nShift); // 2*10 and 2
