#pragma once

#include <windows.h>

class RBaseEnt;

bool ToLogical(const RBaseEnt& chart, POINT& pt); // from client pixels; false while the window has no size
