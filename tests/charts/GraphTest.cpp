#include "axes/DataText.h"
#include "core/Module.h"
#include "demo/Data.h"
#include "tests/charts/WrittenTexts.h"
#include "tests/plot/PlotChart.h"
#include "tests/render/Canvas.h"

#include <gtest/gtest.h>

namespace {

std::vector<float> Values(const Graph& graph)
{
    return {graph.m_YData.aFloats.begin(), graph.m_YData.aFloats.end()};
}

int DateChart(const std::vector<double>& dates)
{
    const RECT place{0, 0, 700, 300};
    const int chart = CQcreate(CQO_GRAPH, 0, &place, nullptr, 1);
    SetData(chart, {L"Load"}, std::vector<float>(dates.size(), 1));
    Set(chart, CQP_nDATETIMEMODE, 1);
    Set(chart, CQP_bUSEDOUBLEXDATA, 1);
    SetList(chart, CQP_daXDATA, dates);
    return chart;
}

void ExpectTexts(int hChart, const std::vector<std::wstring>& labels)
{
    TextCollector collector(false);
    DecodeMetafile(CQgetmeta(hChart), collector);
    std::string written;
    for (const WrittenText& text : collector.m_aTexts) written += Describe(text) + "\n";
    for (const std::wstring& label : labels) EXPECT_EQ(std::ranges::count(collector.m_aTexts, label, &WrittenText::strText), 1) << std::string(label.begin(), label.end()) << " among\n" << written;
}

void ExpectLabels(int hChart, const std::vector<std::wstring>& labels)
{
    CQreinitialize(hChart);
    CQresetimage(hChart, 700, 300);
    ExpectTexts(hChart, labels);
}

// Texts of a low picture with an axis for each of these titles, one above the other.
std::vector<WrittenText> WriteStacked(const std::vector<std::wstring>& titles)
{
    const RECT place{0, 0, 1000, 320};
    const int chart = CQcreate(CQO_GRAPH, 0, &place, nullptr, 1);
    SetData(chart, std::vector<std::wstring>(titles.size()), std::vector<float>(12 * titles.size(), 20));
    SetList(chart, CQP_naSUBSETSPERAXIS, std::vector<int>(titles.size(), 1));
    for (std::size_t n = 0; n < titles.size(); ++n) {
        Set(chart, CQP_nWORKINGAXIS, int(n));
        Set(chart, CQP_szYAXISLABEL, titles[n].c_str());
    }
    CQreinitialize(chart);
    CQresetimage(chart, 1000, 320);
    TextCollector collector(false);
    DecodeMetafile(CQgetmeta(chart), collector);
    CQdestroy(chart);
    return collector.m_aTexts;
}

} // namespace

TEST(AppendData, PushesTheOldestPointsOut)
{
    PlotChart graph(2, {1, 2, 3, 4, 5, 6});
    graph.Render();
    graph.m_aPointLabels.SetFromBuffer(L"a\tb\tc", 3);
    CAppendDataSet& data = graph.m_AppendData;
    EXPECT_EQ(graph.AppendData(), 1) << "nothing to append";

    data.m_nAppendCount = 2;
    data.m_aNewYData = {7, 8, 9};
    data.m_aNewPointLabels.SetFromBuffer(L"d\te", 2);
    EXPECT_EQ(graph.AppendData(), 0) << "a value is missing";
    data.m_aNewYData = {7, 8, 9, 10};
    EXPECT_EQ(graph.AppendData(), 1);
    EXPECT_EQ(Values(graph), (std::vector<float>{3, 7, 8, 6, 9, 10}));
    EXPECT_EQ(graph.m_aPointLabels.Join(0, 3), L"c\td\te\t");

    data.m_nAppendCount = 4;
    data.m_aNewYData.SetSize(8);
    data.m_aNewPointLabels.SetSize(4);
    EXPECT_EQ(graph.AppendData(), 0) << "more than the chart holds";

    data.m_nAppendCount = 3;
    data.m_aNewYData = {1, 2, 3, 4, 5, 6};
    data.m_aNewPointLabels.SetFromBuffer(L"x\ty\tz", 3);
    EXPECT_EQ(graph.AppendData(), 1);
    EXPECT_EQ(Values(graph), (std::vector<float>{1, 2, 3, 4, 5, 6}));
    EXPECT_EQ(graph.m_aPointLabels.Join(0, 3), L"x\ty\tz\t") << "every point is new";
}

