#include "annot/Annotations.h"
#include "annot/FigureText.h"
#include "annot/FigureTypes.h"
#include "include/cqplot.h"
#include "render/LabelPlace.h"
#include "tests/plot/PlotChart.h"
#include "tests/render/Canvas.h"

#include <gtest/gtest.h>

#include <clocale>
#include <cmath>

namespace {

// X 1 to 10 over 600 units, Y 0 to 100 over 400.
struct FigureChart : PlotChart {
    FigureChart() : PlotChart(1, {0, 100, 0, 100, 0, 100, 0, 100, 0, 100})
    {
        m_GraphAnnotations.bAlwaysShow = m_GraphAnnotations.bHotSpots = 1;
        m_aYAxis[0].nScaleControl = 3;
    }
    void DrawPlot(const RenderPass&) override
    {
        ResetLabelRects(*this);
        DrawAnnotations(*this, false);
        DrawAnnotations(*this, true);
        DrawLineAnnotationTexts(*this);
    }
    void Add(double x, double y, int nType, const wchar_t* pszText = L"")
    {
        m_GraphAnnotations.aX.Add(x);
        m_GraphAnnotations.aY.Add(y);
        m_GraphAnnotations.aType.Add(unsigned(nType));
        if (*pszText || !m_GraphAnnotations.aText.IsEmpty()) m_GraphAnnotations.aText.SetAtGrow(m_GraphAnnotations.aX.GetSize() - 1, pszText);
    }
    std::vector<HotSpot> Spots(int nIndex)
    {
        std::vector<HotSpot> spots;
        for (const HotSpot& spot : m_HotSpots.aData)
            if (spot.nType == CQHS_ANNOTATION && spot.nData1 == nIndex) spots.push_back(spot);
        return spots;
    }
};

bool Overlap(const RECT& a, const RECT& b)
{
    RECT both;
    return IntersectRect(&both, &a, &b);
}

} // namespace

TEST(FigureText, PrefixNamesThePlace)
{
    std::setlocale(LC_ALL, "German"); // as the host may do
    const struct {
        const wchar_t *text, *shown;
        wchar_t place;
        int angle = 0;
        double x = NAN, y = NAN;
    } cases[] = {
        {L"plain | text", L"plain | text", 0},
        {L"|rword", L"word", L'r'},
        {L"|", L"", L'|'},
        {L"|r", L"", L'r'},
        {L"|a450|word", L"word", L'a', 450},
        {L"|a450|one|two", L"one|two", L'a', 450},
        {L"|H2.5|10|A|B", L"A|B", L'H', 0, 2.5, 10},
        {L"|V-1e3|7|up", L"up", L'V', 0, -1000, 7},
        {L"|H2.5|10||a300|turned|too", L"turned|too", L'H', 300, 2.5, 10},
        {L"|H2.5|word", L"word", L'H'},
        {L"|Hello", L"Hello", L'H'},
    };
    for (const auto& test : cases) {
        const FigureText parsed = ParseFigureText(test.text, L'|');
        EXPECT_EQ(parsed.strText, test.shown);
        EXPECT_EQ(parsed.nPlace, test.place) << test.text;
        EXPECT_EQ(parsed.nAngle, test.angle);
        EXPECT_EQ(parsed.dragged.has_value(), !std::isnan(test.x)) << test.text;
        if (!parsed.dragged) continue;
        EXPECT_EQ(std::pair(parsed.dragged->x, parsed.dragged->y), std::pair(test.x, test.y));
    }
    std::setlocale(LC_ALL, "C");
}

TEST(FigureTypes, EveryTypeHasItsRow)
{
    for (int n = 0; n <= 250; ++n) {
        const FigureType& type = FindFigureType(n);
        EXPECT_TRUE(type.nFirst <= n && n <= type.nLast) << n;
    }
    EXPECT_EQ(FindFigureType(-3).nFirst, 0);
    EXPECT_EQ(FindFigureType(44).PenOf(44), 6);
    EXPECT_EQ(FindFigureType(124).PenOf(124), 35);
    EXPECT_EQ(FindFigureType(162).PenOf(162), 0) << "hatched shapes have thin outlines";
}

