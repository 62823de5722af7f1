#include "demo/Data.h"
#include "demo/Gallery.h"

#include <cmath>

// What users see of larger charts: pages and zoomed ranges.
namespace {

constexpr SIZE Size{640, 420};

void SetLoad(int hChart, const std::vector<std::wstring>& subsets, int nHours)
{
    std::vector<float> values;
    CScatter scatter;
    for (std::size_t n = 0; n < subsets.size(); ++n)
        for (int hour = 0; hour < nHours; ++hour)
            values.push_back(float(40 + 8 * double(n) + 25 * std::sin((hour - 8 + int(n)) * 0.2618) + 4 * scatter.Next()));
    SetData(hChart, subsets, values);
}

void SetZoom(int hChart, int nAxis, double dMin, double dMax)
{
    Set(hChart, CQP_nWORKINGAXIS, nAxis);
    SetNumber(hChart, CQP_dZOOMMINY, dMin);
    SetNumber(hChart, CQP_dZOOMMAXY, dMax);
}

// Two days out of four weeks, and the upper half of the values
void PointsAndValues(int hChart)
{
    SetTitles(hChart, L"Load of a Server", L"Two days in March, percent");
    SetLoad(hChart, {L"Web", L"Mail"}, 28 * 24);
    Set(hChart, CQP_nZOOMMODE, 3);
    Set(hChart, CQP_bZOOMED, 1);
    Set(hChart, CQP_nFIRSTPOINT, 169);
    Set(hChart, CQP_nPOINTSTOGRAPH, 48);
    SetZoom(hChart, 0, 40, 80);
}

// Bergen always shows; the other towns come in pages of two
void SubsetsBesideOne(int hChart)
{
    SetRainfall(hChart);
    SetTitles(hChart, L"Monthly Rainfall", L"The wettest town, and two others at a time");
    SetData(hChart, {L"Bergen", L"Porto", L"Vienna", L"Oslo"},
            {220, 175, 190, 115, 105, 130, 155, 195, 240, 260, 255, 280, // Bergen
             158, 113, 99,  114, 91,  40,  20,  33,  72,  158, 172, 181, // Porto
             38,  40,  51,  45,  69,  70,  70,  72,  61,  38,  49,  48,  // Vienna
             58,  45,  50,  49,  61,  81,  91,  100, 90,  93,  87,  65});
    SetList<int>(hChart, CQP_naRANDOMSUBSETSTOGRAPH, {0});
    Set(hChart, CQP_nSCROLLINGSUBSETS, 2);
    Set(hChart, CQP_nSUBSETSCROLLPOS, 2);
    Set(hChart, CQP_nPLOTTINGMETHOD, 1);
}

// From the upper half of one band to the lower half of the next
void AcrossTwoBands(int hChart)
{
    SetTitles(hChart, L"Load of Two Servers", L"Zoomed across their bands");
    SetLoad(hChart, {L"Web", L"Mail"}, 7 * 24);
    SetList<int>(hChart, CQP_naSUBSETSPERAXIS, {1, 1});
    Set(hChart, CQP_nMULTIAXESSTYLE, 1);
    Set(hChart, CQP_nZOOMMODE, 3);
    Set(hChart, CQP_bZOOMED, 1);
    Set(hChart, CQP_nPOINTSTOGRAPH, 72);
    Set(hChart, CQP_nFIRSTPOINT, 25);
    SetZoom(hChart, 0, 10, 45);
    SetZoom(hChart, 1, 50, 80);
    Set(hChart, CQP_szYAXISLABEL, L"");
    Set(hChart, CQP_nWORKINGAXIS, 0);
}

const Theme theme{
    {L"view-zoomed", CQO_GRAPH, Size, PointsAndValues},
    {L"view-subset-page", CQO_GRAPH, Size, SubsetsBesideOne},
    {L"view-zoomed-bands", CQO_GRAPH, Size, AcrossTwoBands},
};

} // namespace
