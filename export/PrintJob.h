#pragma once

#include "core/RBaseEnt.h"
#include "export/Printer.h"

// What is to be printed, and where.
struct PrintOrder {
    PrinterNames printer;
    CDevMode     settings;
    SIZE         size{};             // 0.01 mm
    bool         bFullPage = false;  // instead of a size
    int          nFurtherPages = 0;  // of scrolling subsets, from the one that the chart shows
    std::wstring strTitle;
};

// Prints while the user can cancel. False: it failed, and the user has been told unless that was during a page.
bool PrintChart(RBaseEnt& chart, PrintOrder& order);
bool IsPrinting(); // this chart or another: there is one job at a time
