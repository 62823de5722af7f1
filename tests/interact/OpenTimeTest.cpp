#include "axes/OpenTime.h"
#include "axes/SerialDate.h"
#include "interact/HotSpots.h"
#include "tests/interact/HostedChart.h"

#include <gtest/gtest.h>

namespace {

constexpr double kMonday = 45474; // 1 July 2024

double At(int nDay, double dHour) { return kMonday + nDay + dHour / 24; }

// Four weeks of readings around the clock, of which an axis shows weekdays from 9 to 17.
struct Trading : HostedChart {
    explicit Trading(int nWidth = 600, int nHeight = 400) : HostedChart(CQO_SGRAPH, nWidth, nHeight)
    {
        constexpr int kDays = 28, kPerDay = 48;
        BaseGrph& chart = Graph2D();
        chart.m_nSubsets = 1;
        chart.m_nPoints = kDays * kPerDay;
        chart.m_aSubsetsPerAxis = {1};
        chart.m_XData.bUseDoubles = 1;
        for (int n = 0; n < chart.m_nPoints; ++n) {
            chart.m_XData.aDoubles.SetAtGrow(n, kMonday + n / double(kPerDay));
            chart.m_YData.aFloats.SetAtGrow(n, float(10 + n % 7));
        }
        chart.m_DateAxis.nMode = 1;
        chart.m_BusinessHours = {.bOn = 1, .dStart = 9 / 24.0, .dEnd = 17 / 24.0};
        chart.m_Zoom.nMode = 1;
        chart.m_Scroll.bXZoomBar = 1;
        chart.m_Cursor.nPromptStyle = 1;
    }
    BaseGrph& Graph2D() const { return static_cast<BaseGrph&>(*App().m_Charts.Find(Handle())); }
    double    OpenDays() const
    {
        const OpenTime time(Graph2D());
        return (time.At(Graph2D().m_XScale.dMax) - time.At(Graph2D().m_XScale.dMin)) / time.DayLength();
    }

    POINT PlaceOf(double dDate) const
    {
        int axis = 0, px = 0, py = 0;
        double y = 13;
        EXPECT_TRUE(CQconvpixeltograph(Handle(), &axis, &px, &py, &dDate, &y, 0, 0, 1));
        return {px, py};
    }
    double DateAt(POINT pt) const
    {
        int axis = 0, px = pt.x, py = pt.y;
        double x = 0, y = 0;
        EXPECT_TRUE(CQconvpixeltograph(Handle(), &axis, &px, &py, &x, &y, 0, 0, 0));
        return x;
    }
};

} // namespace

TEST(OpenTime, LeadsThroughPixelsAndBack)
{
    Trading host;
    host.Draw();
    for (const bool zoomed : {false, true}) {
        SCOPED_TRACE(zoomed);
        if (zoomed) host.DragMouse(host.PlaceOf(At(7, 10)), host.PlaceOf(At(9, 15)));
        const BaseGrph& chart = host.Graph2D();
        EXPECT_EQ(chart.m_Zoom.bZoomed != 0, zoomed);
        const OpenTime time(chart);
        const double pixel = 1 / chart.m_XScale.dScale;
        int minutes = 0;
        for (int day = 0; day < 28; ++day)
            for (int minute = 9 * 60; minute < 17 * 60; minute += 7) {
                const double date = At(day, minute / 60.0);
                if (day % 7 > 4 || date < chart.m_XScale.dMin || date > chart.m_XScale.dMax) continue;
                ASSERT_NEAR(time.At(host.DateAt(host.PlaceOf(date))), time.At(date), pixel) << day << ' ' << minute;
                ++minutes;
            }
        EXPECT_GT(minutes, 150);
    }
    EXPECT_NEAR(host.Graph2D().m_XScale.dMin, At(7, 10), 0.03);
    EXPECT_NEAR(host.Graph2D().m_XScale.dMax, At(9, 15), 0.03);
}

