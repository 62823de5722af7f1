#include "axes/AutoScaler.h"

#include "axes/AxisMap.h"
#include "axes/BaseGrph.h"
#include "axes/NumberText.h"
#include "axes/SerialDate.h"
#include "axes/StackedTotals.h"
#include "core/Arithmetic.h"
#include "core/Module.h"
#include "include/cqplot.h"

namespace {

constexpr double kLimitReach = 0.333f; // part of the range beyond which a limit is not shown
constexpr double kLimitRoom = 0.2f;    // room kept beyond one that is
constexpr double kShortestDay = 1 / 1440.0; // of business
constexpr int kHighestExponent = 308;

bool NeedsContours(const BaseGrph& chart)
{
    return chart.m_Menu.bAllowContourLines || chart.m_Menu.bAllowContourColors;
}

ValueRange Stored(const AutoRange& found)
{
    return {found.dMin, found.dMax};
}

void Store(AutoRange& found, const ValueRange& range)
{
    found.dMin = range.lo;
    found.dMax = range.hi;
}

} // namespace

int BaseGrph::AutoScaleAxes()
{
    return AutoScaler(*this).Run();
}

AutoScaler::AutoScaler(BaseGrph& chart)
    : m_chart(chart), m_X{&chart.m_XAxis, &chart.m_XFound}, m_TX{&chart.m_TXAxis, &chart.m_TXFound}, m_Y{}, m_RY{}
{
    m_TX.bOwnSubsets = false; // until one is found among those shown
    if (chart.m_bPointXAxis)
        m_X.range = m_TX.range = {1, double(chart.m_nPoints)};
    else
        chart.m_bNoStackedMethods = 1;
}

bool AutoScaler::Run()
{
    m_chart.m_nCurrentAxis = m_chart.m_bNoStackedMethods ? 0 : FindStackedAxis(m_chart);
    for (AxisSettings* settings : {&m_chart.m_XAxis, &m_chart.m_TXAxis, &m_chart.m_ZAxis}) RepairManualEnds(*settings);
    if (m_chart.m_BusinessHours.bOn) SettleBusinessHours();
    m_time = OpenTime(m_chart);

    const int axes = m_chart.CountAxes();
    for (int axis = 0; axis < axes; ++axis) {
        m_bLast = axis == axes - 1;
        if (!ScaleAxis(axis)) return false;
    }
    m_chart.m_XData.bRescaled = m_chart.m_YData.bRescaled = m_chart.m_Render.bRescaleData;
    return true;
}

DataColumn& AutoScaler::ColumnOf(const Working& scale) const
{
    return IsX(scale) ? m_chart.m_XData : m_chart.m_YData;
}

bool AutoScaler::ScaleAxis(int nAxis)
{
    StartPass(nAxis);
    GatherValues();
    for (Working* scale : m_aScales)
        if (!SettleRange(*scale)) return false;
    if (m_bLast) SettleZ();
    for (const Working* scale : {&m_Y, &m_RY}) SettleStackedRange(*scale);

    for (Working* scale : m_aScales) StoreRange(*scale);
    if (m_bLast) {
        if (m_chart.IsType(CQO_SGRAPH))
            for (const bool top : {false, true}) FindHalfXStep(top);
        MakeRoomForLimits();
    }
    AddMargins();
    if (m_bLast) {
        MirrorAndWriteBack(m_X, m_X);
        MirrorAndWriteBack(m_TX, m_X);
    }
    MirrorAndWriteBack(m_Y, m_Y);
    MirrorAndWriteBack(m_RY, m_Y);
    return HaveExtents();
}

// Hours that are none, and dates without times, make whole days of business.
void AutoScaler::SettleBusinessHours()
{
    BusinessHours& hours = m_chart.m_BusinessHours;
    const bool usable = hours.dStart >= 0 && hours.dEnd <= 1 && hours.dEnd - hours.dStart >= kShortestDay;
    const bool whole = m_chart.IsType(CQO_SGRAPH) && !(usable && HasTimesOfDay());
    hours.dOpens = whole ? 0 : hours.dStart;
    hours.dCloses = whole ? 1 : hours.dEnd;
    constexpr int kSomeDay = 35000; // a fraction alone is no date
    const DateTimeFields start = DecipherSerialDate(hours.dOpens + kSomeDay, 1), end = DecipherSerialDate(hours.dCloses + kSomeDay, 1);
    hours.nStartHour = start.nHour;
    hours.nStartMinute = start.nMinute;
    hours.nEndHour = end.nHour;
}

