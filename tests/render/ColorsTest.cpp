#include "render/Colors.h"
#include "render/TextOutput.h"
#include "tests/render/TestChart.h"

#include <gtest/gtest.h>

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
    EXPECT_EQ(next(3), (std::vector<COLORREF>{11, 12, 11}));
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
