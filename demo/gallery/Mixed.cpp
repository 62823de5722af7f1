#include "demo/Data.h"
#include "demo/Gallery.h"

// Several methods in one chart, and what single subsets and points may have of their own.
namespace {

constexpr SIZE Size{640, 420};

// Codes of CQP_naSUBSETPLOTTINGMETHODS; 1000 more is the right axis
void MethodsOfSubsets(int hChart)
{
    SetRainfall(hChart);
    SetList<int>(hChart, CQP_naSUBSETPLOTTINGMETHODS, {3, 1, 1017});
}

// The last subset of the axis is compared with the others, on a scale of its own at the right
void ComparisonAtTheRight(int hChart)
{
    SetTitles(hChart, L"Visitors and Rain", L"A summer in Porto");
    SetData(hChart, {L"Museum", L"Beach", L"Rain"}, {9, 12, 14, 11, 8, 7, 21, 30, 38, 36, 24, 12, 91, 40, 20, 33, 72, 158});
    SetTexts(hChart, CQP_szaPOINTLABELS, {L"May", L"Jun", L"Jul", L"Aug", L"Sep", L"Oct"});
    Set(hChart, CQP_szYAXISLABEL, L"Thousands");
    Set(hChart, CQP_szRYAXISTITLE, L"Millimetres");
    Set(hChart, CQP_nPLOTTINGMETHOD, 1);
    Set(hChart, CQP_nCOMPARISONMETHOD, 17);
    Set(hChart, CQP_nRYSUBSETCOUNT, 1);
}

// 3000 more is the top axis
void SubsetAtTheTop(int hChart)
{
    SetRainfall(hChart);
    SetList<int>(hChart, CQP_naSUBSETPLOTTINGMETHODS, {1, 17, 3017});
}

void BarsBackToBack(int hChart)
{
    SetTitles(hChart, L"Population by Age", L"Thousands, women and men");
    SetData(hChart, {L"Women", L"Men"}, {310, 330, 350, 420, 390, 340, 250, 140, 325, 345, 360, 430, 385, 325, 215, 90});
    SetTexts(hChart, CQP_szaPOINTLABELS, {L"0-9", L"10-19", L"20-29", L"30-39", L"40-49", L"50-59", L"60-69", L"70+"});
    Set(hChart, CQP_nPLOTTINGMETHOD, 32);
    Set(hChart, CQP_nYAXISSCALECONTROL, 1);
    SetNumber(hChart, CQP_dYAXISMANUALMIN, 0);
}

void Hatches(int hChart)
{
    SetRainfall(hChart);
    Set(hChart, CQP_nPLOTTINGMETHOD, 1);
    Set(hChart, CQP_nVIEWINGSTYLE, 1);
    SetList<int>(hChart, CQP_naSUBSETHATCH, {2, 3, 5});
}

void ColorsOfPoints(int hChart)
{
    SetTitles(hChart, L"Temperature", L"Warmer and colder than the mean");
    std::vector<float> values;
    std::vector<COLORREF> colors;
    CScatter scatter;
    for (int n = 0; n < 36; ++n) {
        values.push_back(float(6 * std::sin(n / 5.0) + 2 * scatter.Next()));
        colors.push_back(values.back() > 0 ? Color(200, 60, 40) : Color(50, 90, 190));
    }
    SetData(hChart, {L"Difference"}, values);
    SetList(hChart, CQP_dwaPOINTCOLORS, colors);
    Set(hChart, CQP_nPLOTTINGMETHOD, 1);
}

// A line that stops where values are missing, with a mark at each point
void MissingValues(int hChart)
{
    SetTitles(hChart, L"River Level", L"The gauge failed twice");
    SetData(hChart, {L"Level"}, {3, 4, 6, 5, -1, -1, 4, 3, 5, -1, 7, -1, 6, 5, 4, 4, 3});
    SetNumber(hChart, CQP_dNULLDATAVALUE, -1);
    Set(hChart, CQP_bBREAKATNULL, 1);
    SetList<int>(hChart, CQP_naSUBSETLINETYPES, {9});
}

void ManyPoints(int hChart)
{
    CScatter scatter;
    std::vector<float> values;
    for (int n = 0; n < 100000; ++n) values.push_back(float(50 * std::sin(n / 9000.0) + 8 * scatter.Next()));
    SetTitles(hChart, L"Vibration", L"100,000 readings");
    SetData(hChart, {L"Sensor"}, values);
}

const Theme theme{
    {L"mixed-comparison", CQO_GRAPH, Size, ComparisonAtTheRight}, {L"mixed-top-axis", CQO_GRAPH, Size, SubsetAtTheTop},
    {L"mixed-methods", CQO_GRAPH, Size, MethodsOfSubsets}, {L"mixed-back-to-back", CQO_GRAPH, Size, BarsBackToBack},
    {L"mixed-hatches", CQO_GRAPH, Size, Hatches},          {L"mixed-point-colors", CQO_GRAPH, Size, ColorsOfPoints},
    {L"mixed-missing-values", CQO_GRAPH, Size, MissingValues}, {L"mixed-many-points", CQO_GRAPH, Size, ManyPoints},
};

} // namespace
