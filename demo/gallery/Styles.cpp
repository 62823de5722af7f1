/*
 * Shows one set of rainfall data under many property values, so that pictures differ by the
 * setting under test. Each template loads the data first and then applies its arguments; as these
 * are template arguments, each variant is a plain function taking a chart handle, which is what
 * the theme table stores. A new variant therefore needs a row of its own there.
 */
#include "demo/Data.h"
#include "demo/Gallery.h"

// The ready-made looks: quick styles, borders, places of the legend, and the three ways of playing a picture.
namespace {

constexpr SIZE Size{480, 320};

// bPictures is 0 or 1 and goes straight into the bitmap property; the theme runs the twelve styles
// once with each.
template <int nStyle, int bPictures> void QuickStyle(int hChart)
{
    SetRainfall(hChart);
    Set(hChart, CQP_nPLOTTINGMETHOD, 1);
    Set(hChart, CQP_bBITMAPGRADIENTMODE, bPictures);
    Set(hChart, CQP_nQUICKSTYLE, nStyle);
}

// Besides the border this sets a desk colour, a table below or beside the graph's data settings
// and whole numbers, the same for all five borders, so that nBorder remains the one difference.
template <int nBorder> void Border(int hChart)
{
    SetRainfall(hChart);
    Set(hChart, CQP_nBORDERSTYLE, nBorder);
    // Color gives an unsigned COLORREF, and the cast makes the conversion to a signed number
    // explicit.
    Set(hChart, CQP_dwDESKBACKCOLOR, int(Color(214, 220, 228)));
    Set(hChart, CQP_nGRAPHPLUSTABLE, 2);
    Set(hChart, CQP_nNUMERICPRECISION, 0);
}

// nArrangement: 0 keys above their texts, 1 beside them
template <int nPlace, int nArrangement> void Legend(int hChart)
{
    // nPlace follows the names in the theme: 0 top, 1 bottom, 2 left, 3 right.
    SetRainfall(hChart);
    Set(hChart, CQP_nLEGENDSTYLE, nPlace);
    Set(hChart, CQP_nLEGENDARRANGEMENT, nArrangement);
}

// Every axis has a legend of its own: 2 in its band, 5 beside it.
template <int nArrangement> void LegendOfEachAxis(int hChart)
{
    // Place 0 is fixed, and only the arrangement varies.
    Legend<0, nArrangement>(hChart);
    // Splits the three rainfall subsets: the first on one axis, the other two on the next.
    SetList<int>(hChart, CQP_naSUBSETSPERAXIS, {1, 2});
}

// Different line types, points and texts, so that a difference between the modes shows.
template <int nMode> void RenderMode(int hChart)
{
    SetRainfall(hChart);
    Set(hChart, CQP_nRENDERMODE, nMode);
    Set(hChart, CQP_nPLOTTINGMETHOD, 17);
    // This list and the one below have an entry for each of the three subsets, so no two subsets
    // share a line type or a point type.
    SetList<int>(hChart, CQP_naSUBSETLINETYPES, {1, 6, 22});
    SetList<int>(hChart, CQP_naSUBSETPOINTTYPES, {3, 5, 8});
}

// Each render mode appears at three sizes, from 300 by 200 to 3000 by 2000, with the same set-up,
// which shows how lines, points and texts scale.
const Theme theme{
    {L"quick-01", CQO_GRAPH, Size, QuickStyle<1, 0>},
    {L"quick-02", CQO_GRAPH, Size, QuickStyle<2, 0>},
    {L"quick-03", CQO_GRAPH, Size, QuickStyle<3, 0>},
    {L"quick-04", CQO_GRAPH, Size, QuickStyle<4, 0>},
    {L"quick-05", CQO_GRAPH, Size, QuickStyle<5, 0>},
    {L"quick-06", CQO_GRAPH, Size, QuickStyle<6, 0>},
    {L"quick-07", CQO_GRAPH, Size, QuickStyle<7, 0>},
    {L"quick-08", CQO_GRAPH, Size, QuickStyle<8, 0>},
    {L"quick-09", CQO_GRAPH, Size, QuickStyle<9, 0>},
    {L"quick-10", CQO_GRAPH, Size, QuickStyle<10, 0>},
    {L"quick-11", CQO_GRAPH, Size, QuickStyle<11, 0>},
    {L"quick-12", CQO_GRAPH, Size, QuickStyle<12, 0>},
    {L"quick-01-pictures", CQO_GRAPH, Size, QuickStyle<1, 1>},
    {L"quick-02-pictures", CQO_GRAPH, Size, QuickStyle<2, 1>},
    {L"quick-03-pictures", CQO_GRAPH, Size, QuickStyle<3, 1>},
    {L"quick-04-pictures", CQO_GRAPH, Size, QuickStyle<4, 1>},
    {L"quick-05-pictures", CQO_GRAPH, Size, QuickStyle<5, 1>},
    {L"quick-06-pictures", CQO_GRAPH, Size, QuickStyle<6, 1>},
    {L"quick-07-pictures", CQO_GRAPH, Size, QuickStyle<7, 1>},
    {L"quick-08-pictures", CQO_GRAPH, Size, QuickStyle<8, 1>},
    {L"quick-09-pictures", CQO_GRAPH, Size, QuickStyle<9, 1>},
    {L"quick-10-pictures", CQO_GRAPH, Size, QuickStyle<10, 1>},
    {L"quick-11-pictures", CQO_GRAPH, Size, QuickStyle<11, 1>},
    {L"quick-12-pictures", CQO_GRAPH, Size, QuickStyle<12, 1>},
    {L"border-shadow", CQO_GRAPH, Size, Border<0>},
    {L"border-thin", CQO_GRAPH, Size, Border<1>},
    {L"border-none", CQO_GRAPH, Size, Border<2>},
    {L"border-inset", CQO_GRAPH, Size, Border<3>},
    {L"border-thick", CQO_GRAPH, Size, Border<4>},
    {L"legend-top", CQO_GRAPH, Size, Legend<0, 0>},
    {L"legend-bottom", CQO_GRAPH, Size, Legend<1, 0>},
    {L"legend-left", CQO_GRAPH, Size, Legend<2, 0>},
    {L"legend-right", CQO_GRAPH, Size, Legend<3, 0>},
    {L"legend-top-rows", CQO_GRAPH, Size, Legend<0, 1>},
    {L"legend-bottom-rows", CQO_GRAPH, Size, Legend<1, 1>},
    {L"legend-left-rows", CQO_GRAPH, Size, Legend<2, 1>},
    {L"legend-right-rows", CQO_GRAPH, Size, Legend<3, 1>},
    {L"legend-in-bands", CQO_GRAPH, Size, LegendOfEachAxis<2>},
    {L"legend-beside-bands", CQO_GRAPH, Size, LegendOfEachAxis<5>},
    {L"mode-0-small", CQO_GRAPH, {300, 200}, RenderMode<0>},
    {L"mode-1-small", CQO_GRAPH, {300, 200}, RenderMode<1>},
    {L"mode-2-small", CQO_GRAPH, {300, 200}, RenderMode<2>},
    {L"mode-0", CQO_GRAPH, {800, 600}, RenderMode<0>},
    {L"mode-1", CQO_GRAPH, {800, 600}, RenderMode<1>},
    {L"mode-2", CQO_GRAPH, {800, 600}, RenderMode<2>},
    {L"mode-0-large", CQO_GRAPH, {3000, 2000}, RenderMode<0>},
    {L"mode-1-large", CQO_GRAPH, {3000, 2000}, RenderMode<1>},
    {L"mode-2-large", CQO_GRAPH, {3000, 2000}, RenderMode<2>},
};

} // namespace
