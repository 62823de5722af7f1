#pragma once

class SGraph3D;

// Chooses the projection that shows the whole box in the plot at every rotation.
void FitBox(SGraph3D& chart, int nSides); // room that texts need at each side
