/*
 * Lays down what a stored graph holds beyond the base rows, as one long table that serves storing
 * and loading alike. A row names a member, a nested table or a step, together with the version
 * that introduced it. Settings that have changed in form go through Walk functions, which read old
 * layouts into locals and hand the result over with AfterLoad. Steps that touch no bytes, such as
 * RescaleOldData and StopLabelRequests, correct the chart after loading.
 */
#include "core/Limits.h"
#include "core/Records.h"
#include "persist/GraphSteps.h"
#include "persist/StateTables.h"
#include "persist/StateWalk.h"

namespace {

using Chart = BaseGrph;
using namespace AxisState;
using namespace SharedState;

// Stored, but each chart starts with its own.
void WalkMouseCursors(CStateWalk& walk, RBaseEnt& chart)
{
    MouseCursors& cursors = chart.m_MouseCursors;
    // The loop variable is a copy, so loading drops what it reads. The four values still have to
    // be walked, because the next row starts right behind them.
    for (int cursor : {cursors.nDefault, cursors.nZoom, cursors.nZoomTooSmall, cursors.nHotSpot}) walk.Value(cursor);
    walk.AfterLoad([&cursors] {
        cursors.nDefault = 1;
        cursors.nZoom = cursors.nZoomTooSmall = cursors.nHotSpot = 0;
    });
}

// Records with 8-bit texts are shorter.
void WalkExtraXAxes(CStateWalk& walk, RBaseEnt& chart)
{
    // Reads into a local record first, so that the axis in the chart stays as it was until the
    // whole record has arrived and been put in order.
    const auto load = [&](ExtraXAxis& axis) {
        ExtraXAxis loaded;
        // States from 3012 to 5999 hold the 8-bit record. Reading the wide size there would
        // swallow bytes of the rows behind it.
        if (walk.IsOlderThan(6000)) {
            CExtraXAxisRecordA narrow{};
            walk.Bytes(&narrow, sizeof narrow);
            loaded = ToWide(narrow);
            loaded.nSize = narrow.nSize;
        } else {
            walk.Bytes(&loaded, sizeof loaded);
            // The bytes come from outside and may fill a text to its last character, so both texts
            // get an end before the record reaches the chart.
            EndText(loaded.szTitle);
            EndText(loaded.szLabelMask);
        }
        // loaded is captured by value because it is gone when the step runs later; axis may be a
        // reference, since it belongs to the chart.
        walk.AfterLoad([&axis, loaded] { axis = loaded; });
    };
    // Records alternate between the two sets: X 0, TX 0, X 1, TX 1 and so on. Taking one set after
    // the other would read records into the wrong axes. The size of the X set counts for both, so
    // the TX set must be at least as long.
    for (std::size_t n = 0; n < AsGraph(chart)->m_aExtraXAxis.size(); ++n)
        for (ExtraXAxis* axis : {&AsGraph(chart)->m_aExtraXAxis[n], &AsGraph(chart)->m_aExtraTXAxis[n]})
            walk.IsStoring() ? walk.Bytes(axis, sizeof *axis) : load(*axis);
}

// Rules had no milliseconds.
void WalkDaylightRules(CStateWalk& walk, RBaseEnt& chart)
{
    for (DateTimeFields* rule : {&AsGraph(chart)->m_DateAxis.DaylightStart, &AsGraph(chart)->m_DateAxis.DaylightEnd}) {
        DateTimeFields fields = *rule;
        for (int DateTimeFields::*field : {&DateTimeFields::nMonth, &DateTimeFields::nDay, &DateTimeFields::nYear, &DateTimeFields::nHour, &DateTimeFields::nMinute,
                                           &DateTimeFields::nSecond, &DateTimeFields::nMilliseconds, &DateTimeFields::nDayOfWeek, &DateTimeFields::nDayOfYear}) {
            // A state of version 5999 has eight values for each rule, one of 6000 has nine. The
            // absent one becomes 0 rather than what the chart held before.
            if (field == &DateTimeFields::nMilliseconds && walk.IsOlderThan(6000))
                fields.nMilliseconds = 0;
            else
                walk.Value(fields.*field);
        }
        walk.AfterLoad([rule, fields] { *rule = fields; });
    }
}

void ResetArrangements(CStateWalk& walk, RBaseEnt& chart)
{
    // The row of this step has version 0, so old and new states alike end with -1 in both fields,
    // whatever the chart held before.
    walk.AfterLoad([&chart] { chart.m_Legend.nRowArrangement = chart.m_Legend.nInsideArrangement = -1; });
}

void StopExtraLabelRequests(CStateWalk& walk, RBaseEnt& chart)
{
    walk.AfterLoad([&graph = *AsGraph(chart)] {
        graph.m_abExtraXLabelRequest = {};
        graph.m_abExtraTXLabelRequest = {};
    });
}

int LimitAxisGap(int nValue, int)
{
    // Values out of range go to 100, not to the nearer limit: 0 and 300 stay, while -1 and 301
    // both become 100.
    return nValue < 0 || nValue > 300 ? 100 : nValue;
}

// Nested rows carry 0 because the row that takes them in has the version: 3002 for axes 0 to 5,
// 6017 for axes 6 to 15.
constexpr StateRow kTickMarks[] = {
    {0, AT(m_aYAxis[Axis(c)].nTickMarks)},
    {0, AT(m_aRYAxis[Axis(c)].nTickMarks)},
};

// States from 3017 to 6016 hold these for six axes only; the other ten stand further down, among
// the rows of 6017.
constexpr StateRow kRangeShare[] = {
    {0, AT(m_aYAxis[Axis(c)].nRangePercent)},
    {0, AT(m_aYAxis[Axis(c)].nRangeOffset)},
    {0, AT(m_aRYAxis[Axis(c)].nRangePercent)},
    {0, AT(m_aRYAxis[Axis(c)].nRangeOffset)},
};

constexpr StateRow kOverrides[] = {
    {0, AT(m_aGraphBackOverride[Axis(c)]), 1},
    {0, AT(m_aGraphForeOverride[Axis(c)]), 1},
    {0, AT(m_aKept2164[Axis(c)]), 0},
    {0, AT(m_aBorderOverride[Axis(c)]), 0},
};

// Y and RY rows alternate for each setting, and the X and TX axes follow as single rows in kRows.
// That order is part of the format.
constexpr StateRow kRangeMargins[] = {
    {0, AT(m_aYAxis[Axis(c)].nExponentMode)},
    {0, AT(m_aRYAxis[Axis(c)].nExponentMode)},
    {0, AT(m_aYAxis[Axis(c)].nMarginPercent)},
    {0, AT(m_aRYAxis[Axis(c)].nMarginPercent)},
    {0, AT(m_aYAxis[Axis(c)].bMarginCrossesZero)},
    {0, AT(m_aRYAxis[Axis(c)].bMarginCrossesZero)},
};

constexpr StateRow kOwnGridLines[] = {
    {0, AT(m_aYAxis[Axis(c)].nGridLines)},
    {0, AT(m_aRYAxis[Axis(c)].nGridLines)},
};

// The order of these rows is the order of the bytes, so a row cannot be moved, dropped or widened
// without misreading stored states. New settings go at the end under a new version, even when they
// belong to an older group: axes 0 to 5 have their label masks at 3000, axes 6 to 15 have theirs
// at 6017. For the same reason a state of version 4010 holds fTable once and one of 4011 holds it
// twice. Rows with 0 are reached in every version; RescaleOldData, for one, tests the version
// itself.
constexpr StateRow kRows[] = {
    {2, AT(m_aAxisGroupSizes)},
    {2, AT(m_bNoAreaBorder)},
    {2, AT(m_MemoryImage.bKeep)},
    {2, WalkMouseCursors},
    {2, AT(m_nPolarMarginPercent)},
    {2, AT(m_bHighLowPartColors)},
    {2, AT(m_dStackedManualMin)},
    {3000, AT(m_bBreakAtNull)},
    {3000, AT(m_Menu.bAllowStep)},
    {3000, AT(m_aSubsetFitDegree)},
    {3000, AT(m_Scroll.bYZoomBar)},
    {3000, AT(m_Dialogs.bEditHostValues)},
    {3000, AT(m_Dialogs.bHideHelp)},
    {3000, AT(m_Dialogs.strHelpFile)},
    {3000, AT(m_aSubsetsPerAxis), kPartialOnly},
    {3000, AT(m_afAxisProportions), kPartialOnly},
    {3000, AT(m_Zoom.aAxes), kPartialOnly},
    {3000, AT(m_Zoom.afProportions), kPartialOnly},
    {3000, AT(m_aYAxis[Axis(c)].strLabelMask), Axes(0, 5)},
    {3000, AT(m_aRYAxis[Axis(c)].strLabelMask), Axes(0, 5)},
    {3000, AT(m_XAxis.strLabelMask)},
    {3000, AT(m_TXAxis.strLabelMask)},
    {3000, AT(m_nPlotDetailPointLimit)},
    {3000, kSince3000, {}},
    {3000, AT(m_bTableUsesAxisFormat)},
    {3000, AT(m_nKept3088)},
    {3000, AT(m_ZAxis.nScaleControl)},
    {3000, AT(m_ZAxis.dManualMin)},
    {3000, AT(m_ZAxis.dManualMax)},
    {3000, AT(m_ZAxis.dManualMajor)},
    {3000, AT(m_Menu.bAllowContourLines)},
    {3000, AT(m_Menu.bAllowContourColors)},
    {3000, AT(m_nContourLabelSpacing)},
    {3000, AT(m_Menu.bAllowRibbon)},
    {3000, AT(m_bRelativeLabels)},
    {3000, AT(m_aYAxis[Axis(c)].nFractions), Axes(0, 5)},
    {3000, AT(m_aRYAxis[Axis(c)].nFractions), Axes(0, 5)},
    {3000, AT(m_DateAxis.nAutoStep)},
    {3000, AT(m_DateAxis.nAutoPerDay)},
    {3000, AT(m_BusinessHours.dStart)},
    {3000, AT(m_BusinessHours.dEnd)},
    {3000, AT(m_BusinessHours.bOn)},
    {3000, AT(m_nLogMinorTickDecades)},
    {3000, AT(m_GraphAnnotations.aHotSpot)},
    {3000, AT(m_fClipLeft)},
    {3000, AT(m_fClipRight)},
    {3000, AT(m_DateAxis.bAutoSkipWeekends)},
    {3000, kDialogPages, {}},
    {3000, AT(m_Menu.bAllowTableChoices)},
    {3000, AT(m_nMaxNumericPrecision)},
    {3000, AT(m_nMinSymbolPixels), LimitSymbolPixels},
    {3000, WalkPalettes},
    {3001, AT(m_aSubsetPlottingMethods)},
    {3002, AT(m_nPointThinning)},
    {3002, AT(m_XAxis.nTickMarks)},
    {3002, AT(m_TXAxis.nTickMarks)},
    {3002, AT(m_bAnnotationsAfterGrid)},
    {3002, AT(m_bStackedZBase)},
    {3002, kTickMarks, Axes(0, 5)},
    {3002, AT(m_nMinBarWidth)},
    {3003, AT(m_Legend.bContourBar)},
    {3003, AT(m_Legend.aContourTexts)},
    {3004, AT(m_bFixedFontSize)},
    {3004, AT(m_Drag.bAllowSeparators)},
    {3005, AT(m_DateAxis.bDaylightSaving)},
    {3006, AT(m_bNoLabelFit)},
    {3007, AT(m_crBarOutline), -1},
    {3007, AT(m_crHatchBack), -1},
    {3007, AT(m_aSubsetHatch)},
    {3007, AT(m_aPointHatch)},
    {3009, AT(m_Render.bRescaleData)},
    {0, RescaleOldData},
    {0, EditOldHostValues},
    {3009, AT(m_dExtraLeftMargin)},
    {3009, AT(m_dExtraRightMargin)},
    {3009, AT(m_dYLabelGap)},
    {3010, AT(m_bYAxisTitlesAtTop)},
    {3010, AT(m_aYAxis[0].bLabelHotSpots)},
    {3010, AT(m_XAxis.bLabelHotSpots)},
    {3011, AT(m_fPlotAspect)},
    {3011, AT(m_GraphAnnotations.bTipAtPoint)},
    {3012, WalkExtraXAxes},
    {3012, WalkDaylightRules},
    {3012, AT(m_DateAxis.bSeconds)},
    {3013, AT(m_nBorderStyle)},
    {3013, AT(m_Render.bNoPlotClip)},
    {3014, AT(m_DateAxis.nLabelMode)},
    {3014, AT(m_DateAxis.nClock)},
    {3014, AT(m_DateAxis.nDayNames)},
    {3014, AT(m_DateAxis.nMonthNames)},
    {3016, kTextFactors, {}},
    {3017, kRangeShare, Axes(0, 5)},
    {3017, AT(m_nSeparatorChar), 124},
    {3018, kTable, Tables(0, 0)},
    {3019, AT(m_Render.bNoSymbolSnap)},
    {3019, AT(m_bKeepSubsetOrder)},
    {3019, AT(m_Legend.bRealLines)},
    {3019, AT(m_Legend.bSmallSymbols)},
    {3019, AT(m_bYRangeIncludesZ)},
    {3020, AT(m_Legend.nArrangement), 0},
    {3020, AT(m_nKept2976)},
    {3020, AT(m_nKeptSince3020)},
    {3020, AT(m_nMultiAxesStyle)},
    {3020, AT(m_aKept3150[Axis(c)]), Axes(0, 5)},
    {0, ResetArrangements},
    {3021, AT(m_nMouseTextLocation)},
    {3021, AT(m_nAxisGapPercent), 100, LimitAxisGap},
    {3023, AT(m_Zoom.bInvert)},
    {3023, AT(m_aPointColorSubsets)},
    {3023, AT(m_bFixedBarWidth)},
    {3023, AT(m_aPointTypeSubsets)},
    {3023, AT(m_aPointTypes)},
    {3023, AT(m_nMinorGridStyle)},
    {3023, AT(m_crMinorGrid)},
    {3024, kTable, Tables(1, 19)},
    {0, StopLabelRequests},
    {3025, AT(m_fLineEndMargin)},
    {3025, AT(m_fAreaEndMargin)},
    {3025, AT(m_fBarEndMargin)},
    {3026, kMargins, {}},
    {3027, kPieShadow, {}},
    {3027, AT(m_GraphAnnotations.nTextPlacement)},
    {3027, kLookAndMenu, {}},
    {3027, kAxesMenu, {}},
    {3027, kDialogUse, {}},
    {3029, kDeskBackground, {}},
    {3029, kGraphBackground, Axes(0, 5)},
    {3029, AT(m_TableBackground.crGradientStart)},
    {3029, AT(m_TableBackground.crGradientEnd)},
    {3029, AT(m_TableBackground.nGradientStyle)},
    {3029, AT(m_TableBackground.nBitmapStyle)},
    {3029, WalkNothing},
    {3029, AT(m_nKept2683)},
    {3029, AT(m_nKept2684)},
    {3029, AT(m_nKept2685)},
    {3029, AT(m_Export.nJpegQuality)},
    {3029, AT(m_DeskBackground.strBitmap)},
    {3029, AT(m_aGraphBackground[Axis(c)].strBitmap), Axes(0, 5)},
    {3029, AT(m_TableBackground.strBitmap)},
    {3029, ForgetLoadedBitmaps},
    {3030, AT(m_Menu.nBitmapGradient)},
    {3030, AT(m_bBitmapGradientMode)},
    {3032, AT(m_Print.nStyleOptions)},
    {3033, AT(m_strWidestValueText)},
    {3033, AT(m_strPointLabelSample)},
    {3034, AT(m_Scroll.bQuickPoints)},
    {3034, WalkUnitLetters},
    {3035, AT(m_dYLabelOffset)},
    {3035, AT(m_dExtraXAxisGap)},
    {3035, AT(m_dExtraXAxisGap2)},
    {3035, AT(m_GraphAnnotations.dSymbolSize)},
    {3035, AT(m_bScaleInPaint)},
    {0, kAnnotationPlaces, {}},
    {4008, AT(m_Zoom.aBoxMin[0])},
    {4008, AT(m_Zoom.aBoxMax[0])},
    {4008, AT(m_Zoom.aBoxMin[1])},
    {4008, AT(m_Zoom.aBoxMax[1])},
    {4008, AT(m_Zoom.aBoxMin[2])},
    {4008, AT(m_Zoom.aBoxMax[2])},
    {4008, AT(m_Zoom.aBoxMin[3])},
    {4008, AT(m_Zoom.aBoxMax[3])},
    {4009, AT(m_nMinTableText)},
    {4010, AT(m_FontFactors.fTable)},
    {4011, AT(m_nWheelMode)},
    {4011, AT(m_nKeptSince4011)},
    {4011, AT(m_XAxis.nMaxTicks)},
    {4011, AT(m_TXAxis.nMaxTicks)},
    {4011, AT(m_ZAxis.nMaxTicks)},
    {4011, kTickLimits, Axes(0, 5)},
    {4011, AT(m_XAxis.bWholeTicks)},
    {4011, AT(m_TXAxis.bWholeTicks)},
    {4011, AT(m_ZAxis.bWholeTicks)},
    {4011, kEffects, {}},
    {4011, AT(m_nPointLabelLines)},
    {4011, AT(m_FontFactors.fTable)},
    {4012, AT(m_Render.nClipMargin), LimitClipMargin},
    {4014, kPlaying, {}},
    {4015, kAnnotationFonts, {}},
    {4017, kTablePlace, Tables(0, 19)},
    {4018, AT(m_nTableAreaGridLines)},
    {4020, kOutputSizes, {}},
    {4020, AT(m_bTableFontBold)},
    {4020, AT(m_bTableFontItalic)},
    {4020, AT(m_bTableFontUnderline)},
    {4020, kHostMenu, {}},
    {4021, AT(m_bSegmentColorFromStart)},
    {6017, kAxis, Axes(6, 15)},
    {6017, AT(m_aYAxis[Axis(c)].strLabelMask), Axes(6, 15)},
    {6017, AT(m_aRYAxis[Axis(c)].strLabelMask), Axes(6, 15)},
    {6017, kTickMarks, Axes(6, 15)},
    {6017, kRangeShare, Axes(6, 15)},
    {6017, kGraphBackground, Axes(6, 15)},
    {6017, AT(m_aGraphBackground[Axis(c)].strBitmap), Axes(6, 15)},
    {6017, kTickLimits, Axes(6, 15)},
    {6017, kOverrides, Axes(0, 15)},
    {6017, AT(m_aSubsetRanks), 0},
    {6017, AT(m_aTableSubsets), 0},
    {6017, AT(m_Legend.bEntryPerRow), 0},
    {6017, kTableAndPlace, Tables(20, 59)},
    {6018, AT(m_GraphAnnotations.bClampToBand)},
    {6018, kTableFonts, Tables(0, 59)},
    {6018, AT(m_bTablesMayLeavePicture)},
    {6019, AT(m_ZData.dNullValue)},
    {6020, AT(m_DateAxis.bMilliseconds)},
    {6021, AT(m_GraphAnnotations.aPass)},
    {6021, AT(m_HorzLines.aPass)},
    {6021, AT(m_VertLines.aPass)},
    {6022, AT(m_bShortenTitles)},
    {6022, AT(m_bTruncateYAxisTitles)},
    {6022, AT(m_bTruncateXAxisTitles)},
    {6023, kRangeMargins, Axes(0, 15)},
    {6023, AT(m_XAxis.nExponentMode)},
    {6023, AT(m_TXAxis.nExponentMode)},
    {6023, AT(m_XAxis.nMarginPercent)},
    {6023, AT(m_TXAxis.nMarginPercent)},
    {6023, AT(m_XAxis.bMarginCrossesZero)},
    {6023, AT(m_TXAxis.bMarginCrossesZero)},
    {0, StopExtraLabelRequests},
    {6025, AT(m_nAnnotationSpaceMode)},
    {6026, AT(m_Legend.bContourLinesAsBands)},
    {6027, AT(m_Legend.nMaxContourDecimals)},
    {6027, AT(m_Zoom.nBoxShape)},
    {6028, AT(m_GraphAnnotations.bShadows)},
    {6028, AT(m_GraphAnnotations.aShadow)},
    {0, kOutputs, {}},
    {6033, AT(m_Render.nMinimumSizeMode)},
    {0, kEnhancedMetafiles, {}},
    {6100, AT(m_bNoAxisExponents)},
    {6100, WalkNothing},
    {6101, AT(m_Dialogs.bNoDialogs)},
    {6102, kOwnGridLines, Axes(0, 15)},
    {6102, AT(m_XAxis.nGridLines)},
    {6102, AT(m_TXAxis.nGridLines)},
};

} // namespace

