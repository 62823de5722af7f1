#include "charts/sgraph/SGraph.h"
#include "include/cqplot.h"
#include "interact/PointText.h"
#include "render/TableCells.h"
#include "render/WindowPainting.h"
#include "tests/charts/WrittenTexts.h"
#include "tests/render/Canvas.h"

#include <gtest/gtest.h>

#include <chrono>
#include <cmath>
#include <set>

namespace {

struct Chart : SGraph {
    Chart(int nSubsets, std::vector<double> x, std::vector<double> y, std::vector<float> z = {})
    {
        SetDefaults();
        m_nSubsets = nSubsets;
        m_nPoints = int(y.size()) / nSubsets;
        m_aSubsetsPerAxis = {unsigned(nSubsets)};
        m_XData.bUseDoubles = m_YData.bUseDoubles = 1;
        m_XData.aDoubles.SetFromBuffer(x.data(), int(x.size()));
        m_YData.aDoubles.SetFromBuffer(y.data(), int(y.size()));
        m_ZData.aFloats.SetFromBuffer(z.data(), int(z.size()));
        m_XData.dNullValue = m_YData.dNullValue = m_ZData.dNullValue = 1e37;
        m_Render.nMode = 0;
        m_HotSpots.bDataPoints = 1;
    }

    void Draw(int nWidth = 400, int nHeight = 300)
    {
        Reinitialize();
        ResetImage(0, nWidth, nHeight);
    }
    void DrawOn(const Canvas& canvas)
    {
        Draw(canvas.Width(), canvas.Height());
        PlayChartMetafile(*this, canvas, m_Picture.hPicture);
    }
};

// Heights over a square of whole X and Y.
struct Map : Chart {
    Map(int nSize, int nMethod, double dStep, float (*Height)(int x, int y)) : Chart(1, {}, {0})
    {
        m_nSubsets = m_nPoints = nSize;
        m_aSubsetsPerAxis = {unsigned(nSize)};
        for (DataColumn* column : {&m_XData, &m_YData, &m_ZData}) column->SetSize(nSize * nSize);
        for (int y = 0; y < nSize; ++y)
            for (int x = 0; x < nSize; ++x) {
                m_XData.SetAt(DataCell(y, x), x);
                m_YData.SetAt(DataCell(y, x), y);
                m_ZData.SetAt(DataCell(y, x), Height(x, y));
            }
        m_anPlottingMethod[0].host = nMethod;
        m_ZAxis.dManualMajor = dStep;
        m_Menu.bAllowContourLines = m_Menu.bAllowContourColors = 1;
        m_Legend.bShow = 0;
        m_nGridLineControl.host = 3;
        for (AxisSettings* axis : {&m_XAxis, &m_aYAxis[0]}) {
            axis->nScaleControl = 3;
            axis->dManualMin = 0;
            axis->dManualMax = nSize - 1;
            axis->nTickMarks = 1;
        }
    }
    COLORREF ColorAt(const Canvas& canvas, double x, double y) const
    {
        const double size = m_nPoints - 1;
        return canvas.At(m_rcPlot.left + int(x / size * (m_rcPlot.right - m_rcPlot.left)), m_rcPlot.bottom - int(y / size * (m_rcPlot.bottom - m_rcPlot.top)));
    }
    COLORREF Band(int nBand) const { return m_aSubsetColors.GetAt(nBand) & 0xFFFFFF; }
};

} // namespace

TEST(ScientificGraph, PlacesPointsAtTheirOwnX)
{
    Chart chart(1, {5, 1, 3}, {1, 2, 3});
    chart.Draw();
    ASSERT_EQ(chart.m_HotSpots.aData.GetSize(), 3);
    std::vector<int> x;
    for (const HotSpot& spot : chart.m_HotSpots.aData) x.push_back((spot.rcArea.left + spot.rcArea.right) / 2);
    EXPECT_LT(x[1], x[2]);
    EXPECT_NEAR(x[2] - x[1], x[0] - x[2], 2);
}

