/*
 * Sets up 3D charts of three sorts: a computed landscape, bars from tables of values, and paths
 * through space. SetGrid turns a height function into X, Y and Z lists for the landscape and the
 * paths, while the bars get their values from SetRainfall or SetData. SetLandscape, SetBars and
 * Paths give complete charts, and the other functions call one of them first and then replace
 * single properties, so their own settings have to come after that call. The theme table at the
 * end lists each variant with its name and size.
 */
#include "demo/Data.h"
#include "demo/Gallery.h"

namespace {

constexpr SIZE Size{640, 480};
// Values of CQP_nPLOTTINGMETHOD for surfaces. Paths uses the same numbers for points, lines and
// areas, because it sets another CQP_nPOLYMODE.
constexpr int kWireFrame = 0, kSurface = 1, kShading = 2, kPixels = 3, kContouring = 4;

// X runs with the points, Z with the subsets; fHeight makes Y of both, each from -1 to 1.
template <class Height> void SetGrid(int hChart, int nSubsets, int nPoints, Height fHeight)
{
    CQGLOBALSETTINGS settings{};
    // The settings are read, changed in two fields and written back, so that the other fields keep
    // what the chart had.
    CQgetglobal(hChart, &settings);
    settings.nSubsets = nSubsets;
    settings.nPoints = nPoints;
    CQsetglobal(hChart, &settings);
    std::vector<float> x, y, z;
    for (int s = 0; s < nSubsets; ++s)
        for (int p = 0; p < nPoints; ++p) {
            // Maps the first index to -1 and the last to 1; with 30 points, p = 0 gives -1 and p =
            // 29 gives 1. Both counts must be at least 2, or this divides by zero.
            const double across = 2.0 * p / (nPoints - 1) - 1, deep = 2.0 * s / (nSubsets - 1) - 1;
            // X runs from 0 to 10 and, below, Z from 0 to 6. Places in annotations use these
            // units, not -1 to 1.
            x.push_back(float(5 + 5 * across));
            y.push_back(float(fHeight(across, deep)));
            z.push_back(float(3 + 3 * deep));
        }
    // The three lists share one order: point p of subset s is at s * nPoints + p.
    SetList(hChart, CQP_faXDATA, x);
    SetList(hChart, CQP_faYDATA, y);
    SetList(hChart, CQP_faZDATA, z);
}

// A mountain beside a valley
void SetLandscape(int hChart, int nMethod)
{
    SetTitles(hChart, L"Height of the Land", L"Metres above the sea");
    SetGrid(hChart, 30, 30, [](double x, double z) {
        // A bell shape that is 1 at its centre; a smaller width makes it steeper.
        const auto hill = [&](double cx, double cz, double width) { return std::exp(-((x - cx) * (x - cx) + (z - cz) * (z - cz)) / width); };
        // A plain at 400 with a summit of about 1300 at (0.35, -0.3), a valley down to about 70 at
        // (-0.5, 0.4) and a lower hill behind it. On the axes the summit is at X 6.75 and Z 2.1,
        // the valley at X 2.5 and Z 4.2.
        return 400 + 900 * hill(0.35, -0.3, 0.15) - 330 * hill(-0.5, 0.4, 0.2) + 250 * hill(-0.5, -0.7, 0.1);
    });
    Set(hChart, CQP_szXAXISLABEL, L"East (km)");
    Set(hChart, CQP_szYAXISLABEL, L"Height (m)");
    Set(hChart, CQP_szZAXISLABEL, L"South (km)");
    Set(hChart, CQP_nPLOTTINGMETHOD, nMethod);
    // Rotation, elevation and the hidden angle text are defaults that Turned, Tilted and
    // LinesOnFloor replace.
    Set(hChart, CQP_nDEGREEOFROTATION, 40);
    Set(hChart, CQP_nVIEWELEVATION, 15);
    Set(hChart, CQP_bSHOWANGLETEXT, 0);
    // Thirteen colours from green through brown to white, so that they read as rising land.
    SetList<COLORREF>(hChart, CQP_dwaSUBSETCOLORS, {Color(47, 110, 84), Color(92, 150, 92), Color(150, 186, 104), Color(208, 204, 130), Color(214, 172, 102),
                                                    Color(188, 128, 82), Color(160, 98, 74), Color(190, 160, 150), Color(208, 190, 184), Color(220, 208, 204),
                                                    Color(232, 226, 224), Color(244, 240, 240), Color(252, 252, 252)});
}

// Makes the method a template argument, so that the theme can store a function that takes the
// chart alone.
template <int nMethod> void Landscape(int hChart)
{
    SetLandscape(hChart, nMethod);
}

void WhiteShading(int hChart)
{
    SetLandscape(hChart, kShading);
    Set(hChart, CQP_nSHADINGSTYLE, 0);
}

void Walls(int hChart)
{
    SetLandscape(hChart, kShading);
    Set(hChart, CQP_bWALLS, 1);
}

template <int nRotation> void Turned(int hChart)
{
    SetLandscape(hChart, kShading);
    Set(hChart, CQP_nDEGREEOFROTATION, nRotation);
    // SetLandscape has switched the angle text off; here it shows which rotation the picture has.
    Set(hChart, CQP_bSHOWANGLETEXT, 1);
}

// The theme uses -20, 0 and 35: from below, level and from above.
template <int nElevation> void Tilted(int hChart)
{
    SetLandscape(hChart, kShading);
    Set(hChart, CQP_nVIEWELEVATION, nElevation);
}

// nPlane as CQP_nSHOWCONTOUR
template <int nPlane, int nMethod> void ContourPlane(int hChart)
{
    // The plane is combined with any drawing method: the theme puts it over a wire frame and under
    // a shaded surface.
    SetLandscape(hChart, nMethod);
    Set(hChart, CQP_nSHOWCONTOUR, nPlane);
}

// nPlace as CQP_nLEGENDSTYLE
template <int nPlace, int bBar> void BandLegend(int hChart)
{
    // Uses the contouring method, where colours stand for bands of height. The numbers of nPlace
    // are those of the legend pictures in Styles.cpp: 0 top, 1 bottom, 2 left, 3 right.
    SetLandscape(hChart, kContouring);
    Set(hChart, CQP_bNOCONTOUREDGES, 1);
    Set(hChart, CQP_nLEGENDSTYLE, nPlace);
    Set(hChart, CQP_bLEGENDCONTOURBAR, bBar);
}

// On white the band colours of the land are too pale for lines.
void LinesOnFloor(int hChart)
{
    SetLandscape(hChart, kWireFrame);
    Set(hChart, CQP_nSHOWCONTOUR, 2);
    // Heights lie between about 70 and 1300, so steps of 200 counted from 0 make seven bands, as
    // many as there are colours below. A smaller interval needs more colours.
    SetNumber(hChart, CQP_dCONTOURINTERVAL, 200);
    Set(hChart, CQP_nVIEWELEVATION, 25);
    SetList<COLORREF>(hChart, CQP_dwaSUBSETCOLORS, {Color(190, 200, 210), Color(30, 80, 200), Color(0, 150, 150), Color(40, 150, 40), Color(220, 140, 0), Color(220, 60, 0),
                                                    Color(170, 0, 60)});
}

// Texts that grow with the chart are tiny here.
void Small(int hChart)
{
    SetLandscape(hChart, kShading);
    Set(hChart, CQP_bFIXEDFONTSIZE, 1);
    Set(hChart, CQP_nFONTSIZE, 3);
}

// Lines at values that matter
void AxisLines(int hChart)
{
    SetLandscape(hChart, kWireFrame);
    Set(hChart, CQP_bSHOWHORZLINEANNOTATIONS, 1);
    // The value is a height in metres. The text, colour and type lists go with it by position, so
    // a second line needs an entry in each.
    SetList<double>(hChart, CQP_daHORZLINEANNOTATION, {800});
    SetTexts(hChart, CQP_szaHORZLINEANNOTATIONTEXT, {L"Tree line"});
    SetList<COLORREF>(hChart, CQP_dwaHORZLINEANNOTATIONCOLOR, {Color(40, 130, 60)});
    SetList<int>(hChart, CQP_naHORZLINEANNOTATIONTYPE, {5});
    Set(hChart, CQP_bSHOWVERTLINEANNOTATIONS, 1);
    // A place on X, which runs from 0 to 10; the Z line further down is at 3, the middle of 0 to
    // 6.
    SetList<double>(hChart, CQP_daVERTLINEANNOTATION, {7});
    SetTexts(hChart, CQP_szaVERTLINEANNOTATIONTEXT, {L"Road"});
    SetList<COLORREF>(hChart, CQP_dwaVERTLINEANNOTATIONCOLOR, {Color(190, 40, 40)});
    Set(hChart, CQP_bSHOWZAXISANNOTATIONS, 1);
    SetList<double>(hChart, CQP_daZAXISANNOTATION, {3});
    SetTexts(hChart, CQP_szaZAXISANNOTATIONTEXT, {L"River"});
    SetList<COLORREF>(hChart, CQP_dwaZAXISANNOTATIONCOLOR, {Color(40, 90, 200)});
}

// Symbols with their names, at places of the surface
void Marks(int hChart)
{
    SetLandscape(hChart, kShading);
    SetList<int>(hChart, CQP_naGRAPHANNOTATIONTYPE, {8, 8, 5});
    // Entry n of each list belongs to the same symbol. The first is at the summit, the second
    // above the valley floor and the third on the plain, where the ground is near 400; the heights
    // have to follow the formula in SetLandscape.
    SetList<double>(hChart, CQP_daGRAPHANNOTATIONX, {6.7, 2.5, 7.5});
    SetList<double>(hChart, CQP_daGRAPHANNOTATIONY, {1300, 120, 410});
    SetList<double>(hChart, CQP_daGRAPHANNOTATIONZ, {2.1, 4.2, 5});
    SetTexts(hChart, CQP_szaGRAPHANNOTATIONTEXT, {L"|lSummit", L"Lake", L"Village"});
    SetList<COLORREF>(hChart, CQP_dwaGRAPHANNOTATIONCOLOR, {Color(190, 40, 40), Color(150, 200, 255), Color(255, 220, 120)});
    Set(hChart, CQP_nGRAPHANNOTATIONTEXTSIZE, 100);
    Set(hChart, CQP_bSHOWANNOTATIONS, 1);
    Set(hChart, CQP_bANNOTATIONSONSURFACES, 1);
}

// Shapes are drawn flat, between points of the box.
void Figures(int hChart)
{
    SetLandscape(hChart, kWireFrame);
    constexpr int kFirstVertex = 74, kVertex = 75, kOutline = 78, kLineStart = 43, kLineEnd = 45, kCallout = 37, kText = 0;
    // Ten entries, matched by position in all the lists below. The first five go round a rectangle
    // on X 1 to 4 and Z 4 to 5.5 and come back to its first corner. The next three draw a line
    // along X from 9 to 6 and then up to 1300, and the last two are the callout at the summit and
    // a text.
    SetList<int>(hChart, CQP_naGRAPHANNOTATIONTYPE, {kFirstVertex, kVertex, kVertex, kVertex, kOutline, kLineStart, kLineEnd, kLineEnd, kCallout, kText});
    SetList<double>(hChart, CQP_daGRAPHANNOTATIONX, {1, 4, 4, 1, 1, 9, 6, 6, 6.7, 1});
    SetList<double>(hChart, CQP_daGRAPHANNOTATIONY, {50, 50, 50, 50, 50, 50, 50, 1300, 1300, 50});
    SetList<double>(hChart, CQP_daGRAPHANNOTATIONZ, {4, 4, 5.5, 5.5, 4, 1, 1, 1, 2.1, 5.5});
    // Entries that draw no text still need a blank one, or the two real texts would move to other
    // entries.
    SetTexts(hChart, CQP_szaGRAPHANNOTATIONTEXT, {L" ", L" ", L" ", L" ", L" ", L" ", L" ", L" ", L"Highest point", L"|CFuture lake"});
    // Colours stand at the entry that ends the outline, at the start of the line and at the two
    // texts; the remaining entries get 0.
    SetList<COLORREF>(hChart, CQP_dwaGRAPHANNOTATIONCOLOR, {0, 0, 0, 0, Color(30, 70, 150), Color(190, 40, 40), 0, 0, Color(190, 40, 40), Color(30, 70, 150)});
    Set(hChart, CQP_nGRAPHANNOTATIONTEXTSIZE, 100);
    Set(hChart, CQP_bSHOWANNOTATIONS, 1);
}

// Beside the plot, and one that users move
void Tables(int hChart)
{
    SetLandscape(hChart, kShading);
    const struct {
        int nLocation, nColumns;
        std::vector<std::wstring> cells;
    } tables[] = {
        {6, 2, {L"Peak", L"1,302 m", L"Pass", L"571 m", L"Valley", L"74 m"}},
        {1, 1, {L"Surveyed in 1998"}},
        {16, 1, {L"Drag me"}},
    };
    int number = 0;
    for (const auto& table : tables) {
        // Selects the table to which the settings below belong, so it must come first in the loop.
        Set(hChart, CQP_nWORKINGTABLE, number++);
        Set(hChart, CQP_bTASHOW, 1);
        Set(hChart, CQP_nTALOCATION, table.nLocation);
        Set(hChart, CQP_nTACOLUMNS, table.nColumns);
        // Six cells in two columns make three rows. The division drops a remainder, so the number
        // of cells has to be a multiple of nColumns.
        Set(hChart, CQP_nTAROWS, int(table.cells.size()) / table.nColumns);
        SetTexts(hChart, CQP_szaTACELLTEXT, table.cells);
        // Room for 7 and 8 characters: the longest value, "1,302 m", has 7.
        if (table.nColumns == 2) SetList<int>(hChart, CQP_naTACOLUMNCHARS, {7, 8});
    }
    // The loop leaves the third table selected, so this position goes to the one that says "Drag
    // me".
    Set(hChart, CQP_nTAX, 400);
    Set(hChart, CQP_nTAY, 380);
}

// Keeps the lines and places of AxisLines and replaces titles and texts by long ones, to see how
// the layout makes room for them.
void LongTexts(int hChart)
{
    AxisLines(hChart);
    Set(hChart, CQP_szXAXISLABEL, L"Distance from the western border of the map, in kilometres");
    Set(hChart, CQP_szYAXISLABEL, L"Height above the mean level of the Adriatic Sea, in metres");
    Set(hChart, CQP_szZAXISLABEL, L"Distance from the northern border of the map, in kilometres");
    SetTexts(hChart, CQP_szaHORZLINEANNOTATIONTEXT, {L"No trees above this line"});
    SetTexts(hChart, CQP_szaVERTLINEANNOTATIONTEXT, {L"Road to the pass"});
    SetTexts(hChart, CQP_szaZAXISANNOTATIONTEXT, {L"River and railway"});
}

void SetBars(int hChart)
{
    SetRainfall(hChart);
    // One colour for each of the three rainfall subsets; ManyBars has to bring its own twelve.
    SetList<COLORREF>(hChart, CQP_dwaSUBSETCOLORS, {Color(70, 130, 180), Color(95, 158, 110), Color(205, 133, 63)});
    Set(hChart, CQP_szZAXISLABEL, L"");
    Set(hChart, CQP_nPOLYMODE, 2);
    Set(hChart, CQP_nPLOTTINGMETHOD, kShading);
    Set(hChart, CQP_nDEGREEOFROTATION, 330);
    Set(hChart, CQP_nVIEWELEVATION, 15);
    Set(hChart, CQP_bSHOWANGLETEXT, 0);
}

// As a new chart stands: seen from the front, level with the floor
template <int nElevation> void BarsFromTheFront(int hChart)
{
    // SetBars turns the chart to 330 degrees and 15 up; both are replaced here.
    SetBars(hChart);
    Set(hChart, CQP_nDEGREEOFROTATION, 0);
    Set(hChart, CQP_nVIEWELEVATION, nElevation);
}

// Each week of a year at twelve places: every fifth or so can be named.
void ManyBars(int hChart)
{
    SetBars(hChart);
    SetTitles(hChart, L"Visitors", L"Thousands a week");
    std::vector<std::wstring> places, weeks;
    std::vector<float> visitors;
    for (int place = 1; place <= 12; ++place) {
        places.push_back(L"Museum " + std::to_wstring(place));
        // The values stay between 0.5 and 9.5, with the peak near week 26, where the cosine is
        // about -1. The weeks are the inner loop because SetData takes one subset after the other:
        // 12 * 52 = 624 values.
        for (int week = 1; week <= 52; ++week) visitors.push_back(float(5 - 3 * std::cos(week * 0.12) + 1.5 * std::cos(place * 0.6)));
    }
    for (int week = 1; week <= 52; ++week) weeks.push_back(L"Week " + std::to_wstring(week));
    SetData(hChart, places, visitors);
    SetTexts(hChart, CQP_szaPOINTLABELS, weeks);
    std::vector<COLORREF> colors;
    // A ramp from blue to ochre. The last place gets 192, 176, 82, so all parts stay within 0 to
    // 255; many more places would leave that range.
    for (int place = 0; place < 12; ++place) colors.push_back(Color(60 + 12 * place, 110 + 6 * place, 170 - 8 * place));
    SetList(hChart, CQP_dwaSUBSETCOLORS, colors);
}

// Three ways through a room; the second one has a gap. nMethod: 0 points, 1 lines, 2 both, 3 areas
template <int nMethod> void Paths(int hChart)
{
    SetTitles(hChart, L"Flight of Three Bees", L"The second was out of sight for a while");
    SetGrid(hChart, 3, 40, [](double x, double z) { return 1.2 + 0.5 * std::sin(5 * x + 2 * z) + 0.2 * z; });
    float gap = 1.5f;
    // With 40 points to a path, the values 55 to 61 are points 15 to 21 of the second one.
    for (int n = 55; n < 62; ++n) CQvsetcellA(hChart, CQP_faYDATA, n, &gap);
    // The same number as gap, which turns those cells into missing points. Any other height of
    // exactly 1.5 would be missing too.
    SetNumber(hChart, CQP_dNULLDATAVALUE, 1.5);
    // X and Z begin at 0, so -1 matches no real coordinate on either axis.
    SetNumber(hChart, CQP_dNULLDATAVALUEX, -1);
    SetNumber(hChart, CQP_dNULLDATAVALUEZ, -1);
    SetTexts(hChart, CQP_szaSUBSETLABELS, {L"Worker", L"Drone", L"Queen"});
    if (nMethod == 1) SetList<int>(hChart, CQP_naSUBSETLINETYPES, {5, 5, 5});
    SetList<int>(hChart, CQP_naSUBSETPOINTTYPES, {3, 5, 7});
    SetList<COLORREF>(hChart, CQP_dwaSUBSETCOLORS, {Color(214, 120, 36), Color(60, 110, 170), Color(150, 60, 120)});
    Set(hChart, CQP_szXAXISLABEL, L"Length (m)");
    Set(hChart, CQP_szYAXISLABEL, L"Height (m)");
    Set(hChart, CQP_szZAXISLABEL, L"Width (m)");
    Set(hChart, CQP_nPOLYMODE, 4);
    // Together with CQP_nPOLYMODE 4 the method numbers mean points, lines, both or areas, not the
    // surface constants above.
    Set(hChart, CQP_nPLOTTINGMETHOD, nMethod);
    Set(hChart, CQP_nDEGREEOFROTATION, 30);
    Set(hChart, CQP_nVIEWELEVATION, 10);
    Set(hChart, CQP_bSHOWANGLETEXT, 0);
}

void WideLegend(int hChart)
{
    Paths<1>(hChart);
    Set(hChart, CQP_nLEGENDSTYLE, 3);
    // Replaces the short names that Paths has set, so that the legend must cope with texts of very
    // different length.
    SetTexts(hChart, CQP_szaSUBSETLABELS, {L"A worker from the hive behind the barn", L"A drone of unknown origin", L"The young queen"});
}

// The large picture runs the same function as the shaded one at 1600 by 1200, so the two differ in
// size alone.
const Theme theme{
    {L"surface-wire-frame", CQO_SGRAPH3D, Size, Landscape<kWireFrame>},
    {L"surface-plain", CQO_SGRAPH3D, Size, Landscape<kSurface>},
    {L"surface-shaded", CQO_SGRAPH3D, Size, Landscape<kShading>},
    {L"surface-shaded-white", CQO_SGRAPH3D, Size, WhiteShading},
    {L"surface-pixels", CQO_SGRAPH3D, Size, Landscape<kPixels>},
    {L"surface-bands", CQO_SGRAPH3D, Size, Landscape<kContouring>},
    {L"surface-walls", CQO_SGRAPH3D, Size, Walls},
    {L"surface-lines-on-floor", CQO_SGRAPH3D, Size, LinesOnFloor},
    {L"surface-colors-on-top", CQO_SGRAPH3D, Size, ContourPlane<3, kWireFrame>},
    {L"surface-colors-on-floor", CQO_SGRAPH3D, Size, ContourPlane<4, kShading>},
    {L"surface-legend-top", CQO_SGRAPH3D, Size, BandLegend<0, 0>},
    {L"surface-legend-bottom", CQO_SGRAPH3D, Size, BandLegend<1, 0>},
    {L"surface-legend-left", CQO_SGRAPH3D, Size, BandLegend<2, 0>},
    {L"surface-legend-right", CQO_SGRAPH3D, Size, BandLegend<3, 0>},
    {L"surface-bar-right", CQO_SGRAPH3D, Size, BandLegend<3, 1>},
    {L"surface-bar-left", CQO_SGRAPH3D, Size, BandLegend<2, 1>},
    {L"surface-bar-top", CQO_SGRAPH3D, Size, BandLegend<0, 1>},
    {L"surface-bar-bottom", CQO_SGRAPH3D, Size, BandLegend<1, 1>},
    {L"surface-turned-0", CQO_SGRAPH3D, Size, Turned<0>},
    {L"surface-turned-130", CQO_SGRAPH3D, Size, Turned<130>},
    {L"surface-turned-220", CQO_SGRAPH3D, Size, Turned<220>},
    {L"surface-turned-310", CQO_SGRAPH3D, Size, Turned<310>},
    {L"surface-from-below", CQO_SGRAPH3D, Size, Tilted<-20>},
    {L"surface-level", CQO_SGRAPH3D, Size, Tilted<0>},
    {L"surface-from-above", CQO_SGRAPH3D, Size, Tilted<35>},
    {L"surface-small", CQO_SGRAPH3D, {300, 200}, Small},
    {L"surface-large", CQO_SGRAPH3D, {1600, 1200}, Landscape<kShading>},
    {L"surface-axis-lines", CQO_SGRAPH3D, Size, AxisLines},
    {L"surface-marks", CQO_SGRAPH3D, Size, Marks},
    {L"surface-figures", CQO_SGRAPH3D, Size, Figures},
    {L"surface-tables", CQO_SGRAPH3D, Size, Tables},
    {L"surface-long-texts", CQO_SGRAPH3D, Size, LongTexts},
    {L"surface-bars", CQO_SGRAPH3D, Size, SetBars},
    {L"surface-bars-level", CQO_SGRAPH3D, Size, BarsFromTheFront<0>},
    {L"surface-bars-from-front", CQO_SGRAPH3D, Size, BarsFromTheFront<10>},
    {L"surface-many-bars", CQO_SGRAPH3D, Size, ManyBars},
    {L"surface-wide-legend", CQO_SGRAPH3D, Size, WideLegend},
    {L"surface-points", CQO_SGRAPH3D, Size, Paths<0>},
    {L"surface-lines", CQO_SGRAPH3D, Size, Paths<1>},
    {L"surface-points-lines", CQO_SGRAPH3D, Size, Paths<2>},
    {L"surface-areas", CQO_SGRAPH3D, Size, Paths<3>},
};

} // namespace
