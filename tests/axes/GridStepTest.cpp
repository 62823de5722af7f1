#include "axes/GridStep.h"

#include <gtest/gtest.h>

#include <limits>

namespace {

TEST(GridStep, PicksStepsThatPeopleWouldChoose)
{
    const GridStepRequest unfitted{.dScale = 100, .nLength = 0};
    const struct {
        double extent;
        double major, minor;
    } guesses[] = {{10, 1, 0.2}, {7, 0.5, 0.1}, {30, 5, 1}, {80, 10, 2}, {2.5, 0.1, 0.02}, {110, 10, 2}, {1e-5, 1e-6, 2e-7}};
    for (const auto& c : guesses) {
        GridStepRequest request = unfitted;
        request.dExtent = c.extent;
        const GridSteps steps = FindGridSteps(request);
        EXPECT_NEAR(steps.dMajor / 100 / c.major, 1, 1e-12) << c.extent;
        EXPECT_NEAR(steps.dMinor / 100 / c.minor, 1, 1e-12) << c.extent;
    }
}

TEST(GridStep, GrowsUntilLabelsFitAndIntervalsAreFew)
{
    // 4000 units long; text of the given size; expected major step
    const struct {
        double extent;
        StepFit fit;
        double text;
        double major;
    } cases[] = {
        {10, StepFit::LabelWidth, 40, 1},      {10, StepFit::LabelWidth, 60, 2},    {10, StepFit::LabelWidth, 120, 5},
        {2.5, StepFit::LabelHeight, 90, 0.2}, {10, StepFit::LabelHeight, 1000, 5},
    };
    for (const auto& c : cases) {
        const GridSteps steps = FindGridSteps({.dExtent = c.extent, .dScale = 4000 / c.extent, .nLength = 4000, .fit = c.fit, .dTextSize = c.text});
        EXPECT_DOUBLE_EQ(steps.dMajor / 100, c.major) << c.extent << ' ' << c.text;
    }
}

TEST(GridStep, LabelsStandAtTheMajorStepOfTheHost)
{
    const struct {
        double major, minor, found;
    } cases[] = {{25, 5, 5}, {25, 25, 25}, {0.3, 0.1, 0.1}, {double(0.25f), double(0.05f), 0.05}, {25, 2, 5}, {0.25, 2, 0.05}, {10, 0, 2}, {100, 33.3, 100 / 3.0}, {50000, 1, 10000}};
    for (const auto& c : cases)
        EXPECT_NEAR(FindGridSteps({.bManual = true, .dManualMajor = c.major, .dManualMinor = c.minor}).dMinor / 100, c.found, 1e-6) << c.major << ' ' << c.minor;
    EXPECT_EQ(FindGridSteps({.dExtent = 100, .bManual = true, .dManualMajor = 1, .dManualMinor = 20}).dMajor, 2000) << "the only one that the host has set";
    EXPECT_EQ(FindGridSteps({.dExtent = 10, .bManual = true, .dManualMajor = 0.5, .dManualMinor = 1}).dMajor, 50) << "likewise";
}

TEST(GridStep, DecimalsFollowTheStep)
{
    const GridSteps quarter = FindGridSteps({.bManual = true, .dManualMajor = 0.25, .dManualMinor = 0.05});
    EXPECT_EQ(quarter.nDecimals, 2);
    EXPECT_EQ(quarter.nDecimalChars, 3);
    EXPECT_EQ(FindGridSteps({.nMinDecimals = 48, .bManual = true, .dManualMajor = 1}).nDecimals, 9);
    EXPECT_EQ(FindGridSteps({.dFactor = 0.001, .bManual = true, .dManualMajor = 500}).nDecimals, 1);
    EXPECT_EQ(FindGridSteps({.dFactor = 1e-7, .bManual = true, .dManualMajor = 0.05}).nDecimals, 9) << "large numbers that differ little";
    EXPECT_EQ(FindGridSteps({.bManual = true, .dManualMajor = double(0.1f)}).nDecimals, 1);

    const GridSteps eighth = FindGridSteps({.dExtent = 1, .bFractions = true});
    EXPECT_DOUBLE_EQ(eighth.dMajor, 12.5);
    EXPECT_DOUBLE_EQ(eighth.dMinor, 3.125);
    EXPECT_EQ(eighth.nDecimals, 3);
    EXPECT_EQ(eighth.nDecimalChars, 4);
}

TEST(GridStep, EndsWhateverIsAsked)
{
    const double odd[] = {0.0, -1.0, 1e-320, 1e-300, 1e300, 1.7e308, std::numeric_limits<double>::infinity(), std::nan("")};
    for (const double extent : odd)
        for (const double scale : odd)
            for (const double text : odd)
                for (const StepFit fit : {StepFit::LabelWidth, StepFit::LabelHeight, StepFit::PictureWidth})
                    for (const bool fractions : {false, true})
                        FindGridSteps({.dExtent = extent, .dScale = scale, .nLength = 4000, .fit = fit, .dTextSize = text, .bFractions = fractions,
                                       .bWhole = true, .nMaxIntervals = -3, .bManual = text < 0, .dManualMajor = extent});
}

} // namespace
