#pragma once

#include <windows.h>

class RBaseEnt;

void OnSize(RBaseEnt& chart, UINT nType, int nWidth, int nHeight);
LRESULT OnFitToParent(RBaseEnt& chart, WPARAM, LPARAM);

// No chart is smaller than 50 x 50 pixels.
void OnGetMinMaxInfo(RBaseEnt& chart, MINMAXINFO& info);
void OnWindowPosChanging(RBaseEnt& chart, WINDOWPOS& pos);
