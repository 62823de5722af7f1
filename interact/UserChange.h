#pragma once

#include "core/RBaseEnt.h"

// What a user changes, by menu, key, drag or dialog.

// One copy of the settings that a user may change: copy(chart.m_nGridLineControl) is the field in it.
struct SettingCopy {
    bool bHost;
    template <class T> T& operator()(Customizable<T>& setting) const { return bHost ? setting.host : setting.user; }
};

// The copy that the chart shows. The values in force are no settings: the layout bends them to what fits.
inline SettingCopy ShownCopy(const RBaseEnt& chart)
{
    return {!chart.m_bCustomized};
}

// The copy that changes go to, complete and from now on the one that the chart shows. Change a setting in
// it, then call ShowUserChange.
SettingCopy EditCopy(RBaseEnt& chart);

void ApplyUserStyle(RBaseEnt& chart, int nStyle); // a quick style, with its colours in that copy

// Takes the settings over and draws the chart anew. False: the host has meanwhile taken its window away.
bool ShowUserChange(RBaseEnt& chart);

void UpdateChartWindow(const RBaseEnt& chart); // at once, while something is dragged
