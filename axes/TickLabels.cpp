#include "axes/AxisPlaces.h"
#include "axes/LinearTicks.h"
#include "axes/NumberText.h"
#include "axes/TickLabel.h"
#include "core/Arithmetic.h"
#include "core/Notifications.h"
#include "render/BaseMetrics.h"
#include "render/Fonts.h"

namespace {

double Inverted(const AxisRef& axis, double value)
{
    return axis.settings.bInvert && value != 0 ? -value : value;
}

LogRange LogRangeOf(const AxisScale& scale)
{
    return {scale.dMin, scale.dMax, scale.dInnerMin, scale.dInnerMax};
}

} // namespace

LabelUnits BaseGrph::InLabelUnits(const AxisRef& axis) const
{
    const AxisScale& scale = axis.scale;
    LabelUnits units;
    if (axis.kind <= AxisKind::TopX && !CountsOrPercents(*this, axis)) units.nExponent = axis.found.nLabelExponent;
    if (!m_Render.bRescaleData) units.dFactor = std::pow(10.0, -units.nExponent);
    units.dMin = scale.dMin * units.dFactor;
    units.dMax = scale.dMax * units.dFactor;
    units.dMajorStep = scale.dMajorStep * units.dFactor;
    units.dMinorStep = scale.dMinorStep * units.dFactor;
    units.dScale = scale.dScale / units.dFactor;
    units.dInnerMin = scale.dInnerMin * units.dFactor;
    units.dInnerMax = scale.dInnerMax * units.dFactor;
    return units;
}

std::wstring BaseGrph::TickText(const AxisRef& axis, const LabelUnits& units, double dTick)
{
    const double value = Inverted(axis, dTick);
    NumberStyle style = AxisNumberStyle(*this, axis.settings, axis.mask, axis.scale.nDecimals, units.nExponent);
    if (axis.IsY() && axis.settings.nFractions == 1 && units.dMajorStep < 100) style.dFractionStep = units.dMajorStep / 100;
    if (axis.kind == AxisKind::X && m_bXZeroPadded) {
        style.nZeroPadTo = 3;
        style.bStations = m_nPointLabelOrientation.host != 0; // upright labels
    }
    std::wstring text = FormatNumber(value, style);
    if (axis.settings.bLabelRequest) RequestLabel(*this, int(axis.kind), axis.nAxis, value * std::pow(10.0, units.nExponent), text);
    return text;
}

LogLabel BaseGrph::LogTickText(const AxisRef& axis, const LogTick& tick)
{
    // Scale and data may be in different units.
    const int exponent = axis.found.nLabelExponent;
    const int shift = !m_Render.bRescaleData && !axis.scale.bExponentReady ? -exponent : m_Render.bRescaleData && axis.scale.bExponentReady ? exponent : 0;
    const NumberStyle style = AxisNumberStyle(*this, axis.settings, axis.mask, 0, 0);
    LogLabel label;
    if (m_bLogExponentLabels) {
        label = PowerLogText(tick, shift);
        label.strPrefix = style.prefix;
        label.strSuffix = style.suffix;
    } else {
        label.strText = PlainLogText(tick, shift);
        WriteSeparators(label.strText, style);
        label.strText = std::wstring(style.prefix) + label.strText + std::wstring(style.suffix);
    }
    if (axis.settings.bLabelRequest) RequestLabel(*this, int(axis.kind), axis.nAxis, tick.Value(), label.strText);
    return label;
}

int BaseGrph::MeasureYAxisLabels(const AxisRef& axis)
{
    if (!axis.scale.bInUse) return 0;
    const auto [height, width] = SizeAxisLabels(*this);
    const bool inside = axis.settings.nStyle == kInsideAxis;
    if (m_bNoLabelFit) return axis.scale.bLog && inside ? width : UprightLabelRoom(*this);
    if (!axis.settings.HasTicks() && !inside) return 0;

    const bool labelled = axis.settings.HasLabels() || inside;
    int widest = 0;
    const auto measure = [&](const std::wstring& text, int nExtraX) {
        widest = std::max(widest, MeasureTextWidth(*this, {height, width, Look().LabelFont, text, nExtraX}));
    };
    if (axis.scale.bLog) {
        if (labelled)
            for (const LogTick& tick : LogTicks(LogRangeOf(axis.scale))) {
                if (!tick.bLabelled) continue;
                const LogLabel label = LogTickText(axis, tick);
                measure(label.strPrefix + label.strText + label.strSuffix, !label.strExponent.empty()); // an X for the exponent
                if (axis.mask.nPrefix || axis.mask.nSuffix) widest = std::max(widest, MeasureTickLabel(*this, label, height, width, false).nLength);
            }
    } else {
        const LabelUnits units = InLabelUnits(axis);
        LinearTicks ticks(units, units.dMajorStep, m_bRelativeLabels);
        // The axis has no place yet: nearly the whole picture stands for it.
        double y = Scale(m_Picture.nLogicalHeight, 0.98f) - double(ticks.FirstOffset());
        const int top = Scale(m_Picture.nLogicalHeight, 0.02f) - m_TextSizes.nTextHeight / 6;
        if (!ticks.IsWalkable(y, top, m_Picture.nLogicalHeight)) return 2 * width;
        const double rounding = units.dMajorStep * 1e-6, pixel = 1 / units.dScale; // the upper end shows a tick that is so near
        for (; labelled && y > top; y -= ticks.PixelStep(), ticks.Next()) {
            if (ticks.Value() > units.dMax + rounding + pixel || ticks.Value() < units.dMin - rounding) break;
            if (units.HasTick(ticks.Value())) measure(TickText(axis, units, ticks.Value()), 0);
        }
    }
    const int gap = ToInt(m_TextSizes.nTextWidth * m_dYLabelGap + m_TextSizes.nTextWidth * m_dYLabelOffset);
    return std::clamp(widest + gap, 0, m_Picture.nLogicalWidth);
}
