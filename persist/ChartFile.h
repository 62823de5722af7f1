#pragma once

#include "classlib/File.h"

#include <optional>

// A chart file: a short head, then the state of a chart. It comes from a disk or an address.
struct ChartFile {
    DWORD             nObjectType;
    std::vector<BYTE> aState;
};
std::optional<ChartFile> ReadChartFile(CFile& file); // nothing when it ends too early
