#include "charts/sgraph3d/BoxTicks.h"
#include "charts/sgraph3d/Ranges.h"
#include "charts/sgraph3d/SGraph3D.h"
#include "charts/sgraph3d/TurnedPolygons.h"
#include "core/Export.h"
#include "render/WindowPainting.h"
#include "tests/charts/WrittenTexts.h"
#include "tests/render/Canvas.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <random>

namespace {

// Heights over a grid: X counts the points and Z the subsets.
class Surface : public SGraph3D {
public:
    Surface(int nSubsets, int nPoints, std::vector<float> heights, int nPolyMode = 1)
    {
        App().InitInstance();
        SetDefaults();
        m_nSubsets = nSubsets;
        m_nPoints = nPoints;
        m_nPolyMode = nPolyMode;
        m_XData.aFloats.RemoveAll();
        m_ZData.aFloats.RemoveAll();
        for (int subset = 0; subset < nSubsets; ++subset)
            for (int point = 0; point < nPoints; ++point) {
                m_XData.aFloats.Add(float(point + 1));
                m_ZData.aFloats.Add(float(subset + 1));
            }
        m_YData.aFloats.SetFromBuffer(heights.data(), int(heights.size()));
    }

    void Build()
    {
        Reinitialize();
        ReconstructPolygons();
    }
    bool Render(int nWidth = 400, int nHeight = 300) { return Reinitialize() && ResetImage(0, nWidth, nHeight); }
};

void ExpectRange(const AxisScale& scale, double min, double max)
{
    EXPECT_NEAR(scale.dMin, min, 1e-5);
    EXPECT_NEAR(scale.dMax, max, 1e-5);
}

} // namespace

TEST(SurfaceRanges, FollowTheDataAndTheHost)
{
    Surface chart(2, 2, {0, 20, 5, NAN});
    chart.Build();
    ExpectRange(chart.m_YScale, 0, 21);
    FindTickSteps(chart);
    EXPECT_DOUBLE_EQ(chart.m_YScale.dMajorStep, 500);
    EXPECT_DOUBLE_EQ(chart.m_YScale.dMinorStep, 100);

    chart.m_YAxis.nScaleControl = 3;
    chart.m_YAxis.dManualMin = 10;
    chart.m_YAxis.dManualMax = 5;
    for (int n = 0; n < 3; ++n) {
        chart.Build();
        ExpectRange(chart.m_YScale, 5.5, 9.5);
    }

    Surface flat(2, 2, {5, 5, 5, 5});
    flat.Build();
    ExpectRange(flat.m_YScale, 4.45, 5.55);

    Surface bars(4, 7, std::vector<float>(28, 3.0f), 2);
    bars.Build();
    ExpectRange(bars.m_XScale, 1, 7);
    EXPECT_DOUBLE_EQ(bars.m_XScale.dExtent, 7) << "each point has a place of its own";
}

TEST(SurfaceRanges, LargeValuesGetAPowerOfTen)
{
    Surface chart(2, 2, {123456, 456789, 200000, 300000});
    chart.Build();
    EXPECT_EQ(chart.m_YFound.nExponent, 3);
    EXPECT_EQ(chart.m_YData.GetAt(0), 123456);
    chart.m_Render.bRescaleData = 1;
    chart.m_YFound.nExponent = 0;
    chart.Build();
    chart.Build();
    EXPECT_EQ(chart.m_YFound.nExponent, 3) << "the second time the data are small already";
    EXPECT_NEAR(chart.m_YData.GetAt(0), 123.456, 1e-4);
}

