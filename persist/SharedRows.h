/*
 * Supplies the pieces from which chart types build their state tables: constexpr row tables that
 * are nested by address, steps for what is no plain field, and a limit for cursors. A nested row
 * is present only if its own version and that of the nesting row both allow it, so a table with 0
 * throughout takes its version from the row that names it. A row added, moved or removed here
 * changes the format of every type that nests the table, in the middle of its state.
 */
#pragma once

#include "core/Limits.h"
#include "persist/StateRow.h"

// Rows and steps that several chart types have, each at its own place and since its own version.

void WalkNothing(CStateWalk& walk, RBaseEnt& chart);         // 32 bits of no use
// Stored in pairs, one colour of each page at a time, not one palette after the other.
void WalkPalettes(CStateWalk& walk, RBaseEnt& chart);        // colours of the "Color" and the "Style" page
// Acts only on states older than 3009, so it needs a row of version 0: a step in an absent row is
// not called.
void EditOldHostValues(CStateWalk& walk, RBaseEnt& chart);   // menus of the oldest charts change the host's values
// Moves the first 9 letters as raw wchar_t, 18 bytes on Windows.
void WalkUnitLetters(CStateWalk& walk, RBaseEnt& chart);
// Moves no bytes; it releases the loaded bitmaps once the new names are in place.
void ForgetLoadedBitmaps(CStateWalk& walk, RBaseEnt& chart); // after the last name of a bitmap

// Gives 0 for a number that is neither; the old value plays no part.
int LimitCursor(int nValue, int nOld); // a cursor code, or a cursor of this process

