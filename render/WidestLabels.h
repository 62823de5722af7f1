#pragma once

#include <string>

class RBaseEnt;

// The widest of the chart's labels: its index, and its width at the sizes of the pass.
int  FindWidestSubsetLabel(RBaseEnt& chart, bool bTableFont, bool bLegendSubsets = false);
int  MeasureWidestSubsetLabel(RBaseEnt& chart, bool bTableFont, bool bLegendSubsets = false);
const std::wstring& PointLabelSample(const RBaseEnt& chart); // stands for all point labels; empty: they are measured
int  FindWidestPointLabel(RBaseEnt& chart);
int  MeasureWidestPointLabel(RBaseEnt& chart);
bool HasPointLabelLines(const RBaseEnt& chart);