TEST(SurfacePolygons, CoverTheGridAndItsBorder)
{
    Surface chart(10, 10, std::vector<float>(100, 1.0f));
    chart.Build();
    EXPECT_EQ(chart.m_Polygons.aRecords.size(), 81u);
    EXPECT_EQ(chart.m_Polygons.aRecords[0].dwShade, 1u);
    EXPECT_EQ(chart.m_Polygons.aRecords[10].dwShade, 0x80041u) << "subset 1, point 1";
    chart.m_Surface.bWalls = 1;
    chart.Build();
    EXPECT_EQ(chart.m_Polygons.aRecords.size(), 117u);

    chart.m_bDataFactorFlag = 1;
    chart.m_YData.dNullValue = 7;
    chart.m_YData.SetAt(99, 7);
    chart.m_Surface.bWalls = 0;
    chart.Build();
    EXPECT_EQ(chart.m_Polygons.aRecords.size(), 80u) << "the last cell is missing";
    chart.m_YData.SetAt(44, 7);
    chart.m_Surface.bWalls = 1;
    chart.Build();
    EXPECT_EQ(chart.m_Polygons.aRecords.size(), 76u + 36 + 8) << "walls stand around the hole too";

    Surface wide(70, 2, std::vector<float>(140, 1.0f));
    wide.Build();
    EXPECT_EQ(wide.m_Polygons.CellOf(63).nSubset, 63);
}

TEST(SurfacePolygons, BarsStandOnTheFloorOrAtZero)
{
    Surface chart(1, 3, {-5, 0, 5}, 2);
    chart.m_YAxis.nScaleControl = 3;
    chart.m_YAxis.dManualMin = -5;
    chart.m_YAxis.dManualMax = 5;
    chart.Build();
    ASSERT_EQ(chart.m_Polygons.aRecords.size(), 12u) << "0 marks what is missing";
    EXPECT_FLOAT_EQ(chart.m_Polygons.aRecords[7].afVertex[0][1], -10);
    chart.m_Surface.bBarsFromZero = 1;
    chart.Build();
    EXPECT_FLOAT_EQ(chart.m_Polygons.aRecords[7].afVertex[0][1], 0);
    EXPECT_FLOAT_EQ(chart.m_Polygons.aRecords[0].afVertex[0][1], 0) << "a negative bar hangs down";
    EXPECT_FLOAT_EQ(chart.m_Polygons.aRecords[1].afVertex[0][1], -10);
}

TEST(SurfacePolygons, GoOnBeyondTheHostsRangeUnlessTheyAreBars)
{
    for (const int mode : {1, 2}) {
        Surface chart(2, 2, {100, 100, 100, 100}, mode);
        chart.m_YAxis.nScaleControl = 3;
        chart.m_YAxis.dManualMax = 50;
        chart.Build();
        float highest = 0;
        for (const Polygon3D& polygon : chart.m_Polygons.aRecords)
            for (const auto& vertex : polygon.afVertex) highest = std::max(highest, vertex[1]);
        EXPECT_FLOAT_EQ(highest, mode == 1 ? 30 : 10); // the box ends at 10
    }
}

TEST(SurfacePolygons, FollowTheRangeThatTheHostChanges)
{
    for (const int mode : {1, 2}) {
        Surface chart(2, 2, {10, 50, 10, 50}, mode);
        const auto highest = [&] {
            chart.Reinitialize();
            float highest = -10;
            for (const Polygon3D& polygon : chart.m_Polygons.aRecords)
                for (const auto& vertex : polygon.afVertex) highest = std::max(highest, vertex[1]);
            return highest;
        };
        chart.m_YAxis.nScaleControl = 3;
        for (const double end : {50, 100, 200}) {
            chart.m_YAxis.dManualMax = end;
            EXPECT_FLOAT_EQ(highest(), float(50 / end * 20 - 10)) << mode;
        }
        chart.m_YAxis.nScaleControl = 0;
        chart.m_YAxis.nMarginPercent = 0;
        const float whole = highest();
        chart.m_YAxis.nMarginPercent = 50;
        EXPECT_LT(highest(), whole - 1) << mode;

        chart.m_Polygons = {{Polygon3D{.nVertexCount = 4}}, {}};
        chart.m_YAxis.nMarginPercent = 0;
        chart.Reinitialize();
        EXPECT_EQ(chart.m_Polygons.aRecords.size(), 1u) << "the host's own";
    }

    // Data in other units are the same data.
    Surface chart(2, 2, {1e6f, 5e6f, 1.5e6f, 4e6f});
    chart.m_Render.bRescaleData = 1;
    chart.m_YAxis.dManualMax = 7e6;
    for (const int control : {2, 0, 0}) {
        chart.m_YAxis.nScaleControl = control;
        chart.m_YAxis.nMarginPercent += 10;
        chart.Reinitialize();
        const auto corner = chart.m_Polygons.aRecords[0].afVertex[0][1];
        EXPECT_NEAR(corner, (chart.m_YData.GetAt(0) - chart.m_YScale.dMin) * chart.m_YScale.dScale - 10, 1e-4);
    }
}

