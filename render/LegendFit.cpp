/*
 * Counts how many legend entries go on each line, from sizes alone and without keeping any state.
 */
#include "render/LegendFit.h"

#include <algorithm>

std::vector<int> SplitLegendEntries(int nEntries, int nEntrySize, int nRoom, int nMaxLines, bool bWithinRoom)
{
    if (nEntries < 1) return {};
    const long long total = (long long)nEntries * nEntrySize;
    if (total < nRoom) return {nEntries};

    int lines = 1;
    while (lines < nMaxLines && total > (long long)nRoom * lines) ++lines;
    // Rounded up, so the last line may be short: 7 entries on 3 lines give 3, 3, 1.
    int onLine = (nEntries + lines - 1) / lines;
    // Ten entries of 30 in a room of 100 get 3 lines of 4, which is 120; one fewer makes 3, 3, 3,
    // 1.
    if (bWithinRoom && (long long)onLine * nEntrySize > nRoom) onLine = std::max(onLine - 1, 1);

    std::vector<int> counts;
    for (int left = nEntries; left > 0; left -= onLine) counts.push_back(std::min(left, onLine));
    return counts;
}

std::vector<int> FlowLegendEntries(const std::vector<int>& anEntryWidth, int nTextWidth, int nRoom, bool bEntryPerRow)
{
    if (bEntryPerRow) return std::vector<int>(anEntryWidth.size(), 1);
    std::vector<int> rows;
    int used = 0;
    for (const int width : anEntryWidth) {
        if (rows.empty()) rows.push_back(0);
        if (used + width >= nRoom - nTextWidth) {
            rows.push_back(0);
            used = 0;
        }
        ++rows.back();
        used += width + 2 * nTextWidth;
    }
    return rows;
}
