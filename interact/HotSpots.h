#pragma once

#include "core/Lists.h"

#include <windows.h>

class RBaseEnt;

bool ToLogical(const RBaseEnt& chart, POINT& pt); // from client pixels; false while the window has no size
POINT ToClient(const RBaseEnt& chart, POINT pt);  // and back
RECT ToClient(const RBaseEnt& chart, const RECT& rc);

const HotSpot& HitTest(RBaseEnt& chart, POINT ptClient); // type 0: nothing there. The host reads it as the last hit

// The separator between two stacked axes under a point; null: none, or the chart has no such.
const HotSpot* FindSeparator(const RBaseEnt& chart, POINT ptLogical);

// Pointer shapes: 0 leaves it, 1 to 11 are those of the system, any other value is a handle.
void SetCursorByCode(int nCode);
