#include "axes/ContourBands.h"

#include "axes/NumberText.h"

namespace {

constexpr int kMostBands = 1025;

// The multiple of the step at or below the lower end; a negative one lies a step lower.
double FindFirstLevel(const BaseGrph& chart, double dStep)
{
    const double min = chart.m_ZFound.dMin;
    const bool manualEnd = chart.m_ZAxis.IsManualMin();
    if (chart.m_bRelativeLabels || (chart.m_ZAxis.dManualMajor != 0 && manualEnd)) return min;
    double whole;
    const double beyond = std::fabs(std::modf(min / dStep, &whole));
    return min - dStep * (min < 0 ? 1 - beyond : beyond);
}

} // namespace

bool HasContourBands(const BaseGrph& chart)
{
    const int method = chart.m_anPlottingMethod[0].inForce;
    const bool allowed = chart.m_Menu.bAllowContourLines || chart.m_Menu.bAllowContourColors;
    return allowed && (method == 24 || (method == 23 && chart.m_Legend.bContourLinesAsBands));
}

std::vector<LegendBand> MakeContourBands(BaseGrph& chart)
{
    chart.ComputeGridSteps(chart.ContourAxis());
    const double step = chart.m_ZScale.dMajorStep / 100, max = chart.m_ZFound.dMax;
    const double first = FindFirstLevel(chart, step);
    std::vector<LegendBand> bands;
    if (!(step > 0) || !std::isfinite(first)) return bands;

    const auto text = [&](double level) { return FixedText(level, chart.m_ZScale.nDecimals); };
    for (bool last = false; int(bands.size()) < kMostBands && !last;) {
        const double from = first + double(bands.size()) * step;
        if (from > max) break;
        double to = from + step;
        last = to / max > double(0.9995f) && to / max < double(1.0005f);
        if (last) to = max;
        bands.push_back({text(from), text(to)});
    }
    return bands;
}
