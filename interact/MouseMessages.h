#pragma once

#include "core/RBaseEnt.h"

// What every chart does with the mouse: hit test, focus, drags of tables, notifications. A chart type that
// does more has a message map of its own, whose handlers end in these:
//
//     void OnLButtonDblClk(PieChart& chart, UINT nFlags, POINT pt) { ...; OnLButtonDblClk(static_cast<RBaseEnt&>(chart), nFlags, pt); }
//     constexpr CMessageRow kMessages[] = {On<PieChart, OnLButtonDblClk>(WM_LBUTTONDBLCLK)};
//     const CMessageMap PieChart::messageMap{&RBaseEnt::messageMap, kMessages};
//
// with GetMessageMap overridden to return it. Points are client pixels.
void OnLButtonDown(RBaseEnt& chart, UINT nFlags, POINT pt);
void OnLButtonUp(RBaseEnt& chart, UINT nFlags, POINT pt);
void OnLButtonDblClk(RBaseEnt& chart, UINT nFlags, POINT pt);
void OnRButtonDown(RBaseEnt& chart, UINT nFlags, POINT pt);
void OnRButtonUp(RBaseEnt& chart, UINT nFlags, POINT pt);
void OnRButtonDblClk(RBaseEnt& chart, UINT nFlags, POINT pt);
void OnMButtonDown(RBaseEnt& chart, UINT nFlags, POINT pt);
void OnMButtonUp(RBaseEnt& chart, UINT nFlags, POINT pt);
void OnMButtonDblClk(RBaseEnt& chart, UINT nFlags, POINT pt);
void OnMouseMove(RBaseEnt& chart, UINT nFlags, POINT pt);
LRESULT OnCaptureChanged(RBaseEnt& chart, WPARAM, LPARAM lParam);
void    OnDestroy(RBaseEnt& chart);

inline bool ActsOnMouse(const RBaseEnt& chart) { return chart.m_nInteractionMode == 1 || chart.m_nInteractionMode == 2; }
inline bool ActsOnKeys(const RBaseEnt& chart) { return chart.m_nInteractionMode == 1 || chart.m_nInteractionMode == 3; }

void NotifyButton(RBaseEnt& chart, int nCode, UINT nFlags); // 0xF83 and the like, with the key flags that the host reads

// Steps of OnMouseMove: the pointer over data, tables and annotations (true: shown), else over all others.
bool ShowDataHotSpot(RBaseEnt& chart, POINT pt);
void ShowPointerAt(RBaseEnt& chart, POINT pt);
