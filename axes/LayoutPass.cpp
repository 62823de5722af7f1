#include "axes/LayoutPass.h"

#include "axes/AxisBands.h"
#include "axes/AxisPlaces.h"
#include "axes/DataText.h"
#include "axes/LabelMask.h"
#include "axes/NumberText.h"
#include "axes/PointNames.h"
#include "axes/SortedLists.h"
#include "axes/ValueRange.h"
#include "core/Arithmetic.h"
#include "core/Module.h"
#include "include/cqplot.h"
#include "render/BaseMetrics.h"
#include "render/Fonts.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int kMaxCycles = 34;
constexpr std::size_t kLongestNumber = 34; // longer ones don't make the others small
constexpr std::size_t kLongTitle = 17; // characters that fit beside the data table

} // namespace

LayoutResult BaseGrph::LayoutChart()
{
    return LayoutPass(*this).Run();
}

LayoutPass::LayoutPass(BaseGrph& chart)
    : c(chart), m_rooms(chart.m_Rooms), m_sizes(chart.m_TextSizes), m_rcPlot(chart.m_rcPlot), m_rcStart(chart.m_rcPlot), m_dDateScale(chart.m_XScale.dScale)
{
    MeasureLabelFont();
    ResetRooms();
    CountTableRows();
    GroupPointLabels();
    ParseMasks();
    if (!IsTableOnly()) ReserveYTitles();
    SetPointLabelFont();
    if (HasTable() || c.m_bAxisSizedTable) c.m_Widest.strValue = FindLongestNumber();
}

LayoutResult LayoutPass::Run()
{
    for (int cycle = 0; cycle < kMaxCycles; ++cycle) {
        m_rcPlot = m_rcStart;
        Step step = PlaceMargins();
        if (!step) {
            PlaceAxisBands(c);
            if (HasTable()) PlaceDataTable(c, m_rcTableColumns);
            step = FinishCycle();
        }
        switch (step.value_or(Outcome::Done)) {
        case Outcome::NewCycle: break;
        case Outcome::Done: return LayoutResult::Ready;
        case Outcome::SmallerTexts: return LayoutResult::Again;
        case Outcome::NoExtent: DebugOutput(50021); return LayoutResult::Stop;
        }
    }
    ShrinkTexts(c);
    return LayoutResult::Again;
}

// ---- set-up

void LayoutPass::MeasureLabelFont()
{
    const TextSize label = SizeAxisLabels(c);
    m_nLabelWidth = label.nWidth;
    m_nLabelHeight = TextRuler(c, label.nHeight, label.nWidth, c.Look().LabelFont).Measure(L"100").cy;
    m_nTitleHeight = Scale(m_sizes.nTextHeight, c.m_FontFactors.fAxisTitles);
    m_nUprightTitle = ToInt(m_nTitleHeight / double(c.m_Picture.fPixelAspect));
    m_nRowGap = ToInt(m_sizes.nTextHeight * c.m_dExtraXAxisGap + m_sizes.nTextHeight * c.m_dExtraXAxisGap2);
}

void LayoutPass::ResetRooms()
{
    m_rooms.Left = m_rooms.Right = m_rooms.Bottom = m_rooms.Top = {};
    m_rooms.nTableArea = m_rooms.nDateEnd = 0;
    m_rooms.bLongXTitle = XTitle().size() > kLongTitle && (c.m_bHistogramMode || !c.m_bRotated);
}

// A rotated chart has no data table, and neither has one without a subset to list.
void LayoutPass::CountTableRows()
{
    int& table = c.m_nGraphPlusTable.inForce;
    c.m_nXLabelCount = 0;
    if (c.m_bRotated) {
        table = 0;
        return;
    }
    c.m_nTableSubsetCount = c.m_pTableSubsets->GetSize();
    if (table <= 0) return;
    for (unsigned subset : *c.m_pTableSubsets)
        if (Contains(c.m_aConstantSubsets, int(subset)) || (c.m_bHistogramMode && Contains(c.m_aRYSubsets[0], int(subset)))) --c.m_nTableSubsetCount;
    if (c.m_nTableSubsetCount <= 0) table = 0;
}

// Points from one label to the next.
int LayoutPass::FindPointLabelStep(int nPoints) const
{
    const int wanted = std::max(c.m_nXLabelSteps, 0);
    if (c.m_aXLabelStepChoices.IsEmpty()) return std::max(ToInt(std::ceil(nPoints / (wanted + 1.0) - 0.5)), 1);
    int best = 1, distance = 30000;
    for (const unsigned step : c.m_aXLabelStepChoices) {
        if (!step || step > unsigned(nPoints)) continue;
        const double labels = double(nPoints) / step;
        const int found = std::abs(ToInt(std::floor(labels)) - (labels - std::floor(labels) < 0.25) - wanted);
        if (found >= distance) continue;
        distance = found;
        best = int(step);
    }
    return best;
}

