#include "charts/sgraph3d/BoxTicks.h"

#include "axes/NumberText.h"
#include "core/Arithmetic.h"
#include "core/Notifications.h"
#include "include/cqplot.h"
#include "render/BaseMetrics.h"
#include "render/Fonts.h"

#include <algorithm>

namespace {

constexpr int kLongestLabel = 63, kMostMeasured = 200;

BoxAxis FindAxis(SGraph3D& c, BoxAxisIndex nAxis)
{
    const bool bars = c.HasBars();
    switch (nAxis) {
    case kAxisX: return {nAxis, c.m_XAxis, c.m_XFound, c.m_XScale, CQHS_XAXISLABEL, bars ? &c.m_aPointLabels : nullptr, c.m_HotSpots.bPointLabels ? CQHS_POINT : 0};
    case kAxisZ: return {nAxis, c.m_ZAxis, c.m_ZFound, c.m_ZScale, CQHS_ZAXISLABEL, bars ? &c.m_aSubsetLabels : nullptr, c.m_HotSpots.bSubsetLabels ? CQHS_SUBSET : 0};
    default: return {nAxis, c.m_YAxis, c.m_YFound, c.m_YScale, CQHS_YAXISLABEL};
    }
}

double Shown(const BoxAxis& axis, const Tick& tick)
{
    return axis.settings.bInvert && tick.dValue != 0 ? -tick.dValue : tick.dValue;
}

std::wstring MakeLabel(SGraph3D& chart, const BoxAxis& axis, const Tick& tick)
{
    if (axis.pNames) return axis.pNames->GetAt(tick.nNumber).substr(0, kLongestLabel);
    NumberStyle style = UnitNumberStyle(chart, axis.settings, axis.scale.nDecimals, axis.found.nExponent);
    style.cDecimal = L'.';
    std::wstring label = FormatNumber(Shown(axis, tick), style);
    if (axis.settings.bLabelRequest) RequestLabel(chart, axis.nIndex, 0, axis.Reported(tick), label);
    return label;
}

} // namespace

double BoxAxis::Reported(const Tick& tick) const
{
    return Shown(*this, tick) * std::pow(10.0, found.nExponent);
}

BoxAxis ListTicks(SGraph3D& chart, BoxAxisIndex nAxis)
{
    BoxAxis axis = FindAxis(chart, nAxis);
    const AxisScale& scale = axis.scale;
    if (!axis.settings.HasTicks()) return axis;
    const double factor = chart.m_Render.bRescaleData ? 1 : std::pow(10.0, -axis.found.nExponent);
    const double lowest = factor * scale.dMin, step = factor * scale.dMinorStep / 100, major = factor * scale.dMajorStep / 100, unit = scale.dScale / factor;
    if (!(step * unit >= 0.001) || !(major > 0)) return axis;
    const double first = std::ceil(lowest / step - 1e-9) * step;
    const double offset = axis.pNames ? unit / 2 : (first - lowest) * unit; // points stand in the middle of their places

    for (int n = 0; offset + n * step * unit < 20.05; ++n) {
        double value = first + n * step, whole;
        if (std::fabs(value) < 1e-12 * std::max(std::fabs(lowest), step) || std::fabs(value) < 1e-12) value = 0;
        const double part = std::fabs(std::modf(value / major, &whole));
        Tick tick{offset + n * step * unit, n, value, part >= 0.96 || part <= 0.04};
        if (tick.bLabelled && axis.settings.HasLabels()) tick.strLabel = MakeLabel(chart, axis, tick);
        axis.nLongest = std::max(axis.nLongest, int(tick.strLabel.size()));
        axis.aTicks.push_back(std::move(tick));
    }
    return axis;
}

BoxMargins MeasureBoxTexts(SGraph3D& chart)
{
    const FontChoice& font = chart.Look().LabelFont;
    const auto [height, width] = SizeAxisLabels(chart);
    int widest = 0, widestName = 0;
    for (const BoxAxisIndex index : {kAxisX, kAxisY, kAxisZ}) {
        const BoxAxis axis = FindAxis(chart, index);
        const auto take = [&](const std::wstring& text, double part = 1) {
            const int length = MeasureTextWidth(chart, {ToInt(height * part), ToInt(width * part), font, text.substr(0, kLongestLabel)});
            widest = std::max(widest, length);
            return length;
        };
        if (axis.settings.HasLabels() && axis.pNames) {
            const int names = std::min(index == kAxisX ? chart.m_nPoints : chart.m_nSubsets, kMostMeasured);
            for (int n = 0; n < names; ++n) widestName = std::max(widestName, take(axis.pNames->GetAt(n)));
        } else if (axis.settings.HasLabels()) {
            const NumberStyle style = UnitNumberStyle(chart, axis.settings, axis.scale.nDecimals, axis.found.nExponent);
            for (const double end : {axis.scale.dMin, axis.scale.dMax})
                take(FormatNumber(chart.m_Render.bRescaleData ? end : end * std::pow(10.0, -axis.found.nExponent), style));
        }
        const LineAnnotations& lines = index == kAxisX ? chart.m_XLines : index == kAxisY ? chart.m_YLines : chart.m_ZLines;
        if (lines.bShow || chart.Look().bShowAnnotations)
            for (int n = 0; n < std::min(lines.aValue.GetSize(), kMostMeasured); ++n) take(lines.aText.GetStringAt(n), chart.m_nLineAnnotationTextSize / 100.0);
    }
    const int title = chart.m_YAxis.HasTitle() && !chart.m_YAxis.strTitle.empty() ? 4 * width + Scale(chart.m_TextSizes.nTextHeight, chart.m_FontFactors.fAxisTitles) : 0;
    const SIZE plot{chart.m_rcPlot.right - chart.m_rcPlot.left, chart.m_rcPlot.bottom - chart.m_rcPlot.top};
    BoxMargins margins{std::min<int>(widest + 2 * width + title, plot.cx / 4)};
    if (widestName && chart.m_View.nElevation >= kLowestElevation) // the name nearest to the reader stands nearly upright below the box
        margins.nBelow = std::min<int>(height / 2 + Scale(widestName, 0.85f * chart.m_Picture.fPixelAspect), plot.cy / 5);
    return margins;
}