bool AutoScaler::HasTimesOfDay() const
{
    const DataColumn& dates = m_chart.m_XData;
    for (int n = 0, count = dates.GetSize(); n < count; ++n)
        if (const double date = dates.GetAt(n); !dates.IsMissing(date) && date != std::floor(date)) return true;
    return false;
}

void AutoScaler::StartPass(int nAxis)
{
    m_nAxis = nAxis;
    m_Y = {&m_chart.m_aYAxis[nAxis], &m_chart.m_aYFound[nAxis]};
    m_RY = {&m_chart.m_aRYAxis[nAxis], &m_chart.m_aRYFound[nAxis]};
    m_RY.bOwnSubsets = m_bAnyLeft = false;
    m_z = {};
    m_aScales = {&m_Y, &m_RY};
    if (m_bLast) m_aScales.insert(m_aScales.begin(), {&m_X, &m_TX});
    for (Working* scale : {&m_X, &m_TX, &m_Y, &m_RY}) {
        const bool rescaled = m_chart.m_Render.bRescaleData && ColumnOf(*scale).bRescaled;
        const int preset = scale->pSettings->nExponentPreset, before = rescaled ? scale->pFound->nExponent : 0;
        scale->pFound->nExponent = std::clamp(preset ? preset : before, -kHighestExponent, kHighestExponent);
        if (!rescaled) scale->pFound->nLabelExponent = 0;
    }
    for (Working* scale : {&m_Y, &m_RY}) RepairManualEnds(*scale->pSettings);
}

void AutoScaler::GatherValues()
{
    const std::vector<int>& subsets = m_chart.m_aAxisSubsets[m_nAxis]; // one after the other
    if (m_chart.m_bScaleInPaint && m_chart.m_pSubsetsShown) {
        for (const unsigned subset : *m_chart.m_pSubsetsShown)
            if (!subsets.empty() && int(subset) >= subsets.front() && int(subset) <= subsets.back()) GatherSubset(int(subset));
    } else {
        for (const int subset : subsets) GatherSubset(subset);
    }
    if (m_chart.m_bYRangeIncludesZ) m_Y.range.Add(m_z);
    m_allZ.Add(m_z);
    m_RY.bInUse = m_RY.bOwnSubsets || m_RY.pSettings->bShow;
    m_TX.bInUse = m_TX.bOwnSubsets || m_TX.pSettings->bShow;
}

void AutoScaler::GatherSubset(int nSubset)
{
    const ScaleSides sides = FindScaleSides(m_chart, m_nAxis, nSubset);
    (sides.bRightY ? m_RY.bOwnSubsets : m_bAnyLeft) = true;
    m_TX.bOwnSubsets |= sides.bTopX;
    Working& yScale = sides.bRightY ? m_RY : m_Y;
    ValueRange& xRange = (sides.bTopX ? m_TX : m_X).range;

    const bool gatherX = !m_chart.m_bPointXAxis;
    const bool gatherZ = m_chart.m_Menu.bAllowBubble || NeedsContours(m_chart) || m_chart.m_bStackedZBase || m_chart.m_bYRangeIncludesZ;
    const bool inPaint = m_chart.m_bScaleInPaint && m_chart.m_pPointsShown;
    const AxisScale& window = sides.bTopX ? m_chart.m_TXScale : m_chart.m_XScale;
    const bool windowed = inPaint && m_chart.m_Zoom.bZoomed && m_chart.IsType(CQO_SGRAPH);
    const bool mayLeaveOut = gatherX && !sides.bTopX && m_time.LeavesOut();
    const float noZ = float((m_chart.IsType(CQO_GRAPH) ? m_chart.m_YData : m_chart.m_ZData).dNullValue); // Z has single precision

    const int points = inPaint ? m_chart.m_pPointsShown->GetSize() : m_chart.m_nPoints;
    for (int n = 0; n < points; ++n) {
        const int cell = m_chart.DataCell(nSubset, inPaint ? int(m_chart.m_pPointsShown->GetAt(n)) : n);
        const double x = gatherX ? m_chart.m_XData.GetAt(cell) : 0.0;
        const bool hasX = gatherX && !m_chart.m_XData.IsMissing(x);
        if (hasX) xRange.Add(x);

        const double y = m_chart.m_YData.GetAt(cell);
        const bool outside = windowed && hasX && !(x > window.dZoomMin && x < window.dZoomMax);
        const bool leftOut = mayLeaveOut && hasX && !m_time.IsOpen(x);
        if (!outside && !m_chart.m_YData.IsMissing(y)) (leftOut ? yScale.leftOut : yScale.range).Add(y);

        if (!gatherZ) continue;
        const double z = m_chart.m_ZData.GetAt(cell);
        if (float(z) != noZ && std::isfinite(z)) m_z.Add(z);
    }
}