TEST(AppendData, BringsItsDatesAlsoInFrontOfTheData)
{
    const int chart = DateChart({39083, 39084, 39085});
    Set(chart, CQP_bGRIDINFRONT, 1);
    ExpectLabels(chart, {L"1 Mon", L"2 Tue", L"3 Wed"});
    SetList(chart, CQP_daAPPENDXDATA, std::vector<double>{39086});
    SetList(chart, CQP_faAPPENDYDATA, std::vector<float>{1});
    ExpectTexts(chart, {L"2 Tue", L"3 Wed", L"4 Thu"});
    CQdestroy(chart);
}

TEST(DataTable, NamesThePowerOfTenOfItsAxis)
{
    PlotChart graph(1, {1234567, 2345678});
    graph.m_Look.host.nNumericPrecision = 2;
    for (graph.m_bTableUsesAxisFormat = 0; graph.m_bTableUsesAxisFormat < 2; ++graph.m_bTableUsesAxisFormat) {
        graph.m_aYAxis[0].nExponentMode = 0;
        graph.Render();
        EXPECT_EQ(TableText(graph, 0, 1234567), L"1.23M");
        graph.m_aYAxis[0].nExponentMode = 1;
        graph.Render();
        EXPECT_EQ(TableText(graph, 0, 1234567), L"1.23e6");
    }
}

TEST(StackedAxes, NotesStandAtALeftScaleOnly)
{
    const RECT place{0, 0, 600, 400};
    const int chart = CQcreate(CQO_GRAPH, 0, &place, nullptr, 1);
    SetData(chart, {L"a", L"b"}, {40, 50, 60, 3, 4, 5});
    SetList(chart, CQP_naSUBSETSPERAXIS, std::vector{1, 1});
    Set(chart, CQP_bSHOWYAXISANNOTATIONS, 1);
    Set(chart, CQP_bYAXISANNOTATIONHOTSPOTS, 1);
    SetList(chart, CQP_daYAXISANNOTATION, std::vector{50.0});
    SetTexts(chart, CQP_szaYAXISANNOTATIONTEXT, {L"note"});
    for (const int right : {0, 1}) { // the first axis
        SetList(chart, CQP_naSUBSETPLOTTINGMETHODS, std::vector{1000 * right, 0});
        CQreinitialize(chart);
        CQresetimage(chart, 600, 400);
        EXPECT_EQ(CQgethotspotdata(chart, 2, -1, nullptr), !right);
    }
    CQdestroy(chart);
}

// Heights of the limits' texts in a chart with these subsets.
static std::vector<LONG> FindLimits(const std::vector<std::wstring>& subsets, const std::vector<float>& values, double upper, double lower, void (*SetUp)(int))
{
    const RECT place{0, 0, 600, 400};
    const int chart = CQcreate(CQO_GRAPH, 0, &place, nullptr, 1);
    SetData(chart, subsets, values);
    Set(chart, CQP_nRENDERMODE, 0);
    Set(chart, CQP_nLIMITBANDS, 3);
    SetNumber(chart, CQP_dUPPERLIMIT, upper);
    SetNumber(chart, CQP_dLOWERLIMIT, lower);
    SetUp(chart);
    CQreinitialize(chart);
    CQresetimage(chart, 600, 400);
    TextCollector collector(false);
    DecodeMetafile(CQgetmeta(chart), collector);
    std::vector<LONG> tops;
    for (const WrittenText& text : collector.m_aTexts)
        if (text.strText == L"Upper" || text.strText == L"Lower") tops.push_back(text.Bounds().top);
    CQdestroy(chart);
    return tops;
}