TEST(ScientificGraph, PointsOutOfViewLeaveNoTrace)
{
    for (const int method : {0, 1, 2, 3, 4, 11, 16, 17, 21, 33}) {
        SCOPED_TRACE(method);
        const auto draw = [&](const Canvas& canvas, int nFirst, int nLast) {
            std::vector<double> x, y;
            for (int subset = 0; subset < 2; ++subset)
                for (int n = nFirst; n < nLast; ++n) {
                    x.push_back(n);
                    y.push_back(50 + 20 * subset + 25 * std::sin(n * 0.7 + subset));
                }
            Chart chart(2, x, y);
            for (AxisSettings* axis : {&chart.m_XAxis, &chart.m_aYAxis[0]}) axis->nScaleControl = 3;
            chart.m_XAxis.dManualMin = 500;
            chart.m_XAxis.dManualMax = 520;
            chart.m_aYAxis[0].dManualMax = 60; // some points lie above
            chart.m_aSubsetPlottingMethods = {unsigned(method), unsigned(method)};
            chart.m_aSubsetLineTypes = {0, 0};
            chart.DrawOn(canvas);
            return GetMetaFileBitsEx(chart.m_Picture.hPicture, 0, nullptr);
        };
        const Canvas few(400, 300), many(400, 300);
        EXPECT_LT(draw(many, 1, 5000), draw(few, 490, 530) * 1.1);
        EXPECT_TRUE(few.Pixels() == many.Pixels());
    }
}

TEST(ScientificGraph, LinesKeepTheirSlopeHoweverFarTheirPoints)
{
    for (const int method : {0, 3, 17, 33}) {
        Chart chart(2, {0, 100, 100000, 0, 100, 100000}, {10, 90, 10, 5, 5, 5});
        chart.m_aSubsetPlottingMethods = {unsigned(method), unsigned(method)};
        chart.m_nGridLineControl.host = 3;
        for (AxisSettings* axis : {&chart.m_XAxis, &chart.m_aYAxis[0]}) axis->nScaleControl = 3;
        chart.m_XAxis.dManualMin = 74.9;
        chart.m_XAxis.dManualMax = 75.1;
        chart.m_aYAxis[0].dManualMax = 100;
        const Canvas canvas(400, 300);
        chart.DrawOn(canvas);
        const RECT& plot = chart.m_rcPlot;
        int y = plot.top + 5;
        while (y < plot.bottom && canvas.At((plot.left + plot.right) / 2, y) == RGB(255, 255, 255)) ++y;
        EXPECT_NEAR(y, plot.bottom - 0.7 * (plot.bottom - plot.top), 2) << method;
    }
}

// On every scale, and whichever way their points run.
TEST(ScientificGraph, BarsStandApart)
{
    const struct {
        std::vector<double> x;
        int nLogMode = 0, nDates = 0;
    } cases[] = {{{63, 125, 250, 500, 1000, 2000, 4000, 8000}, 2}, {{0.6, 0.5, 0.4, 0.3, 0.2}}, {{1, 1, 2, 3, 4}}, {{45474.5, 45474.25, 45474, 45473.75}, 0, 1}};
    for (const auto& c : cases) {
        Chart chart(1, c.x, std::vector<double>(c.x.size(), 5));
        chart.m_anPlottingMethod[0].host = CQPM_BAR;
        chart.m_XAxis.nLogMode = c.nLogMode;
        chart.m_DateAxis.nMode = c.nDates;
        chart.Draw();
        std::map<LONG, LONG> bars; // left and right edges
        for (const HotSpot& spot : chart.m_HotSpots.aData) bars[spot.rcArea.left] = spot.rcArea.right;
        ASSERT_GT(bars.size(), 3u);
        for (auto bar = bars.begin(), next = std::next(bar); next != bars.end(); ++bar, ++next) EXPECT_LT(bar->second + 5, next->first) << c.x[0];
    }
}

