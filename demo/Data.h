#pragma once

#include "demo/Settings.h"

#include <cmath>

// What several gallery charts show.

inline void SetTitles(int hChart, const wchar_t* pszMain, const wchar_t* pszSub)
{
    Set(hChart, CQP_szMAINTITLE, pszMain);
    Set(hChart, CQP_szSUBTITLE, pszSub);
    Set(hChart, CQP_szXAXISLABEL, L""); // new charts have sample titles at their axes
    Set(hChart, CQP_szYAXISLABEL, L"");
}

inline void SetData(int hChart, const std::vector<std::wstring>& subsets, const std::vector<float>& values)
{
    CQGLOBALSETTINGS settings{}; // the properties take 1,000 values only
    CQgetglobal(hChart, &settings);
    settings.nSubsets = int(subsets.size());
    settings.nPoints = int(values.size() / subsets.size());
    CQsetglobal(hChart, &settings);
    SetTexts(hChart, CQP_szaSUBSETLABELS, subsets);
    SetList(hChart, CQP_faYDATA, values);
}

// Rain of three towns, month by month.
inline void SetRainfall(int hChart)
{
    SetTitles(hChart, L"Monthly Rainfall", L"1991 - 2020");
    SetData(hChart, {L"Bergen", L"Porto", L"Vienna"},
            {220, 175, 190, 115, 105, 130, 155, 195, 240, 260, 255, 280, // Bergen
             158, 113, 99,  114, 91,  40,  20,  33,  72,  158, 172, 181, // Porto
             38,  40,  51,  45,  69,  70,  70,  72,  61,  38,  49,  48});
    SetTexts(hChart, CQP_szaPOINTLABELS, {L"Jan", L"Feb", L"Mar", L"Apr", L"May", L"Jun", L"Jul", L"Aug", L"Sep", L"Oct", L"Nov", L"Dec"});
    Set(hChart, CQP_szYAXISLABEL, L"Millimetres");
}

// A point for each day but weekends, from Monday, 1 July 2024
inline void SetWorkingDays(int hChart, int nDays)
{
    CQDATETIME date{7, 1, 124, 0, 0, 0, 0, 0, 0};
    double first = 0;
    CQcreateserialdate(&first, &date, 1);
    std::vector<double> dates;
    for (int n = 0; n < nDays; ++n) dates.push_back(first + n / 5 * 7 + n % 5);
    Set(hChart, CQP_bUSEDOUBLEXDATA, 1);
    SetList(hChart, CQP_daXDATA, dates);
    Set(hChart, CQP_nDATETIMEMODE, 1);
    Set(hChart, CQP_nAUTODATESTEP, -1);
}

// The same scatter in every run and on every machine, between -1 and 1.
class CScatter {
public:
    double Next()
    {
        m_nState = m_nState * 1664525u + 1013904223u;
        return double(m_nState >> 8) / double(1 << 23) - 1;
    }

private:
    unsigned m_nState = 7;
};
