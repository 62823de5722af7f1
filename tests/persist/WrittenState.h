#pragma once

#include <windows.h>

#include <vector>

// The state of a chart as files hold it, written without the library.
struct CLengthPlace {
    std::size_t nAt;
    int nWidth; // bytes
};
std::vector<BYTE> WriteState(int nType, unsigned nVersion, std::vector<CLengthPlace>* pLengths = nullptr); // version 0: without a head

constexpr unsigned kWrittenVersions[]{6102, 6050, 5000, 3024, 3008, 0};
