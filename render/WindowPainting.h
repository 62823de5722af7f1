#pragma once

#include <windows.h>

#include <functional>

class RBaseEnt;

void OnPaint(RBaseEnt& chart);
void PaintWhatWasMissed(RBaseEnt& chart);
bool UpdateMemoryImage(RBaseEnt& chart);   // with the picture, where the window is painted from memory
bool AllocateMemoryImage(RBaseEnt& chart); // the size of the chart, nothing drawn yet

void PlayChartMetafile(RBaseEnt& chart, HDC hDC, HMETAFILE hPicture); // the caller sets mapping and extents
void SetPictureMapping(const RBaseEnt& chart, HDC hDC, const RECT& rc);

// Records what draw puts into the plot layer and plays it over the image that the window is painted from. The
// picture stays as it is until the next pass, which comes with the next paint while there is no such image.
void DrawOverImage(RBaseEnt& chart, const std::function<void()>& draw);
