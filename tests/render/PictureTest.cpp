#include "render/Colors.h"
#include "render/GdiCache.h"
#include "render/PictureJoin.h"
#include "render/PointSymbols.h"
#include "render/WindowPainting.h"
#include "tests/render/Canvas.h"
#include "tests/render/TestChart.h"

#include <gtest/gtest.h>

namespace {

// The chart's picture, in its own size.
struct Painted : Canvas {
    explicit Painted(TestChart& chart) : Canvas(chart.m_Picture.nOutputWidth, chart.m_Picture.nOutputHeight)
    {
        PlayChartMetafile(chart, *this, chart.m_Picture.hPicture);
    }
};

void Fill(const TestChart& chart, HDC hDC, const RECT& rc, COLORREF cr)
{
    if (!hDC) return;
    const CSelected brush(hDC, CreateChartSolidBrush(chart, cr));
    const CSelected pen(hDC, CreateChartPen(chart, PS_SOLID, 1, cr));
    Rectangle(hDC, rc.left, rc.top, rc.right, rc.bottom);
}

constexpr COLORREF kRed = RGB(255, 0, 0), kGreen = RGB(0, 255, 0), kBlue = RGB(0, 0, 255), kBlack = 0, kYellow = RGB(255, 255, 0);

} // namespace

TEST(Picture, LayersLieOneOverTheOther)
{
    TestChart chart;
    COLORREF legend = kBlue;
    chart.m_draw = [&] {
        Fill(chart, chart.OverlayDC(), {60, 0, 100, 100}, kBlack);
        Fill(chart, chart.LegendDC(), {40, 0, 100, 100}, legend);
        Fill(chart, chart.FrameDC(), {20, 0, 100, 100}, kGreen);
        Fill(chart, chart.PlotDC(), {0, 0, 100, 100}, kRed);
    };
    const auto colors = [&] {
        const Painted canvas(chart);
        return std::vector{canvas.At(10, 50), canvas.At(30, 50), canvas.At(50, 50), canvas.At(70, 50)};
    };
    chart.m_strMainTitle.clear();
    chart.m_strSubTitle.clear();
    ASSERT_TRUE(chart.ResetImage(0, 100, 100));
    EXPECT_EQ(colors(), (std::vector{kRed, kGreen, kBlue, kBlack}));
    legend = kYellow;
    ASSERT_TRUE(chart.ResetImage(2, 100, 100));
    EXPECT_EQ(colors(), (std::vector{kRed, kGreen, kBlue, kBlack})) << "the legend is not drawn again";
    ASSERT_TRUE(chart.ResetImage(1, 100, 100));
    EXPECT_EQ(colors(), (std::vector{kRed, kGreen, kYellow, kBlack}));
}

// An export records all layers into one picture: with the same calls it must give the same pixels.
TEST(Picture, ExportLooksLikeTheWindow)
{
    for (const SIZE size : {SIZE{300, 200}, SIZE{800, 600}}) {
        TestChart chart;
        chart.m_Picture.nOutputWidth = size.cx;
        chart.m_Picture.nOutputHeight = size.cy;
        chart.m_strMainTitle = L"Left|Centre|Right";
        chart.m_aBottomTitleLines.Add(L"Source: us");
        chart.m_draw = [&] {
            const HDC dc = chart.PlotDC();
            const int unit = chart.m_Picture.nLogicalWidth / 100;
            const CGdiCacheUse use(chart);
            for (int n = 0; n < 100; ++n) {
                SelectCachedPen(chart, dc, n % 36, 0, Rgb(n, 2 * n, 255 - n));
                SelectCachedBrush(chart, dc, Rgb(255 - n, n, 0));
                DrawPointSymbol(chart, n, dc, n % 20 * 5 * unit, (2 + n / 20) * 10 * unit, 2 * unit, 2 * unit, 0);
            }
        };
        ASSERT_TRUE(chart.ResetImage(0, 0, 0));
        ASSERT_TRUE(chart.ResetImage(9, size.cx, size.cy));
        Canvas window(800, 600), output(800, 600);
        for (const auto& [canvas, picture] : {std::pair(&window, HMETAFILE(chart.m_Picture.hPicture)), std::pair(&output, HMETAFILE(chart.m_Picture.hExport))}) {
            SetPictureMapping(chart, *canvas, {0, 0, 800, 600});
            PlayChartMetafile(chart, *canvas, picture);
        }
        EXPECT_EQ(window.Pixels(), output.Pixels()) << size.cx;
        EXPECT_NEAR(window.Inked().right, size.cx, 2);
    }
}

