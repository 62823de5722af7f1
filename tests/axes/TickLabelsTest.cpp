#include "axes/LinearTicks.h"
#include "tests/axes/Sample.h"

#include <gtest/gtest.h>


namespace {

// A graph laid out as a picture of 5000 x 5000 units with a plot of 4000 x 4000.
struct LaidOut : Sample<SGraph> {
    explicit LaidOut(std::initializer_list<float> y) : Sample<SGraph>(y)
    {
        m_XData.aFloats = {10, 25, 75, 125};
        m_TextSizes.nTextHeight = 150;
        m_TextSizes.nTextWidth = 65;
        m_rcPlot = {500, 500, 4500, 4500};
        m_aYAxis[0].nMarginPercent = 0;
    }

    AxisRef Compute()
    {
        EXPECT_TRUE(Reinitialize());
        m_aYScale[AxisPos{}].bInUse = 1;
        EXPECT_TRUE(ComputeScales());
        for (AxisScale* scale : {&m_XScale, &m_aYScale[AxisPos{}]}) {
            scale->nAxisLength = 4000;
            scale->dScale = 4000 / scale->dExtent;
        }
        ComputeAllGridSteps();
        return YAxisAt(AxisPos{}, false);
    }

    std::wstring Labels()
    {
        const AxisRef axis = Compute();
        std::wstring labels;
        if (axis.scale.bLog) {
            for (const LogTick& tick : LogTicks({axis.scale.dMin, axis.scale.dMax}))
                if (tick.bLabelled) labels += LogTickText(axis, tick).strText + L';';
            return labels;
        }
        const LabelUnits units = InLabelUnits(axis);
        for (LinearTicks ticks(units, units.dMajorStep, m_bRelativeLabels); ticks.Value() < units.dMax * 1.0001; ticks.Next()) labels += TickText(axis, units, ticks.Value()) + L';';
        return labels;
    }
};

TEST(TickLabels, FollowTheAxis)
{
    const struct {
        std::initializer_list<float> y;
        void (*set)(LaidOut&, AxisSettings&);
        const wchar_t* labels;
    } cases[] = {
        {{100, 175}, [](LaidOut&, AxisSettings&) {}, L"100;110;120;130;140;150;160;170;"},
        {{1, 9}, [](LaidOut&, AxisSettings& y) { y.bInvert = 1; }, L"-1;-2;-3;-4;-5;-6;-7;-8;-9;"},
        {{1000, 4000}, [](LaidOut& c, AxisSettings& y) { y.strLabelMask = L"$|,|%"; c.m_aYMask[0] = {1, 1}; }, L"$1,000%;$1,500%;$2,000%;$2,500%;$3,000%;$3,500%;$4,000%;"},
        {{1e6f, 9e6f}, [](LaidOut&, AxisSettings&) {}, L"1M;2M;3M;4M;5M;6M;7M;8M;9M;"},
        {{1e15f, 9e15f}, [](LaidOut&, AxisSettings&) {}, L"1e15;2e15;3e15;4e15;5e15;6e15;7e15;8e15;9e15;"},
        {{1, 2}, [](LaidOut&, AxisSettings& y) { y.nFractions = 1; }, L"1;1 1/8;1 1/4;1 3/8;1 1/2;1 5/8;1 3/4;1 7/8;2;"},
        {{0.25f, 0.625f}, [](LaidOut&, AxisSettings& y) { y.nFractions = 1; }, L"0 1/4;0 5/16;0 3/8;0 7/16;0 1/2;0 9/16;0 5/8;"},
        {{1, 4}, [](LaidOut& c, AxisSettings& y) { c.m_bRelativeLabels = y.bManualGrid = 1; y.nScaleControl = 3; y.dManualMin = 0.37; y.dManualMax = 3.5; y.dManualMajor = y.dManualMinor = 1; }, L"0.37;1.37;2.37;3.37;"},
        {{44.975f, 79}, [](LaidOut& c, AxisSettings&) { c.m_bRelativeLabels = 1; }, L"44.975;49.975;54.975;59.975;64.975;69.975;74.975;"},
        {{1, 100}, [](LaidOut& c, AxisSettings& y) { y.nLogMode = 2; c.m_bLogExponentLabels = 0; }, L"1;10;100;"},
        {{0.02f, 0.05f}, [](LaidOut& c, AxisSettings& y) { y.nLogMode = 2; c.m_bLogExponentLabels = 0; wcscpy(c.m_Regional.sDecimal, L","); }, L",02;,03;,04;,05;"},
    };
    for (const auto& c : cases) {
        LaidOut chart(c.y);
        c.set(chart, chart.m_aYAxis[0]);
        EXPECT_EQ(chart.Labels(), c.labels);
    }
}

TEST(TickLabels, TakeTheRoomOfTheWidest)
{
    LaidOut chart({1, 4});
    const int narrow = chart.MeasureYAxisLabels(chart.Compute());
    chart.m_YData.aFloats = {1, 40000};
    EXPECT_GT(narrow, 65);
    EXPECT_GT(chart.MeasureYAxisLabels(chart.Compute()), narrow + 100);
    chart.m_aYAxis[0].nLogMode = 2;
    EXPECT_GT(chart.MeasureYAxisLabels(chart.Compute()), narrow);
    chart.m_aYAxis[0].nStyle = 5;
    EXPECT_EQ(chart.MeasureYAxisLabels(chart.Compute()), 0);
}

TEST(TickLabels, StepsInForceCanBeReadAndKept)
{
    LaidOut chart({100, 175});
    chart.Compute();
    EXPECT_EQ(chart.m_aYAxis[0].dManualMajor, 10);
    chart.m_aYAxis[0].bManualGrid = 1;
    chart.m_aYAxis[0].dManualMajor = 7;
    EXPECT_EQ(chart.Compute().scale.dMajorStep, 700);
}

} // namespace
