#include "demo/Data.h"
#include "demo/Gallery.h"

// Texts at the axes where many settings meet.
namespace {

constexpr SIZE Size{640, 420};

// Two towns a band, and titles for both
void SetTwoBands(int hChart)
{
    SetRainfall(hChart);
    SetData(hChart, {L"Bergen", L"Porto", L"Vienna", L"Oslo"},
            {220, 175, 190, 115, 105, 130, 155, 195, 240, 260, 255, 280, // Bergen
             158, 113, 99,  114, 91,  40,  20,  33,  72,  158, 172, 181, // Porto
             38,  40,  51,  45,  69,  70,  70,  72,  61,  38,  49,  48,  // Vienna
             58,  45,  50,  49,  61,  81,  91,  100, 90,  93,  87,  65});
    SetList<int>(hChart, CQP_naSUBSETSPERAXIS, {2, 2});
    Set(hChart, CQP_nWORKINGAXIS, 1);
    Set(hChart, CQP_szYAXISLABEL, L"Millimetres inland");
    Set(hChart, CQP_nWORKINGAXIS, 0);
    Set(hChart, CQP_szYAXISLABEL, L"Millimetres by the sea");
}

void TitlesAtTheTop(int hChart)
{
    SetRainfall(hChart);
    Set(hChart, CQP_nRYSUBSETCOUNT, 1);
    Set(hChart, CQP_szRYAXISTITLE, L"Vienna");
    Set(hChart, CQP_bYAXISTITLESATTOP, 1);
}

void TitlesAtTheTopOfBands(int hChart)
{
    SetTwoBands(hChart);
    Set(hChart, CQP_bYAXISTITLESATTOP, 1);
}

void LegendsBesideBands(int hChart)
{
    SetTwoBands(hChart);
    Set(hChart, CQP_nLEGENDARRANGEMENT, 5);
}

void LegendsBesideGroups(int hChart)
{
    SetTwoBands(hChart);
    SetList<int>(hChart, CQP_naSUBSETSPERAXIS, {1, 1, 1, 1});
    SetList<int>(hChart, CQP_naAXISGROUPSIZES, {2, 2});
    const wchar_t* const titles[] = {L"Bergen, mm", L"Porto, mm", L"Vienna, mm", L"Oslo, mm"};
    for (int axis = 4; axis-- > 0;) {
        Set(hChart, CQP_nWORKINGAXIS, axis);
        Set(hChart, CQP_szYAXISLABEL, titles[axis]);
    }
    Set(hChart, CQP_nLEGENDARRANGEMENT, 5);
}

void LongLegendsBesideBands(int hChart)
{
    SetRainfall(hChart);
    std::vector<std::wstring> subsets;
    std::vector<float> values;
    std::vector<int> counts{12, 12};
    for (int n = 0; n < 24; ++n) {
        subsets.push_back(L"Gauge " + std::to_wstring(n + 1));
        for (int month = 0; month < 12; ++month) values.push_back(float(40 + 3 * n + 20 * std::sin(month / 2.0 + n)));
    }
    SetData(hChart, subsets, values);
    SetList(hChart, CQP_naSUBSETSPERAXIS, counts);
    Set(hChart, CQP_nLEGENDARRANGEMENT, 5);
}

void UprightLabels(int hChart)
{
    SetTwoBands(hChart);
    Set(hChart, CQP_bNOLABELFIT, 1);
}

void UprightLabelsAndPercent(int hChart)
{
    SetRainfall(hChart);
    Set(hChart, CQP_bNOSTACKEDMETHODS, 0);
    Set(hChart, CQP_nPLOTTINGMETHOD, 7);
    Set(hChart, CQP_bNOLABELFIT, 1);
    Set(hChart, CQP_bYAXISTITLESATTOP, 1);
}

void LabelsInsideOuterAxes(int hChart)
{
    LegendsBesideGroups(hChart);
    Set(hChart, CQP_nLEGENDARRANGEMENT, 0);
    for (const int axis : {1, 3}) {
        Set(hChart, CQP_nWORKINGAXIS, axis);
        Set(hChart, CQP_nYAXISSTYLE, 6);
    }
    Set(hChart, CQP_nWORKINGAXIS, 0);
}

template <int nPoints> void Counted(int hChart)
{
    CScatter scatter;
    std::vector<float> values;
    for (int n = 0; n < nPoints; ++n) values.push_back(float(50 + 20 * std::sin(n * 12.0 / nPoints) + 8 * scatter.Next()));
    SetTitles(hChart, L"Readings", L"One after the other");
    Set(hChart, CQP_nSUBSETS, 1);
    Set(hChart, CQP_nPOINTS, nPoints);
    SetTexts(hChart, CQP_szaSUBSETLABELS, {L"Sensor"});
    SetList(hChart, CQP_faYDATA, values);
    Set(hChart, CQP_szXAXISLABEL, L"Reading");
}

void LongBins(int hChart)
{
    CScatter scatter;
    std::vector<float> values;
    for (int n = 0; n < 200; ++n) values.push_back(float(1234567 + 90000 * (scatter.Next() + scatter.Next())));
    SetTitles(hChart, L"Yearly Takings", L"Two hundred shops");
    SetData(hChart, {L"Shops"}, values);
    Set(hChart, CQP_bNOAXISEXPONENTS, 1);
    Set(hChart, CQP_bAUTOEXPONENTS, 0);
    Set(hChart, CQP_nPLOTTINGMETHOD, 10);
}

void TitleBesideTheTable(int hChart)
{
    SetRainfall(hChart);
    Set(hChart, CQP_nGRAPHPLUSTABLE, 2);
    Set(hChart, CQP_szXAXISLABEL, L"Month of the year");
}

void LegendBesideTheTable(int hChart)
{
    SetRainfall(hChart);
    Set(hChart, CQP_nRYSUBSETCOUNT, 1);
    Set(hChart, CQP_szRYAXISTITLE, L"Vienna");
    Set(hChart, CQP_nLEGENDSTYLE, 3);
    Set(hChart, CQP_nGRAPHPLUSTABLE, 2);
}

template <int nTable> void DaysInATable(int hChart)
{
    SetTitles(hChart, L"Letters and Parcels", L"Day by day");
    SetData(hChart, {L"Letters", L"Parcels"}, {310, 280, 295, 330, 420, 305, 270, 260, 90, 75, 80, 95, 130, 85, 70, 66});
    SetWorkingDays(hChart, 8);
    Set(hChart, CQP_nGRAPHPLUSTABLE, nTable);
}

template <int nTable> void QuarterInATable(int hChart)
{
    CScatter scatter;
    std::vector<float> values;
    for (int n = 0; n < 65; ++n) values.push_back(float(300 + n + 60 * scatter.Next()));
    SetTitles(hChart, L"Parcels", L"A quarter of working days");
    SetData(hChart, {L"Parcels"}, values);
    SetWorkingDays(hChart, 65);
    Set(hChart, CQP_nGRAPHPLUSTABLE, nTable);
}

const Theme theme{
    {L"texts-titles-at-the-top", CQO_GRAPH, Size, TitlesAtTheTop},
    {L"texts-titles-at-the-top-of-bands", CQO_GRAPH, Size, TitlesAtTheTopOfBands},
    {L"texts-legends-beside-bands", CQO_GRAPH, Size, LegendsBesideBands},
    {L"texts-legends-beside-groups", CQO_GRAPH, {640, 560}, LegendsBesideGroups},
    {L"texts-long-legends-beside-bands", CQO_GRAPH, Size, LongLegendsBesideBands},
    {L"texts-upright-labels", CQO_GRAPH, Size, UprightLabels},
    {L"texts-upright-labels-and-percent", CQO_GRAPH, Size, UprightLabelsAndPercent},
    {L"texts-labels-inside-outer-axes", CQO_GRAPH, {640, 560}, LabelsInsideOuterAxes},
    {L"texts-last-label", CQO_GRAPH, {300, 200}, Counted<120>},
    {L"texts-thousand-points", CQO_GRAPH, Size, Counted<1000>},
    {L"texts-long-bins", CQO_GRAPH, Size, LongBins},
    {L"texts-title-beside-the-table", CQO_GRAPH, Size, TitleBesideTheTable},
    {L"texts-legend-beside-the-table", CQO_GRAPH, Size, LegendBesideTheTable},
    {L"texts-days-in-a-table", CQO_GRAPH, Size, DaysInATable<2>},
    {L"texts-days-in-a-table-alone", CQO_GRAPH, Size, DaysInATable<1>},
    {L"texts-quarter-in-a-table", CQO_GRAPH, Size, QuarterInATable<2>},
};

} // namespace