TEST(Limits, StandAtTheirValuesOnEitherScale)
{
    const auto find = [](void (*SetUp)(int)) { return FindLimits({L"Load"}, {10e6, 15e6, 24e6, 18e6}, 26e6, 12e6, SetUp); };
    const std::vector<LONG> left = find([](int chart) { Set(chart, CQP_bRESCALEDATA, 1); });
    const std::vector<LONG> right = find([](int chart) {
        Set(chart, CQP_bRESCALEDATA, 1);
        SetList(chart, CQP_naSUBSETPLOTTINGMETHODS, std::vector{1000});
    });
    EXPECT_EQ(left.size(), 2u);
    EXPECT_EQ(left, right);
}

TEST(Limits, StayOnTheLeftScaleWhileItsSubsetHasNoValuesYet)
{
    EXPECT_EQ(FindLimits({L"Load", L"Price"}, {0, 0, 0, 0, 1200, 1500, 1900, 1400}, 80, 20, [](int chart) { Set(chart, CQP_nRYSUBSETCOUNT, 1); }).size(), 2u);
}

TEST(Bars, OfAxesInOneGroupStandSideBySide)
{
    const RECT place{0, 0, 700, 300};
    const int chart = CQcreate(CQO_GRAPH, 0, &place, nullptr, 1);
    SetData(chart, {L"Price", L"Volume"}, {10, 20, 300, 400});
    SetList(chart, CQP_naSUBSETSPERAXIS, std::vector<int>{1, 1});
    SetList(chart, CQP_naAXISGROUPSIZES, std::vector<int>{2});
    SetList(chart, CQP_naSUBSETPLOTTINGMETHODS, std::vector<int>{CQPM_BAR, CQPM_BAR});
    Set(chart, CQP_bDATAPOINTHOTSPOTS, 1);
    CQreinitialize(chart);
    CQresetimage(chart, 700, 300);
    int right = 0; // of the first point's bars
    for (int n = 0; n < CQgethotspotdata(chart, 2, -1, nullptr); ++n) {
        CQHOTSPOT bar;
        CQgethotspotdata(chart, 2, n, &bar);
        if (bar.nData2 != 0) continue;
        EXPECT_GE(bar.left, right - 1);
        right = bar.right;
    }
    EXPECT_GT(right, 0);
    CQdestroy(chart);
}

// Subsets of the right scale are not drawn there.
TEST(Bars, StacksOfAxesInOneGroupLeaveNoGapForOthers)
{
    const RECT place{0, 0, 700, 300};
    const int chart = CQcreate(CQO_GRAPH, 0, &place, nullptr, 1);
    SetData(chart, {L"Price", L"Demand", L"Volume", L"Orders"}, {10, 20, 15, 25, 300, 400, 350, 450});
    SetList(chart, CQP_naSUBSETSPERAXIS, std::vector<int>{2, 2});
    SetList(chart, CQP_naAXISGROUPSIZES, std::vector<int>{2});
    for (const unsigned property : {CQP_bCOMPARISONSUBSETSNORMAL, CQP_bDATAPOINTHOTSPOTS}) Set(chart, property, 1);
    for (const int axis : {0, 1}) {
        Set(chart, CQP_nWORKINGAXIS, axis);
        Set(chart, CQP_nPLOTTINGMETHOD, CQPM_BARSTACKED);
        Set(chart, CQP_nRYSUBSETCOUNT, 1);
    }
    Set(chart, CQP_bNOSTACKEDMETHODS, 0);
    CQreinitialize(chart);
    CQresetimage(chart, 700, 300);
    std::vector<CQHOTSPOT> bars;
    for (int n = 0; n < CQgethotspotdata(chart, 2, -1, nullptr); ++n) CQgethotspotdata(chart, 2, n, &bars.emplace_back());
    std::erase_if(bars, [](const CQHOTSPOT& bar) { return bar.nData2 != 0; });
    ASSERT_EQ(bars.size(), 2);
    EXPECT_NEAR(bars[1].left, bars[0].right, 1);
    CQdestroy(chart);
}

