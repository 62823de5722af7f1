#include "charts/pie/PieChart.h"
#include "charts/pie/PieFit.h"
#include "charts/pie/PieSlices.h"
#include "tests/render/Canvas.h"

#include <gtest/gtest.h>

#include <cstring>
#include <limits>
#include <random>

namespace {

class TestPie : public PieChart {
public:
    explicit TestPie(const std::vector<float>& values, int nSubsets = 1)
    {
        SetDefaults();
        m_nSubsets = nSubsets;
        m_nPoints = int(values.size()) / nSubsets;
        m_XData.aFloats.SetFromBuffer(values.data(), int(values.size()));
    }
    bool Draw(int nWidth = 600, int nHeight = 400) { return Reinitialize() && ResetImage(0, nWidth, nHeight); }
    std::vector<int> Points() const // of the slices drawn
    {
        std::vector<int> points;
        for (const PieSlice& slice : m_aSlices) points.push_back(slice.nPoint);
        return points;
    }
};

} // namespace

TEST(Pie, GathersSmallSlices)
{
    constexpr int other = kOtherSlice;
    const struct {
        std::vector<float> values;
        int nPercent;
        std::vector<int> drawn;
    } cases[] = {
        {{1, 1, 98}, 0, {0, 1, 2}},
        {{1, 1, 98}, 1, {2, other}},     // exactly one percent
        {{1, 99}, 1, {0, 1}},            // one slice is no group
        {{0, 1, 99}, 1, {2, other}},     // with an empty one it is
        {{0, 30, 70}, 1, {1, 2}},        // empty ones alone are none
        {{50, 0, 48, 0, 1, 1}, 5, {0, 2, other}},
        {{1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1}, 5, {other}},
    };
    for (const auto& test : cases) {
        TestPie pie(test.values);
        pie.m_nGroupPercent.host = test.nPercent;
        ASSERT_TRUE(pie.Draw());
        EXPECT_EQ(pie.Points(), test.drawn) << test.values[0] << ' ' << test.nPercent;
    }
}

TEST(Pie, ShortListsOfColoursStartOver)
{
    for (const int percent : {0, 3})
        for (unsigned count = 3; count < 7; ++count) {
            TestPie pie({50, 30, 16, 2, 2});
            pie.m_nGroupPercent.host = percent;
            pie.m_aSubsetColors.RemoveAll();
            for (unsigned n = 1; n <= count; ++n) pie.m_aSubsetColors.Add(n);
            ASSERT_TRUE(pie.Draw());
            COLORREF before = pie.m_aSlices.back().crFill;
            for (const PieSlice& slice : pie.m_aSlices) {
                EXPECT_NE(slice.crFill, before) << count << " colours, slice " << slice.nPosition;
                EXPECT_TRUE(slice.crFill > 0 && slice.crFill <= count);
                before = slice.crFill;
            }
        }
}

TEST(Pie, HatchesWithoutAGroundShowTheGraphNotTheShadow)
{
    for (const int layers : {1, 10}) {
        TestPie pie({3, 1});
        pie.m_Look.host.nDataShadows = 1;
        pie.m_PieShadow.nSteps = layers;
        pie.m_aSubsetHatch = {HS_VERTICAL, 9};
        pie.m_bHatchInColor = 1;
        pie.m_crHatchBack = 1;
        pie.m_Render.nMode = 0;
        const Canvas canvas(600, 400);
        ASSERT_TRUE(pie.Draw());
        PlayMetaFile(canvas, pie.m_Picture.hPicture);
        int drawn = 0, shown = 0; // left of the middle, in the first slice
        for (int y = 190; y < 240; ++y)
            for (int x = 230; x < 280; ++x) ++(canvas.At(x, y) == RGB(255, 255, 255) ? shown : drawn);
        EXPECT_GT(drawn, 100) << layers;
        EXPECT_GT(shown, 3 * drawn) << layers;
    }
}

TEST(Pie, SlicesFillTheCircle)
{
    std::vector<float> thin(1000, 1e-6f);
    thin.front() = thin.back() = 1;
    for (const auto& values : {std::vector<float>{100, 150, 75, 175}, std::vector<float>(1000, 3), thin, {5}, {1, 0, 0}}) {
        TestPie pie(values);
        ASSERT_TRUE(pie.Draw());
        double angle = 0;
        for (const PieSlice& slice : pie.m_aSlices) {
            EXPECT_DOUBLE_EQ(slice.dStart, angle);
            EXPECT_LT(slice.dEnd, slice.dStart);
            angle = slice.dEnd;
        }
        EXPECT_DOUBLE_EQ(angle, -kFullCircle);
    }
}

