/*
 * Describes parts of a stored state as constant tables, each row naming a member reached through
 * BaseGrph, so that a larger table can take in a whole group with one row. The including row
 * supplies the version and the range of axes, which is why the rows here carry 0. The two
 * functions are steps for such tables: they add no bytes to a state but adjust the chart after
 * loading.
 */
#pragma once

#include "axes/BaseGrph.h"
#include "core/Limits.h"
#include "persist/SharedRows.h"

// Steps and rows of states that charts with X and Y axes share.

void RescaleOldData(CStateWalk& walk, RBaseEnt& chart);    // the oldest states hold manual ranges in units of the exponents that were found
void StopLabelRequests(CStateWalk& walk, RBaseEnt& chart); // the host of another chart answered them

namespace AxisState {

using Chart = BaseGrph;

// The order of these rows is part of the stored format. The Y and RY rows do not run in parallel:
// strTitle of a Y axis comes before its scale control and manual range, that of an RY axis after
// them. GraphRows takes this table for axes 6 to 15 from version 6017 on.
inline constexpr StateRow kAxis[] = {
    {0, AT(m_anPlottingMethod[Axis(c)].host)},
    {0, AT(m_anPlottingMethod[Axis(c)].user)},
    {0, AT(m_anComparisonMethod[Axis(c)].host)},
    {0, AT(m_anComparisonMethod[Axis(c)].user)},
    {0, AT(m_aYAxis[Axis(c)].nLogMode)},
    {0, AT(m_aYFound[Axis(c)].nLabelExponent), LimitExponent},
    {0, AT(m_aYAxis[Axis(c)].strTitle)},
    {0, AT(m_aYAxis[Axis(c)].nScaleControl)},
    {0, AT(m_aYAxis[Axis(c)].dManualMin)},
    {0, AT(m_aYAxis[Axis(c)].dManualMax)},
    {0, AT(m_anRYSubsetCount[Axis(c)])},
    {0, AT(m_aRYAxis[Axis(c)].nLogMode)},
    {0, AT(m_aRYFound[Axis(c)].nLabelExponent), LimitExponent},
    {0, AT(m_aRYAxis[Axis(c)].nScaleControl)},
    {0, AT(m_aRYAxis[Axis(c)].dManualMin)},
    {0, AT(m_aRYAxis[Axis(c)].dManualMax)},
    {0, AT(m_aRYAxis[Axis(c)].strTitle)},
    {0, AT(m_anHighLowStyle[Axis(c)])},
    {0, AT(m_abAreaFromZero[Axis(c)])},
    {0, AT(m_aYAxis[Axis(c)].bManualGrid)},
    {0, AT(m_aYAxis[Axis(c)].dManualMinor)},
    {0, AT(m_aYAxis[Axis(c)].dManualMajor)},
    {0, AT(m_aRYAxis[Axis(c)].bManualGrid)},
    {0, AT(m_aRYAxis[Axis(c)].dManualMinor)},
    {0, AT(m_aRYAxis[Axis(c)].dManualMajor)},
    {0, AT(m_aRYAxis[Axis(c)].bShow)},
    {0, AT(m_anAltMethodSubsetCount[Axis(c)])},
    {0, AT(m_aYScale[AxisPos{Axis(c)}].dZoomMin)},
    {0, AT(m_aYScale[AxisPos{Axis(c)}].dZoomMax)},
    {0, AT(m_aRYScale[AxisPos{Axis(c)}].dZoomMin)},
    {0, AT(m_aRYScale[AxisPos{Axis(c)}].dZoomMax)},
    {0, AT(m_aYAxis[Axis(c)].nStyle)},
    {0, AT(m_aRYAxis[Axis(c)].nStyle)},
    {0, AT(m_aYAxis[Axis(c)].bInvert)},
    {0, AT(m_aRYAxis[Axis(c)].bInvert)},
    {0, AT(m_aYAxis[Axis(c)].crColor)},
    {0, AT(m_aRYAxis[Axis(c)].crColor)},
    {0, AT(m_aYAxis[Axis(c)].bExtendTicks)},
    {0, AT(m_aRYAxis[Axis(c)].bExtendTicks)},
};

// Taken in at version 4011 for axes 0 to 5 and at 6017 for axes 6 to 15, so a row added here would
// shift what follows it in states already stored under either version.
inline constexpr StateRow kTickLimits[] = {
    {0, AT(m_aYAxis[Axis(c)].nMaxTicks)},
    {0, AT(m_aRYAxis[Axis(c)].nMaxTicks)},
    {0, AT(m_aYAxis[Axis(c)].bWholeTicks)},
    {0, AT(m_aRYAxis[Axis(c)].bWholeTicks)},
};

inline constexpr StateRow kSince3000[] = {
    {0, AT(m_HotSpots.bTitles)},
    {0, AT(m_HotSpots.bTitleLines)},
    {0, AT(m_HotSpots.bKept2926)},
    {0, AT(m_bYAxisHotSpots)},
    {0, AT(m_bAxisTitleHotSpots)},
    {0, AT(m_bNoRenderOnAppend)},
    {0, AT(m_nSymbolSize)},
    {0, AT(m_Legend.nStyle)},
    {0, AT(m_bFitRelativeToXMin)},
    {0, AT(m_bNoConstantSubsetCheck)},
    {0, AT(m_nCharSet)},
    {0, AT(m_Export.bAllowJpeg)},
};

// States from 3027 on hold exactly these rows. A later menu setting, such as nBitmapGradient at
// 3030, has its own row in GraphRows instead.
inline constexpr StateRow kAxesMenu[] = {
    {0, AT(m_Menu.nGridOptions)},
    {0, AT(m_Menu.nPlottingMethod)},
    {0, AT(m_Menu.nGridInFront)},
    {0, AT(m_Menu.nComparisonSubsets)},
    {0, AT(m_Menu.nMarkDataPoints)},
    {0, AT(m_Menu.nShowAnnotations)},
    {0, AT(m_Menu.nUndoZoom)},
    {0, AT(m_Menu.nGraphPlusTable)},
    {0, AT(m_Menu.nPointLabelOrientation)},
    {0, AT(m_Menu.nTableWhat)},
    {0, AT(m_Menu.nIncludeDataLabels)},
    {0, AT(m_Menu.nBorderStyle)},
    {0, AT(m_Menu.nShowLegend)},
    {0, AT(m_Menu.nLegendLocation)},
    {0, AT(m_Menu.nTableAnnotations)},
    {0, AT(m_Menu.nMultiAxesStyle)},
    {0, AT(m_Menu.nFixedFontSize)},
    {0, AT(m_Menu.nExtendYTicks)},
    {0, AT(m_Menu.nExtendXTicks)},
};

} // namespace AxisState