// A picture 5000 wide fits any output, but not an export that is just that size in pixels.
TEST(Picture, ScalesOnlyWhereNoPixelsWereAskedFor)
{
    TestChart chart;
    chart.m_draw = [&] { Fill(chart, chart.PlotDC(), {0, 0, 5000, 5000}, kRed); };
    ASSERT_TRUE(chart.ResetImage(0, 5000, 5000));
    EXPECT_TRUE(chart.m_Picture.IsScalable());
    ASSERT_TRUE(chart.ResetImage(9, 5000, 4000));
    EXPECT_FALSE(chart.m_Picture.IsScalable());
}

TEST(Picture, ThousandsOfObjectsKeepTheirColors)
{
    TestChart chart;
    constexpr int count = 3000;
    const auto color = [](int n) { return Rgb(n % 251, n / 251 * 20, n % 7 * 30); };
    chart.m_draw = [&] {
        int n = 0;
        for (const HDC dc : {chart.PlotDC(), chart.FrameDC(), chart.LegendDC()})
            for (int i = 0; i < count / 3; ++i, ++n) {
                const CSelected pen(dc, CreateChartPen(chart, PS_SOLID, 1, color(n)));
                MoveToEx(dc, n % 100, n / 100, nullptr);
                LineTo(dc, n % 100 + 1, n / 100);
            }
    };
    chart.m_strMainTitle.clear();
    chart.m_strSubTitle.clear();
    ASSERT_TRUE(chart.ResetImage(0, 100, 100));
    const Painted canvas(chart);
    int wrong = 0;
    for (int n = 0; n < count; ++n) wrong += canvas.At(n % 100, n / 100) != (color(n) & 0xFFFFFF);
    EXPECT_EQ(wrong, 0);

    const PictureWords words = GetPictureWords(chart.m_Picture.hPicture);
    EXPECT_LT(reinterpret_cast<const METAHEADER*>(words.data())->mtNoObjects, 20) << "places of deleted objects are used again";
}

TEST(Picture, CachedObjectsAreMadeOnce)
{
    TestChart chart;
    chart.m_draw = [&] {
        const HDC dc = chart.PlotDC();
        const CGdiCacheUse use(chart);
        const HPEN pen = SelectCachedPen(chart, dc, 0, 0, Rgb(16, 0, 0));
        {
            const CGdiCacheUse nested(chart);
            EXPECT_EQ(SelectCachedPen(chart, dc, 0, 0, Rgb(16, 0, 0)), pen);
        }
        EXPECT_EQ(SelectCachedPen(chart, dc, 12, 0, Rgb(16, 0, 0)), pen) << "the same look";
        EXPECT_NE(SelectCachedPen(chart, dc, 0, 0, Rgb(17, 0, 0)), pen);
        const HBRUSH hatch = SelectCachedHatchBrush(chart, dc, Rgb(1, 2, 3), 0);
        EXPECT_NE(SelectCachedHatchBrush(chart, dc, Rgb(1, 2, 3), 1), hatch);
        EXPECT_EQ(SelectCachedHatchBrush(chart, dc, Rgb(1, 2, 3), 0), hatch);
        EXPECT_EQ(SelectCachedBrush(chart, dc, Rgb(1, 2, 3, 7)), SelectCachedBrush(chart, dc, Rgb(1, 2, 3, 8))) << "GDI knows no alpha";
        EXPECT_EQ(LineTypePen(chart, 5).nWidth, 3);
        EXPECT_EQ(LineTypePen(chart, 18).nStyle, PS_DASHDOT);
    };
    ASSERT_TRUE(chart.ResetImage(0, 200, 200));
    EXPECT_FALSE(chart.m_GdiCache.hHollow);
    EXPECT_TRUE(chart.m_GdiCache.Pens.empty());
}

TEST(Picture, AColorForEachPointDoesNotUseUpThePensAndHatches)
{
    TestChart chart;
    chart.m_draw = [&] {
        const CGdiCacheUse use(chart);
        for (int n = 0; n < 1000; ++n) {
            SelectCachedPen(chart, chart.PlotDC(), 0, 0, Rgb(n % 250, n / 250, 0));
            SelectCachedHatchBrush(chart, chart.PlotDC(), Rgb(n % 250, n / 250, 0), HS_CROSS);
            ASSERT_LE(std::max(chart.m_GdiCache.Pens.size(), chart.m_GdiCache.HatchBrushes.size()), 250u);
            MoveToEx(chart.PlotDC(), n % 100, n / 100, nullptr);
            LineTo(chart.PlotDC(), n % 100 + 1, n / 100);
        }
    };
    chart.m_strMainTitle.clear();
    chart.m_strSubTitle.clear();
    ASSERT_TRUE(chart.ResetImage(0, 100, 100));
    const Painted canvas(chart);
    int wrong = 0;
    for (int n = 0; n < 1000; ++n) wrong += canvas.At(n % 100, n / 100) != RGB(n % 250, n / 250, 0);
    EXPECT_EQ(wrong, 0);
}
