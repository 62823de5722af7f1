#include "render/Colors.h"
#include "render/DrawingSpace.h"
#include "render/TextOutput.h"
#include "tests/render/TestChart.h"

#include <gtest/gtest.h>

namespace {

// A picture in the 5000 space for an output of that size.
struct Scaled : TestChart {
    Scaled(int width, int height)
    {
        m_Picture.nLogicalWidth = m_Picture.nLogicalHeight = 5000;
        m_Picture.nOutputWidth = width;
        m_Picture.nOutputHeight = height;
        m_Picture.fPixelAspect = float(width) / float(height);
    }
    double Fraction(int x) const { return x / m_Picture.UnitsPerPixelX() - std::floor(x / m_Picture.UnitsPerPixelX()); }
};

} // namespace

TEST(DrawingSpace, PositionsMoveOntoPixels)
{
    const Scaled chart(800, 600); // 6.25 x 8.33 units a pixel
    for (int x = 0; x < 200; ++x) {
        int moved = x;
        SnapXToPixel(chart, moved);
        EXPECT_LE(chart.Fraction(moved), 0.21) << x;
        EXPECT_LE(std::abs(moved - x), 4);
    }
    RECT rc{7, 7, 4999, 4999};
    SnapRectToPixels(chart, rc);
    EXPECT_EQ(rc.left, 7);
    EXPECT_EQ(rc.top, 9);
    EXPECT_EQ(rc.right, 4995);
    EXPECT_EQ(rc.bottom, 4993);

    int width = 22, height = 30;
    SnapSquareSizeToPixels(chart, width, height);
    EXPECT_GE(width, 22);
    EXPECT_LE(std::abs(height - int(width * 4 / 3.0)), 1);
}

TEST(DrawingSpace, SmallOutputsAndPicturesInPixelsStayAsTheyAre)
{
    int x = 11;
    SnapXToPixel(Scaled(500, 400), x);
    EXPECT_EQ(x, 11);
    Scaled chart(800, 600);
    chart.m_Picture.nLogicalWidth = 800;
    RECT rc{1, 2, 3, 4};
    SnapRectToPixels(chart, rc);
    EXPECT_EQ(rc.left, 1);
}

TEST(Colors, MonochromeOnesRepeatWithoutTheBackground)
{
    TestChart chart;
    const auto next = [&](int count) {
        std::vector<COLORREF> colors;
        while (count--) colors.push_back(GetNextSubsetColor(chart));
        return colors;
    };
    chart.m_aSubsetColors = {11, 12};
    chart.m_aSubsetMonoColors = {1, 2, 3};
    chart.m_Colors.crGraphBack = 2;
    EXPECT_EQ(next(3), (std::vector<COLORREF>{11, 12, 0}));
    chart.m_nSubsetColorIndex = 0;
    chart.m_Look.inForce.nViewingStyle = 1;
    EXPECT_EQ(next(4), (std::vector<COLORREF>{1, 3, 1, 3}));
    chart.m_aSubsetMonoColors = {2, 2};
    chart.m_Colors.crGraphFore = 7;
    EXPECT_EQ(next(2), (std::vector<COLORREF>{7, 7}));
}

TEST(Text, DecimalSignIsTheUsers)
{
    TestChart chart;
    std::wstring text = L"1234.5";
    LocalizeDecimalPoint(chart, text);
    EXPECT_EQ(text, L"1234.5");
    chart.m_Regional.sDecimal[0] = L',';
    LocalizeDecimalPoint(chart, text);
    EXPECT_EQ(text, L"1234,5");
}
