#include "demo/Data.h"
#include "demo/Gallery.h"

// Tables and text boxes that a host sets around the plot, into it, and in line with its points.
namespace {

constexpr SIZE Size{760, 520};

struct Table {
    int nNumber, nLocation, nColumns;
    std::vector<std::wstring> cells;
};

void Add(int hChart, const Table& table)
{
    Set(hChart, CQP_nWORKINGTABLE, table.nNumber);
    Set(hChart, CQP_bTASHOW, 1);
    Set(hChart, CQP_nTALOCATION, table.nLocation);
    Set(hChart, CQP_nTACOLUMNS, table.nColumns);
    Set(hChart, CQP_nTAROWS, int(table.cells.size()) / table.nColumns);
    SetTexts(hChart, CQP_szaTACELLTEXT, table.cells);
}

void Everywhere(int hChart)
{
    SetTitles(hChart, L"Cold Frame", L"Degrees under the glass and outside");
    SetData(hChart, {L"Glass", L"Outside"}, {33, 34, 32, 33, 35, 34, 33, 35, 34, 14, 15, 13, 14, 16, 15, 14, 15, 16});
    Set(hChart, CQP_nYAXISSCALECONTROL, 3);
    SetNumber(hChart, CQP_dYAXISMANUALMIN, 0);
    SetNumber(hChart, CQP_dYAXISMANUALMAX, 48);
    const wchar_t* const places[] = {L"Top", L"Top left", L"Left", L"Bottom left", L"Bottom", L"Bottom right", L"Right", L"Top right"};
    const int order[] = {1, 0, 7, 2, 6, 3, 4, 5};
    int number = 0;
    for (const int inside : {0, 8})
        for (const int place : order) {
            Add(hChart, {number++, place + inside, 1, {places[place], inside ? L"inside" : L"outside"}});
            Set(hChart, CQP_nTABORDER, inside ? 1 : 0);
            Set(hChart, CQP_dwTABACKCOLOR, int(inside ? Color(255, 250, 220) : Color(225, 236, 250)));
        }
}

// Numbers stand at the right of their column, which is wider than they are
void Grid(int hChart)
{
    SetRainfall(hChart);
    Add(hChart, {0,
                 6,
                 4,
                 {L" ", L"Wettest", L"Driest", L"Year", L"Bergen", L"280", L"105", L"2,320", L"Porto", L"181", L"20", L"1,251", L"Vienna",
                  L"72", L"38", L"641"}});
    Set(hChart, CQP_nTAHEADERROWS, 1);
    Set(hChart, CQP_bTAHEADERCOLUMN, 1);
    Set(hChart, CQP_nTAGRIDLINES, 3);
    Set(hChart, CQP_nTABORDER, 1);
    SetList<int>(hChart, CQP_naTACOLUMNCHARS, {6, 7, 6, 6});
    SetList<int>(hChart, CQP_naTACELLJUSTIFY, {0, 1, 1, 1, 0, 1, 1, 1, 0, 1, 1, 1, 0, 1, 1, 1});
    SetList<int>(hChart, CQP_naTACELLITALIC, {0, 1, 1, 1});
}

void TurnedHeaders(int hChart)
{
    SetRainfall(hChart);
    const std::vector<std::wstring> cells{L"Wettest month", L"Driest month", L"Whole year", L"280", L"20", L"4,212", L"255", L"38", L"3,950"};
    for (const int down : {0, 1}) {
        Add(hChart, {down, down ? 6 : 2, 3, cells});
        Set(hChart, CQP_nTAHEADERROWS, 1);
        Set(hChart, CQP_nTAHEADERORIENTATION, 1 + down);
        Set(hChart, CQP_nTAGRIDLINES, 3);
        Set(hChart, CQP_nTABORDER, 1);
        SetList<int>(hChart, CQP_naTACOLUMNCHARS, {5, 5, 5});
        SetList<int>(hChart, CQP_naTACELLJUSTIFY, std::vector<int>(9, 1));
    }
}

// Below the plot, a column for each point; the title of a row stands where the labels of the Y axis are
void AtThePoints(int hChart)
{
    SetRainfall(hChart);
    std::vector<std::wstring> cells;
    const struct { const wchar_t* pszTitle; int nFirst, nStep; } rows[] = {{L"Rainy days", 9, 1}, {L"Umbrellas", 120, 7}};
    for (const auto& row : rows) {
        cells.push_back(row.pszTitle);
        for (int month = 0; month < 12; ++month) cells.push_back(std::to_wstring(row.nFirst + row.nStep * (month * 5 % 7)));
    }
    int number = 0;
    for (const int place : {8, 9}) {
        Add(hChart, {number++, 100, 13, cells});
        Set(hChart, CQP_bTAHEADERCOLUMN, 1);
        Set(hChart, CQP_nTAAXISLOCATION, place);
        Set(hChart, CQP_nTABORDER, 2);
        Set(hChart, CQP_nTAGRIDLINES, 3);
    }
}

// A scientific graph has a column at each of its points, wherever they stand; with dates too.
template <bool bDates> void AtTheValues(int hChart)
{
    constexpr double kFirstDay = 45474; // 1 July 2024
    const std::vector<double> days{1, 2, 4, 7, 9, 14, 15, 21, 28};
    std::vector<float> heights;
    std::vector<std::wstring> cells{L"Height, cm"};
    std::vector<double> x;
    for (const double day : days) {
        heights.push_back(float(2 + day * day / 22));
        cells.push_back(std::to_wstring(int(heights.back())));
        x.push_back(bDates ? kFirstDay + day : day);
    }
    cells.push_back(L"Leaves");
    for (const double day : days) cells.push_back(std::to_wstring(2 + int(day) / 3));
    SetTitles(hChart, L"A Sunflower", bDates ? L"Dates of the measurements" : L"Days since it came up");
    SetData(hChart, {L"Height"}, heights);
    Set(hChart, CQP_bUSEDOUBLEXDATA, 1);
    SetList(hChart, CQP_daXDATA, x);
    Set(hChart, CQP_bSHOWLEGEND, 0);
    if (bDates) Set(hChart, CQP_nDATETIMEMODE, 1);
    Add(hChart, {0, 100, int(days.size()) + 1, cells});
    Set(hChart, CQP_bTAHEADERCOLUMN, 1);
    Set(hChart, CQP_nTAAXISLOCATION, 9);
    Set(hChart, CQP_nTABORDER, 2);
    Set(hChart, CQP_nTAGRIDLINES, 3);
}

// Tables of an axis lie in its band: taking room from the plot, over it, or outside it
void BesideAxes(int hChart)
{
    SetRainfall(hChart);
    SetList<int>(hChart, CQP_naSUBSETSPERAXIS, {2, 1});
    Set(hChart, CQP_nMULTIAXESSTYLE, 1);
    const struct { int nLocation, nPlace; const wchar_t* pszText;
    } tables[] = {{100, 1, L"Towns by the sea"},     {100, 3, L"Upper axis"},       {400, 5, L"Over the plot"},
                  {201, 5, L"Outside, at the left"}, {201, 7, L"and at the right"}, {101, 2, L"Inland"}};
    int number = 0;
    for (const auto& table : tables) {
        Add(hChart, {number++, table.nLocation, 1, {table.pszText}});
        Set(hChart, CQP_nTAAXISLOCATION, table.nPlace);
        Set(hChart, CQP_nTABORDER, 1);
        Set(hChart, CQP_dwTABACKCOLOR, int(Color(225, 236, 250)));
    }
}

// Outside the numbers of the X axis, and inside the frame
template <int nMethod> void OutsideAndInside(int hChart)
{
    SetRainfall(hChart);
    Set(hChart, CQP_nPLOTTINGMETHOD, nMethod);
    const struct { int nLocation, nPlace; const wchar_t* pszText;
    } tables[] = {{200, 1, L"Outside, above"}, {200, 5, L"Outside, below"}, {100, 3, L"Inside, above"}, {100, 7, L"Inside, below"}};
    int number = 0;
    for (const auto& table : tables) {
        Add(hChart, {number++, table.nLocation, 1, {table.pszText}});
        Set(hChart, CQP_nTAAXISLOCATION, table.nPlace);
        Set(hChart, CQP_nTABORDER, 1);
        Set(hChart, CQP_dwTABACKCOLOR, int(Color(225, 236, 250)));
    }
}

void InTheDataTable(int hChart)
{
    SetRainfall(hChart);
    Set(hChart, CQP_nGRAPHPLUSTABLE, 2);
    Set(hChart, CQP_dwTABLEBACKCOLOR, int(Color(40, 60, 110)));
    Set(hChart, CQP_dwTABLEFORECOLOR, int(Color(255, 255, 255)));
    std::vector<std::wstring> total{L"All three"};
    for (const int sum : {416, 328, 340, 274, 266, 240, 245, 300, 373, 456, 476, 509}) total.push_back(std::to_wstring(sum));
    Add(hChart, {0, 300, 13, total});
    Set(hChart, CQP_bTAHEADERCOLUMN, 1);
    Set(hChart, CQP_nTAAXISLOCATION, 9);
}

void TextBox(int hChart)
{
    SetRainfall(hChart);
    Add(hChart, {0, 8, 1, {L"Bergen lies where wet winds from the sea meet the first mountains.\nPorto has its rain in winter, Vienna in summer."}});
    Set(hChart, CQP_bTATEXTBOX, 1);
    Set(hChart, CQP_dwTABACKCOLOR, int(Color(255, 250, 220)));
    SetList<int>(hChart, CQP_naTACOLUMNCHARS, {20});
    Add(hChart, {1, 4, 1, {L"Measured at seven in the morning, and added up by the month."}});
    Set(hChart, CQP_nTABORDER, 2);
    SetList<int>(hChart, CQP_naTACELLITALIC, {1});
}

void Keys(int hChart)
{
    SetRainfall(hChart);
    Set(hChart, CQP_bSHOWLEGEND, 0);
    const int types[] = {38, 16, 30, 109, 42, 55, 4, 92};
    std::vector<std::wstring> cells;
    std::vector<int> keys;
    std::vector<COLORREF> colors;
    const wchar_t* const names[] = {L"Line", L"Small circle", L"Large square", L"Dashes", L"Dots and dashes", L"Filled", L"Circle", L"Arrow"};
    for (int row = 0; row < 8; ++row) {
        cells.insert(cells.end(), {L" ", names[row]});
        keys.insert(keys.end(), {types[row], 0});
        colors.insert(colors.end(), {Color(20 + 25 * row, 60, 200 - 20 * row), Color(0, 0, 0)});
    }
    Add(hChart, {0, 6, 2, cells});
    SetList(hChart, CQP_naTACELLTYPE, keys);
    SetList(hChart, CQP_dwaTACELLCOLOR, colors);
}

const Theme theme{
    {L"table-everywhere", CQO_GRAPH, {900, 640}, Everywhere}, {L"table-grid", CQO_GRAPH, Size, Grid},
    {L"table-turned-headers", CQO_GRAPH, Size, TurnedHeaders}, {L"table-at-the-points", CQO_GRAPH, Size, AtThePoints},
    {L"table-at-the-values", CQO_SGRAPH, Size, AtTheValues<false>}, {L"table-at-the-dates", CQO_SGRAPH, Size, AtTheValues<true>},
    {L"table-in-the-data-table", CQO_GRAPH, Size, InTheDataTable}, {L"table-text-box", CQO_GRAPH, Size, TextBox},
    {L"table-keys", CQO_GRAPH, Size, Keys},                   {L"table-beside-axes", CQO_GRAPH, Size, BesideAxes},
    {L"table-outside-and-inside", CQO_GRAPH, Size, OutsideAndInside<CQPM_LINE>},
    {L"table-beside-lying-bars", CQO_GRAPH, Size, OutsideAndInside<CQPM_HORZBAR>},
};

} // namespace