TEST(HorizontalBars, FrameShowsBelow)
{
    for (const SIZE size : {SIZE{300, 200}, SIZE{1600, 1200}}) {
        const Canvas canvas(size.cx, size.cy);
        Graph graph;
        graph.SetDefaults();
        graph.m_anPlottingMethod[0].host = CQPM_HORZBAR;
        graph.m_nBorderStyle = kThinBorder;
        graph.m_Render.nMode = 0;
        ASSERT_TRUE(graph.Reinitialize() && graph.ResetImage(0, size.cx, size.cy));
        PlayMetaFile(canvas, graph.m_Picture.hPicture);
        EXPECT_NE(canvas.At(size.cx / 2 + 7, size.cy - 1), RGB(255, 255, 255)) << size.cx;
    }
}

TEST(YTitles, AreWholeAndOfOneSizeInALowPicture)
{
    const std::vector<std::wstring> titles{L"Pressure", L"Temperature", L"Humidity", L"Wind speed"};
    const std::vector<WrittenText> texts = WriteStacked(titles);
    std::set<double> heights;
    for (const std::wstring& title : titles) {
        const auto text = std::ranges::find(texts, title, &WrittenText::strText);
        ASSERT_NE(text, texts.end()) << std::string(title.begin(), title.end());
        heights.insert(std::round(text->Height()));
    }
    EXPECT_EQ(heights.size(), 1u);
}

TEST(YTitles, KeepApartWhereTheyAreCut)
{
    std::vector<RECT> places;
    for (const WrittenText& text : WriteStacked(std::vector<std::wstring>(8, std::wstring(99, L'i'))))
        if (text.strText.starts_with(L"ii")) places.push_back(text.Bounds());
    ASSERT_EQ(places.size(), 8u);
    for (std::size_t n = 1; n < places.size(); ++n) EXPECT_GT(places[n].top, places[n - 1].bottom) << n;
}

// Whichever way the labels run, and whatever draws them.
TEST(PointLabels, AnswerTheMouseWhereTheirTextsAre)
{
    constexpr SIZE size{500, 350};
    for (const int mode : {0, 2})
        for (const int orientation : {1, 2, 3})
            for (const int upward : {0, 1})
                for (const int dates : {0, 1}) {
                    SCOPED_TRACE(testing::Message() << mode << ", " << orientation << ", " << upward << ", " << dates);
                    const RECT place{0, 0, size.cx, size.cy};
                    const int hChart = CQcreate(CQO_GRAPH, 0, &place, nullptr, 1);
                    SetData(hChart, {L"A"}, {3, 8, 5, 12, 9, 7});
                    SetTexts(hChart, CQP_szaPOINTLABELS, {L"Monday", L"Tuesday", L"Wednesday", L"Thursday", L"Friday", L"Saturday"});
                    Set(hChart, CQP_szXAXISLABEL, L"");
                    Set(hChart, CQP_dwXAXISCOLOR, int(Color(255, 0, 0)));
                    Set(hChart, CQP_nRENDERMODE, mode);
                    Set(hChart, CQP_nPOINTLABELORIENTATION, orientation);
                    Set(hChart, CQP_bVERTICALTEXTUPWARD, upward);
                    Set(hChart, CQP_nDATETIMEMODE, dates);
                    Set(hChart, CQP_nAUTODATESTEP, -1);
                    Set(hChart, CQP_nDATEAXISLABELMODE, 1); // the labels alone
                    SetNumber(hChart, CQP_dBUSINESSSTART, 45000);
                    Set(hChart, CQP_bPOINTLABELHOTSPOTS, 1);
                    CQreinitialize(hChart);
                    CQresetimage(hChart, size.cx, size.cy);
                    const Canvas canvas(size.cx, size.cy);
                    CQplaymetafile(hChart, canvas, CQgetmeta(hChart));
                    int letters = 0, answered = 0;
                    double date = 0;
                    for (int y = 0; y < size.cy; ++y)
                        for (int x = 0; x < size.cx; ++x) {
                            const COLORREF cr = canvas.At(x, y);
                            if (GetRValue(cr) < 200 || GetGValue(cr) > 128 || GetBValue(cr) > 128) continue;
                            ++letters;
                            CQHOTSPOT spot{};
                            CQgethotspot(hChart, x, y);
                            CQvgetW(hChart, CQP_stHOTSPOTDATA, &spot);
                            answered += spot.nType == (dates ? CQHS_XAXISLABEL : CQHS_POINT);
                            if (spot.nType == CQHS_XAXISLABEL) CQvgetcellW(hChart, CQP_daAXISLABELVALUES, spot.nData2, &date);
                        }
                    EXPECT_EQ(date >= 45000, dates != 0);
                    EXPECT_GT(letters, 50);
                    EXPECT_GT(answered, letters * 0.85) << letters; // some stick out by a pixel
                    CQdestroy(hChart);
                }
}

