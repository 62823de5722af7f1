#include "charts/graph/Graph.h"
#include "render/WindowPainting.h"
#include "tests/GdiObjects.h"
#include "tests/render/Canvas.h"

#include <gtest/gtest.h>

namespace {

std::vector<std::uint32_t> Draw(int nMode, SIZE size)
{
    Graph chart;
    chart.SetDefaults();
    chart.m_Picture.nOutputWidth = size.cx;
    chart.m_Picture.nOutputHeight = size.cy;
    chart.m_Render.nMode = nMode;
    chart.Reinitialize();
    EXPECT_TRUE(chart.ResetImage(0, 0, 0));
    Canvas canvas(size.cx, size.cy);
    PlayChartMetafile(chart, canvas, chart.m_Picture.hPicture);
    return canvas.Pixels();
}

// Share of the pixels that have another colour.
double Difference(const std::vector<std::uint32_t>& a, const std::vector<std::uint32_t>& b)
{
    std::size_t different = 0;
    for (std::size_t n = 0; n < a.size(); ++n) different += a[n] != b[n];
    return double(different) / double(a.size());
}

} // namespace

TEST(RenderModes, DrawTheSamePicture)
{
    for (const SIZE size : {SIZE{300, 200}, SIZE{800, 600}, SIZE{3000, 2000}}) {
        SCOPED_TRACE(size.cx);
        const auto windows = Draw(0, size);
        EXPECT_LT(Difference(windows, Draw(1, size)), 0.001);
        EXPECT_LT(Difference(windows, Draw(2, size)), 0.06) << "texts are smoothed and a little smaller";
        const std::vector<std::uint32_t> white(windows.size(), 0xFFFFFF);
        EXPECT_GT(Difference(windows, white), 0.02);
    }
}

TEST(RenderModes, LeaveNoObjectsBehind)
{
    for (const int mode : {0, 1, 2}) {
        Draw(mode, {400, 300});
        const int before = GdiObjects();
        for (int n = 0; n < 5; ++n) Draw(mode, {400 + n, 300});
        EXPECT_EQ(GdiObjects(), before) << "mode " << mode;
    }
}
