/*
 * Lays down which fields of a pie chart go into its saved state, in which order and since which
 * version. PieRows returns the table for a walk by CStateWalk, which takes it from top to bottom
 * to store as well as to load. Rows shared with other chart types come in as nested tables from
 * SharedState, under the version that applies to pie charts. Loaded values are placed in row
 * order, so a row may rely on those above it.
 */
#include "charts/pie/PieChart.h"
#include "persist/SharedRows.h"
#include "persist/StateTables.h"

namespace {

using Chart = PieChart;
using namespace SharedState;

// A state holds no field names: only the position ties its bytes to a row, and moving one shifts
// all that follows. A state of version 3020, for example, brings table 0 through the row of 3018,
// while tables 1 to 19 are not in it and get just the absent values of kTable, such as 100 for
// nTextSize.
constexpr StateRow kRows[] = {
    {0, AT(m_nGroupPercent.host)},
    {0, AT(m_nGroupPercent.user)},
    {0, AT(m_nDataLabelType.host)},
    {0, AT(m_nDataLabelType.user)},
    {0, AT(m_nSliceMode.user)},
    {0, AT(m_aSlicesToChart)},
    {0, AT(m_aExplodedSlices)},
    {0, AT(m_nDoubleClickExplode)},
    {0, AT(m_MemoryImage.bKeep)},
    {0, kMouseCursors, {}},
    {3000, AT(m_Dialogs.bEditHostValues)},
    {0, EditOldHostValues},
    {3000, AT(m_Dialogs.bHideHelp)},
    {3000, AT(m_Dialogs.strHelpFile)},
    {3000, AT(m_nCharSet)},
    {3000, AT(m_Export.bAllowJpeg)},
    {3000, kDialogPages, {}},
    {3000, AT(m_nMaxNumericPrecision)},
    {3000, WalkPalettes},
    {3004, AT(m_bFixedFontSize)},
    {3007, AT(m_crHatchBack), -1},
    {3007, AT(m_aSubsetHatch)},
    {3013, AT(m_nBorderStyle)},
    {3016, AT(m_FontFactors.fAxisLabels)},
    {3016, AT(m_FontFactors.fTopLines)},
    {3016, AT(m_FontFactors.fBottomLines)},
    {3017, AT(m_nSeparatorChar), 124},
    {3018, kTable, Tables(0, 0)},
    {3019, AT(m_Render.bNoSymbolSnap)},
    {3019, AT(m_Legend.bRealLines)},
    {3019, AT(m_Legend.bSmallSymbols)},
    {3020, AT(m_Legend.nArrangement)},
    {3020, AT(m_nKept2976)},
    {3022, AT(m_bHatchInColor)},
    {3022, AT(m_nSliceLabelContent)},
    {3022, AT(m_bShowPieLegend)},
    {3024, kTable, Tables(1, 19)},
    {3024, AT(m_nStartAngle)},
    {3026, kMargins, {}},
    {3027, AT(m_Legend.nStyle)},
    {3027, kDialogUse, {}},
    {3027, kPieShadow, {}},
    {3027, kLookAndMenu, {}},
    {3027, AT(m_Menu.nDataLabelType)},
    {3027, AT(m_Menu.nGroupPercent)},
    {3027, AT(m_Menu.nBorderStyle)},
    {3027, AT(m_Menu.nShowLegend)},
    {3027, AT(m_Menu.nLegendLocation)},
    {3027, AT(m_Menu.nTableAnnotations)},
    {3027, AT(m_Menu.nFixedFontSize)},
    {3027, AT(m_FontFactors.fLegend)},
    {3027, AT(m_bNo3DPieShadow)},
    {3029, kBackgrounds, {}},
    {3032, AT(m_Print.nStyleOptions)},
    {4005, kExportChoices, {}},
    {4009, AT(m_nPieSideMargin)},
    {4011, AT(m_nWheelMode)},
    {4011, AT(m_nKeptSince4011)},
    {4011, kEffects, {}},
    {4014, kPlaying, {}},
    {4017, kTablePlace, Tables(0, 19)},
    {4019, AT(m_nFixedPieSize)},
    {4020, kOutputSizes, {}},
    {4020, kHostMenu, {}},
    {6017, AT(m_aSubsetRanks)},
    {6017, AT(m_Legend.bEntryPerRow)},
    {6017, kTableAndPlace, Tables(20, 59)},
    {6018, kTableFonts, Tables(0, 59)},
    {0, AT(m_bTablesMayLeavePicture)},
    {6022, AT(m_bShortenTitles)},
    {0, kOutputs, {}},
    {0, kEnhancedMetafiles, {}},
    {6101, AT(m_Dialogs.bNoDialogs)},
};

} // namespace

std::span<const StateRow> PieRows()
{
    // The span refers to the array itself, which has static storage and so outlives a walk.
    return kRows;
}