// New data wait for the host's word.
TEST(SurfacePolygons, StayUntilTheyAreAskedFor)
{
    Surface chart(3, 3, std::vector<float>(9, 1.0f));
    chart.Build();
    const float before = chart.m_Polygons.aRecords[0].afVertex[0][1];
    chart.m_YData.SetAt(0, 9);
    chart.Reinitialize();
    EXPECT_EQ(chart.m_Polygons.aRecords[0].afVertex[0][1], before);
    chart.ReconstructPolygons();
    EXPECT_NE(chart.m_Polygons.aRecords[0].afVertex[0][1], before);
}

TEST(SurfacePicture, HasTheNewSettingsWithoutAutoRefreshToo)
{
    Surface chart(3, 3, std::vector<float>(9, 1.0f));
    chart.m_bAutoRefresh = 0;
    ASSERT_TRUE(chart.Render());
    chart.m_Look.host.nViewingStyle = 1;
    chart.m_bNeedReinitialize = 1;
    EXPECT_TRUE(chart.ResetImage(0, 0, 0));
    EXPECT_TRUE(chart.Look().IsMonochrome());
}

TEST(SurfaceColors, FollowTheLight)
{
    constexpr COLORREF base = Rgb(100, 150, 200);
    EXPECT_EQ(ShadeColor(base, 0, 0), base);
    EXPECT_EQ(ShadeColor(base, 31, 0), Rgb(255, 255, 255));
    EXPECT_EQ(ShadeColor(Rgb(200, 100, 0), 31, 1), Rgb(236, 118, 0));
}

TEST(SurfaceColors, OfAVaseAreLitOutside)
{
    Surface chart(4, 9, std::vector<float>(36));
    for (int cell = 0; cell < 36; ++cell) {
        const int ring = cell / 9;
        const double radius = std::array{0.5, 3.0, 2.0, 1.5}[std::size_t(ring)], angle = cell % 9 * 0.7854;
        chart.m_XData.SetAt(cell, 5 + radius * std::cos(angle));
        chart.m_YData.SetAt(cell, ring + 1);
        chart.m_ZData.SetAt(cell, 5 + radius * std::sin(angle));
    }
    chart.Build();
    EXPECT_FALSE(chart.m_Polygons.bMirrored);
}

// Maps often begin in the north.
TEST(SurfaceColors, AreTheSameWhereXOrZFalls)
{
    const auto shades = [](bool bXFalls, bool bZFalls) {
        Surface chart(3, 3, std::vector<float>(9));
        for (int cell = 0; cell < 9; ++cell) {
            const int x = bXFalls ? 2 - cell % 3 : cell % 3, z = bZFalls ? 2 - cell / 3 : cell / 3;
            chart.m_XData.SetAt(cell, x + 1);
            chart.m_ZData.SetAt(cell, z + 1);
            chart.m_YData.SetAt(cell, x == 1 ? 5 : x + 1);
        }
        chart.m_Surface.bWalls = 1;
        chart.m_View.nElevation = chart.m_View.nDegreeOfRotation = 30;
        chart.Render();
        std::multiset<int> shades;
        for (const TurnedPolygon& polygon : TurnPolygons(chart, true)) shades.insert(polygon.nShade);
        return shades;
    };
    for (const int falls : {1, 2, 3}) EXPECT_EQ(shades(falls & 1, falls & 2), shades(false, false)) << falls;
}

TEST(SurfacePolygons, OfOuterBarsLieBehindThoseOfInnerOnes)
{
    for (const int rotation : {0, 90, 180, 270}) {
        const bool across = rotation % 180;
        Surface chart(across ? 6 : 1, across ? 1 : 6, {9, 8, 7, 4, 5, 6}, 2);
        chart.m_View.nDegreeOfRotation = rotation;
        chart.m_View.nElevation = 20;
        chart.Render();
        float last = 9;
        for (const TurnedPolygon& polygon : TurnPolygons(chart, true)) {
            const float outward = std::abs(float(polygon.nPolygon / 6) - 2.5f);
            EXPECT_LE(outward, last) << rotation;
            last = outward;
        }
    }
}

