#pragma once

class BaseGrph;

void PlotSubsets(BaseGrph& chart); // every axis, each clipped to its band
