#include "axes/DataText.h"

#include "axes/AxisMap.h"
#include "axes/BaseGrph.h"
#include "axes/NumberText.h"

#include <cmath>

namespace {

std::wstring Format(const BaseGrph& chart, double dValue, const AutoRange& found, NumberStyle style)
{
    if (!chart.m_Render.bRescaleData) {
        if (found.bLog) style.nExponent = 0;
        dValue *= std::pow(10.0, -style.nExponent);
    }
    return FormatNumber(dValue, style);
}

} // namespace

std::wstring DataText(const BaseGrph& chart, double dValue, const AxisSettings& axis, const AutoRange& found)
{
    return Format(chart, dValue, found, UnitNumberStyle(chart, axis, chart.Look().nNumericPrecision, found.nLabelExponent));
}

std::wstring TableText(const BaseGrph& chart, int nSubset, double dValue)
{
    const int nAxis = AxisOfSubset(chart, nSubset);
    const bool right = FindScaleSides(chart, nAxis, nSubset).bRightY;
    const AxisSettings& axis = (right ? chart.m_aRYAxis : chart.m_aYAxis)[nAxis];
    const AutoRange& found = (right ? chart.m_aRYFound : chart.m_aYFound)[nAxis];
    if (!chart.m_bTableUsesAxisFormat) return DataText(chart, dValue, axis, found);
    const ParsedMask& mask = (right ? chart.m_aRYMask : chart.m_aYMask)[nAxis];
    return Format(chart, dValue, found, AxisNumberStyle(chart, axis, mask, chart.Look().nNumericPrecision, found.nLabelExponent));
}