TEST(SurfacePolygons, ShowTheirBacksFromBelowBetweenWalls)
{
    Surface chart(3, 3, std::vector<float>(9, 1.0f));
    chart.m_Surface.bWalls = 1;
    chart.m_View.nElevation = -50;
    chart.Render();
    const TurnedPolygons seen = TurnPolygons(chart, true);
    EXPECT_EQ(std::ranges::count_if(seen, [&](const TurnedPolygon& polygon) { return !chart.m_Polygons.CellOf(std::size_t(polygon.nPolygon)).IsWall(); }), 4);
}

TEST(SurfaceContours, HaveBandsOfRoundNumbers)
{
    Surface chart(2, 2, {0, 10, 0, 10});
    chart.m_nPlottingMethod = 4;
    const auto bands = [&] {
        chart.Render();
        std::wstring names;
        for (const LegendBand& band : chart.m_Legend.aBands) names += band.Text() + L"|";
        return names;
    };
    chart.m_Contour.dInterval = 2.5;
    EXPECT_EQ(bands(), L"0.0 to 2.5|2.5 to 5.0|5.0 to 7.5|7.5 to 10.0|");
    chart.m_Contour.nRangeControl = 3;
    chart.m_Contour.dManualMin = 2;
    chart.m_Contour.dManualMax = 4;
    chart.m_Contour.dInterval = 1;
    EXPECT_EQ(bands(), L"2 to 3|3 to 4|");
    chart.m_Contour.dManualMin = 2.5;
    EXPECT_EQ(bands(), L"2.5 to 3.5|3.5 to 4.5|");
    for (const double width : {-1.0, 1e-30, double(INFINITY), double(NAN)}) {
        chart.m_Contour.dInterval = width;
        EXPECT_EQ(bands(), L"");
    }
    chart.m_Contour.dInterval = 1e-6;
    bands();
    EXPECT_EQ(chart.m_Legend.aBands.size(), 1025u);
    chart.m_aSubsetLabels.SetFromBuffer(L"own", 1);
    bands();
    EXPECT_EQ(chart.m_aSubsetLabels.GetAt(0), L"own") << "bands leave the host's labels alone";
}

TEST(SurfaceContours, CoverWhatIsALittleHigherThanTheLastEdge)
{
    Surface chart(3, 3, {1e3f, 1e3f, 1e3f, 1.0003e6f, 1.0003e6f, 1.0003e6f, 1.0003e6f, 1.0003e6f, 1.0003e6f});
    chart.m_Render.bRescaleData = 1; // rounds them
    chart.m_nPlottingMethod = 4;
    chart.m_View.nElevation = 40;
    chart.Render();
    const Canvas canvas(400, 300);
    PlayMetaFile(canvas, chart.m_Picture.hPicture);
    EXPECT_NE(canvas.At(200, 140), RGB(255, 255, 255));
}

TEST(SurfaceLegend, HasTheGreysOfMonochromeAreas)
{
    Surface chart(4, 2, {40, 40, 30, 30, 20, 20, 10, 10}, 4);
    chart.m_nPlottingMethod = 3;
    chart.m_Look.host.nViewingStyle = 1;
    chart.m_YAxis.nScaleControl = 1;
    for (const unsigned symbols : {0u, 4u}) {
        for (unsigned n = 0; n < symbols; ++n) chart.m_aSubsetPointTypes.Add(n);
        chart.Render();
        const Canvas canvas(400, 300);
        PlayMetaFile(canvas, chart.m_Picture.hPicture);
        std::vector<COLORREF> greys, listed; // from the farthest, which is the highest, to the nearest
        for (int y = 60; y < 280; ++y)
            if (const COLORREF cr = canvas.At(200, y); cr != RGB(0, 0, 0) && cr != RGB(255, 255, 255) && (greys.empty() || greys.back() != cr)) greys.push_back(cr);
        for (const LegendEntry& entry : chart.m_Legend.aEntries) listed.push_back(entry.crSymbol & 0xFFFFFF);
        EXPECT_EQ(listed, greys);
    }
}

