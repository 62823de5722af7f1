#pragma once

#include <windows.h>

class BaseGrph;

void DrawRings(BaseGrph& chart, HDC hDC, bool bInFront); // what lines at Y values are on a polar graph
