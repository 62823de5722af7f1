#pragma once

#include "classlib/Exceptions.h"
#include "classlib/FloatingPoint.h"
#include "core/Module.h"
#include "core/RBaseEnt.h"
#include "include/cqplot.h"

#include <string>

// The edge of the library. Every exported function is one call of these: they find the chart, keep
// it alive, let no exception out and return the failure value instead.
//
//     int CQCALL CQreinitialize(int hChart)
//     {
//         return OnChart(hChart, 0, [](RBaseEnt& chart) { return chart.Reinitialize(); });
//     }
template <class Result, class Body> Result Guarded(Result failure, Body body)
{
    const CFullPrecision precision;
    try {
        return body();
    } catch (const CFileException& e) {
        SetLastError(e.nError);
        return failure;
    } catch (...) {
        return failure;
    }
}

template <class Result, class Body> Result OnChart(int hChart, Result failure, Body body)
{
    const Precision precision = Precision::Current();
    return Guarded(failure, [&]() -> Result {
        RBaseEnt* const chart = App().m_Charts.Find(hChart);
        if (!chart) {
            DebugOutput(50009);
            SetLastError(ERROR_INVALID_HANDLE);
            return failure;
        }
        chart->EnterWith(precision);
        const CWnd::CRunning running(*chart);
        return body(*chart);
    });
}

// Texts of the 8-bit forms. A null text stays null.
class CWideText {
public:
    explicit CWideText(const char* pszText);
    operator const wchar_t*() const { return m_bNull ? nullptr : m_text.c_str(); }

private:
    bool m_bNull;
    std::wstring m_text;
};

std::string ToNarrow(std::wstring_view text);
