#pragma once

class SGraph3D;

// From data to the box, whose sides all are 20 units long.
void FindRanges(SGraph3D& chart);    // ends, powers of ten and scales of the three axes
void FindTickSteps(SGraph3D& chart); // for the picture that is being drawn