TEST(SurfaceLegend, KeepsTheNumbersAboveItsBarInThePicture)
{
    Surface chart(2, 2, {0, 10, 0, 10});
    chart.m_nPlottingMethod = 4;
    chart.m_Legend.bContourBar = 1;
    chart.m_strMainTitle.clear();
    chart.m_strSubTitle.clear();
    chart.Render(640, 480);
    TextCollector collector(false);
    DecodeMetafile(chart.m_Picture.hPicture, collector);
    for (const WrittenText& text : collector.m_aTexts) EXPECT_GE(text.Bounds().top, 0) << text.strText;
}

// Corners of a grid answer once each, whatever polygons share them.
TEST(SurfaceHotSpots, NameTheDataPoints)
{
    Surface chart(3, 3, {1, 2, 3, 2, 3, 4, 3, 4, 5});
    chart.m_HotSpots.bDataPoints = 1;
    chart.Render();
    EXPECT_EQ(chart.m_HotSpots.aData.GetSize(), 9);
    chart.m_nPlottingMethod = 1;
    chart.Render();
    EXPECT_EQ(chart.m_HotSpots.aData.GetSize(), 4);
    chart.m_HotSpots.bDataPoints = 0;
    chart.m_YAxis.bLabelHotSpots = 1;
    chart.Render();
    ASSERT_GT(chart.m_HotSpots.aData.GetSize(), 2);
    EXPECT_EQ(chart.m_HotSpots.aData.GetAt(1).nData1, 1);
    EXPECT_DOUBLE_EQ(chart.m_HotSpots.adLabelValues[1], 2);
}

TEST(SurfacePoints, OfAnAreaHideThoseBehindWhereZFallsAndXBeginsAnywhere)
{
    Surface chart(4, 2, std::vector<float>(8, 4), 4);
    for (int cell = 0; cell < 8; ++cell) chart.m_ZData.SetAt(cell, 4 - cell / 2);
    chart.m_XData.SetAt(2, 1.5);
    chart.m_nPlottingMethod = 3;
    chart.m_YAxis.nScaleControl = 1;
    chart.Render();
    const Canvas canvas(400, 300);
    PlayMetaFile(canvas, chart.m_Picture.hPicture);
    for (const int x : {170, 230}) EXPECT_EQ(canvas.At(x, 200), chart.m_aSubsetColors.GetAt(0) & 0xFFFFFF) << x;
}

TEST(SurfacePoints, OfInnerAreasHideTheOuterOnesSeenFromASide)
{
    Surface chart(6, 2, std::vector<float>(12, 4), 4);
    chart.m_nPlottingMethod = 3;
    chart.m_YAxis.nScaleControl = 1;
    chart.m_View.nDegreeOfRotation = 90;
    chart.Render();
    const Canvas canvas(400, 300);
    PlayMetaFile(canvas, chart.m_Picture.hPicture);
    const auto seen = [&](int subset) {
        int pixels = 0;
        for (int y = 60; y < 300; ++y)
            for (int x = 0; x < 400; ++x) pixels += canvas.At(x, y) == (chart.m_aSubsetColors.GetAt(subset) & 0xFFFFFF);
        return pixels;
    };
    EXPECT_NEAR(seen(1), seen(4), seen(4) / 10) << "as much on the left as on the right";
}

TEST(SurfacePoints, OfAnAreaThatRunsAslantHideTheOneBehind)
{
    Surface chart(2, 2, std::vector<float>(4, 4), 4);
    for (int cell = 0; cell < 4; ++cell) {
        chart.m_XData.SetAt(cell, std::array{1, 3, 2, 4}[std::size_t(cell)]);
        chart.m_ZData.SetAt(cell, std::array{2, 4, 1, 3}[std::size_t(cell)]);
    }
    chart.m_nPlottingMethod = 3;
    chart.m_YAxis.nScaleControl = 1;
    for (const int rotation : {0, 90, 180, 270}) {
        chart.m_View.nDegreeOfRotation = rotation;
        chart.Render();
        const Canvas canvas(400, 300);
        PlayMetaFile(canvas, chart.m_Picture.hPicture);
        EXPECT_EQ(canvas.At(200, 200), chart.m_aSubsetColors.GetAt(rotation / 180) & 0xFFFFFF) << rotation;
    }
}

