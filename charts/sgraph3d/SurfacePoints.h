#pragma once

class HiddenArea;
class SGraph3D;

// Data as points, lines or areas in the box, with their labels.
void DrawDataPoints(SGraph3D& chart);
void AddDataAreas(SGraph3D& chart, HiddenArea& hidden); // what those areas cover