TEST(ScientificGraph, BarsAreAsWideOnTheTopScaleAlone)
{
    for (const int logMode : {1, 2}) {
        LONG widths[2];
        for (const int top : {0, 1}) {
            Chart chart(1, {1, 2, 4, 8, 16}, {5, 5, 5, 5, 5});
            chart.m_aSubsetPlottingMethods = {unsigned(CQPM_BAR + 3000 * top)};
            chart.m_XAxis.nLogMode = top ? 1 : logMode;
            chart.m_TXAxis.nLogMode = logMode;
            chart.Draw();
            ASSERT_FALSE(chart.m_HotSpots.aData.IsEmpty());
            const RECT bar = chart.m_HotSpots.aData.GetAt(1).rcArea;
            widths[top] = bar.right - bar.left;
        }
        EXPECT_GT(widths[0], 3);
        EXPECT_NEAR(widths[1], widths[0], 1) << logMode;
    }
}

TEST(ScientificGraph, BarsOfBothXScalesAreAsWideInAnyOrder)
{
    for (const bool alone : {false, true}) {
        LONG widths[2];
        for (const int top : {0, 1}) {
            Chart chart(2, top ? std::vector<double>{1, 2, 3, 100, 200, 300} : std::vector<double>{100, 200, 300, 1, 2, 3}, {5, 5, 5, 5, 5, 5});
            chart.m_aSubsetPlottingMethods = {CQPM_BAR, CQPM_BAR};
            chart.m_aSubsetPlottingMethods.SetAt(top, CQPM_BAR + 3000);
            if (alone) chart.m_aRandomSubsetsToGraph.host = {1}; // of the bottom scale, then of the top one
            chart.Draw();
            ASSERT_FALSE(chart.m_HotSpots.aData.IsEmpty());
            const RECT bar = chart.m_HotSpots.aData.GetAt(1).rcArea;
            widths[top] = bar.right - bar.left;
        }
        EXPECT_NEAR(widths[0], widths[1], 1) << alone;
    }
}

TEST(ScientificGraph, LinesStandAtTheirValuesOnTheTopScaleAlone)
{
    Chart chart(1, {10, 20, 40}, {5, 6, 7});
    chart.m_aSubsetPlottingMethods = {CQPM_POINT + 3000};
    chart.m_VertLines.bShow = chart.m_VertLines.bHotSpots = 1;
    chart.m_VertLines.aValue = {20};
    chart.Draw();
    LONG middles[2] = {};
    for (const HotSpot& spot : chart.m_HotSpots.aData)
        if (spot.nType != CQHS_DATAPOINT || spot.nData2 == 1) middles[spot.nType == CQHS_DATAPOINT] = (spot.rcArea.left + spot.rcArea.right) / 2;
    EXPECT_GT(middles[1], chart.m_rcPlot.left);
    EXPECT_NEAR(middles[0], middles[1], 1);
}

// One of them is many plots wide there.
TEST(ScientificGraph, BarsKeepTheirPlacesHoweverNearTheUserLooks)
{
    for (const int method : {int(CQPM_BAR), int(CQPM_HIGHLOW)})
        for (const double edge : {2.6, 3.4})
            for (const double reach : {0.02, 0.003, 1e-6}) {
                SCOPED_TRACE(::testing::Message() << method << ' ' << edge << ' ' << reach);
                Chart chart(2, {1, 2, 3, 1, 2, 3}, {5, 6, 7, 2, 2, 2});
                chart.m_nSubsets = method == CQPM_BAR ? 1 : 2;
                chart.m_anPlottingMethod[0].host = method;
                chart.m_anHighLowStyle[0] = 1;
                chart.m_dBarWidthFactor = 0.8;
                chart.m_nGridLineControl.host = 3;
                chart.m_XAxis.nScaleControl = 3;
                chart.m_XAxis.dManualMin = edge - reach;
                chart.m_XAxis.dManualMax = edge + reach;
                const Canvas canvas(400, 300);
                chart.DrawOn(canvas);
                const RECT& plot = chart.m_rcPlot;
                const int middle = (plot.left + plot.right) / 2, y = (plot.top + plot.bottom) / 2;
                EXPECT_FALSE(chart.m_HotSpots.aData.IsEmpty());
                for (const HotSpot& spot : chart.m_HotSpots.aData) {
                    EXPECT_EQ(spot.nData2, 2);
                    EXPECT_NEAR(edge < 3 ? spot.rcArea.left : spot.rcArea.right, middle, 2);
                }
                const int inside = edge < 3 ? 7 : -7;
                EXPECT_NE(canvas.At(middle + inside, y), RGB(255, 255, 255));
                EXPECT_EQ(canvas.At(middle - inside, y), RGB(255, 255, 255));
            }
}

