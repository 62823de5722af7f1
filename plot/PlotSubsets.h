#pragma once
#include "core/RenderPass.h"

class BaseGrph;
struct RenderPass;

void PlotSubsets(BaseGrph& chart, const RenderPass& pass); // every axis, each clipped to its band