TEST(SurfacePoints, DrawnOnTheirOwnAreJoinedToTheLineOfAComparisonSubset)
{
    Surface chart(2, 2, {1, 1, 5, 5}, 4); // the others are points
    chart.m_nComparisonSubsets = 1;
    chart.m_nComparisonPlottingMethod = 1;
    chart.Render();
    ASSERT_TRUE(AllocateMemoryImage(chart)); // black
    chart.m_MemoryImage.bOutOfDate = 0;
    chart.PartialResetImage(1, 1);
    const Canvas canvas(400, 300);
    const CSelect bitmap(chart.m_MemoryImage.hDC, chart.m_MemoryImage.hBitmap);
    BitBlt(canvas, 0, 0, 400, 300, chart.m_MemoryImage.hDC, 0, 0, SRCCOPY);
    EXPECT_GT(std::ranges::count_if(canvas.Pixels(), [](std::uint32_t pixel) { return pixel != 0; }), 100);
}

// However the box is turned and tilted, in a small picture too.
TEST(SurfaceTexts, KeepOffEachOther)
{
    Surface grid(8, 9, std::vector<float>(72, 400.0f)), bars(5, 30, std::vector<float>(150, 3.0f), 2);
    grid.m_XAxis.bLabelHotSpots = grid.m_YAxis.bLabelHotSpots = grid.m_ZAxis.bLabelHotSpots = 1;
    bars.m_HotSpots.bPointLabels = bars.m_HotSpots.bSubsetLabels = bars.m_YAxis.bLabelHotSpots = 1;
    for (Surface* chart : {&grid, &bars})
        for (const int elevation : {-10, 0, 15, 50})
            for (int rotation = 0; rotation < 360; rotation += 23) {
                SCOPED_TRACE(testing::Message() << chart->m_nPolyMode << " at " << rotation << ", " << elevation);
                chart->m_View.nDegreeOfRotation = rotation;
                chart->m_View.nElevation = elevation;
                chart->Render(rotation % 2 ? 640 : 300, rotation % 2 ? 480 : 200);
                const CHotSpotArray& spots = chart->m_HotSpots.aData;
                EXPECT_GT(spots.GetSize(), 5);
                int shared = 0;
                for (LONG y = 1; y < 480; y += 2)
                    for (LONG x = 1; x < 640; x += 2) shared += spots.FindFirst({x, y}) != spots.FindTop({x, y});
                EXPECT_LT(shared, 3);
            }
}

// They stand at the lower edge of the plot.
TEST(SurfaceTexts, OfTheNearestCornerAreThere)
{
    Surface grid(9, 11, std::vector<float>(99, 400.0f));
    for (AxisSettings* axis : {&grid.m_XAxis, &grid.m_ZAxis}) {
        axis->nScaleControl = 3;
        axis->dManualMin = 0;
        axis->dManualMax = 12;
        axis->bLabelHotSpots = 1;
    }
    grid.m_View.nElevation = 30;
    int missing = 0;
    for (int rotation = 0; rotation < 360; rotation += 10) {
        grid.m_View.nDegreeOfRotation = rotation;
        grid.Render(640, 480);
        missing += grid.m_HotSpots.aData.GetSize() < 14; // 0, 2, ... 12 on both
    }
    EXPECT_LE(missing, 2);
}

