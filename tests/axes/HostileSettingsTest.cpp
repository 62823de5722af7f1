#include "tests/axes/Sample.h"

#include <gtest/gtest.h>

#include <chrono>
#include <cmath>
#include <random>

namespace {

// Whatever a host sets, a picture's ranges, steps and labels are found soon.
template <class Type> class Hostile {
public:
    explicit Hostile(unsigned seed) : m_random(seed), m_chart({100, 150, 75, 175, 3, -2, 1e30f, 1e-30f}, 2)
    {
        m_chart.m_XData.aFloats = {1, 2, 3, 4, 10, 20, 1e20f, -5};
        m_chart.m_ZData.aFloats = {1, 2, 3, 4, 5, 6, 7, 8};
        m_chart.m_aSubsetPlottingMethods = {unsigned(Pick(0, 4, 1000, 2000, 3000)), unsigned(Pick(0, 6, 1004, 3031))};
        if (Pick(0, 1)) m_chart.m_aSubsetsPerAxis = {1, 1};
        m_chart.m_TextSizes.nTextHeight = 150;
        m_chart.m_TextSizes.nTextWidth = 65;
        m_chart.m_rcPlot = {500, 500, 4500, 4500};
    }

    void DrawAll()
    {
        for (int n = 0; n < 12; ++n) SetSomething();
        if (!m_chart.Reinitialize()) return;
        for (AutoRange* found : {&m_chart.m_aYFound[0], &m_chart.m_aRYFound[0]}) found->stacking = Stacking(Pick(0, 0, 1, 2));
        m_chart.m_bHistogramMode = Pick(0, 0, 0, 1);
        for (AxisScale* scale : Scales()) scale->bInUse = 1;
        if (!m_chart.ComputeScales()) return;
        for (AxisScale* scale : Scales()) {
            scale->nAxisLength = Pick(4000, 10, 0);
            scale->dScale = scale->nAxisLength / scale->dExtent;
        }
        m_chart.ComputeAllGridSteps();
        for (int pos = 0; pos < m_chart.PositionsInUse(); ++pos)
            for (const bool right : {false, true}) m_chart.MeasureYAxisLabels(m_chart.YAxisAt(AxisPos{pos}, right));
        for (const bool top : {false, true}) m_chart.MeasureXAxisLabels(m_chart.XAxisAt(top));
    }

private:
    template <class... T> int Pick(T... values)
    {
        const int all[] = {values...};
        return all[m_random() % std::size(all)];
    }
    int Int() { return Pick(0, 1, -1, 2, 3, 5, 50, 101, 102, 200, 30000, INT_MAX, INT_MIN); }
    double Double()
    {
        static constexpr double all[] = {0, 1, -1, 5, 10, 0.1, 1e-9, -1e-300, 5e-324, 1e9, 1e30, 1e300, -1.7e308, INFINITY, -INFINITY, NAN};
        return all[m_random() % std::size(all)];
    }

    std::array<AxisScale*, 6> Scales()
    {
        return {&m_chart.m_XScale, &m_chart.m_TXScale, &m_chart.m_aYScale[AxisPos{0}], &m_chart.m_aRYScale[AxisPos{0}],
                &m_chart.m_aYScale[AxisPos{1}], &m_chart.m_aRYScale[AxisPos{1}]};
    }

    void SetSomething()
    {
        AxisSettings* const axes[] = {&m_chart.m_XAxis, &m_chart.m_TXAxis, &m_chart.m_aYAxis[0], &m_chart.m_aYAxis[1], &m_chart.m_aRYAxis[0], &m_chart.m_ZAxis};
        AxisSettings& axis = *axes[m_random() % std::size(axes)];
        int AxisSettings::* const ints[] = {&AxisSettings::bShow, &AxisSettings::nStyle, &AxisSettings::bInvert, &AxisSettings::nScaleControl, &AxisSettings::nLogMode,
                                            &AxisSettings::nExponentMode, &AxisSettings::nExponentPreset, &AxisSettings::nMarginPercent, &AxisSettings::bMarginCrossesZero,
                                            &AxisSettings::bManualGrid, &AxisSettings::nMaxTicks, &AxisSettings::bWholeTicks, &AxisSettings::nFractions,
                                            &AxisSettings::nRangePercent, &AxisSettings::nRangeOffset};
        double AxisSettings::* const doubles[] = {&AxisSettings::dManualMin, &AxisSettings::dManualMax, &AxisSettings::dManualMajor, &AxisSettings::dManualMinor};
        int* const chartInts[] = {&m_chart.m_bNoLabelFit, &m_chart.m_bLogExponentLabels, &m_chart.m_bRelativeLabels, &m_chart.m_bScaleInPaint, &m_chart.m_Render.bRescaleData,
                                  &m_chart.m_DateAxis.nMode, &m_chart.m_DateAxis.nAutoStep, &m_chart.m_DateAxis.nAutoPerDay, &m_chart.m_BusinessHours.bOn,
                                  &m_chart.m_YLimits.nBands, &m_chart.m_Menu.bAllowContourColors, &m_chart.m_bStackedZBase, &m_chart.m_bYRangeIncludesZ,
                                  &m_chart.m_bNoStackedMethods, &m_chart.m_nPointsToGraph.host, &m_chart.m_Look.host.nScrollingSubsets, &m_chart.m_Zoom.nMode,
                                  &m_chart.m_Scroll.nFirstPoint, &m_chart.m_nTXSubsetCount, &m_chart.m_anRYSubsetCount[0], &m_chart.m_nPointLabelOrientation.host,
                                  &m_chart.m_aYMask[0].nMinDecimals, &m_chart.m_nMultiAxesStyle, &m_chart.m_Legend.nMaxContourDecimals, &m_chart.m_bXZeroPadded};
        double* const chartDoubles[] = {&m_chart.m_BusinessHours.dStart, &m_chart.m_BusinessHours.dEnd, &m_chart.m_YLimits.dUpper, &m_chart.m_YLimits.dLower,
                                        &m_chart.m_dStackedManualMin, &m_chart.m_dStackedManualMax, &m_chart.m_YData.dNullValue, &m_chart.m_dYLabelGap};
        switch (m_random() % 5) {
        case 0: axis.*ints[m_random() % std::size(ints)] = Int(); break;
        case 1: axis.*doubles[m_random() % std::size(doubles)] = Double(); break;
        case 2: *chartInts[m_random() % std::size(chartInts)] = Pick(0, 1, 1, Int()); break;
        case 3: *chartDoubles[m_random() % std::size(chartDoubles)] = Double(); break;
        case 4:
            m_chart.m_Zoom.bZoomed = 1;
            AxisScale& scale = *Scales()[m_random() % 6];
            scale.dZoomMin = Double();
            scale.dZoomMax = Double();
        }
    }

    std::mt19937 m_random;
    Sample<Type> m_chart;
};

template <class Type> void DrawHostileCharts()
{
    for (unsigned seed = 0; seed < 2000; ++seed) {
        SCOPED_TRACE(seed);
        const auto start = std::chrono::steady_clock::now();
        Hostile<Type>(seed).DrawAll();
        ASSERT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(2)) << seed;
    }
}

TEST(HostileSettings, EndSoonOnAGraph) { DrawHostileCharts<Graph>(); }
TEST(HostileSettings, EndSoonOnAScientificGraph) { DrawHostileCharts<SGraph>(); }

} // namespace
