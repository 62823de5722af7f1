#pragma once

#include "render/TextSize.h"

class RBaseEnt;

// First steps of a layout: every size of a picture derives from its base text size.
void ComputeBaseMetrics(RBaseEnt& chart, int nWidth, int nHeight);
void ReserveTitleSpace(RBaseEnt& chart);
void ShrinkTexts(RBaseEnt& chart); // for the next attempt of the layout
TextSize SizeAxisLabels(const RBaseEnt& chart);
TextSize SizeAnnotationText(const RBaseEnt& chart, int nPercent, float fFactor = 1.0f); // percent of the base text
FixedTextRule GetFixedTextRule(const RBaseEnt& chart, double dShape);
