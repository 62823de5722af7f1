/*
 * Shows how the same kind of data looks under different styles: shadows, monochrome, tables, label
 * directions, a dark scheme, gradients and a comparison line. Most set-up functions load the
 * shared rainfall data and then change a few properties, so the pictures differ by style and not
 * by content. Template arguments carry the property codes, which lets one function serve several
 * entries of the table at the end.
 */
#include "demo/Data.h"
#include "demo/Gallery.h"

namespace {

constexpr SIZE Size{640, 420};

// nShadows as CQP_nDATASHADOWS
template <int nMethod, int nShadows> void Shadows(int hChart)
{
    SetRainfall(hChart);
    Set(hChart, CQP_nPLOTTINGMETHOD, nMethod);
    Set(hChart, CQP_nDATASHADOWS, nShadows);
    // Lines have a shadow switch of their own, which the variants with method 0 need.
    Set(hChart, CQP_bDATASHADOWSONLINES, 1);
}

template <int nMethod> void Monochrome(int hChart)
{
    SetRainfall(hChart);
    Set(hChart, CQP_nPLOTTINGMETHOD, nMethod);
    Set(hChart, CQP_nVIEWINGSTYLE, 2);
}

// nParts as CQP_nGRAPHPLUSTABLE
template <int nParts> void DataTable(int hChart)
{
    SetRainfall(hChart);
    Set(hChart, CQP_nGRAPHPLUSTABLE, nParts);
    Set(hChart, CQP_nNUMERICPRECISION, 0);
}

// nOrientation as CQP_nPOINTLABELORIENTATION
template <int nOrientation> void PointLabels(int hChart)
{
    SetTitles(hChart, L"Hours of Sun", L"Malaga");
    // Twelve values, one for each month name in the list below.
    SetData(hChart, {L"Malaga"}, {181, 180, 222, 244, 292, 329, 347, 316, 255, 215, 172, 160});
    SetTexts(hChart, CQP_szaPOINTLABELS, {L"January", L"February", L"March", L"April", L"May", L"June", L"July", L"August",
                                          L"September", L"October", L"November", L"December"});
    Set(hChart, CQP_nPLOTTINGMETHOD, 17);
    Set(hChart, CQP_nPOINTLABELORIENTATION, nOrientation);
}

void Night(int hChart)
{
    SetRainfall(hChart);
    // Background and foreground change together for both the desk and the graph, since a dark
    // ground alone would swallow dark text and grid lines. The subset colours are light for the
    // same reason, and there is one for each of the three subsets.
    Set(hChart, CQP_dwDESKBACKCOLOR, int(Color(24, 28, 38)));
    Set(hChart, CQP_dwDESKFORECOLOR, int(Color(225, 228, 235)));
    Set(hChart, CQP_dwGRAPHBACKCOLOR, int(Color(34, 40, 54)));
    Set(hChart, CQP_dwGRAPHFORECOLOR, int(Color(150, 156, 170)));
    SetList<COLORREF>(hChart, CQP_dwaSUBSETCOLORS, {Color(102, 194, 255), Color(255, 178, 92), Color(140, 230, 150)});
    SetList<int>(hChart, CQP_naSUBSETLINETYPES, {5, 5, 5});
}

void Gradients(int hChart)
{
    SetRainfall(hChart);
    Set(hChart, CQP_nPLOTTINGMETHOD, 1);
    Set(hChart, CQP_bBITMAPGRADIENTMODE, 1);
    Set(hChart, CQP_dwDESKBACKCOLOR, 1);
    // The two ends of the desk gradient, from a pale blue to nearly white.
    Set(hChart, CQP_dwDESKGRADIENTSTART, int(Color(196, 214, 236)));
    Set(hChart, CQP_dwDESKGRADIENTEND, int(Color(250, 251, 253)));
    Set(hChart, CQP_nDESKGRADIENTSTYLE, 1);
    Set(hChart, CQP_nBARGRADIENT, 10);
}

// This year's bars before last year's line
void Comparison(int hChart)
{
    SetTitles(hChart, L"Bicycles Counted", L"This year and the last");
    SetData(hChart, {L"This year", L"Last year"}, {410, 480, 690, 880, 1120, 1290, 380, 520, 610, 790, 1010, 1330});
    Set(hChart, CQP_nPLOTTINGMETHOD, 1);
    // One subset leaves the bars of method 1 and takes method 17 instead. It is the last one, so
    // last year's values have to stay second in the data.
    Set(hChart, CQP_nALTMETHODSUBSETCOUNT, 1);
    Set(hChart, CQP_nCOMPARISONMETHOD, 17);
}

// Shadows takes the method first and the shadow code second: Shadows<3, 2> is the area chart with
// shadow code 2.
const Theme theme{
    {L"look-bar-shadow", CQO_GRAPH, Size, Shadows<1, 1>},
    {L"look-bar-3d", CQO_GRAPH, Size, Shadows<1, 2>},
    {L"look-area-3d", CQO_GRAPH, Size, Shadows<3, 2>},
    {L"look-line-shadow", CQO_GRAPH, Size, Shadows<0, 1>},
    {L"look-monochrome-line", CQO_GRAPH, Size, Monochrome<0>},
    {L"look-monochrome-bar", CQO_GRAPH, Size, Monochrome<1>},
    {L"look-table", CQO_GRAPH, {800, 300}, DataTable<1>},
    {L"look-graph-and-table", CQO_GRAPH, {800, 560}, DataTable<2>},
    {L"look-vertical-labels", CQO_GRAPH, Size, PointLabels<1>},
    {L"look-slanted-labels", CQO_GRAPH, Size, PointLabels<3>},
    {L"look-night", CQO_GRAPH, Size, Night},
    {L"look-gradients", CQO_GRAPH, Size, Gradients},
    {L"look-comparison", CQO_GRAPH, Size, Comparison},
};

} // namespace
