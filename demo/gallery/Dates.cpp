/*
 * Fills price charts whose horizontal axis is time, from two weeks of days to single minutes.
 * Prices come from a random walk, and the dates are either computed here and handed over as
 * doubles or left to the graph, which then gets a start and a step. The table at the end pairs a
 * name, chart kind and size with a set-up function; template arguments give variants of one
 * function.
 */
#include "demo/Data.h"
#include "demo/Gallery.h"

namespace {

constexpr SIZE Size{640, 320};

double SerialDate(int nYear, int nMonth, int nDay, int nHour = 0, int nMinute = 0)
{
    // The year goes in as an offset from 1900, so 2024 is passed as 124.
    CQDATETIME date{nMonth, nDay, nYear - 1900, nHour, nMinute, 0, 0, 0, 0};
    double dDate = 0;
    CQcreateserialdate(&dDate, &date, 1);
    return dDate;
}

void SetPrices(int hChart, const wchar_t* pszSpan, std::size_t nPrices, int nStep)
{
    CScatter scatter;
    std::vector<float> prices;
    double price = 100;
    // The walk steps before it stores, so 100 itself is not in the data. The 0.05 makes prices
    // drift upwards, by 200 over 4000 points.
    for (std::size_t n = 0; n < nPrices; ++n) prices.push_back(float(price += 1.5 * scatter.Next() + 0.05));
    SetTitles(hChart, L"Price", pszSpan);
    SetData(hChart, {L"Price"}, prices);
    Set(hChart, CQP_nDATETIMEMODE, 1);
    Set(hChart, CQP_nAUTODATESTEP, nStep);
}

void SetPrices(int hChart, const wchar_t* pszSpan, const std::vector<double>& dates, int nStep)
{
    // Taking the count from the dates gives one price to each date.
    SetPrices(hChart, pszSpan, dates.size(), nStep);
    Set(hChart, CQP_bUSEDOUBLEXDATA, 1);
    SetList(hChart, CQP_daXDATA, dates);
}

// Weekdays from Monday, 1 July 2024
template <int nDays> void TradingDays(int hChart)
{
    std::vector<double> dates;
    // Whole numbers are days here. Five indices advance a calendar week: n = 7 gives 7 + 2 = 9
    // days, Wednesday 10 July.
    for (int n = 0; n < nDays; ++n) dates.push_back(SerialDate(2024, 7, 1) + n / 5 * 7 + n % 5);
    SetPrices(hChart, nDays > 500 ? L"Many years of trading days" : nDays > 30 ? L"A quarter of trading days" : L"Two weeks of trading days", dates, -1);
}

void Months(int hChart)
{
    std::vector<double> dates;
    // Months differ in length, so dates are built from the calendar: n = 14 gives March 2020.
    for (int n = 0; n < 60; ++n) dates.push_back(SerialDate(2019 + n / 12, n % 12 + 1, 1));
    SetPrices(hChart, L"Five years of months", dates, -3);
}

// Every five minutes from 9:30 to 16:00; nLabelMode as CQP_nDATEAXISLABELMODE
template <int nDays, int nLabelMode> void TradingHours(int hChart)
{
    constexpr int nPerDay = 78;
    std::vector<double> dates;
    for (int n = 0; n < nDays * nPerDay; ++n) {
        // Index 77 gives 955 minutes, 15:55; index 78 starts the next day at 9:30.
        const int minute = 9 * 60 + 30 + n % nPerDay * 5;
        dates.push_back(SerialDate(2024, 7, 1 + n / nPerDay, minute / 60, minute % 60));
    }
    SetPrices(hChart, nDays > 1 ? L"Three trading days" : L"A trading day", dates, 5);
    Set(hChart, CQP_nAUTODATESPERDAY, nPerDay);
    // A time of day as a fraction of a day, 570 / 1440 or about 0.396.
    SetNumber(hChart, CQP_dBUSINESSSTART, (9 * 60 + 30) / 1440.0);
    Set(hChart, CQP_nDATEAXISLABELMODE, nLabelMode);
}

// The graph makes the dates itself: a price every nStep minutes from 9:30 on, seven hours a day.
template <int nStep, int nDays> void OwnDates(int hChart)
{
    // Integer division, so nStep should divide 420: 30 gives 14 prices a day.
    constexpr int nPerDay = 7 * 60 / nStep;
    SetPrices(hChart, L"Dates made by the graph", nDays * nPerDay, nStep);
    Set(hChart, CQP_nAUTODATESPERDAY, nPerDay);
    Set(hChart, CQP_bAUTODATESKIPWEEKENDS, 1);
    SetNumber(hChart, CQP_dBUSINESSSTART, SerialDate(2024, 7, 1, 9, 30));
}

template <void (*SetUp)(int)> void Upright(int hChart)
{
    SetUp(hChart);
    Set(hChart, CQP_nPOINTLABELORIENTATION, 1);
}

const Theme theme{
    {L"dates-days", CQO_GRAPH, Size, TradingDays<10>},         {L"dates-quarter", CQO_GRAPH, Size, TradingDays<65>},
    {L"dates-years", CQO_GRAPH, Size, TradingDays<4000>},      {L"dates-months", CQO_GRAPH, Size, Months},
    {L"dates-hours", CQO_GRAPH, Size, TradingHours<1, 0>},     {L"dates-three-days", CQO_GRAPH, Size, TradingHours<3, 0>},
    {L"dates-two-rows", CQO_GRAPH, Size, TradingHours<3, 2>},
    {L"dates-own", CQO_GRAPH, Size, OwnDates<30, 2>},
    {L"dates-own-minutes", CQO_GRAPH, Size, OwnDates<1, 1>},
    {L"dates-upright-days", CQO_GRAPH, Size, Upright<TradingDays<10>>},
    {L"dates-upright-hours", CQO_GRAPH, Size, Upright<OwnDates<30, 2>>},
    {L"dates-upright-months", CQO_GRAPH, Size, Upright<Months>},
};

} // namespace
