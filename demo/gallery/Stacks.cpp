#include "demo/Data.h"
#include "demo/Gallery.h"

// Subsets on each other, on several axes and beside others, and methods that stand in for them.
namespace {

constexpr SIZE Size{640, 420};

// Sums at the left and shares at the right of the one, shares on the other axis
void SetPower(int hChart)
{
    SetTitles(hChart, L"Electricity", L"Generation above, use below");
    SetData(hChart, {L"Wind", L"Sun", L"Gas", L"Homes", L"Trains", L"Works"},
            {310, 290, 340, 250, 210, 180, 40, 75, 130, 190, 230, 240, 420, 360, 240, 210, 180, 200,
             290, 260, 230, 190, 170, 160, 60, 61, 63, 62, 60, 58, 420, 404, 417, 398, 390, 402});
    SetTexts(hChart, CQP_szaPOINTLABELS, {L"Jan", L"Feb", L"Mar", L"Apr", L"May", L"Jun"});
    Set(hChart, CQP_bNOSTACKEDMETHODS, 0);
}

void TwoAxes(int hChart)
{
    SetPower(hChart);
    SetList<int>(hChart, CQP_naSUBSETSPERAXIS, {3, 3});
    for (int axis = 0; axis < 2; ++axis) {
        Set(hChart, CQP_nWORKINGAXIS, axis);
        Set(hChart, CQP_szYAXISLABEL, L"GWh");
        Set(hChart, CQP_nPLOTTINGMETHOD, axis ? CQPM_BARPERCENT : CQPM_BARSTACKED);
    }
}

void SharesAtTheRight(int hChart)
{
    SetPower(hChart);
    Set(hChart, CQP_szYAXISLABEL, L"GWh");
    SetList<int>(hChart, CQP_naSUBSETPLOTTINGMETHODS, {CQPM_BARSTACKED, CQPM_BARSTACKED, CQPM_BARSTACKED, 1031, 1031, 1031});
}

// Gains and losses with depth
void GainsAndLosses(int hChart)
{
    SetTitles(hChart, L"Members", L"Joined and left");
    SetData(hChart, {L"New", L"Returned", L"Moved away", L"Other reasons"}, {22, 31, 18, 26, 12, 8, 15, 9, -14, -9, -17, -12, -8, -13, -6, -10});
    SetTexts(hChart, CQP_szaPOINTLABELS, {L"Spring", L"Summer", L"Autumn", L"Winter"});
    Set(hChart, CQP_bNOSTACKEDMETHODS, 0);
    Set(hChart, CQP_nPLOTTINGMETHOD, CQPM_BARSTACKED);
    Set(hChart, CQP_nDATASHADOWS, 2);
}

// The first second of a data feed
void OnePoint(int hChart)
{
    SetTitles(hChart, L"Traffic", L"Just started");
    SetData(hChart, {L"Sent", L"Received"}, {12, 31});
    SetTexts(hChart, CQP_szaPOINTLABELS, {L"12:00:01"});
    Set(hChart, CQP_nPLOTTINGMETHOD, CQPM_AREA);
}

// Monochrome: bars are drawn below lines, and keep the greys of the legend
void Greys(int hChart)
{
    SetRainfall(hChart);
    SetList<int>(hChart, CQP_naSUBSETPLOTTINGMETHODS, {CQPM_LINE, CQPM_BAR, CQPM_BAR});
    Set(hChart, CQP_nVIEWINGSTYLE, 1);
}

// Each subset has a method, and the last ones their own scale
void CountedToTheRight(int hChart)
{
    SetRainfall(hChart);
    Set(hChart, CQP_szRYAXISTITLE, L"Vienna, mm");
    SetList<int>(hChart, CQP_naSUBSETPLOTTINGMETHODS, {CQPM_BAR, CQPM_BAR, CQPM_POINTSLINE});
    Set(hChart, CQP_nRYSUBSETCOUNT, 1);
}

void WithoutStacks(int hChart)
{
    SetRainfall(hChart);
    SetList<int>(hChart, CQP_naSUBSETPLOTTINGMETHODS, {CQPM_BAR, CQPM_BARSTACKED, CQPM_AREASTACKED});
}

const Theme theme{
    {L"stack-two-axes", CQO_GRAPH, Size, TwoAxes},         {L"stack-and-shares", CQO_GRAPH, Size, SharesAtTheRight},
    {L"stack-gains-losses", CQO_GRAPH, Size, GainsAndLosses}, {L"stack-one-point", CQO_GRAPH, Size, OnePoint},
    {L"mixed-greys", CQO_GRAPH, Size, Greys},              {L"mixed-counted-right", CQO_GRAPH, Size, CountedToTheRight},
    {L"stack-switched-off", CQO_GRAPH, Size, WithoutStacks},
};

} // namespace
