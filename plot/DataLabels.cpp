#include "plot/DataLabels.h"

#include "axes/DataText.h"
#include "axes/SerialDate.h"
#include "include/cqplot.h"
#include "render/Fonts.h"
#include "render/LabelPlace.h"
#include "render/TextOutput.h"

DataLabels::DataLabels(BaseGrph& chart, HDC hDC, AxisPos pos)
    : m_chart(chart), m_hDC(hDC), m_nAxis(int(chart.m_aAxesInUse.GetAt(int(pos)))), m_rcBand(chart.m_aYScale[pos].rcBand),
      m_rcBandOuter(chart.m_aYScale[pos].rcBandOuter)
{
    if (!chart.IsType(CQO_GRAPH) && chart.m_bIncludeDataLabels.inForce) m_pFont.reset(new CSelected<HFONT>(chart.SelectDataLabelFont(hDC, m_nHeight, m_nWidth)));
}

bool DataLabels::IsLabelled(POINT pt) const
{
    const RECT& rc = m_rcBandOuter;
    return pt.x >= rc.left && pt.x <= rc.right && pt.y >= rc.top && pt.y <= rc.bottom;
}

std::wstring DataLabels::TextOf(int nSubset, const DataPoint& point) const
{
    if (m_chart.m_nDataLabelMode == 2) return m_chart.m_aPointLabels.GetAt(point.nPoint);
    if (m_chart.m_nDataLabelMode == 3) return m_chart.m_aDataLabelTexts.GetAt(point.nCell);
    if (m_chart.m_nDataLabelMode != 1) return {};
    const ScaleSides sides = FindScaleSides(m_chart, m_nAxis, nSubset);
    // what the reader of the axes would say
    const auto number = [&](double value, bool negated, const AxisSettings& axis, const AutoRange& found) { return DataText(m_chart, negated ? -value : value, axis, found); };
    const AxisSettings& y = (sides.bRightY ? m_chart.m_aRYAxis : m_chart.m_aYAxis)[m_nAxis];
    const int dates = m_chart.m_DateAxis.nMode;
    return (dates ? m_chart.FormatDateTime(DecipherSerialDate(point.values.x, dates))
                  : number(point.values.x, IsXNegated(m_chart, sides.bTopX), sides.bTopX ? m_chart.m_TXAxis : m_chart.m_XAxis, sides.bTopX ? m_chart.m_TXFound : m_chart.m_XFound)) +
           m_chart.m_Regional.sList + number(point.values.y, y.bInvert, y, (sides.bRightY ? m_chart.m_aRYFound : m_chart.m_aYFound)[m_nAxis]);
}

LabelSpot DataLabels::SpotFor(const std::wstring& text, POINT pt, HalfSize distance) const
{
    const int width = MeasureTextWidth(m_chart, {m_nHeight, m_nWidth, m_chart.Look().LabelFont, text});
    return {int(pt.x), int(pt.y), distance.w, distance.h, width, m_nHeight};
}

void DataLabels::Write(const std::wstring& text, const RECT& rc) const
{
    DrawChartText(m_chart, m_hDC, rc.left, rc.top, text, m_chart.Look().LabelFont.bBold);
}

void DataLabels::Draw(int nSubset, const DataPoint& point, POINT pt, HalfSize distance)
{
    if (!IsLabelled(pt)) return;
    const std::wstring text = TextOf(nSubset, point);
    RECT rc{};
    if (PlaceLabelRect(m_chart, rc, SpotFor(text, pt, distance))) Write(text, rc);
}

void DataLabels::DrawAround(int nSubset, const DataPoint& point, POINT pt, HalfSize distance)
{
    if (!IsLabelled(pt)) return;
    const std::wstring text = L' ' + TextOf(nSubset, point);
    RECT rc{};
    if (PlaceLabelRectByAngles(m_chart, rc, SpotFor(text, pt, distance), LabelPlace::Search, m_rcBand.top, m_rcBand.bottom)) Write(text, rc);
}
