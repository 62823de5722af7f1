/*
 * Lays down the saved state of a 3D surface chart: first kSettings, which has no versions of its
 * own, then kLaterSettings, whose rows came in with later versions. SurfaceRows returns both as
 * one nested table for a walk by CStateWalk. The steps among the rows store the polygons of a host
 * or correct what was loaded, and they count on the fields of earlier rows being placed first. The
 * order of rows is therefore both the file format and the order in which a loaded chart takes
 * shape.
 */
#include "charts/sgraph3d/SGraph3D.h"
#include "persist/SharedRows.h"
#include "persist/StateTables.h"
#include "persist/StateWalk.h"

#include <cmath>

namespace {

using Chart = SGraph3D;
using namespace SharedState;

// No table nests these rows: WalkModeAndPolygons walks them itself, between the mode and the
// polygons. Rows starts them as present, so only their own versions count, and those are all 0.
constexpr StateRow kStyles[] = {
    {0, AT(m_nPlottingMethod.host)},
    {0, AT(m_nPlottingMethod.user)},
    {0, AT(m_nComparisonPlottingMethod.host)},
    {0, AT(m_nComparisonPlottingMethod.user)},
    {0, AT(m_crXZPlaneColor)},
    {0, AT(m_crYPlaneColor)},
    {0, AT(m_XAxis.crColor)},
    {0, AT(m_YAxis.crColor)},
    {0, AT(m_ZAxis.crColor)},
    {0, AT(m_XAxis.strTitle)},
    {0, AT(m_YAxis.strTitle)},
    {0, AT(m_ZAxis.strTitle)},
};

// CStateWalk::Value finds Serialize here and calls it in place of the archive operators. The
// stored form is a 32-bit count and then 64 raw bytes for each polygon: 3 polygons take 4 + 192 =
// 196 bytes.
struct StoredPolygons {
    std::vector<Polygon3D> aRecords;

