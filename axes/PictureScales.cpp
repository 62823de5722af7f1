#include "axes/BaseGrph.h"
#include "axes/Histogram.h"
#include "axes/OpenTime.h"
#include "axes/StackedTotals.h"
#include "axes/ValueRange.h"
#include "core/Arithmetic.h"
#include "core/Module.h"
#include "include/cqplot.h"

namespace {

// Settles the scales of one picture: from the ranges found to what is drawn.
class PictureScales {
public:
    explicit PictureScales(BaseGrph& chart) : m_chart(chart), m_X(chart.XAxisAt(false)), m_TX(chart.XAxisAt(true)), m_bSGraph(chart.IsType(CQO_SGRAPH))
    {
        for (int n = 0; n < chart.PositionsInUse(); ++n)
            for (const bool right : {false, true}) m_aY.push_back(chart.YAxisAt(AxisPos{n}, right));
        for (int n = 0; m_bSGraph && n < kExtraXAxes; ++n)
            for (const bool top : {false, true}) m_aExtra.push_back(chart.ExtraXAxisAt(n, top));
    }

    bool Compute()
    {
        for (const AxisRef* axis : {&m_X, &m_TX})
            if (axis->scale.bInUse) TakeRange(*axis);
        for (const AxisRef& axis : m_aExtra) TakeRange(axis);
        if (m_chart.m_bPointXAxis) CountPoints();
        for (const AxisRef& axis : m_aY)
            if (axis.scale.bInUse) TakeShareOfAxis(axis);
        for (const AxisRef& axis : m_aY)
            if (axis.scale.bInUse && axis.found.stacking != Stacking::None) FillAxis(axis.scale, WholeRange(axis.settings, axis.found));
        if (m_chart.m_bHistogramMode)
            TakeHistogram();
        else if (m_chart.m_Zoom.bZoomed)
            TakeZoom();
        FindLabelExponents();
        MeasureExtents();
        return CheckExtents();
    }

private:
    static void TakeRange(const AxisRef& axis)
    {
        axis.scale.dMin = axis.found.dMin;
        axis.scale.dMax = axis.found.dMax;
        axis.scale.bLog = axis.found.bLog;
    }

    void CountPoints()
    {
        const bool paged = m_chart.m_nPointsToGraph.inForce < m_chart.m_nPoints && m_chart.m_pPointsShown;
        const int points = paged ? m_chart.m_pPointsShown->GetSize() : m_chart.m_nPoints;
        for (const AxisRef* axis : {&m_X, &m_TX}) {
            axis->scale.bLog = 0;
            axis->scale.dMin = 1 - double(m_chart.m_fPointMargin);
            axis->scale.dMax = points + 1.0 - axis->scale.dMin;
        }
    }

    // The range may fill a part of the scale only: so many percent, or billionths above 101.
    static void TakeShareOfAxis(const AxisRef& axis)
    {
        AxisScale& scale = axis.scale;
        TakeRange(axis);
        scale.dInnerMin = scale.dInnerMax = 0;
        const int share = axis.settings.nRangePercent, below = axis.settings.nRangeOffset;
        if (!share) return;
        scale.dInnerMin = scale.dMin;
        scale.dInnerMax = scale.dMax;
        const auto whole = [](int parts) { return parts <= 101 ? 100.0 : 1e9; };
        const double extent = whole(share) / share * (scale.dMax - scale.dMin);
        scale.dMin -= below / whole(below) * extent;
        scale.dMax = scale.dMin + extent;
    }

    // Sums, percentages and counts fill their axis: it is labelled to its ends.
    static void FillAxis(AxisScale& scale, const ValueRange& range)
    {
        scale.bLog = 0;
        scale.dMin = range.lo;
        scale.dMax = range.hi;
        scale.dInnerMin = scale.dInnerMax = 0;
    }

    void TakeHistogram()
    {
        BuildHistogram(m_chart);
        m_X.scale.dMin = 0;
        m_X.scale.dMax = m_chart.m_nHistogramBins + 1;
        FillAxis(m_chart.m_aYScale[AxisPos{}], {0, double(m_chart.m_nHistogramMaxCount)});
    }

