#include "charts/pgraph/PGraph.h"
#include "export/TextExport.h"
#include "interact/HotSpots.h"
#include "interact/PopupMenu.h"
#include "tests/interact/HostedChart.h"

#include <gtest/gtest.h>

namespace {

struct HostedPolar : HostedChart {
    HostedPolar() : HostedChart(CQO_PGRAPH)
    {
        PGraph& chart = Polar();
        chart.m_nSubsets = 2;
        chart.m_XData.aFloats = {10, 90, 180, 270, 10, 90, 180, 270};
        chart.m_YData.aFloats = {4, 5, 3, 8, 2, 2, 6, 1};
        chart.m_Zoom.nMode = 3;
        Draw();
    }
    PGraph& Polar() const { return static_cast<PGraph&>(*App().m_Charts.Find(Handle())); }
    RECT Circle() const { return ToClient(Polar(), Polar().m_Polar.rcSquare); }
    RECT Plot() const { return ToClient(Polar(), Polar().m_rcPlot); }
    void Choose(int nCommand) const { Send(WM_COMMAND, WPARAM(nCommand)); }
};

// What the items say from the first one of a submenu on.
std::vector<std::wstring> MenuTexts(RBaseEnt& chart, const wchar_t* pszSubmenu)
{
    std::vector<std::wstring> texts;
    const HMENU menu = BuildPopupMenu(chart);
    const auto textAt = [](HMENU h, int n) {
        wchar_t text[80] = L"";
        GetMenuStringW(h, UINT(n), text, 80, MF_BYPOSITION);
        return std::wstring(text);
    };
    for (int n = 0; n < GetMenuItemCount(menu); ++n)
        if (const HMENU sub = GetSubMenu(menu, n); sub && textAt(menu, n) == pszSubmenu)
            for (int k = 0; k < GetMenuItemCount(sub); ++k) texts.push_back(textAt(sub, k));
    DestroyMenu(menu);
    return texts;
}

} // namespace

TEST(PolarInput, ABoxFillsThePlotAndTheCircleComesBack)
{
    HostedPolar host;
    PGraph& chart = host.Polar();
    const RECT circle = host.Circle(), plot = host.Plot();
    const POINT from{circle.left + 30, circle.top + 60}, to{from.x + 120, from.y + 200};
    int nAxis = 0, x = from.x, y = from.y;
    double angle = 0, radius = 0;
    CQconvpixeltograph(host.Handle(), &nAxis, &x, &y, &angle, &radius, 0, 0, 0);

    host.DragMouse(from, {from.x + 10, from.y + 10});
    EXPECT_FALSE(chart.m_Zoom.bZoomed) << "too small";
    EXPECT_EQ(host.notes.back(), CQN_LBUTTONUP);
    host.DragMouse(from, to);
    ASSERT_TRUE(chart.m_Zoom.bZoomed);
    EXPECT_TRUE(host.HasNote(CQN_ZOOMED));
    const double scale = double(host.Circle().right - host.Circle().left) / (circle.right - circle.left);
    EXPECT_NEAR(scale * 120, plot.right - plot.left, 10) << "the width of the box";

    // its corner is the corner of the plot
    CQconvpixeltograph(host.Handle(), &nAxis, &x, &y, &angle, &radius, 0, 0, 1);
    EXPECT_NEAR(x, plot.left, 6);
    EXPECT_NEAR(y, plot.top, 6);

    host.notes.clear();
    host.DragMouse({plot.left + 100, plot.top + 50}, {plot.left + 300, plot.top + 200});
    EXPECT_FALSE(host.HasNote(CQN_ZOOMED)) << "one at a time";
    host.Choose(53053);
    EXPECT_TRUE(host.HasNote(CQN_UNZOOMED));
    const RECT back = host.Circle();
    EXPECT_TRUE(EqualRect(&back, &circle));
}