    void Serialize(CArchive& archive)
    {
        // The records are written as they lie in memory, so the layout of the struct is part of
        // the file format, and a change of its size would make older states unreadable.
        static_assert(sizeof(Polygon3D) == 64);
        if (archive.IsStoring())
            archive << DWORD(aRecords.size());
        else
            aRecords.resize(archive.ReadCount(4, sizeof(Polygon3D)));
        // For an empty list the count is all there is to move, and data() may be null.
        if (aRecords.empty()) return;
        if (archive.IsStoring())
            archive.Write(aRecords.data(), aRecords.size() * sizeof(Polygon3D));
        else
            archive.Read(aRecords.data(), aRecords.size() * sizeof(Polygon3D));
    }
    // Turns all corners about the y axis by an angle in radians; y stays as it is. By 90 degrees,
    // (1, 0, 0) becomes (0, 0, -1), and the same angle with a minus sign brings it back, apart
    // from float rounding.
    void Turn(double dAngle)
    {
        const double sine = std::sin(dAngle), cosine = std::cos(dAngle);
        for (Polygon3D& record : aRecords)
            for (auto& [x, y, z] : record.afVertex) {
                // x is overwritten first, but the new z still needs the old x.
                const double before = x;
                x = float(sine * z + cosine * before);
                z = float(cosine * z - sine * before);
            }
    }
};

// The polygons of a host lie in a state as they are turned in the picture.
double StoredAngle(const SGraph3D& chart)
{
    const int degrees = chart.m_View.nDegreeOfRotation;
    // 1 to 359 degrees become radians, 90 about 1.5708; 0, 360 and anything beyond them mean no
    // turn. Storing and loading both take the angle from here, so that the two turns cancel out.
    return degrees > 0 && degrees < 360 ? degrees / double(57.29578f) : 0;
}

// They follow the settings of the style, if the data mode is theirs.
void WalkModeAndPolygons(CStateWalk& walk, RBaseEnt& chart)
{
    // These rows may only be walked with a surface chart, as the result of AsSurface is used at
    // once.
    SGraph3D& surface = *AsSurface(chart);
    // A local copy, because the loaded mode is needed right away to tell whether polygons follow,
    // while the chart keeps its old mode until Finish.
    int mode = surface.m_nPolyMode;
    walk.Value(mode);
    walk.AfterLoad([&surface, mode] { surface.m_nPolyMode = mode; });
    walk.Rows(kStyles);
    // This tests the mode in the state, not the one the chart still has, so that loading looks for
    // polygons where storing wrote them. Partial states leave them out.
    if (mode != 3 || walk.IsPartial()) return;
    // Being a copy, it can be turned for the archive without moving the polygons of the chart. On
    // loading, Serialize replaces its contents.
    StoredPolygons stored{surface.m_Polygons.aRecords};
    if (walk.IsStoring()) stored.Turn(StoredAngle(surface));
    walk.Value(stored);
    // Runs in Finish, when m_View.nDegreeOfRotation already has its loaded value, as its row comes
    // before this step in kSettings. If that row came later, the polygons would be turned back by
    // the old angle of the chart.
    walk.AfterLoad([&surface, stored = std::move(stored)]() mutable {
        // Each record is checked with the numbers as they were read, before Turn calculates with
        // them.
        for (Polygon3D& record : stored.aRecords) record.EmptyIfDamaged();
        stored.Turn(-StoredAngle(surface));
        surface.m_Polygons = {std::move(stored.aRecords), {}, Rgb(0, 100, 0)};
    });
}

// Moves no bytes, so its row does not shift the format. As it is queued behind
// WalkModeAndPolygons, m_nPrevPolyMode becomes -1 after m_nPolyMode has taken its loaded value.
void BuildPolygonsAnew(CStateWalk& walk, RBaseEnt& chart)
{
    walk.AfterLoad([&surface = *AsSurface(chart)] { surface.m_nPrevPolyMode = -1; });
}

void RescaleOldSurfaces(CStateWalk& walk, RBaseEnt& chart)
{
    // From 3009 on, a state brings bRescaleData in a row of its own, and that value must stand.
    if (!walk.IsOlderThan(3009)) return;
    walk.AfterLoad([&surface = *AsSurface(chart)] {
        // Sees the exponents as loaded and limited, because their rows lie in kSettings. If all
        // three are 0, the flag stays as the chart had it.
        if (surface.m_XFound.nExponent || surface.m_YFound.nExponent || surface.m_ZFound.nExponent) surface.m_Render.bRescaleData = 1;
    });
}

// Clears the requests of the three axes after a load of any version, since its row has version 0;
// when storing, AfterLoad drops the change.
void StopSurfaceLabelRequests(CStateWalk& walk, RBaseEnt& chart)
{
    walk.AfterLoad([&surface = *AsSurface(chart)] { surface.m_XAxis.bLabelRequest = surface.m_YAxis.bLabelRequest = surface.m_ZAxis.bLabelRequest = 0; });
}

// With version 0 throughout, these rows are read from a state of any age, and no absent values are
// needed. A partial state skips the three aDoubles lists but still has the bUseDoubles flags.
// m_nPointSize comes twice: both places belong to the format, and on loading the later one wins.
constexpr StateRow kSettings[] = {
    {0, AT(m_View.nDegreeOfRotation)},
    {0, AT(m_Animation.nIncrement)},
    {0, AT(m_Animation.bDoubleClick)},
    {0, AT(m_Animation.bOn)},
    {0, AT(m_View.nShowBoundingBox)},
    {0, AT(m_View.nRotationDetail)},
    {0, AT(m_View.nElevation)},
    {0, AT(m_Surface.bNoContourEdges)},
    {0, AT(m_View.bVertScrollBar)},
    {0, AT(m_View.bHorzScrollBar)},
    {0, AT(m_nCharSet)},
    {0, AT(m_Export.bAllowJpeg)},
    {0, AT(m_Surface.bWalls)},
    {0, WalkModeAndPolygons},
    {0, AT(m_XAxis.nScaleControl)},
    {0, AT(m_XAxis.dManualMin)},
    {0, AT(m_XAxis.dManualMax)},
    {0, AT(m_YAxis.nScaleControl)},
    {0, AT(m_YAxis.dManualMin)},
    {0, AT(m_YAxis.dManualMax)},
    {0, AT(m_ZAxis.nScaleControl)},
    {0, AT(m_ZAxis.dManualMin)},
    {0, AT(m_ZAxis.dManualMax)},
    {0, AT(m_XAxis.bManualGrid)},
    {0, AT(m_XAxis.dManualMinor)},
    {0, AT(m_XAxis.dManualMajor)},
    {0, AT(m_YAxis.bManualGrid)},
    {0, AT(m_YAxis.dManualMinor)},
    {0, AT(m_YAxis.dManualMajor)},
    {0, AT(m_ZAxis.bManualGrid)},
    {0, AT(m_ZAxis.dManualMinor)},
    {0, AT(m_ZAxis.dManualMajor)},
    {0, AT(m_Contour.nPlane)},
    {0, AT(m_Menu.bAllowContour)},
    {0, AT(m_Legend.nStyle)},
    {0, AT(m_Contour.bLegend)},
    {0, AT(m_FontFactors.fLegend)},
    {0, AT(m_Contour.dInterval)},
    {0, AT(m_Contour.dManualMin)},
    {0, AT(m_Contour.dManualMax)},
    {0, AT(m_Contour.nRangeControl)},
    {0, AT(m_Surface.nShading)},
    {0, AT(m_Animation.bResetGdi)},
    {0, AT(m_nLineAnnotationTextSize)},
    {0, AT(m_YLines.bShow)},
    {0, AT(m_YLines.aValue)},
    {0, AT(m_YLines.aType)},
    {0, AT(m_YLines.aColor)},
    {0, AT(m_YLines.aText)},
    {0, AT(m_nPointSize)},
    {0, AT(m_aPointColors)},
    {0, AT(m_XLines.bShow)},
    {0, AT(m_XLines.aValue)},
    {0, AT(m_XLines.aType)},
    {0, AT(m_XLines.aColor)},
    {0, AT(m_XLines.aText)},
    {0, AT(m_ZLines.bShow)},
    {0, AT(m_ZLines.aValue)},
    {0, AT(m_ZLines.aType)},
    {0, AT(m_ZLines.aColor)},
    {0, AT(m_ZLines.aText)},
    {0, AT(m_aGraphAnnotationZ)},
    {0, AT(m_bAnnotationsOnSurfaces)},
    {0, AT(m_bAppendAtEnd)},
    {0, AT(m_Menu.bAllowLine)},
    {0, AT(m_Menu.bAllowPoint)},
    {0, AT(m_Menu.bAllowPointsLine)},
    {0, AT(m_Menu.bAllowWireFrame)},
    {0, AT(m_Menu.bAllowSurface)},
    {0, AT(m_Menu.bAllowSurfaceShading)},
    {0, AT(m_Menu.bAllowSurfaceContour)},
    {0, AT(m_Menu.bAllowPixels)},
    {0, AT(m_aszDataPointLabels)},
    {0, AT(m_nLineSymbolDensity)},
    {0, AT(m_bDataFactors)},
    {0, AT(m_MemoryImage.bKeep)},
    {0, kMouseCursors, {}},
    {0, AT(m_nRangeMarginPercent)},
    {0, AT(m_Dialogs.bEditHostValues)},
    {0, AT(m_Dialogs.bHideHelp)},
    {0, AT(m_Dialogs.strHelpFile)},
    {0, AT(m_HotSpots.bTitles)},
    {0, AT(m_HotSpots.bTitleLines)},
    {0, AT(m_HotSpots.bKept2926)},
    {0, AT(m_nPointSize)},
    {0, AT(m_Contour.bFirstAtMin)},
    {0, AT(m_Surface.bBarsFromZero)},
    {0, AT(m_nDataSymbolSize)},
    {0, AT(m_aSubsetPointTypes)},
    {0, AT(m_aSubsetLineTypes)},
    {0, AT(m_XData.aDoubles), kFullOnly},
    {0, AT(m_YData.aDoubles), kFullOnly},
    {0, AT(m_ZData.aDoubles), kFullOnly},
    {0, AT(m_XData.bUseDoubles)},
    {0, AT(m_YData.bUseDoubles)},
    {0, AT(m_ZData.bUseDoubles)},
    {0, AT(m_XAxis.bInvert)},
    {0, AT(m_XAxis.nStyle)},
    {0, AT(m_XAxis.bExtendTicks)},
    {0, AT(m_YAxis.bInvert)},
    {0, AT(m_YAxis.nStyle)},
    {0, AT(m_YAxis.bExtendTicks)},
    {0, AT(m_ZAxis.bInvert)},
    {0, AT(m_ZAxis.nStyle)},
    {0, AT(m_ZAxis.bExtendTicks)},
    {0, AT(m_nGridStyle)},
    {0, AT(m_GraphAnnotations.aHotSpot)},
    {0, AT(m_afKept[0])},
    {0, AT(m_afKept[1])},
    {0, AT(m_XFound.nExponent), LimitExponent},
    {0, AT(m_YFound.nExponent), LimitExponent},
    {0, AT(m_ZFound.nExponent), LimitExponent},
    {0, AT(m_bIncludeDataLabels.host)},
    {0, AT(m_bIncludeDataLabels.user)},
    {0, AT(m_nDataLabelMode)},
    {0, AT(m_YData.dNullValue)},
    {0, AT(m_XData.dNullValue)},
    {0, AT(m_ZData.dNullValue)},
    {0, AT(m_Animation.nPeriod)},
    {0, AT(m_Projection.fDepthSetting)},
    {0, AT(m_nComparisonSubsets)},
    {0, AT(m_View.bShowAngleText)},
    {0, BuildPolygonsAnew},
    {0, kDialogPages, {}},
    {0, AT(m_nMaxNumericPrecision)},
    {0, WalkPalettes},
};

// A state of version 3010 brings its own m_Surface.crEdge, gets 124 for m_nSeparatorChar, and
// leaves m_nBorderStyle as the chart has it, because that row names no absent value. Nested tables
// with version 0 decide by the versions of their own rows. Uneven orders belong to the format too:
// the nMaxTicks rows run X, Z, Y and the bWholeTicks rows Y, X, Z, and sorting them would swap
// values between the axes of stored charts.
constexpr StateRow kLaterSettings[] = {
    {3002, AT(m_nPointSpacing)},
    {3003, AT(m_Legend.bContourBar)},
    {3003, AT(m_Legend.aContourTexts)},
    {3004, AT(m_bFixedFontSize)},
    {3007, AT(m_Surface.crEdge), -1},
    {3007, AT(m_Surface.bShadingEdges)},
    {3009, AT(m_Render.bRescaleData)},
    {0, RescaleOldSurfaces},
    {0, EditOldHostValues},
    {3013, AT(m_nBorderStyle)},
    {3013, AT(m_Render.bNoPlotClip)},
    {3016, kTextFactors, {}},
    {3017, AT(m_nSeparatorChar), 124},
    {3018, kTable, Tables(0, 0)},
    {3019, AT(m_Render.bNoSymbolSnap)},
    {3019, AT(m_Legend.bRealLines)},
    {3019, AT(m_Legend.bSmallSymbols)},
    {3020, AT(m_Legend.nArrangement)},
    {3020, AT(m_nKept2976)},
    {3023, AT(m_aPointColorSubsets)},
    {3023, AT(m_aPointTypeSubsets)},
    {3023, AT(m_aPointTypes)},
    {3024, kTable, Tables(1, 19)},
    {0, StopSurfaceLabelRequests},
    {3026, kMargins, {}},
    {3027, kPieShadow, {}},
    {3027, AT(m_GraphAnnotations.nTextPlacement)},
    {3027, kLookAndMenu, {}},
    {3027, AT(m_Menu.nGridOptions)},
    {3027, AT(m_Menu.nPlottingMethod)},
    {3027, AT(m_Menu.nGridInFront)},
    {3027, AT(m_Menu.nMarkDataPoints)},
    {3027, AT(m_Menu.nShowAnnotations)},
    {3027, AT(m_Menu.nIncludeDataLabels)},
    {3027, AT(m_Menu.nBorderStyle)},
    {3027, AT(m_Menu.nShowLegend)},
    {3027, AT(m_Menu.nLegendLocation)},
    {3027, AT(m_Menu.nTableAnnotations)},
    {3027, AT(m_Menu.nFixedFontSize)},
    {3027, AT(m_Menu.nExtendYTicks)},
    {3027, AT(m_Menu.nExtendXTicks)},
    {3027, kDialogUse, {}},
    {3027, AT(m_Menu.nShowBoundingBox)},
    {3027, AT(m_Menu.nRotationAnimation)},
    {3027, AT(m_Menu.nShowContour)},
    {3029, kBackgrounds, {}},
    {3031, AT(m_Surface.crWireFrame)},
    {3031, AT(m_Surface.crFill)},
    {3031, AT(m_Surface.crReserved)},
    {3032, AT(m_Print.nStyleOptions)},
    {3035, AT(m_GraphAnnotations.dSymbolSize)},
    {0, kAnnotationPlaces, {}},
    {4007, AT(m_XAxis.bLabelHotSpots)},
    {4007, AT(m_YAxis.bLabelHotSpots)},
    {4007, AT(m_ZAxis.bLabelHotSpots)},
    {4011, AT(m_nWheelMode)},
    {4011, AT(m_nKeptSince4011)},
    {4011, AT(m_XAxis.nMaxTicks)},
    {4011, AT(m_ZAxis.nMaxTicks)},
    {4011, AT(m_YAxis.nMaxTicks)},
    {4011, AT(m_YAxis.bWholeTicks)},
    {4011, AT(m_XAxis.bWholeTicks)},
    {4011, AT(m_ZAxis.bWholeTicks)},
    {4011, kEffects, {}},
    {4014, kPlaying, {}},
    {4014, AT(m_Render.nClipMargin), LimitClipMargin},
    {4015, kAnnotationFonts, {}},
    {4017, kTablePlace, Tables(0, 19)},
    {4020, kOutputSizes, {}},
    {4020, kHostMenu, {}},
    {4021, AT(m_bSegmentColorFromStart)},
    {6017, AT(m_aSubsetRanks)},
    {6017, AT(m_Legend.bEntryPerRow)},
    {6017, kTableAndPlace, Tables(20, 59)},
    {6018, kTableFonts, Tables(0, 59)},
    {0, AT(m_bTablesMayLeavePicture)},
    {6021, AT(m_bDataFactorFlag)},
    {6022, AT(m_bShortenTitles)},
    {6023, AT(m_XAxis.nExponentMode)},
    {6023, AT(m_YAxis.nExponentMode)},
    {6023, AT(m_ZAxis.nExponentMode)},
    {6023, AT(m_XAxis.nMarginPercent)},
    {6023, AT(m_YAxis.nMarginPercent)},
    {6023, AT(m_ZAxis.nMarginPercent)},
    {6023, AT(m_XAxis.bMarginCrossesZero)},
    {6023, AT(m_YAxis.bMarginCrossesZero)},
    {6023, AT(m_ZAxis.bMarginCrossesZero)},
    {6027, AT(m_Legend.nMaxContourDecimals)},
    {6028, AT(m_GraphAnnotations.bShadows)},
    {6028, AT(m_GraphAnnotations.aShadow)},
    {0, kOutputs, {}},
    {6031, AT(m_strVerticalCaption)},
    {6033, AT(m_Render.nMinimumSizeMode)},
    {0, kEnhancedMetafiles, {}},
    {6036, AT(m_Menu.bAllowArea)},
    {6101, AT(m_Dialogs.bNoDialogs)},
};

// kSettings has to stay first, not only for the format: RescaleOldSurfaces and EditOldHostValues,
// in the second table, work on fields that the first one loads.
constexpr StateRow kRows[] = {
    {0, kSettings, {}},
    {0, kLaterSettings, {}},
};

} // namespace

std::span<const StateRow> SurfaceRows()
{
    // The span has just the two nesting rows; the walk reaches the fields through their pRows.
    return kRows;
}
