#include "axes/ContourBands.h"

#include "axes/ContourLevels.h"
#include "axes/NumberText.h"

namespace {

constexpr int kMostBands = 1025;

double FindFirstLevel(const BaseGrph& chart, double dStep)
{
    const bool fromLow = chart.m_bRelativeLabels || (chart.m_ZAxis.dManualMajor != 0 && chart.m_ZAxis.IsManualMin());
    return FindFirstLevel(ContourRange{chart.m_ZFound.dMin, chart.m_ZFound.dMax, dStep, fromLow});
}

} // namespace

bool HasContourBands(const BaseGrph& chart)
{
    const int method = chart.m_anPlottingMethod[0].inForce;
    const bool allowed = chart.m_Menu.bAllowContourLines || chart.m_Menu.bAllowContourColors;
    return allowed && (method == 24 || (method == 23 && chart.m_Legend.bContourLinesAsBands));
}

// A step of the host that makes no bands, or endless ones, gives way to an automatic one.
ContourLevels FindContourLevels(BaseGrph& chart)
{
    const double max = chart.m_ZFound.dMax;
    AxisSettings automatic = chart.m_ZAxis;
    automatic.dManualMajor = 0;
    for (AxisSettings* settings : {&chart.m_ZAxis, &automatic}) {
        const AxisRef axis = chart.ContourAxis();
        chart.ComputeGridSteps({axis.kind, axis.nAxis, axis.pos, *settings, axis.found, axis.scale, axis.mask});
        ContourLevels levels{.dStep = axis.scale.dMajorStep / 100};
        levels.dFirst = FindFirstLevel(chart, levels.dStep);
        if (!(levels.dStep > 0) || !((max - levels.dFirst) / levels.dStep < kMostBands)) continue;
        const auto endsAtTop = [&](int band) { return levels.At(band + 1) / max > double(0.9995f) && levels.At(band + 1) / max < double(1.0005f); };
        while (levels.nBands < kMostBands && levels.At(levels.nBands) <= max)
            if (endsAtTop(levels.nBands++)) break;
        return levels;
    }
    return {};
}

std::vector<LegendBand> MakeContourBands(BaseGrph& chart)
{
    const ContourLevels levels = FindContourLevels(chart);
    const auto text = [&](int level) { return FixedText(levels.At(level), chart.m_ZScale.nDecimals); };
    std::vector<LegendBand> bands;
    for (int n = 0; n < levels.nBands; ++n) bands.push_back({text(n), text(n + 1)});
    return bands;
}