TEST(Pie, RefusesWhatIsNoShare)
{
    constexpr float huge = std::numeric_limits<float>::infinity();
    for (const float bad : {-1.0f, huge, std::nanf("")}) {
        TestPie pie({1, bad, 2});
        EXPECT_FALSE(pie.Draw()) << bad;
        EXPECT_FALSE(pie.m_Picture.hPicture);
        pie.m_XData.SetAt(1, 3);
        EXPECT_TRUE(pie.Draw());
        pie.m_XData.SetAt(1, bad); // behind its back
        EXPECT_TRUE(pie.ResetImage(0, 600, 400));
        EXPECT_EQ(pie.Points(), (std::vector<int>{0, 2}));
    }
    TestPie empty({0, 0});
    EXPECT_TRUE(empty.Draw()) << "No Data!";
}

// A slice that is pulled out may reach farther than its label, and a wide one to both sides.
TEST(Pie, PulledOutSlicesStayInThePlot)
{
    std::mt19937 random(5);
    const auto pick = [&](int from, int to) { return std::uniform_int_distribution(from, to)(random); };
    for (int round = 0; round < 200; ++round) {
        std::vector<float> values, out;
        for (int n = pick(1, 6); n > 0; --n) {
            values.push_back(float(pick(1, 40)));
            out.push_back(float(pick(0, 1)));
        }
        TestPie pie(values);
        pie.m_YData.aFloats.SetFromBuffer(out.data(), int(out.size()));
        pie.m_Look.host.nDataShadows = pick(0, 1) * 2; // flat or solid
        pie.m_nSliceLabelContent = pick(0, 3);
        pie.m_nStartAngle = pick(0, 359);
        const int width = pick(150, 900), height = pick(150, 900);
        ASSERT_TRUE(pie.Draw(width, height));
        struct Extent {
            RECT rc;
        } extent{pie.m_rcPlot};
        EnumMetaFile(nullptr, pie.m_Picture.hPicture, [](HDC, HANDLETABLE*, METARECORD* record, int, LPARAM data) CALLBACK -> int {
            WORD head[4]; // size, function, first word
            std::memcpy(head, record, sizeof head);
            if (head[2] != META_POLYGON || head[3] < 8) return 1; // frames
            RECT& rc = reinterpret_cast<Extent*>(data)->rc;
            for (int n = 0; n < head[3]; ++n) {
                short pt[2];
                std::memcpy(pt, reinterpret_cast<const BYTE*>(record) + 8 + 4 * n, sizeof pt);
                rc = {std::min<LONG>(rc.left, pt[0]), std::min<LONG>(rc.top, pt[1]), std::max<LONG>(rc.right, pt[0]), std::max<LONG>(rc.bottom, pt[1])};
            }
            return 1;
        }, LPARAM(&extent));
        EXPECT_TRUE(EqualRect(&extent.rc, &pie.m_rcPlot)) << round << " " << width << "x" << height;
    }
}

TEST(Pie, LabelsKeepClearOfEachOther)
{
    std::vector<float> crowd{850}, even, twoCrowds;
    for (int n = 0; n < 12; ++n) crowd.push_back(float(10 + n));
    for (int n = 0; n < 50; ++n) even.push_back(float(5 + n % 7));
    for (int n = 0; n < 16; ++n) twoCrowds.push_back(n % 8 ? 3.0f : 100.0f);
    const std::vector<float> tooMany(200, 1);
    for (const auto& values : {crowd, even, twoCrowds, tooMany})
        for (const int start : {95, 290})
            for (const int shadows : {0, 2})
                for (const int mode : {1, 2}) {
                    TestPie pie(values);
                    pie.m_nStartAngle = start;
                    pie.m_Look.host.nDataShadows = shadows;
                    pie.m_Render.nMode = mode;
                    pie.m_HotSpots.bPointLabels = 1;
                    ASSERT_TRUE(pie.Draw(640, 420));
                    const CHotSpotArray& labels = pie.m_HotSpots.aPointLabels;
                    if (values == tooMany)
                        EXPECT_GT(labels.GetSize(), 30);
                    else
                        ASSERT_EQ(labels.GetSize(), int(values.size()));
                    for (int a = 0; a < labels.GetSize(); ++a) {
                        RECT rc = labels.GetAt(a).rcArea, both;
                        InflateRect(&rc, 0, -(rc.bottom - rc.top) / 5); // letters don't fill their lines
                        EXPECT_TRUE(rc.left >= pie.m_rcPlot.left && rc.right <= pie.m_rcPlot.right && rc.top >= pie.m_rcPlot.top && rc.bottom <= pie.m_rcPlot.bottom);
                        for (int b = 0; b < a; ++b) {
                            const RECT other = labels.GetAt(b).rcArea;
                            EXPECT_FALSE(IntersectRect(&both, &rc, &other)) << values.size() << " slices from " << start << ": " << b << ", " << a;
                        }
                    }
                }
}