// Half the way from the first point to the next one at another place, on either side of it. Each scale has that of its first subset.
void AutoScaler::FindHalfXStep(bool bTop)
{
    double& half = m_chart.m_adHalfXStep[bTop];
    half = 1;
    int subset = 0;
    while (subset < m_chart.m_nSubsets && FindScaleSides(m_chart, 0, subset).bTopX != bTop) ++subset;
    if (subset == m_chart.m_nSubsets) return;
    const bool log = (bTop ? m_chart.m_TXFound : m_chart.m_XFound).bLog;
    std::optional<double> first;
    for (int n = 0; n < m_chart.m_nPoints; ++n) {
        const double x = m_chart.m_XData.GetAt(m_chart.DataCell(subset, n)), place = log ? std::log10(x) : bTop ? x : m_time.At(x);
        if (m_chart.m_XData.IsMissing(x) || !std::isfinite(place)) continue;
        if (!first) first = place;
        if (place == *first) continue;
        half = std::abs(place - *first) / 2;
        return;
    }
}

bool AutoScaler::SettleRange(Working& scale)
{
    if (!scale.bInUse) return true;
    if (scale.range.IsEmpty()) scale.range = scale.leftOut;
    if (&scale == &m_RY && !scale.bOwnSubsets) scale.range = m_Y.range;
    scale.range.ApplyManualEnds(*scale.pSettings);
    if (scale.range.IsEmpty()) ReplaceEmptyRange(scale);
    scale.range.Order();
    scale.range.WidenIfFlat();
    if (scale.range.Extent() == 0) return &scale == &m_Y; // a left scale is checked at the end, with a diagnostic
    TakeOutExponent(scale);
    return true;
}

void AutoScaler::ReplaceEmptyRange(Working& scale)
{
    scale.bDefaults = true;
    scale.range = ManualRange(*scale.pSettings);
    if (&scale != &m_Y || !m_chart.m_Zoom.bZoomed) return;
    const auto data = [log = scale.pFound->bLog](double end) { return log ? std::pow(10.0, end) : end; };
    scale.range = {data(scale.pFound->dDataMin), data(scale.pFound->dDataMax)}; // of the run before
}

void AutoScaler::TakeOutExponent(Working& scale)
{
    if (!m_chart.m_bAutoExponents || (m_chart.IsType(CQO_PGRAPH) && m_chart.m_nPolarMode)) return;
    if (&scale == &m_X && (!m_chart.IsType(CQO_SGRAPH) || m_chart.m_DateAxis.nMode)) return;
    if (&scale == &m_TX && !scale.bOwnSubsets) return;
    const bool rescale = m_chart.m_Render.bRescaleData;
    if (rescale && scale.pSettings->nScaleControl) return;

    const int exponent = FindExponent(scale.range, scale.pSettings->nExponentMode);
    if (!exponent) return;
    if (rescale) {
        const double factor = std::pow(10.0, -exponent);
        scale.range.Scale(factor);
        RescaleData(scale, factor);
        scale.pFound->nExponent += exponent;
    } else {
        scale.pFound->nExponent = exponent;
    }
}

