#pragma once

class SGraph3D;

// Room that texts need beside the box, whatever the rotation.
struct BoxMargins {
    int nSides = 0; // at the left and at the right
    int nBelow = 0;
};

// Chooses the projection that shows the whole box in the plot at every rotation.
void FitBox(SGraph3D& chart, const BoxMargins& margins);
