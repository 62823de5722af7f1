#pragma once

#include "core/RBaseEnt.h"

// Keys and focus, for all chart types.
LRESULT OnGetDlgCode(RBaseEnt& chart, WPARAM wParam, LPARAM lParam); // what the chart claims from a dialog
void    OnKeyDown(RBaseEnt& chart, UINT nKey, UINT nRepeat, UINT nFlags);
void    OnKeyUp(RBaseEnt& chart, UINT nKey, UINT nRepeat, UINT nFlags);
void    OnSetFocus(RBaseEnt& chart, HWND hOther);
void    OnKillFocus(RBaseEnt& chart, HWND hOther);
