#pragma once

#include <windows.h>

class BoxTexts;
class SGraph3D;

// Lines at values of an axis that the host marks, with their texts.
void DrawAxisLines(SGraph3D& chart, HDC hDC, BoxTexts& texts);
