#pragma once

#include <windows.h>

class RBaseEnt;

void OnPaint(RBaseEnt& chart);
void PaintWhatWasMissed(RBaseEnt& chart);
bool UpdateMemoryImage(RBaseEnt& chart);   // with the picture, where the window is painted from memory
bool AllocateMemoryImage(RBaseEnt& chart); // the size of the chart, nothing drawn yet

void PlayChartMetafile(RBaseEnt& chart, HDC hDC, HMETAFILE hPicture); // the caller sets mapping and extents
void SetPictureMapping(const RBaseEnt& chart, HDC hDC, const RECT& rc);
