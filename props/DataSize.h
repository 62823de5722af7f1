#pragma once

#include "core/RBaseEnt.h"

// CQnset keeps subsets x points to this many. Charts grow beyond it by the settings record, a loaded
// state or longer lists.
constexpr int kMostCellsSet = 1000;

// Sets the number of subsets or points, lowered to what the other count leaves room for.
void SetDataCount(RBaseEnt& chart, int& nCount, int nValue);
