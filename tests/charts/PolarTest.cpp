#include "axes/ValueCurves.h"
#include "charts/pgraph/PGraph.h"
#include "include/cqplot.h"
#include "tests/charts/WrittenTexts.h"
#include "tests/render/Canvas.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

namespace {

class TestPolar : public PGraph {
public:
    TestPolar(const std::vector<float>& angles, const std::vector<float>& radii, int nSubsets = 1, int nMode = 0)
    {
        SetDefaults();
        m_nPolarMode = nMode;
        m_nSubsets = nSubsets;
        m_nPoints = int(radii.size()) / nSubsets;
        m_XData.aFloats.SetFromBuffer(angles.data(), int(angles.size()));
        m_YData.aFloats.SetFromBuffer(radii.data(), int(radii.size()));
    }
    bool Draw(int nWidth = 640, int nHeight = 480) { return Reinitialize() && ResetImage(0, nWidth, nHeight); }
    const AxisScale& Radius() { return m_aYScale[AxisPos{}]; }
};

} // namespace

TEST(Polar, CircleIsRoundWhateverTheWindow)
{
    for (const SIZE size : {SIZE{640, 480}, SIZE{300, 200}, SIZE{300, 900}, SIZE{1600, 300}, SIZE{5000, 5000}})
        for (const int mode : {0, 1, 2, 3}) {
            TestPolar chart({0, 90, 180, 270}, {1, 2, 3, 4}, 1, mode);
            ASSERT_TRUE(chart.Draw(size.cx, size.cy));
            const RECT& square = chart.m_Polar.rcSquare;
            const double ratio = double(square.right - square.left) / (square.bottom - square.top);
            EXPECT_NEAR(ratio, 1, 0.03) << size.cx << 'x' << size.cy << ' ' << mode;
            EXPECT_GE(square.left, chart.m_rcPlot.left);
            EXPECT_LE(square.right, chart.m_rcPlot.right);
        }
}

TEST(Polar, FrameShowsOnAllSides)
{
    for (const int border : {kThinBorder, kInsetBorder})
        for (const SIZE size : {SIZE{300, 200}, SIZE{1600, 1200}}) {
            TestPolar chart({0, 90}, {1, 2});
            chart.m_nBorderStyle = border;
            chart.m_Render.nMode = 0;
            const Canvas canvas(size.cx, size.cy);
            ASSERT_TRUE(chart.Draw(size.cx, size.cy));
            PlayMetaFile(canvas, chart.m_Picture.hPicture);
            for (const POINT pt : {POINT{0, size.cy - 20}, POINT{size.cx - 1, size.cy - 20}, POINT{20, size.cy - 1}})
                EXPECT_NE(canvas.At(pt.x, pt.y), RGB(255, 255, 255)) << border << ' ' << size.cx << ": " << pt.x << ' ' << pt.y;
        }
}

TEST(Polar, LinesAtValuesAreCirclesInASmithChartToo)
{
    for (const int mode : {0, 1, 3}) {
        TestPolar chart({0.5f, 1, 2}, {1, 1, 1}, 1, mode);
        ASSERT_TRUE(chart.Draw(500, 500));
        const RECT& square = chart.m_Polar.rcSquare;
        const double radius = (square.right - square.left) / 2.0, most = chart.Radius().dMax;
        for (const POINT pt : ValueCurves(chart, nullptr).Ring(most / 4))
            EXPECT_NEAR(std::hypot(pt.x - (square.left + square.right) / 2, pt.y - (square.top + square.bottom) / 2), radius / 4, 2) << mode;
    }
}

TEST(Polar, ShowsSomethingInSmallWindows)
{
    for (const int fixed : {0, 1})
        for (const int mode : {0, 1, 2}) {
            TestPolar chart({0, 90, 180, 270}, {1, 2, 3, 4}, 1, mode);
            for (int n = 0; n < 8; ++n) chart.m_aPointLabels.Add(L"A name that is long");
            chart.m_bFixedFontSize = fixed;
            chart.m_Look.host.nFontSize = 0;
            ASSERT_TRUE(chart.Draw(110, 80));
            EXPECT_GT(chart.m_Polar.rcSquare.right - chart.m_Polar.rcSquare.left, 15) << fixed << ' ' << mode;
        }
}

TEST(Polar, WedgeScaleLeavesOutWhatIsNotDrawn)
{
    constexpr float missing = 1e30f;
    TestPolar chart({0, 90, 180, 0, 90, 180}, {4, 10, 5, 6, -3, missing}, 2, 2);
    chart.m_YData.dNullValue = missing;
    ASSERT_TRUE(chart.Draw());
    EXPECT_NEAR(chart.Radius().dMax, 10.5, 1e-6);
    EXPECT_NEAR(chart.Radius().dMin, -1.05, 1e-6);
}

