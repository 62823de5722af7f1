/*
 * Sets up polar charts and Smith charts from computed or tabulated curves. The set-up functions
 * collect points curve after curve in one list, which a shared helper splits into Y and X arrays
 * for the chart; mode, start angle, scales and annotations follow. In polar charts x is an angle
 * in degrees and y a radius, while in Smith charts they are resistance and reactance. Wrappers
 * reuse a set-up function for a small size or add rings to it.
 */
#include "demo/Data.h"
#include "demo/Gallery.h"

namespace {

constexpr SIZE Size{640, 480}, Small{300, 200};

struct Point {
    double x, y;
};

// Curve by curve, each with the same number of points.
void SetCurves(int hChart, const std::vector<std::wstring>& names, const std::vector<Point>& points)
{
    // The list must hold the same number of points for each name, because no curve lengths are
    // passed on.
    std::vector<float> x, y;
    for (const Point& point : points) {
        x.push_back(float(point.x));
        y.push_back(float(point.y));
    }
    SetData(hChart, names, y);
    SetList(hChart, CQP_faXDATA, x);
    for (const unsigned missing : {CQP_dNULLDATAVALUE, CQP_dNULLDATAVALUEX}) SetNumber(hChart, missing, 1e30); // 0 is a value here
}

// What an antenna sends into each direction, in decibels below its strongest.
void Antenna(int hChart)
{
    SetTitles(hChart, L"Antenna Pattern", L"Gain in decibels");
    std::vector<Point> points;
    // Both curves have 181 points, and 360 degrees repeats 0 so that the outline closes.
    for (const double elements : {4.0, 9.0})
        for (int angle = 0; angle <= 360; angle += 2) {
            // Half the phase difference between neighbouring elements half a wavelength apart: 90
            // degrees times the sine of the angle.
            const double phase = std::acos(-1.0) * std::sin(angle * std::acos(-1.0) / 180) / 2;
            // The pattern of n equal elements is sin(n * phase) / (n * sin(phase)). At 0, 180 and
            // 360 degrees that is 0 / 0 up to rounding, so the limit 1 is used.
            const double field = std::abs(phase) < 1e-9 ? 1 : std::abs(std::sin(elements * phase) / (elements * std::sin(phase)));
            // The inner bound keeps the logarithm away from 0, the outer one cuts at the edge of
            // the scale. Four elements at 30 degrees have a phase of 45 degrees and a field of
            // about 0, which becomes -120 and then -40.
            points.push_back({double(angle), std::max(20 * std::log10(std::max(field, 1e-6)), -40.0)});
        }
    SetCurves(hChart, {L"4 elements", L"9 elements"}, points);
    Set(hChart, CQP_nYAXISSCALECONTROL, 3);
    // The scale matches the data: values are cut at -40, and the strongest direction is 0.
    SetNumber(hChart, CQP_dYAXISMANUALMIN, -40);
    SetNumber(hChart, CQP_dYAXISMANUALMAX, 0);
}

void Sample(int) {}

template <void (*SetUp)(int)> void InSmall(int hChart)
{
    // SetUp runs first, so its own settings cannot undo the font settings below.
    SetUp(hChart);
    Set(hChart, CQP_bFIXEDFONTSIZE, 1);
    Set(hChart, CQP_nFONTSIZE, 3);
}

void WindRose(int hChart)
{
    SetTitles(hChart, L"Wind at the Harbour", L"Share of the year by direction and force");
    std::vector<Point> points;
    // A row for each force in the order of the names, a column for each 45 degrees. Column 5, at
    // 225 degrees, holds 7, 7, 6 and 3, the largest sum.
    constexpr double kShares[][8] = {{4, 3, 2, 3, 5, 7, 8, 6}, {2, 2, 1, 2, 4, 7, 7, 4}, {1, 1, 0.5, 1, 2, 6, 5, 2}, {0, 0, 0, 0.2, 1, 3, 2, 0.5}};
    for (const auto& force : kShares)
        for (int n = 0; n < 8; ++n) points.push_back({45.0 * n, force[n]});
    SetCurves(hChart, {L"Light", L"Moderate", L"Fresh", L"Gale"}, points);
    Set(hChart, CQP_nPOLARMODE, 2);
    Set(hChart, CQP_nPOLARSTARTANGLE, 90);
    Set(hChart, CQP_bPOLARCLOCKWISE, 1);
    Set(hChart, CQP_szWIDESTVALUETEXT, L"Calm|4 %");
}

// Sales by month around the year, as filled areas.
void Areas(int hChart)
{
    SetTitles(hChart, L"Visitors of Two Gardens", L"Hundreds in each month");
    constexpr double kVisitors[][12] = {{3, 4, 9, 17, 26, 30, 31, 28, 20, 12, 5, 4}, {8, 8, 9, 10, 12, 11, 9, 10, 12, 11, 9, 14}};
    std::vector<Point> points;
    // Thirteen points for twelve months: n = 12 takes January again at 360 degrees, which closes
    // the area and keeps the index inside the row.
    for (const auto& garden : kVisitors)
        for (int n = 0; n <= 12; ++n) points.push_back({30.0 * n, garden[n % 12]});
    SetCurves(hChart, {L"Roses", L"Palm house"}, points);
    Set(hChart, CQP_nPLOTTINGMETHOD, 3);
    Set(hChart, CQP_nPOLARSTARTANGLE, 90);
    Set(hChart, CQP_bPOLARCLOCKWISE, 1);
    Set(hChart, CQP_bXAXISMANUALGRID, 1);
    SetNumber(hChart, CQP_dXAXISMANUALMINOR, 30);
    SetNumber(hChart, CQP_dXAXISMANUALMAJOR, 30);
    // names run against the clock, whichever way the degrees do
    SetTexts(hChart, CQP_szaPOINTLABELS, {L"January", L"December", L"November", L"October", L"September", L"August", L"July", L"June", L"May", L"April", L"March", L"February"});
}

void Compass(int hChart)
{
    SetTitles(hChart, L"Flight of a Gull", L"Kilometres from the nest");
    std::vector<Point> points;
    // An open path: it starts at 20 degrees and radius 2 and ends near 308 degrees and radius 20,
    // while the sines make it sway.
    for (int n = 0; n <= 40; ++n) points.push_back({20 + 7.5 * n + 12 * std::sin(n * 0.9), 2 + 0.4 * n + 2 * std::sin(n * 0.5)});
    SetCurves(hChart, {L"Gull"}, points);
    Set(hChart, CQP_nPLOTTINGMETHOD, 17);
    Set(hChart, CQP_nPOLARSTARTANGLE, 90);
    Set(hChart, CQP_bPOLARCLOCKWISE, 1);
    SetTexts(hChart, CQP_szaPOINTLABELS, {L"North", L"Northwest", L"West", L"Southwest", L"South", L"Southeast", L"East", L"Northeast"});
}

// Speed against the left radius scale, temperature against the right one; a ring marks the limit.
void TwoScales(int hChart)
{
    SetTitles(hChart, L"Bearing of a Turbine", L"Two radius scales");
    std::vector<Point> points;
    for (int n = 0; n <= 36; ++n) points.push_back({10.0 * n, 3 + std::cos(n * 0.52) + 0.3 * std::sin(n * 1.9)});
    // Temperature has to come second, because the right scale takes its one subset from the end of
    // the list.
    for (int n = 0; n <= 36; ++n) points.push_back({10.0 * n, 62 + 9 * std::sin(n * 0.35)});
    SetCurves(hChart, {L"Vibration, mm/s", L"Temperature, \u00B0C"}, points);
    Set(hChart, CQP_nRYSUBSETCOUNT, 1);
    Set(hChart, CQP_nPLOTTINGMETHOD, 0);
    Set(hChart, CQP_bSHOWANNOTATIONS, 1);
    // The ring is in the units of the left scale. Vibration just passes it, with about 4.3 at 240
    // degrees.
    SetList<double>(hChart, CQP_daHORZLINEANNOTATION, {4.2});
    SetList<int>(hChart, CQP_naHORZLINEANNOTATIONTYPE, {5});
    SetList<COLORREF>(hChart, CQP_dwaHORZLINEANNOTATIONCOLOR, {Color(200, 0, 0)});
    SetTexts(hChart, CQP_szaHORZLINEANNOTATIONTEXT, {L"Alarm"});
}

// A load measured from 1 to 3 GHz: resistance and reactance.
template <int nMode> void Smith(int hChart)
{
    SetTitles(hChart, L"Input Impedance", L"1 to 3 GHz");
    std::vector<Point> points;
    for (int n = 0; n <= 60; ++n) {
        // f runs from 1 to 3, and detuned is 0 at f = 2. There resistance peaks at 0.3 + 1.2 = 1.5
        // and reactance is 0.8; at f = 1 detuned is -6, which gives about 0.33 and -2.4.
        const double f = 1 + n / 30.0, detuned = 4 * (f / 2 - 2 / f);
        points.push_back({0.3 + 1.2 / (1 + detuned * detuned), detuned / 2 + 0.4 * f - 1.2 * detuned / (1 + detuned * detuned)});
    }
    SetCurves(hChart, {L"Load"}, points);
    Set(hChart, CQP_nPOLARMODE, nMode);
}

// The part of a wave that comes back is the distance from the centre: 1/3 makes a standing wave ratio of 2.
template <int nMode> void SmithRings(int hChart)
{
    Smith<nMode>(hChart);
    Set(hChart, CQP_bSHOWANNOTATIONS, 1);
    // The ratio is (1 + r) / (1 - r), so 0.5 gives 1.5 / 0.5 = 3. The lists below run in parallel
    // with this one and need an entry for each ring.
    SetList<double>(hChart, CQP_daHORZLINEANNOTATION, {1 / 3.0, 0.5});
    SetList<int>(hChart, CQP_naHORZLINEANNOTATIONTYPE, {5, 1});
    SetList<COLORREF>(hChart, CQP_dwaHORZLINEANNOTATIONCOLOR, {Color(0, 130, 60), Color(200, 0, 0)});
    SetTexts(hChart, CQP_szaHORZLINEANNOTATIONTEXT, {L"SWR 2", L"SWR 3"});
}

// Names ending in "mirrored" use mode 3 where their counterparts use mode 1, with the same data.
const Theme theme{
    {L"polar-sample", CQO_PGRAPH, Size, Sample},
    {L"polar-antenna", CQO_PGRAPH, Size, Antenna},
    {L"polar-antenna-small", CQO_PGRAPH, Small, InSmall<Antenna>},
    {L"polar-wind-rose", CQO_PGRAPH, Size, WindRose},
    {L"polar-wind-rose-small", CQO_PGRAPH, Small, InSmall<WindRose>},
    {L"polar-areas", CQO_PGRAPH, Size, Areas},
    {L"polar-areas-small", CQO_PGRAPH, Small, InSmall<Areas>},
    {L"polar-compass", CQO_PGRAPH, Size, Compass},
    {L"polar-compass-small", CQO_PGRAPH, Small, InSmall<Compass>},
    {L"polar-two-scales", CQO_PGRAPH, Size, TwoScales},
    {L"polar-two-scales-small", CQO_PGRAPH, Small, InSmall<TwoScales>},
    {L"polar-smith", CQO_PGRAPH, Size, Smith<1>},
    {L"polar-smith-small", CQO_PGRAPH, Small, InSmall<Smith<1>>},
    {L"polar-smith-mirrored", CQO_PGRAPH, Size, Smith<3>},
    {L"polar-smith-rings", CQO_PGRAPH, Size, SmithRings<1>},
    {L"polar-smith-rings-mirrored", CQO_PGRAPH, Size, SmithRings<3>},
};

} // namespace
