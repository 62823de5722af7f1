#include "axes/PlotArea.h"

#include "axes/BaseGrph.h"
#include "include/cqplot.h"

// A zoomed circle is larger than the plot.
PlotArea FindPlotArea(const BaseGrph& chart, AxisPos pos)
{
    if (!chart.IsType(CQO_PGRAPH)) return {chart.m_aYScale[pos].rcBand, false};
    if (chart.m_Zoom.bZoomed) return {chart.m_rcPlot, false};
    return {chart.m_Polar.rcSquare, true};
}
