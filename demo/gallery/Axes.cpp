/*
 * Builds charts that show what the axes can do: logarithmic and fractional scales, label styles,
 * right and inverted axes, and several axes in one chart. Many setup functions call another one
 * first and then change a few properties, so their own settings must come after that call.
 * Properties of a single axis act on the one chosen with CQP_nWORKINGAXIS, and functions that
 * choose one go back to axis 0 at the end. The Theme at the end enters them all in the gallery,
 * some at a small size through InSmall.
 */
#include "demo/Data.h"
#include "demo/Gallery.h"

namespace {

constexpr SIZE Size{640, 420}, Small{300, 200};

void Logarithmic(int hChart)
{
    std::vector<float> values;
    // Both curves start at 3 and rise by a fixed factor, which makes them straight on a
    // logarithmic scale. The first gains 0.42 * 1.2 / 1.4 = 0.36 powers of ten at each step, the
    // second 0.51.
    for (const double dDays : {1.2, 1.7})
        for (int i = 0; i < 12; ++i) values.push_back(float(3 * std::pow(10, i * 0.42 * dDays / 1.4)));
    SetTitles(hChart, L"Spread of a Message", L"Readers, hour by hour");
    SetData(hChart, {L"Plain", L"With a picture"}, values);
    Set(hChart, CQP_nYAXISLOGMODE, 2);
    Set(hChart, CQP_bLOGEXPONENTLABELS, 0);
    Set(hChart, CQP_szYAXISLABEL, L"Readers");
}

void LogarithmicTable(int hChart)
{
    Logarithmic(hChart);
    Set(hChart, CQP_nGRAPHPLUSTABLE, 2);
    Set(hChart, CQP_nNUMERICPRECISION, 0);
}

void PowersOfTen(int hChart)
{
    Logarithmic(hChart);
    // Logarithmic has set this to 0, so it can only be turned on after that call.
    Set(hChart, CQP_bLOGEXPONENTLABELS, 1);
}

void Fractions(int hChart)
{
    SetTitles(hChart, L"Plywood Sheets", L"Thickness after sanding");
    // All of these are whole sixteenths or simpler: 0.375 is 3/8, 0.3125 is 5/16 and 0.5625 is
    // 9/16.
    SetData(hChart, {L"Inches"}, {0.375f, 0.5f, 0.3125f, 0.4375f, 0.25f, 0.5f, 0.625f, 0.5625f});
    Set(hChart, CQP_nYAXISFRACTIONS, 1);
    Set(hChart, CQP_nPLOTTINGMETHOD, 1);
}

void Masked(int hChart)
{
    SetTitles(hChart, L"Harbour Dues", L"Labels with currency and thousands separators");
    SetData(hChart, {L"Dues"}, {12400, 15100, 9800, 17250, 21900, 20400});
    Set(hChart, CQP_szYAXISLABELMASK, L"$|,|");
    Set(hChart, CQP_nPLOTTINGMETHOD, 3);
}

void UnitLetters(int hChart)
{
    SetTitles(hChart, L"Power Drawn by a Town", L"Watts, with a unit letter");
    // The first eight values are the households, the other eight the industry.
    SetData(hChart, {L"Households", L"Industry"}, {21e6f, 18e6f, 17e6f, 26e6f, 31e6f, 38e6f, 34e6f, 25e6f,
                                                   30e6f, 29e6f, 34e6f, 52e6f, 55e6f, 50e6f, 41e6f, 33e6f});
    Set(hChart, CQP_bAUTOEXPONENTS, 1);
    Set(hChart, CQP_szYAXISLABEL, L"Watts");
}

// Pressure, temperature, wind and rain, each on an axis of its own above the others
void Weather(int hChart)
{
    CScatter scatter;
    std::vector<float> values;
    const struct { double dMean, dSwing, dNoise; } kinds[] = {{1013, 9, 2}, {14, 6, 1}, {22, 8, 6}, {4, 3, 1}};
    // Each kind is a wave around its mean, with some scatter. Adding k shifts the waves against
    // each other, so the four curves do not rise and fall together.
    for (std::size_t k = 0; k < std::size(kinds); ++k)
        for (int i = 0; i < 48; ++i)
            values.push_back(float(kinds[k].dMean + kinds[k].dSwing * std::sin(i / 7.6 + double(k)) + kinds[k].dNoise * scatter.Next()));
    SetTitles(hChart, L"Weather Station", L"Two days, hour by hour");
    SetData(hChart, {L"Pressure", L"Temperature", L"Wind", L"Rain"}, values);
    SetList<int>(hChart, CQP_naSUBSETSPERAXIS, {1, 1, 1, 1});
    const wchar_t* const titles[] = {L"hPa", L"Celsius", L"km/h", L"mm"};
    // The title and the plotting method go to the axis chosen just before them. Only the rain, on
    // axis 3, gets method 1.
    for (int nAxis = 0; nAxis < 4; ++nAxis) {
        Set(hChart, CQP_nWORKINGAXIS, nAxis);
        Set(hChart, CQP_szYAXISLABEL, titles[nAxis]);
        Set(hChart, CQP_nPLOTTINGMETHOD, nAxis == 3 ? 1 : 0);
    }
    // Functions that build on this one go on setting properties, and those should not land on the
    // last axis.
    Set(hChart, CQP_nWORKINGAXIS, 0);
}

void WeatherWithShares(int hChart)
{
    Weather(hChart);
    // One share for each axis from the first on, together 1: pressure gets 0.4 of the height and
    // rain 0.15.
    SetList<float>(hChart, CQP_faMULTIAXESPROPORTIONS, {0.4f, 0.25f, 0.2f, 0.15f});
    Set(hChart, CQP_nMULTIAXESSTYLE, 1);
}

void WeatherSideBySide(int hChart)
{
    Weather(hChart);
    // The group sizes add up to the four axes: pressure and temperature come first, then wind and
    // rain.
    SetList<int>(hChart, CQP_naAXISGROUPSIZES, {2, 2});
}

void WeatherOfNames(int hChart)
{
    WeatherSideBySide(hChart);
    // The style belongs to a single axis, so it has to be set four times.
    for (int nAxis = 0; nAxis < 4; ++nAxis) {
        Set(hChart, CQP_nWORKINGAXIS, nAxis);
        Set(hChart, CQP_nYAXISSTYLE, 1);
    }
    Set(hChart, CQP_nWORKINGAXIS, 0);
}

void WeatherInEveryStyle(int hChart)
{
    Weather(hChart);
    const int styles[] = {0, 1, 2, 6}; // whole, without labels, without title, with labels inside
    // Axis n gets entry n of the list, so the list needs as many entries as there are axes.
    for (int nAxis = 0; nAxis < 4; ++nAxis) {
        Set(hChart, CQP_nWORKINGAXIS, nAxis);
        Set(hChart, CQP_nYAXISSTYLE, styles[nAxis]);
    }
    Set(hChart, CQP_nWORKINGAXIS, 0);
    Set(hChart, CQP_nAXISSEPARATOR, 3);
}

void FineGrid(int hChart)
{
    SetRainfall(hChart);
    Set(hChart, CQP_nGRIDSTYLE, 4);
    Set(hChart, CQP_bEXTENDYTICKS, 1);
    Set(hChart, CQP_nMINORGRIDSTYLE, 4);
    // The cast keeps all 32 bits, including the full high byte that makes the colour opaque; as an
    // int the value is negative.
    Set(hChart, CQP_dwMINORGRID, int(Color(200, 215, 230)));
    Set(hChart, CQP_nYTICKMARKS, 1);
}

// Limit bands are there for charts that Windows draws by itself.
void Limits(int hChart)
{
    SetTitles(hChart, L"Cold Store", L"Degrees, with its limits");
    SetData(hChart, {L"Celsius"}, {-18.2f, -18.9f, -19.4f, -17.1f, -15.2f, -16.8f, -18.4f, -20.3f, -21.6f, -20.2f, -18.8f, -18.1f});
    Set(hChart, CQP_nRENDERMODE, 0);
    Set(hChart, CQP_nLIMITBANDS, 3);
    // The data crosses both limits once: the fifth value, -15.2, lies above the upper one and the
    // ninth, -21.6, below the lower one.
    SetNumber(hChart, CQP_dUPPERLIMIT, -16.0);
    SetNumber(hChart, CQP_dLOWERLIMIT, -21.0);
    Set(hChart, CQP_szUPPERLIMIT, L"Too warm");
    Set(hChart, CQP_szLOWERLIMIT, L"Too cold");
}

void RightAxis(int hChart)
{
    SetTitles(hChart, L"Visitors and Takings", L"Two scales");
    // Six visitor counts, then six takings; the takings are the one subset that goes to the right
    // axis.
    SetData(hChart, {L"Visitors", L"Takings"}, {310, 420, 380, 560, 720, 690, 2100, 2900, 2500, 4200, 5600, 5100});
    Set(hChart, CQP_nRYSUBSETCOUNT, 1);
    Set(hChart, CQP_szYAXISLABEL, L"Visitors");
    Set(hChart, CQP_szRYAXISTITLE, L"Euros");
    Set(hChart, CQP_dwRYAXISCOLOR, int(Color(0, 0, 160)));
}

void Swapped(int hChart)
{
    RightAxis(hChart);
    Set(hChart, CQP_bSWAPYAXISSIDES, 1);
}

// An inverted axis shows its values negated: what lies deep has a negative value and a positive label.
void Inverted(int hChart)
{
    SetTitles(hChart, L"Light under Water", L"Where a tenth of it is left, by month");
    SetData(hChart, {L"Depth"}, {-12, -14, -19, -27, -38, -45, -47, -41, -30, -21, -15, -12});
    Set(hChart, CQP_bYAXISINVERT, 1);
    Set(hChart, CQP_szYAXISLABEL, L"Metres");
    Set(hChart, CQP_nPLOTTINGMETHOD, 17);
}

void LongTexts(int hChart)
{
    SetRainfall(hChart);
    // Replaces the titles that SetRainfall has given. The texts below fit its data, with twelve
    // points and three subsets.
    SetTitles(hChart, L"Everything that fell on the roofs, streets, gardens and umbrellas of three European towns",
              L"measured every morning at seven, added up by month, and averaged over the thirty years from 1991 to 2020");
    Set(hChart, CQP_szYAXISLABEL, L"Millimetres of rain, melted snow and melted hail together");
    SetTexts(hChart, CQP_szaPOINTLABELS, {L"January", L"February", L"March", L"April", L"May", L"June", L"July", L"August",
                                          L"September", L"October", L"November", L"December"});
    SetTexts(hChart, CQP_szaSUBSETLABELS, {L"Bergen, at the foot of Mount Floyen", L"Porto, Serra do Pilar", L"Vienna, Hohe Warte"});
}

void HiddenX(int hChart)
{
    SetRainfall(hChart);
    Set(hChart, CQP_nXAXISSTYLE, 5);
}

// Texts that grow with the chart are tiny here.
template <void (*SetUp)(int)> void InSmall(int hChart)
{
    // The setup function is a template argument, so that every use is a plain function that a
    // gallery entry can point to. The font settings come last to override its own.
    SetUp(hChart);
    Set(hChart, CQP_bFIXEDFONTSIZE, 1);
    Set(hChart, CQP_nFONTSIZE, 3);
}

void SeparatedBands(int hChart)
{
    Weather(hChart);
    Set(hChart, CQP_szSUBTITLE, L"");
    Set(hChart, CQP_nMULTIAXESSTYLE, 1);
    Set(hChart, CQP_nLEGENDARRANGEMENT, 1);
}

// The entries need no order here, since Gallery() sorts by name. Charts with four axes above each
// other get more height.
const Theme theme{
    {L"axis-logarithmic", CQO_GRAPH, Size, Logarithmic},
    {L"axis-logarithmic-table", CQO_GRAPH, Size, LogarithmicTable},
    {L"axis-powers-of-ten", CQO_GRAPH, Size, PowersOfTen},
    {L"axis-fractions", CQO_GRAPH, Size, Fractions},
    {L"axis-masked-labels", CQO_GRAPH, Size, Masked},
    {L"axis-unit-letters", CQO_GRAPH, Size, UnitLetters},
    {L"axis-stacked", CQO_GRAPH, {640, 560}, Weather},
    {L"axis-stacked-with-shares", CQO_GRAPH, {640, 560}, WeatherWithShares},
    {L"axis-right", CQO_GRAPH, Size, RightAxis},
    {L"axis-swapped", CQO_GRAPH, Size, Swapped},
    {L"axis-inverted", CQO_GRAPH, Size, Inverted},
    {L"axis-long-texts", CQO_GRAPH, Size, LongTexts},
    {L"axis-small-chart", CQO_GRAPH, Small, InSmall<SetRainfall>},
    {L"axis-separated-small", CQO_GRAPH, Small, InSmall<SeparatedBands>},
    {L"axis-side-by-side", CQO_GRAPH, {640, 560}, WeatherSideBySide},
    {L"axis-side-by-side-names", CQO_GRAPH, Size, WeatherOfNames},
    {L"axis-side-by-side-names-small", CQO_GRAPH, Small, InSmall<WeatherOfNames>},
    {L"axis-hidden-x", CQO_GRAPH, Size, HiddenX},
    {L"axis-every-style", CQO_GRAPH, {640, 560}, WeatherInEveryStyle},
    {L"axis-fine-grid", CQO_GRAPH, Size, FineGrid},
    {L"axis-limits", CQO_GRAPH, Size, Limits},
};

} // namespace
