/*
 * Sets up scientific charts whose X values are real numbers or dates: curves with additional
 * scales, time axes with closed hours left out, contour maps and a mix of plotting methods. A base
 * function such as SetSensor, Battery or SetIsland supplies data and titles; variants call it
 * first and then add or replace single properties, so that order has to stay. The theme table
 * pairs these functions with a name and a size, and InSmall wraps many of them for the small
 * pictures.
 */
#include "demo/Data.h"
#include "demo/Gallery.h"

namespace {

constexpr SIZE Size{640, 420}, Small{300, 200};

// Texts that grow with the chart are tiny here.
template <void (*SetUp)(int)> void InSmall(int hChart)
{
    // SetUp comes first, so the font settings below are the last word on text size.
    SetUp(hChart);
    Set(hChart, CQP_bFIXEDFONTSIZE, 1);
    Set(hChart, CQP_nFONTSIZE, 3);
}

// Each subset has a Y value for each of the X values that they share.
void SetPairs(int hChart, const std::vector<std::wstring>& subsets, const std::vector<float>& x, const std::vector<float>& y)
{
    // y holds one subset after the other, so its length must be the number of subsets times the
    // length of x.
    SetData(hChart, subsets, y);
    std::vector<float> all;
    // The X list is repeated until each Y has a partner: Spectrum has 151 X values and two
    // subsets, which makes 302.
    for (std::size_t n = 0; n < subsets.size(); ++n) all.insert(all.end(), x.begin(), x.end());
    SetList(hChart, CQP_faXDATA, all);
}

// A loudspeaker from 20 Hz to 20 kHz
void Spectrum(int hChart)
{
    std::vector<float> x, y;
    for (const double bass : {35.0, 60.0})
        for (int n = 0; n <= 150; ++n) {
            // Fifty points to a decade, evenly spaced on a logarithmic axis: n = 0 gives 20, n =
            // 50 gives 200 and n = 150 gives 20000.
            const double hertz = 20 * std::pow(10, n / 50.0);
            // X is the same for both curves and is gathered in the first pass alone. Comparing
            // doubles works here because 35 is stored exactly.
            if (bass == 35) x.push_back(float(hertz));
            // 88 dB less a roll-off at both ends: where hertz equals bass the first term takes
            // away 10 * log10(2), about 3 dB, and the second does the same at 15000 Hz. The
            // comparison counts as 0 or 1, so the ripple of 1.5 dB begins above 200 Hz.
            y.push_back(float(88 - 10 * std::log10(1 + std::pow(bass / hertz, 4)) - 10 * std::log10(1 + std::pow(hertz / 15000, 6)) +
                              1.5 * std::sin(5 * std::log(hertz)) * (hertz > 200)));
        }
    SetTitles(hChart, L"Two Loudspeakers", L"Sound pressure at one metre");
    // The names follow the order of the bass values above: 35 Hz, then 60 Hz.
    SetPairs(hChart, {L"Floor stand", L"Bookshelf"}, x, y);
    Set(hChart, CQP_nXAXISLOGMODE, 2);
    Set(hChart, CQP_bLOGEXPONENTLABELS, 0);
    Set(hChart, CQP_szXAXISLABEL, L"Hertz");
    Set(hChart, CQP_szYAXISLABEL, L"Decibels");
}

void SpectrumInPowers(int hChart)
{
    Spectrum(hChart);
    Set(hChart, CQP_bLOGEXPONENTLABELS, 1);
}

// Resistance of a sensor against its temperature
void SetSensor(int hChart)
{
    std::vector<float> x, y;
    for (int n = 0; n < 60; ++n) {
        x.push_back(float(250 + n * 2));
        // The usual beta formula for a thermistor: 10 kiloohms at 298.15 K, which is 25 degrees
        // Celsius. It gives about 128 at 250 K and 0.8 at 368 K, the last point.
        y.push_back(float(10 * std::exp(3950 * (1 / (250.0 + n * 2) - 1 / 298.15))));
    }
    SetTitles(hChart, L"Temperature Sensor", L"Resistance against temperature");
    SetPairs(hChart, {L"10 k sensor"}, x, y);
    Set(hChart, CQP_szXAXISLABEL, L"Kelvin");
    Set(hChart, CQP_szYAXISLABEL, L"Kiloohms");
    Set(hChart, CQP_nXAXISSCALECONTROL, 3);
    // The added temperature scales are worked out from these same limits, 250 and 370. Change them
    // together, or the scales no longer agree with the curve.
    SetNumber(hChart, CQP_dXAXISMANUALMIN, 250);
    SetNumber(hChart, CQP_dXAXISMANUALMAX, 370);
}

// Sends one additional scale under nId, as number nNumber on that side. The scale is described by
// its two ends, so it must relate to the main axis in a straight line; fMin may be above fMax for
// a falling scale.
void AddScale(int hChart, unsigned nId, int nNumber, const wchar_t* pszTitle, float fMin, float fMax, bool bLog = false)
{
    CQEXTRAXAXIS axis{sizeof axis, fMin, fMax, L"", 0, 0, L"", 0, 0, 0, bLog, 1};
    // copy writes no terminating null. The title ends at the zeros with which the empty literal
    // filled the array.
    std::wstring(pszTitle).copy(axis.szTitle, 129);
    Set(hChart, CQP_nWORKINGAXIS, nNumber);
    CQvsetW(hChart, nId, &axis, 1);
    // Back to axis 0, so that properties set by the callers afterwards do not land on the added
    // scale's number.
    Set(hChart, CQP_nWORKINGAXIS, 0);
}

void TwoTemperatures(int hChart)
{
    SetSensor(hChart);
    // The same ends in Celsius: -23.15 and 96.85.
    AddScale(hChart, CQP_structEXTRAXAXIS, 0, L"Celsius", 250 - 273.15f, 370 - 273.15f);
}

void FourTemperatures(int hChart)
{
    TwoTemperatures(hChart);
    // Number 1 sits beside the Celsius scale, number 0. The ends are -9.67 and 206.33 degrees
    // Fahrenheit.
    AddScale(hChart, CQP_structEXTRAXAXIS, 1, L"Fahrenheit", (250 - 273.15f) * 1.8f + 32, (370 - 273.15f) * 1.8f + 32);
    // This property counts its own scales, so the number starts at 0 again. Rankine runs from 450
    // to 666.
    AddScale(hChart, CQP_structEXTRATXAXIS, 0, L"Rankine", 250 * 1.8f, 370 * 1.8f);
}

void Upright(int hChart)
{
    FourTemperatures(hChart);
    Set(hChart, CQP_nPOINTLABELORIENTATION, 1);
    Set(hChart, CQP_bTXAXISSHOW, 1);
    Set(hChart, CQP_szTXAXISTITLE, L"Kelvin again");
}

// Upright labels with two scales instead of four; the theme uses this one in the small size alone,
// as it does TwoSwapped.
void TwoUpright(int hChart)
{
    TwoTemperatures(hChart);
    Set(hChart, CQP_nPOINTLABELORIENTATION, 1);
}

void TwoSwapped(int hChart)
{
    TwoTemperatures(hChart);
    Set(hChart, CQP_bSWAPXAXISSIDES, 1);
}

void SwappedSides(int hChart)
{
    FourTemperatures(hChart);
    Set(hChart, CQP_bSWAPXAXISSIDES, 1);
}

// The longer it runs, the less is left
void Battery(int hChart)
{
    std::vector<float> x, y;
    for (const double load : {1.0, 1.6})
        for (int n = 0; n <= 60; ++n) {
            // Limited to 1, an empty battery. With a load of 1.6 that is reached between n = 37
            // and n = 38, so the curve stays flat from 380 minutes on.
            const double used = std::min(n / 60.0 * load, 1.0);
            if (load == 1) x.push_back(float(n * 10));
            // The straight term falls slowly, and the 20th power adds the sudden drop at the end:
            // it takes about 0.04 V at 90 percent used and 0.35 V at 100, which leaves 3.25 V.
            y.push_back(float(4.15 - 0.55 * used - 0.35 * std::pow(used, 20)));
        }
    SetTitles(hChart, L"A Battery", L"Voltage while it runs");
    SetPairs(hChart, {L"Reading", L"Playing"}, x, y);
    Set(hChart, CQP_szXAXISLABEL, L"Minutes");
    Set(hChart, CQP_szYAXISLABEL, L"Volts");
    Set(hChart, CQP_nXAXISSCALECONTROL, 3);
    SetNumber(hChart, CQP_dXAXISMANUALMIN, 0);
    SetNumber(hChart, CQP_dXAXISMANUALMAX, 600);
    // A falling scale, 100 at 0 minutes and 0 at 600. It fits the load of 1, where 300 minutes
    // leave 50 percent, but not the curve for playing.
    AddScale(hChart, CQP_structEXTRAXAXIS, 0, L"Charge left when reading, percent", 100, 0);
}

void BatteryUpright(int hChart)
{
    Battery(hChart);
    Set(hChart, CQP_nPOINTLABELORIENTATION, 1);
    Set(hChart, CQP_nLEGENDSTYLE, 1);
}

// Each battery above its own part of the scale, with its legend
void BatteryBands(int hChart)
{
    Battery(hChart);
    // Ten hours are the 600 minutes of the main axis.
    AddScale(hChart, CQP_structEXTRATXAXIS, 0, L"Hours", 0, 10);
    // One subset for each of two axes. The type is spelled out because the template cannot deduce
    // it from a braced list.
    SetList<int>(hChart, CQP_naSUBSETSPERAXIS, {1, 1});
    Set(hChart, CQP_nMULTIAXESSTYLE, 1);
    Set(hChart, CQP_nLEGENDARRANGEMENT, 3);
}

void BatterySwapped(int hChart)
{
    Battery(hChart);
    Set(hChart, CQP_bTXAXISSHOW, 1);
    Set(hChart, CQP_szTXAXISTITLE, L"Minutes of the same charge");
    Set(hChart, CQP_bSWAPXAXISSIDES, 1);
    Set(hChart, CQP_nLEGENDSTYLE, 1);
}

// ---- dates

double Day(int nYear, int nMonth, int nDay)
{
    // The year counts from 1900 as in the C library's tm, but the month goes in as 1 to 12.
    CQDATETIME date{nMonth, nDay, nYear - 1900, 0, 0, 0, 0, 0, 0};
    double serial = 0;
    // The result counts days, so callers add fractions for the time: 0.5 is noon.
    CQcreateserialdate(&serial, &date, 1);
    return serial;
}

void SetReadings(int hChart, const wchar_t* pszSpan, double dFrom, double dTo)
{
    CScatter scatter;
    std::vector<double> dates;
    std::vector<float> values;
    for (int n = 0; n < 200; ++n) {
        // Dividing by 199, not 200, puts the last of the 200 points on dTo itself.
        dates.push_back(dFrom + (dTo - dFrom) * n / 199);
        values.push_back(float(20 + 6 * std::sin(n / 30.0) + scatter.Next()));
    }
    SetTitles(hChart, L"Readings", pszSpan);
    SetData(hChart, {L"Sensor"}, values);
    // Dates go in as doubles. A second is about 0.0000116 of a day, far finer than a float can
    // hold beside a day count of five digits.
    Set(hChart, CQP_bUSEDOUBLEXDATA, 1);
    SetList(hChart, CQP_daXDATA, dates);
    Set(hChart, CQP_nDATETIMEMODE, 1);
}

void Year(int hChart) { SetReadings(hChart, L"A year", Day(2024, 1, 1), Day(2024, 12, 31)); }
void OneDay(int hChart) { SetReadings(hChart, L"A day", Day(2024, 5, 6), Day(2024, 5, 7)); }
void DayAbove(int hChart)
{
    OneDay(hChart);
    Set(hChart, CQP_bSWAPXAXISSIDES, 1);
    Set(hChart, CQP_szXAXISLABEL, L"Time");
}
// One second from noon on, with about 5 milliseconds between readings.
void OneSecond(int hChart) { SetReadings(hChart, L"A second", Day(2024, 5, 6) + 0.5, Day(2024, 5, 6) + 0.5 + 1 / 86400.0); }
// 990 years, so neighbouring readings are about five years apart.
void Centuries(int hChart) { SetReadings(hChart, L"Centuries", Day(1910, 1, 1), Day(2900, 1, 1)); }

// Takes hours of the day and stores them as parts of a day: 9.5 becomes 0.3958 and 16 becomes
// 0.6667. It also turns on the date axis, which its callers therefore do not do themselves.
void SetBusinessHours(int hChart, double dFrom, double dTo)
{
    Set(hChart, CQP_nDATETIMEMODE, 1);
    Set(hChart, CQP_bBUSINESSHOURS, 1);
    SetNumber(hChart, CQP_dBUSINESSSTART, dFrom / 24);
    SetNumber(hChart, CQP_dBUSINESSEND, dTo / 24);
}

// Weekdays from 9:30 to 16:00, as many values on each
template <int nDays, int nPerDay = 78> void TradingHours(int hChart)
{
    CScatter scatter;
    std::vector<double> dates;
    std::vector<float> prices;
    float price = 100;
    for (int n = 0; n < nDays * nPerDay; ++n) {
        const int day = n / nPerDay;
        // 1 July 2024 is a Monday, and each five trading days move on by a week: day 7 gives 7 + 2
        // = 9, Wednesday 10 July. With 78 values a day they are 5 minutes apart, from 9:30 to
        // 15:55; the closing time itself has no value.
        dates.push_back(Day(2024, 7, 1) + day / 5 * 7 + day % 5 + (9.5 + 6.5 * (n % nPerDay) / nPerDay) / 24);
        // A running sum. Dividing by the root of nPerDay keeps the spread of a day alike for
        // independent steps, whether it has 78 values (factor 0.40) or 4 (factor 1.75).
        prices.push_back(price += float(3.5 / std::sqrt(nPerDay) * scatter.Next()));
    }
    SetTitles(hChart, L"Price", L"Trading hours only");
    SetData(hChart, {L"Price"}, prices);
    Set(hChart, CQP_bUSEDOUBLEXDATA, 1);
    SetList(hChart, CQP_daXDATA, dates);
    SetBusinessHours(hChart, 9.5, 16);
}

void SecondWeek(int hChart)
{
    TradingHours<20>(hChart);
    Set(hChart, CQP_nZOOMMODE, 1);
    Set(hChart, CQP_bZOOMED, 1);
    // From Monday to Saturday, both at midnight, which takes in the five trading days of 8 to 12
    // July, values 390 to 779.
    SetNumber(hChart, CQP_dZOOMMINX, Day(2024, 7, 8));
    SetNumber(hChart, CQP_dZOOMMAXX, Day(2024, 7, 13));
}

// A counter at a door, with alarms at night that are left out as the lines and callouts there are
void OpenShop(int hChart)
{
    const double monday = Day(2024, 7, 1);
    std::vector<double> dates;
    std::vector<float> visitors;
    for (int n = 0; n < 7 * 24; ++n) {
        const int hour = n % 24, day = n / 24;
        dates.push_back(monday + n / 24.0);
        // Closed hours and the weekend get jumps up to 200, far above the 62 that an open hour can
        // reach, so they would stand out if drawn. Open hours rise from 9 to a peak at 13 and fall
        // again until 17.
        visitors.push_back(float(hour < 9 || hour > 17 || day > 4 ? n % 5 * 50 : 30 + 3 * day + 20 * std::sin((hour - 9) / 8.0 * 3.14159)));
    }
    SetTitles(hChart, L"Visitors", L"Open from 9 to 17");
    SetData(hChart, {L"Visitors"}, visitors);
    Set(hChart, CQP_bUSEDOUBLEXDATA, 1);
    SetList(hChart, CQP_daXDATA, dates);
    SetBusinessHours(hChart, 9, 17);
    Set(hChart, CQP_nPLOTTINGMETHOD, 1);
    Set(hChart, CQP_bSHOWVERTLINEANNOTATIONS, 1);
    // Tuesday noon is open; Wednesday at 21:36 and Saturday noon are closed.
    SetList<double>(hChart, CQP_daVERTLINEANNOTATION, {monday + 1.5, monday + 2.9, monday + 5.5});
    Set(hChart, CQP_bSHOWGRAPHANNOTATIONS, 1);
    // Thursday at 13:00, where the curve has its value 30 + 9 + 20 = 59, and the same evening at
    // 21:36, when the shop is closed.
    SetList<double>(hChart, CQP_daGRAPHANNOTATIONX, {monday + 3 + 13 / 24.0, monday + 3.9});
    SetList<double>(hChart, CQP_daGRAPHANNOTATIONY, {59, 59});
    SetList<int>(hChart, CQP_naGRAPHANNOTATIONTYPE, {187, 187});
    SetTexts(hChart, CQP_szaGRAPHANNOTATIONTEXT, {L"Sale", L"Alarm"});
}

void UprightDates(int hChart)
{
    // Thirteen values a day, one each half hour, for four weeks.
    TradingHours<20, 13>(hChart);
    Set(hChart, CQP_nPOINTLABELORIENTATION, 1);
    Set(hChart, CQP_nYAXISSTYLE, 3);
}

// ---- height maps

void SetIsland(int hChart)
{
    constexpr int nRows = 40, nColumns = 50;
    std::vector<float> x, y, z;
    for (int row = 0; row < nRows; ++row)
        for (int column = 0; column < nColumns; ++column) {
            const double east = column * 0.1, north = row * 0.1;
            // A bell-shaped hill around (e, n). width divides the squared distance, so 0.8 means
            // that the height falls to about 37 percent after 0.89 km.
            const auto hill = [&](double e, double n, double height, double width) { return height * std::exp(-((east - e) * (east - e) + (north - n) * (north - n)) / width); };
            x.push_back(float(east));
            y.push_back(float(north));
            z.push_back(float(hill(1.5, 2.4, 780, 0.8) + hill(3.4, 1.4, 610, 0.9) + hill(3.2, 3.0, 320, 0.5)));
        }
    SetTitles(hChart, L"An Island", L"Metres above the sea");
    // Each row is a subset without a name. X, Y and Z are three lists of 2000 values in the same
    // order, row by row.
    SetData(hChart, std::vector<std::wstring>(nRows), y);
    SetList(hChart, CQP_faXDATA, x);
    SetList(hChart, CQP_faZDATA, z);
    Set(hChart, CQP_szXAXISLABEL, L"Kilometres east");
    Set(hChart, CQP_szYAXISLABEL, L"Kilometres north");
    Set(hChart, CQP_bALLOWCONTOURLINES, 1);
    Set(hChart, CQP_bALLOWCONTOURCOLORS, 1);
    for (const unsigned control : {CQP_nXAXISSCALECONTROL, CQP_nYAXISSCALECONTROL}) Set(hChart, control, 3);
    // The limits are the last grid places, 49 * 0.1 and 39 * 0.1, so the map fills the plot. They
    // depend on nColumns and nRows.
    SetNumber(hChart, CQP_dXAXISMANUALMIN, 0);
    SetNumber(hChart, CQP_dXAXISMANUALMAX, 4.9);
    SetNumber(hChart, CQP_dYAXISMANUALMIN, 0);
    SetNumber(hChart, CQP_dYAXISMANUALMAX, 3.9);
    SetList<COLORREF>(hChart, CQP_dwaSUBSETCOLORS, {Color(70, 130, 180), Color(60, 145, 90), Color(120, 180, 90), Color(190, 210, 110), Color(230, 215, 120), Color(225, 180, 95),
                                                    Color(205, 140, 80), Color(175, 105, 70), Color(150, 80, 60), Color(200, 190, 185), Color(235, 235, 235), Color(255, 255, 255)});
}

void ContourLines(int hChart)
{
    SetIsland(hChart);
    Set(hChart, CQP_nPLOTTINGMETHOD, 23);
    Set(hChart, CQP_bINCLUDEDATALABELS, 1);
    Set(hChart, CQP_bSHOWLEGEND, 0);
}

void ContourColors(int hChart)
{
    SetIsland(hChart);
    Set(hChart, CQP_nPLOTTINGMETHOD, 24);
}

void ContourBar(int hChart)
{
    ContourColors(hChart);
    Set(hChart, CQP_bLEGENDCONTOURBAR, 1);
    Set(hChart, CQP_nLEGENDSTYLE, 3);
}

void ContourBeside(int hChart)
{
    ContourColors(hChart);
    Set(hChart, CQP_nLEGENDARRANGEMENT, 5);
}

void ContourBarBelow(int hChart)
{
    ContourColors(hChart);
    Set(hChart, CQP_bLEGENDCONTOURBAR, 1);
    Set(hChart, CQP_nLEGENDSTYLE, 1);
    // The main axis ends at 4.9 km, which is about 3.05 miles.
    AddScale(hChart, CQP_structEXTRAXAXIS, 0, L"Miles east", 0, 4.9f / 1.609f);
}

// ---- several methods in one picture

void Mixed(int hChart)
{
    std::vector<float> x, y;
    for (int kind = 0; kind < 3; ++kind)
        for (int n = 0; n < 24; ++n) {
            if (!kind) x.push_back(float(n + 1));
            // Sunrise at n = 6, the peak at n = 12 and sunset at n = 18; the negative half of the
            // wave is cut to 0.
            const double sun = std::max(std::sin((n - 6) / 12.0 * 3.14159), 0.0);
            // The sun reaches 6. Use has a base of 1, a bump around n = 19 and a small sawtooth.
            // The battery swings between 1 and 6, highest at n = 15. X is n + 1, so these hours
            // appear one later.
            y.push_back(float(kind == 0 ? 6 * sun : kind == 1 ? 1 + 1.5 * std::exp(-(n - 19) * (n - 19) / 6.0) + 0.3 * (n % 3) : 3.5 + 2.5 * std::sin((n - 9) / 12.0 * 3.14159)));
        }
    SetTitles(hChart, L"A House with Solar Panels", L"Kilowatts, hour by hour");
    SetPairs(hChart, {L"Sun", L"Use", L"Battery"}, x, y);
    SetNumber(hChart, CQP_dNULLDATAVALUE, -1); // a night without sun is no missing value
    // One method for each subset, in the order of the names above.
    SetList<int>(hChart, CQP_naSUBSETPLOTTINGMETHODS, {3, 1, 0});
    Set(hChart, CQP_szXAXISLABEL, L"Hour");
}

// The longer trading spans take fewer values a day: 65 days of 13 make 845 points, 260 days of 4
// make 1040, while 78 a day would make 20280 for the year.
const Theme theme{
    {L"scientific-spectrum", CQO_SGRAPH, Size, Spectrum},
    {L"scientific-spectrum-powers", CQO_SGRAPH, Size, SpectrumInPowers},
    {L"scientific-spectrum-small", CQO_SGRAPH, Small, InSmall<Spectrum>},
    {L"scientific-spectrum-powers-small", CQO_SGRAPH, Small, InSmall<SpectrumInPowers>},
    {L"scientific-two-scales", CQO_SGRAPH, Size, TwoTemperatures},
    {L"scientific-two-scales-small", CQO_SGRAPH, Small, InSmall<TwoTemperatures>},
    {L"scientific-four-scales", CQO_SGRAPH, {640, 560}, FourTemperatures},
    {L"scientific-upright-labels", CQO_SGRAPH, {640, 640}, Upright},
    {L"scientific-swapped-sides", CQO_SGRAPH, {640, 560}, SwappedSides},
    {L"scientific-upright-labels-small", CQO_SGRAPH, Small, InSmall<TwoUpright>},
    {L"scientific-swapped-sides-small", CQO_SGRAPH, Small, InSmall<TwoSwapped>},
    {L"scientific-year", CQO_SGRAPH, Size, Year},
    {L"scientific-year-small", CQO_SGRAPH, Small, InSmall<Year>},
    {L"scientific-day", CQO_SGRAPH, Size, OneDay},
    {L"scientific-day-above", CQO_SGRAPH, Size, DayAbove},
    {L"scientific-day-small", CQO_SGRAPH, Small, InSmall<OneDay>},
    {L"scientific-second", CQO_SGRAPH, Size, OneSecond},
    {L"scientific-second-small", CQO_SGRAPH, Small, InSmall<OneSecond>},
    {L"scientific-centuries", CQO_SGRAPH, Size, Centuries},
    {L"scientific-trading-day", CQO_SGRAPH, Size, TradingHours<1>},
    {L"scientific-trading-day-small", CQO_SGRAPH, Small, InSmall<TradingHours<1>>},
    {L"scientific-trading-week", CQO_SGRAPH, Size, TradingHours<5>},
    {L"scientific-trading-week-small", CQO_SGRAPH, Small, InSmall<TradingHours<5>>},
    {L"scientific-trading-fortnight", CQO_SGRAPH, Size, TradingHours<10>},
    {L"scientific-trading-fortnight-small", CQO_SGRAPH, Small, InSmall<TradingHours<10>>},
    {L"scientific-trading-quarter", CQO_SGRAPH, Size, TradingHours<65, 13>},
    {L"scientific-trading-quarter-small", CQO_SGRAPH, Small, InSmall<TradingHours<65, 13>>},
    {L"scientific-trading-year", CQO_SGRAPH, Size, TradingHours<260, 4>},
    {L"scientific-trading-year-small", CQO_SGRAPH, Small, InSmall<TradingHours<260, 4>>},
    {L"scientific-trading-second-week", CQO_SGRAPH, Size, SecondWeek},
    {L"scientific-trading-second-week-small", CQO_SGRAPH, Small, InSmall<SecondWeek>},
    {L"scientific-open-hours", CQO_SGRAPH, Size, OpenShop},
    {L"scientific-upright-dates", CQO_SGRAPH, Size, UprightDates},
    {L"scientific-contour-lines", CQO_SGRAPH, Size, ContourLines},
    {L"scientific-contour-lines-small", CQO_SGRAPH, Small, InSmall<ContourLines>},
    {L"scientific-contour-colors", CQO_SGRAPH, Size, ContourColors},
    {L"scientific-contour-colors-small", CQO_SGRAPH, Small, InSmall<ContourColors>},
    {L"scientific-contour-bar", CQO_SGRAPH, Size, ContourBar},
    {L"scientific-contour-bar-small", CQO_SGRAPH, Small, InSmall<ContourBar>},
    {L"scientific-contour-legend-beside", CQO_SGRAPH, Size, ContourBeside},
    {L"scientific-contour-legend-beside-small", CQO_SGRAPH, Small, InSmall<ContourBeside>},
    {L"scientific-contour-bar-below", CQO_SGRAPH, Size, ContourBarBelow},
    {L"scientific-contour-bar-below-small", CQO_SGRAPH, Small, InSmall<ContourBarBelow>},
    {L"scientific-falling-scale", CQO_SGRAPH, Size, Battery},
    {L"scientific-falling-scale-small", CQO_SGRAPH, Small, InSmall<Battery>},
    {L"scientific-legend-beyond-upright", CQO_SGRAPH, Size, BatteryUpright},
    {L"scientific-legend-beyond-upright-small", CQO_SGRAPH, Small, InSmall<BatteryUpright>},
    {L"scientific-legend-beyond-swapped", CQO_SGRAPH, Size, BatterySwapped},
    {L"scientific-legend-beyond-swapped-small", CQO_SGRAPH, Small, InSmall<BatterySwapped>},
    {L"scientific-legends-of-bands", CQO_SGRAPH, Size, BatteryBands},
    {L"scientific-mixed", CQO_SGRAPH, Size, Mixed},
    {L"scientific-mixed-small", CQO_SGRAPH, Small, InSmall<Mixed>},
};

} // namespace
