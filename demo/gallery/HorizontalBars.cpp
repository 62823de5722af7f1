/*
 * Sets up horizontal bar charts with logarithmic values, dates, a limit line and two axes. The
 * set-up functions fill in titles and data first and then share one helper that turns the bars on
 * their side. The table at the end binds them to names and sizes.
 */
#include "demo/Data.h"
#include "demo/Gallery.h"

// Bars that lie: their points run down the left side, their values across.
namespace {

constexpr SIZE Size{640, 420};

void Lying(int hChart, int nMethod)
{
    // Stacked methods are let in before one is chosen, because callers pass stacked codes such as
    // 19 as well as 18.
    Set(hChart, CQP_bNOSTACKEDMETHODS, 0);
    Set(hChart, CQP_nPLOTTINGMETHOD, nMethod);
}

void Logarithmic(int hChart)
{
    SetTitles(hChart, L"Weight of Animals", L"Kilograms, on a logarithmic scale");
    // Six animals for the first subset, then six for the second. Values run from 0.001 to 120000,
    // which a linear scale could not show together.
    SetData(hChart, {L"Grown up", L"Newborn"}, {0.02f, 4.5f, 72, 610, 5400, 120000, 0.001f, 0.1f, 3.4f, 24, 105, 2500});
    SetTexts(hChart, CQP_szaPOINTLABELS, {L"Mouse", L"Cat", L"Human", L"Cow", L"Elephant", L"Whale"});
    Set(hChart, CQP_szYAXISLABEL, L"Kilograms");
    Set(hChart, CQP_nYAXISLOGMODE, 2);
    Lying(hChart, 18);
}

void LogarithmicAtTheRight(int hChart)
{
    Logarithmic(hChart);
    Set(hChart, CQP_bLOGEXPONENTLABELS, 0);
    Set(hChart, CQP_bSWAPYAXISSIDES, 1);
}

void OverDays(int hChart)
{
    SetTitles(hChart, L"Parcels Sent", L"Two weeks in summer");
    SetData(hChart, {L"Home", L"Abroad"}, {310, 280, 295, 330, 420, 305, 270, 260, 345, 410, 90, 75, 80, 95, 130, 85, 70, 66, 102, 121});
    SetWorkingDays(hChart, 10);
    Lying(hChart, 19);
}

void OverAQuarter(int hChart)
{
    CScatter scatter;
    std::vector<float> values;
    // The level climbs from 300 to 364 over the 65 days, with scatter on top.
    for (int n = 0; n < 65; ++n) values.push_back(float(300 + n + 60 * scatter.Next()));
    SetTitles(hChart, L"Parcels Sent", L"A quarter of working days");
    SetData(hChart, {L"Parcels"}, values);
    SetWorkingDays(hChart, 65);
    Lying(hChart, 18);
}

void Limits(int hChart)
{
    SetTitles(hChart, L"Delivery Times", L"Hours, by warehouse");
    SetData(hChart, {L"Hours"}, {31, 26, 52, 34, 22, 29});
    SetTexts(hChart, CQP_szaPOINTLABELS, {L"Bergen", L"Oslo", L"Porto", L"Vienna", L"Turin", L"Ghent"});
    Set(hChart, CQP_nRENDERMODE, 0);
    Set(hChart, CQP_nLIMITBANDS, 1);
    // Of the six values just Porto's 52 lies above this limit.
    SetNumber(hChart, CQP_dUPPERLIMIT, 40);
    Set(hChart, CQP_szUPPERLIMIT, L"Too late");
    Lying(hChart, 18);
}

// They need the plot for themselves: on stacked axes the bars stand
template <int nMethod> void OnTwoAxes(int hChart)
{
    SetRainfall(hChart);
    SetList<int>(hChart, CQP_naSUBSETSPERAXIS, {2, 1});
    // The working axis selects which axis the next settings go to, so the method is set once for
    // each. Going back to 0 at the end keeps later settings off the second axis.
    Set(hChart, CQP_nWORKINGAXIS, 1);
    Set(hChart, CQP_szYAXISLABEL, L"Vienna alone");
    Lying(hChart, nMethod);
    Set(hChart, CQP_nWORKINGAXIS, 0);
    Lying(hChart, nMethod);
}

const Theme theme{
    {L"lying-logarithmic", CQO_GRAPH, Size, Logarithmic},
    {L"lying-logarithmic-below", CQO_GRAPH, Size, LogarithmicAtTheRight},
    {L"lying-days", CQO_GRAPH, Size, OverDays},
    {L"lying-quarter", CQO_GRAPH, {640, 560}, OverAQuarter},
    {L"lying-limits", CQO_GRAPH, Size, Limits},
    {L"lying-on-two-axes", CQO_GRAPH, Size, OnTwoAxes<CQPM_HORZBAR>},
    {L"lying-stacked-on-two-axes", CQO_GRAPH, Size, OnTwoAxes<CQPM_HORZBARSTACKED>},
};

} // namespace