TEST(Figures, StandAtTheirValues)
{
    FigureChart chart;
    chart.Add(1, 50, 6);
    chart.Add(10, 100, 6);
    chart.Add(11, 50, 6); // beyond the axis
    chart.Add(5, NAN, 6);
    chart.Add(5, 50, 1006); // no right scale
    chart.m_GraphAnnotations.aPass = {0, 3};
    chart.Render();
    ASSERT_EQ(chart.Spots(0).size(), 1u);
    const RECT rc = chart.Spots(0)[0].rcArea;
    EXPECT_EQ((rc.top + rc.bottom) / 2, 250);
    for (int n = 1; n < 5; ++n) EXPECT_TRUE(chart.Spots(n).empty()) << n;
}

TEST(Figures, BuildOnTheOnesBefore)
{
    FigureChart chart;
    chart.Add(3, 20, 46);
    chart.Add(6, 80, 47);
    chart.Add(6, 80, 55);
    chart.Add(2, 50, 38);
    chart.Add(8, 50, 45);
    chart.Add(8, 50, 76); // without a first vertex
    chart.Render();
    const std::vector<HotSpot> corners = chart.Spots(2);
    ASSERT_EQ(corners.size(), 4u);
    EXPECT_LT(corners[2].rcArea.top, corners[0].rcArea.top);
    ASSERT_EQ(chart.Spots(4).size(), 1u);
    EXPECT_GT(chart.Spots(4)[0].rcArea.right - chart.Spots(4)[0].rcArea.left, 300) << "the whole line";
}

TEST(Figures, TextsKeepOffSymbolsAndTexts)
{
    FigureChart chart;
    for (int n = 0; n < 40; ++n) chart.Add(2 + n % 8, 12 + n / 8 * 18 + n % 3, 16, L"label");
    chart.Render();
    const int all = chart.m_aOccupiedRects.GetSize();
    ASSERT_EQ(all, 4 + 40 + 40);
    for (int a = 4; a < all; ++a)
        for (int b = 0; b < a; ++b) EXPECT_FALSE(Overlap(chart.m_aOccupiedRects.GetAt(a), chart.m_aOccupiedRects.GetAt(b))) << a << " " << b;
}

TEST(Figures, TextsBesideTheirOwnFigureAreNotLeftOut)
{
    for (const int placement : {1, 2, 3, 4, 5})
        for (const bool tips : {false, true}) {
            FigureChart chart;
            chart.m_GraphAnnotations.nTextPlacement = placement;
            chart.m_GraphAnnotations.bTipAtPoint = tips;
            for (const int type : {1, 9, 23, 36, 38, 45, 72, 97}) chart.Add(2 + chart.m_GraphAnnotations.aX.GetSize(), 70, type, L"text");
            for (const wchar_t* text : {L"|rtext", L"|ltext", L"|Rtext", L"|Ltext"}) chart.Add(chart.m_GraphAnnotations.aX.GetSize() - 5, 30, 6, text);
            chart.Render();
            EXPECT_EQ(chart.m_aOccupiedRects.GetSize(), 4 + 2 * chart.m_GraphAnnotations.aX.GetSize()) << placement << tips;
        }
}

TEST(Figures, TextsCanBeReadOnAreas)
{
    for (const wchar_t* text : {L"Note", L"|LNote", L"|a300|Note"})
        for (const int owner : {2, 3, 4}) // the area itself, a text alone, the start of a line
            for (const COLORREF area : {Rgb(255, 205, 200), Rgb(0, 0, 0)}) {
                FigureChart chart;
                chart.Add(2, 10, 46);
                chart.Add(9, 90, 47);
                for (const int type : {55, 0, 38}) chart.Add(5, 50, type, chart.m_GraphAnnotations.aX.GetSize() == owner ? text : L"");
                chart.m_GraphAnnotations.aColor = {0, 0, area, Rgb(255, 0, 0), Rgb(255, 0, 0)};
                chart.Render();
                const Canvas canvas(800, 500);
                PlayMetaFile(canvas, chart.m_Picture.hPicture);
                int letters = 0;
                for (int y = 100; y < 400; ++y)
                    for (int x = 200; x < 600; ++x) letters += canvas.At(x, y) != (area & 0xFFFFFF);
                EXPECT_GT(letters, 20) << text << ' ' << owner;
                EXPECT_LT(letters, 2000) << "the area is there too";
            }
}

