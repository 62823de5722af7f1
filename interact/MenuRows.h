#pragma once

#include <windows.h>

#include <span>

class RBaseEnt;

// A run of menu items whose commands and texts are numbered in step. Without a command it is a
// separator. A chart may do without it.
struct CMenuRow {
    int nCommand = 0;
    UINT nText = 0;
    int nItems = 1;
    bool (*pOffered)(const RBaseEnt& chart) = nullptr;
};

void AppendRows(HMENU hMenu, const RBaseEnt& chart, std::span<const CMenuRow> rows);
