#include "tests/render/TestChart.h"

#include "render/BaseMetrics.h"
#include "render/Fonts.h"
#include "render/TextMetrics.h"
#include "render/WidestLabels.h"

#include <gtest/gtest.h>

namespace {

struct Metrics : TestChart {
    void Compute(int width, int height, int fontSize)
    {
        m_Picture.nLogicalWidth = m_Picture.nOutputWidth = width;
        m_Picture.nLogicalHeight = m_Picture.nOutputHeight = height;
        m_Look.inForce.nFontSize = fontSize;
        ComputeBaseMetrics(*this, width, height);
    }
    std::pair<int, int> Text(int width, int height, int fontSize)
    {
        Compute(width, height, fontSize);
        return {m_TextSizes.nTextHeight, m_TextSizes.nTextWidth};
    }
};

using Pair = std::pair<int, int>;

} // namespace

TEST(TextSize, GrowsWithThePicture)
{
    Metrics chart;
    EXPECT_EQ(chart.Text(640, 480, 0), Pair(21, 8));
    EXPECT_EQ(chart.Text(480, 640, 0), Pair(21, 8));
    EXPECT_EQ(chart.Text(5000, 5000, 2), Pair(99, 42)); // single-precision 0.02 is a little less
    EXPECT_EQ(chart.Text(2000, 300, 1), Pair(25, 10)); // as for 900
    EXPECT_EQ(chart.Text(640, 480, 9), chart.Text(640, 480, 5));
    chart.m_FontFactors.fText = 2.0f;
    EXPECT_EQ(chart.Text(640, 480, 0), Pair(42, 17));
}

TEST(TextSize, StaysWhenFixed)
{
    Metrics chart;
    chart.m_bCurFixedFontSize = 1;
    EXPECT_EQ(chart.Text(640, 480, 1), Pair(16, 7));
    EXPECT_EQ(chart.Text(3000, 2000, 1), Pair(16, 7));
    EXPECT_EQ(chart.Text(640, 480, 8), Pair(0, 0));

    chart.m_ExportPass.nLargeFontWidth = 1000;
    EXPECT_EQ(chart.Text(1000, 800, 1), Pair(27, 11)) << "a share of the picture";
    chart.m_ExportPass.nRenderDpiX = chart.m_ExportPass.nRenderDpiY = 300;
    EXPECT_EQ(chart.Text(1000, 800, 1), Pair(37, 16)) << "an 18th of an inch";

    chart.m_ExportPass = {};
    chart.m_ExportPass.nFixedFontRefWidth = 500;
    EXPECT_EQ(chart.Text(5000, 5000, 0), Pair(166, 71)) << "as it looks in the window";
}

// In a small picture the usual size is kept legible.
TEST(TextSize, NotesAreAsSmallAsTheHostWantsThem)
{
    Metrics chart;
    chart.Compute(400, 300, 1);
    const auto height = [&](int percent, float factor) { return SizeAnnotationText(chart, percent, factor).nHeight; };
    EXPECT_GE(height(75, 1), 9);
    EXPECT_LE(height(38, 1), 6);
    EXPECT_LE(height(75, 0.5f), 6);
}

TEST(TextSize, MarginsAndShadowsFollow)
{
    Metrics chart;
    chart.m_Render.nLeftMargin = 20000;
    chart.m_Render.nRightMargin = 100;
    chart.Compute(5000, 5000, 0);
    EXPECT_EQ(chart.m_Render.nLeftMargin, 0);
    EXPECT_EQ(chart.m_TextSizes.rcMargin.left, 0);
    EXPECT_EQ(chart.m_TextSizes.rcMargin.right, 5000 - 192);
    EXPECT_EQ(chart.m_TextSizes.nShadowX, 25);
    EXPECT_EQ(chart.m_TextSizes.nShadowY, 25);
    chart.m_nBorderStyle = 1;
    chart.Compute(5000, 2500, 0);
    EXPECT_EQ(chart.m_TextSizes.nShadowX, 0);
    EXPECT_EQ(chart.m_aTables[0].nShadowX, 12) << "units are half as wide as they are high";
    EXPECT_EQ(chart.m_aTables[0].nShadowY, 25);
}

TEST(TextSize, TitlesTakeRoom)
{
    Metrics chart;
    chart.Compute(640, 480, 0);
    chart.m_strSubTitle.clear();
    ReserveTitleSpace(chart);
    EXPECT_EQ(chart.m_rcPlot.top, 31 + 21 / 4);
    chart.Compute(640, 480, 0);
    chart.m_strMainTitle.clear();
    ReserveTitleSpace(chart);
    EXPECT_EQ(chart.m_rcPlot.top, 0);
    chart.m_aBottomTitleLines.Add(L"source");
    chart.m_aBottomTitleLines.Add(L"date");
    ReserveTitleSpace(chart);
    EXPECT_EQ(chart.m_rcPlot.bottom, 480 - 42);
}