TEST(ScientificGraph, SplinesAreTheSameFromBothEnds)
{
    std::vector<double> x{400, 900, 1300, 2500, 4000}, y{30, 80, 20, 60, 50};
    const Canvas rising(400, 300), falling(400, 300);
    for (const Canvas* canvas : {&rising, &falling}) {
        Chart chart(1, x, y);
        chart.m_anPlottingMethod[0].host = CQPM_SPLINE;
        chart.m_Menu.bAllowSpline = 1;
        chart.DrawOn(*canvas);
        std::ranges::reverse(x);
        std::ranges::reverse(y);
    }
    EXPECT_TRUE(rising.Pixels() == falling.Pixels());
}

TEST(ScientificGraph, AreasReachTheTopOfSharpPeaks)
{
    for (const int mode : {0, 1, 2}) {
        std::vector<double> x, y;
        for (int n = 0; n < 20000; ++n) {
            x.push_back(n);
            y.push_back(n == 12345 ? 100 : 2);
        }
        Chart chart(1, x, y);
        chart.m_anPlottingMethod[0].host = CQPM_AREA;
        chart.m_Render.nMode = mode;
        chart.m_nGridLineControl.host = 3;
        chart.m_Look.host.nDataShadows = 0;
        const Canvas canvas(400, 300);
        chart.DrawOn(canvas);
        const RECT& plot = chart.m_rcPlot;
        const auto ink = [&](double part) {
            const int y = plot.bottom - int(part * (plot.bottom - plot.top));
            int most = 0;
            for (int x = plot.left + 5; x < plot.right - 5; ++x) most = std::max(most, 255 - GetGValue(canvas.At(x, y)));
            return most;
        };
        EXPECT_GT(ink(0.85), 100) << mode;
    }
}

TEST(ScientificGraph, ExportsPairs)
{
    Chart chart(2, {45000.5, 1e37, 45001, 1.5}, {1.23456789012345e100, 2, 1e37, 4});
    chart.m_DateAxis.nMode = 1;
    chart.m_nTXSubsetCount = 1;
    chart.Reinitialize();
    TextExportOptions options;
    options.nPrecision = 1;
    EXPECT_EQ(MakeExportText(chart, options), FormatDateValue(chart, 45000.5) + L", 1.23456789012345e+100\t , 2\r\n45001,  \t1.5, 4\r\n");
}

// Whole numbers often lie on a level: its line must neither vanish nor break.
TEST(ContourLines, RunThroughNodes)
{
    Map chart(9, 23, 4, [](int x, int) { return float(x); });
    chart.m_crBarOutline = RGB(255, 0, 0);
    const Canvas canvas(400, 300);
    chart.DrawOn(canvas);
    const RECT& plot = chart.m_rcPlot;
    for (int y = plot.top + 3; y < plot.bottom - 3; ++y) {
        int red = 0;
        for (int x = plot.left + 3; x < plot.right - 3; ++x) red += canvas.At(x, y) == RGB(255, 0, 0);
        ASSERT_TRUE(red == 1 || red == 2) << red << " at " << y;
    }
}

TEST(ContourColors, CoverThePlot)
{
    Map chart(9, 24, 2, [](int x, int y) { return float((x * 3 + y * 5) % 7); });
    const Canvas canvas(400, 300);
    chart.DrawOn(canvas);
    std::set<COLORREF> colors;
    const RECT& plot = chart.m_rcPlot;
    for (int y = plot.top + 3; y < plot.bottom - 3; ++y)
        for (int x = plot.left + 3; x < plot.right - 3; ++x) colors.insert(canvas.At(x, y));
    std::set<COLORREF> bands;
    for (int n = 0; n < 3; ++n) bands.insert(chart.Band(n));
    EXPECT_EQ(colors, bands);
}