TEST(Polar, WedgesAnswerTheMouse)
{
    TestPolar chart({90, 200, 90, 200}, {4, 1, 6, 1}, 2, 2);
    chart.m_HotSpots.bDataPoints = 1;
    ASSERT_TRUE(chart.Draw());
    const RECT& square = chart.m_Polar.rcSquare;
    const auto hit = [&](double radius) {
        const double up = (radius - chart.Radius().dMin) / chart.Radius().dExtent * (square.bottom - square.top) / 2;
        const HotSpot* const spot = chart.m_HotSpots.aData.FindTop({(square.left + square.right) / 2, LONG((square.top + square.bottom) / 2 - up)});
        return spot ? spot->nData1 : -1;
    };
    EXPECT_EQ(hit(2), 0);
    EXPECT_EQ(hit(7), 1);
    EXPECT_EQ(hit(10.5), -1);
}

TEST(Polar, WedgesLookTheSameAWholeTurnAway)
{
    RECT areas[2];
    for (const int turn : {0, 1}) {
        TestPolar chart({315 - 360.0f * turn}, {4}, 1, 2);
        chart.m_HotSpots.bDataPoints = 1;
        ASSERT_TRUE(chart.Draw());
        areas[turn] = chart.m_HotSpots.aData.GetAt(0).rcArea;
    }
    EXPECT_TRUE(EqualRect(&areas[0], &areas[1]));
}

TEST(Polar, NumbersOfRingsCountFromZero)
{
    for (const int relative : {0, 1}) {
        TestPolar chart({0, 90, 180, 270}, {10, 20, 30.05f, 40.15f}, 1, 2);
        chart.m_bRelativeLabels = relative;
        ASSERT_TRUE(chart.Draw());
        EXPECT_EQ(chart.Radius().nDecimals, 0) << relative << ": 10, not 10.000";
    }
}

TEST(Polar, DrawsWhateverTheRange)
{
    constexpr float huge = std::numeric_limits<float>::infinity();
    const std::vector<float> radii[] = {{0, 0, 0, 0}, {5, 5, 5, 5}, {-30, -20, -3, -40}, {1e-30f, 2e-30f, 0, 0}, {1e30f, -1e30f, 3, 4}, {huge, std::nanf(""), 1, 2}};
    for (const auto& values : radii)
        for (const int mode : {0, 1, 2, 3}) {
            TestPolar chart({45, 45, 45, 45}, values, 1, mode);
            ASSERT_TRUE(chart.Draw()) << values[0] << ' ' << mode;
            EXPECT_GT(chart.Radius().dExtent, 0) << values[0] << ' ' << mode;
            EXPECT_TRUE(std::isfinite(chart.Radius().dScale)) << values[0] << ' ' << mode;
        }
}

TEST(Polar, RangesOfDataThatAreNoLengths)
{
    TestPolar decibels({0.5f, 90, 180}, {-30, -20, -3});
    ASSERT_TRUE(decibels.Draw());
    EXPECT_LT(decibels.Radius().dMin, -29) << "nothing lies above zero";
    TestPolar mixed({0.5f, 90, 180}, {-3, 20, 30});
    ASSERT_TRUE(mixed.Draw());
    EXPECT_EQ(mixed.Radius().dMin, 0);
    TestPolar powers({0.5f, 90, 180}, {1, 10, 10000});
    powers.m_aYAxis[0].nLogMode = 2;
    ASSERT_TRUE(powers.Draw());
    EXPECT_TRUE(powers.Radius().bLog);
    EXPECT_LE(powers.Radius().dMin, 0);
    EXPECT_GE(powers.Radius().dMax, 4);
}

TEST(Polar, AppendsAllOrNothing)
{
    TestPolar chart({10, 20, 30}, {1, 2, 3});
    CAppendDataSet& data = chart.m_AppendData;
    EXPECT_TRUE(chart.AppendData()) << "nothing to append";
    data.m_nAppendCount = 2;
    data.m_aNewYData = {4, 5};
    data.m_aNewXData = {40};
    EXPECT_FALSE(chart.AppendData()) << "an angle is missing";
    EXPECT_EQ(chart.m_YData.GetAt(0), 1);
    data.m_aNewXData = {40, 50};
    EXPECT_TRUE(chart.AppendData());
    EXPECT_EQ(chart.m_XData.GetAt(0), 30);
    EXPECT_EQ(chart.m_YData.GetAt(2), 5);
    data.m_nAppendCount = 4;
    data.m_aNewXData = data.m_aNewYData = {1, 2, 3, 4};
    EXPECT_FALSE(chart.AppendData()) << "more than the chart holds";
}

