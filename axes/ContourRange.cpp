#include "axes/ContourRange.h"

#include "axes/NumberText.h"

#include <cmath>

static double FindFirstLevel(const ContourRange& range)
{
    if (range.bFromLow) return range.dLow;
    double whole;
    const double beyond = std::fabs(std::modf(range.dLow / range.dWidth, &whole));
    return range.dLow - range.dWidth * (range.dLow < 0 ? 1 - beyond : beyond);
}

ContourBands FindContourBands(const ContourRange& range)
{
    if (!(range.dWidth > 0 && std::isfinite(range.dWidth))) return {};
    ContourBands bands{.dFirst = FindFirstLevel(range), .dStep = range.dWidth};
    while (bands.nBands < kMostContourBands && bands.At(bands.nBands) <= range.dHigh) {
        const double low = bands.At(bands.nBands++);
        bands.dLast = bands.At(bands.nBands);
        if (!(bands.dLast > low)) return {};
        const double ratio = bands.dLast / range.dHigh; // of large heights that differ little whole bands are as near
        if (ratio > double(0.9995f) && ratio < double(1.0005f) && std::fabs(bands.dLast - range.dHigh) < range.dWidth / 10) {
            bands.dLast = range.dHigh;
            break;
        }
    }
    return bands;
}

std::vector<LegendBand> NameContourBands(const ContourBands& bands, int nDecimals)
{
    std::vector<LegendBand> names;
    for (int n = 0; n < bands.nBands; ++n)
        names.push_back({FixedText(bands.At(n), nDecimals), FixedText(n + 1 < bands.nBands ? bands.At(n + 1) : bands.dLast, nDecimals)});
    return names;
}
