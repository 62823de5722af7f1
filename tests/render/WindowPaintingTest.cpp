#include "core/RenderPass.h"
#include "render/Colors.h"
#include "render/RenderPass.h"
#include "render/TableAnnotations.h"
#include "tests/render/Canvas.h"
#include "tests/render/TestChart.h"

#include <gtest/gtest.h>

namespace {

// A chart in a window of its own, painted when the test says so.
class Windowed : public TestChart {
public:
    Windowed()
    {
        WNDCLASSW wc{};
        wc.lpfnWndProc = CWnd::WindowProcedure;
        wc.lpszClassName = L"ChartUnderTest";
        RegisterClassW(&wc);
        EXPECT_TRUE(Create(L"ChartUnderTest", WS_POPUP | WS_VISIBLE, {0, 0, 300, 200}, nullptr, 0));
        m_draw = [this] {
            ++m_nPasses;
            const CSelected brush(PlotDC(), CreateChartSolidBrush(*this, Rgb(0, 0, 200)));
            Rectangle(PlotDC(), 0, 0, 300, 200);
        };
    }
    ~Windowed() override { DestroyWindow(); }

    COLORREF PaintedAt(int x, int y)
    {
        Invalidate(false);
        UpdateWindow(GetSafeHwnd());
        return GetPixel(CWindowDC(GetSafeHwnd()), x, y);
    }

    int m_nPasses = 0;
};

constexpr COLORREF kBlue = RGB(0, 0, 200);

} // namespace

TEST(WindowPainting, RendersWhatIsPending)
{
    Windowed chart;
    EXPECT_EQ(chart.PaintedAt(150, 150), kBlue);
    EXPECT_EQ(chart.m_nPasses, 1);
    chart.PaintedAt(150, 150);
    EXPECT_EQ(chart.m_nPasses, 1);
    chart.m_bAutoRefresh = 0;
    chart.m_bNeedReinitialize = chart.m_bNeedResetImage = 1;
    EXPECT_EQ(chart.PaintedAt(150, 150), kBlue) << "the old picture";
    EXPECT_EQ(chart.m_nPasses, 1);
    FreeRenderMetafiles(chart);
    EXPECT_EQ(chart.PaintedAt(150, 150), RGB(255, 255, 255));
}

TEST(WindowPainting, MemoryImageLooksTheSameAndIsKept)
{
    Windowed chart;
    chart.PaintedAt(0, 0);
    for (const int keep : {1, 0}) {
        chart.m_MemoryImage.bUse = 1;
        chart.m_MemoryImage.bKeep = keep;
        EXPECT_EQ(chart.PaintedAt(150, 150), kBlue);
        EXPECT_EQ(chart.m_MemoryImage.hBitmap != nullptr, keep);
        const HBITMAP image = chart.m_MemoryImage.hBitmap;
        EXPECT_EQ(chart.PaintedAt(150, 150), kBlue);
        EXPECT_EQ(chart.m_MemoryImage.hBitmap, image);
    }
}

TEST(WindowPainting, FrameShowsTheFocus)
{
    Windowed chart;
    chart.m_Input.bHasFocus = chart.m_Input.bShowFocusFrame = 1;
    EXPECT_EQ(chart.PaintedAt(299, 199), COLORREF(RGB(255, 255, 255)));
    EXPECT_EQ(chart.PaintedAt(298, 198), kBlue);
}

// A host that pumps messages from a callback must neither paint half a picture nor get the same
// message for ever.
TEST(WindowPainting, PaintInsideAPassComesAfterIt)
{
    Windowed chart;
    int messages = 0;
    const auto draw = chart.m_draw;
    chart.m_draw = [&] {
        draw();
        chart.Invalidate(false);
        MSG msg;
        while (messages < 100 && PeekMessageW(&msg, chart.GetSafeHwnd(), WM_PAINT, WM_PAINT, PM_REMOVE)) {
            ++messages;
            DispatchMessageW(&msg);
        }
    };
    ASSERT_TRUE(chart.ResetImage(0, 0, 0));
    EXPECT_TRUE(messages > 0 && messages < 10) << messages; // a slow screen may ask again
    EXPECT_TRUE(GetUpdateRect(chart.GetSafeHwnd(), nullptr, FALSE));
    chart.m_draw = draw;
    EXPECT_EQ(chart.PaintedAt(150, 150), kBlue);
}

// A host changes some cells and has only that table drawn.
TEST(WindowPainting, DrawsATableAlone)
{
    for (const int mode : {0, 1, 2}) {
        SCOPED_TRACE(mode);
        Windowed chart;
        chart.m_Render.nMode = mode;
        TableAnnotation& table = chart.m_aTables[7];
        table.bShow = table.nRows = table.nColumns = table.nHeaderRows = 1;
        table.nBorder = 2;
        table.aCellText.SetFromBuffer(L"MMMM", 1);
        EXPECT_EQ(chart.PaintedAt(150, 190), kBlue);
        for (const bool red : {false, true}) {
            table.aCellColor = {red ? Rgb(255, 0, 0) : Rgb(0, 160, 0)};
            Canvas canvas(300, 200);
            DrawTableAlone(chart, 7, canvas);
            const RECT ink = canvas.Inked();
            EXPECT_GE(ink.left, table.rcBox.left);
            EXPECT_LE(ink.bottom, table.rcBox.bottom);
            const auto pixels = canvas.Pixels(); // texts are smooth
            EXPECT_GT(std::count_if(pixels.begin(), pixels.end(), [&](unsigned n) { return red ? (n >> 16) > (n >> 8 & 0xFF) : (n >> 16) < (n >> 8 & 0xFF); }), 20) << red;
        }

        const int passes = chart.m_nPasses;
        chart.m_bNeedResetImage = chart.m_bNeedReinitialize = 1;
        chart.m_MemoryImage.bUse = 1;
        table.crBack = Rgb(255, 0, 0);
        table.nHeaderRows = 0;
        DrawTableAlone(chart, 7, nullptr);
        EXPECT_EQ(chart.PaintedAt(table.rcBox.right - 2, table.rcBox.top + 1), RGB(255, 0, 0)) << "over the picture in memory";
        EXPECT_EQ(chart.m_nPasses, passes);
    }
}
