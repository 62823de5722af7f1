#pragma once

#include "charts/sgraph3d/BoxFrame.h"

#include <string>
#include <vector>

// Texts that lie on the floor beside the box, turned to run away from its edge or along it.
class FloorTexts {
public:
    FloorTexts(SGraph3D& chart, HDC hDC, FloorAxis axis) : c(chart), m_hDC(hDC), m_frame(chart, hDC), m_axis(axis) {}

    // At a place of the axis, outside the edge before which its texts stand. Returns the corners of the text.
    std::vector<POINT> Draw(const std::wstring& text, float fAlong, int nHeight, int nWidth) const;

    // Along the same edge, beyond labels of a width.
    void DrawTitle(const std::wstring& text, int nHeight, int nWidth, int nLabelWidth) const;

private:
    double FindAngle(PicturePoint from, PicturePoint to, double start) const;

    SGraph3D&       c;
    const HDC       m_hDC;
    const BoxFrame  m_frame;
    const FloorAxis m_axis;
};
