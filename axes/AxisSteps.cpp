#include "axes/AxisPlaces.h"
#include "axes/BaseGrph.h"
#include "axes/ContourBands.h"
#include "axes/GridStep.h"
#include "core/Arithmetic.h"
#include "include/cqplot.h"

namespace {

constexpr double kOneDecade = 100.0;

void SetDecadeSteps(AxisScale& scale)
{
    scale.dMajorStep = scale.dMinorStep = kOneDecade;
}

// Length that the range itself has on its axis.
int RangeLength(const BaseGrph& chart, const AxisRef& axis)
{
    if (axis.kind == AxisKind::Contour) return 0;
    if (!axis.IsY() || chart.m_bRotated) return chart.m_XScale.nAxisLength;
    const int length = chart.m_aYScale[axis.pos].nAxisLength, share = axis.scale.dInnerMin != axis.scale.dInnerMax ? axis.settings.nRangePercent : 0;
    return share ? ToInt(double(length) * share / (share <= 101 ? 100.0 : 1e9)) : length;
}

StepFit FitOf(const BaseGrph& chart, const AxisRef& axis)
{
    if (axis.kind == AxisKind::Contour || (axis.kind == AxisKind::X && chart.IsType(CQO_GRAPH))) return StepFit::None;
    if (chart.m_bNoLabelFit) return StepFit::PictureWidth;
    return axis.IsY() && !chart.m_bRotated ? StepFit::LabelHeight : StepFit::LabelWidth;
}

double FitSize(const BaseGrph& chart, StepFit fit)
{
    const double factor = double(chart.m_FontFactors.fAxisLabels);
    return fit == StepFit::PictureWidth ? chart.m_Picture.nLogicalWidth
         : fit == StepFit::LabelWidth   ? factor * chart.m_TextSizes.nTextWidth
                                        : factor * chart.m_TextSizes.nTextHeight;
}

// The next label is on the axis, and its line apart from the first. Labels in a row would shrink until they fit.
bool HaveRoom(const BaseGrph& chart, const GridSteps& steps, const GridStepRequest& request)
{
    const double label = steps.dMajor / 100, least = chart.m_bRotated ? chart.m_TextSizes.nTextWidth * 4.5 : chart.m_TextSizes.nTextHeight / 4.0;
    return label <= request.dExtent && label * request.nLength >= request.dExtent * least;
}

} // namespace

void BaseGrph::ComputeGridSteps(const AxisRef& axis)
{
    AxisScale& scale = axis.scale;
    const AxisSettings& settings = axis.settings;
    const bool contour = axis.kind == AxisKind::Contour;
    if (contour) scale.dExtent = axis.found.dMax - axis.found.dMin;

    GridStepRequest request{.dExtent = scale.dExtent, .dScale = scale.dScale, .nLength = RangeLength(*this, axis), .dFactor = InLabelUnits(axis).dFactor};
    request.fit = FitOf(*this, axis);
    request.dTextSize = FitSize(*this, request.fit);
    request.bStacked = m_nMultiAxesStyle != 0;
    request.bFractions = axis.IsY() && settings.nFractions == 1;
    request.bWhole = settings.bWholeTicks;
    request.nMaxIntervals = settings.nMaxTicks;
    request.nMinDecimals = axis.mask.nMinDecimals;
    const bool fromLow = contour ? HasContoursFromLow(*this) : m_bRelativeLabels && !scale.bLog && !IsType(CQO_PGRAPH); // rings count from zero
    if (fromLow) request.dFirst = contour ? axis.found.dMin : scale.dMin;
    request.bManual = contour ? settings.dManualMajor != 0 : settings.bManualGrid != 0;
    request.dManualMajor = settings.dManualMajor;
    request.dManualMinor = contour ? settings.dManualMajor : settings.dManualMinor;

    GridSteps steps = FindGridSteps(request);
    if (request.bManual && CountsOrPercents(*this, axis) && !HaveRoom(*this, steps, request)) {
        request.bManual = false;
        steps = FindGridSteps(request);
    }
    scale.dMajorStep = steps.dMajor;
    scale.dMinorStep = steps.dMinor;
    scale.nDecimals = steps.nDecimals;
    if (contour && m_Legend.nMaxContourDecimals) scale.nDecimals = std::clamp(m_Legend.nMaxContourDecimals, 1, steps.nDecimals + 1) - 1;
    // Extra X axes share the room of the labels with the main one on their side.
    (axis.IsExtra() ? XAxisAt(axis.IsTop()).scale : scale).nDecimalChars = steps.nDecimalChars;
}

void BaseGrph::ComputeAllGridSteps()
{
    const auto compute = [this](const AxisRef& axis) {
        axis.scale.nDecimalChars = 0;
        if (axis.scale.bLog && m_bLogExponentLabels) {
            if (!axis.IsY()) SetDecadeSteps(axis.scale);
            return;
        }
        ComputeGridSteps(axis);
        if (axis.scale.bLog) axis.scale.nDecimalChars = 0;
        if (axis.settings.bManualGrid) return;
        axis.settings.dManualMajor = axis.scale.dMajorStep / 100.0; // what the host reads, and starts from
        axis.settings.dManualMinor = axis.scale.dMinorStep / 100.0;
    };

    const AxisRef x = XAxisAt(false), top = XAxisAt(true), contour = ContourAxis();
    x.scale.nDecimalChars = top.scale.nDecimalChars = contour.scale.nDecimalChars = 0;
    if (!m_bPointXAxis) {
        compute(x);
        if (top.scale.bInUse) compute(top);
        if (m_DateAxis.nMode) SetDecadeSteps(x.scale); // date axes have steps of their own
        if (m_Menu.bAllowContourLines || m_Menu.bAllowContourColors) ComputeGridSteps(contour);
        for (int n = 0; IsType(CQO_SGRAPH) && n < kExtraXAxes; ++n)
            for (const bool isTop : {false, true}) {
                const AxisRef extra = ExtraXAxisAt(n, isTop);
                if (extra.settings.nStyle == kHiddenAxis) continue;
                if (extra.scale.bLog && m_bLogExponentLabels)
                    SetDecadeSteps(extra.scale);
                else
                    ComputeGridSteps(extra);
            }
    }
    for (int n = 0; n < PositionsInUse(); ++n) {
        compute(YAxisAt(AxisPos{n}, false));
        m_aRYScale[AxisPos{n}].nDecimalChars = 0;
        if (m_aRYScale[AxisPos{n}].bInUse) compute(YAxisAt(AxisPos{n}, true));
    }
}
