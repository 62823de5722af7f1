#include "axes/ContourBands.h"

#include "include/cqplot.h"

bool HasContourBands(const BaseGrph& chart)
{
    const int method = chart.m_anPlottingMethod[0].inForce;
    const bool allowed = chart.m_Menu.bAllowContourLines || chart.m_Menu.bAllowContourColors;
    return allowed && (method == CQPM_CONTOURCOLORS || (method == CQPM_CONTOURLINES && chart.m_Legend.bContourLinesAsBands));
}

bool HasContoursFromLow(const BaseGrph& chart)
{
    return chart.m_bRelativeLabels || (chart.m_ZAxis.dManualMajor != 0 && chart.m_ZAxis.IsManualMin());
}

// A step of the host that makes no bands, or endless ones, gives way to an automatic one.
ContourBands FindContourBands(BaseGrph& chart)
{
    const bool fromLow = HasContoursFromLow(chart);
    AxisSettings automatic = chart.m_ZAxis;
    automatic.dManualMajor = 0;
    for (AxisSettings* settings : {&chart.m_ZAxis, &automatic}) {
        const AxisRef axis = chart.ContourAxis();
        chart.ComputeGridSteps({axis.kind, axis.nAxis, axis.pos, *settings, axis.found, axis.scale, axis.mask});
        const ContourBands bands = FindContourBands({chart.m_ZFound.dMin, chart.m_ZFound.dMax, axis.scale.dMajorStep / 100, fromLow});
        if (bands.nBands > 0 && bands.nBands < kMostContourBands) return bands;
    }
    return {};
}
