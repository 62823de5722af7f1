#include "axes/BaseGrph.h"
#include "render/BaseMetrics.h"
#include "render/Fonts.h"

#include <gtest/gtest.h>

namespace {

// A graph as a pass would have it, with points labelled by one text.
class Sized : public BaseGrph {
public:
    Sized(int points, const wchar_t* label, int width = 800, int height = 600)
    {
        RBaseEnt::SetDefaults();
        m_nPoints = points;
        m_points.SetSize(points);
        m_pPointsShown = &m_points;
        m_strPointLabelSample = label;
        m_strWidestValueText = L"1234.5";
        m_aSubsetLabels.Add(L"Subset");
        m_nTableSubsetCount = 3;
        m_Picture.nLogicalWidth = m_Picture.nOutputWidth = width;
        m_Picture.nLogicalHeight = m_Picture.nOutputHeight = height;
        ComputeBaseMetrics(*this, width, height);
    }
    double WidthOfAll(const wchar_t* label)
    {
        return m_points.GetSize() * MeasureTextWidth(*this, {m_TextSizes.nLabelHeight, m_TextSizes.nLabelWidth, Look().LabelFont, label, 1});
    }

private:
    NCUIntArray m_points;
};

} // namespace

TEST(PointLabels, AreStaggeredThenShrunkThenTurned)
{
    const struct {
        int points;
        int orientation;
        bool staggered, vertical, fullSize;
    } cases[] = {
        {5, 0, false, false, true},
        {12, 0, true, false, true},
        {100, 0, false, true, true},
        {100, 2, true, false, false}, // the host wants them horizontal
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.points);
        Sized chart(c.points, L"September");
        chart.m_nPointLabelOrientation.inForce = c.orientation;
        const int full = chart.m_TextSizes.nTextHeight;
        chart.ChoosePointLabelOrientation();
        EXPECT_EQ(chart.m_TextSizes.bLabelsStaggered, c.staggered);
        EXPECT_EQ(chart.m_TextSizes.bLabelsVertical, c.vertical);
        EXPECT_EQ(chart.m_TextSizes.nLabelHeight == full, c.fullSize);
        EXPECT_LE(c.vertical ? 0 : chart.WidthOfAll(L"September") / (c.staggered ? 2 : 1), 800);
    }
}

TEST(PointLabels, AreLegibleAtAnySize)
{
    for (int width = 300; width < 1600; width += 30)
        for (int points = 10; points < 40; ++points) {
            Sized chart(points, L"September", width, width * 5 / 8);
            chart.ChoosePointLabelOrientation();
            EXPECT_GE(chart.m_TextSizes.nLabelHeight, chart.m_TextSizes.nTextHeight * 0.55) << width << ' ' << points;
        }
}

TEST(TableFont, ShrinksUntilTheTableFits)
{
    Sized few(4, L"");
    few.ComputeLabelFontSize(300);
    EXPECT_EQ(few.m_TextSizes.nTableHeight, few.m_TextSizes.nTextHeight);

    Sized many(30, L"");
    many.ComputeLabelFontSize(300);
    EXPECT_LT(many.m_TextSizes.nTableHeight, many.m_TextSizes.nTextHeight);
    EXPECT_GT(many.m_TextSizes.nTableHeight, 4);

    Sized tall(4, L"");
    tall.m_nTableSubsetCount = 49;
    tall.ComputeLabelFontSize(300);
    EXPECT_LE(tall.m_TextSizes.nTableHeight * 50, 300);
    EXPECT_GE(tall.m_TextSizes.nTableHeight, 5);

    for (const auto& [points, subsets] : {std::pair(100000, 3), std::pair(4, 1000)}) {
        Sized none(points, L"");
        none.m_nTableSubsetCount = subsets;
        none.ComputeLabelFontSize(300);
        EXPECT_EQ(none.m_TextSizes.nTableHeight, 0);
        EXPECT_EQ(none.m_TextSizes.nTableWidth, 0);
    }
}

TEST(SymbolSize, IsNeverLostOnSmallOutput)
{
    Sized chart(4, L"");
    int width = 0, height = 0;
    for (const auto& [setting, size] : {std::pair(0, 2), std::pair(1, 2), std::pair(5, 3)}) {
        chart.m_nSymbolSize = setting;
        chart.ComputeSymbolSize(width, height, 0.001f);
        EXPECT_EQ(width, size);
        EXPECT_EQ(height, size);
    }
    EXPECT_EQ(chart.m_nSymbolSize, 2);
    chart.m_Picture.fPixelAspect = 2.0f;
    chart.ComputeSquareExtent(width, height, 0);
    EXPECT_EQ(width, 1);
    EXPECT_EQ(height, 2);
}
