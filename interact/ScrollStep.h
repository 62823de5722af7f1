#pragma once

#include "core/RBaseEnt.h"

// One step of a scroll bar, whoever asks for it: a message, the wheel, a key or the data cursor. The host
// hears of it first and may change or cancel it; then the chart shows the new position, see core/ScrollUse.h.
constexpr UINT kWheelUp = 100, kWheelDown = 101; // further scroll codes, away from the user and towards

// The position counts for SB_THUMBPOSITION and SB_THUMBTRACK, else the bar's own does.
void Scroll(RBaseEnt& chart, int nBar, UINT nCode, int nPos = 0); // nBar as in an upright chart

// Message handlers, for all chart types.
void    OnVScroll(RBaseEnt& chart, UINT nCode, UINT nPos, HWND hControl);
void    OnHScroll(RBaseEnt& chart, UINT nCode, UINT nPos, HWND hControl);
LRESULT OnMouseWheel(RBaseEnt& chart, WPARAM wParam, LPARAM lParam);
