#pragma once

#include "charts/sgraph3d/BoxTicks.h"

class HiddenArea;

// Floor and walls of the box with ticks, grid lines, labels and titles, and the lines at values that the host asks
// for. In its first step the host may write labels and change the chart.
class BoxAxes {
public:
    explicit BoxAxes(SGraph3D& chart);
    void Draw(HDC hDC, const HiddenArea& hidden, const RECT& rcTaken) const; // rcTaken: no place for texts

private:
    SGraph3D&            c;
    std::vector<BoxAxis> m_aAxes; // X, Y, Z; none while the view moves
};