TEST(LyingBars, StandBesideTheirNamesBelowTheTablesOfTheirAxis)
{
    Graph graph;
    graph.SetDefaults();
    graph.m_nSubsets = 1;
    graph.m_nPoints = 5;
    graph.m_YData.aFloats = {3, 8, 5, 12, 9};
    graph.m_anPlottingMethod[0].host = 18;
    graph.m_HotSpots.bDataPoints = graph.m_HotSpots.bPointLabels = 1;
    TableAnnotation& table = graph.m_aTables[0];
    table.bShow = table.nColumns = table.nAxisLocation = 1;
    table.nRows = 5;
    table.nLocation = 100;
    ASSERT_TRUE(graph.Reinitialize() && graph.ResetImage(0, 500, 350));
    ASSERT_EQ(graph.m_HotSpots.aPointLabels.GetSize(), 5);
    ASSERT_EQ(graph.m_HotSpots.aData.GetSize(), 5);
    const auto middle = [](const HotSpot& spot) { return (spot.rcArea.top + spot.rcArea.bottom) / 2; };
    for (int n = 0; n < 5; ++n) {
        const HotSpot bar = graph.m_HotSpots.aData.GetAt(n);
        EXPECT_GE(bar.rcArea.top, table.rcBox.bottom) << n;
        EXPECT_NEAR(middle(bar), middle(graph.m_HotSpots.aPointLabels.GetAt(n)), 4) << n;
    }
}

TEST(DateAxis, FindsTheDaysOfItsDates)
{
    constexpr double kMorning = 45474.375; // Monday, 1 July 2024, 9:00
    const struct {
        double dStep; // minutes, for eight hours a day
        int nAutoStep, nPerDay;
        std::vector<std::wstring> labels;
    } cases[] = {
        {1, 0, 0, {L"1 Mon", L"10:00", L"11:00", L"12:00"}},
        {1, 1, 0, {L"1 Mon", L"10:00", L"11:00", L"12:00"}},
        {60, 0, 0, {L"7 Sun", L"14 Sun", L"21 Sun"}},
        {1440, 0, 0, {L"Jul", L"Aug", L"2025"}},
        {1 / 120.0, 1, 172800, {L"9:00", L"9:01"}},
    };
    for (const auto& c : cases) {
        constexpr int points = 240;
        const int perDay = std::max(int(480 / c.dStep), 1);
        std::vector<double> dates;
        for (int n = 0; n < points; ++n) dates.push_back(kMorning + n / perDay + n % perDay * c.dStep / 1440);
        const int chart = DateChart(dates);
        Set(chart, CQP_nAUTODATESTEP, c.nAutoStep);
        Set(chart, CQP_nAUTODATESPERDAY, c.nPerDay);
        ExpectLabels(chart, c.labels);
        CQdestroy(chart);
    }
}

