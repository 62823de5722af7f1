#pragma once

#include <windows.h>

#include <span>
#include <vector>

class RBaseEnt;

// A chart's whole state as bytes, or its settings alone. In persist/ChartState.cpp.
enum class StateKind { full, partial };
std::vector<BYTE> StoreState(RBaseEnt& chart, StateKind kind = StateKind::full);
bool LoadState(RBaseEnt& chart, std::span<const BYTE> bytes, StateKind kind = StateKind::full); // false: nothing has changed
bool CopyChart(RBaseEnt& chart, RBaseEnt& from); // of the same type; takes what states have no place for, too
