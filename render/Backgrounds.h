#pragma once

#include "core/state/Background.h"

class RBaseEnt;

// Remembers gradient and bitmap of an area for painting. nOwner: axis + 1, 10000 the table.
void PlaceBackground(RBaseEnt& chart, AreaBackground& background, const RECT& rcArea, int nOwner, BOOL bSingleArea);
bool ShowsBackgrounds(const RBaseEnt& chart); // an area lets them through
void DrawBitmapsAndGradients(RBaseEnt& chart, HDC hDC, const RECT& rcPaint, void* pGraphics = nullptr); // a GpGraphics, if there is one

HBITMAP LoadPicture(const std::wstring& strName); // file or http: address; the caller deletes it
