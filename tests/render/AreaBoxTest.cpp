#include "render/AreaBox.h"
#include "render/WindowPainting.h"
#include "tests/render/Canvas.h"
#include "tests/render/TestChart.h"

#include <gtest/gtest.h>

namespace {

constexpr COLORREF kDesk = RGB(200, 200, 255), kShadow = RGB(128, 128, 128), kGraph = RGB(255, 255, 220);

struct Boxed : TestChart {
    Boxed()
    {
        m_strMainTitle.clear();
        m_strSubTitle.clear();
        m_Colors.crDeskBack = kDesk;
        m_Colors.crGraphBack = kGraph;
    }
    // Colours in the box, in its shadow below, and beyond it.
    std::vector<COLORREF> Draw(AreaBox box, const AreaBoxOptions& options = {})
    {
        m_draw = [&] {
            PaintDeskAroundRect(*this, {});
            DrawAreaBox(*this, PlotDC(), box, {20, 20, 380, 280}, options);
        };
        EXPECT_TRUE(ResetImage(0, 400, 300));
        Canvas canvas(400, 300);
        PlayChartMetafile(*this, canvas, m_Picture.hPicture);
        return {canvas.At(200, 150), canvas.At(200, 283), canvas.At(200, 295)};
    }
};

using Colors = std::vector<COLORREF>;

} // namespace

TEST(AreaBox, FillsFramesAndCastsShadows)
{
    Boxed chart;
    EXPECT_EQ(chart.Draw(AreaBox::Graph), (Colors{kGraph, kShadow, kDesk}));
    EXPECT_EQ(chart.Draw(AreaBox::GraphFrame), (Colors{kDesk, kShadow, kDesk}));
    EXPECT_EQ(chart.Draw(AreaBox::GraphFrameNoShadow), (Colors{kDesk, kDesk, kDesk}));
    EXPECT_EQ(chart.Draw(AreaBox::Shadow), (Colors{kDesk, kShadow, kDesk}));
    chart.m_aGraphBackOverride[2] = RGB(1, 2, 3);
    chart.m_aBorderOverride[2] = 2;
    EXPECT_EQ(chart.Draw(AreaBox::Graph, {.nAxis = 2}), (Colors{RGB(1, 2, 3), kDesk, kDesk}));
}

// What lies behind is painted before the picture, and so is a shadow on it.
TEST(AreaBox, LeavesRoomForBitmapsAndGradients)
{
    Boxed chart;
    constexpr COLORREF nothing = RGB(255, 255, 255);
    chart.m_bBitmapGradientMode = 1;
    chart.m_Colors.crDeskBack = chart.m_Colors.crGraphBack = 1;
    chart.m_DeskBackground.nGradientStyle = 3;
    EXPECT_EQ(chart.Draw(AreaBox::Graph), (Colors{nothing, nothing, nothing}));
    ASSERT_EQ(chart.m_aPlacements.size(), 2u);
    EXPECT_EQ(chart.m_aPlacements[0].rcArea.top, 280);
    EXPECT_EQ(chart.m_aPlacements[1].rcArea.bottom, 279);
    chart.Draw(AreaBox::GraphFrame);
    EXPECT_TRUE(chart.m_aPlacements.empty());
}