namespace SharedState {

using Chart = RBaseEnt;

// A handle saved by another process may mean nothing in this one, so each value passes LimitCursor
// after loading.
inline constexpr StateRow kMouseCursors[] = {
    {0, AT(m_MouseCursors.nDefault), LimitCursor},
    {0, AT(m_MouseCursors.nZoom), LimitCursor},
    {0, AT(m_MouseCursors.nZoomTooSmall), LimitCursor},
    {0, AT(m_MouseCursors.nHotSpot), LimitCursor},
};

inline constexpr StateRow kDialogPages[] = {
    {0, AT(m_Dialogs.bGeneralPage)},
    {0, AT(m_Dialogs.bPlotPage)},
    {0, AT(m_Dialogs.bSubsetsPage)},
    {0, AT(m_Dialogs.bPointsPage)},
    {0, AT(m_Dialogs.bFontPage)},
    {0, AT(m_Dialogs.bColorPage)},
    {0, AT(m_Dialogs.bPieGeneralPage)},
    {0, AT(m_Dialogs.bSlicesPage)},
    {0, AT(m_Dialogs.bGeneral3DPage)},
    {0, AT(m_Dialogs.bMorePage)},
    {0, AT(m_Dialogs.bStylePage)},
    {0, AT(m_Dialogs.bAxisPage)},
};

// The pie rows nest this directly and the surface rows through kAnnotationPlaces, since version
// 4005 in both.
inline constexpr StateRow kExportChoices[] = {
    {0, AT(m_Export.nFormat)},
    {0, AT(m_Export.nDestination)},
    {0, AT(m_Export.strFileName)},
    {0, AT(m_Export.nSizeUnit)},
    {0, AT(m_Export.strWidth)},
    {0, AT(m_Export.strHeight)},
};

// A table annotation. Older states bring only its colours and text size.
inline constexpr StateRow kTable[] = {
    {0, AT(m_aTables[Table(c)].nLocation)},
    {0, AT(m_aTables[Table(c)].bShow)},
    {0, AT(m_aTables[Table(c)].nRows)},
    {0, AT(m_aTables[Table(c)].nColumns)},
    {0, AT(m_aTables[Table(c)].nHeaderRows)},
    {0, AT(m_aTables[Table(c)].bHeaderColumn)},
    {0, AT(m_aTables[Table(c)].nHeaderOrientation)},
    {0, AT(m_aTables[Table(c)].nBorder)},
    {0, AT(m_aTables[Table(c)].nTextSize), 100},
    {0, AT(m_aTables[Table(c)].nAxisLocation)},
    {0, AT(m_aTables[Table(c)].nGridLines)},
    {0, AT(m_aTables[Table(c)].crBack), 1},
    {0, AT(m_aTables[Table(c)].crEdge), 1},
    {0, AT(m_aTables[Table(c)].aCellJustify)},
    {0, AT(m_aTables[Table(c)].strFont)},
    {0, AT(m_aTables[Table(c)].aCellFont)},
    {0, AT(m_aTables[Table(c)].aCellType)},
    {0, AT(m_aTables[Table(c)].aCellText)},
    {0, AT(m_aTables[Table(c)].aCellColor)},
    {0, AT(m_aTables[Table(c)].aCellHotSpot)},
    {0, AT(m_aTables[Table(c)].aColumnChars)},
};

// Apart from kTable because the place of tables 0 to 19 is in the format only since 4017, their
// contents since 3018 or 3024.
inline constexpr StateRow kTablePlace[] = {
    {0, AT(m_aTables[Table(c)].nX)},       {0, AT(m_aTables[Table(c)].nY)},       {0, AT(m_aTables[Table(c)].nWidth)},
    {0, AT(m_aTables[Table(c)].bTextBox)}, {0, AT(m_aTables[Table(c)].nMovable)},
};

// Tables that came later have both together.
inline constexpr StateRow kTableAndPlace[] = {
    {0, kTable, {}},
    {0, kTablePlace, {}},
};

// Nested for tables 0 to 59 in one go since 6018, so these lists lie behind the contents and
// places of all tables, not beside those of their own table.
inline constexpr StateRow kTableFonts[] = {
    {0, AT(m_aTables[Table(c)].aCellBold)},
    {0, AT(m_aTables[Table(c)].aCellItalic)},
    {0, AT(m_aTables[Table(c)].aCellUnderline)},
};

// Surface charts nest all five. The pie rows name fAxisLabels, fTopLines and fBottomLines singly
// and cannot switch to this table, which takes more bytes.
inline constexpr StateRow kTextFactors[] = {
    {0, AT(m_FontFactors.fAxisTitles)},
    {0, AT(m_FontFactors.fAxisLabels)},
    {0, AT(m_FontFactors.fPrompt)},
    {0, AT(m_FontFactors.fTopLines)},
    {0, AT(m_FontFactors.fBottomLines)},
};

// There are no absent values: a state from before 3026 leaves the margins of the chart as they
// are.
inline constexpr StateRow kMargins[] = {
    {0, AT(m_Render.nLeftMargin)},
    {0, AT(m_Render.nRightMargin)},
    {0, AT(m_Render.nTopMargin)},
    {0, AT(m_Render.nBottomMargin)},
};

inline constexpr StateRow kPieShadow[] = {
    {0, AT(m_PieShadow.nOffsetX)},
    {0, AT(m_PieShadow.nOffsetY)},
    {0, AT(m_PieShadow.nSteps)},
    {0, AT(m_PieShadow.nPenWidth)},
};

// Pie and surface charts both have this since 3027 but with different rows around it, so only the
// order within the table is common to them.
inline constexpr StateRow kLookAndMenu[] = {
    {0, AT(m_bShowTableAnnotations)},
    {0, AT(m_Legend.bShow)},
    {0, AT(m_nQuickStyle)},
    {0, AT(m_Menu.nQuickStyle)},
    {0, AT(m_Menu.nViewingStyle)},
    {0, AT(m_Menu.nFontSize)},
    {0, AT(m_Menu.nNumericPrecision)},
    {0, AT(m_Menu.nDataShadows)},
    {0, AT(m_Menu.nSeparator)},
    {0, AT(m_Menu.nMaximize)},
    {0, AT(m_Menu.nCustomize)},
    {0, AT(m_Menu.nExport)},
    {0, AT(m_Menu.nHelp)},
};

inline constexpr StateRow kDialogUse[] = {
    {0, AT(m_Dialogs.bModal)},
    {0, AT(m_Dialogs.bTopmost)},
    {0, AT(m_Dialogs.bCloseOnDeactivate)},
};

// The name of the bitmap is not here: kBackgrounds has it further on, behind the graph background.
inline constexpr StateRow kDeskBackground[] = {
    {0, AT(m_DeskBackground.crGradientStart)},
    {0, AT(m_DeskBackground.crGradientEnd)},
    {0, AT(m_DeskBackground.nGradientStyle)},
    {0, AT(m_DeskBackground.nBitmapStyle)},
    {0, WalkNothing},
};

// Needs a row with an Axes scope, since the fields are found through the working axis.
// kBackgrounds gives Axes(0, 0), a single pass for entry 0.
inline constexpr StateRow kGraphBackground[] = {
    {0, AT(m_aGraphBackground[Axis(c)].crGradientStart)},
    {0, AT(m_aGraphBackground[Axis(c)].crGradientEnd)},
    {0, AT(m_aGraphBackground[Axis(c)].nGradientStyle)},
    {0, AT(m_aGraphBackground[Axis(c)].nBitmapStyle)},
    {0, WalkNothing},
};

// Of charts with a desk and one plot.
inline constexpr StateRow kBackgrounds[] = {
    {0, kDeskBackground, {}},
    {0, kGraphBackground, Axes(0, 0)},
    {0, AT(m_nKept2683)},
    {0, AT(m_nKept2684)},
    {0, AT(m_nKept2685)},
    {0, AT(m_Export.nJpegQuality)},
    {0, AT(m_DeskBackground.strBitmap)},
    {0, AT(m_aGraphBackground[0].strBitmap)},
    {0, ForgetLoadedBitmaps},
    {3030, AT(m_Menu.nBitmapGradient)},
    {3030, AT(m_bBitmapGradientMode)},
};

inline constexpr StateRow kPlaying[] = {
    {0, AT(m_Render.nMode)},
    {0, AT(m_Render.bAntiAliasedText)},
    {0, AT(m_Render.bAntiAliasedDrawing)},
};

inline constexpr StateRow kAnnotationFonts[] = {
    {0, AT(m_GraphAnnotations.aFontSize)},
    {0, AT(m_GraphAnnotations.aFont)},
    {0, AT(m_GraphAnnotations.aBold)},
    {0, AT(m_GraphAnnotations.aItalic)},
    {0, AT(m_GraphAnnotations.aUnderline)},
};

// The nesting row's 4020 decides for all three; an older state leaves them alone.
inline constexpr StateRow kOutputSizes[] = {
    {0, AT(m_ExportPass.nRenderDpiX)},
    {0, AT(m_ExportPass.nRenderDpiY)},
    {0, AT(m_Render.nOutputBarGradient)},
};

inline constexpr StateRow kHostMenu[] = {
    {0, AT(m_Menu.aCustomState)},
    {0, AT(m_Menu.aCustomCheck)},
    {0, AT(m_Menu.aCustomLocation)},
    {0, AT(m_Menu.aCustomText)},
};

inline constexpr StateRow kEffects[] = {
    {0, AT(m_Render.bDataShadowsOnLines)},
    {0, AT(m_Render.nBarGradient)},
    {0, AT(m_Render.nTextShadows)},
    {0, AT(m_Render.bDarkTextShadows)},
};

// Nested with version 0, so the numbers here decide. A state of version 4004 brings the first four
// rows, leaves the export choices alone and gets 1 for crTextBack; one of version 4002 also gets
// 35 for m_nLabelPlacementTries.
inline constexpr StateRow kAnnotationPlaces[] = {
    {4003, AT(m_aAngleList)},
    {4003, AT(m_nLabelPlacementTries), 35},
    {4004, AT(m_aLabelAvoidSubsets)},
    {4004, AT(m_GraphAnnotations.bMovable)},
    {4005, kExportChoices, {}},
    {4006, AT(m_GraphAnnotations.crTextBack), 1},
};

// The two nDpi values pass a limit after loading, which is also given the value the chart had
// before. As no row has an absent value, a state older than 6029 changes none of these fields.
inline constexpr StateRow kOutputs[] = {
    {6029, AT(m_Render.bAnisotropic)},
    {6030, AT(m_Render.bAnsiText)},
    {6030, AT(m_Render.nAnsiCodePage)},
    {6031, AT(m_Print.nDpi), LimitPrintDpi},
    {6031, AT(m_Print.bHideDpi)},
    {6031, AT(m_Print.bAsPng)},
    {6031, AT(m_Export.nDpi), LimitExportDpi},
    {6031, AT(m_Export.bHideDpi)},
    {6031, AT(m_Export.bLargeFont)},
    {6031, AT(m_Export.bAllowSvg)},
    {6031, AT(m_Export.bAllowEmf)},
    {6031, AT(m_Export.bAllowWmf)},
};

// A state of version 6034 brings the first two values, and the others become 1, 5 and 0. An older
// one gets 2 and 0 for the first two as well, so the result does not depend on what the chart held
// before.
inline constexpr StateRow kEnhancedMetafiles[] = {
    {6034, AT(m_Export.nEmfType), 2},
    {6034, AT(m_Export.nEmfReference), 0},
    {6035, AT(m_Export.bEmfBackground), 1},
    {6035, AT(m_Render.nTextHint), 5},
    {6035, AT(m_nKeptSince6035), 0},
};

} // namespace SharedState
