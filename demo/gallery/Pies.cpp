/*
 * Sets up pie charts with exploded slices, legends, grouping, hatches and several subsets. Slice
 * sizes travel as X data and the Y data says which slices are pulled out, unlike the graphs, where
 * Y holds the values. Small functions build on one another: a base loads the data, and wrappers
 * taking a set-up function as template argument run it first and then add their own properties.
 * The table at the end combines them.
 */
#include "demo/Data.h"
#include "demo/Gallery.h"

namespace {

constexpr SIZE Size{640, 420}, Small{300, 200};

void SetSlices(int hChart, const std::vector<std::wstring>& names, const std::vector<float>& values)
{
    // The number of names is the number of slices in one pie. With several subsets, values must
    // hold that many numbers for each subset in turn.
    Set(hChart, CQP_nPOINTS, int(names.size()));
    SetTexts(hChart, CQP_szaPOINTLABELS, names);
    SetList(hChart, CQP_faXDATA, values);
}

void SetLand(int hChart)
{
    SetTitles(hChart, L"What the Land Is Used For", L"Share of the area");
    Set(hChart, CQP_nNUMERICPRECISION, 1);
    // The shares add up to 100, so values and percentages are the same.
    SetSlices(hChart, {L"Meadows", L"Fields", L"Woods", L"Towns", L"Water"}, {31, 27.5f, 24, 11.5f, 6});
}

// Sets nothing, so the chart appears as it was created.
void Sample(int) {}

// nShadows as CQP_nDATASHADOWS
template <int nShadows> void Land(int hChart)
{
    SetLand(hChart);
    Set(hChart, CQP_nDATASHADOWS, nShadows);
}

template <int nShadows> void Exploded(int hChart)
{
    Land<nShadows>(hChart);
    // One flag for each slice in the order of the names; the 1 pulls out the fourth, Towns.
    SetList<float>(hChart, CQP_faYDATA, {0, 0, 0, 1, 0});
}

template <int nShadows> void Apart(int hChart)
{
    Land<nShadows>(hChart);
    SetList<float>(hChart, CQP_faYDATA, {1, 1, 1, 1, 1});
    Set(hChart, CQP_nSLICELABELCONTENT, 2);
}

// More than can be named beside the pie
void Districts(int hChart)
{
    SetTitles(hChart, L"Votes by District", L"Each has a place in the legend");
    std::vector<std::wstring> names;
    std::vector<float> votes;
    for (int n = 1; n <= 72; ++n) {
        names.push_back(L"District " + std::to_wstring(n));
        // Multiplication and remainder go from left to right, so votes stay between 40 and 99: n =
        // 2 gives 74 % 60 = 14 and 54 votes. After 60 districts the numbers repeat.
        votes.push_back(float(40 + n * 37 % 60));
    }
    SetSlices(hChart, names, votes);
    Set(hChart, CQP_nSLICELABELCONTENT, 3);
    Set(hChart, CQP_bSHOWPIELEGEND, 1);
    Set(hChart, CQP_nLEGENDSTYLE, 3);
}

void SetElements(int hChart)
{
    SetTitles(hChart, L"Elements in the Crust of the Earth", L"By mass");
    Set(hChart, CQP_nNUMERICPRECISION, 1);
    SetSlices(hChart, {L"Oxygen", L"Silicon", L"Aluminium", L"Iron", L"Calcium", L"Sodium", L"Potassium", L"Magnesium", L"Titanium", L"Hydrogen"},
              {46.1f, 28.2f, 8.2f, 5.6f, 4.2f, 2.4f, 2.1f, 2.3f, 0.6f, 0.3f});
}

void Grouped(int hChart)
{
    SetElements(hChart);
    // The element shares add up to 100, so 3 can be held against them directly. Five lie below it,
    // sodium, potassium, magnesium, titanium and hydrogen, together 7.7.
    Set(hChart, CQP_nGROUPPERCENT, 3);
}

void SmallSlices(int hChart)
{
    SetTitles(hChart, L"Letters That Are Rare in English", L"Among a thousand letters");
    Set(hChart, CQP_nNUMERICPRECISION, 0);
    Set(hChart, CQP_nDATALABELTYPE, 1);
    SetSlices(hChart, {L"The others", L"w", L"f", L"g", L"y", L"p", L"b", L"v", L"k", L"j", L"x", L"q", L"z"}, {870, 24, 22, 20, 20, 19, 15, 10, 8, 2, 2, 1, 1});
}

void Hatched(int hChart)
{
    SetLand(hChart);
    Set(hChart, CQP_nVIEWINGSTYLE, 1);
    SetList<int>(hChart, CQP_naSUBSETHATCH, {0, 1, 2, 3, 4, 5});
}

void SoftShadow(int hChart)
{
    // The steps refine a shadow, so the variant that has one is the base.
    Land<1>(hChart);
    Set(hChart, CQP_nPIESHADOWSTEPS, 60);
}

// The scroll bar and the wheel lead through the decades, a double-click on a label pulls its slice out.
void Subsets(int hChart)
{
    SetTitles(hChart, L"How People Heat", L"Double-click a label to pull its slice out");
    Set(hChart, CQP_nNUMERICPRECISION, 0);
    Set(hChart, CQP_nSUBSETS, 3);
    SetTexts(hChart, CQP_szaSUBSETLABELS, {L"1980", L"2000", L"2020"});
    // Three pies of five slices: the first five values are 1980, the next five 2000, the last five
    // 2020. Each group adds up to 100.
    SetSlices(hChart, {L"Coal", L"Oil", L"Gas", L"Wood", L"Heat pump"}, {32, 45, 14, 8, 1, 6, 38, 46, 7, 3, 1, 24, 49, 8, 18});
    Set(hChart, CQP_nDOUBLECLICKEXPLODE, 2);
}

// nPlace as CQP_nLEGENDSTYLE
template <int nPlace> void Legend(int hChart)
{
    SetLand(hChart);
    Set(hChart, CQP_bSHOWPIELEGEND, 1);
    Set(hChart, CQP_nSLICELABELCONTENT, 1);
    Set(hChart, CQP_nLEGENDSTYLE, nPlace);
}

// Texts that grow with the chart are tiny here.
template <void (*SetUp)(int)> void InSmall(int hChart)
{
    // SetUp comes first so that the font settings here win over whatever it may set.
    SetUp(hChart);
    Set(hChart, CQP_bFIXEDFONTSIZE, 1);
    Set(hChart, CQP_nFONTSIZE, 3);
}

// nMode as CQP_nRENDERMODE
template <void (*SetUp)(int), int nMode> void InMode(int hChart)
{
    // The same set-up under another render mode allows the pictures to be compared directly.
    SetUp(hChart);
    Set(hChart, CQP_nRENDERMODE, nMode);
}

void WithoutLabels(int hChart)
{
    Exploded<0>(hChart);
    // This replaces the label content after Exploded has run; the legend then carries the names.
    Set(hChart, CQP_nSLICELABELCONTENT, 3);
    Set(hChart, CQP_bSHOWPIELEGEND, 1);
}

// Wrappers nest: InSmall<Exploded<1>> loads the land data, sets the shadow, pulls out Towns and at
// last fixes the font size.
const Theme theme{
    {L"pie-sample", CQO_PIECHART, Size, Sample},
    {L"pie-flat", CQO_PIECHART, Size, Land<0>},
    {L"pie-exploded", CQO_PIECHART, Size, Exploded<1>},
    {L"pie-3d", CQO_PIECHART, Size, Land<2>},
    {L"pie-3d-exploded", CQO_PIECHART, Size, Exploded<2>},
    {L"pie-soft-shadow", CQO_PIECHART, Size, SoftShadow},
    {L"pie-grouped", CQO_PIECHART, Size, Grouped},
    {L"pie-small-slices", CQO_PIECHART, Size, SmallSlices},
    {L"pie-hatched", CQO_PIECHART, Size, Hatched},
    {L"pie-subsets", CQO_PIECHART, Size, Subsets},
    {L"pie-legend-top", CQO_PIECHART, Size, Legend<0>},
    {L"pie-legend-bottom", CQO_PIECHART, Size, Legend<1>},
    {L"pie-legend-left", CQO_PIECHART, Size, Legend<2>},
    {L"pie-legend-right", CQO_PIECHART, Size, Legend<3>},
    {L"pie-without-labels", CQO_PIECHART, Size, WithoutLabels},
    {L"pie-3d-apart", CQO_PIECHART, Size, Apart<2>},
    {L"pie-legend-many", CQO_PIECHART, Size, Districts},
    {L"pie-exploded-small", CQO_PIECHART, Small, InSmall<Exploded<1>>},
    {L"pie-3d-exploded-small", CQO_PIECHART, Small, InSmall<Exploded<2>>},
    {L"pie-small-slices-small", CQO_PIECHART, Small, InSmall<SmallSlices>},
    {L"pie-legend-right-small", CQO_PIECHART, Small, InSmall<Legend<3>>},
    {L"pie-exploded-mode-0", CQO_PIECHART, Size, InMode<Exploded<1>, 0>},
    {L"pie-exploded-mode-2", CQO_PIECHART, Size, InMode<Exploded<1>, 2>},
    {L"pie-small-slices-mode-2", CQO_PIECHART, Size, InMode<SmallSlices, 2>},
};

} // namespace