TEST(DateAxis, WeeksBeginWithTheirDayUnlessTheMonthDoesToo)
{
    constexpr double kMonday = 45502; // 29 July 2024
    std::vector<double> dates;
    for (int n = 0; n < 30; ++n) dates.push_back(kMonday + n / 5 * 7 + n % 5);
    const int chart = DateChart(dates);
    Set(chart, CQP_nAUTODATESTEP, -1);
    ExpectLabels(chart, {L"29 Mon", L"Aug", L"12 Mon"});
    CQdestroy(chart);
}

// Room for days to come, or before the first one, which are none of 1900.
TEST(DateAxis, DoesNotNamePointsWithoutADate)
{
    const int chart = DateChart({0, 39083, 39084, 39085, 0});
    Set(chart, CQP_nAUTODATESTEP, -1);
    ExpectLabels(chart, {L"1 Mon", L"2 Tue", L"3 Wed", L"Jan 2007"});
    Set(chart, CQP_nDATEAXISLABELMODE, 2);
    ExpectLabels(chart, {L"Jan 2007"});
    CQdestroy(chart);
}

TEST(Histogram, NamesItsClassesWhereThePointsHaveDates)
{
    const int chart = DateChart({39083, 39084, 39085, 39086, 39087});
    SetList(chart, CQP_faYDATA, std::vector<float>{10, 20, 20, 40, 50});
    Set(chart, CQP_nNUMERICPRECISION, 0);
    Set(chart, CQP_nPLOTTINGMETHOD, CQPM_HISTOGRAM);
    ExpectLabels(chart, {L"10", L"50"});
    CQdestroy(chart);
}

TEST(Percentages, HaveStepsOfTheirOwnWhereThoseOfTheValuesDoNotSuitThem)
{
    for (const auto& [step, small] : {std::pair{0.1, 0.1}, {25.0, 25.0}, {5000.0, 5000.0}, {1.0, 5000.0}}) { // the last host sets the small one alone
        const RECT place{0, 0, 700, 300};
        const int chart = CQcreate(CQO_GRAPH, 0, &place, nullptr, 1);
        SetData(chart, {L"North", L"South"}, {10, 20, 20, 40});
        Set(chart, CQP_bNOSTACKEDMETHODS, 0);
        Set(chart, CQP_nPLOTTINGMETHOD, CQPM_BARPERCENT);
        Set(chart, CQP_bYAXISMANUALGRID, 1);
        SetNumber(chart, CQP_dYAXISMANUALMAJOR, step);
        SetNumber(chart, CQP_dYAXISMANUALMINOR, small);
        ExpectLabels(chart, {step == 25 ? L"75" : L"80", L"100"});
        CQdestroy(chart);
    }
}

TEST(Percentages, AreNamedToTheEndWhereValuesFillAPartOfTheAxis)
{
    const RECT place{0, 0, 700, 300};
    const int chart = CQcreate(CQO_GRAPH, 0, &place, nullptr, 1);
    SetData(chart, {L"North", L"South"}, {10, 20, 20, 40});
    Set(chart, CQP_bNOSTACKEDMETHODS, 0);
    Set(chart, CQP_nPLOTTINGMETHOD, CQPM_BARPERCENT);
    Set(chart, CQP_nYAXISRANGEPERCENT, 10);
    ExpectLabels(chart, {L"0", L"80", L"100"});
    CQdestroy(chart);
}