// An X axis that counts many points labels only some of them.
void LayoutPass::GroupPointLabels()
{
    if (!c.m_bPointXAxis) return;
    const int points = c.m_pPointsShown->GetSize();
    const bool grouped = !c.m_bHistogramMode && points >= c.m_nXLabelMinPoints && points > 0;
    const int step = grouped ? FindPointLabelStep(points) : 1;
    c.m_XScale.dMajorStep = c.m_XScale.dMinorStep = 100.0 * step;
    c.m_nFirstLabelPoint = 0;
    if (!grouped) return;
    if (HasTable() || c.m_bAxisSizedTable) {
        const double labels = double(points) / step;
        if (step > 1) c.m_nXLabelCount = std::max(ToInt(std::floor(labels)) - (labels - std::floor(labels) < 0.25), 1);
        return;
    }
    c.m_nXLabelCount = points / step;
    if (c.m_nXLabelOffset >= step) return;
    // Labels stay with their points while the chart scrolls.
    const int before = int(c.m_pPointsShown->GetAt(0) % unsigned(step));
    c.m_nFirstLabelPoint = 1 + (2 * step - before + c.m_nXLabelOffset % step - 1) % step;
    c.m_nXLabelCount = (points - c.m_nFirstLabelPoint) / step + 1;
}

void LayoutPass::ParseMasks()
{
    const auto parse = [&](const AxisRef& axis) { axis.mask = ParseLabelMask(axis.settings.strLabelMask, c.Separator()); };
    for (const bool second : {false, true}) { // top, right
        parse(c.XAxisAt(second));
        for (int n = 0; n < int(c.m_aExtraXAxis.size()); ++n) parse(c.ExtraXAxisAt(n, second));
    }
    for (int n = 0; n < kAxes; ++n) { // of axes that are not drawn too: the data table writes as they do
        c.m_aYMask[n] = ParseLabelMask(c.m_aYAxis[n].strLabelMask, c.Separator());
        c.m_aRYMask[n] = ParseLabelMask(c.m_aRYAxis[n].strLabelMask, c.Separator());
    }
}

void LayoutPass::ReserveYTitles()
{
    if (c.m_bLeftScalesInUse) {
        ReserveYTitles(false);
        m_rooms.Left.nGap = m_sizes.nTextWidth;
    }
    if (c.m_bRightScalesInUse) {
        ReserveYTitles(true);
        m_rooms.Right.nGap = m_nLabelWidth;
    }
}

void LayoutPass::ReserveYTitles(bool bRight)
{
    if (c.m_bRotated) { // the Y axis runs across, on the other side of the plot
        const int style = (bRight ? c.m_aRYAxis : c.m_aYAxis)[0].nStyle;
        EdgeRooms& room = bRight == bool(c.m_bSwapYAxisSides) ? m_rooms.Top : m_rooms.Bottom;
        if (HasYTitle(c, style)) room.nTitle = m_nTitleHeight;
        room.nGap = Scale(m_sizes.nTextHeight, 0.6f);
        if (HasLabels(style)) room.nLabels = std::max(m_sizes.nTextHeight, SizeAxisLabels(c).nHeight);
        return;
    }
    for (int n = 0; n < c.PositionsInUse(); ++n) {
        const AxisRef axis = c.YAxisAt(AxisPos{n}, bRight);
        const int style = axis.settings.nStyle;
        if (HasYTitle(c, style)) (bRight ? m_rooms.Right : m_rooms.Left).nTitle = m_nUprightTitle;
        if (axis.scale.bInUse && (HasLabels(style) || style == kTitleOnlyAxis || style == kInsideAxis)) m_abHasLabels[bRight] = true;
    }
}

void LayoutPass::SetPointLabelFont()
{
    if (c.m_Picture.bScrollRender) return; // the labels stay as they are while the chart scrolls
    const int orientation = c.m_bPointXAxis && !c.m_bRotated ? c.m_nPointLabelOrientation.inForce : 0;
    m_sizes.bLabelsVertical = orientation == 1 || orientation == 3;
    m_sizes.bLabelsSlanted = orientation == 3;
    m_sizes.bLabelsStaggered = 0;
    m_sizes.nLabelHeight = SizeAxisLabels(c).nHeight;
    m_sizes.nLabelWidth = m_nLabelWidth;
    c.m_Widest.strPointDate = FindWidestPointDate(c);
}

// Of all values, so that the letters of the data table keep their size while the chart scrolls.
std::wstring LayoutPass::FindLongestNumber() const
{
    std::wstring longest;
    for (int subset = 0; subset < c.m_nSubsets && c.IsType(CQO_GRAPH); ++subset) {
        ValueRange range;
        for (int point = 0; point < c.m_nPoints; ++point)
            if (const double value = c.m_YData.GetAt(c.DataCell(subset, point)); !c.m_YData.IsMissing(value)) range.Add(value);
        if (range.IsEmpty()) continue;
        for (const double end : {range.hi, range.lo})
            if (std::wstring text = TableText(c, subset, end); text.size() > longest.size() && text.size() <= kLongestNumber) longest = std::move(text);
    }
    return longest.empty() ? FixedText(100, c.Look().nNumericPrecision) : longest;
}