TEST(ContourColors, LeaveOutCellsWithoutAHeight)
{
    for (const double none : {9999.0, -9999.0}) {
        Map chart(9, CQPM_CONTOURCOLORS, 2, [](int x, int) { return float(x); });
        chart.m_ZData.dNullValue = none;
        chart.m_ZData.SetAt(chart.DataCell(4, 4), none);
        const Canvas canvas(400, 300);
        chart.DrawOn(canvas);
        for (const double x : {3.3, 4.7})
            for (const double y : {3.3, 4.7}) EXPECT_EQ(chart.ColorAt(canvas, x, y), RGB(255, 255, 255)) << none;
        EXPECT_EQ(chart.ColorAt(canvas, 4.7, 2.5), chart.Band(2));
    }
}

TEST(ContourColors, EndWithTheRangeThatTheHostGives)
{
    Map chart(9, CQPM_CONTOURCOLORS, 1, [](int x, int y) { return float(x + 3 * (y % 2)); });
    chart.m_ZAxis.nScaleControl = 3;
    chart.m_ZAxis.dManualMax = 5;
    const Canvas canvas(400, 300);
    chart.DrawOn(canvas);
    for (double x = 0.1; x < 8; x += 0.2) {
        if (std::abs(x - std::round(x)) < 0.15) continue; // beside a level
        EXPECT_EQ(chart.ColorAt(canvas, x, 4.01), x < 5 ? chart.Band(int(x)) : RGB(255, 255, 255)) << x;
    }

    Map chess(9, CQPM_CONTOURCOLORS, 1, [](int x, int y) { return (x + y) % 2 * 10.0f; });
    chess.m_ZAxis.nScaleControl = 3;
    chess.m_ZAxis.dManualMax = 5;
    chess.DrawOn(canvas);
    EXPECT_EQ(chess.ColorAt(canvas, 4.5, 4.5), chess.Band(0)) << "a valley between summits, as without the end";
}

TEST(ContourColors, TellHeightsWhicheverWayTheGridRuns)
{
    for (const bool falls : {false, true}) {
        Map chart(5, CQPM_CONTOURCOLORS, 1, [](int x, int y) { return float(100 + 10 * y + x); });
        if (falls)
            for (DataColumn* column : {&chart.m_XData, &chart.m_YData, &chart.m_ZData})
                for (int n = 0; n < 12; ++n) {
                    const double other = column->GetAt(24 - n);
                    column->SetAt(24 - n, column->GetAt(n));
                    column->SetAt(n, other);
                }
        chart.m_Cursor.nPromptStyle = 3;
        chart.m_Look.host.nNumericPrecision = 0;
        chart.Draw();
        const RECT& plot = chart.m_rcPlot;
        const POINT pt{plot.left + (plot.right - plot.left) * 15 / 32, plot.bottom - (plot.bottom - plot.top) * 7 / 32};
        EXPECT_EQ(chart.GetDataPointText(pt), L"2,1,112") << falls;
    }
}

// Without labels on the left nothing else asks the layout to look again.
TEST(ScientificGraph, KeepsRoomForUprightDates)
{
    for (const double first : {45474, 45355}) {
        Chart chart(1, {first, first + 4.5, first + 26}, {1, 2, 3});
        chart.m_DateAxis.nMode = 1;
        chart.m_nPointLabelOrientation.host = 1;
        chart.m_aYAxis[0].nStyle = 3;
        chart.Draw();
        const int room = chart.m_Rooms.Bottom.nLabels;
        chart.Draw();
        EXPECT_EQ(chart.m_Rooms.Bottom.nLabels, room) << first;
    }
}

// The first label may lie in the next month.
TEST(ScientificGraph, TellsWhereItsDatesBegin)
{
    const struct {
        double first, last;
        const wchar_t* text;
    } cases[] = {{46380.9, 46400.9, L"23 Wed Dec 2026"}, {46360, 46380, L"Dec 2026"}, {46387.9, 46388.9, L"31 Thu Dec 2026"}};
    for (const auto& dates : cases) {
        Chart chart(1, {dates.first, dates.last}, {1, 2});
        chart.m_DateAxis.nMode = 1;
        chart.Draw();
        TextCollector written(false);
        DecodeMetafile(chart.m_Picture.hPicture, written);
        EXPECT_EQ(std::ranges::count(written.m_aTexts, dates.text, &WrittenText::strText), 1) << dates.first;
    }
}