TEST(Figures, AnythingLeavesAPicture)
{
    const double values[] = {5, 50, -1e300, 1e300, INFINITY, -INFINITY, NAN};
    const std::wstring endless(70'000, L'x');
    for (const int mode : {0, 1, 2})
        for (const double size : {1.0, 0.0, -5.0, 1e300, double(NAN)}) {
            FigureChart chart;
            chart.m_Render.nMode = mode;
            chart.m_GraphAnnotations.dSymbolSize = size;
            chart.m_GraphAnnotations.bShadows = 1;
            for (int type = -1; type < 200; ++type) {
                const double x = values[unsigned(type * 5) % 7], y = values[unsigned(type * 3 + 1) % 7];
                const wchar_t* const text = type % 50 == 7 ? endless.c_str() : type % 3 ? L"text" : L"|a99999999999|t";
                chart.Add(type % 4 ? 1 + type % 9 : x, type % 4 ? type % 100 : y, type, text);
                chart.m_GraphAnnotations.aShadow.Add(unsigned(type % 2));
                chart.m_GraphAnnotations.aFontSize.Add(type % 7 ? 1.0f : 1e30f);
            }
            for (int n = 0; n < 20'000; ++n) chart.Add(1 + n % 9, n % 100, n ? 75 : 74);
            chart.Add(3, 3, 76);
            chart.Render();
            EXPECT_TRUE(chart.m_Picture.hPicture);
        }
}

TEST(Lines, StandAtTheirValuesAndAnswerTheMouse)
{
    FigureChart chart;
    chart.m_HorzLines.bShow = chart.m_HorzLines.bHotSpots = chart.m_VertLines.bShow = chart.m_VertLines.bHotSpots = 1;
    chart.m_HorzLines.aValue = {0, 25, 100, 101, double(NAN)};
    chart.m_HorzLines.aType = {0, 8, 5, 0, 0};
    chart.m_HorzLines.aText.SetFromBuffer(L"|Rright\t|Lleft\ninside\t|\t|h\t", 5);
    chart.m_VertLines.aValue = {1, 30};
    chart.Render();
    std::vector<std::pair<int, int>> found;
    for (const HotSpot& spot : chart.m_HotSpots.aData) found.push_back({spot.nType, (spot.rcArea.top + spot.rcArea.bottom) / 2});
    const std::vector<std::pair<int, int>> expected{
        {CQHS_HORZLINEANNOTATION, 450}, {CQHS_HORZLINEANNOTATION, 350}, {CQHS_HORZLINEANNOTATION, 50}, {CQHS_VERTLINEANNOTATION, 250}};
    EXPECT_EQ(found, expected);
}

// The axis runs from the middle, at 400, to both sides.
TEST(Lines, StandOnBothSidesOfBarsBackToBack)
{
    FigureChart chart;
    chart.m_anPlottingMethod[0].host = 32;
    chart.m_HorzLines.bShow = chart.m_HorzLines.bHotSpots = 1;
    chart.m_HorzLines.aValue = {50};
    chart.Render();
    std::vector<int> found;
    for (const HotSpot& spot : chart.m_HotSpots.aData) found.push_back((spot.rcArea.left + spot.rcArea.right) / 2);
    EXPECT_EQ(found, (std::vector{550, 250}));
}

TEST(AxisAnnotations, CloseOnesStandSideBySide)
{
    FigureChart chart;
    chart.m_XAnnotations.bShow = chart.m_XAnnotations.bHotSpots = 1;
    chart.m_XAnnotations.adValue = {2, 2.01, 2.02, 7, double(NAN), 50};
    chart.m_nAxisAnnotationGroupLimit = 3;
    chart.Render();
    const CHotSpotArray& spots = chart.m_HotSpots.aData;
    ASSERT_EQ(spots.GetSize(), 4);
    for (int n = 1; n < 4; ++n) EXPECT_GE(spots.GetAt(n).rcArea.left, spots.GetAt(n - 1).rcArea.right) << n;
    EXPECT_EQ(chart.m_nAxisAnnotationGroupLimit, 5);
}

TEST(AxisAnnotations, StandAtZeroToo)
{
    FigureChart chart;
    chart.m_YData.dNullValue = 0; // as in a new chart
    chart.m_YAnnotations.bShow = chart.m_YAnnotations.bHotSpots = 1;
    chart.m_YAnnotations.adValue = {0, 50};
    chart.Render();
    EXPECT_EQ(chart.m_HotSpots.aData.GetSize(), 2);
}
