#pragma once

#include <windows.h>

class SGraph3D;

// Chooses the projection that shows the whole box in the plot at every rotation.
void FitBox(SGraph3D& chart, SIZE room); // room for texts at each side, and below
