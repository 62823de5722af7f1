#pragma once

#include <string>
#include <vector>

// A logarithmic scale: all ends are decimal exponents.
struct LogRange {
    double dMin;
    double dMax;
    double dInnerMin = 0.0; // ticks outside these are left out; both 0 no limit
    double dInnerMax = 0.0;
};

// A tick at digits x 10^(nDecade - nDecimals).
struct LogTick {
    long long nDigits;
    int       nDecimals; // 0 unless the scale is narrower than a few digits
    int       nDecade;
    double    dLog;      // place on the scale
    bool      bLabelled;
    bool      bMajor;    // a whole decade, on a scale wide enough to tell them apart

    bool   IsDecade() const { return nDecimals == 0 && (nDigits == 1 || nDigits == 10); }
    double Mantissa() const;
    double Value() const;
};

std::vector<LogTick> LogTicks(const LogRange& range);

// The label of a tick: one text, or a mantissa with a raised exponent between prefix and suffix.
struct LogLabel {
    std::wstring strText;
    std::wstring strExponent; // empty for one text
    std::wstring strPrefix;
    std::wstring strSuffix;
};
