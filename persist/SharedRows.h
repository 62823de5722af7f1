#pragma once

#include "persist/StateRow.h"

// Rows and steps that several chart types have, each at its own place and since its own version.

void WalkNothing(CStateWalk& walk, RBaseEnt& chart);         // 32 bits of no use: the handle of a loaded bitmap was there
void WalkPalettes(CStateWalk& walk, RBaseEnt& chart);        // colours of the "Color" and the "Style" page
void WalkUnitLetters(CStateWalk& walk, RBaseEnt& chart);
void ForgetLoadedBitmaps(CStateWalk& walk, RBaseEnt& chart); // after the last name of a bitmap

int LimitCursor(int nValue, int nOld); // a cursor code, or a cursor of this process

namespace SharedState {

using Chart = RBaseEnt;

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

inline constexpr StateRow kExportChoices[] = {
    {0, AT(m_Export.nFormat)},
    {0, AT(m_Export.nDestination)},
    {0, AT(m_Export.strFileName)},
    {0, AT(m_Export.nSizeUnit)},
    {0, AT(m_Export.strWidth)},
    {0, AT(m_Export.strHeight)},
};

// A table annotation. States from before it bring only its colours and text size.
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

inline constexpr StateRow kTablePlace[] = {
    {0, AT(m_aTables[Table(c)].nX)},       {0, AT(m_aTables[Table(c)].nY)},       {0, AT(m_aTables[Table(c)].nWidth)},
    {0, AT(m_aTables[Table(c)].bTextBox)}, {0, AT(m_aTables[Table(c)].nMovable)},
};

// Tables that came later have both together.
inline constexpr StateRow kTableAndPlace[] = {
    {0, kTable, {}},
    {0, kTablePlace, {}},
};

inline constexpr StateRow kTableFonts[] = {
    {0, AT(m_aTables[Table(c)].aCellBold)},
    {0, AT(m_aTables[Table(c)].aCellItalic)},
    {0, AT(m_aTables[Table(c)].aCellUnderline)},
};

} // namespace SharedState