// The data move to the units of the axis, each value by the scale that it is plotted against.
void AutoScaler::RescaleData(Working& scale, double dFactor)
{
    const bool isX = IsX(scale);
    const bool farSide = &scale == &m_TX || &scale == &m_RY;
    DataColumn& column = ColumnOf(scale);
    for (int axis = isX ? 0 : m_nAxis; axis <= m_nAxis; ++axis) {
        for (const int subset : m_chart.m_aAxisSubsets[axis]) {
            const ScaleSides sides = FindScaleSides(m_chart, axis, subset);
            if ((isX ? sides.bTopX : sides.bRightY) != farSide) continue;
            for (int point = 0; point < m_chart.m_nPoints; ++point) {
                const int cell = m_chart.DataCell(subset, point);
                const double value = column.GetAt(cell);
                if (!column.IsMissing(value)) column.SetAt(cell, value * dFactor);
            }
        }
    }
    if (&scale == &ScaleOfLimits() && m_bLast) {
        m_chart.m_YLimits.dUpper *= dFactor;
        m_chart.m_YLimits.dLower *= dFactor;
    }
}

void AutoScaler::SettleZ()
{
    const bool contours = NeedsContours(m_chart);
    if (contours) m_allZ.ApplyManualEnds(m_chart.m_ZAxis);
    if (m_allZ.IsEmpty()) m_allZ = {0, 100};
    m_allZ.Order();
    m_allZ.WidenIfFlat();
    if ((contours || m_chart.m_Menu.bAllowBubble) && !m_chart.m_bPointXAxis) Store(m_chart.m_ZFound, m_allZ);
}

// Summed after a rescaling of the data, so that the sums are in the same units.
void AutoScaler::SettleStackedRange(const Working& scale)
{
    ValueRange range;
    const AxisSettings& settings = *scale.pSettings;
    if (!m_chart.m_bNoStackedMethods) {
        range = SumStackedSubsets(m_chart, m_nAxis, &scale == &m_RY);
        scale.pFound->bNegativeTotals = range.lo < 0;
    }
    if (m_chart.m_bStackedZBase && !m_z.IsEmpty()) range = {m_z.lo, range.hi + m_z.hi};
    if (settings.IsManualMin() && m_chart.m_dStackedManualMin != 0) range.lo = m_chart.m_dStackedManualMin;
    if (settings.IsManualMax() && m_chart.m_dStackedManualMax != 0) range.hi = m_chart.m_dStackedManualMax;
    if (range.IsEmpty() || range.lo == range.hi)
        range = {m_chart.m_dStackedManualMin, m_chart.m_dStackedManualMax > 0 ? m_chart.m_dStackedManualMax : 100};
    if (settings.nScaleControl != 3) range.AddMargin(settings, range.Extent());
    scale.pFound->dStackedMin = range.lo;
    scale.pFound->dStackedMax = range.hi;
}

void AutoScaler::StoreRange(Working& scale)
{
    const bool mayBeLog = scale.bInUse && (&scale != &m_X || (m_chart.IsType(CQO_SGRAPH) && !m_chart.m_DateAxis.nMode));
    const LimitBands& limits = m_chart.m_YLimits;
    const bool limitsForbid = &scale == &m_Y && m_bLast && limits.nBands > 0 && (limits.dUpper <= 0 || limits.dLower <= 0);
    scale.pFound->bLog = mayBeLog && !limitsForbid && scale.range.SuitsLogarithm(scale.pSettings->nLogMode);
    if (scale.pFound->bLog) {
        ValueRange alone = scale.range; // may reach further than the sums, whose scale stays linear
        alone.AddMargin(*scale.pSettings, alone.Extent());
        if (!scale.pSettings->IsManualMax()) scale.pFound->dStackedMax = std::max(scale.pFound->dStackedMax, alone.hi);
        scale.range.TakeLogarithm();
    }
    if (scale.range.IsEmpty()) scale.range = ManualRange(*scale.pSettings);
    Store(*scale.pFound, scale.range);
    if (&scale == &m_Y) {
        scale.pFound->dDataMin = scale.range.lo;
        scale.pFound->dDataMax = scale.range.hi;
    }
}

