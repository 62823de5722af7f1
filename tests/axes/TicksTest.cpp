#include "axes/LinearTicks.h"
#include "axes/LogTicks.h"

#include <gtest/gtest.h>

#include <cmath>
#include <sstream>

namespace {

// All ticks of a scale between two values; a star marks labelled ones.
std::string Ticks(double lo, double hi)
{
    std::ostringstream text;
    for (const LogTick& tick : LogTicks({std::log10(lo), std::log10(hi)})) text << tick.Value() << (tick.bLabelled ? "* " : " ");
    return text.str();
}

TEST(LogTicks, AreAsCloseAsTheScaleAllows)
{
    EXPECT_EQ(Ticks(1, 50), "1* 2* 3 4* 5 6* 7 8* 9 10* 20* 30 40* 50 ");
    EXPECT_EQ(Ticks(0.02, 0.5), "0.02* 0.03 0.04* 0.05 0.06* 0.07 0.08* 0.09 0.1* 0.2* 0.3 0.4* 0.5 ");
    EXPECT_EQ(Ticks(2, 5), "2* 3* 4* 5* ");
    EXPECT_EQ(Ticks(1.89, 3.11), "2* 2.5* 3* ");
    EXPECT_EQ(Ticks(149, 161), "150* 152* 154* 156* 158* 160* ");
    EXPECT_EQ(Ticks(0.88, 1.25), "0.9* 0.95* 1* 1.1* 1.2* ");
    EXPECT_EQ(Ticks(1, 1000).substr(0, 30), "1* 2 3 4 5 6 7 8 9 10* 20 30 4");
}

TEST(LogTicks, KeepToTheLabelledRange)
{
    const auto ticks = LogTicks({-1e7, 1e7, 1, 3});
    ASSERT_EQ(ticks.size(), 19u);
    EXPECT_EQ(ticks.front().Value(), 10);
    EXPECT_EQ(ticks.back().Value(), 1000);
}

TEST(LogTicks, EndOnAnyScale)
{
    const double odd[] = {-INFINITY, -1e9, -308, -1e-12, 0, 1e-300, 1e-12, 0.3, 0.3 + 1e-15, 308, 1e9, INFINITY, NAN};
    for (const double lo : odd)
        for (const double hi : odd)
            for (const double inner : odd) EXPECT_LT(LogTicks({lo, hi, inner, hi}).size(), 10000u);
}

TEST(LogTicks, AreWrittenPlainOrAsPowers)
{
    const struct {
        LogTick tick;
        const wchar_t* plain;
        const wchar_t* mantissa;
        const wchar_t* exponent;
    } cases[] = {
        {{1, 0, 0}, L"1", L"10", L"0"},     {{10, 0, 2}, L"1000", L"10", L"3"},      {{2, 0, 1}, L"20", L"2*10", L"1"},     {{5, 0, -1}, L".5", L"5*10", L"-1"},
        {{1, 0, -2}, L".01", L"10", L"-2"}, {{15, 1, 0}, L"1.5", L"1.5*10", L"0"},   {{15, 1, 3}, L"1500", L"1.5*10", L"3"}, {{15, 1, -1}, L".15", L"1.5*10", L"-1"},
        {{152, 2, 1}, L"15.2", L"1.52*10", L"1"},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(PlainLogText(c.tick, 0), c.plain);
        EXPECT_EQ(PowerLogText(c.tick, 0).strText, c.mantissa);
        EXPECT_EQ(PowerLogText(c.tick, 0).strExponent, c.exponent);
    }
}

TEST(LinearTicks, StartAtTheFirstMultipleOfTheStep)
{
    const struct {
        double lo;
        double first;
    } cases[] = {{70, 80}, {80, 80}, {-75, -60}, {0, 0}, {-80, -80}};
    for (const auto& c : cases) {
        const LabelUnits units{.dMin = c.lo, .dMax = 200, .dMajorStep = 2000, .dMinorStep = 500, .dScale = 10};
        const LinearTicks ticks(units, units.dMajorStep, false);
        EXPECT_DOUBLE_EQ(ticks.Value(), c.first);
        EXPECT_FLOAT_EQ(ticks.FirstOffset(), float((c.first - c.lo) * 10));
    }
}

TEST(LinearTicks, BeginAtALowerEndThatIsOneAndMeetZeroExactly)
{
    const struct {
        double lo, step;
        int zero; // ticks from the first
    } cases[] = {{-0.6, 0.05, 12}, {-0.3, 0.02, 15}, {-1.2, 0.05, 24}, {-0.011, 0.0002, 55}, {-16623.1, 1000, 16}, {double(-0.7f), 0.1, 7}};
    for (const auto& c : cases) {
        const LabelUnits units{.dMin = c.lo, .dMax = 1, .dMajorStep = c.step * 100, .dMinorStep = c.step * 100, .dScale = 10};
        LinearTicks ticks(units, units.dMinorStep, false);
        EXPECT_NEAR(ticks.Value(), -c.zero * c.step, c.step * 1e-9);
        for (int n = 0; n < c.zero; ++n) ticks.Next();
        EXPECT_EQ(ticks.Value(), 0) << c.lo;
    }
    const LabelUnits units{.dMin = double(-0.3f), .dMax = 1, .dMajorStep = 5, .dMinorStep = 1, .dScale = 10};
    LinearTicks ticks(units, units.dMinorStep, true);
    for (int n = 0; n < 30; ++n) ticks.Next();
    EXPECT_EQ(ticks.Value(), 0) << "counted from a lower end in single precision";
    const LabelUnits wide{.dMin = 1, .dMax = 25000, .dMajorStep = 200000, .dMinorStep = 40000, .dScale = 0.01};
    EXPECT_EQ(LinearTicks(wide, wide.dMajorStep, true).Value(), 1) << "no zero, which would lie below the axis";
}

TEST(LinearTicks, TellMajorFromMinorThroughRoundingErrors)
{
    const LabelUnits units{.dMin = -0.3, .dMax = 0.5, .dMajorStep = 10, .dMinorStep = 2, .dScale = 1000};
    LinearTicks ticks(units, units.dMinorStep, false);
    std::string kinds;
    for (int n = 0; n < 21; ++n, ticks.Next()) {
        kinds += ticks.IsMajor() ? '|' : '.';
        if (n == 15) {
            EXPECT_EQ(ticks.Value(), 0);
        }
    }
    EXPECT_EQ(kinds, "|....|....|....|....|");
}

} // namespace
