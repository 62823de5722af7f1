#pragma once

#include <algorithm>
#include <vector>

// A chart keeps its lists of subsets and of axes in order.
inline bool Contains(const std::vector<int>& sorted, int n)
{
    return std::binary_search(sorted.begin(), sorted.end(), n);
}