TEST(PolarInput, TheMenuSpeaksOfWhatTheChartShows)
{
    HostedPolar host;
    PGraph& chart = host.Polar();
    const auto grid = [&] { return MenuTexts(chart, L"Grid Options"); };
    chart.m_Menu.nExtendXTicks = 1;
    EXPECT_EQ(grid()[1], L"Extend Radius Tick Marks");
    EXPECT_EQ(grid()[2], L"Extend Degree Tick Marks");
    EXPECT_EQ(grid()[4], L"Both Degrees and Radius");
    EXPECT_EQ(MenuTexts(chart, L"&Plotting Method"), (std::vector<std::wstring>{L"Point", L"Line", L"Points + Line"}));
    chart.m_nPolarMode = 3;
    EXPECT_EQ(grid()[0], L"R Ring Labels");
    EXPECT_EQ(grid()[6], L"X Rings");
    chart.m_nPolarMode = 2;
    EXPECT_TRUE(MenuTexts(chart, L"&Plotting Method").empty());
    EXPECT_TRUE(MenuTexts(chart, L"&Data Shadows").empty());
}

TEST(PolarInput, AChoiceInForceDoesNothing)
{
    HostedPolar host;
    const HMETAFILE picture = host.Polar().m_Picture.hPicture;
    host.Choose(53042);
    EXPECT_TRUE(host.notes.empty());
    EXPECT_EQ(host.Polar().m_Picture.hPicture, picture);
    host.Choose(53043);
    EXPECT_EQ(host.Polar().m_nGridLineControl.inForce, 1);
    EXPECT_TRUE(host.HasNote(CQN_MENUCOMMAND));
}

TEST(PolarInput, TellsAnglesAsTheyAre)
{
    HostedPolar host;
    PGraph& chart = host.Polar();
    chart.m_XAxis.bInvert = 1; // clockwise
    chart.m_Look.host.nNumericPrecision = 0;
    chart.m_HotSpots.bDataPoints = 1;
    chart.m_Cursor.nPromptStyle = 3;
    host.Draw();
    int nAxis = 0, x = 0, y = 0;
    double angle = 90, radius = 5;
    CQconvpixeltograph(host.Handle(), &nAxis, &x, &y, &angle, &radius, 0, 0, 1);
    const std::optional<std::wstring> text = chart.GetDataPointText({x, y});
    ASSERT_TRUE(text);
    EXPECT_TRUE(text->starts_with(L"90") && text->ends_with(L"5"));
    EXPECT_GT(y, (host.Circle().top + host.Circle().bottom) / 2);
}

TEST(PolarInput, LimitsTicksOnceForAllAxes)
{
    HostedPolar host;
    CQnset(host.Handle(), CQP_nWORKINGAXIS, 3);
    CQnset(host.Handle(), CQP_nYAXISMAXTICKS, 5);
    EXPECT_EQ(host.Polar().m_aYAxis[0].nMaxTicks, 5);
}

TEST(PolarInput, HostsMayDoAnythingWhileTheyAreAskedForLabels)
{
    const std::function<void(int)> answers[] = {
        [](int h) { CQdestroy(h); },
        [](int h) {
            CQnset(h, CQP_nSUBSETS, 1);
            CQnset(h, CQP_nPOINTS, 1);
            CQnset(h, CQP_nPOLARMODE, 0);
            CQreinitialize(h);
            CQresetimage(h, 0, 0);
        },
    };
    for (const int mode : {0, 1, 2, 3})
        for (const auto& answer : answers) {
            HostedPolar host;
            PGraph& chart = host.Polar();
            chart.m_nPolarMode = mode;
            chart.m_XAxis.bLabelRequest = chart.m_aYAxis[0].bLabelRequest = 1;
            int asked = 0;
            host.Answer = [&](int nCode) {
                if (nCode == CQN_CUSTOMLABEL && ++asked == 3) answer(host.Handle());
            };
            host.Draw();
            EXPECT_GE(asked, 3) << mode;
        }
}

TEST(PolarInput, ExportsAnglesAndRadii)
{
    HostedPolar host;
    PGraph& chart = host.Polar();
    chart.m_Look.host.nNumericPrecision = 1;
    chart.m_YData.aFloats = {2e6f, 5, 0, 8, 2, 2, 6, 1};
    host.Draw();
    TextExportOptions options;
    EXPECT_EQ(MakeExportText(chart, options), L"10.0, 2000000.0\t90.0, 5.0\t180.0,  \t270.0, 8.0\r\n10.0, 2.0\t90.0, 2.0\t180.0, 6.0\t270.0, 1.0\r\n");
    EXPECT_EQ(chart.GetDataTypes()[0], L"Degrees, Radius");
}