// A logger needs a moment for each value.
TEST(DateAxis, HasOneLineAnHourWhenValuesComeLate)
{
    std::vector<double> dates;
    for (int n = 0; n < 95; ++n) dates.push_back(45474 + (8 * 3600 + 17 + 301.0 * n) / 86400);
    const int chart = DateChart(dates);
    Set(chart, CQP_nGRIDLINECONTROL, 2); // upright ones
    ExpectLabels(chart, {L"9am", L"10am"});
    const Canvas canvas(700, 300);
    PlayMetaFile(canvas, CQgetmeta(chart));
    RECT plot{};
    CQvgetW(chart, CQP_rcPLOTAREA, &plot);
    int lines = 0;
    for (int x = plot.left + 5; x < plot.right - 5; ++x) lines += canvas.At(x, plot.top + 20) != RGB(255, 255, 255);
    EXPECT_EQ(lines, 7) << "from 9:00 to 15:00";
    CQdestroy(chart);
}

TEST(DateAxis, HasTheWholeClockWhereMorningAndAfternoonHaveNoNames)
{
    std::vector<double> dates;
    for (int n = 0; n < 100; ++n) dates.push_back(45474.375 + n / 288.0); // every five minutes from 9:00 on
    const RegionalSettings before = App().m_Regional;
    App().m_Regional.iTime = 1;
    App().m_Regional.s1159[0] = App().m_Regional.s2359[0] = 0;
    const int chart = DateChart(dates);
    App().m_Regional = before;
    ExpectLabels(chart, {L"10:00", L"14:00"});
    CQdestroy(chart);
}

TEST(DateAxis, LabelsKeepApart)
{
    constexpr double kMonday = 45474; // 1 July 2024
    const struct {
        int nStep, nPerDay, nOpens, nPoints;
    } cases[] = {{-1, 0, 0, 1000}, {-2, 0, 0, 60}, {-3, 0, 0, 1000}, {1, 510, 540, 2040}, {5, 78, 570, 250}};
    for (const auto& c : cases) {
        RECT place{0, 0, 800, 300};
        const int chart = CQcreate(CQO_GRAPH, 0, &place, nullptr, 1);
        SetData(chart, {L"Price"}, std::vector<float>(std::size_t(c.nPoints), 1));
        Set(chart, CQP_nDATETIMEMODE, 1);
        Set(chart, CQP_bUSEDOUBLEXDATA, 1);
        Set(chart, CQP_nAUTODATESTEP, c.nStep);
        Set(chart, CQP_nAUTODATESPERDAY, c.nPerDay);
        SetNumber(chart, CQP_dBUSINESSSTART, kMonday + c.nOpens / 1440.0);
        Set(chart, CQP_bFIXEDFONTSIZE, 1);
        for (int form = 0; form < 6; ++form) {
            Set(chart, CQP_nDATEAXISLABELMODE, form % 3);
            for (const unsigned shorter : {CQP_nDATEAXISCLOCK, CQP_nDATEAXISDAYNAMES, CQP_nDATEAXISMONTHNAMES}) Set(chart, shorter, form / 3);
            CQreinitialize(chart);
            for (int width = 200; width <= 1600; width += 35) {
                CQresetimage(chart, width, 300);
                TextCollector collector(false);
                DecodeMetafile(CQgetmeta(chart), collector);
                for (const WrittenText& left : collector.m_aTexts)
                    for (const WrittenText& right : collector.m_aTexts) {
                        const double gap = right.aCorners[0].x - left.aCorners[1].x;
                        const bool neighbours = left.aCorners[0].x < right.aCorners[0].x && std::abs(left.aCorners[0].y - right.aCorners[0].y) < 3;
                        EXPECT_FALSE(neighbours && gap < left.Height() / 4) << Describe(left) << " runs into " << Describe(right) << ", step " << c.nStep << ", form " << form << ", width " << width;
                    }
            }
        }
        CQdestroy(chart);
    }
}