void RescaleOldData(CStateWalk& walk, RBaseEnt& chart)
{
    // States from 3009 on bring bRescaleData in the row just before this step, so there is nothing
    // to work out.
    if (!walk.IsOlderThan(3009)) return;
    walk.AfterLoad([&graph = *AsGraph(chart)] {
        // The OR is nonzero as soon as a single exponent is, negative ones included: 0 | 3 | 0 is
        // 3, and 0 | -2 is -2.
        int found = graph.m_XFound.nLabelExponent | graph.m_TXFound.nLabelExponent;
        // Six and not kAxes: the exponents of axes 6 to 15 came with 6017, so a state this old
        // says nothing about them.
        for (std::size_t n = 0; n < 6; ++n) found |= graph.m_aYFound[n].nLabelExponent | graph.m_aRYFound[n].nLabelExponent;
        // This only switches rescaling on. LoadState copies the flag to the data columns of a
        // whole state, and does so after Finish().
        if (found) graph.m_Render.bRescaleData = 1;
    });
}

void StopLabelRequests(CStateWalk& walk, RBaseEnt& chart)
{
    walk.AfterLoad([&graph = *AsGraph(chart)] {
        graph.m_XAxis.bLabelRequest = graph.m_TXAxis.bLabelRequest = 0;
        // Goes through all kAxes axes whatever the version, since a chart can hold requests on
        // axes that an old state does not mention.
        for (std::size_t n = 0; n < kAxes; ++n) graph.m_aYAxis[n].bLabelRequest = graph.m_aRYAxis[n].bLabelRequest = 0;
    });
}

std::span<const StateRow> GraphRows()
{
    // A view of a constant table with static lifetime, so callers may keep it. WalkType takes it
    // for CQO_GRAPH and CQO_SGRAPH, after GraphBaseRows.
    return kRows;
}
