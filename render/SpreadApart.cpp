#include "render/SpreadApart.h"

#include "core/Arithmetic.h"

// Runs that touch share the way.
std::vector<double> SpreadApart(const std::vector<double>& wanted, double distance, double low, double high)
{
    struct Run {
        double dFirst; // wanted for its first label
        int    nCount;
    };
    const int count = int(wanted.size());
    std::vector<Run> runs;
    for (int n = 0; n < count; ++n) {
        runs.push_back({HoldWithin(wanted[std::size_t(n)], low + n * distance, high - (count - 1 - n) * distance), 1});
        while (runs.size() > 1) {
            const Run last = runs.back();
            Run& before = runs[runs.size() - 2];
            if (before.dFirst + before.nCount * distance <= last.dFirst) break;
            before.dFirst = (before.dFirst * before.nCount + (last.dFirst - before.nCount * distance) * last.nCount) / (before.nCount + last.nCount);
            before.nCount += last.nCount;
            runs.pop_back();
        }
    }
    std::vector<double> places;
    for (const Run& run : runs)
        for (int n = 0; n < run.nCount; ++n) places.push_back(run.dFirst + n * distance);
    return places;
}