// Limits of the last axis: a near one is brought into the range, a far one is not shown.
void AutoScaler::MakeRoomForLimits()
{
    LimitBands& limits = m_chart.m_YLimits;
    limits.bShowUpper = limits.bShowLower = 1;
    if (limits.nBands <= 0) return;

    AutoRange& found = *ScaleOfLimits().pFound;
    const bool log = found.bLog;
    const double upper = log ? double(float(std::log10(limits.dUpper))) : limits.dUpper;
    const double lower = log ? double(float(std::log10(limits.dLower))) : limits.dLower;
    ValueRange range = Stored(found);
    const double extent = range.Extent();
    if (range.lo - kLimitReach * extent > lower || (log && lower <= range.lo)) limits.bShowLower = 0;
    if (range.hi + kLimitReach * extent < upper || (log && upper >= range.hi)) limits.bShowUpper = 0;
    if (log) return;
    if (limits.bShowLower && limits.nBands >= 2) range.lo = std::min(range.lo, lower - kLimitRoom * extent);
    if (limits.bShowUpper && limits.nBands != 2) range.hi = std::max(range.hi, upper + kLimitRoom * extent);
    Store(found, range);
}

void AutoScaler::AddMargins()
{
    if (m_chart.m_nPolarMarginPercent < 1 || m_chart.m_nPolarMarginPercent > 200) m_chart.m_nPolarMarginPercent = 5;
    for (Working* scale : m_aScales) {
        if (!scale->bInUse || scale->pSettings->nScaleControl == 3 || (scale == &m_Y && scale->bDefaults)) continue;
        ValueRange range = Stored(*scale->pFound);
        if (scale == &m_X && m_chart.m_bPointXAxis) {
            range.lo -= double(m_chart.m_fPointMargin);
            range.hi += double(m_chart.m_fPointMargin);
        } else if (scale == &m_X) {
            const ValueRange open{m_time.At(range.lo), m_time.At(range.hi)};
            ValueRange wider = open;
            wider.AddMargin(*scale->pSettings, open.Extent(), m_chart.m_DateAxis.nMode ? m_time.At(1) : 0);
            if (wider.lo != open.lo) range.lo = m_time.DateAt(wider.lo);
            if (wider.hi != open.hi) range.hi = m_time.DateAt(wider.hi);
        } else {
            range.AddMargin(*scale->pSettings, range.Extent());
        }
        Store(*scale->pFound, range);
    }
}

// A scale without subsets of its own shows the opposite one. The manual ends follow what is automatic:
// they are shown in the dialog, and an end that becomes manual starts there.
void AutoScaler::MirrorAndWriteBack(Working& scale, const Working& opposite)
{
    AxisSettings& settings = *scale.pSettings;
    const Working& source = scale.bOwnSubsets ? scale : opposite;
    scale.pFound->bMirrors = !scale.bOwnSubsets && !settings.nScaleControl;
    if (scale.pFound->bMirrors) {
        Store(*scale.pFound, Stored(*source.pFound));
        scale.pFound->bLog = source.pFound->bLog;
        scale.pFound->nExponent = source.pFound->nExponent;
    }
    if (source.bDefaults) return; // they are those ends: with a margin each time they would grow
    const bool powers = source.pFound->bLog && !m_chart.m_Render.bRescaleData;
    const auto written = [powers](double end) { return powers ? std::pow(10.0, end) : end; };
    if (!settings.IsManualMin()) settings.dManualMin = written(source.pFound->dMin);
    if (!settings.IsManualMax()) settings.dManualMax = written(source.pFound->dMax);
}

bool AutoScaler::HaveExtents()
{
    for (const Working* scale : m_aScales) {
        if (!scale->bInUse || Stored(*scale->pFound).Extent() != 0) continue;
        DebugOutput(50021);
        return false;
    }
    if (m_bLast) {
        m_chart.m_XScale.dExtent = Stored(*m_X.pFound).Extent();
        m_chart.m_TXScale.dExtent = Stored(*m_TX.pFound).Extent();
    }
    if (m_nAxis == 0) { // the polar graph scales its one axis no further
        m_chart.m_aYScale[AxisPos{}].dExtent = Stored(*m_Y.pFound).Extent();
        m_chart.m_aRYScale[AxisPos{}].dExtent = Stored(*m_RY.pFound).Extent();
    }
    return true;
}