TEST(Polar, EndsWhateverTheSteps)
{
    for (const double step : {0.0, -5.0, 1e-300, 1e-6, std::nan(""), 1e300, 0.7})
        for (const int mode : {0, 2}) {
            TestPolar chart({10, 90, 180, 270}, {4, 5, 3, 8}, 1, mode);
            for (AxisSettings* axis : {&chart.m_XAxis, &chart.m_aYAxis[0]}) {
                axis->bManualGrid = axis->bExtendTicks = 1;
                axis->dManualMajor = axis->dManualMinor = step;
            }
            ASSERT_TRUE(chart.Draw()) << step << ' ' << mode;
            EXPECT_LT(GetMetaFileBitsEx(chart.m_Picture.hPicture, 0, nullptr), 4000000u) << step;
        }
}

TEST(Polar, DataBeyondAManualRadiusEndAtTheCircleIfTheHostWantsThat)
{
    for (const int method : {CQPM_LINE, CQPM_BAR, CQPM_POINT, CQPM_AREA, CQPM_POINTSLINE})
        for (const bool clipped : {false, true}) {
            const float outside = clipped ? 40 : 12; // in the corners of the plot
            TestPolar chart({10, 45, 110, 225, 315, 370}, {5, outside, 5, outside, outside, 5});
            chart.m_anPlottingMethod[0].host = method;
            chart.m_aYAxis[0].nScaleControl = 2;
            chart.m_aYAxis[0].dManualMax = 10;
            chart.m_Render.bNoPlotClip = !clipped;
            chart.m_Look.host.nDataShadows = 0;
            chart.m_Render.nMode = 0;
            const Canvas canvas(600, 600);
            ASSERT_TRUE(chart.Draw(600, 600));
            PlayMetaFile(canvas, chart.m_Picture.hPicture);
            const RECT& square = chart.m_Polar.rcSquare;
            const double radius = (square.right - square.left) / 2.0;
            int within = 0, beyond = 0, atRim = 0;
            for (int y = 0; y < 600; ++y)
                for (int x = 0; x < 600; ++x) {
                    if (canvas.At(x, y) != (chart.m_aSubsetColors.GetAt(0) & 0xFFFFFF)) continue;
                    const double distance = std::hypot(x - (square.left + square.right) / 2, y - (square.top + square.bottom) / 2);
                    ++(distance > radius + 3 ? beyond : within);
                    atRim += std::abs(distance - radius + 4) < 2;
                }
            EXPECT_EQ(beyond == 0, clipped) << method;
            EXPECT_GT(within, 10) << method;
            EXPECT_TRUE(method != CQPM_AREA || !clipped || atRim > radius * 4) << "filled up to the circle between far points";
        }
}

TEST(Polar, SmallCirclesHaveAllDegrees)
{
    for (int height = 160; height < 240; ++height) {
        TestPolar chart({0, 90, 180, 270}, {1, 2, 3, 4});
        ASSERT_TRUE(chart.Draw(height * 4 / 3, height));
        TextCollector collector(false);
        DecodeMetafile(chart.m_Picture.hPicture, collector);
        for (const wchar_t* pszDegrees : {L"0", L"90", L"180", L"270"})
            EXPECT_TRUE(std::ranges::any_of(collector.m_aTexts, [&](const WrittenText& text) { return text.strText == pszDegrees; })) << height << ": " << std::string(pszDegrees, pszDegrees + wcslen(pszDegrees));
    }
}

TEST(Polar, PointsOutOfThePlotHaveNoLabels)
{
    for (const int method : {CQPM_LINE, CQPM_POINT, CQPM_AREA}) {
        TestPolar chart({10, 100, 190}, {5, 77, 6});
        chart.m_anPlottingMethod[0].host = method;
        chart.m_aYAxis[0].nScaleControl = 2;
        chart.m_aYAxis[0].dManualMax = 10;
        chart.m_bIncludeDataLabels.host = 1;
        ASSERT_TRUE(chart.Draw());
        TextCollector collector(false);
        DecodeMetafile(chart.m_Picture.hPicture, collector);
        const auto isWritten = [&](const wchar_t* pszPart) {
            return std::ranges::any_of(collector.m_aTexts, [&](const WrittenText& text) { return text.strText.find(pszPart) != std::wstring::npos; });
        };
        EXPECT_TRUE(isWritten(L"190.")) << method;
        EXPECT_FALSE(isWritten(L"77.")) << method;
    }
}
