#pragma once

#include "include/cqplot.h"

#include <vector>

// The state of a chart as files hold it, written without the library.
struct CLengthPlace {
    std::size_t nAt;
    int nWidth; // bytes
};
std::vector<BYTE> WriteState(int nType, unsigned nVersion, std::vector<CLengthPlace>* pLengths = nullptr); // version 0: without a head

constexpr int kWrittenTypes[]{CQO_GRAPH, CQO_SGRAPH, CQO_PGRAPH, CQO_PIECHART, CQO_SGRAPH3D};
constexpr unsigned kWrittenVersions[]{6102, 6050, 5000, 3024, 3008, 0};
