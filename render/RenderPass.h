#pragma once

#include "core/RenderPass.h"

class RBaseEnt;

// The steps of RBaseEnt::ResetImage, the frame of every pass.
void         BeginRender(RBaseEnt& chart, int& nMode, int& nWidth, int& nHeight);
LayoutResult RunLayout(RBaseEnt& chart, const RenderPass& pass);
void         EndRender(RBaseEnt& chart, int nMode);
void         FreeRenderMetafiles(RBaseEnt& chart);
