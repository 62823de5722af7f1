#pragma once

#include <windows.h>

class RBaseEnt;

void OnSize(RBaseEnt& chart, UINT nType, int nWidth, int nHeight);
LRESULT OnFitToParent(RBaseEnt& chart, WPARAM, LPARAM);
