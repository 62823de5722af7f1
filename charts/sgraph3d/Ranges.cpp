#include "charts/sgraph3d/Ranges.h"

#include "axes/GridStep.h"
#include "axes/ValueRange.h"
#include "charts/sgraph3d/SGraph3D.h"
#include "core/Module.h"

#include <cmath>

namespace {

constexpr int kBox = 20, kMostIntervals = 6, kHighestExponent = 308;

class RangeFinder {
public:
    explicit RangeFinder(SGraph3D& chart)
        : c(chart), m_bBars(chart.HasBars()),
          m_aAxes{{{chart.m_YData, chart.m_YAxis, chart.m_YFound, chart.m_YScale, false},
                   {chart.m_XData, chart.m_XAxis, chart.m_XFound, chart.m_XScale, m_bBars},
                   {chart.m_ZData, chart.m_ZAxis, chart.m_ZFound, chart.m_ZScale, m_bBars}}}
    {
    }

    void Run()
    {
        for (Axis& axis : m_aAxes) {
            const int preset = axis.settings.nExponentPreset, before = c.m_Render.bRescaleData && axis.data.bRescaled ? axis.found.nExponent : 0;
            axis.found.nExponent = std::clamp(preset ? preset : before, -kHighestExponent, kHighestExponent);
            RepairManualEnds(axis.settings);
        }
        GatherValues();
        for (Axis& axis : m_aAxes) {
            Settle(axis);
            axis.data.bRescaled = c.m_Render.bRescaleData;
        }
    }

private:
    struct Axis {
        DataColumn&   data;
        AxisSettings& settings;
        AutoRange&    found;
        AxisScale&    scale;
        bool          bCounts; // points or subsets, each in the middle of a unit
        ValueRange    range = {};
    };

    // The null value is 0 at first and would tear holes into a surface: there the host has to ask for it.
    bool IsMissing(const Axis& axis, double value) const
    {
        const bool honoured = c.m_bDataFactorFlag || m_bBars || c.HasPoints();
        return honoured ? axis.data.IsMissing(value) : !std::isfinite(value);
    }

    // What misses its height counts on no axis.
    void GatherValues()
    {
        for (int subset = 0; subset < c.m_nSubsets; ++subset)
            for (int point = 0; point < c.m_nPoints; ++point)
                for (Axis& axis : m_aAxes) {
                    const double value = axis.bCounts ? 0 : axis.data.GetAt(c.DataCell(subset, point));
                    if (axis.bCounts || IsMissing(axis, value)) break;
                    axis.range.Add(value);
                }
        if (!m_bBars) return;
        m_aAxes[1].range = {1, double(c.m_nPoints)};
        m_aAxes[2].range = {1, double(c.m_nSubsets)};
    }

    void Settle(Axis& axis)
    {
        ValueRange& range = axis.range;
        AxisSettings& settings = axis.settings;
        if (range.IsEmpty()) range = {0, 100};
        range.WidenIfFlat();
        if (c.m_bDataFactors && !(c.m_Render.bRescaleData && settings.nScaleControl)) TakeOutExponent(axis);
        axis.found.dDataMin = range.lo;
        axis.found.dDataMax = range.hi;

        if (!axis.bCounts && settings.nScaleControl != 3) range.AddMargin(settings, range.Extent());
        range.ApplyManualEnds(settings);
        range.Order();
        axis.found.dMin = range.lo;
        axis.found.dMax = range.hi;
        // The manual ends follow what is automatic: an end that becomes manual starts there.
        if (!settings.IsManualMin()) settings.dManualMin = range.lo;
        if (!settings.IsManualMax()) settings.dManualMax = range.hi;

        const double extent = range.Extent() + (axis.bCounts ? 1 : 0);
        if (!(extent > 0 && std::isfinite(kBox / extent) && std::isfinite(extent))) return DebugOutput(50021);
        axis.scale.dMin = range.lo;
        axis.scale.dMax = range.hi;
        axis.scale.dExtent = extent;
        axis.scale.dScale = kBox / extent;
    }

    void TakeOutExponent(Axis& axis)
    {
        const int exponent = FindExponent(axis.range, axis.settings.nExponentMode);
        if (!exponent) return;
        if (!c.m_Render.bRescaleData) {
            axis.found.nExponent = exponent;
            return;
        }
        const double factor = std::pow(10.0, -exponent);
        for (int cell = 0; !axis.bCounts && cell < c.m_nSubsets * c.m_nPoints; ++cell) {
            const double value = axis.data.GetAt(cell);
            if (!axis.data.IsMissing(value)) axis.data.SetAt(cell, value * factor);
        }
        axis.range.Scale(factor);
        axis.found.nExponent += exponent;
    }

    SGraph3D&           c;
    const bool          m_bBars;
    std::array<Axis, 3> m_aAxes; // in the order in which a missing value ends the work on a point
};

void FindSteps(const SGraph3D& chart, const AxisSettings& settings, const AutoRange& found, AxisScale& scale)
{
    const GridSteps steps = FindGridSteps({.dExtent = scale.dExtent,
                                           .dScale = scale.dScale,
                                           .nLength = kBox,
                                           .dFactor = chart.m_Render.bRescaleData ? 1.0 : std::pow(10.0, -found.nExponent),
                                           .bWhole = settings.bWholeTicks != 0,
                                           .nMaxIntervals = kMostIntervals,
                                           .bManual = settings.bManualGrid != 0,
                                           .dManualMajor = settings.dManualMajor,
                                           .dManualMinor = settings.dManualMinor});
    scale.dMajorStep = steps.dMajor;
    scale.dMinorStep = steps.dMinor;
    scale.nDecimals = steps.nDecimals;
}

} // namespace

void FindRanges(SGraph3D& chart)
{
    if (chart.m_nRangeMarginPercent < 1 || chart.m_nRangeMarginPercent > 200) chart.m_nRangeMarginPercent = 5;
    RangeFinder(chart).Run();
}

void FindTickSteps(SGraph3D& chart)
{
    FindSteps(chart, chart.m_YAxis, chart.m_YFound, chart.m_YScale);
    for (AxisScale* scale : {&chart.m_XScale, &chart.m_ZScale}) {
        if (chart.HasBars()) {
            scale->dMajorStep = scale->dMinorStep = 100; // every point and every subset
            scale->nDecimals = 0;
        } else if (scale == &chart.m_XScale) {
            FindSteps(chart, chart.m_XAxis, chart.m_XFound, *scale);
        } else {
            FindSteps(chart, chart.m_ZAxis, chart.m_ZFound, *scale);
        }
    }
}
