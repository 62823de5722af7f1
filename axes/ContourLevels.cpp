#include "axes/ContourLevels.h"

#include "axes/NumberText.h"

#include <cmath>

namespace {

constexpr std::size_t kMostBands = 1025;

bool EndsWith(const ContourRange& range, double level)
{
    const double ratio = (level + range.dWidth) / range.dHigh;
    return ratio > double(0.9995f) && ratio < double(1.0005f);
}

} // namespace

double FindFirstLevel(const ContourRange& range)
{
    if (range.bFromLow) return range.dLow;
    double whole;
    const double beyond = std::fabs(std::modf(range.dLow / range.dWidth, &whole));
    return range.dLow - range.dWidth * (range.dLow < 0 ? 1 - beyond : beyond);
}

std::vector<double> FindContourLevels(const ContourRange& range)
{
    std::vector<double> levels;
    if (!(range.dWidth > 0 && std::isfinite(range.dWidth))) return levels;
    const double first = FindFirstLevel(range);
    while (levels.size() < kMostBands) {
        const double level = first + double(levels.size()) * range.dWidth;
        if (!(level <= range.dHigh)) break;
        if (!(level + range.dWidth > level)) return {};
        levels.push_back(level);
        if (EndsWith(range, level)) break;
    }
    return levels;
}

std::vector<LegendBand> NameContourBands(const ContourRange& range, const std::vector<double>& levels, int nDecimals)
{
    std::vector<LegendBand> bands;
    for (const double level : levels)
        bands.push_back({FixedText(level, nDecimals), FixedText(EndsWith(range, level) ? range.dHigh : level + range.dWidth, nDecimals)});
    return bands;
}
