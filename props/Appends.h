#pragma once

#include "core/RBaseEnt.h"

// New points that a host pushes into the data lists; old ones leave at the other end.
bool IsAppend(unsigned nId);
void Append(RBaseEnt& chart, unsigned nId, const void* pData, int nCount);