TEST(OpenTime, ShowsTheDaysOfARange)
{
    const struct {
        double from, to; // days after a Monday
        double start, end; // of business
        double days;
    } cases[] = {{1, 3, 9, 17, 2}, {1.5, 3.5, 9, 17, 2}, {4.9, 14.1, 9, 17, 5}, {5, 7, 9, 17, 1}, {0, 7, 17, 9, 5}, {0, 7, 0, 0, 5}, {0, 365 * 300, 9, 17, 78215}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.from);
        Trading host;
        BaseGrph& chart = host.Graph2D();
        chart.m_BusinessHours.dStart = c.start / 24;
        chart.m_BusinessHours.dEnd = c.end / 24;
        chart.m_XAxis.nScaleControl = 3;
        chart.m_XAxis.dManualMin = At(0, 0) + c.from;
        chart.m_XAxis.dManualMax = At(0, 0) + c.to;
        host.Draw();
        EXPECT_NEAR(host.OpenDays(), c.days, 1e-6);
    }
}

TEST(OpenTime, ScrollsWhatIsZoomed)
{
    Trading host;
    host.Draw();
    host.DragMouse(host.PlaceOf(At(7, 10)), host.PlaceOf(At(9, 15)));
    const BaseGrph& chart = host.Graph2D();
    const double shown = host.OpenDays();
    EXPECT_NEAR(shown, 2 + 5 / 8.0, 0.1);
    for (const int code : {SB_LINEDOWN, SB_PAGEDOWN, SB_BOTTOM, SB_PAGEUP, SB_TOP}) {
        host.Send(WM_HSCROLL, WPARAM(code));
        EXPECT_NEAR(host.OpenDays(), shown, 0.01) << code;
        EXPECT_EQ(std::abs(chart.m_XScale.dMax - chart.m_XFound.dMax) < 0.01, code == SB_BOTTOM) << code;
    }
    EXPECT_NEAR(chart.m_XScale.dMin, chart.m_XFound.dMin, 0.01);
}

TEST(OpenTime, LabelsTellTheirDates)
{
    Trading host;
    BaseGrph& chart = host.Graph2D();
    chart.m_XAxis.bLabelHotSpots = 1;
    host.Draw();
    ASSERT_GT(chart.m_HotSpots.nLabelValues, 2);
    for (int n = 0; n < chart.m_HotSpots.nLabelValues; ++n) {
        const double date = chart.m_HotSpots.adLabelValues[std::size_t(n)];
        EXPECT_TRUE(OpenTime(chart).IsOpen(date)) << date;
    }
}

TEST(OpenTime, IsWhatTheMouseReads)
{
    Trading host;
    host.Draw();
    BaseGrph& chart = host.Graph2D();
    POINT noon = host.PlaceOf(At(3, 12));
    noon.y += 7; // between the points
    const std::wstring read = chart.GetDataPointText(noon).value_or(std::wstring());
    EXPECT_EQ(read.substr(0, 9), chart.FormatDateTime(DecipherSerialDate(At(3, 12), 1)).substr(0, 9)) << "4 July";

    chart.m_GraphAnnotations.bMovable = chart.m_GraphAnnotations.bHotSpots = chart.m_Look.host.bShowAnnotations = 1;
    chart.m_GraphAnnotations.aType = {187, 187};
    chart.m_GraphAnnotations.aX = {At(15, 12), At(15, 20)};
    chart.m_GraphAnnotations.aY = {13, 13};
    for (const int n : {0, 1}) chart.m_GraphAnnotations.aText.SetAtGrow(n, L"Callout");
    host.Draw();
    std::vector<HotSpot> callouts;
    for (int n = 0; n < chart.m_HotSpots.aData.GetSize(); ++n)
        if (chart.m_HotSpots.aData.GetAt(n).nType == CQHS_ANNOTATION) callouts.push_back(chart.m_HotSpots.aData.GetAt(n));
    ASSERT_FALSE(callouts.empty());
    for (const HotSpot& callout : callouts) EXPECT_EQ(callout.nData1, 0) << "nothing shows of an evening";
    const RECT text = ToClient(chart, callouts[0].rcArea);
    const POINT from{(text.left + text.right) / 2, (text.top + text.bottom) / 2}, to{from.x - 130, from.y + 20};
    host.Mouse(WM_MOUSEMOVE, from.x, from.y);
    host.DragMouse(from, to);
    const std::wstring moved = chart.m_GraphAnnotations.aText.GetStringAt(0);
    ASSERT_EQ(moved.substr(0, 2), L"|H");
    EXPECT_NEAR(host.PlaceOf(std::stod(moved.substr(2))).x, to.x, 1);
}