TEST(Pie, LongNamesLeaveRoomForIt)
{
    TestPie pie(std::vector<float>(25, 1));
    for (int n = 0; n < 25; ++n) pie.m_aPointLabels.Add(L"Education and research");
    pie.m_bFixedFontSize = 1;
    pie.m_Look.host.nFontSize = 3;
    ASSERT_TRUE(pie.Draw(300, 200));
    const RECT rc = FitPie(pie, PieLabels(pie)).shape.rc;
    EXPECT_GT(rc.right - rc.left, 50);
}

TEST(Pie, OfAFixedSizeKeepsItAndTheTexts)
{
    TestPie pie({10, 13, 16, 19, 22, 10});
    pie.m_Look.host.nDataShadows = 0;
    for (int n = 0; n < 6; ++n) pie.m_aPointLabels.Add(L"Slice number " + std::to_wstring(n + 1));
    const auto width = [&](int size) {
        pie.m_nFixedPieSize = size;
        EXPECT_TRUE(pie.Draw(640, 480));
        const RECT rc = FitPie(pie, PieLabels(pie)).shape.rc;
        return rc.right - rc.left;
    };
    width(25);
    const int text = pie.m_TextSizes.nTextHeight;
    pie.m_YData.aFloats = {0, 1, 0, 0, 0, 0};
    width(25);
    EXPECT_EQ(pie.m_TextSizes.nTextHeight, text) << "a slice is pulled out: names lose letters";
    pie.m_YData.aFloats = {0, 0, 0, 0, 0, 0};
    pie.m_nSliceLabelContent = 3; // none
    EXPECT_NEAR(width(30), 0.6 * 640, 2);
    pie.m_Look.host.nDataShadows = 2; // wider than high
    EXPECT_LE(width(60), pie.m_rcPlot.right - pie.m_rcPlot.left);
}

TEST(Pie, NamesInALegendBelowAreWhole)
{
    for (const int arrangement : {kLegendGrid, kCompactLegend})
        for (const int border : {kShadowBorder, kThinBorder, kNoBorder}) {
            TestPie pie({100, 150, 75, 175});
            pie.m_bShowPieLegend = pie.m_HotSpots.bSubsetLabels = 1;
            pie.m_Legend.nStyle = kLegendBottom;
            pie.m_Legend.nArrangement = arrangement;
            pie.m_nBorderStyle = border;
            ASSERT_TRUE(pie.Draw());
            EXPECT_LE(pie.m_HotSpots.aLegend.GetAt(0).rcArea.bottom, pie.m_Picture.nLogicalHeight) << arrangement << border;
        }
}

TEST(Pie, LeavesAsText)
{
    TestPie pie({100, 150, 75, 175, 0, 0, 0, 0}, 2);
    ASSERT_TRUE(pie.Draw());
    TextExportOptions options;
    EXPECT_EQ(pie.GetCellTexts(0, 3, options), (std::vector<std::wstring>{L"175.000"}));
    options.nDataType = options.nPrecision = 1;
    EXPECT_EQ(pie.GetCellTexts(0, 3, options), (std::vector<std::wstring>{L"35.0000000%"}));
    EXPECT_EQ(pie.GetCellTexts(1, 3, options), (std::vector<std::wstring>{L"%"})) << "of nothing";
}

TEST(Pie, SurvivesAnySettings)
{
    std::vector<float> values;
    for (int n = 0; n < 150; ++n) values.push_back(float(n % 13));
    for (const int angle : {95, INT_MIN, INT_MAX})
        for (const int shadows : {0, 1, 2})
            for (const int mode : {0, 2}) {
                TestPie pie(values);
                pie.m_nStartAngle = angle;
                pie.m_Look.host.nDataShadows = shadows;
                pie.m_Render.nMode = mode;
                pie.m_bNo3DPieShadow = 0;
                pie.m_PieShadow.nSteps = angle;
                pie.m_nFixedPieSize = shadows * 100000;
                pie.m_nPieSideMargin = angle;
                pie.m_bShowPieLegend = 1;
                pie.m_aPointLabels.SetAtGrow(1, std::wstring(3000, L'W'));
                pie.m_aPointLabels.SetAtGrow(2, L"|b");
                pie.m_nSliceMode.user = 2;
                pie.m_aSlicesToChart = {1, 2, 5000, 3, 0xFFFFFFFF};
                EXPECT_TRUE(pie.Draw(angle == 95 ? 100 : 600, 100));
                pie.m_bCustomized = 1;
                EXPECT_TRUE(pie.Draw());
                EXPECT_EQ(pie.Points(), (std::vector<int>{1, 2, 3}));
            }
}