    // Rescaled data may be so small that a zoom would end in single steps of a float.
    void KeepZoomOpen(AxisScale& scale) const
    {
        if (!m_chart.m_Render.bRescaleData) return;
        const double least = std::fabs(scale.dZoomMin) < 1 && std::fabs(scale.dZoomMax) < 1 ? double(5e-6f) : double(3e-5f);
        scale.dZoomMin = std::min(scale.dZoomMin, scale.dZoomMax - least);
    }

    static void TakeZoomedRange(AxisScale& scale)
    {
        scale.dMin = std::min(scale.dZoomMin, scale.dZoomMax);
        scale.dMax = std::max(scale.dZoomMin, scale.dZoomMax);
    }

    void TakeZoom()
    {
        if (m_bSGraph) {
            KeepZoomOpen(m_X.scale);
            for (const AxisRef* axis : {&m_X, &m_TX}) TakeZoomedRange(axis->scale);
            for (const AxisRef& axis : m_aExtra) { // these may fall
                axis.scale.dMin = axis.scale.dZoomMin;
                axis.scale.dMax = axis.scale.dZoomMax;
            }
        }
        for (const AxisRef& axis : m_aY) {
            if (!axis.IsRight()) KeepZoomOpen(axis.scale);
            if (axis.scale.bInUse && !m_chart.m_bScaleInPaint) TakeZoomedRange(axis.scale);
        }
    }

    void FindLabelExponents()
    {
        if (m_chart.m_Render.bRescaleData) return; // the data keep the exponents that they came with
        const bool exponents = m_chart.m_bAutoExponents && !m_chart.m_bNoAxisExponents;
        for (auto* axes : {&m_chart.m_aYFound, &m_chart.m_aRYFound}) // the data table may list axes out of view
            for (AutoRange& found : *axes) found.nLabelExponent = exponents ? found.nExponent : 0;
        const auto find = [exponents](const AxisRef& axis) {
            if (axis.scale.bInUse) axis.found.nLabelExponent = exponents ? FindExponent({axis.scale.dMin, axis.scale.dMax}, axis.settings.nExponentMode) : 0;
        };
        for (const AxisRef& axis : m_aY) find(axis);
        if (m_bSGraph)
            for (const AxisRef* axis : {&m_X, &m_TX}) find(*axis);
    }

    void MeasureExtents()
    {
        const auto measure = [](const AxisRef& axis) { axis.scale.dExtent = axis.scale.dMax - axis.scale.dMin; };
        for (const AxisRef* axis : {&m_X, &m_TX})
            if (axis->scale.bInUse) measure(*axis);
        if (m_X.scale.bInUse) LeaveOutClosedTime();
        for (const AxisRef& axis : m_aExtra) measure(axis);
        for (const AxisRef& axis : m_aY)
            if (axis.scale.bInUse) measure(axis);
    }

    // A range of nights and weekends alone shows the next day of business.
    void LeaveOutClosedTime()
    {
        AxisScale& scale = m_X.scale;
        const OpenTime time(m_chart);
        const double start = time.At(scale.dMin);
        if (scale.dMax > scale.dMin && time.At(scale.dMax) == start) scale.dMax = time.DateAt(start + time.DayLength());
        scale.dExtent = time.At(scale.dMax) - start;
    }

    bool CheckExtents()
    {
        const auto isFlat = [](const AxisRef& axis) { return axis.scale.bInUse && axis.scale.dExtent == 0; };
        bool flat = isFlat(m_X) || isFlat(m_TX);
        for (const AxisRef& axis : m_aY) flat = flat || isFlat(axis);
        if (flat) {
            DebugOutput(50021);
            return false;
        }
        m_X.scale.bExponentReady = m_TX.scale.bExponentReady = 1;
        for (const AxisRef& axis : m_aY) axis.scale.bExponentReady = 1;
        return true;
    }

    BaseGrph& m_chart;
    const AxisRef m_X, m_TX;
    const bool m_bSGraph;
    std::vector<AxisRef> m_aY, m_aExtra;
};

} // namespace

// Scales that follow each picture take their axes along.
int BaseGrph::ResetImage(int nMode, int nWidth, int nHeight)
{
    const bool partial = nMode == 1 || nMode == 2;
    return RBaseEnt::ResetImage(partial && m_bScaleInPaint ? 0 : nMode, nWidth, nHeight);
}

BOOL BaseGrph::ComputeScales()
{
    if (m_bScaleInPaint && !AutoScaleAxes()) {
        m_bReadyToRender = 0;
        return FALSE;
    }
    return PictureScales(*this).Compute();
}
