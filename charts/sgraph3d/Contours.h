#pragma once

#include "core/state/Surface.h"

#include <span>

class HiddenArea;
class SGraph3D;

bool HasBandColors(const SGraph3D& chart);     // heights are told by colours, which the legend explains
void FindContourBands(SGraph3D& chart);        // for surface, planes and legend alike

// Draws cells of a surface in the colours of the height bands that they reach through, or the lines between them.
class BandPainter {
public:
    BandPainter(SGraph3D& chart, HDC hDC, bool bEdges); // edges of the cells, with the pen in force

    // Lies on the surface, or flat at one height of the box.
    void FillCell(std::span<const Point3D> corners, const float* pHeight = nullptr);
    void DrawLines(std::span<const Point3D> corners, float fHeight);

private:
    struct Part;
    template <class Draw> void ForEachPart(std::span<const Point3D> corners, float fLevel, Draw draw) const;
    bool ToPicture(Point3D pt, const float* pHeight, POINT& ptPicture) const;
    void Fill(std::span<const Point3D> corners, const float* pHeight) const;

    SGraph3D&             c;
    const HDC             m_hDC;
    const bool            m_bEdges;
    std::vector<float>    m_aLevels; // box units
    std::vector<COLORREF> m_aColors;
};

// The contours of a grid on the top or bottom of the box.
void DrawContourPlane(SGraph3D& chart, HDC hDC);
void AddContourPlane(const SGraph3D& chart, HiddenArea& hidden); // what its colours cover
