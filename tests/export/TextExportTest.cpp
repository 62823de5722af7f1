#include "export/TextExport.h"

#include "tests/plot/PlotChart.h"

#include <gtest/gtest.h>

namespace {

// Two subsets of three points; one value is missing.
struct TextExport : testing::Test {
    TextExport() : chart(2, {1.5f, 2, PlotChart::kMissing, 4, 5, 6.25f})
    {
        chart.m_Look.host.nNumericPrecision = 1;
        chart.m_aSubsetLabels.SetFromBuffer(L"North\tSouth", 2);
        chart.m_aPointLabels.SetFromBuffer(L"Q1\tQ2\tQ3", 3);
        chart.Render();
    }
    std::wstring Text() { return MakeExportText(chart, options); }

    PlotChart chart;
    TextExportOptions options;
};

} // namespace

TEST_F(TextExport, Lists)
{
    options.bList = 1;
    EXPECT_EQ(Text(), L"1.5\r\n2.0\r\n \r\n4.0\r\n5.0\r\n6.2\r\n");
    options.nContent = 1;
    options.nOrderOrDelimiter = 1;
    options.nPrecision = 1;
    options.aPointSel = {2, 7, -1}; // some are gone since they were picked
    EXPECT_EQ(Text(), L"North,Q3, \r\nSouth,Q3,6.25\r\n");
    options.nDataType = 1;
    EXPECT_EQ(Text(), L"North,Q3,3, \r\nSouth,Q3,3,6.25\r\n");
}

TEST_F(TextExport, Tables)
{
    EXPECT_EQ(Text(), L"1.5\t2.0\t \r\n4.0\t5.0\t6.2\r\n");
    options.nContent = 1;
    EXPECT_EQ(Text(), L" \tQ1\tQ2\tQ3\r\nNorth\t1.5\t2.0\t \r\nSouth\t4.0\t5.0\t6.2\r\n");
    options.nOrderOrDelimiter = 1;
    options.nDataType = 1;
    EXPECT_EQ(Text(), L" \tNorth\tSouth\r\nQ1\t1, 1.5\t1, 4.0\r\nQ2\t2, 2.0\t2, 5.0\r\nQ3\t3,  \t3, 6.2\r\n");
}

TEST_F(TextExport, SharesOfStackedSubsets)
{
    options.bList = 1;
    chart.m_anPlottingMethod[0].host = 7;
    chart.Render();
    EXPECT_EQ(Text(), L"27.3%\r\n28.6%\r\n \r\n72.7%\r\n71.4%\r\n100.0%\r\n");
    chart.m_aYFound[0].adTotals.clear();
    EXPECT_EQ(Text(), L"0.0%\r\n0.0%\r\n \r\n0.0%\r\n0.0%\r\n0.0%\r\n");
}

TEST_F(TextExport, DatesAndDecimalCommas)
{
    chart.m_Regional.sDecimal[0] = L',';
    chart.m_DateAxis.nMode = 1;
    chart.m_XData.aFloats = {36526, 36527, 36528};
    options.nContent = 1;
    options.aSubsetSel = {1};
    options.aPointSel = {0};
    const std::wstring text = Text();
    EXPECT_NE(text.find(L"2000"), std::wstring::npos);
    EXPECT_TRUE(text.ends_with(L"South\t4,0\r\n"));

    chart.m_DateAxis.nMode = 0;
    options.nOrderOrDelimiter = options.nDataType = options.bList = 1;
    EXPECT_EQ(Text(), L"South;Q1;1;4,0\r\n") << "whatever the lists of such a user are said to have";
    chart.m_Regional.sList[0] = L'|';
    EXPECT_EQ(Text(), L"South|Q1|1|4,0\r\n");
    options.bList = options.nContent = 0;
    EXPECT_EQ(Text(), L"1| 4,0\r\n");
}
