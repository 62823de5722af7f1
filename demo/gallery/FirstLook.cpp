/*
 * Sets up the plainest charts: one with titles, labels and data written out property by property,
 * and one whose empty set-up function leaves the chart as it was created.
 */
#include "demo/Gallery.h"
#include "demo/Settings.h"

namespace {

void Sales(int hChart)
{
    Set(hChart, CQP_szMAINTITLE, L"Sales by Quarter");
    Set(hChart, CQP_szSUBTITLE, L"Thousands of units");
    Set(hChart, CQP_nSUBSETS, 2);
    Set(hChart, CQP_nPOINTS, 4);
    SetTexts(hChart, CQP_szaSUBSETLABELS, {L"North", L"South"});
    SetTexts(hChart, CQP_szaPOINTLABELS, {L"Spring", L"Summer", L"Autumn", L"Winter"});
    // Four values for North, then four for South, matching 2 subsets of 4 points.
    SetList<float>(hChart, CQP_faYDATA, {12, 18, 25, 31, 9, 22, 19, 27});
    Set(hChart, CQP_nPLOTTINGMETHOD, 1);
}

const Theme theme{{L"first-look", CQO_GRAPH, {800, 500}, Sales}, {L"sample", CQO_GRAPH, {600, 400}, [](int) {}}};

} // namespace
