#pragma once

#include <span>

class RBaseEnt;

// The types of charts, in charts/ChartTypes.cpp: all that the core knows of them.
struct CChartType {
    int nCode;
    const wchar_t* pszWindowClass;
    RBaseEnt* (*pCreate)();
};

std::span<const CChartType> ChartTypes();

const CChartType* FindChartType(int nCode); // null for other numbers
