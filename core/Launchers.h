#pragma once

class RBaseEnt;

// The dialogs that menu and keys open, in dialogs/Launchers.cpp. Null where there is none: its menu item
// is missing and its key does nothing.
struct Launchers {
    int (*pCustomize)(RBaseEnt& chart, int nPage) = nullptr; // page by its property id, 0 the first
    int (*pExport)(RBaseEnt& chart) = nullptr;
    int (*pPrint)(RBaseEnt& chart) = nullptr;
    int (*pTextExport)(RBaseEnt& chart) = nullptr;
    int (*pMaximize)(RBaseEnt& chart) = nullptr;
};

const Launchers& ChartLaunchers();