TEST(TextSize, HostCanAskForTheSizeOfAText)
{
    TestChart chart;
    TextMetricsRequest request{.nWidth = 800, .nHeight = 600, .Text = L"Hello", .Font = chart.Look().LabelFont};
    const SIZE flat = CalcTextMetrics(chart, request); // the last picture was of the scalable kind, with letters of its own width
    chart.m_Picture.nLogicalWidth = 800;
    EXPECT_EQ(flat.cx, TextRuler(chart, 27, 11, request.Font).MeasureWidth(L"Hello"));
    EXPECT_EQ(CalcTextMetrics(chart, request).cx, flat.cx);
    EXPECT_GE(flat.cy, 25);
    chart.m_Picture.nLogicalHeight = 10; // a small chart tells of a large output too
    EXPECT_EQ(CalcTextMetrics(chart, request).cx, flat.cx);
    request.bFixedSize = true;
    EXPECT_LT(CalcTextMetrics(chart, request).cx, flat.cx);
    request.nWidth = request.nHeight = 0;
    EXPECT_GT(CalcTextMetrics(chart, request).cx, 0);
}

TEST(Measuring, KnowsLimitsAndExtraCharacters)
{
    TestChart chart;
    const FontChoice& font = chart.Look().LabelFont;
    const int plain = MeasureTextWidth(chart, {20, 0, font, L"ab"});
    EXPECT_GT(plain, 10);
    EXPECT_EQ(MeasureTextWidth(chart, {20, 0, font, L"ab", 3}), MeasureTextWidth(chart, {20, 0, font, L"abXXX"}));
    EXPECT_EQ(MeasureTextWidth(chart, {20, 0, font, L"ab", 0, 900}), plain);
    for (const auto& [height, width] : {Pair(0, 5), Pair(1001, 5), Pair(20, 1001)})
        EXPECT_EQ(MeasureTextWidth(chart, {height, width, font, L"ab"}), 0);
    EXPECT_GT(MeasureTextWidth(chart, {20, 0, font, std::wstring(10000, L'm')}), 100000);
    chart.m_Picture.bGdiplusText = 1;
    EXPECT_LT(MeasureTextWidth(chart, {1, 0, font, L"abcd"}), 10);
}

TEST(Measuring, FitsAFontToARoom)
{
    TestChart chart;
    const std::wstring text = L"A rather long title for so little room";
    int height = 40, width = 17;
    FitFontToWidth(chart, height, width, 200, text, 1, chart.Look().LabelFont);
    EXPECT_LE(MeasureTextWidth(chart, {height, width, chart.Look().LabelFont, text, 1}), 200);
    EXPECT_GE(MeasureTextWidth(chart, {height, width, chart.Look().LabelFont, text, 1}), 140);
    FitFontToWidth(chart, height, width, 0, text, 1, chart.Look().LabelFont);
    EXPECT_EQ(height, 0);
}

TEST(Measuring, FindsTheWidestLabel)
{
    TestChart chart;
    chart.m_nSubsets = chart.m_nPoints = 4;
    chart.m_Legend.nTextHeight = chart.m_TextSizes.nLabelHeight = 20;
    chart.m_Legend.nTextWidth = chart.m_TextSizes.nLabelWidth = 8;
    for (const wchar_t* label : {L"A", L"MMMM", L"CC", L"MMMM"}) {
        chart.m_aSubsetLabels.Add(label);
        chart.m_aPointLabels.Add(label);
    }
    EXPECT_EQ(FindWidestSubsetLabel(chart, false), 1);
    EXPECT_EQ(FindWidestPointLabel(chart), 1);
    chart.m_Legend.aSubsets = {0, 2};
    EXPECT_EQ(FindWidestSubsetLabel(chart, false, true), 2);
    EXPECT_EQ(MeasureWidestSubsetLabel(chart, true), 0) << "no table font yet";

    // labels with lines count by their widest line
    chart.m_nPointLabelLines = 2;
    chart.m_aPointLabels.SetAt(2, L"MMM|MMM");
    EXPECT_EQ(FindWidestPointLabel(chart), 1);
    chart.m_aPointLabels.SetAt(2, L"i|MMMMM|");
    chart.m_Widest.nPointOfLines = -1;
    EXPECT_EQ(FindWidestPointLabel(chart), 2);
    EXPECT_EQ(chart.m_Widest.strPointLine, L"MMMMM");

    // a million points without labels of their own are numbered
    chart.m_nPointLabelLines = 0;
    chart.m_aPointLabels.SetSize(0);
    chart.m_nPoints = 1000000;
    chart.m_Widest.nPoint = -1;
    EXPECT_EQ(FindWidestPointLabel(chart), 999999);
}