// The top axis shows the dates of the bottom one, unless it has a scale of its own.
TEST(ScientificGraph, HasDatesAbove)
{
    Chart chart(1, {45474, 45478.5, 45700}, {1, 2, 3});
    chart.m_DateAxis.nMode = chart.m_TXAxis.bShow = chart.m_XAxis.bLabelHotSpots = 1;
    for (const bool own : {false, true}) {
        chart.m_TXAxis.nScaleControl = own ? 3 : 0;
        chart.Draw();
        std::vector<double> labels[2];
        for (const HotSpot& spot : chart.m_HotSpots.aLabels)
            if (spot.nType == CQHS_XAXISLABEL || spot.nType == CQHS_XAXISLABEL + 1) labels[spot.nType - CQHS_XAXISLABEL].push_back(chart.m_HotSpots.adLabelValues[std::size_t(spot.nData2)]);
        EXPECT_GT(labels[0].size(), 2u);
        EXPECT_EQ(labels[0] == labels[1], !own);
    }
}

TEST(ScientificGraph, HasNoDatesBelowWhenAllSubsetsHaveTheTopScale)
{
    Chart chart(1, {45474, 45478.5, 45700}, {1, 2, 3});
    chart.m_DateAxis.nMode = chart.m_XAxis.bLabelHotSpots = 1;
    for (const bool top : {false, true}) {
        if (top) chart.m_aSubsetPlottingMethods = {CQPM_LINE + 3000};
        chart.Draw();
        EXPECT_EQ(std::ranges::any_of(chart.m_HotSpots.aLabels, [](const HotSpot& spot) { return spot.nType == CQHS_XAXISLABEL; }), !top);
    }
}

TEST(ScientificGraph, EndsWhateverItIsGiven)
{
    const auto start = std::chrono::steady_clock::now();
    for (const double end : {2.0, 400.0, 1e6, 1e9, 1e15, 1e300})
        for (const int method : {0, 2}) {
            Chart dates(1, {1, 1.5, end}, {1, 2, 3});
            dates.m_DateAxis.nMode = 1;
            dates.m_BusinessHours.bOn = method;
            dates.m_BusinessHours.dEnd = 0.5;
            dates.Draw();
            Chart logarithm(1, {1e-300, 1, end}, {1, 2, 3});
            logarithm.m_XAxis.nLogMode = 2;
            logarithm.m_bLogExponentLabels = method;
            logarithm.Draw();
        }
    for (const double step : {1e-300, -1.0, 0.0, 5e-324, 1e300, double(NAN)}) {
        Map(20, step < 1 ? 23 : 24, step, [](int x, int y) { return float(x * y); }).Draw();
    }
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(30));
}

TEST(ScientificGraph, TablesInLineWithThePointsStandAtThem)
{
    for (const double first : {3.0, 45474.0}) { // numbers, dates
        Chart chart(1, {first, first + 1, first + 1.01, first + 5, first + 7}, {1, 2, 2, 4, 3});
        chart.m_DateAxis.nMode = first > 1000;
        TableAnnotation& table = chart.m_aTables[0];
        table.bShow = table.nRows = table.bHeaderColumn = 1;
        table.nColumns = 6;
        table.nLocation = 100;
        table.nAxisLocation = 9;
        table.aCellText.SetFromBuffer(L"Title\t10\t20\t21\t40\t50\t", 6);
        chart.Draw();
        EXPECT_EQ(FindTableCells(chart, 0, true).size(), 1u);
        const std::vector<TableCell> cells = FindTableCells(chart, 0, false);
        ASSERT_EQ(cells.size(), 4u) << "the third would lie on the second";
        for (const TableCell& cell : cells) {
            const auto point = std::ranges::find_if(chart.m_HotSpots.aData, [&](const HotSpot& spot) { return spot.nType == CQHS_DATAPOINT && spot.nData2 == cell.nColumn - 1; });
            ASSERT_NE(point, chart.m_HotSpots.aData.end());
            EXPECT_NEAR(cell.x, (point->rcArea.left + point->rcArea.right) / 2, 2) << cell.nColumn;
        }
    }
}
