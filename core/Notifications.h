#pragma once

#include <windows.h>

#include <string>

class RBaseEnt;

// The window that shows the chart in place of its own; null without one. A broadcast is no window.
HWND HostWindow(const RBaseEnt& chart);
HWND ShowingWindow(const RBaseEnt& chart); // that one, else the chart's own

// What a chart tells its host. The host's code runs inside each of these, and may call back, change the
// chart or destroy it: afterwards lists and positions may be others.
bool Notify(const RBaseEnt& chart, int nCode); // CQN_...; to the parent, or to the host window where that is due. False: the chart has lost its window
bool RequestLabel(RBaseEnt& chart, int nAxisKind, int nAxisIndex, double dValue, std::wstring& strLabel); // the host may write another one
void RequestRepaint(const RBaseEnt& chart, const RECT* prcLogical = nullptr); // null: the whole chart
