#include "axes/AxisBands.h"
#include "axes/AxisPlaces.h"
#include "axes/ContourBands.h"
#include "core/Arithmetic.h"
#include "render/Legend.h"

namespace {

int FindWidth(const BaseGrph& chart)
{
    const EdgeRooms &left = chart.m_Rooms.Left, &right = chart.m_Rooms.Right;
    const int rooms = left.nTitle + left.nLabels + left.nGap + right.nTitle + right.nLabels + right.nGap;
    return chart.m_TextSizes.rcFree.right - chart.m_TextSizes.rcFree.left - rooms - chart.m_TextSizes.nShadowX - Scale(chart.m_Picture.nLogicalWidth, 0.01f);
}

} // namespace

void BaseGrph::LayoutLegend(int nPlotWidth)
{
    m_Legend.aBands.clear();
    if (HasContourBands(*this) && int(m_Legend.aSubsets.GetAt(0)) != -1) {
        const ContourBands bands = FindContourBands(*this);
        m_Legend.aBands = NameContourBands(bands, m_ZScale.nDecimals);
    }

    LegendSpace space;
    space.nWidth = nPlotWidth ? nPlotWidth : FindWidth(*this);
    int labels = 0; // that a legend over the plot stands beside
    for (int n = 0; n < PositionsInUse() && m_Legend.Arrangement() == kLegendOverBand; ++n) labels = std::max(labels, MeasureInsideLabels(*this, AxisPos{n}));
    space.nWidth -= labels;
    const bool onlyTable = nPlotWidth && !HasGraph(), withTable = nPlotWidth && HasDataTable();
    if (!onlyTable) space.nHeight = (withTable ? m_rcTable : m_rcPlot).bottom - m_rcPlot.top - m_Rooms.Bottom.nTitle - m_Rooms.Top.nTitle;
    space.nBands = HasAxisGroups() ? std::min(int(m_aGroupsInUse.size()), kAxes) : PositionsInUse();
    // The plot has not got its place yet.
    const int axes = m_Rooms.Bottom.nLabels + m_Rooms.Top.nLabels + (m_Rooms.Bottom.nGap + m_Rooms.Top.nGap) / 2 + m_Rooms.nTableArea;
    for (int n = 0; n < space.nBands; ++n) space.aBandHeight.push_back(ToInt(m_afCurAxisProportions.GetAt(n) * (space.nHeight - axes)));
    for (int axis = 0; axis < kAxes; ++axis) space.aBandOfAxis.push_back(FindBandOfAxis(*this, axis));
    SizeLegend(*this, space);
}