TEST(SurfaceTexts, NamesBelowBarsAreLegibleFromACorner)
{
    Surface bars(3, 12, std::vector<float>(36, 100.0f), 2);
    for (int n = 0; n < 12; ++n) bars.m_aPointLabels.Add(std::wstring(L"Month ") + wchar_t(L'A' + n));
    bars.m_View.nElevation = 30;
    for (const int rotation : {40, 140, 220, 320}) {
        bars.m_View.nDegreeOfRotation = rotation;
        bars.Render(640, 480);
        TextCollector collector(false);
        DecodeMetafile(bars.m_Picture.hPicture, collector);
        int names = 0;
        for (const WrittenText& text : collector.m_aTexts) names += text.strText.size() == 7 && text.strText.starts_with(L"Month ") && text.Height() > 8;
        EXPECT_GE(names, 6) << rotation;
    }
    EXPECT_GT(MeasureBoxTexts(bars).nBelow, 0);
    bars.m_View.nElevation = -30;
    EXPECT_EQ(MeasureBoxTexts(bars).nBelow, 0) << "seen from below they are hidden";
    bars.m_View.nElevation = 30;
    bars.m_XAxis.nStyle = bars.m_ZAxis.nStyle = kUnlabelledAxis;
    EXPECT_EQ(MeasureBoxTexts(bars).nBelow, 0);
}

TEST(SurfaceTexts, ManyNumbersBelowBarsStandAtThem)
{
    std::vector<float> heights;
    for (int n = 0; n < 60; ++n) heights.push_back(float(100 * n));
    Surface bars(3, 20, heights, 2);
    bars.m_View.nDegreeOfRotation = 210;
    for (const bool tenths : {false, true}) {
        for (int n = 1; tenths && n <= 20; ++n) bars.m_aPointLabels.SetAtGrow(n - 1, std::to_wstring(n / 10) + L'.' + std::to_wstring(n % 10));
        bars.Render(640, 480);
        TextCollector collector(false);
        DecodeMetafile(bars.m_Picture.hPicture, collector);
        LONG lowest = 0; // number of Y, but for 0
        for (const WrittenText& text : collector.m_aTexts)
            if (text.strText.ends_with(L"000")) lowest = std::max(lowest, text.Bounds().top);
        ASSERT_GT(lowest, 0);
        int numbers = 0;
        for (const WrittenText& text : collector.m_aTexts) {
            if (text.strText.size() > 3 || text.strText == L"0") continue;
            ++numbers;
            EXPECT_GT(text.Bounds().top, lowest) << std::string(text.strText.begin(), text.strText.end());
        }
        EXPECT_GE(numbers, 4);
    }
}

TEST(SurfaceText, ListsWhatTheDataHave)
{
    Surface chart(1, 2, {1.5f, 2});
    chart.m_ZData.dNullValue = 1;
    EXPECT_EQ(MakeExportText(chart, {}), L"1.000,  , 1.500\t2.000,  , 2.000\r\n");
    chart.m_nPolyMode = 2;
    EXPECT_EQ(MakeExportText(chart, {}), L"1.500\t2.000\r\n");
}

// A host hands over any bytes.
TEST(SurfacePolygons, MayBeDamaged)
{
    App().InitInstance();
    const RECT place{0, 0, 200, 150};
    const int hChart = CQcreate(CQO_SGRAPH3D, 0, &place, nullptr, 1);
    CQnset(hChart, CQP_nPOLYMODE, 3);
    std::mt19937 random(5);
    const int rounds = std::getenv("CQ_THOROUGH") ? 10000 : 1000;
    for (int round = 0; round < rounds; ++round) {
        std::vector<Polygon3D> polygons(1 + random() % 6);
        for (Polygon3D& polygon : polygons) {
            for (auto& vertex : polygon.afVertex)
                for (float& value : vertex) {
                    const unsigned bits = random();
                    if (random() % 4) value = float(int(random() % 41) - 20);
                    else std::memcpy(&value, &bits, sizeof bits);
                }
            polygon.nVertexCount = random() % 3 ? 3 + int(random() % 2) : int(random());
            polygon.dwShade = random();
        }
        CQvsetW(hChart, CQP_structPOLYGONS, polygons.data(), int(polygons.size()));
        CQnset(hChart, CQP_nPLOTTINGMETHOD, int(random() % 5));
        CQnset(hChart, CQP_nDEGREEOFROTATION, int(random() % 360));
        CQreinitialize(hChart);
        ASSERT_TRUE(CQresetimage(hChart, 200, 150)) << round;
    }
    CQdestroy(hChart);
}
