#include "axes/BaseGrph.h"
#include "render/Colors.h"

#include <algorithm>

namespace {

// The uppermost axes of each band: those of one group share it.
std::vector<const AxisScale*> BandsOf(const BaseGrph& chart)
{
    std::vector<const AxisScale*> bands;
    for (int n = 0; n < chart.PositionsInUse(); ++n) {
        const AxisScale& scale = chart.m_aYScale[AxisPos{n}];
        if (bands.empty() || bands.back()->rcBandOuter.top != scale.rcBandOuter.top) bands.push_back(&scale);
    }
    return bands;
}

} // namespace

void BaseGrph::BuildAxisGapList()
{
    m_Rooms.aGaps.clear();
    const AxisScale* above = nullptr;
    for (const AxisScale* scale : BandsOf(*this)) {
        if (above && above->rcBand.bottom < scale->rcBand.top) m_Rooms.aGaps.push_back({above->rcBand.bottom, scale->rcBand.top});
        above = scale;
    }
}

void BaseGrph::DrawGridLineWithGaps(HDC hDC, int x, int nTop, int nBottom)
{
    int from = std::min(nTop, nBottom);
    const int end = std::max(nTop, nBottom);
    const auto draw = [&](int to) {
        if (from >= to) return;
        MoveToEx(hDC, x, from, nullptr);
        LineTo(hDC, x, to);
    };
    for (const AxisGap& gap : m_Rooms.aGaps) {
        draw(std::min(gap.nTop, end));
        from = std::max(from, gap.nBottom);
    }
    draw(end);
}

// The desk shows between stacked axes that stand apart.
void BaseGrph::FillStackedAxisGaps(bool bOverData)
{
    const HDC hDC = bOverData ? FrameDC() : PlotDC();
    if (!hDC || m_Colors.crDeskBack == kNoFill || m_nMultiAxesStyle != 1) return;

    const CSelected pen(hDC, CreateChartPen(*this, -1, 1, m_Colors.crDeskBack));
    const CSelected brush(hDC, CreateChartSolidBrush(*this, m_Colors.crDeskBack));
    int top = m_rcPlot.top;
    for (const AxisScale* scale : BandsOf(*this)) {
        const RECT& band = scale->rcBandOuter;
        const POINT strip[] = {{m_rcPlot.left, top}, {m_rcPlot.right, top}, {m_rcPlot.right, band.top}, {m_rcPlot.left, band.top}};
        if (band.top > top) Polygon(hDC, strip, 4);
        top = band.bottom;
    }
}
